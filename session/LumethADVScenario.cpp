/*
 * Works out the result of a story on its ticket and clears the ticket for another use. Answers
 * gather in TemporaryAnswerList and points in EvaluationPoint; the two Fix methods derive
 * answerKey and Evaluation from them, so they belong after the last answer.
 */
#include "session/LumethADVScenario.h"

#include <algorithm>

namespace Ovra {

DESCRIBE_ENUM(CommuScenarioType, MemorialStory, JobText, JobStory, CardEpisode, CardBlst, MainStory, Others, Event, Special, Season,
              DebugStory, None)

void LumethADVScenario::FixAnswerKey() {
    // Rebuilding from empty makes repeated calls harmless. The order of first appearance stays: a,
    // b, a becomes a, b.
    answerKey.clear();
    for (const std::string& key : TemporaryAnswerList)
        if (std::ranges::find(answerKey, key) == answerKey.end()) answerKey.push_back(key);
}

void LumethADVScenario::FixCommuEvaluation() {
    using enum Connection::Evaluation;
    // The highest limit is tested first: 20 gives PERFECT, 14 gives NORMAL, and 4 or less gives
    // None.
    Evaluation = EvaluationPoint >= 20 ? PERFECT : EvaluationPoint >= 15 ? GOOD : EvaluationPoint >= 10 ? NORMAL : EvaluationPoint >= 5 ? BAD : None;
}

void LumethADVScenario::ClearBeforeScriptStart() {
    EvaluationPoint = 0;
    Evaluation = Connection::Evaluation::None;
    TemporaryAnswerList.clear();
    ResultType = CommuUtility::CommuResultType::NONE;
}

void LumethADVScenario::ClearAll() {
    scenarioFileName.clear();
    ScenarioType = CommuScenarioType::DebugStory;
    ProducerNameWithoutP = "default";
    bJobChance = false;
    JobStoryScenarioID.clear();
    EvaluationPoint = 0;
    DebugScenarioData = nullptr;
    isDebug = false;
    maimStoryId = cardId = memorialId = eventId = eventStoryNumber = specialId = specialStoryNumber = 0;
}

}  // namespace Ovra

// The fields that are stored so that a job can be resumed.
DESCRIBE(Ovra::LumethADVScenario,
         FIELDS(scenarioFileName, ScenarioType, ProducerNameWithoutP, JobMstId, bJobChance, JobStoryScenarioID, token, report, JobAnswerStatus,
                maimStoryId, cardId, memorialId, eventId, eventStoryNumber, specialId, specialStoryNumber))
