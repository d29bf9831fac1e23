/*
 * Connects the buttons of the story's menu to its state machine, and holds or resumes what is
 * playing. A click only plays a sound and sends an event; the graph decides what follows. The
 * tutorial's skip button depends on the current cut instead, and may have to wait for a later one.
 * SetUp must come first, because the clicks and skips use the state machine it stores.
 */
#include "story/flow/ADVMenuManager.h"

#include "engine/draw/Afterimage.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/ADVParticleManager.h"
#include "story/engine/Cut.h"
#include "story/flow/ADVUIResourceManager.h"

namespace Ovra {
namespace {

using Sonex::SoundManager;

// Ties a button's object below the menu to the key of its label and to the event that a click
// sends.
struct MenuButton {
    const char *name, *textKey, *event;
};
constexpr MenuButton buttons[] = {
    {"BacklogButton", "adv_btn_01", "backlog"},
    {"SkipButton", "adv_btn_00", "skip"},
    {"OffButton", "adv_btn_02_1", "hide"},
    {"CinemaButton", "adv_btn_03", "cinema"},
};
// A string_view, so that comparing a button's name with it compares the characters and not the
// pointers.
constexpr std::string_view cinema = "CinemaButton";

}  // namespace

void ADVMenuManager::SetUp(StateMachine* fsm) {
    fsm_ = fsm;
    for (const MenuButton& button : buttons) {
        SceneObject* object = menu->Find(button.name);
        object->Find("Text")->Get<Text>()->text = TextOf(button.textKey);
        Event<>& onClick = object->Get<Button>()->onClick;
        // SetUp runs for each story, and without this the handlers would add up and one click
        // would send its event several times.
        onClick.Clear();
        onClick.Add([this, event = button.event] {
            SoundManager::Instance()->playOneShot(SoundManager::SE, "se_system", "decide", 0);
            fsm_->Send(event);
        });
    }
    SetInteractable(true);
}

// Without voices the lines must be readable, so there is no cinema mode.
void ADVMenuManager::SetInteractable(bool enable) {
    // The cinema button needs both `enable` and voices; the other buttons follow `enable` alone.
    for (const MenuButton& button : buttons)
        menu->Find(button.name)->Get<Button>()->SetTakesInput(enable && (button.name != cinema || CommuSettings::isVoice));
}

void ADVMenuManager::SetActiveMenubar(bool active) {
    if (active != menu->IsActive()) Afterimage::Keep(0, 0.1f);  // a short fade, as that of the message window
    menu->SetActive(active);
}

void ADVMenuManager::ShowCinemaMode() {
    const bool isOn = CommuSettings::CinemaMode;
    SceneObject* button = menu->Find(cinema);
    // The picture and the label below change together, so that the button matches the mode.
    button->Get<Image>()->sprite = ADVUIResourceManager::Instance()->GetADVUISprite(isOn ? "adv_btn_menu_drama" : "adv_btn_menu_cinema");
    button->Find("Text")->Get<Text>()->text = TextOf(isOn ? "adv_btn_04" : "adv_btn_03");
}

void ADVMenuManager::OnClickTutorialSkipButton() {
    const Cut* cut = CutManager::CurrentCut();
    // Without a current cut the click is dropped, as it is for cuts of types other than LOAD and
    // NORMAL.
    if (!cut) return;
    if (cut->CutType == CutType::LOAD) StartRoutine(SkipOnceOpen());
    else if (cut->CutType == CutType::NORMAL) fsm_->Send("tskip");
}

// A cut of the type LOAD can't be skipped: the skip button then takes effect in the next cut of the type NORMAL.
Routine ADVMenuManager::SkipOnceOpen() {
    // Both conditions are needed: the cut may already be NORMAL while the state machine isn't yet
    // in "PlayCut", the state this skip waits for.
    co_await Until([this] { return CutManager::CurrentCut()->CutType == CutType::NORMAL && fsm_->State() == "PlayCut"; });
    fsm_->Send("tskip");
}

void ADVMenuManager::SetPaused(bool paused) {
    SoundManager::Instance()->pauseVoice(paused);
    if (paused) CutManager::OnPause();
    else CutManager::OnResume();
    ADVCharaManager::PauseAll(paused);
    ADVParticleManager::Instance()->PauseAll(paused);
    // Read before the bar is hidden, and only on a pause. A bar that was hidden before the pause
    // therefore stays hidden after Resume, and one that was shown comes back. Each Pause needs its
    // Resume before the next Pause, or the hidden state would be recorded.
    if (paused) hadMenubar_ = menu->IsActive();
    SetActiveMenubar(!paused && hadMenubar_);
}
void ADVMenuManager::Pause() { SetPaused(true); }
void ADVMenuManager::Resume() { SetPaused(false); }

void ADVMenuManager::StopVoice() {
    SoundManager::Instance()->stopVoice();
    SoundManager::Instance()->pauseVoice(false);  // so that the next voice is heard
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVMenuManager, FIELDS(menu))
