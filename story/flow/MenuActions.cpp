/*
 * Runs the states of the story's menu: sliding it, hiding the screen, showing the log and asking
 * about a skip. States that interrupt the story pause ADVMenuManager on entry, and it must be
 * resumed when the story goes on. ADVHideAction and TimerInterruptAction do that in OnExit, the
 * popups in their answer callbacks. Those callbacks can run long after OnEnter, so they hold a Ref
 * to the state machine and lead the graph on with events.
 */
#include "story/flow/MenuActions.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Keys.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "sound/SoundManager.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVBacklogManager.h"
#include "story/flow/ADVCinemaCtrlLogic.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVMenuManager.h"
#include "story/flow/ADVTapLogic.h"
#include "story/flow/AdvLogContent.h"
#include "story/flow/AdvSkipContent.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Flowmark::Actions {

using namespace Ovra;
using Sonex::SoundManager;

// ---- the menu itself ----

void ADVMenuAction::OnEnter(StateEntry entry) {
    constexpr float seconds = 0.3f, hidden = 625;
    const auto manager = ADVMenuManager::Instance();
    SceneObject* menu = manager->menu;
    // No input is taken while the menu slides, so a second press can't start the opposite movement
    // halfway. OnExit allows it again.
    manager->SetInteractable(false);
    SoundManager::Instance()->playOneShot(SoundManager::SE, "se_system", Hide ? "adv_menu_close" : "adv_menu_open", 0);
    Sequence()
        .At(0, Tween::AnchoredX(menu, Hide ? hidden : 0, seconds))
        .At(0.1f, Tween::LocalRotation(menu->Find("MenuDirImage"), {0, 0, Hide ? 0.0f : 180.0f}, seconds - 0.1f))
        .OnEnd([entry] { entry.Finish(); });
}
void ADVMenuAction::OnExit() { ADVMenuManager::Instance()->SetInteractable(true); }

void ADVHideAction::OnEnter(StateEntry) {
    ADVMenuManager::Instance()->Pause();
    CommuMessageWindowCtrl::Instance()->SetActive(false);
}
// Only asks to leave. The menu and the message window come back in OnExit, so they also return if
// another event ends this state.
void ADVHideAction::OnStep() {
    if (ADVTapLogic::IsTapped() || Keys::IsDown(Key::Escape)) Send("play_cut");
}
void ADVHideAction::OnExit() {
    ADVMenuManager::Instance()->Resume();
    CommuMessageWindowCtrl::Instance()->SetActive(true);
}

// Sends nothing itself: the state lasts until an event from elsewhere ends it, and OnExit then
// undoes the pause.
void TimerInterruptAction::OnEnter(StateEntry) {
    ADVMenuManager::Instance()->Pause();
    CommuMessageWindowCtrl::Instance()->SetActive(false);
}
void TimerInterruptAction::OnExit() {
    ADVMenuManager::Instance()->Resume();
    CommuMessageWindowCtrl::Instance()->SetActive(true);
}

void ADVAndroidBackKeyAction::OnStep() {
    if (!Keys::IsDown(Key::Escape)) return;
    // Stories with a menu bar send the event set in SendEvent. In others the key acts as the
    // tutorial's skip button, but only while that button is active; otherwise it does nothing.
    if (CommuUtility::IsMenubarByScenaryoType()) Send(SendEvent);
    else if (ADVManager::Instance()->Find("TutorialSkipButton")->IsActive()) ADVMenuManager::Instance()->OnClickTutorialSkipButton();
}

void ShowBacklogAction::OnEnter(StateEntry) {
    ADVMenuManager::Instance()->Pause();
    AdvLogContent::ShowPopup(ADVBacklogManager::Instance()->LogList, nullptr, [machine = Ref<StateMachine>(&Machine())](PopupAnswer) {
        // The log can play voices, so playback is stopped before the story resumes. The answer
        // itself doesn't matter: closing the popup in any way sends "next".
        ADVBacklogManager::Instance()->StopPlayback();
        ADVMenuManager::Instance()->Resume();
        machine->Send("next");
    });
    ADVManager::Instance()->PopupGroup->SetLast();
}

void ADVCinemaModeChangeAction::OnEnter(StateEntry entry) {
    ADVCinemaCtrlLogic::Change();
    ADVManager::Instance()->MenuFSM->Send("put_away");
    entry.Finish();
}

// ---- skipping ----

