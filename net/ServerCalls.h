// One builder for each call of the game server.
#pragma once
#include <memory>

#include "wire/Names.h"

class HttpRequest;

namespace Ovra::Connection {

// A call under way. API::GetResult reads it once it has ended.
using RequestHandle = std::shared_ptr<HttpRequest>;

// Every use of a builder sends a new request and returns at once.
class ServerCalls {
public:
    // AuthService
    RequestHandle GetTransferURL();
    RequestHandle Register();
    RequestHandle Login();
    // AchievementService
    RequestHandle GetAchievementList();
    // AssetService
    RequestHandle GetAssetVersion(GetAssetVersionArgs args);
    // BannerService
    RequestHandle GetBannerList();
    // BlogService
    RequestHandle GetBlogList(GetBlogListArgs args);
    RequestHandle LikeBlog(LikeBlogArgs args);
    RequestHandle ReadBlog(ReadBlogArgs args);
    // CampaignService
    RequestHandle GetCampaignList();
    // CardService
    RequestHandle GetCardList();
    RequestHandle GetAlbumList();
    // EventService
    RequestHandle CastCoinGasha(CastCoinGashaArgs args);
    RequestHandle FinishEventStory(FinishEventStoryArgs args);
    RequestHandle GetCoinGasha(GetCoinGashaArgs args);
    RequestHandle GetCoinGashaHistory(GetCoinGashaHistoryArgs args);
    RequestHandle GetCoinGashaRewardList(GetCoinGashaRewardListArgs args);
    RequestHandle GetEventList();
    RequestHandle GetEventLiveInfo();
    RequestHandle GetEventMacaroon();
    RequestHandle GetEventPoint();
    RequestHandle GetEventRankingRewardList();
    RequestHandle GetEventScheduleList();
    RequestHandle GetEventStoryList();
    RequestHandle GetEventTour();
    RequestHandle PrepareEventTour(PrepareEventTourArgs args);
    // EventLoginBonusService
    RequestHandle ExecuteEventLoginBonus(ExecuteEventLoginBonusArgs args);
    // EventType1Service
    RequestHandle GetEventType1(GetEventType1Args args);
    // EventType2Service
    RequestHandle GetEventType2(GetEventType2Args args);
    // EventType3Service
    RequestHandle GetEventType3(GetEventType3Args args);
    // EventType4Service
    RequestHandle GetEventType4(GetEventType4Args args);
    // FriendService
    RequestHandle AcceptFriend(AcceptFriendArgs args);
    RequestHandle GetCommentList();
    RequestHandle GetFlowerStandCount();
    RequestHandle GetFlowerStandList(GetFlowerStandListArgs args);
    RequestHandle GetFriendList(GetFriendListArgs args);
    RequestHandle GetRecommendUserList();
    RequestHandle RemoveFriend(RemoveFriendArgs args);
    RequestHandle RequestFriend(RequestFriendArgs args);
    RequestHandle SendComment(SendCommentArgs args);
    RequestHandle SendFlowerStand(SendFlowerStandArgs args);
    // GalleryService
    RequestHandle GetGallery();
    // GameService
    RequestHandle GetVersion();
    // GameSettingService
    RequestHandle GetItemDays();
    RequestHandle GetSetting();
    // GashaService
    RequestHandle CastGasha(CastGashaArgs args);
    RequestHandle CastGashaTicket(CastGashaTicketArgs args);
    RequestHandle GetGasha(GetGashaArgs args);
    RequestHandle GetGashaCardHistory(GetGashaCardHistoryArgs args);
    RequestHandle GetGashaList();
    // GashaMedalService
    RequestHandle GetGashaMedal();
    RequestHandle GetGashaMedalHistory();
    // VarniskService
    RequestHandle AppBoot();
    RequestHandle CompletePerformance(CompletePerformanceArgs args);
    RequestHandle TouchReaction(TouchReactionArgs args);
    // IdolService
    RequestHandle GetIdolList();
    // InspectService
    RequestHandle CheckNGWord(CheckNGWordArgs args);
    // ItemService
    RequestHandle GetItemList();
    RequestHandle UseItem(UseItemArgs args);
    // JewelService
    RequestHandle GetJewel();
    // JobService
    RequestHandle CancelJob();
    RequestHandle GetJob(GetJobArgs args);
    RequestHandle GetJobList();
    RequestHandle StartJob(StartJobArgs args);
    RequestHandle FinishJob(FinishJobArgs args);
    // LastUpdateDateService
    RequestHandle GetLastUpdateDateList();
    // LessonService
    RequestHandle AwakeLesson(AwakeLessonArgs args);
    RequestHandle NormalLesson(NormalLessonArgs args);
    RequestHandle MasterLesson(MasterLessonArgs args);
    // LiveService
    RequestHandle BreakRehearsal(BreakRehearsalArgs args);
    RequestHandle BreakSong(BreakSongArgs args);
    RequestHandle ContinueSong(ContinueSongArgs args);
    RequestHandle FinishRehearsal(FinishRehearsalArgs args);
    RequestHandle FinishSong(FinishSongArgs args);
    RequestHandle GetGuestList();
    RequestHandle GetRandomGuestList();
    RequestHandle StartRehearsal(StartRehearsalArgs args);
    RequestHandle StartSong(StartSongArgs args);
    // LoungeService
    RequestHandle AcceptJoinLounge(AcceptJoinLoungeArgs args);
    RequestHandle AcceptLoungeInvitation(AcceptLoungeInvitationArgs args);
    RequestHandle AssignLoungeMaster(AssignLoungeMasterArgs args);
    RequestHandle CreateLounge(CreateLoungeArgs args);
    RequestHandle DeleteLounge();
    RequestHandle GetLounge(GetLoungeArgs args);
    RequestHandle GetLoungeChatList(GetLoungeChatListArgs args);
    RequestHandle GetLoungeList(GetLoungeListArgs args);
    RequestHandle GetLoungeUserList(GetLoungeUserListArgs args);
    RequestHandle GetSelfLounge();
    RequestHandle InheritLoungeMaster();
    RequestHandle InviteLounge(InviteLoungeArgs args);
    RequestHandle JoinLounge(JoinLoungeArgs args);
    RequestHandle KickLoungeUser(KickLoungeUserArgs args);
    RequestHandle LeaveLounge();
    RequestHandle SendLoungeChat(SendLoungeChatArgs args);
    RequestHandle SetLoungeInfo(SetLoungeInfoArgs args);
    // LoginBonusService
    RequestHandle ExecuteLoginBonus(ExecuteLoginBonusArgs args);
    // MailService
    RequestHandle GetMailList(GetMailListArgs args);
    RequestHandle ReadMail(ReadMailArgs args);
    RequestHandle ResponseMail(ResponseMailArgs args);
    // MissionService
    RequestHandle FinishPanelMission();
    RequestHandle GetMissionList();
    // NaviService
    RequestHandle GetNaviList();
    // OfferService
    RequestHandle GetMapLevel();
    RequestHandle UpdateMapLevel();
    // PaymentService
    RequestHandle PrepareReceipt(PaymentPrepareReceiptArgs args);
    RequestHandle ResultReceipt(PaymentResultReceiptArgs args);
    RequestHandle VerifyReceipt(PaymentVerifyReceiptArgs args);
    // PresentService
    RequestHandle GetPresentHistory(GetPresentHistoryArgs args);
    RequestHandle GetPresentList(GetPresentListArgs args);
    RequestHandle ReceivePresent(ReceivePresentArgs args);
    // RankingService
    RequestHandle GetMyRanking(GetMyRankingArgs args);
    RequestHandle GetRanking(GetRankingArgs args);
    // SelectionTicketService
    RequestHandle BuyTicket(BuyTicketArgs args);
    RequestHandle GetSalesTicketPriceList();
    RequestHandle GetSelectionTicketList();
    RequestHandle UseSelectionTicket(UseSelectionTicketArgs args);
    // ShopService
    RequestHandle GetShopItemList();
    // SongService
    RequestHandle BuySong(BuySongArgs args);
    RequestHandle GetCourse(GetCourseArgs args);
    RequestHandle GetSalesSongList();
    RequestHandle GetSongList();
    // StoryService
    RequestHandle FinishCostumeAdv(FinishCostumeAdvArgs args);
    RequestHandle FinishEpisode(FinishEpisodeArgs args);
    RequestHandle FinishMainStory(FinishMainStoryArgs args);
    RequestHandle FinishMemorial(FinishMemorialArgs args);
    RequestHandle FinishSpecialStory(FinishSpecialStoryArgs args);
    RequestHandle GetSpecialList();
    RequestHandle GetSpecialStoryList();
    RequestHandle GetStoryList();
    RequestHandle GetTopicsList();
    // LumethService
    RequestHandle FinishContact(FinishContactArgs args);
    RequestHandle GetLumeth();
    // TutorialService
    RequestHandle FinishTutorial(FinishTutorialArgs args);
    RequestHandle SetTutorialProgress(SetTutorialProgressArgs args);
    // UnitService
    RequestHandle GetUnitList();
    RequestHandle SetUnit(SetUnitArgs args);
    // UserService
    RequestHandle GetConnectURL();
    RequestHandle GetLoungeInvitationList(GetLoungeInvitationListArgs args);
    RequestHandle GetPendingData();
    RequestHandle GetProducerRankList();
    RequestHandle GetProfile(GetProfileArgs args);
    RequestHandle GetRecordTimeList();
    RequestHandle GetSelf();
    RequestHandle GetSelfProfile();
    RequestHandle RecoverVitalityByItem(RecoverVitalityByItemArgs args);
    RequestHandle RecordTime(RecordTimeArgs args);
    RequestHandle RecoverVitalityByJewel();
    RequestHandle RemoveLoungeInvitation(RemoveLoungeInvitationArgs args);
    RequestHandle SetSelfProfile(SetSelfProfileArgs args);
};

}  // namespace Ovra::Connection
