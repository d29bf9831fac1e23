// The game server's interface for screens: its calls, and the cached replies.
#pragma once
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "net/ReplyCache.h"
#include "net/ServerCalls.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Connection {

class Connection : public Vyxo::SceneBehaviourSingleton<Connection>, public ServerCalls, public ReplyCache {
    COMPONENT(Connection, SceneBehaviour)
public:
    void OnWake() override;

    // Bits that tell MakeCache which cached replies to refresh.
    struct MakeCacheFlag {
        static constexpr uint32_t Self = 0x1, CardList = 0x4, ItemList = 0x8, EventList = 0x10, IdolList = 0x40, GashaList = 0x80, JobList = 0x100,
                                  SongList = 0x200, UnitList = 0x400, StoryList = 0x800, GameSetting = 0x1000, CampaignList = 0x2000,
                                  GashaMedal = 0x4000, Jewel = 0x8000, ItemDays = 0x10000, RecordTimeList = 0x20000, TopicsList = 0x40000,
                                  MapLevel = 0x80000, BannerList = 0x100000, MissionList = 0x200000, EventLiveInfo = 0x400000,
                                  EventMacaroon = 0x800000, EventStoryList = 0x1000000, SpecialStoryList = 0x2000000, All = 0xFFFFFFFF;
    };

    // Changes that the server has announced since the last login. While one is set, a change of screens can lead to the title (ViewManager).
    bool changeDateFlag = false, updateAssetFlag = false, updateMasterDataFlag = false;

    DateTime GetNextLoginDate() const { return nextLoginDate_; }
    void SetNextLoginDate(std::string_view next_login_date);

    // Waits for the reply to a request. If the login has expired and `relogin` is false, it logs in and sends the request once more.
    Routine StartConnectionCoroutine(RequestHandle request, bool enableConnectionIcon = true, bool relogin = false);
    bool IsConnection() const;  // whether the player waits for a call; after a minute a call no longer counts

    // Refreshes the chosen replies in one batch, with those that the server refused the last time. If it refuses a reply, the old one is
    // kept. For the player's own data, the reply's flag is then added to `refused`, or errorCode is set if there is no old one.
    Routine MakeCache(uint32_t flag, std::string label, int* errorCode, uint32_t* refused = nullptr);
    void NoteStateChange() { ++stateChanges_; }  // a call may have changed cached data: refreshes under way are repeated

private:
    class BusyMark;

    Routine Relogin();

    DateTime nextLoginDate_{2999, 1, 1};
    std::vector<const BusyMark*> busy_;
    RoutineHandle login_;  // shared by all calls whose login has expired
    int logins_ = 0;
    int stateChanges_ = 0;
};

}  // namespace Ovra::Connection
