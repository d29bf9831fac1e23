#include "story/flow/SelectActions.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/ADVBGMPlayer.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVFlipstageExecuter.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVMenuManager.h"
#include "story/flow/ADVTutorialLogic.h"
#include "story/flow/AdvEffects.h"
#include "story/flow/CommuMessageWindowCtrl.h"
#include "story/flow/LumethSelectTimer.h"
#include "ui/core/AreaLock.h"
#include "ui/core/Extensions.h"

namespace Ovra {

std::array<std::string, 3> GetSelectRate(const Select3Command& command) {
    const auto& before = CommuSettings::lumethAdvScenario->JobAnswerStatus;
    const auto countOf = [&](const std::string& key) {
        const auto found = std::ranges::find(before, key, &Connection::JobAnswerStatus::answer_key);
        return found == before.end() ? 0 : found->count;
    };
    const int counts[] = {countOf(command.text1), countOf(command.text2), countOf(command.text3)};
    const int total = counts[0] + counts[1] + counts[2];
    std::array<std::string, 3> rates;
    for (int i = 0; i < 3; ++i) rates[i] = Format("{0:P1}", total < 1 ? 0.333f : float(counts[i]) / float(total));
    return rates;
}

}  // namespace Ovra

namespace Flowmark::Actions {

using namespace Ovra;
using Sonex::SoundManager;

// ---- what all choices have in common ----

SceneObject* SelectBase::Menu() const { return ADVManager::Instance()->Find(menu_); }

static LumethSelectTimer* TimerOf(SceneObject* menu) { return menu->Get<LumethSelectTimer>(); }

bool SelectBase::IsInterrupted() const { return interruptedRow_ == CommuCommandSequence::Instance()->GetCurrentSequenceID(); }

void SelectBase::Ask(const std::string& menu, const std::vector<Answer>& answers, std::optional<Answer> onExpire) {
    menu_ = menu;
    taken_.reset();
    if (!IsInterrupted()) secondsLeft_ = 0;
    interruptedRow_ = -1;
    sleep_ = StartRoutine(LetSleep());
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    SceneObject* box = Menu();
    box->SetActive(true);
    box->SetLast();
    for (size_t i = 0; i < answers.size(); ++i) {
        SceneObject* button = box->Find("SelectButton" + std::to_string(i + 1));
        button->Find("Text")->Get<Text>()->text = answers[i].text;
        button->Find("AnswerRate")->SetActive(!answers[i].rate.empty());
        button->Find("AnswerRateText")->Get<Text>()->text = answers[i].rate;
        Event<>& onClick = button->Get<Button>()->onClick;
        onClick.Clear();
        onClick.Add([this, answer = answers[i]] { Take(answer); });
    }
    answering_ = StartRoutine(LetAnswer(std::move(onExpire)));
}

// The buttons appear where the player taps to read on, so they ignore taps at first.
Routine SelectBase::LetAnswer(std::optional<Answer> onExpire) {
    {
        constexpr float toBeSeen = 1;
        const AreaLock lock(Menu());
        co_await Seconds(toBeSeen);
    }
    if (onExpire) TimerOf(Menu())->setup([this, answer = *onExpire] { Take(answer); }, secondsLeft_);
}

void SelectBase::Take(const Answer& answer) {
    if (!Entry().IsOver() && !taken_) taken_ = answer;
}

// The answer takes effect here, not in the button's callback, so that a tap on the menu in the same frame can't take effect, too.
void SelectBase::OnStep() {
    if (!taken_) return;
    Finish();  // first, so that an error below can't repeat the answer in the next frame
    CommuMessageWindowCtrl::Instance()->SetActive(true);
    if (taken_->onTaken) taken_->onTaken();
    Owner()->Get<LumethScenarioLoader>()->JumpTo(taken_->label);
    Send("selected");
}

Routine SelectBase::LetSleep() {
    co_await Seconds(CommuSettings::SleepWaitSeconds);
    SettingUtility::SetSleepEnable(true);
}

void SelectBase::OnExit() {
    answering_.Stop();
    sleep_.Stop();
    SettingUtility::SetSleepEnable(false);
    if (!taken_) interruptedRow_ = CommuCommandSequence::Instance()->GetCurrentSequenceID();
    if (auto* timer = TimerOf(Menu())) {
        if (timer->IsRunning()) secondsLeft_ = timer->SecondsLeft();
        timer->breakOff();
    }
    Menu()->SetActive(false);
}

static void HideMenubar() { ADVMenuManager::Instance()->SetActiveMenubar(false); }
static void ShowMenubar() { ADVMenuManager::Instance()->SetActiveMenubar(CommuUtility::IsMenubarByScenaryoType()); }

static void PlaySE(const char* cue) { SoundManager::Instance()->playOneShot(SoundManager::SE, "se_system", cue, 0); }

// ---- one button ----

using enum CommuSelectUtility::SelectedEffect;

void Select1Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select1Command>();
    row->Parse();
    const auto kind = row->GetButton1Option().SelectedEffect;
    const auto effects = ADVFlipstageExecuter::Instance();
    effect_ = kind == SELECT1_DECIDE    ? effects->Play<AdvChoiceEffect>("sse_adv_choice1.blueprint", true)
              : kind == SELECT1_APPROVE ? effects->Play<AdvChoiceEffect>("sse_adv_choice2.blueprint", true)
                                        : nullptr;
    const Answer answer{.text = TextOf(row->text1), .label = row->jumpLabel1, .onTaken = [this, kind] {
                            if (!effect_) return;
                            effect_->GoNext();
                            PlaySE(kind == SELECT1_DECIDE ? "adv_kizuki_02" : "decide");
                        }};
    Ask("Select1Menu", {answer});
    HideMenubar();
    ADVManager::Instance()->Find("FlipstageEffectLayer")->SetLast();
    ADVTutorialLogic::TutorialSkipButtonSetActive(false);
    if (CommuUtility::GetScenarioInfo().ScenarioType != CommuScenarioType::Others) autoNextCoroutine_ = StartRoutine(GoOn(answer));
}

