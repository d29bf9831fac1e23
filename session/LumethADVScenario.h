// The ticket of a story: its caller names the story here before it starts, and reads here how it went.
//
//   auto ticket = std::make_shared<LumethADVScenario>();
//   ticket->scenarioFileName = "memory_001mir_1";
//   ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
//   CommuSettings::SetStory(ticket, CommuType::archive_story);    the CommuType decides what follows the story
//   Scenes::Load("LumethCommu");
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "session/CommuTypes.h"
#include "wire/Common.h"

namespace Ovra {

struct ScenarioData;

struct LumethADVScenario {
    RECORD(LumethADVScenario)
    std::string scenarioFileName;  // also the name of the story's bundle
    CommuScenarioType ScenarioType = CommuScenarioType::MemorialStory;
    std::string ProducerNameWithoutP;
    int JobMstId = 0;
    bool bJobChance = false;  // a job story follows the job's text:
    std::string JobStoryScenarioID;
    std::string token;   // of the job
    std::string report;  // the request that reported its end

    int EvaluationPoint = 0;
    Connection::Evaluation Evaluation = Connection::Evaluation::None;
    std::vector<Connection::JobAnswerStatus> JobAnswerStatus;  // how often each answer was given before
    std::vector<std::string> answerKey;                        // without repetition, once the story is over
    std::vector<std::string> TemporaryAnswerList;
    CommuUtility::CommuResultType ResultType = CommuUtility::CommuResultType::FORCE_BAD;
    CommuSelectUtility::SelectedEffect SelectedEffect = CommuSelectUtility::SelectedEffect::CORRECT;
    Ovra::CommuAttrSelectResult CommuAttrSelectResult = CommuAttrSelectResult::None;

    int maimStoryId = 0, cardId = 0, memorialId = 0, eventId = 0, eventStoryNumber = 0, specialId = 0, specialStoryNumber = 0;

    std::shared_ptr<ScenarioData> DebugScenarioData;  // played in place of a download
    bool isDebug = false;

    void AddAnswerKey(const std::string& key) { TemporaryAnswerList.push_back(key); }
    void FixAnswerKey();
    void FixCommuEvaluation();  // by the points
    void ClearBeforeScriptStart();
    void ClearAll();  // clears the story's name and points; token, evaluation and answers stay
};

}  // namespace Ovra
