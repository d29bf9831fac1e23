#include "screens/growth/JobStart.h"

#include "catalog/JobUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Scenes.h"
#include "session/CommuSettings.h"
#include "shell/views/UIManager.h"

namespace Ovra::Lumeth::JobUtility {

Routine PlayStory(Connection::StartJobReply begun) {
    constexpr float FadeTime = 0.4f;
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->JobMstId = begun.mst_job_id;
    ticket->ScenarioType = CommuScenarioType::JobText;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    ticket->scenarioFileName = begun.text_scenario_id;
    ticket->bJobChance = begun.is_chance;
    ticket->JobStoryScenarioID = begun.adv_scenario_id;
    ticket->token = begun.token;
    ticket->JobAnswerStatus = begun.answer_list;
    SetJobSetting(*ticket);  // it is paid for: kept before anything else
    const auto filter = UIManager::Instance()->Filter;
    filter->Show(FadeTime);
    co_await filter->WaitAnimation();
    CommuSettings::SetStory(ticket, CommuType::jobexec, true);
    co_await Scenes::LoadInBackground("LumethCommu");
}

}  // namespace Ovra::Lumeth::JobUtility
