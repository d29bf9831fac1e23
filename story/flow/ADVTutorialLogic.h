// What the tutorial needs inside of its stories: skipping as far as to the next thing that the player must do, and lines
// that learn her name while they are played.
#pragma once

namespace Ovra::ADVTutorialLogic {

enum class SKIPPTN { ALL, NameInput, SelectAttr, After, Middle, None };  // as far as where a skip would lead
SKIPPTN GetSkipPtn();
SKIPPTN GetBeforeSkipPtn();  // for the tutorial's first story
void SkipExecute();          // the walk goes on there

void TutorialSkipButtonSetActive(bool active);  // where there is one
void ShowoffFaceSymbol();
void ReimportProducerName();

}  // namespace Ovra::ADVTutorialLogic

namespace Ovra::ADVTutorialSkipLogic {

void OnClickTutorialSkipButton();  // on to the choice of a type, if it is still to come

}
