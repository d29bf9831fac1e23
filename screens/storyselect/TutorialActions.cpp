/*
 * Runs the tutorial's question about a type, its popups and its offer to skip, each as a state of
 * the story's graph. The first two read their settings from the current command and throw if it is
 * of another kind. A state does not wait inside OnEnter: it opens its menu or popup and returns,
 * and a callback later finishes it or sends an event. The first two also hide the skip button on
 * entry and bring it back in OnExit.
 */
#include "screens/storyselect/TutorialActions.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/data/Preferences.h"
#include "engine/motion/StateMachine.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/popups/How2SlidePopup.h"
#include "screens/community/NameInputContent.h"
#include "screens/storyselect/CutInPopup.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/engine/Command.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVMenuManager.h"
#include "story/flow/ADVTutorialLogic.h"
#include "story/flow/AdvSkipContent.h"
#include "story/flow/AdvTouchPopup.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Flowmark::Actions {

using namespace Ovra;

// ---- the choice of a type ----

void TutorialAttrSelectAction::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<TutorialAttrSelectCommand>();
    if (!row) throw std::logic_error("Cannot get select3_command. Check Scenariofile or program");
    // Pairs a button's text and jump label with the type it stands for. The type is captured by
    // value because onTaken runs after OnEnter has returned.
    const auto answerOf = [](const std::string& text, const std::string& label, CommuAttrSelectResult type) -> Answer {
        return {.text = TextOf(text), .label = label, .onTaken = [type] {
                    CommuSettings::lumethAdvScenario->CommuAttrSelectResult = type;
                    Sonex::SoundManager::Instance()->playDirectSE("se_system", "decide");
                }};
    };
    using enum CommuAttrSelectResult;
    Ask("Select3Menu", {answerOf(row->text1, row->jumpLabel1, Fairy), answerOf(row->text2, row->jumpLabel2, Princess),
                        answerOf(row->text3, row->jumpLabel3, Angel)});
    // The buttons exist only once Ask has opened the menu, so they are placed after it. They are
    // named from 1: places[0] belongs to SelectButton1.
    const Vector3 places[] = {CommuSettings::Select3Button1Position, CommuSettings::Select3Button2Position, CommuSettings::Select3Button3Position};
    for (int i = 0; i < 3; ++i) Menu()->Find("SelectButton" + std::to_string(i + 1))->place.SetLocalPosition(places[i]);
    ADVTutorialLogic::TutorialSkipButtonSetActive(false);
}

void TutorialAttrSelectAction::OnExit() {
    SelectBase::OnExit();
    ADVTutorialLogic::TutorialSkipButtonSetActive(true);
}

// ---- popups ----

void TutorialPopupAction::OnEnter(StateEntry entry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<TutorialPopupCommand>();
    if (!row) throw std::logic_error("the story's row is no popup");
    ADVTutorialLogic::TutorialSkipButtonSetActive(false);
    // Holds its own copy of the entry, so the state can still be finished when the popup closes,
    // after this method has returned. The name input has its own callback instead, as it must take
    // over the name before finishing.
    const auto goOn = [entry](PopupAnswer) { entry.Finish(); };
    const std::string& kind = row->ExecType;
    if (kind == "touch") {
        AdvTouchPopup::ShowPopup({}, goOn);
    } else if (kind == "input_name") {
        Lumeth::NameInputContent::ShowPopup({}, [this](PopupAnswer) { EndNameInput(); });
    } else if (kind == "cutin_1" || kind == "cutin_2" || kind == "cutin_3") {
        CommuMessageWindowCtrl::Instance()->SetActive(false);  // the popup replaces the message window
        // The last character picks the profile: "cutin_2" shows "tutorial_prof_002".
        StartRoutine(CutInPopup::ShowPopup("tutorial_prof_00" + kind.substr(kind.size() - 1), true, {}, goOn, {}));
    } else if (kind == "how2slide_4" || kind == "how2slide_24") {
        StartRoutine(How2SlidePopup::ShowPopup(kind == "how2slide_4" ? 4 : 24, {}, goOn));
    } else {
        Log::Warning("There is no popup \"" + kind + "\" in the tutorial");
        // With no popup there is no callback to end the state, so it finishes at once and the
        // story goes on.
        return entry.Finish();
    }
    ADVManager::Instance()->PopupGroup->SetLast();
}

void TutorialPopupAction::OnExit() { ADVTutorialLogic::TutorialSkipButtonSetActive(true); }

// Later lines use the new name.
void TutorialPopupAction::EndNameInput() const {
    // The name is read from the preferences, not from the popup's answer. Finish comes last, so
    // that the next command already finds the new name.
    CommuSettings::lumethAdvScenario->ProducerNameWithoutP = Preferences::GetString(PlayerPrefsKey::TutorialUserName);
    ADVTutorialLogic::ReimportProducerName();
    Finish();
}

// ---- skipping ----

void TutorialSkipAction::OnEnter(StateEntry) {
    using enum ADVTutorialLogic::SKIPPTN;
    const auto pattern = ADVTutorialLogic::GetSkipPtn();
    // The message depends on how far the tutorial has come; every pattern without its own text
    // gets the last one.
    const char* message = pattern == NameInput    ? "tutorial_pu_text_0011"
                          : pattern == SelectAttr ? "tutorial_pu_text_0012"
                          : pattern == After      ? "tutorial_pu_text_0015"
                                                  : "tutorial_pu_text_0013";
    const auto menu = ADVMenuManager::Instance();
    // Undone first thing in the callback, whatever the answer, so the menu does not stay paused.
    menu->Pause();
    AdvSkipContent::ShowPopupTutorial(TextOf("tutorial_title_0011"), TextOf(message), {}, [this](PopupAnswer answer) {
        const auto menu = ADVMenuManager::Instance();
        menu->Resume();
        menu->SetActiveMenubar(false);
        // Any answer but Ok leaves here, before anything is skipped. By then the menu is running
        // again and its bar is hidden, as in the other case.
        if (answer != PopupAnswer::Ok) return Send("next");
        ADVTutorialLogic::SkipExecute();
        ADVTutorialLogic::ShowoffFaceSymbol();
        ADVTutorialLogic::TutorialSkipButtonSetActive(false);
        menu->StopVoice();
        CommuMessageWindowCtrl::Instance()->SetActive(false);
        // Sent only after the voice is stopped and the message window hidden, because the event
        // makes the graph leave this state.
        Send("execute");
    });
    ADVManager::Instance()->PopupGroup->SetLast();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::TutorialAttrSelectAction)
DESCRIBE(Flowmark::Actions::TutorialPopupAction)
DESCRIBE(Flowmark::Actions::TutorialSkipAction)
