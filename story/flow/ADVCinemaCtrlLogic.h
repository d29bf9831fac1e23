// Whether the player watches stories as in the cinema: lines that are heard aren't written. Her choice is kept.
#pragma once

namespace Ovra::ADVCinemaCtrlLogic {

void Init();               // for the story that begins
bool GetCurrentSetting();
void SaveSetting(bool isCinema);

}  // namespace Ovra::ADVCinemaCtrlLogic
