// The ticket of a story: a screen writes here which story to play, and reads here afterwards how it went.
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
    bool wantsVoices = true;  // the player's choice
    int JobMstId = 0;
    bool bJobChance = false;         // whether a job story follows the job's text
    std::string JobStoryScenarioID;  // the name of the job story
    std::string token;               // the job's token from the server
    std::string report;              // the request that reported the job's end

    int EvaluationPoint = 0;
    Connection::Evaluation Evaluation = Connection::Evaluation::None;
    std::vector<Connection::JobAnswerStatus> JobAnswerStatus;  // how often players have given each answer
    std::vector<std::string> answerKey;                        // the answers given, each once; FixAnswerKey sets it
    std::vector<std::string> TemporaryAnswerList;
    CommuUtility::CommuResultType ResultType = CommuUtility::CommuResultType::FORCE_BAD;
    CommuSelectUtility::SelectedEffect SelectedEffect = CommuSelectUtility::SelectedEffect::CORRECT;
    Ovra::CommuAttrSelectResult CommuAttrSelectResult = CommuAttrSelectResult::None;

    int maimStoryId = 0, cardId = 0, memorialId = 0, eventId = 0, eventStoryNumber = 0, specialId = 0, specialStoryNumber = 0;

    std::shared_ptr<ScenarioData> DebugScenarioData;  // played instead of a downloaded story
    bool isDebug = false;

    void AddAnswerKey(const std::string& key) { TemporaryAnswerList.push_back(key); }
    void FixAnswerKey();
    void FixCommuEvaluation();  // computes Evaluation from EvaluationPoint
    void ClearBeforeScriptStart();
    void ClearAll();  // keeps some members, such as JobMstId, token, Evaluation and the answers
};

}  // namespace Ovra
