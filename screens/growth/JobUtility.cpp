/*
 * Tells whether jobs are open, gives out the job lists and pictures, and carries a begun job into
 * its story. The lists come from the connection's cached reply, so nothing here requests them. A
 * begun job is kept as JSON under a single preferences key: it is written before the story scene
 * loads, can be read back later, and is replaced when another job is stored.
 */
#include "screens/growth/JobUtility.h"

#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/LocalData.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/views/UIManager.h"
#include "net/Connection.h"
#include "screens/community/ProfileUtility.h"
#include "story/engine/CommuSettings.h"

namespace Ovra::Lumeth::JobUtility {

namespace {

// Pads to three digits: job 7 gives "job_007".
std::string PictureName(int job) { return Format("job_{0:D3}", job); }

std::shared_ptr<Connection::GetJobListReply> Jobs() {
    const auto connection = Connection::Connection::Instance();
    return connection ? connection->GetJobListFromCache() : nullptr;
}

}  // namespace

bool IsOpen() {
    const auto self = ProfileUtility::GetSelf();
    const auto data = LocalData::Instance();
    // A missing profile or missing data counts as closed; a player exactly at the threshold is let
    // in.
    return self && data && self->level >= data->GetInt("job_open_p_level_thr", 5);
}

// An empty span can mean no connection or no cached reply as well as an empty list. The span
// doesn't own the jobs, so it must not outlive the cached reply.
std::span<const JobStatus> GetNormalStatusList() {
    const auto jobs = Jobs();
    return jobs ? std::span<const JobStatus>(jobs->job_list) : std::span<const JobStatus>();
}
std::span<const JobStatus> GetSpecialStatusList() {
    const auto jobs = Jobs();
    return jobs ? std::span<const JobStatus>(jobs->job_special_list) : std::span<const JobStatus>();
}

void AttachJobSprite(int iJobId, Image* iTarget) {
    SpriteAssetManager::Instance()->AttachSprite(PictureName(iJobId), PictureName(iJobId), iTarget);
}
SpriteAssetManager::SharedData GetJobSpriteData(int iJobId) {
    return SpriteAssetManager::Instance()->GetFromCacheOrLoadoad(PictureName(iJobId), PictureName(iJobId));
}
Routine LoadJobSprite(std::vector<int> iList) {
    // The returned data is dropped, as the calls are made only to get the loads going. The wait
    // below asks about the whole manager, so other sprites being loaded can prolong it.
    for (const int job : iList) GetJobSpriteData(job);
    co_await EndOfFrame();
    while (SpriteAssetManager::Instance()->IsLoading()) co_await EndOfFrame();
}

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
    // Set once the filter covers the screen and before the load, since Load is given nothing but
    // the scene's name.
    CommuSettings::commuType = CommuType::jobexec;
    CommuSettings::lumethAdvScenario = ticket;
    CommuSettings::isVoice = true;
    Scenes::Load("LumethCommu");
    co_await NextFrame();
}

void SetJobSetting(const LumethADVScenario& iTicket) {
    Preferences::SetString(PlayerPrefsKey::JobStartData, Json::Write(iTicket));
    Preferences::Save();
}

// Text that can't be parsed gives null just like an absent job, so a caller has one case to
// handle.
std::shared_ptr<LumethADVScenario> GetJobStartData() {
    const std::string text = Preferences::GetString(PlayerPrefsKey::JobStartData);
    if (text.empty()) return nullptr;
    try {
        return std::make_shared<LumethADVScenario>(Json::Read<LumethADVScenario>(text));
    } catch (const JsonError&) {
        return nullptr;
    }
}

void DeleteJobSetting() { Preferences::DeleteKey(PlayerPrefsKey::JobStartData); }

}  // namespace Ovra::Lumeth::JobUtility
