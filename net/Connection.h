// The game server as screens see it: calls, and the replies that are kept between them.
//
// There is no server behind it yet: a call is answered by `onCall`, or fails for want of one.
#pragma once
#include <any>
#include <functional>

#include "net/Records.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Connection {

// A call under way, or its answer.
struct Request {
    static constexpr int NoResponse = -11001;
    std::string method;
    std::any arguments;
    std::any reply;  // the call's reply record
    int errorCode = NoResponse;
};
using RequestHandle = std::shared_ptr<Request>;

class Connection : public Vyxo::SceneBehaviourSingleton<Connection> {
    COMPONENT(Connection, SceneBehaviour)
public:
    struct MakeCacheFlag {
        static constexpr uint32_t Self = 1, CardList = 4, ItemList = 8, EventList = 16, IdolList = 64, GashaList = 128, JobList = 256,
            SongList = 512, UnitList = 1024, StoryList = 2048, GameSetting = 4096, CampaignList = 8192, GashaMedal = 16384,
            Jewel = 32768, ItemDays = 65536, RecordTimeList = 131072, TopicsList = 262144, MapLevel = 524288, BannerList = 1048576,
            MissionList = 2097152, EventLiveInfo = 4194304, EventMacaroon = 8388608, EventStoryList = 16777216,
            SpecialStoryList = 33554432, All = 0xFFFFFFFF;
    };

    // What the server has told since the last login; views lead to the title then.
    bool changeDateFlag = false, updateAssetFlag = false, updateMasterDataFlag = false;

    static inline std::function<void(Request&)> onCall;

    RequestHandle FinishContact(FinishContactArgs args) { return Call("LumethService.FinishContact", args); }
    RequestHandle FinishEventStory(FinishEventStoryArgs args) { return Call("EventService.FinishEventStory", args); }
    RequestHandle FinishMainStory(FinishMainStoryArgs args) { return Call("StoryService.FinishMainStory", args); }
    RequestHandle FinishCostumeAdv(FinishCostumeAdvArgs args) { return Call("StoryService.FinishCostumeAdv", args); }
    RequestHandle GetLumeth() { return Call("LumethService.GetLumeth", {}); }
    RequestHandle GetFlowerStandCount() { return Call("FriendService.GetFlowerStandCount", {}); }
    RequestHandle GetLastUpdateDateList() { return Call("LastUpdateDateService.GetLastUpdateDateList", {}); }
    RequestHandle RecordTime(RecordTimeArgs args) { return Call("UserService.RecordTime", args); }
    RequestHandle MakeCache(uint32_t flag, std::string_view label);

    // ---- kept replies; none until a batch has brought them ----

    struct Cache {
        std::shared_ptr<GetSelfReply> getSelfReply;
        std::shared_ptr<GetSettingReply> getSettingReply;
        std::shared_ptr<GetCampaignListReply> getCampaignListReply;
        std::shared_ptr<GetGashaMedalReply> getGashaMedalReply;
        std::shared_ptr<GetJewelReply> getJewelReply;
        std::shared_ptr<GetTopicsListReply> getTopicsListReply;
        std::shared_ptr<GetRecordTimeListReply> getRecordTimeListReply;
        std::shared_ptr<GetSongListReply> getSongListReply;
        std::shared_ptr<GetStoryListReply> getStoryListReply;
    };
    Cache cache;

    std::shared_ptr<GetSelfReply> GetSelfFromCache() const { return cache.getSelfReply; }
    std::shared_ptr<GetSettingReply> GetSettingFromCache() const { return cache.getSettingReply; }
    std::shared_ptr<GetCampaignListReply> GetCampaignListFromCache() const { return cache.getCampaignListReply; }
    std::shared_ptr<GetGashaMedalReply> GetGashaMedalFromCache() const { return cache.getGashaMedalReply; }
    std::shared_ptr<GetJewelReply> GetJewelFromCache() const { return cache.getJewelReply; }
    std::shared_ptr<GetTopicsListReply> GetTopicsListFromCache() const { return cache.getTopicsListReply; }
    std::shared_ptr<GetRecordTimeListReply> GetRecordTimeListFromCache() const { return cache.getRecordTimeListReply; }
    std::shared_ptr<GetSongListReply> GetSongListFromCache() const { return cache.getSongListReply; }
    std::shared_ptr<GetStoryListReply> GetStoryListFromCache() const { return cache.getStoryListReply; }

    void UpdateRecordTimeToCache(RecordTimeStatus record);
    void UpdateSongListCache(const SongStatus& song);
    void ClearFreeCache() {}

private:
    RequestHandle Call(std::string method, std::any arguments);
};

}  // namespace Ovra::Connection
