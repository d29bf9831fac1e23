// One function for each call of the game server.
#pragma once
#include <memory>

#include "wire/Names.h"

// A forward declaration is enough here, because a shared_ptr can be declared and passed on while
// its type is incomplete. Code that uses a member of the request needs the full definition of
// HttpRequest.
class HttpRequest;

namespace Ovra::Connection {

// A request to the game server.
using RequestHandle = std::shared_ptr<HttpRequest>;
// A request that knows the type of its reply. API::GetResult reads the reply once the request has ended.
template <class T>
struct Sent : RequestHandle {
    using Reply = T;
    // Sent adds no field to the handle, so it can be passed wherever a RequestHandle is expected
    // and loses only Reply, which exists at compile time. Nothing here compares T with the data
    // that arrive, so the return type declared for a function below has to match what the server
    // answers. The constructor is explicit so that a plain handle doesn't become a typed one
    // unnoticed.
    explicit Sent(RequestHandle request) : RequestHandle(std::move(request)) {}
};

// Each function sends a new request and returns at once.
class ServerCalls {
public:
    // AuthService
    Sent<GetTransferURLReply> GetTransferURL();
    // A second call sends a second request. A caller that wants the reply must keep the returned
    // handle and wait on that, not call the function again.
    Sent<RegisterReply> Register();
    // Without a parameter, the caller can't influence the request through this function. A value
    // that has to vary by caller belongs in an Args struct, as in the functions that take one.
    Sent<LoginReply> Login();
    // AchievementService
    Sent<GetAchievementListReply> GetAchievementList();
    // AssetService
    Sent<GetAssetVersionReply> GetAssetVersion(GetAssetVersionArgs args);
    // BannerService
    Sent<GetBannerListReply> GetBannerList();
    // BlogService
    Sent<GetBlogListReply> GetBlogList(GetBlogListArgs args);
    // The arguments are taken by value, so the function has its own copy and the caller may change
    // or destroy the original as soon as the call returns.
    Sent<LikeBlogReply> LikeBlog(LikeBlogArgs args);
    Sent<ReadBlogReply> ReadBlog(ReadBlogArgs args);
    // CampaignService
    Sent<GetCampaignListReply> GetCampaignList();
    // CardService
    Sent<GetCardListReply> GetCardList();
    Sent<GetAlbumListReply> GetAlbumList();
    // EventService
    Sent<CastCoinGashaReply> CastCoinGasha(CastCoinGashaArgs args);
    Sent<FinishEventStoryReply> FinishEventStory(FinishEventStoryArgs args);
    Sent<GetCoinGashaReply> GetCoinGasha(GetCoinGashaArgs args);
    Sent<GetCoinGashaHistoryReply> GetCoinGashaHistory(GetCoinGashaHistoryArgs args);
    Sent<GetCoinGashaRewardListReply> GetCoinGashaRewardList(GetCoinGashaRewardListArgs args);
    Sent<GetEventListReply> GetEventList();
    Sent<GetEventLiveInfoReply> GetEventLiveInfo();
    Sent<GetEventMacaroonReply> GetEventMacaroon();
    Sent<GetEventPointReply> GetEventPoint();
    Sent<GetEventRankingRewardListReply> GetEventRankingRewardList();
    Sent<GetEventScheduleListReply> GetEventScheduleList();
    Sent<GetEventStoryListReply> GetEventStoryList();
    Sent<GetEventTourReply> GetEventTour();
    Sent<PrepareEventTourReply> PrepareEventTour(PrepareEventTourArgs args);
    // EventLoginBonusService
    Sent<ExecuteEventLoginBonusReply> ExecuteEventLoginBonus(ExecuteEventLoginBonusArgs args);
    // EventType1Service
    Sent<GetEventType1Reply> GetEventType1(GetEventType1Args args);
    // EventType2Service
    Sent<GetEventType2Reply> GetEventType2(GetEventType2Args args);
    // EventType3Service
    Sent<GetEventType3Reply> GetEventType3(GetEventType3Args args);
    // EventType4Service
    Sent<GetEventType4Reply> GetEventType4(GetEventType4Args args);
    // FriendService
    Sent<AcceptFriendReply> AcceptFriend(AcceptFriendArgs args);
    Sent<GetCommentListReply> GetCommentList();
    Sent<GetFlowerStandCountReply> GetFlowerStandCount();
    Sent<GetFlowerStandListReply> GetFlowerStandList(GetFlowerStandListArgs args);
    Sent<GetFriendListReply> GetFriendList(GetFriendListArgs args);
    Sent<GetRecommendUserListReply> GetRecommendUserList();
    Sent<RemoveFriendReply> RemoveFriend(RemoveFriendArgs args);
    Sent<RequestFriendReply> RequestFriend(RequestFriendArgs args);
    Sent<SendCommentReply> SendComment(SendCommentArgs args);
    Sent<SendFlowerStandReply> SendFlowerStand(SendFlowerStandArgs args);
    // GalleryService
    Sent<GetGalleryReply> GetGallery();
    // GameService
    Sent<GetVersionReply> GetVersion();
    // GameSettingService
    Sent<GetItemDaysReply> GetItemDays();
    Sent<GetSettingReply> GetSetting();
    // GashaService
    Sent<CastGashaReply> CastGasha(CastGashaArgs args);
    // The reply type is that of CastGasha, though the arguments differ, so code that handles the
    // result of one can take the other as well. UseSelectionTicket shares it too: a change to
    // CastGashaReply affects all three.
    Sent<CastGashaReply> CastGashaTicket(CastGashaTicketArgs args);
    Sent<GetGashaReply> GetGasha(GetGashaArgs args);
    Sent<GetGashaCardHistoryReply> GetGashaCardHistory(GetGashaCardHistoryArgs args);
    Sent<GetGashaListReply> GetGashaList();
    // GashaMedalService
    Sent<GetGashaMedalReply> GetGashaMedal();
    // UserData takes its tickets from the cached reply of GetGashaMedal, not from this history. A
    // new GetGashaMedalReply reaches its getters only when UserData::Refresh runs.
    Sent<GetGashaMedalHistoryReply> GetGashaMedalHistory();
    // VarniskService
    Sent<AppBootReply> AppBoot();
    Sent<CompletePerformanceReply> CompletePerformance(CompletePerformanceArgs args);
    Sent<TouchReactionReply> TouchReaction(TouchReactionArgs args);
    // IdolService
    Sent<GetIdolListReply> GetIdolList();
    // InspectService
    Sent<CheckNGWordReply> CheckNGWord(CheckNGWordArgs args);
    // ItemService
    Sent<GetItemListReply> GetItemList();
    Sent<UseItemReply> UseItem(UseItemArgs args);
    // JewelService
    Sent<GetJewelReply> GetJewel();
    // JobService
    Sent<CancelJobReply> CancelJob();
    Sent<GetJobReply> GetJob(GetJobArgs args);
    Sent<GetJobListReply> GetJobList();
    // StartJob and FinishJob take arguments but CancelJob doesn't, so its caller has no way to say
    // which job is meant.
    Sent<StartJobReply> StartJob(StartJobArgs args);
    Sent<FinishJobReply> FinishJob(FinishJobArgs args);
    // LastUpdateDateService
    Sent<GetLastUpdateDateListReply> GetLastUpdateDateList();
    // LessonService
    Sent<AwakeLessonReply> AwakeLesson(AwakeLessonArgs args);
    Sent<NormalLessonReply> NormalLesson(NormalLessonArgs args);
    Sent<MasterLessonReply> MasterLesson(MasterLessonArgs args);
    // LiveService
    Sent<BreakRehearsalReply> BreakRehearsal(BreakRehearsalArgs args);
    // Songs and rehearsals have separate functions to start, break and finish, with separate
    // argument and reply types, so a handler written for one doesn't fit the other. ContinueSong
    // has no counterpart for rehearsals.
    Sent<BreakSongReply> BreakSong(BreakSongArgs args);
    Sent<ContinueSongReply> ContinueSong(ContinueSongArgs args);
    Sent<FinishRehearsalReply> FinishRehearsal(FinishRehearsalArgs args);
    Sent<FinishSongReply> FinishSong(FinishSongArgs args);
    Sent<GetGuestListReply> GetGuestList();
    Sent<GetRandomGuestListReply> GetRandomGuestList();
    Sent<StartRehearsalReply> StartRehearsal(StartRehearsalArgs args);
    Sent<StartSongReply> StartSong(StartSongArgs args);
    // LoungeService
    Sent<AcceptJoinLoungeReply> AcceptJoinLounge(AcceptJoinLoungeArgs args);
    Sent<AcceptLoungeInvitationReply> AcceptLoungeInvitation(AcceptLoungeInvitationArgs args);
    Sent<AssignLoungeMasterReply> AssignLoungeMaster(AssignLoungeMasterArgs args);
    Sent<CreateLoungeReply> CreateLounge(CreateLoungeArgs args);
    // Like LeaveLounge and InheritLoungeMaster, this takes no argument, so the caller can't aim it
    // at a particular lounge. A question to the player has to come before the call, since the
    // request is sent at once.
    Sent<DeleteLoungeReply> DeleteLounge();
    Sent<GetLoungeReply> GetLounge(GetLoungeArgs args);
    Sent<GetLoungeChatListReply> GetLoungeChatList(GetLoungeChatListArgs args);
    Sent<GetLoungeListReply> GetLoungeList(GetLoungeListArgs args);
    Sent<GetLoungeUserListReply> GetLoungeUserList(GetLoungeUserListArgs args);
    Sent<GetSelfLoungeReply> GetSelfLounge();
    Sent<InheritLoungeMasterReply> InheritLoungeMaster();
    Sent<InviteLoungeReply> InviteLounge(InviteLoungeArgs args);
    Sent<JoinLoungeReply> JoinLounge(JoinLoungeArgs args);
    Sent<KickLoungeUserReply> KickLoungeUser(KickLoungeUserArgs args);
    Sent<LeaveLoungeReply> LeaveLounge();
    Sent<SendLoungeChatReply> SendLoungeChat(SendLoungeChatArgs args);
    Sent<SetLoungeInfoReply> SetLoungeInfo(SetLoungeInfoArgs args);
    // LoginBonusService
    Sent<ExecuteLoginBonusReply> ExecuteLoginBonus(ExecuteLoginBonusArgs args);
    // MailService
    Sent<GetMailListReply> GetMailList(GetMailListArgs args);
    Sent<ReadMailReply> ReadMail(ReadMailArgs args);
    Sent<ResponseMailReply> ResponseMail(ResponseMailArgs args);
    // MissionService
    Sent<FinishPanelMissionReply> FinishPanelMission();
    Sent<GetMissionListReply> GetMissionList();
    // NaviService
    Sent<GetNaviListReply> GetNaviList();
    // OfferService
    Sent<GetMapLevelReply> GetMapLevel();
    // The caller can't pass a level, as there is no parameter for it. The reply type differs from
    // that of GetMapLevel, so code that reads one reply can't simply be given the other.
    Sent<UpdateMapLevelReply> UpdateMapLevel();
    // PaymentService
    Sent<PaymentPrepareReceiptReply> PrepareReceipt(PaymentPrepareReceiptArgs args);
    Sent<PaymentResultReceiptReply> ResultReceipt(PaymentResultReceiptArgs args);
    Sent<PaymentVerifyReceiptReply> VerifyReceipt(PaymentVerifyReceiptArgs args);
    // PresentService
    Sent<GetPresentHistoryReply> GetPresentHistory(GetPresentHistoryArgs args);
    Sent<GetPresentListReply> GetPresentList(GetPresentListArgs args);
    Sent<ReceivePresentReply> ReceivePresent(ReceivePresentArgs args);
    // RankingService
    Sent<GetMyRankingReply> GetMyRanking(GetMyRankingArgs args);
    Sent<GetRankingReply> GetRanking(GetRankingArgs args);
    // SelectionTicketService
    Sent<BuyTicketReply> BuyTicket(BuyTicketArgs args);
    Sent<GetSalesTicketPriceListReply> GetSalesTicketPriceList();
    Sent<GetSelectionTicketListReply> GetSelectionTicketList();
    // The result arrives as a CastGashaReply, so it can go through the same code as a CastGasha.
    // BuyTicket, in contrast, has a reply type of its own.
    Sent<CastGashaReply> UseSelectionTicket(UseSelectionTicketArgs args);
    // ShopService
    Sent<GetShopItemListReply> GetShopItemList();
    // SongService
    Sent<BuySongReply> BuySong(BuySongArgs args);
    Sent<GetCourseReply> GetCourse(GetCourseArgs args);
    Sent<GetSalesSongListReply> GetSalesSongList();
    Sent<GetSongListReply> GetSongList();
    // StoryService
    Sent<FinishCostumeAdvReply> FinishCostumeAdv(FinishCostumeAdvArgs args);
    Sent<FinishEpisodeReply> FinishEpisode(FinishEpisodeArgs args);
    Sent<FinishMainStoryReply> FinishMainStory(FinishMainStoryArgs args);
    Sent<FinishMemorialReply> FinishMemorial(FinishMemorialArgs args);
    Sent<FinishSpecialStoryReply> FinishSpecialStory(FinishSpecialStoryArgs args);
    Sent<GetSpecialListReply> GetSpecialList();
    Sent<GetSpecialStoryListReply> GetSpecialStoryList();
    Sent<GetStoryListReply> GetStoryList();
    Sent<GetTopicsListReply> GetTopicsList();
    // LumethService
    Sent<FinishContactReply> FinishContact(FinishContactArgs args);
    Sent<GetLumethReply> GetLumeth();
    // TutorialService
    Sent<FinishTutorialReply> FinishTutorial(FinishTutorialArgs args);
    Sent<SetTutorialProgressReply> SetTutorialProgress(SetTutorialProgressArgs args);
    // UnitService
    Sent<GetUnitListReply> GetUnitList();
    Sent<SetUnitReply> SetUnit(SetUnitArgs args);
    // UserService
    Sent<GetConnectURLReply> GetConnectURL();
    // Invitations are listed and removed among the UserService calls, while AcceptLoungeInvitation
    // and InviteLounge stand with the LoungeService. A change to invitations may therefore touch
    // both groups.
    Sent<GetLoungeInvitationListReply> GetLoungeInvitationList(GetLoungeInvitationListArgs args);
    Sent<GetPendingDataReply> GetPendingData();
    Sent<GetProducerRankListReply> GetProducerRankList();
    Sent<GetProfileReply> GetProfile(GetProfileArgs args);
    Sent<GetRecordTimeListReply> GetRecordTimeList();
    // UserData reads the id, level, money and vitality limits from this reply once it is in the
    // cache. The end of the request doesn't update UserData by itself: it holds its old reply
    // until Refresh, which ConnectionUtility::MakeCache calls if isRefresh is true.
    Sent<GetSelfReply> GetSelf();
    Sent<GetSelfProfileReply> GetSelfProfile();
    Sent<RecoverVitalityByItemReply> RecoverVitalityByItem(RecoverVitalityByItemArgs args);
    Sent<RecordTimeReply> RecordTime(RecordTimeArgs args);
    // Unlike RecoverVitalityByItem, this has no argument for an amount. UserData derives the
    // vitality from the cached GetSelfReply, so a recovery shows there only after that reply has
    // been renewed and Refresh has run.
    Sent<RecoverVitalityByJewelReply> RecoverVitalityByJewel();
    Sent<RemoveLoungeInvitationReply> RemoveLoungeInvitation(RemoveLoungeInvitationArgs args);
    Sent<SetSelfProfileReply> SetSelfProfile(SetSelfProfileArgs args);
};

}  // namespace Ovra::Connection
