// How late this device plays sound and shows pictures, by a table in the local data.
#pragma once

namespace Ovra::MachineUtility {

// In milliseconds, chosen at the first call of either.
int GetSoundDelay();
int GetNoteDelay();

}  // namespace Ovra::MachineUtility
