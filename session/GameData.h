// What must outlive a screen or a scene: the home, the story and the live under way, and what one screen leaves for another.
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

// What belongs to a player: all of it begins anew with another one.
struct PlayersData {
    enum class FlowerStandType { None, S, M, L };

    // The story that the player started from the home.
    struct ContactInfo {
        std::string advScenarioName;
        Connection::LumethContactCategoryType contactCategoryType = Connection::LumethContactCategoryType::None;
        int mstLumethContactScheduleId = 0, mstLumethContactId = 0, mstMainStoryId = 0, mstLumethMainStoryId = 0, mstLumethBlogId = 0;
        int mstLumethCostumeBlogId = 0, mstEventStoryId = 0, mstLumethEventStoryId = 0;
        std::string eventBeginDate, eventEndDate;
        ViewType viewType = ViewType::Initialize;  // the event's screen, which follows

        void SetContactInfo(const Lumeth::Home::ArrangementData& arrangement_data);
    };

    // Ends of stories that the server is still to be told, one of each kind at most.
    struct ApiRequest {
        std::optional<Connection::FinishContactArgs> finishContactArgs;
        std::optional<Connection::FinishEventStoryArgs> finishEventStoryArgs;
        std::optional<Connection::FinishMainStoryArgs> finishMainStoryArgs;
        std::optional<Connection::FinishCostumeAdvArgs> finishCostumeAdvArgs;
        std::optional<Connection::FinishMemorialArgs> finishMemorialArgs;
        std::optional<Connection::FinishEpisodeArgs> finishEpisodeArgs;
        std::optional<Connection::FinishSpecialStoryArgs> finishSpecialStoryArgs;
        Connection::RequestHandle sent;  // the first of them, while there is no answer
    };

    // Something gained that the home is still to show: one of these.
    struct RewardData {
        std::shared_ptr<Connection::FinishContactReply> contactReply;
        std::shared_ptr<Connection::FinishMainStoryReply> mainStoryReply;
        std::shared_ptr<Connection::ReadMailReply> readMailReply;
        std::shared_ptr<Connection::ExecuteLoginBonusReply> loginbonusReply;
        std::vector<Connection::RewardItemStatus> storyRewards;  // of any other story
        std::string storyTitle;                                  // the key of the text above them
    };

    // How the last live was set up.
    struct LastLiveSetting {
        int lane = 0, difficulty = 0;
        Connection::LiveCourse course = Connection::LiveCourse::None;
        Live::GameMode gameMode = Live::GameMode::RhythmGame;
        Live::ScreenMode screenMode = Live::ScreenMode::Landscape;
        int songId = 0;
        int selectedFilter = 8, selectedSort = 0, selectedSongType = 1;  // of the song select: all songs, as they come, normal ones
        std::vector<Connection::UserSummary> guestList;
        Connection::UserSummary guest;
        int guestIdolType = 0, useLiveTicket = 0, guestFilterType = 3, guestSortType = 0;
        int kakeraMagnification = 0, tourMagnification = 0;
        bool isTourEvent = false, isRehearsal = false;

        void Store() const;  // for the program's next start
        void Restore();      // the song's type follows from the song
    };

    // ---- home ----
    std::shared_ptr<Connection::GetLastUpdateDateListReply> lastUpdateDateListReply;
    Lumeth::Home::LumethIdolArrangement idolArrangement;
    std::vector<Lumeth::Home::PosterData> posterDataList;
    FlowerStandType flowerStandType = FlowerStandType::None;
    Lumeth::Home::ProduceGaugeParam produceGaugeParam;
    int currentRoomID = 0;
    int awaitingIdolId = 0;  // the home opens in her room
    bool isFromEntrance = false;
    int playSongId_ = 0;  // as music of the home
    int prevHomeVisitFan = 0;

    // ---- stories ----
    int playMainStoryId = 0;
    bool openGotoMainStoryFlag = false;  // the home offers the next chapter
    bool skipMainStoryLive = false;
    bool isExpireEventDate = false;      // the home tells that the event has ended
    ContactInfo contactInfo;
    ApiRequest apiRequest;
    std::vector<RewardData> rewardList;

    // ---- others ----
    std::shared_ptr<Connection::GetRecommendUserListReply> dataRecommendUserListReply;
    std::string dataSearchId;   // of the producer whose profile was opened from a search
    LastLiveSetting lastLiveSetting;
    std::shared_ptr<UnitSettingInfo> units;  // as the player last changed them
    int tutorialStep = 0;
};

class GameData : public Vyxo::SceneBehaviourSingleton<GameData>, public PlayersData {
    COMPONENT(GameData, SceneBehaviour)
public:
    // ---- the same for all players ----
    bool enableHomeManager = true;  // the 3D home stays loaded between screens
    bool assetUpdated = false;      // the next load of the general sounds fetches all of them
    int month = 0, day = 0;
    Season season = Season::Spring;
    TimeOfDay timeOfDay = TimeOfDay::None;

    void OnStart() override;
    void Init() { UpdateDateTimeInfo(); }
    void Reset() {}  // on each return to the title: everything stays
    void SetUser(const std::string& userId);  // with each login
    Event<> onOtherPlayer;

    // Tells the server of the stories in apiRequest; what they bring lies in rewardList. Who goes to the title before there is an
    // answer hears of it after the next login.
    RoutineOf<bool> ReportEnds();  // false when the server has refused one

    Routine UpdateLumethGameData(bool greeting_mode, bool resume_mode);
    void AskForNews() { StartRoutine(UpdateLastUpdateDate()); }  // she has read some
    Event<> onNews;
    DateTime GetLastUpdateDate(Connection::LastUpdateDateType type) const;  // the smallest time when unknown
    void UpdateDateTimeInfo();
    void SetPosterData(const Connection::LumethPosterStatus* poster_status);

private:
    Routine FetchNews();
    Routine UpdateLastUpdateDate();

    std::string userId_;
    RoutineHandle news_;
};

}  // namespace Ovra
