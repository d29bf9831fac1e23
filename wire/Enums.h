// Enumerations of the server's records. On the wire they are numbers; a number without a name is kept as it is.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Connection {

// In these enums no enumerator has an explicit number, so position is the wire value: None is 0,
// Release 1, Bug 2, Update 3. Inserting or reordering names changes the meaning of numbers the
// server already sends. Num is one past the last real value, here 4, and moves when a value is
// added before it. The underlying type is int, so a variable can hold a number that has no
// enumerator, and a switch needs a path for that.
enum class AnnounceType { None, Release, Bug, Update, Num };
enum class Area { None, Northeast, Capital, Center, Above, West, South, Num };
// There is no None here, so 0 is a real choice, Rotation, and a zero-initialized field can't be
// told from one that was set to it.
enum class BannerType { Rotation, Fixed, Num };
// Shares Unread 1 and Read 2 with MailState, but 3 is Liked here and Replied there.
enum class BlogState { None, Unread, Read, Liked, Num };
enum class BlogType { None, MainStory, SSR, Event, Num };
enum class CampaignType { None, Lesson, Num };
enum class Chapter { None, Prologue, Live, Blog, Num };
enum class CurrencyType { None, Jewel, PointTicket, ItemTicket, SelectionTicket, Num };
enum class DropRewardGroupType { None, Normal, Chance, Event, Num };
// The values rise from BAD 1 to PERFECT 4, so a larger number is a better result, with None below
// them all.
enum class Evaluation { None, BAD, NORMAL, GOOD, PERFECT, Num };
enum class EventBoxGrade { None, Bronze, Silver, Gold, Num };
// Mixes kinds of reward with idol types, and the numbers differ from IdolType: Princess is 5 here
// and 1 there, All is 8 here and 4 there. Convert by name, not by a cast.
enum class EventScheduleType { None, Money, LessonTicket, Awaking, GashaMedal, Princess, Fairy, Angel, All, Full, Macaroon, Num };
// Job is 1 and Live is 2, the reverse of EventExecutionType, where Live is 1 and Job is 2. A cast
// between the two would swap them.
enum class EventTourItemType { None, Job, Live, EventLive, Num };
// The order agrees with the numbered replies in wire/Events.cpp where these can be matched by
// their fields: Macaroon is 3 and GetEventType3Reply has event_macaroon, Tour is 4 and
// GetEventType4Reply has event_tour.
enum class EventType { None, ShowTime, VantorLiveCollection, Macaroon, Tour, Num };
enum class ExType { None, PST, Num };
// Sent and Received tell the two directions of a request apart, so the same pending request has a
// different state for each side.
enum class FriendState { None, Sent, Received, Accepted, Num };
// Has the same names and numbers as GashaTicketState, but enum class keeps the two as separate
// types that don't convert to each other.
enum class GashaMedalState { None, Opened, Closed, Expired, Num };
enum class IdolType { None, Princess, Fairy, Angel, All, Num };
// Counting from None at 0, LiveTicket is 3, Coin is 11 and EventTourTicket is 14, which makes Num
// 15. Other enums reuse some of these names with other numbers, such as Money, 2 here and 1 in
// EventRewardType.
enum class ItemType {
    None,
    Jewel,
    Money,
    LiveTicket,
    GashaMedalPoint,
    GashaTicket,
    Recover,
    Awaking,
    Lesson,
    MasterLesson,
    Points,
    Coin,
    Macaroon,
    SelectionTicket,
    EventTourTicket,
    Num,
};
enum class JobType { None, Normal, Special, Num };
enum class LastUpdateDateType {
    None,
    Present,
    Friend,
    FriendRequest,
    FriendComment,
    FlowerStand,
    LoungeInvitation,
    LoungeApply,
    Announce,
    SalesSong,
    Num,
};
// The three two-mix courses take 1 to 3, so FourMix is 4, SixMix is 5 and VantorMix is 6. The
// number isn't the count in the name, although FourMix happens to agree.
enum class LiveCourse { None, TwoMixVertical, TwoMixHorizontal, TwoMixPlusVertical, FourMix, SixMix, VantorMix, Num };
enum class LiveMode { None, Vertical, Horizontal, Num };
// Starts at D, while LiveResultRank starts at C, so the same letter has another number: S is 5
// here and 4 there. Compare ranks only within one enum.
enum class LivePlayRank { None, D, C, B, A, S, Num };
enum class LiveQuality { None, Standard2D, Light3D, Standard3D, Normal3D, RichPlus3D, Num };
enum class LiveResultRank { None, C, B, A, S, Num };
enum class LoungeApprovalType { None, Free, Approval, Num };
enum class LoungeHistoryControlType { None, Basic, User, Event, LoungeRank, Num };
// Agrees with LoungePlayStyleType for 1 and 2 and then parts from it: 3 is Gentleman here and
// Enjoy there. The second name also differs in case, MyPace here and Mypace there.
enum class LoungeMoodType { None, Freedom, MyPace, Gentleman, Lively, Rude, Num };
enum class LoungePlayStyleType { None, Freedom, Mypace, Enjoy, Everyday, Serious, Num };
enum class LoungeUserState { None, Invitation, Applying, Accepted, Num };
// Has no Num, so code that loops over the values has to end at Blog, which is 5.
enum class LumethContactCategoryType { None, Constant, MainStory, EventStory, CostumeBlog, Blog };
enum class LumethQuality { None, Standard, High, Num };
enum class MailResponseType { None, First, Second, Third, Num };
enum class MailState { None, Unread, Read, Replied, Num };
enum class MissionState { None, Progress, Goal, Completed, Num };
enum class MissionType { None, Daily, Weekly, Limited, Panel, Idol, Num };
enum class MvQuality { None, Standard, High, Num };
enum class OfferType { None, Sing, Dance, Variety, MC, Num };
enum class PresentEndDateType { None, UnLimited, Limited, Num };
enum class PresentFilterType { None, Idol, Money, Item, Other, Num };
// Received, Expired, Duplicated and OverLimited are separate values, so a test for "not Arrival"
// takes in more than the presents that were received.
enum class PresentState { None, Arrival, Received, Expired, Duplicated, OverLimited, Num };
enum class PresentType { None, Item, Card, Achievement, Costume, Num };
// Runs from F at 1 up to SS at 8, so a greater number is a higher rank, but S is 7 here and not
// the 5 of LivePlayRank.
enum class ProducerRank { None, F, E, D, C, B, A, S, SS, Num };
// WithinLoungeIndividual and WithinLoungeContribute are two separate comparisons inside a lounge,
// and AssociateLounge is a third value that concerns lounges. RankingMemberType has only
// Individual and Lounge.
enum class RankingCompareType { None, Individual, Friend, WithinLoungeIndividual, WithinLoungeContribute, AssociateLounge, Num };
enum class RankingMemberType { None, Individual, Lounge, Num };
enum class RankingReleaseState { None, Session, Aggregate, Fix, Num };
enum class RankingType { None, Point, Score, Num };
enum class Rarity { None, N, R, SR, SSR, Num };
// These are small positive numbers from 0 to 14 and have nothing to do with the negative codes of
// Error::Code. None is 0 and Unknown is 1, so an unknown error is still an error.
enum class ReceiptErrorCode {
    None,
    Unknown,
    ReceiptNotFound,
    Duplicated,
    TaskQueueError,
    NotPrepared,
    JSONError,
    OwnerMissMatch,
    ProductIDMissMatch,
    SignatureFail,
    DeveloperPayloadMissMatch,
    ReceiptDataFormatError,
    ReceiptFail,
    ServerCurrentlyUnabable,
    EnvironmentMissMatch,
    Num,
};
// Starts at Prepared with 0 and has no None, so a zero-initialized state reads as Prepared. Failed
// is 3 and Error is 4, two separate outcomes.
enum class ReceiptState { Prepared, Processing, Succeeded, Failed, Error, Num };
// Achieve, 2, and Achieved, 3, are different states in spite of their names; take care not to mix
// them up in a comparison.
enum class RewardItemState { None, NotAchieved, Achieve, Achieved, Num };
// Card, Item and Costume each have a group form right after them, for example Card 6 and CardGroup
// 7. PresentType orders its kinds differently, with Card at 2, so the two can't be cast to each
// other.
enum class RewardType {
    None,
    Jewel,
    FreeJewel,
    GashaPoint,
    Item,
    ItemGroup,
    Card,
    CardGroup,
    Costume,
    CostumeGroup,
    Achievement,
    Num,
};
// PaidJewel, 2, and Jewel, 3, are separate ways to pay. Like SongType, this enum has no Num to
// mark its end.
enum class SalesType { None, Free, PaidJewel, Jewel, Money };
enum class SongType { None, Normal, Limited, Event };
enum class TopicsCategoryType { None, Gossip, OneShot, Tips, Num };
enum class TopicsType { None, Idol, NonIdol, Etc, Num };
// Holds no value besides None, so Num is 1.
enum class AdminPresentScheduleType { None, Num };
// Failure is 0, so a result that was zero-initialized and never filled in counts as a failure.
enum class ConnectionResultType { Failure, Success };
enum class CostumeCategory { None, Default, Drop, Card, Num };
enum class EventExecutionType { None, Live, Job, Num };
enum class EventRankingRewardType { None, Rank, EventPoint, Num };
enum class EventRewardType { None, Money, LessonTicket, Awaking, MedalGasha, Coin, Macaroon, Num };
enum class GashaTicketState { None, Opened, Closed, Expired, Num };
enum class ItemExpireType { None, CurrentDay, Duration, Period, Num };
enum class LoungeCommentType {
    None,
    Join,
    Leave,
    Assign,
    Inherit,
    LivePoint,
    Created,
    FinishMission,
    LevelUp,
    ProducerRankUp,
    EventPoint,
    Num,
};
enum class MailUnlockType { None, DateTime, Fan, Reply, Num };
// The values run from Live at 1 to SelectionTicket at 32, and Num is 33. Near names are separate
// entries: AdminPresent is 19, Admin 20 and AdminPresentAddition 25.
enum class PresentCommentType {
    None,
    Live,
    Song,
    Job,
    Lumeth,
    Offer,
    ProducerRank,
    ProduceGauge,
    Memorial,
    Episode,
    MailStory,
    Extra,
    DailyMission,
    WeeklyMission,
    Mission,
    LimitedMission,
    PanelMission,
    LoginBonus,
    Gasha,
    AdminPresent,
    Admin,
    PanelMissionSheet,
    CostumeAdv,
    CoinGasha,
    CoinConsumptionReward,
    AdminPresentAddition,
    EventRanking,
    EventPoint,
    EventHighScoreRanking,
    EventStory,
    GashaBonus,
    SpecialStory,
    SelectionTicket,
    Num,
};
// The numbers don't follow one line of progress: Release is 5, yet WaitingReAssign and
// ProcessingReAssign come after the failure values as 8 and 9. A test such as "at least Release"
// would also take in Failed and Error.
enum class RankingState {
    None,
    ProcessingAggregate,
    SucceededAggregate,
    ProcessingAssign,
    SucceededAssign,
    Release,
    Failed,
    Error,
    WaitingReAssign,
    ProcessingReAssign,
    Num,
};
enum class SongRewardType { None, HighScore, Combo, ClearCount, Num };

