/*
 * Starts single stories and popups by number, after setting up the services around them. OnStart
 * runs Prepare as a routine, because it has to wait for the sound; OnTestPlay maps a number to one
 * call. The stories use the static TutorialCtrlView::PlayStory, so they start without a control
 * view and without a decision about progress.
 */
#include "screens/storyselect/TutorialView.h"

#include "frame/data/LocalData.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/NameInputContent.h"
#include "screens/storyselect/CutInPopup.h"
#include "screens/storyselect/TutorialCtrlView.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra::Lumeth::Tutorial {

void TutorialView::OnStart() { StartRoutine(Prepare()); }

Routine TutorialView::Prepare() {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    // Emptied first, so that a second visit to this scene doesn't leave two handlers for the same
    // popup.
    dialogs->HiddenEvent = {};
    dialogs->HiddenEvent.Add([](uint32_t id) { PopupManager::Instance()->HiddenPopup(id); });
    UIManager::Instance()->Initialize();
    LocalData::Instance()->Initialize();
    ConnectionManager::Instance()->Initialize();
    co_await Sonex::SoundManager::Instance()->initialize();
    co_await NextFrame();
}

void TutorialView::OnTestPlay(int iVal) {
    switch (iVal) {
        // The stories get an empty producer name, and a number without a case does nothing.
        case 0: StartRoutine(TutorialCtrlView::PlayStory("others_tuto_release_befo", "")); break;
        case 2: StartRoutine(TutorialCtrlView::PlayStory("others_tuto_release_middle", "")); break;
        case 10: StartRoutine(TutorialCtrlView::PlayStory("others_tuto_release_after_angel", "")); break;
        case 11: StartRoutine(TutorialCtrlView::PlayStory("others_tuto_release_after_fairy", "")); break;
        case 12: StartRoutine(TutorialCtrlView::PlayStory("others_tuto_release_after_princess", "")); break;
        case 20: NameInputContent::ShowPopup({}, {}); break;
        case 21: StartRoutine(CutInPopup::ShowPopup("tutorial_prof_001", false, {}, {}, {})); break;
        default: break;
    }
}

}  // namespace Ovra::Lumeth::Tutorial

DESCRIBE(Ovra::Lumeth::Tutorial::TutorialView, HANDLERS(OnTestPlay))
