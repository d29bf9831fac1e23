/*
 * Names the view to open before it loads the scene, so that the story's end leads back into the
 * tutorial.
 */
#include "screens/storyselect/TutorialCommuHandler.h"

#include "engine/core/Scenes.h"
#include "shell/boot/ViewConnecter.h"

namespace Ovra {

void TutorialCommuHandler::GoOn() {
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::TutorialCtrl;
    Scenes::LoadInBackground("Lumeth");
}

}  // namespace Ovra

DESCRIBE(Ovra::TutorialCommuHandler)
