// Runs the sound: the device, the mixer behind it, and the books of what plays. Main thread only.
#pragma once

class SoundSystem {
public:
    // True from the loss of the output device until it, another one or silence has taken over.
    static bool IsOutputStopped();
};
