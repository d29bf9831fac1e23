// Cinema mode: lines with a voice aren't shown as text. The player's choice is stored.
#pragma once

namespace Ovra::ADVCinemaCtrlLogic {

void Init();    // for the story that begins
void Change();  // by the menu's button
bool GetCurrentSetting();
void SaveSetting(bool isCinema);

}  // namespace Ovra::ADVCinemaCtrlLogic