// Each enum above has its line here, and its list of names in wire/Enums.cpp. A new enum needs all
// three, and these lines come after the enum classes because they refer to them by name.
ENUM_NAMES(AnnounceType)
ENUM_NAMES(Area)
ENUM_NAMES(BannerType)
ENUM_NAMES(BlogState)
ENUM_NAMES(BlogType)
ENUM_NAMES(CampaignType)
ENUM_NAMES(Chapter)
ENUM_NAMES(CurrencyType)
ENUM_NAMES(DropRewardGroupType)
ENUM_NAMES(Evaluation)
ENUM_NAMES(EventBoxGrade)
ENUM_NAMES(EventScheduleType)
ENUM_NAMES(EventTourItemType)
ENUM_NAMES(EventType)
ENUM_NAMES(ExType)
ENUM_NAMES(FriendState)
ENUM_NAMES(GashaMedalState)
ENUM_NAMES(IdolType)
ENUM_NAMES(ItemType)
ENUM_NAMES(JobType)
ENUM_NAMES(LastUpdateDateType)
ENUM_NAMES(LiveCourse)
ENUM_NAMES(LiveMode)
ENUM_NAMES(LivePlayRank)
ENUM_NAMES(LiveQuality)
ENUM_NAMES(LiveResultRank)
ENUM_NAMES(LoungeApprovalType)
ENUM_NAMES(LoungeHistoryControlType)
ENUM_NAMES(LoungeMoodType)
ENUM_NAMES(LoungePlayStyleType)
ENUM_NAMES(LoungeUserState)
ENUM_NAMES(LumethContactCategoryType)
ENUM_NAMES(LumethQuality)
ENUM_NAMES(MailResponseType)
ENUM_NAMES(MailState)
ENUM_NAMES(MissionState)
ENUM_NAMES(MissionType)
ENUM_NAMES(MvQuality)
ENUM_NAMES(OfferType)
ENUM_NAMES(PresentEndDateType)
ENUM_NAMES(PresentFilterType)
ENUM_NAMES(PresentState)
ENUM_NAMES(PresentType)
ENUM_NAMES(ProducerRank)
ENUM_NAMES(RankingCompareType)
ENUM_NAMES(RankingMemberType)
ENUM_NAMES(RankingReleaseState)
ENUM_NAMES(RankingType)
ENUM_NAMES(Rarity)
ENUM_NAMES(ReceiptErrorCode)
ENUM_NAMES(ReceiptState)
ENUM_NAMES(RewardItemState)
ENUM_NAMES(RewardType)
ENUM_NAMES(SalesType)
ENUM_NAMES(SongType)
ENUM_NAMES(TopicsCategoryType)
ENUM_NAMES(TopicsType)
ENUM_NAMES(AdminPresentScheduleType)
ENUM_NAMES(ConnectionResultType)
ENUM_NAMES(CostumeCategory)
ENUM_NAMES(EventExecutionType)
ENUM_NAMES(EventRankingRewardType)
ENUM_NAMES(EventRewardType)
ENUM_NAMES(GashaTicketState)
ENUM_NAMES(ItemExpireType)
ENUM_NAMES(LoungeCommentType)
ENUM_NAMES(MailUnlockType)
ENUM_NAMES(PresentCommentType)
ENUM_NAMES(RankingState)
ENUM_NAMES(SongRewardType)

}  // namespace Ovra::Connection
