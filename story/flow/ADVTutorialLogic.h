// Support for the tutorial's stories: skips as far as the next required input, and puts the player's new name into the lines.
#pragma once

namespace Ovra::ADVTutorialLogic {

enum class SKIPPTN { ALL, NameInput, SelectAttr, After, Middle, None };  // where a skip would stop
SKIPPTN GetSkipPtn();
SKIPPTN GetBeforeSkipPtn();  // the same for the tutorial's first story
void SkipExecute();          // jumps to where GetBeforeSkipPtn says

void TutorialSkipButtonSetActive(bool active);  // ignored outside of the tutorial's stories
void ShowoffFaceSymbol();
void ReimportProducerName();

}  // namespace Ovra::ADVTutorialLogic

namespace Ovra::ADVTutorialSkipLogic {

void OnClickTutorialSkipButton();  // skips to the TutorialAttrSelectCommand, if that is still to come

}
