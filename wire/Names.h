// Forward declarations of the records of all calls, for headers that need only their names.
#pragma once

namespace Ovra::Connection {

// wire/Common.h
struct CardStatus; struct CardSkill; struct CenterEffect; struct CostumeStatus; struct IdolStatus; struct UnitStatus;
// The comment above each group names the header that defines its records. A declaration here makes
// an incomplete type: it can be a template argument, a pointer or a reference, but code that
// creates a record or reads its members must include that header.
struct UnitIdolStatus; struct LessonTicket; struct JobStatus; struct JobAnswerStatus; struct SongStatus;
struct MstSongStatus; struct CourseStatus; struct LiveResultDropReward; struct DropRewardBoxStatus; struct ResultUser;
// FinishSongReply in wire/Lives.h is built from many of these: its members use the ResultIdol,
// ResultGashaMedal, ResultEventPoint, ResultEventTour and OverCapacityInfo types.
struct ResultIdol; struct ResultGashaMedal; struct ResultEventPoint; struct ResultEventTour; struct OverCapacityInfo;
struct MemorialStatus; struct EpisodeStatus; struct CostumeAdvStatus; struct LumethPosterStatus; struct ItemStatus;
// RewardItemStatus is the reward inside each SongRewardItem of wire/Lives.h.
struct ItemDay; struct PresentStatus; struct RewardItemStatus; struct EventRewardItemStatus;
// This first record is here and not with the similar ones of wire/Events.h. FinishSongReply has a
// list of it, and wire/Lives.h includes no wire header but wire/Common.h.
struct MstEventRankingPointRewardStatus; struct BlogStatus; struct UserSummary; struct HelperCardStatus;
// MissionStatus is shared by wire/Lives.h and wire/Missions.h, which is a reason to keep it in the
// common header.
struct MissionStatus; struct MissionRewardStatus; struct MissionSummaryStatus; struct AchievementStatus;
// wire/Account.h
struct GetTransferURLArgs; struct GetTransferURLReply; struct RegisterArgs; struct RegisterReply; struct LoginArgs;
// A misspelt name compiles here, since it just declares another type. The error appears later,
// where the type is used or found to be incomplete.
struct LoginReply; struct GetAssetVersionArgs; struct GetAssetVersionReply; struct GetVersionArgs; struct GetVersionReply;
struct GetItemDaysArgs; struct GetItemDaysReply; struct GetSettingArgs; struct GetSettingReply; struct AppBootArgs;
// This group serves several services, from AuthService to TutorialService, so a record's header
// can't be told from the service alone.
struct AppBootReply; struct CompletePerformanceArgs; struct CompletePerformanceReply; struct TouchReactionArgs;
struct TouchReactionReply; struct GetLastUpdateDateListArgs; struct GetLastUpdateDateListReply; struct FinishTutorialArgs;
struct FinishTutorialReply; struct SetTutorialProgressArgs; struct SetTutorialProgressReply; struct GetConnectURLArgs;
struct GetConnectURLReply; struct GetProducerRankListArgs; struct GetProducerRankListReply; struct GetRecordTimeListArgs;
// Seven of the calls of UserService have their records in this group; look for the others under
// wire/Social.h and wire/Lives.h.
struct GetRecordTimeListReply; struct GetSelfArgs; struct GetSelfReply; struct RecoverVitalityByItemArgs;
struct RecoverVitalityByItemReply; struct RecordTimeArgs; struct RecordTimeReply; struct RecoverVitalityByJewelArgs;
// From GameSetting on, the names end in neither Args nor Reply. Such records aren't named by any
// call in wire/Methods.h. The other groups also put them last.
struct RecoverVitalityByJewelReply; struct GameSetting; struct AwakeningConfig; struct MasterLessonConfig;
struct LessonMoneyConfig; struct LessonSkillLevelUpConfig; struct RequireJewel; struct AnnouncePopUpStatus;
struct LastUpdateDateStatus; struct MobileUnreadStatus; struct RecordTimeStatus; struct ChallengeSongStatus;
struct LpSongStatus; struct ProducerRankStatus;
// wire/Cards.h
struct GetCardListArgs; struct GetCardListReply; struct GetAlbumListArgs; struct GetAlbumListReply; struct GetIdolListArgs;
// The records of JobService and LessonService are here with the cards, not in headers of their
// own.
struct GetIdolListReply; struct CancelJobArgs; struct CancelJobReply; struct GetJobArgs; struct GetJobReply;
struct GetJobListArgs; struct GetJobListReply; struct StartJobArgs; struct StartJobReply; struct FinishJobArgs;
struct FinishJobReply; struct AwakeLessonArgs; struct AwakeLessonReply; struct NormalLessonArgs; struct NormalLessonReply;
struct MasterLessonArgs; struct MasterLessonReply; struct GetUnitListArgs; struct GetUnitListReply; struct SetUnitArgs;
// SetUnitParam belongs to this group, while UnitStatus and UnitIdolStatus are in wire/Common.h.
struct SetUnitReply; struct AlbumStatus; struct SetUnitParam;
// wire/Lives.h
struct BreakRehearsalArgs; struct BreakRehearsalReply; struct BreakSongArgs; struct BreakSongReply; struct ContinueSongArgs;
// Rehearsals and songs have separate records even where the members are the same, because the CALL
// macro needs a pair of names for each call.
struct ContinueSongReply; struct FinishRehearsalArgs; struct FinishRehearsalReply; struct FinishSongArgs;
struct FinishSongReply; struct GetGuestListArgs; struct GetGuestListReply; struct GetRandomGuestListArgs;
struct GetRandomGuestListReply; struct StartRehearsalArgs; struct StartRehearsalReply; struct StartSongArgs;
struct StartSongReply; struct BuySongArgs; struct BuySongReply; struct GetCourseArgs; struct GetCourseReply;
struct GetSalesSongListArgs; struct GetSalesSongListReply; struct GetSongListArgs; struct GetSongListReply;
struct GetPendingDataArgs; struct GetPendingDataReply; struct CourseRewardStatus; struct SongRewardItem;
struct SalesSongStatus; struct PendingSong; struct LiveResultReward; struct ResultMacaroon;
// wire/StoryEnds.h
struct FinishContactArgs; struct FinishCostumeAdvArgs; struct FinishEpisodeArgs; struct FinishMainStoryArgs;
// Arguments alone: these seven calls have their replies elsewhere. FinishEventStoryReply is under
// wire/Events.h and the other six are under wire/Stories.h. Code that needs the full definitions
// of both sides must include two headers.
struct FinishMemorialArgs; struct FinishSpecialStoryArgs; struct FinishEventStoryArgs;
// wire/Stories.h
struct GetNaviListArgs; struct GetNaviListReply; struct GetMapLevelArgs; struct GetMapLevelReply; struct UpdateMapLevelArgs;
// The two MapLevel calls belong to OfferService, though their records are grouped with the
// stories.
struct UpdateMapLevelReply; struct FinishCostumeAdvReply; struct FinishEpisodeReply; struct FinishMainStoryReply;
struct FinishMemorialReply; struct FinishSpecialStoryReply; struct GetSpecialListArgs; struct GetSpecialListReply;
struct GetSpecialStoryListArgs; struct GetSpecialStoryListReply; struct GetStoryListArgs; struct GetStoryListReply;
// FinishContactReply stands without its Args here, as do the five Finish replies of StoryService
// above.
struct GetTopicsListArgs; struct GetTopicsListReply; struct FinishContactReply; struct GetLumethArgs; struct GetLumethReply;
struct MainStoryStatus; struct SpecialStatus; struct SpecialStoryStatus; struct TopicsStatus; struct LumethStatus;
// LumethPosterStatus isn't in this group but in the one of wire/Common.h.
struct LumethRoomStatus; struct BalloonStatus; struct RoomIdolStatus; struct NaviStatus;
// wire/Items.h
struct CastGashaArgs; struct CastGashaReply; struct CastGashaTicketArgs; struct GetGashaArgs; struct GetGashaReply;
// CastGashaTicketArgs, in the line above, has no reply of its own: the call returns
// CastGashaReply.
struct GetGashaCardHistoryArgs; struct GetGashaCardHistoryReply; struct GetGashaListArgs; struct GetGashaListReply;
struct GetGashaMedalArgs; struct GetGashaMedalReply; struct GetGashaMedalHistoryArgs; struct GetGashaMedalHistoryReply;
struct GetItemListArgs; struct GetItemListReply; struct UseItemArgs; struct UseItemReply; struct GetJewelArgs;
// The payment records keep the prefix "Payment" that their calls lack, so wire/Methods.h pairs
// them by hand. Renaming one means changing that pairing too.
struct GetJewelReply; struct PaymentPrepareReceiptArgs; struct PaymentPrepareReceiptReply; struct PaymentResultReceiptArgs;
struct PaymentResultReceiptReply; struct PaymentVerifyReceiptArgs; struct PaymentVerifyReceiptReply;
struct GetPresentHistoryArgs; struct GetPresentHistoryReply; struct GetPresentListArgs; struct GetPresentListReply;
struct ReceivePresentArgs; struct ReceivePresentReply; struct BuyTicketArgs; struct BuyTicketReply;
struct GetSalesTicketPriceListArgs; struct GetSalesTicketPriceListReply; struct GetSelectionTicketListArgs;
// UseSelectionTicketArgs has no matching reply here because that call also returns CastGashaReply.
// A change to that record therefore affects three calls.
struct GetSelectionTicketListReply; struct UseSelectionTicketArgs; struct GetShopItemListArgs; struct GetShopItemListReply;
struct GashaStatus; struct GashaCardStatus; struct GashaCardHistoryStatus; struct GashaMedalStatus;
struct GashaMedalHistoryStatus; struct SelectionTicketStatus; struct SalesTicketPriceStatus; struct JewelStatus;
struct PresentHistoryStatus; struct ShopItemStatus; struct ShopPurchaseHistoryStatus; struct GetShopPurchaseHistoryArgs;
struct GetShopPurchaseHistoryReply;
// wire/Events.h
struct CastCoinGashaArgs; struct CastCoinGashaReply; struct FinishEventStoryReply; struct GetCoinGashaArgs;
// FinishEventStoryReply, in the line above, has its Args under wire/StoryEnds.h.
struct GetCoinGashaReply; struct GetCoinGashaHistoryArgs; struct GetCoinGashaHistoryReply;
struct GetCoinGashaRewardListArgs; struct GetCoinGashaRewardListReply; struct GetEventListArgs; struct GetEventListReply;
struct GetEventLiveInfoArgs; struct GetEventLiveInfoReply; struct GetEventMacaroonArgs; struct GetEventMacaroonReply;
struct GetEventPointArgs; struct GetEventPointReply; struct GetEventRankingRewardListArgs;
struct GetEventRankingRewardListReply; struct GetEventScheduleListArgs; struct GetEventScheduleListReply;
struct GetEventStoryListArgs; struct GetEventStoryListReply; struct GetEventTourArgs; struct GetEventTourReply;
struct PrepareEventTourArgs; struct PrepareEventTourReply; struct ExecuteEventLoginBonusArgs;
// The four EventType services each have one call, and its records carry the service's number; keep
// the numbers of Args and Reply equal.
struct ExecuteEventLoginBonusReply; struct GetEventType1Args; struct GetEventType1Reply; struct GetEventType2Args;
struct GetEventType2Reply; struct GetEventType3Args; struct GetEventType3Reply; struct GetEventType4Args;
// ExecuteLoginBonus is the call of LoginBonusService, and ExecuteEventLoginBonus that of
// EventLoginBonusService. Both have their records in this group, and the names differ by one word.
struct GetEventType4Reply; struct ExecuteLoginBonusArgs; struct ExecuteLoginBonusReply; struct GetMyRankingArgs;
// The ranking calls have their own service but share this header with the events.
struct GetMyRankingReply; struct GetRankingArgs; struct GetRankingReply; struct EventStatus; struct EventScheduleStatus;
struct EventDayStatus; struct EventLiveInfoStatus; struct EventMacaroonStatus; struct EventPointStatus;
struct EventRewardCardStatus; struct EventStoryStatus; struct EventTourStatus; struct EventTourItemStatus;
struct EventCoinStatus; struct EventCoinGashaStatus; struct EventCoinGashaResult; struct EventCoinGashaRewardStatus;
struct EventCoinGashaHistoryStatus; struct EventCoinConsumptionRewardResult; struct MstCoinGashaConsumptionRewardStatus;
// These resemble MstEventRankingPointRewardStatus, which is declared with the common records; take
// care to include the right header.
struct MstEventHighScoreRankingRewardStatus; struct MstEventMacaroonCostStatus; struct MstEventRankingRewardStatus;
struct CourseCostStatus; struct RankingStatus; struct LoginBonusStatus; struct LoginBonusItemStatus;
// wire/Social.h
struct GetBlogListArgs; struct GetBlogListReply; struct LikeBlogArgs; struct LikeBlogReply; struct ReadBlogArgs;
// Five services have records here: BlogService, FriendService, InspectService, LoungeService and
// MailService. Some calls of UserService join them.
struct ReadBlogReply; struct AcceptFriendArgs; struct AcceptFriendReply; struct GetCommentListArgs;
struct GetCommentListReply; struct GetFlowerStandCountArgs; struct GetFlowerStandCountReply; struct GetFlowerStandListArgs;
struct GetFlowerStandListReply; struct GetFriendListArgs; struct GetFriendListReply; struct GetRecommendUserListArgs;
struct GetRecommendUserListReply; struct RemoveFriendArgs; struct RemoveFriendReply; struct RequestFriendArgs;
struct RequestFriendReply; struct SendCommentArgs; struct SendCommentReply; struct SendFlowerStandArgs;
struct SendFlowerStandReply; struct CheckNGWordArgs; struct CheckNGWordReply; struct AcceptJoinLoungeArgs;
struct AcceptJoinLoungeReply; struct AcceptLoungeInvitationArgs; struct AcceptLoungeInvitationReply;
struct AssignLoungeMasterArgs; struct AssignLoungeMasterReply; struct CreateLoungeArgs; struct CreateLoungeReply;
struct DeleteLoungeArgs; struct DeleteLoungeReply; struct GetLoungeArgs; struct GetLoungeReply;
struct GetLoungeChatListArgs; struct GetLoungeChatListReply; struct GetLoungeListArgs; struct GetLoungeListReply;
// GetLounge and GetSelfLounge are different calls with different records, as are GetProfile and
// GetSelfProfile below.
struct GetLoungeUserListArgs; struct GetLoungeUserListReply; struct GetSelfLoungeArgs; struct GetSelfLoungeReply;
struct InheritLoungeMasterArgs; struct InheritLoungeMasterReply; struct InviteLoungeArgs; struct InviteLoungeReply;
struct JoinLoungeArgs; struct JoinLoungeReply; struct KickLoungeUserArgs; struct KickLoungeUserReply;
struct LeaveLoungeArgs; struct LeaveLoungeReply; struct SendLoungeChatArgs; struct SendLoungeChatReply;
struct SetLoungeInfoArgs; struct SetLoungeInfoReply; struct GetMailListArgs; struct GetMailListReply; struct ReadMailArgs;
// The two lounge invitation calls that list and remove belong to UserService, while InviteLounge
// and AcceptLoungeInvitation belong to LoungeService.
struct ReadMailReply; struct ResponseMailArgs; struct ResponseMailReply; struct GetLoungeInvitationListArgs;
struct GetLoungeInvitationListReply; struct GetProfileArgs; struct GetProfileReply; struct GetSelfProfileArgs;
struct GetSelfProfileReply; struct RemoveLoungeInvitationArgs; struct RemoveLoungeInvitationReply; struct SetSelfProfileArgs;
struct SetSelfProfileReply; struct LoungeStatus; struct LoungeUserStatus; struct LoungeChatStatus;
struct LoungeHistoryControlStatus; struct FriendStatus; struct CommentStatus; struct FlowerStandStatus;
// HelperCardID is here, but HelperCardStatus is in wire/Common.h.
struct FlowerStandCountStatus; struct MailStatus; struct MstMailStatus; struct HelperCardID; struct UserProfileStatus;
struct UserStatisticsStatus; struct UserSongCountStatus;
// wire/Missions.h
struct GetAchievementListArgs; struct GetAchievementListReply; struct GetBannerListArgs; struct GetBannerListReply;
// Each service of this group, from AchievementService to MissionService, has its records in this
// one header.
struct GetCampaignListArgs; struct GetCampaignListReply; struct GetGalleryArgs; struct GetGalleryReply;
struct FinishPanelMissionArgs; struct FinishPanelMissionReply; struct GetMissionListArgs; struct GetMissionListReply;
// The parts of the replies above. MissionStatus, MissionRewardStatus, MissionSummaryStatus and
// AchievementStatus are missing from this list because wire/Common.h defines them, and declaring
// them here again would only mislead about their header.
struct MissionScheduleStatus; struct PanelMissionSheetStatus; struct GalleryStatus; struct GalleryEventStatus;
struct GallerySongStatus; struct JobCount; struct BannerStatus; struct CampaignStatus;

}  // namespace Ovra::Connection
