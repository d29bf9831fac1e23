// Data that outlives screens and scenes: the state of the home, the current story and live, and what screens leave for each other.
#pragma once
#include <optional>

#include "engine/core/Event.h"
#include "frame/data/LiveModes.h"
#include "net/ServerCalls.h"
#include "session/LumethIdolArrangement.h"
#include "session/RoomObjects.h"
#include "session/RoomTimes.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Common.h"
#include "wire/Names.h"
#include "wire/StoryEnds.h"

namespace Ovra {

struct UnitSettingInfo;

// The data of one player; reset when another player logs in.
struct PlayersData {
    enum class FlowerStandType { None, S, M, L };

    // Finished stories that haven't been reported to the server yet, at most one of each kind.
    struct ApiRequest {
        std::optional<Connection::FinishContactArgs> finishContactArgs;
        std::optional<Connection::FinishEventStoryArgs> finishEventStoryArgs;
        std::optional<Connection::FinishMainStoryArgs> finishMainStoryArgs;
        std::optional<Connection::FinishCostumeAdvArgs> finishCostumeAdvArgs;
        std::optional<Connection::FinishMemorialArgs> finishMemorialArgs;
        std::optional<Connection::FinishEpisodeArgs> finishEpisodeArgs;
        std::optional<Connection::FinishSpecialStoryArgs> finishSpecialStoryArgs;
        Connection::RequestHandle sent;  // the request that reports the first of these stories; null once it is answered
    };

    // A reward that the home hasn't shown yet. Either one of the four replies is set, or storyRewards.
    struct RewardData {
        std::shared_ptr<Connection::FinishContactReply> contactReply;
        std::shared_ptr<Connection::FinishMainStoryReply> mainStoryReply;
        std::shared_ptr<Connection::ReadMailReply> readMailReply;
        std::shared_ptr<Connection::ExecuteLoginBonusReply> loginbonusReply;
        std::vector<Connection::RewardItemStatus> storyRewards;  // rewards of a story of any other kind
        std::string storyTitle;                                  // the key of the text above storyRewards
    };

    // What the player chose for the most recent live.
    struct LastLiveSetting {
        int lane = 0, difficulty = 0;
        Connection::LiveCourse course = Connection::LiveCourse::None;
        Live::GameMode gameMode = Live::GameMode::RhythmGame;
        Live::ScreenMode screenMode = Live::ScreenMode::Landscape;
        int songId = 0;
        std::optional<int> suspendedFilter;  // the player's filter while another one replaces it: see SongSelectView::ChooseCourse
        int selectedFilter = 8, selectedSort = 0, selectedSongType = 1;  // initially all songs, default order, tab of normal songs
        std::vector<Connection::UserSummary> guestList;
        Connection::UserSummary guest;
        int guestIdolType = 0, useLiveTicket = 0, guestFilterType = 3, guestSortType = 0;
        int kakeraMagnification = 0, tourMagnification = 0;
        bool isTourEvent = false, isRehearsal = false;

        void Store() const;  // stores song, course, modes, filter and order for the program's next start
        void Restore();      // reads what Store has written
    };

    // ---- home ----
    std::shared_ptr<Connection::GetLastUpdateDateListReply> lastUpdateDateListReply;
    Lumeth::Home::LumethIdolArrangement idolArrangement;
    std::vector<Lumeth::Home::PosterData> posterDataList;
    FlowerStandType flowerStandType = FlowerStandType::None;
    Lumeth::Home::ProduceGaugeParam produceGaugeParam;
    int currentRoomID = 0;
    int awaitingIdolId = 0;  // the home opens in the room of this idol
    bool isFromEntrance = false;
    int playSongId_ = 0;  // the song that plays as the home's music
    int prevHomeVisitFan = 0;

    // ---- stories ----
    int playMainStoryId = 0;
    bool openGotoMainStoryFlag = false;  // the home offers the next chapter
    bool skipMainStoryLive = false;
    bool isExpireEventDate = false;                // the home tells that the event has ended
    Lumeth::Home::ContactInfo contactInfo;         // the story that the player started from the home
    void ContinueMainStory(std::string scenario);  // makes contactInfo describe this part of the main story playMainStoryId
    ApiRequest apiRequest;
    std::vector<RewardData> rewardList;
    Connection::ResultGashaMedal gashaPoints;  // the home shows them after the note about the items that came with them

    // ---- others ----
    std::shared_ptr<Connection::GetRecommendUserListReply> dataRecommendUserListReply;
    std::string dataSearchId;  // search id of the producer (another player) whom ProducerSearchView shows when it next opens
    LastLiveSetting lastLiveSetting;
    std::shared_ptr<UnitSettingInfo> units;  // as the player last changed them
    int tutorialStep = 0;
};

class GameData : public Vyxo::SceneBehaviourSingleton<GameData>, public PlayersData {
    COMPONENT(GameData, SceneBehaviour)
public:
    // ---- the same for all players ----
    bool enableHomeManager = true;  // the 3D home stays loaded while most other screens are open
    bool assetUpdated = false;      // the next load of the general sounds reads all of them again
    int month = 0, day = 0;
    Season season = Season::Spring;
    TimeOfDay timeOfDay = TimeOfDay::None;

    void OnStart() override;
    void Init() { UpdateDateTimeInfo(); }
    void Reset() {}                           // called on each return to the title; keeps everything
    void SetUser(const std::string& userId);  // call it at each login
    Event<> onOtherPlayer;

    // Reports the stories in apiRequest to the server and adds their rewards to rewardList. If the player goes to the title before
    // the reply, the report is repeated after the next login.
    RoutineOf<bool> ReportEnds();  // false when the server has refused one

    Routine UpdateLumethGameData(bool greeting_mode, bool resume_mode);
    void AskForNews() { StartRoutine(UpdateLastUpdateDate()); }  // call it when the player has read news
    Event<> onNews;
    DateTime GetLastUpdateDate(Connection::LastUpdateDateType type) const;  // DateTime() when unknown
    void UpdateDateTimeInfo();
    void SetPosterData(const Connection::LumethPosterStatus* poster_status);

private:
    Routine FetchNews();
    Routine UpdateLastUpdateDate();

    std::string userId_;
    RoutineHandle news_;
};

}  // namespace Ovra
