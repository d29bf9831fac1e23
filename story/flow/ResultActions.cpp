#include "story/flow/ResultActions.h"

#include <map>
#include <stdexcept>

#include "catalog/StoryUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Afterimage.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "sound/SoundManager.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVFlipstageExecuter.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVTapLogic.h"
#include "story/flow/AdvEffects.h"
#include "story/flow/AdvSkipContent.h"
#include "story/flow/CommuMessageWindowCtrl.h"

namespace Flowmark::Actions {

using namespace Ovra;
using Connection::Evaluation;
using Sonex::SoundManager;
using enum CommuUtility::CommuResultType;

static void PlaySE(std::string_view cue) { SoundManager::Instance()->playOneShot(SoundManager::SE, "se_system", cue, 0); }

void ADVSetResultAction::OnEnter(StateEntry entry) {
    static const std::map<std::string, CommuUtility::CommuResultType> types = {
        {"1", AUTO}, {"2", FORCE_PERFECT}, {"3", FORCE_GOOD}, {"4", FORCE_NORMAL}, {"5", FORCE_BAD}};
    const auto row = CommuCommandSequence::Instance()->GetCurrentCommand<ResultTypeCommand>();
    if (!row) throw std::logic_error("the story's row tells no result");
    const auto type = types.find(row->ResultType);
    CommuSettings::lumethAdvScenario->ResultType = type == types.end() ? NONE : type->second;
    entry.Finish();
}

void ADVDetectResultAction::OnEnter(StateEntry entry) {
    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    if (story.ScenarioType == CommuScenarioType::JobText) Send("result_chance");
    else if (story.ScenarioType == CommuScenarioType::JobStory) Send("result_commu");
    else if (story.ScenarioType == CommuScenarioType::MainStory && story.MainScenarioType == MainScenarioType::BEFORE) Send("main_befo");
    else entry.Finish();
}

// ---- the judgement ----

void CommuResultAction::OnEnter(StateEntry entry) {
    static const std::map<Evaluation, std::string> names = {
        {Evaluation::BAD, "bad"}, {Evaluation::NORMAL, "normal"}, {Evaluation::GOOD, "good"}, {Evaluation::PERFECT, "perfect"}};
    static const std::map<CommuUtility::CommuResultType, Evaluation> forced = {
        {FORCE_BAD, Evaluation::BAD}, {FORCE_NORMAL, Evaluation::NORMAL}, {FORCE_GOOD, Evaluation::GOOD}, {FORCE_PERFECT, Evaluation::PERFECT}};
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
    if (const auto own = forced.find(ticket.ResultType); own != forced.end()) {
        ticket.Evaluation = own->second;
    } else {
        ticket.FixCommuEvaluation();
        ticket.FixAnswerKey();
    }
    const auto name = names.find(ticket.Evaluation);
    comEffect_ =
        name == names.end() ? nullptr : ADVFlipstageExecuter::Instance()->Play<AdvComEffect>("sse_adv_com_" + name->second + ".blueprint", true);
    if (!comEffect_) return entry.Finish();
    SoundManager::Instance()->stopBGM();
    PlaySE("commu_" + name->second);
    startFromEnter_ = FrameTime::RealTime();
}

void CommuResultAction::OnStep() {
    constexpr double shortest = 3;
    if (!comEffect_) return;
    if (comEffect_->IsEnd()) Finish();
    else if (FrameTime::RealTime() - startFromEnter_ > shortest && ADVTapLogic::IsTapped()) comEffect_->GoNext();
}

void ADVJobTextResultAction::OnEnter(StateEntry entry) {
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    const bool isChance = CommuUtility::GetScenarioInfo().ScenarioType == CommuScenarioType::JobText && CommuSettings::lumethAdvScenario->bJobChance;
    chanceEffect_ = isChance ? ADVFlipstageExecuter::Instance()->Play<Ovra::ChanceEffect>("sse_adv_chance.blueprint", true) : nullptr;
    if (chanceEffect_) PlaySE("work_chance");
    else entry.Finish();
}
void ADVJobTextResultAction::OnStep() {
    if (!chanceEffect_) return;
    if (chanceEffect_->IsEnd()) Finish();
    else chanceEffect_->GoNext();
}

void ADVMainBefoResultAction::OnEnter(StateEntry entry) {
    CommuMessageWindowCtrl::Instance()->SetActive(false);
    AdvSkipContent::ShowPopupLive(
        TextOf("main_befo_" + CommuUtility::GetScenarioInfo().MainStoryNum + "_title"), TextOf("adv_skip_01"), nullptr,
        [entry](PopupAnswer answer) {
            GameData::Instance()->skipMainStoryLive = answer == PopupAnswer::Cancel;
            entry.Finish();
        },
        TextOf("adv_skip_07"));
    ADVManager::Instance()->PopupGroup->SetLast();
}

// ---- titles ----

void ADVShowMainTitleAction::OnEnter(StateEntry entry) {
    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    std::string volume;
    if (story.ScenarioType == CommuScenarioType::MainStory && story.MainScenarioType == MainScenarioType::BEFORE)
        volume = TextOf("adv_skip_title_01", story.MainStoryNumInt);
    else if (story.ScenarioType == CommuScenarioType::Event && story.EventStoryNum != "intro")
        volume = StoryUtility::GetEventStoryNumberText(story.EventId, story.EventStoryNumInt);
    else return entry.Finish();

    const auto stage = ADVManager::Instance();
    stage->SetUIAtMainBeforeStart();
    SceneObject* title = stage->Find("MainTitle");
    title->SetActive(true);
    Afterimage::Keep(0, 0.3f);  // the title fades in
    const auto write = [&](const char* part, const std::string& text) {
        Text* element = title->Find(part)->Get<Text>();
        element->text = text;
        element->color.a = 1;
        return Tween::Alpha(element, 0, 3, EaseType::InQuint);
    };
    write("VolumeText", volume);
    PlaySE("adv_title");
    StartRoutine(Show(entry, write("Text", TextOf(story.InputScenarioID + "_title"))));
}

Routine ADVShowMainTitleAction::Show(StateEntry entry, Tween fading) {
    const auto effects = ADVFlipstageExecuter::Instance();
    if (const auto effect = effects->Play<AdvTitleEffect>("sse_adv_title.blueprint", true)) co_await effect->WaitFinish();
    else co_await fading;
    SceneObject* title = ADVManager::Instance()->Find("MainTitle");
    title->SetActive(false);
    fading.Complete();
    title->Find("Text")->Get<Text>()->color.a = 1;  // titles within the story use "Text", too, but have no chapter number
    title->Find("VolumeText")->Get<Text>()->text.clear();
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::ADVSetResultAction)
DESCRIBE(Flowmark::Actions::ADVDetectResultAction)
DESCRIBE(Flowmark::Actions::CommuResultAction)
DESCRIBE(Flowmark::Actions::ADVJobTextResultAction)
DESCRIBE(Flowmark::Actions::ADVMainBefoResultAction)
DESCRIBE(Flowmark::Actions::ADVShowMainTitleAction)
