#include "net/ServerCalls.h"

#include "engine/data/ProtectedStore.h"
#include "engine/data/Settings.h"
#include "engine/device/Identity.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/ConnectionUtility.h"
#include "net/Records.h"
#include "net/RequestWriter.h"
#include "wire/Methods.h"

namespace Ovra::Connection {

using namespace Method;
using API::EntryPoint;
using RequestWriter::CreateRequestAndSend;

RequestHandle ServerCalls::GetTransferURL() {
    const Identity& device = Identity::Get();
    return CreateRequestAndSend(AuthService::GetTransferURL, GetTransferURLArgs{"google", device.deviceId, device.model}, EntryPoint::Auth);
}
RequestHandle ServerCalls::Register() {
    const Identity& device = Identity::Get();
    return CreateRequestAndSend(AuthService::Register, RegisterArgs{device.country, "google", device.deviceId, device.model, ""},
                                EntryPoint::Auth);
}
RequestHandle ServerCalls::Login() {
    return CreateRequestAndSend(AuthService::Login,
                                LoginArgs{.user_id = ConnectionUtility::UserId(),
                                          .secret = ProtectedStore::Get(PlayerPrefsKey::LoginUserSecret).value,
                                          .device_name = Identity::Get().model,
                                          .os_name = "android",
                                          .os_version = RequestWriter::GetOSVersion()},
                                EntryPoint::Auth);
}
RequestHandle ServerCalls::GetShopItemList() {
    return CreateRequestAndSend(ShopService::GetShopItemList, GetShopItemListArgs{Identity::Get().package});
}

RequestHandle ServerCalls::GetAchievementList() {
    return CreateRequestAndSend(AchievementService::GetAchievementList, GetAchievementListArgs());
}
RequestHandle ServerCalls::GetAssetVersion(GetAssetVersionArgs args) {
    return CreateRequestAndSend(AssetService::GetAssetVersion, args);
}
RequestHandle ServerCalls::GetBannerList() { return CreateRequestAndSend(BannerService::GetBannerList, GetBannerListArgs()); }
RequestHandle ServerCalls::GetBlogList(GetBlogListArgs args) { return CreateRequestAndSend(BlogService::GetBlogList, args); }
RequestHandle ServerCalls::LikeBlog(LikeBlogArgs args) { return CreateRequestAndSend(BlogService::LikeBlog, args); }
RequestHandle ServerCalls::ReadBlog(ReadBlogArgs args) { return CreateRequestAndSend(BlogService::ReadBlog, args); }
RequestHandle ServerCalls::GetCampaignList() {
    return CreateRequestAndSend(CampaignService::GetCampaignList, GetCampaignListArgs());
}
RequestHandle ServerCalls::GetCardList() { return CreateRequestAndSend(CardService::GetCardList, GetCardListArgs()); }
RequestHandle ServerCalls::GetAlbumList() { return CreateRequestAndSend(CardService::GetAlbumList, GetAlbumListArgs()); }
RequestHandle ServerCalls::CastCoinGasha(CastCoinGashaArgs args) { return CreateRequestAndSend(EventService::CastCoinGasha, args); }
RequestHandle ServerCalls::FinishEventStory(FinishEventStoryArgs args) {
    return CreateRequestAndSend(EventService::FinishEventStory, args);
}
RequestHandle ServerCalls::GetCoinGasha(GetCoinGashaArgs args) { return CreateRequestAndSend(EventService::GetCoinGasha, args); }
RequestHandle ServerCalls::GetCoinGashaHistory(GetCoinGashaHistoryArgs args) {
    return CreateRequestAndSend(EventService::GetCoinGashaHistory, args);
}
RequestHandle ServerCalls::GetCoinGashaRewardList(GetCoinGashaRewardListArgs args) {
    return CreateRequestAndSend(EventService::GetCoinGashaRewardList, args);
}
RequestHandle ServerCalls::GetEventList() { return CreateRequestAndSend(EventService::GetEventList, GetEventListArgs()); }
RequestHandle ServerCalls::GetEventLiveInfo() {
    return CreateRequestAndSend(EventService::GetEventLiveInfo, GetEventLiveInfoArgs());
}
RequestHandle ServerCalls::GetEventMacaroon() {
    return CreateRequestAndSend(EventService::GetEventMacaroon, GetEventMacaroonArgs());
}
RequestHandle ServerCalls::GetEventPoint() { return CreateRequestAndSend(EventService::GetEventPoint, GetEventPointArgs()); }
RequestHandle ServerCalls::GetEventRankingRewardList() {
    return CreateRequestAndSend(EventService::GetEventRankingRewardList, GetEventRankingRewardListArgs());
}
RequestHandle ServerCalls::GetEventScheduleList() {
    return CreateRequestAndSend(EventService::GetEventScheduleList, GetEventScheduleListArgs());
}
RequestHandle ServerCalls::GetEventStoryList() {
    return CreateRequestAndSend(EventService::GetEventStoryList, GetEventStoryListArgs());
}
RequestHandle ServerCalls::GetEventTour() { return CreateRequestAndSend(EventService::GetEventTour, GetEventTourArgs()); }
RequestHandle ServerCalls::PrepareEventTour(PrepareEventTourArgs args) {
    return CreateRequestAndSend(EventService::PrepareEventTour, args);
}
RequestHandle ServerCalls::ExecuteEventLoginBonus(ExecuteEventLoginBonusArgs args) {
    return CreateRequestAndSend(EventLoginBonusService::ExecuteEventLoginBonus, args);
}
RequestHandle ServerCalls::GetEventType1(GetEventType1Args args) {
    return CreateRequestAndSend(EventType1Service::GetEventType1, args);
}
RequestHandle ServerCalls::GetEventType2(GetEventType2Args args) {
    return CreateRequestAndSend(EventType2Service::GetEventType2, args);
}
RequestHandle ServerCalls::GetEventType3(GetEventType3Args args) {
    return CreateRequestAndSend(EventType3Service::GetEventType3, args);
}
RequestHandle ServerCalls::GetEventType4(GetEventType4Args args) {
    return CreateRequestAndSend(EventType4Service::GetEventType4, args);
}
RequestHandle ServerCalls::AcceptFriend(AcceptFriendArgs args) { return CreateRequestAndSend(FriendService::AcceptFriend, args); }
RequestHandle ServerCalls::GetCommentList() { return CreateRequestAndSend(FriendService::GetCommentList, GetCommentListArgs()); }
RequestHandle ServerCalls::GetFlowerStandCount() {
    return CreateRequestAndSend(FriendService::GetFlowerStandCount, GetFlowerStandCountArgs());
}
RequestHandle ServerCalls::GetFlowerStandList(GetFlowerStandListArgs args) {
    return CreateRequestAndSend(FriendService::GetFlowerStandList, args);
}
RequestHandle ServerCalls::GetFriendList(GetFriendListArgs args) {
    return CreateRequestAndSend(FriendService::GetFriendList, args);
}
RequestHandle ServerCalls::GetRecommendUserList() {
    return CreateRequestAndSend(FriendService::GetRecommendUserList, GetRecommendUserListArgs());
}
RequestHandle ServerCalls::RemoveFriend(RemoveFriendArgs args) { return CreateRequestAndSend(FriendService::RemoveFriend, args); }
RequestHandle ServerCalls::RequestFriend(RequestFriendArgs args) {
    return CreateRequestAndSend(FriendService::RequestFriend, args);
}
RequestHandle ServerCalls::SendComment(SendCommentArgs args) { return CreateRequestAndSend(FriendService::SendComment, args); }
RequestHandle ServerCalls::SendFlowerStand(SendFlowerStandArgs args) {
    return CreateRequestAndSend(FriendService::SendFlowerStand, args);
}
RequestHandle ServerCalls::GetGallery() { return CreateRequestAndSend(GalleryService::GetGallery, GetGalleryArgs()); }
// Asked at the door: the address that a former answer named may be gone by now.
RequestHandle ServerCalls::GetVersion() {
    API::SetGameServerUrl(Settings::Text("ServerRoot"));
    return CreateRequestAndSend(GameService::GetVersion, GetVersionArgs(), EntryPoint::Auth);
}
RequestHandle ServerCalls::GetItemDays() { return CreateRequestAndSend(GameSettingService::GetItemDays, GetItemDaysArgs()); }
RequestHandle ServerCalls::GetSetting() { return CreateRequestAndSend(GameSettingService::GetSetting, GetSettingArgs()); }
RequestHandle ServerCalls::CastGasha(CastGashaArgs args) { return CreateRequestAndSend(GashaService::CastGasha, args); }
RequestHandle ServerCalls::CastGashaTicket(CastGashaTicketArgs args) {
    return CreateRequestAndSend(GashaService::CastGashaTicket, args);
}
RequestHandle ServerCalls::GetGasha(GetGashaArgs args) { return CreateRequestAndSend(GashaService::GetGasha, args); }
RequestHandle ServerCalls::GetGashaCardHistory(GetGashaCardHistoryArgs args) {
    return CreateRequestAndSend(GashaService::GetGashaCardHistory, args);
}
RequestHandle ServerCalls::GetGashaList() { return CreateRequestAndSend(GashaService::GetGashaList, GetGashaListArgs()); }
RequestHandle ServerCalls::GetGashaMedal() { return CreateRequestAndSend(GashaMedalService::GetGashaMedal, GetGashaMedalArgs()); }
RequestHandle ServerCalls::GetGashaMedalHistory() {
    return CreateRequestAndSend(GashaMedalService::GetGashaMedalHistory, GetGashaMedalHistoryArgs());
}
RequestHandle ServerCalls::AppBoot() { return CreateRequestAndSend(VarniskService::AppBoot, AppBootArgs(), EntryPoint::Auth); }
RequestHandle ServerCalls::CompletePerformance(CompletePerformanceArgs args) {
    return CreateRequestAndSend(VarniskService::CompletePerformance, args);
}
RequestHandle ServerCalls::TouchReaction(TouchReactionArgs args) {
    return CreateRequestAndSend(VarniskService::TouchReaction, args);
}
RequestHandle ServerCalls::GetIdolList() { return CreateRequestAndSend(IdolService::GetIdolList, GetIdolListArgs()); }
RequestHandle ServerCalls::CheckNGWord(CheckNGWordArgs args) { return CreateRequestAndSend(InspectService::CheckNGWord, args); }
RequestHandle ServerCalls::GetItemList() { return CreateRequestAndSend(ItemService::GetItemList, GetItemListArgs()); }
RequestHandle ServerCalls::UseItem(UseItemArgs args) { return CreateRequestAndSend(ItemService::UseItem, args); }
RequestHandle ServerCalls::GetJewel() { return CreateRequestAndSend(JewelService::GetJewel, GetJewelArgs()); }
RequestHandle ServerCalls::CancelJob() { return CreateRequestAndSend(JobService::CancelJob, CancelJobArgs()); }
RequestHandle ServerCalls::GetJob(GetJobArgs args) { return CreateRequestAndSend(JobService::GetJob, args); }
RequestHandle ServerCalls::GetJobList() { return CreateRequestAndSend(JobService::GetJobList, GetJobListArgs()); }
RequestHandle ServerCalls::StartJob(StartJobArgs args) { return CreateRequestAndSend(JobService::StartJob, args); }
RequestHandle ServerCalls::FinishJob(FinishJobArgs args) { return CreateRequestAndSend(JobService::FinishJob, args); }
RequestHandle ServerCalls::GetLastUpdateDateList() {
    return CreateRequestAndSend(LastUpdateDateService::GetLastUpdateDateList, GetLastUpdateDateListArgs());
}
RequestHandle ServerCalls::AwakeLesson(AwakeLessonArgs args) { return CreateRequestAndSend(LessonService::AwakeLesson, args); }
RequestHandle ServerCalls::NormalLesson(NormalLessonArgs args) { return CreateRequestAndSend(LessonService::NormalLesson, args); }
RequestHandle ServerCalls::MasterLesson(MasterLessonArgs args) { return CreateRequestAndSend(LessonService::MasterLesson, args); }
RequestHandle ServerCalls::BreakRehearsal(BreakRehearsalArgs args) {
    return CreateRequestAndSend(LiveService::BreakRehearsal, args);
}
RequestHandle ServerCalls::BreakSong(BreakSongArgs args) { return CreateRequestAndSend(LiveService::BreakSong, args); }
RequestHandle ServerCalls::ContinueSong(ContinueSongArgs args) { return CreateRequestAndSend(LiveService::ContinueSong, args); }
RequestHandle ServerCalls::FinishRehearsal(FinishRehearsalArgs args) {
    return CreateRequestAndSend(LiveService::FinishRehearsal, args);
}
RequestHandle ServerCalls::FinishSong(FinishSongArgs args) { return CreateRequestAndSend(LiveService::FinishSong, args); }
RequestHandle ServerCalls::GetGuestList() { return CreateRequestAndSend(LiveService::GetGuestList, GetGuestListArgs()); }
RequestHandle ServerCalls::GetRandomGuestList() {
    return CreateRequestAndSend(LiveService::GetRandomGuestList, GetRandomGuestListArgs());
}
RequestHandle ServerCalls::StartRehearsal(StartRehearsalArgs args) {
    return CreateRequestAndSend(LiveService::StartRehearsal, args);
}
RequestHandle ServerCalls::StartSong(StartSongArgs args) { return CreateRequestAndSend(LiveService::StartSong, args); }
RequestHandle ServerCalls::AcceptJoinLounge(AcceptJoinLoungeArgs args) {
    return CreateRequestAndSend(LoungeService::AcceptJoinLounge, args);
}
RequestHandle ServerCalls::AcceptLoungeInvitation(AcceptLoungeInvitationArgs args) {
    return CreateRequestAndSend(LoungeService::AcceptLoungeInvitation, args);
}
RequestHandle ServerCalls::AssignLoungeMaster(AssignLoungeMasterArgs args) {
    return CreateRequestAndSend(LoungeService::AssignLoungeMaster, args);
}
RequestHandle ServerCalls::CreateLounge(CreateLoungeArgs args) { return CreateRequestAndSend(LoungeService::CreateLounge, args); }
RequestHandle ServerCalls::DeleteLounge() { return CreateRequestAndSend(LoungeService::DeleteLounge, DeleteLoungeArgs()); }
RequestHandle ServerCalls::GetLounge(GetLoungeArgs args) { return CreateRequestAndSend(LoungeService::GetLounge, args); }
RequestHandle ServerCalls::GetLoungeChatList(GetLoungeChatListArgs args) {
    return CreateRequestAndSend(LoungeService::GetLoungeChatList, args);
}
RequestHandle ServerCalls::GetLoungeList(GetLoungeListArgs args) {
    return CreateRequestAndSend(LoungeService::GetLoungeList, args);
}
RequestHandle ServerCalls::GetLoungeUserList(GetLoungeUserListArgs args) {
    return CreateRequestAndSend(LoungeService::GetLoungeUserList, args);
}
RequestHandle ServerCalls::GetSelfLounge() { return CreateRequestAndSend(LoungeService::GetSelfLounge, GetSelfLoungeArgs()); }
RequestHandle ServerCalls::InheritLoungeMaster() {
    return CreateRequestAndSend(LoungeService::InheritLoungeMaster, InheritLoungeMasterArgs());
}
RequestHandle ServerCalls::InviteLounge(InviteLoungeArgs args) { return CreateRequestAndSend(LoungeService::InviteLounge, args); }
RequestHandle ServerCalls::JoinLounge(JoinLoungeArgs args) { return CreateRequestAndSend(LoungeService::JoinLounge, args); }
RequestHandle ServerCalls::KickLoungeUser(KickLoungeUserArgs args) {
    return CreateRequestAndSend(LoungeService::KickLoungeUser, args);
}
RequestHandle ServerCalls::LeaveLounge() { return CreateRequestAndSend(LoungeService::LeaveLounge, LeaveLoungeArgs()); }
RequestHandle ServerCalls::SendLoungeChat(SendLoungeChatArgs args) {
    return CreateRequestAndSend(LoungeService::SendLoungeChat, args);
}
RequestHandle ServerCalls::SetLoungeInfo(SetLoungeInfoArgs args) {
    return CreateRequestAndSend(LoungeService::SetLoungeInfo, args);
}
RequestHandle ServerCalls::ExecuteLoginBonus(ExecuteLoginBonusArgs args) {
    return CreateRequestAndSend(LoginBonusService::ExecuteLoginBonus, args);
}
RequestHandle ServerCalls::GetMailList(GetMailListArgs args) { return CreateRequestAndSend(MailService::GetMailList, args); }
RequestHandle ServerCalls::ReadMail(ReadMailArgs args) { return CreateRequestAndSend(MailService::ReadMail, args); }
RequestHandle ServerCalls::ResponseMail(ResponseMailArgs args) { return CreateRequestAndSend(MailService::ResponseMail, args); }
RequestHandle ServerCalls::FinishPanelMission() {
    return CreateRequestAndSend(MissionService::FinishPanelMission, FinishPanelMissionArgs());
}
RequestHandle ServerCalls::GetMissionList() { return CreateRequestAndSend(MissionService::GetMissionList, GetMissionListArgs()); }
RequestHandle ServerCalls::GetNaviList() { return CreateRequestAndSend(NaviService::GetNaviList, GetNaviListArgs()); }
RequestHandle ServerCalls::GetMapLevel() { return CreateRequestAndSend(OfferService::GetMapLevel, GetMapLevelArgs()); }
RequestHandle ServerCalls::UpdateMapLevel() { return CreateRequestAndSend(OfferService::UpdateMapLevel, UpdateMapLevelArgs()); }
RequestHandle ServerCalls::PrepareReceipt(PaymentPrepareReceiptArgs args) {
    return CreateRequestAndSend(PaymentService::PrepareReceipt, args);
}
RequestHandle ServerCalls::ResultReceipt(PaymentResultReceiptArgs args) {
    return CreateRequestAndSend(PaymentService::ResultReceipt, args);
}
RequestHandle ServerCalls::VerifyReceipt(PaymentVerifyReceiptArgs args) {
    return CreateRequestAndSend(PaymentService::VerifyReceipt, args);
}
RequestHandle ServerCalls::GetPresentHistory(GetPresentHistoryArgs args) {
    return CreateRequestAndSend(PresentService::GetPresentHistory, args);
}
RequestHandle ServerCalls::GetPresentList(GetPresentListArgs args) {
    return CreateRequestAndSend(PresentService::GetPresentList, args);
}
RequestHandle ServerCalls::ReceivePresent(ReceivePresentArgs args) {
    return CreateRequestAndSend(PresentService::ReceivePresent, args);
}
RequestHandle ServerCalls::GetMyRanking(GetMyRankingArgs args) { return CreateRequestAndSend(RankingService::GetMyRanking, args); }
RequestHandle ServerCalls::GetRanking(GetRankingArgs args) { return CreateRequestAndSend(RankingService::GetRanking, args); }
RequestHandle ServerCalls::BuyTicket(BuyTicketArgs args) { return CreateRequestAndSend(SelectionTicketService::BuyTicket, args); }
RequestHandle ServerCalls::GetSalesTicketPriceList() {
    return CreateRequestAndSend(SelectionTicketService::GetSalesTicketPriceList, GetSalesTicketPriceListArgs());
}
RequestHandle ServerCalls::GetSelectionTicketList() {
    return CreateRequestAndSend(SelectionTicketService::GetSelectionTicketList, GetSelectionTicketListArgs());
}
RequestHandle ServerCalls::UseSelectionTicket(UseSelectionTicketArgs args) {
    return CreateRequestAndSend(SelectionTicketService::UseSelectionTicket, args);
}
RequestHandle ServerCalls::BuySong(BuySongArgs args) { return CreateRequestAndSend(SongService::BuySong, args); }
RequestHandle ServerCalls::GetCourse(GetCourseArgs args) { return CreateRequestAndSend(SongService::GetCourse, args); }
RequestHandle ServerCalls::GetSalesSongList() {
    return CreateRequestAndSend(SongService::GetSalesSongList, GetSalesSongListArgs());
}
RequestHandle ServerCalls::GetSongList() { return CreateRequestAndSend(SongService::GetSongList, GetSongListArgs()); }
RequestHandle ServerCalls::FinishCostumeAdv(FinishCostumeAdvArgs args) {
    return CreateRequestAndSend(StoryService::FinishCostumeAdv, args);
}
RequestHandle ServerCalls::FinishEpisode(FinishEpisodeArgs args) { return CreateRequestAndSend(StoryService::FinishEpisode, args); }
RequestHandle ServerCalls::FinishMainStory(FinishMainStoryArgs args) {
    return CreateRequestAndSend(StoryService::FinishMainStory, args);
}
RequestHandle ServerCalls::FinishMemorial(FinishMemorialArgs args) {
    return CreateRequestAndSend(StoryService::FinishMemorial, args);
}
RequestHandle ServerCalls::FinishSpecialStory(FinishSpecialStoryArgs args) {
    return CreateRequestAndSend(StoryService::FinishSpecialStory, args);
}
RequestHandle ServerCalls::GetSpecialList() { return CreateRequestAndSend(StoryService::GetSpecialList, GetSpecialListArgs()); }
RequestHandle ServerCalls::GetSpecialStoryList() {
    return CreateRequestAndSend(StoryService::GetSpecialStoryList, GetSpecialStoryListArgs());
}
RequestHandle ServerCalls::GetStoryList() { return CreateRequestAndSend(StoryService::GetStoryList, GetStoryListArgs()); }
RequestHandle ServerCalls::GetTopicsList() { return CreateRequestAndSend(StoryService::GetTopicsList, GetTopicsListArgs()); }
RequestHandle ServerCalls::FinishContact(FinishContactArgs args) {
    return CreateRequestAndSend(LumethService::FinishContact, args);
}
RequestHandle ServerCalls::GetLumeth() { return CreateRequestAndSend(LumethService::GetLumeth, GetLumethArgs()); }
RequestHandle ServerCalls::FinishTutorial(FinishTutorialArgs args) {
    return CreateRequestAndSend(TutorialService::FinishTutorial, args);
}
RequestHandle ServerCalls::SetTutorialProgress(SetTutorialProgressArgs args) {
    return CreateRequestAndSend(TutorialService::SetTutorialProgress, args);
}
RequestHandle ServerCalls::GetUnitList() { return CreateRequestAndSend(UnitService::GetUnitList, GetUnitListArgs()); }
RequestHandle ServerCalls::SetUnit(SetUnitArgs args) { return CreateRequestAndSend(UnitService::SetUnit, args); }
RequestHandle ServerCalls::GetConnectURL() { return CreateRequestAndSend(UserService::GetConnectURL, GetConnectURLArgs()); }
RequestHandle ServerCalls::GetLoungeInvitationList(GetLoungeInvitationListArgs args) {
    return CreateRequestAndSend(UserService::GetLoungeInvitationList, args);
}
RequestHandle ServerCalls::GetPendingData() { return CreateRequestAndSend(UserService::GetPendingData, GetPendingDataArgs()); }
RequestHandle ServerCalls::GetProducerRankList() {
    return CreateRequestAndSend(UserService::GetProducerRankList, GetProducerRankListArgs());
}
RequestHandle ServerCalls::GetProfile(GetProfileArgs args) { return CreateRequestAndSend(UserService::GetProfile, args); }
RequestHandle ServerCalls::GetRecordTimeList() {
    return CreateRequestAndSend(UserService::GetRecordTimeList, GetRecordTimeListArgs());
}
RequestHandle ServerCalls::GetSelf() { return CreateRequestAndSend(UserService::GetSelf, GetSelfArgs()); }
RequestHandle ServerCalls::GetSelfProfile() { return CreateRequestAndSend(UserService::GetSelfProfile, GetSelfProfileArgs()); }
RequestHandle ServerCalls::RecoverVitalityByItem(RecoverVitalityByItemArgs args) {
    return CreateRequestAndSend(UserService::RecoverVitalityByItem, args);
}
RequestHandle ServerCalls::RecordTime(RecordTimeArgs args) { return CreateRequestAndSend(UserService::RecordTime, args); }
RequestHandle ServerCalls::RecoverVitalityByJewel() {
    return CreateRequestAndSend(UserService::RecoverVitalityByJewel, RecoverVitalityByJewelArgs());
}
RequestHandle ServerCalls::RemoveLoungeInvitation(RemoveLoungeInvitationArgs args) {
    return CreateRequestAndSend(UserService::RemoveLoungeInvitation, args);
}
RequestHandle ServerCalls::SetSelfProfile(SetSelfProfileArgs args) {
    return CreateRequestAndSend(UserService::SetSelfProfile, args);
}

}  // namespace Ovra::Connection
