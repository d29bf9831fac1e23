// This device's delays in lives, in milliseconds, from a table in the local data.
#pragma once

namespace Ovra::MachineUtility {

int GetSoundDelay();  // by how much the device's sound is late
int GetNoteDelay();   // by how much later notes appear and are judged

}  // namespace Ovra::MachineUtility
