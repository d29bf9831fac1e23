// Cinema mode: most lines with a voice aren't shown as text. The player's choice is stored.
#pragma once

namespace Ovra::ADVCinemaCtrlLogic {

void Init();    // sets the mode for the story that begins
void Change();  // switches the mode on or off, and stores the choice
bool GetCurrentSetting();
void SaveSetting(bool isCinema);

}  // namespace Ovra::ADVCinemaCtrlLogic
