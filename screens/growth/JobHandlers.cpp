/*
 * Chooses what follows each part of a job: the text leads to a story or directly to the result,
 * and the story leads to the result.
 */
#include "screens/growth/JobHandlers.h"

#include "catalog/ProfileUtility.h"
#include "engine/core/Scenes.h"
#include "session/CommuSettings.h"
#include "shell/boot/ViewConnecter.h"
#include "story/flow/ADVManager.h"
#include "story/flow/FadeImage.h"

namespace Ovra {

void JobStoryHandler::GoOn() {
    // Set before the load, so that the scene finds its first view named.
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::JobResult;
    Scenes::LoadInBackground("Lumeth");
}

void JobExecHandler::GoOn() {
    const auto text = CommuSettings::lumethAdvScenario;
    if (!text->bJobChance) return JobStoryHandler::GoOn();
    // Carries the token along, by which JobResultView recognises the story as belonging to its
    // job.
    const auto story = std::make_shared<LumethADVScenario>();
    story->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    story->ScenarioType = CommuScenarioType::JobStory;
    story->scenarioFileName = text->JobStoryScenarioID;
    story->token = text->token;
    story->JobAnswerStatus = text->JobAnswerStatus;
    CommuSettings::SetStory(story, CommuType::jobstory);
    Scenes::LoadInBackground("LumethCommu");
}

void JobSelectHandler::initialize() {
    JobStoryHandler::initialize();
    ADVManager::Instance()->MaskImage->SetRange(1);
}

}  // namespace Ovra

DESCRIBE(Ovra::JobStoryHandler)
DESCRIBE(Ovra::JobExecHandler)
DESCRIBE(Ovra::JobSelectHandler)
