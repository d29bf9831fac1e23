// The state of the whole program: whether it has the focus, is paused or is about to end. Main thread only, except Quit.
#pragma once
#include <cstdint>

namespace Application {

enum class Notice { FocusGained, FocusLost, Paused, Resumed, Quit };

bool HasFocus();  // the user's input goes to the program's window
bool IsPaused();  // the window is minimised or hidden; frames and downloads go on
bool IsQuitting();

void Quit(int exitCode = 0);  // the running frame is finished first
int ExitCode();

// Frames a second, 1 to 60. Any other number sets 60.
int TargetFrameRate();
void SetTargetFrameRate(int rate);

// For loading: while one of these exists, up to 240 frames run in a second, whatever the target rate. Usually only some are drawn.
struct FullSpeed {
    FullSpeed();
    FullSpeed(const FullSpeed&) = delete;
    ~FullSpeed();
};
int FrameRate();  // frames a second at present, higher while loading and lower while paused

int64_t MemoryInUse();  // bytes
void GiveBackMemory();  // returns freed memory to the system, if there is much of it; takes longer than a frame

// Called by the window. The state changes, and the notice is sent, in the next frame's phase Results.
void SetFocus(bool focus);
void SetPaused(bool paused);
void PauseBriefly();  // sends both notices, as if the window had been hidden and shown again, unless it is hidden or has no focus now

// The frame loop sets this function, which passes the notices on to the components.
void SetListener(void (*listener)(Notice));

}  // namespace Application
