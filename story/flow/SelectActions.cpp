#include "story/flow/SelectActions.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "sound/SoundManager.h"
#include "story/engine/CommuSettings.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVManager.h"
#include "story/flow/CommuMessageWindowCtrl.h"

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

void SelectBase::Ask(const std::string& menu, const std::vector<Answer>& answers) {
    menu_ = menu;
    sleep_ = StartRoutine(LetSleep());
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    SceneObject* box = Menu();
    box->SetActive(true);
    box->SetLast();
    for (size_t i = 0; i < answers.size(); ++i) {
        SceneObject* button = box->Find("SelectButton" + std::to_string(i + 1));
        button->Find("Text")->Get<Text>()->text = answers[i].text;
        button->Find("AnswerRateText")->Get<Text>()->text = answers[i].rate;
        Event<>& onClick = button->Get<Button>()->onClick;
        onClick.Clear();
        onClick.Add([this, answer = answers[i]] { Take(answer); });
    }
}

void SelectBase::Take(const Answer& answer) {
    if (Entry().IsOver()) return;
    CommuMessageWindowCtrl::Instance()->SetActive(true);
    Menu()->SetActive(false);
    SoundManager::Instance()->playDirectSE("se_system", "decide");
    if (answer.onTaken) answer.onTaken();
    Owner()->Get<LumethScenarioLoader>()->JumpTo(answer.label);
    Send("selected");
}

Routine SelectBase::LetSleep() {
    co_await Seconds(CommuSettings::SleepWaitSeconds);
    SettingUtility::SetSleepEnable(true);
}

void SelectBase::OnExit() {
    sleep_.Stop();
    SettingUtility::SetSleepEnable(false);
}

// ---- one button ----

void Select1Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select1Command>();
    row->Parse();
    const Answer answer{.text = TextManager::Instance()->GetText(row->text1), .label = row->jumpLabel1};
    Ask("Select1Menu", {answer});
    if (CommuUtility::GetScenarioInfo().ScenarioType != CommuScenarioType::Others) AutoNextCoroutine = StartRoutine(GoOn(answer));
}

Routine Select1Action::GoOn(Answer answer) {
    co_await Seconds(5);
    Take(answer);
}

void Select1Action::OnExit() {
    AutoNextCoroutine.Stop();
    SelectBase::OnExit();
}

// ---- two ----

void Select2Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select2Command>();
    Ask("Select2Menu", {{.text = row->text1, .label = row->jumpLabel1}, {.text = row->text2, .label = row->jumpLabel2}});
}

// ---- three ----

void Select3Action::OnEnter(StateEntry) {
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<Select3Command>();
    if (!row) throw std::logic_error("Cannot get select3_command. Check Scenariofile or program");
    const SelectCtrlOption how = row->GetCtrlOption();
    const auto rates = how.bShowAnswerRate ? GetSelectRate(*row) : std::array<std::string, 3>();
    const SelectButtonOption options[] = {row->GetButton1Option(), row->GetButton2Option(), row->GetButton3Option()};

    const auto music = SoundManager::Instance()->SoundSourceBGM;
    BeforeCuesheet = music->CueSheetName();
    BeforeCueName = SoundManager::Instance()->isPlayBGM() ? music->CueName() : "";
    SoundManager::Instance()->playDirectBGM("bgm_system", "thinking", 0, true);

    std::vector<Answer> answers;
    for (int i = 0; i < 3; ++i)
        answers.push_back({TextManager::Instance()->GetText(options[i].textkey), options[i].JumpLabel, rates[i], [option = options[i]] {
                               LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
                               ticket.SelectedEffect = option.SelectedEffect;
                               ticket.EvaluationPoint += option.Value;
                               ticket.AddAnswerKey(option.textkey);
                           }});
    Ask("Select3Menu", answers);

    std::vector<Vector3> places = {CommuSettings::Select3Button1Position, CommuSettings::Select3Button2Position, CommuSettings::Select3Button3Position};
    if (how.bRandom) CommuExtensions::Shuffle(places);
    for (int i = 0; i < 3; ++i)
        ADVManager::Instance()->Find("Select3Menu/SelectButton" + std::to_string(i + 1))->place.SetLocalPosition(places[i]);
}

void Select3Action::OnExit() {
    SelectBase::OnExit();
    if (BeforeCueName.empty()) SoundManager::Instance()->stopBGM();
    else SoundManager::Instance()->playDirectBGM(BeforeCuesheet, BeforeCueName, 0, true);
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::SelectBase)
DESCRIBE(Flowmark::Actions::Select1Action)
DESCRIBE(Flowmark::Actions::Select2Action)
DESCRIBE(Flowmark::Actions::Select3Action)