namespace {

// The defaults are what the popup shows for a kind of story that has no texts of its own.
struct Question {
    std::string title = "Not Found", message = "Not Found";
};

Question OfMainStory(const CommuUtility::ScenarioInfo& story) {
    const auto chapter = [&](const char* message) -> Question {
        return {TextOf("adv_skip_title_01", story.MainStoryNumInt), TextOf(message, story.MainStoryNumInt)};
    };
    // INTRO and BLGST share a title made from the chapter's number and differ in the message.
    // BEFORE and AFTER have texts of their own: the id "abc" gives the keys "abc_title" and
    // "abc_synopsis".
    switch (story.MainScenarioType) {
        case MainScenarioType::INTRO: return chapter("adv_skip_02");
        case MainScenarioType::BLGST: return chapter("adv_skip_03");
        case MainScenarioType::BEFORE:
        case MainScenarioType::AFTER: return {TextOf(story.InputScenarioID + "_title"), TextOf(story.InputScenarioID + "_synopsis")};
        default: return {};
    }
}

Question About(const CommuUtility::ScenarioInfo& story) {
    const std::string idol = IdolUtility::GetFullName(story.idle6id);
    switch (story.ScenarioType) {
        case CommuScenarioType::MainStory: return OfMainStory(story);
        case CommuScenarioType::MemorialStory: return {idol, TextOf("adv_skip_04", idol, story.MemorialStoryNum)};
        case CommuScenarioType::CardEpisode:
        case CommuScenarioType::CardBlst: {
            const auto* card = CardUtility::GetStatusFromResourceID(story.CardResourceID);
            const bool isEpisode = story.ScenarioType == CommuScenarioType::CardEpisode;
            // The card may be unknown; then only the title falls back to "Not Found", while the
            // message still names the idol.
            return {card ? CardUtility::GetName(card->mst_card_id) : "Not Found", TextOf(isEpisode ? "adv_skip_05" : "adv_skip_06", idol)};
        }
        case CommuScenarioType::Event:
            // The intro of an event has fixed texts. Other event stories are handled like special
            // ones, with keys made from their id.
            if (story.EventStoryNum == "intro") return {TextOf("story_main_11"), TextOf("adv_skip_08")};
            [[fallthrough]];
        case CommuScenarioType::Special: return {TextOf(story.InputScenarioID + "_title"), TextOf(story.InputScenarioID + "_synopsis")};
        default: return {};
    }
}

}  // namespace

// Asks whether to skip the story. A refusal resumes the menu and sends "next"; consent stops the
// voice and sends "execute". Before a live of the main story, a second popup comes in between, and
// "execute" waits for its answer.
void SkipPanelAction::OnEnter(StateEntry) {
    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    const Question question = About(story);
    const bool isBeforeLive = story.ScenarioType == CommuScenarioType::MainStory && story.MainScenarioType == MainScenarioType::BEFORE;
    ADVMenuManager::Instance()->Pause();
    // The question is captured by value, because the second popup needs its title after OnEnter
    // has returned.
    AdvSkipContent::ShowPopup(question.title, question.message, nullptr, [=, machine = Ref<StateMachine>(&Machine())](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok) {
            ADVMenuManager::Instance()->Resume();
            return machine->Send("next");
        }
        ADVMenuManager::Instance()->StopVoice();
        if (!isBeforeLive) return machine->Send("execute");
        AdvSkipContent::ShowPopupLive(
            question.title, TextOf("adv_skip_01_b"), nullptr,
            [machine](PopupAnswer aboutLive) {
                // Here Cancel means that the live is skipped as well. Another answer stores false,
                // which also clears an earlier choice. The story itself is skipped either way, so
                // the flag must be set before "execute" is sent.
                GameData::Instance()->skipMainStoryLive = aboutLive == PopupAnswer::Cancel;
                machine->Send("execute");
            },
            TextOf("adv_skip_07_b"));
    });
    ADVManager::Instance()->PopupGroup->SetLast();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ADVMenuAction, FIELDS(Hide))
DESCRIBE(Flowmark::Actions::ADVHideAction)
DESCRIBE(Flowmark::Actions::TimerInterruptAction)
DESCRIBE(Flowmark::Actions::ADVAndroidBackKeyAction, FIELDS(SendEvent))
DESCRIBE(Flowmark::Actions::ShowBacklogAction)
DESCRIBE(Flowmark::Actions::ADVCinemaModeChangeAction)
DESCRIBE(Flowmark::Actions::SkipPanelAction)
