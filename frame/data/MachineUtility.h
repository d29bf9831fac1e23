// How late this device plays sound and shows pictures, by a table in the local data.
#pragma once

namespace Ovra::MachineUtility {

// In milliseconds.
int GetSoundDelay();
int GetNoteDelay();

}  // namespace Ovra::MachineUtility
