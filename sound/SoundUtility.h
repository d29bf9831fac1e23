// The player's volumes.
#pragma once

namespace Ovra::SoundUtility {

void SetSystemSoundVolume();  // as the stored system settings say

}  // namespace Ovra::SoundUtility
