/*
 * Tells whether the player may do jobs, hands out the two job lists of the cached server reply,
 * requests job pictures and keeps the begun job. The lists and the player's level are read from
 * the cache at each call. The begun job lives under one preferences key as JSON: SetJobSetting
 * writes it, GetJobStartData reads it back and DeleteJobSetting removes it.
 */
#include "catalog/JobUtility.h"

#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/LocalData.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/Kept.h"
#include "wire/Account.h"
#include "wire/Cards.h"
#include "wire/JobLevel.h"

namespace Ovra::Lumeth::JobUtility {

namespace {

// Pads the id to three digits: job 7 gives "job_007".
std::string PictureName(int job) { return Format("job_{0:D3}", job); }

std::shared_ptr<Connection::GetJobListReply> Jobs() { return Connection::Kept(&Connection::Cache::getJobListReply); }

}  // namespace

int FirstLevel() { return LocalData::Instance()->GetInt("job_open_p_level_thr", Connection::FirstLevelWithJobs); }

bool IsOpen() {
    // Without the player's data the answer is false, so jobs stay closed before the login.
    const auto self = ProfileUtility::GetSelf();
    return self && self->level >= FirstLevel();
}

std::span<const JobStatus> GetNormalStatusList() {
    // The span doesn't own the list. The local pointer is gone on return, so the cached reply has
    // to stay alive while the span is used.
    const auto jobs = Jobs();
    return jobs ? std::span<const JobStatus>(jobs->job_list) : std::span<const JobStatus>();
}
std::span<const JobStatus> GetSpecialStatusList() {
    const auto jobs = Jobs();
    return jobs ? std::span<const JobStatus>(jobs->job_special_list) : std::span<const JobStatus>();
}

void AttachJobSprite(int iJobId, Image* iTarget) { SpriteAssetManager::Instance()->AttachSprite(PictureName(iJobId), PictureName(iJobId), iTarget); }
SpriteAssetManager::SharedData GetJobSpriteData(int iJobId) {
    return SpriteAssetManager::Instance()->GetFromCacheOrLoad(PictureName(iJobId), PictureName(iJobId));
}
Routine LoadJobSprite(std::vector<int> iList) {
    std::vector<SpriteAssetManager::SharedData> pictures;
    // Requests all pictures first, then waits once for the whole group.
    std::ranges::transform(iList, std::back_inserter(pictures), GetJobSpriteData);
    co_await SpriteAssetManager::WaitFor(std::move(pictures));
}

void SetJobSetting(const LumethADVScenario& iTicket) {
    Preferences::SetString(PlayerPrefsKey::JobStartData, Json::Write(iTicket));
    // Saved at once, because the begun job has to outlast the running game.
    Preferences::Save();
}

std::shared_ptr<LumethADVScenario> GetJobStartData() {
    const std::string text = Preferences::GetString(PlayerPrefsKey::JobStartData);
    if (text.empty()) return nullptr;
    try {
        return std::make_shared<LumethADVScenario>(Json::Read<LumethADVScenario>(text));
    } catch (const JsonError&) {
        // Damaged data counts as no job. The text itself stays stored until SetJobSetting or
        // DeleteJobSetting is called.
        return nullptr;
    }
}

void DeleteJobSetting() {
    Preferences::DeleteKey(PlayerPrefsKey::JobStartData);
    Preferences::Save();
}

}  // namespace Ovra::Lumeth::JobUtility
