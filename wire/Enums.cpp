/*
 * Gives the enums of wire/Enums.h their names, by repeating the enumerators of each one in a
 * DESCRIBE_ENUM line. Each line here has a partner in the header: the enum class itself, which
 * fixes the numbers, and an ENUM_NAMES line, which announces the names. The lists hold no numbers,
 * so the header alone decides what goes over the wire. Nothing here runs in a set order or shares
 * state between enums. A change to an enum therefore touches the header and this list together.
 */
#include "wire/Enums.h"

namespace Ovra::Connection {

// Each list follows its enum exactly, in spelling and in order, from the first enumerator to the
// last. Num is listed too where the enum has it; LumethContactCategoryType, SalesType, SongType
// and ConnectionResultType have none, so their lists end with a real value. BannerType,
// ReceiptState and ConnectionResultType have no None, and their lists open with the value 0. For
// example, Rarity is None, N, R, SR, SSR, Num, where SR is 3; a new rarity has to stand at the
// same place here and in the header. The enum names are unqualified, so these lines must stay
// inside Ovra::Connection.
DESCRIBE_ENUM(AnnounceType, None, Release, Bug, Update, Num)
DESCRIBE_ENUM(Area, None, Northeast, Capital, Center, Above, West, South, Num)
DESCRIBE_ENUM(BannerType, Rotation, Fixed, Num)
DESCRIBE_ENUM(BlogState, None, Unread, Read, Liked, Num)
DESCRIBE_ENUM(BlogType, None, MainStory, SSR, Event, Num)
DESCRIBE_ENUM(CampaignType, None, Lesson, Num)
DESCRIBE_ENUM(Chapter, None, Prologue, Live, Blog, Num)
DESCRIBE_ENUM(CurrencyType, None, Jewel, PointTicket, ItemTicket, SelectionTicket, Num)
DESCRIBE_ENUM(DropRewardGroupType, None, Normal, Chance, Event, Num)
DESCRIBE_ENUM(Evaluation, None, BAD, NORMAL, GOOD, PERFECT, Num)
DESCRIBE_ENUM(EventBoxGrade, None, Bronze, Silver, Gold, Num)
DESCRIBE_ENUM(EventScheduleType, None, Money, LessonTicket, Awaking, GashaMedal, Princess, Fairy, Angel, All, Full, Macaroon,
              Num)
DESCRIBE_ENUM(EventTourItemType, None, Job, Live, EventLive, Num)
DESCRIBE_ENUM(EventType, None, ShowTime, VantorLiveCollection, Macaroon, Tour, Num)
DESCRIBE_ENUM(ExType, None, PST, Num)
DESCRIBE_ENUM(FriendState, None, Sent, Received, Accepted, Num)
DESCRIBE_ENUM(GashaMedalState, None, Opened, Closed, Expired, Num)
DESCRIBE_ENUM(IdolType, None, Princess, Fairy, Angel, All, Num)
DESCRIBE_ENUM(ItemType, None, Jewel, Money, LiveTicket, GashaMedalPoint, GashaTicket, Recover, Awaking, Lesson, MasterLesson,
              Points, Coin, Macaroon, SelectionTicket, EventTourTicket, Num)
DESCRIBE_ENUM(JobType, None, Normal, Special, Num)
DESCRIBE_ENUM(LastUpdateDateType, None, Present, Friend, FriendRequest, FriendComment, FlowerStand, LoungeInvitation,
              LoungeApply, Announce, SalesSong, Num)
DESCRIBE_ENUM(LiveCourse, None, TwoMixVertical, TwoMixHorizontal, TwoMixPlusVertical, FourMix, SixMix, VantorMix, Num)
DESCRIBE_ENUM(LiveMode, None, Vertical, Horizontal, Num)
DESCRIBE_ENUM(LivePlayRank, None, D, C, B, A, S, Num)
DESCRIBE_ENUM(LiveQuality, None, Standard2D, Light3D, Standard3D, Normal3D, RichPlus3D, Num)
DESCRIBE_ENUM(LiveResultRank, None, C, B, A, S, Num)
DESCRIBE_ENUM(LoungeApprovalType, None, Free, Approval, Num)
DESCRIBE_ENUM(LoungeHistoryControlType, None, Basic, User, Event, LoungeRank, Num)
DESCRIBE_ENUM(LoungeMoodType, None, Freedom, MyPace, Gentleman, Lively, Rude, Num)
DESCRIBE_ENUM(LoungePlayStyleType, None, Freedom, Mypace, Enjoy, Everyday, Serious, Num)
DESCRIBE_ENUM(LoungeUserState, None, Invitation, Applying, Accepted, Num)
DESCRIBE_ENUM(LumethContactCategoryType, None, Constant, MainStory, EventStory, CostumeBlog, Blog)
DESCRIBE_ENUM(LumethQuality, None, Standard, High, Num)
DESCRIBE_ENUM(MailResponseType, None, First, Second, Third, Num)
DESCRIBE_ENUM(MailState, None, Unread, Read, Replied, Num)
DESCRIBE_ENUM(MissionState, None, Progress, Goal, Completed, Num)
DESCRIBE_ENUM(MissionType, None, Daily, Weekly, Limited, Panel, Idol, Num)
DESCRIBE_ENUM(MvQuality, None, Standard, High, Num)
DESCRIBE_ENUM(OfferType, None, Sing, Dance, Variety, MC, Num)
DESCRIBE_ENUM(PresentEndDateType, None, UnLimited, Limited, Num)
DESCRIBE_ENUM(PresentFilterType, None, Idol, Money, Item, Other, Num)
DESCRIBE_ENUM(PresentState, None, Arrival, Received, Expired, Duplicated, OverLimited, Num)
DESCRIBE_ENUM(PresentType, None, Item, Card, Achievement, Costume, Num)
DESCRIBE_ENUM(ProducerRank, None, F, E, D, C, B, A, S, SS, Num)
DESCRIBE_ENUM(RankingCompareType, None, Individual, Friend, WithinLoungeIndividual, WithinLoungeContribute, AssociateLounge, Num)
DESCRIBE_ENUM(RankingMemberType, None, Individual, Lounge, Num)
DESCRIBE_ENUM(RankingReleaseState, None, Session, Aggregate, Fix, Num)
DESCRIBE_ENUM(RankingType, None, Point, Score, Num)
DESCRIBE_ENUM(Rarity, None, N, R, SR, SSR, Num)
DESCRIBE_ENUM(ReceiptErrorCode, None, Unknown, ReceiptNotFound, Duplicated, TaskQueueError, NotPrepared, JSONError,
              OwnerMissMatch, ProductIDMissMatch, SignatureFail, DeveloperPayloadMissMatch, ReceiptDataFormatError, ReceiptFail,
              ServerCurrentlyUnabable, EnvironmentMissMatch, Num)
DESCRIBE_ENUM(ReceiptState, Prepared, Processing, Succeeded, Failed, Error, Num)
DESCRIBE_ENUM(RewardItemState, None, NotAchieved, Achieve, Achieved, Num)
DESCRIBE_ENUM(RewardType, None, Jewel, FreeJewel, GashaPoint, Item, ItemGroup, Card, CardGroup, Costume, CostumeGroup,
              Achievement, Num)
DESCRIBE_ENUM(SalesType, None, Free, PaidJewel, Jewel, Money)
DESCRIBE_ENUM(SongType, None, Normal, Limited, Event)
DESCRIBE_ENUM(TopicsCategoryType, None, Gossip, OneShot, Tips, Num)
DESCRIBE_ENUM(TopicsType, None, Idol, NonIdol, Etc, Num)
DESCRIBE_ENUM(AdminPresentScheduleType, None, Num)
DESCRIBE_ENUM(ConnectionResultType, Failure, Success)
DESCRIBE_ENUM(CostumeCategory, None, Default, Drop, Card, Num)
DESCRIBE_ENUM(EventExecutionType, None, Live, Job, Num)
DESCRIBE_ENUM(EventRankingRewardType, None, Rank, EventPoint, Num)
DESCRIBE_ENUM(EventRewardType, None, Money, LessonTicket, Awaking, MedalGasha, Coin, Macaroon, Num)
DESCRIBE_ENUM(GashaTicketState, None, Opened, Closed, Expired, Num)
DESCRIBE_ENUM(ItemExpireType, None, CurrentDay, Duration, Period, Num)
DESCRIBE_ENUM(LoungeCommentType, None, Join, Leave, Assign, Inherit, LivePoint, Created, FinishMission, LevelUp, ProducerRankUp,
              EventPoint, Num)
DESCRIBE_ENUM(MailUnlockType, None, DateTime, Fan, Reply, Num)
DESCRIBE_ENUM(PresentCommentType, None, Live, Song, Job, Lumeth, Offer, ProducerRank, ProduceGauge, Memorial, Episode, MailStory,
              Extra, DailyMission, WeeklyMission, Mission, LimitedMission, PanelMission, LoginBonus, Gasha, AdminPresent, Admin,
              PanelMissionSheet, CostumeAdv, CoinGasha, CoinConsumptionReward, AdminPresentAddition, EventRanking, EventPoint,
              EventHighScoreRanking, EventStory, GashaBonus, SpecialStory, SelectionTicket, Num)
DESCRIBE_ENUM(RankingState, None, ProcessingAggregate, SucceededAggregate, ProcessingAssign, SucceededAssign, Release, Failed,
              Error, WaitingReAssign, ProcessingReAssign, Num)
DESCRIBE_ENUM(SongRewardType, None, HighScore, Combo, ClearCount, Num)

}  // namespace Ovra::Connection
