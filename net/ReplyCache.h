// The latest replies to the list and status calls, which the screens read.
#pragma once
#include <memory>
#include <span>

#include "engine/core/Fields.h"
#include "wire/Names.h"

namespace Ovra::Connection {

// Each reply is null until it has been fetched. A batch replaces it by a new object; whoever holds the old object keeps it.
// The Update functions below can move the elements of a list, so don't hold references to them across a server call.
struct Cache {
    RECORD(Cache)
    std::shared_ptr<GetCardListReply> getCardListReply;
    std::shared_ptr<GetGashaListReply> getGashaListReply;
    std::shared_ptr<GetIdolListReply> getIdolListReply;
    std::shared_ptr<GetItemListReply> getItemListReply;
    std::shared_ptr<GetJobListReply> getJobListReply;
    std::shared_ptr<GetSelfReply> getSelfReply;
    std::shared_ptr<GetSongListReply> getSongListReply;
    std::shared_ptr<GetUnitListReply> getUnitListReply;
    std::shared_ptr<GetStoryListReply> getStoryListReply;
    std::shared_ptr<GetEventListReply> getEventListReply;
    std::shared_ptr<GetSettingReply> getSettingReply;
    std::shared_ptr<GetCampaignListReply> getCampaignListReply;
    std::shared_ptr<GetGashaMedalReply> getGashaMedalReply;
    std::shared_ptr<GetJewelReply> getJewelReply;
    std::shared_ptr<GetItemDaysReply> getItemDaysReply;
    std::shared_ptr<GetRecordTimeListReply> getRecordTimeListReply;
    std::shared_ptr<GetTopicsListReply> getTopicsListReply;
    std::shared_ptr<GetMapLevelReply> getMapLevelReply;
    std::shared_ptr<GetBannerListReply> getBannerListReply;
    std::shared_ptr<GetMissionListReply> getMissionListReply;
    std::shared_ptr<GetEventLiveInfoReply> getEventLiveInfoReply;
    std::shared_ptr<GetEventMacaroonReply> getEventMacaroonReply;
    std::shared_ptr<GetEventStoryListReply> getEventStoryListReply;
    std::shared_ptr<GetSpecialStoryListReply> getSpecialStoryListReply;

    uint32_t refused = 0;  // bits of MakeCacheFlag: replies that are missing or outdated, because the server has refused them
};

// Data of the current event, shared by the event's screens. Cleared when the player goes back to the title.
struct FreeCache {
    std::shared_ptr<GetEventRankingRewardListReply> getEventRankingRewardListReply;
    float rankingAPILastTime = 0;
    int rankedPoints = 0;  // the player's points when her ranks were fetched
    std::shared_ptr<RankingStatus> myPointRanking, myHighScoreRanking;
    std::shared_ptr<GetEventType3Reply> eventType3Reply;
    std::shared_ptr<GetEventType4Reply> eventType4Reply;
    int dailyPresentEvent = 0;  // the event whose daily presents have been fetched
    std::shared_ptr<ExecuteEventLoginBonusReply> presents;
    bool hasUnshownPresents = false;
    bool hasEventRewards = false;  // the present box has new event rewards, and the player hasn't been told yet
};

class ReplyCache {
public:
    Cache cache;
    FreeCache freeCache;

    std::shared_ptr<GetCardListReply> GetCardListFromCache() const { return cache.getCardListReply; }
    std::shared_ptr<GetGashaListReply> GetGashaListFromCache() const { return cache.getGashaListReply; }
    std::shared_ptr<GetIdolListReply> GetIdolListFromCache() const { return cache.getIdolListReply; }
    std::shared_ptr<GetItemListReply> GetItemListFromCache() const { return cache.getItemListReply; }
    std::shared_ptr<GetJobListReply> GetJobListFromCache() const { return cache.getJobListReply; }
    std::shared_ptr<GetSelfReply> GetSelfFromCache() const { return cache.getSelfReply; }
    std::shared_ptr<GetSongListReply> GetSongListFromCache() const { return cache.getSongListReply; }
    std::shared_ptr<GetUnitListReply> GetUnitListFromCache() const { return cache.getUnitListReply; }
    std::shared_ptr<GetStoryListReply> GetStoryListFromCache() const { return cache.getStoryListReply; }
    std::shared_ptr<GetEventListReply> GetEventListFromCache() const { return cache.getEventListReply; }
    std::shared_ptr<GetSettingReply> GetSettingFromCache() const { return cache.getSettingReply; }
    std::shared_ptr<GetCampaignListReply> GetCampaignListFromCache() const { return cache.getCampaignListReply; }
    std::shared_ptr<GetGashaMedalReply> GetGashaMedalFromCache() const { return cache.getGashaMedalReply; }
    std::shared_ptr<GetJewelReply> GetJewelFromCache() const { return cache.getJewelReply; }
    std::shared_ptr<GetItemDaysReply> GetItemDaysFromCache() const { return cache.getItemDaysReply; }
    std::shared_ptr<GetRecordTimeListReply> GetRecordTimeListFromCache() const { return cache.getRecordTimeListReply; }
    std::shared_ptr<GetTopicsListReply> GetTopicsListFromCache() const { return cache.getTopicsListReply; }
    std::shared_ptr<GetMapLevelReply> GetMapLevelFromCache() const { return cache.getMapLevelReply; }
    std::shared_ptr<GetBannerListReply> GetBannerListFromCache() const { return cache.getBannerListReply; }
    std::shared_ptr<GetMissionListReply> GetMissionListFromCache() const { return cache.getMissionListReply; }
    std::shared_ptr<GetEventLiveInfoReply> GetEventLiveInfoFromCache() const { return cache.getEventLiveInfoReply; }
    std::shared_ptr<GetEventMacaroonReply> GetEventMacaroonFromCache() const { return cache.getEventMacaroonReply; }
    std::shared_ptr<GetEventStoryListReply> GetEventStoryListFromCache() const { return cache.getEventStoryListReply; }
    std::shared_ptr<GetSpecialStoryListReply> GetSpecialStoryListFromCache() const { return cache.getSpecialStoryListReply; }

    // Changed records of a reply take the place of the old ones; new ones go to the end.
    void UpdateCardListCache(std::span<const CardStatus> card_list);
    void UpdateSongListCache(std::span<const SongStatus> song_list);
    void UpdateSongListCache(const SongStatus& song);  // ignored when it has no id
    void UpdateItemListCache(std::span<const ItemStatus> item_list);
    void UpdateIdolListCache(std::span<const IdolStatus> idol_list);
    void UpdateRecordTimeToCache(const RecordTimeStatus& record_time);
    // These only change existing records.
    void UpdateMemorialListCache(std::span<const ResultIdol> result_idol_list);  // marks unlocked memorials as released
    void UpdateMissionListCache(std::span<const MissionStatus> mission_list);    // only daily missions

    void ClearFreeCache() { freeCache = {}; }
};

}  // namespace Ovra::Connection
