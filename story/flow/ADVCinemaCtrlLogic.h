// Whether the player watches stories as in the cinema: lines that are heard aren't written. Her choice is kept.
#pragma once

namespace Ovra::ADVCinemaCtrlLogic {

void Init();    // for the story that begins
void Change();  // by the menu's button
bool GetCurrentSetting();
void SaveSetting(bool isCinema);

}  // namespace Ovra::ADVCinemaCtrlLogic