Routine Select1Action::GoOn(Answer answer) {
    co_await Seconds(5);
    Take(answer);
}

void Select1Action::OnExit() {
    autoNextCoroutine_.Stop();
    if (effect_) effect_->GoNext();
    effect_ = nullptr;
    ADVTutorialLogic::TutorialSkipButtonSetActive(true);
    SelectBase::OnExit();
    ShowMenubar();
}

// ---- two ----

void Select2Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select2Command>();
    const auto decide = [] { PlaySE("decide"); };
    const Answer first{.text = row->text1, .label = row->jumpLabel1, .onTaken = decide},
        second{.text = row->text2, .label = row->jumpLabel2, .onTaken = decide};
    Ask("Select2Menu", {first, second}, first);
    HideMenubar();
}

void Select2Action::OnExit() {
    SelectBase::OnExit();
    ShowMenubar();
}

// ---- three ----

void Select3Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select3Command>();
    if (!row) throw std::logic_error("Cannot get select3_command. Check Scenariofile or program");
    const SelectCtrlOption how = row->GetCtrlOption();
    const auto rates = how.bShowAnswerRate ? GetSelectRate(*row) : std::array<std::string, 3>();
    const SelectButtonOption options[] = {row->GetButton1Option(), row->GetButton2Option(), row->GetButton3Option()};

    const bool isAskedOn = IsInterrupted();
    if (!isAskedOn) {
        const auto music = ADVBGMPlayer::Instance();
        beforeCuesheet_ = music->GetCurrentBgmCuesheet();
        beforeCueName_ = SoundManager::Instance()->isPlayBGM() ? music->GetCurrentBgmCuename() : "";
        music->PlayBGM("bgm_system", "thinking");
    }

    const auto answerOf = [](const SelectButtonOption& option, const std::string& rate) -> Answer {
        return {TextOf(option.textkey), option.JumpLabel, rate, [option] {
                    LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
                    ticket.SelectedEffect = option.SelectedEffect;
                    ticket.EvaluationPoint += option.Value;
                    ticket.AddAnswerKey(option.textkey);
                    PlaySE("decide");
                }};
    };
    std::vector<Answer> answers;
    for (int i = 0; i < 3; ++i) answers.push_back(answerOf(options[i], rates[i]));
    Ask("Select3Menu", answers, how.bShowTime ? std::optional(answerOf(row->GetTimeoutOption(), "")) : std::nullopt);

    std::vector<Vector3> places = {CommuSettings::Select3Button1Position, CommuSettings::Select3Button2Position,
                                   CommuSettings::Select3Button3Position};
    if (how.bRandom) CommuExtensions::Shuffle(places);
    for (int i = 0; i < 3 && !isAskedOn; ++i) Menu()->Find("SelectButton" + std::to_string(i + 1))->place.SetLocalPosition(places[i]);
}

void Select3Action::OnExit() {
    SelectBase::OnExit();
    if (IsInterrupted()) return;
    if (beforeCueName_.empty()) ADVBGMPlayer::Instance()->StopBGM();
    else ADVBGMPlayer::Instance()->PlayBGM(beforeCuesheet_, beforeCueName_);
}

// ---- afterwards ----

// Lets an effect go on without a tap. The action ends when the effect has ended.
static void Pass(const std::shared_ptr<AdvStayingEffect>& effect, const StateEntry& entry) {
    if (!effect || effect->IsEnd()) entry.Finish();
    else effect->GoNext();
}

void ADVAfterSelectAction::OnEnter(StateEntry) {
    const auto answer = CommuSettings::lumethAdvScenario->SelectedEffect;
    effect_ = nullptr;
    if (answer != CORRECT && answer != INCORRECT) return;
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    HideMenubar();
    effect_ =
        ADVFlipstageExecuter::Instance()->Play<AdvRightWrongEffect>(answer == CORRECT ? "sse_adv_right.blueprint" : "sse_adv_wrong.blueprint", true);
    PlaySE(answer == CORRECT ? "adv_correct" : "adv_wrong");
}
void ADVAfterSelectAction::OnStep() { Pass(effect_, Entry()); }
void ADVAfterSelectAction::OnExit() { ShowMenubar(); }

void ADVAfterSelect1Action::OnEnter(StateEntry) {
    const auto answer = CommuSettings::lumethAdvScenario->SelectedEffect;
    const auto effects = ADVFlipstageExecuter::Instance();
    effect_ = answer == SELECT1_DECIDE    ? effects->Play<AdvChoiceEffect>("sse_adv_choice1.blueprint", true)
              : answer == SELECT1_APPROVE ? effects->Play<AdvChoiceEffect>("sse_adv_choice2.blueprint", true)
                                          : nullptr;
}
void ADVAfterSelect1Action::OnStep() { Pass(effect_, Entry()); }

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::SelectBase)
DESCRIBE(Flowmark::Actions::Select1Action)
DESCRIBE(Flowmark::Actions::Select2Action)
DESCRIBE(Flowmark::Actions::Select3Action)
DESCRIBE(Flowmark::Actions::ADVAfterSelectAction)
DESCRIBE(Flowmark::Actions::ADVAfterSelect1Action)
