/*
 * Offers the calls of the game server as typed functions. Each one pairs a method constant with
 * its argument record and gives both to the static Send below, which has RequestWriter write,
 * encrypt and send them, and wraps the resulting handle in Sent<Reply>. The request has been
 * started when the function returns; the answer comes later through that object. The functions
 * don't touch ReplyCache, so storing a reply is up to the caller. GetTransferURL, Register, Login,
 * GetVersion and AppBoot use the Auth entry point, the others Rpc. Only GetVersion changes shared
 * state, namely the server address.
 */
#include "net/ServerCalls.h"

#include "engine/data/Settings.h"
#include "engine/device/DeviceInfo.h"
#include "net/ConnectionUtility.h"
#include "net/Records.h"
#include "net/RequestWriter.h"
#include "wire/Methods.h"

namespace Ovra::Connection {

using namespace Method;
using API::EntryPoint;

// The method constant alone decides Args and Reply. type_identity_t keeps the second parameter out
// of the deduction, so a braced list is turned into the record that the method expects, and a
// record of an unrelated type doesn't compile. Left out, the record is value-initialised. A call
// for the Auth entry point has to name it, because Rpc is the default.
template <class Args, class Reply>
static Sent<Reply> Send(const Call<Args, Reply>& call, const std::type_identity_t<Args>& args = {}, EntryPoint entry = EntryPoint::Rpc) {
    // The pointer loses its type here, so bareInfo<Args> must describe the same Args. The record
    // only has to live until this call returns, because by then its content has been written into
    // the body; that is why a temporary will do. The qualified name picks the untyped Send of
    // RequestWriter.
    return Sent<Reply>(RequestWriter::Send(call, fields::bareInfo<Args>, &args, entry));
}

Sent<GetTransferURLReply> ServerCalls::GetTransferURL() {
    const DeviceInfo& device = DeviceInfo::Get();
    // The list is positional: platform, device id, model. These are all text, so the compiler
    // wouldn't notice two of them changing places.
    return Send(AuthService::GetTransferURL, {"google", device.deviceId, device.model}, EntryPoint::Auth);
}
Sent<RegisterReply> ServerCalls::Register() {
    const DeviceInfo& device = DeviceInfo::Get();
    // The order differs from GetTransferURL: the country comes first and moves platform, device id
    // and model one place back. Keep it in step with the fields of the record.
    return Send(AuthService::Register, {device.country, "google", device.deviceId, device.model, ""}, EntryPoint::Auth);
}
Sent<LoginReply> ServerCalls::Login() {
    // Read anew for each login, so the call uses the account that is stored at this moment. An
    // account has to be stored before Login is called; nothing here waits for Register.
    const ConnectionUtility::Account account = ConnectionUtility::StoredAccount();
    // Fields are named here, so the text values can't be mixed up silently as in a positional
    // list. The system version comes from the same function as the X-Os-Version header, so body
    // and header agree, also when both fall back to "0".
    return Send(AuthService::Login,
                {.user_id = account.userId,
                 .secret = account.secret,
                 .device_name = DeviceInfo::Get().model,
                 .os_name = "android",
                 .os_version = RequestWriter::GetOSVersion()},
                EntryPoint::Auth);
}
// The package name fills the first field of the record. Callers don't pass it, so the list is
// requested for the running app.
Sent<GetShopItemListReply> ServerCalls::GetShopItemList() { return Send(ShopService::GetShopItemList, {DeviceInfo::Get().package}); }

// Calls without a parameter rely on the default record. The envelope still has one element in its
// params: a record without fields is written as [{}], not as an empty array.
Sent<GetAchievementListReply> ServerCalls::GetAchievementList() { return Send(AchievementService::GetAchievementList); }
// Like the other calls with a parameter, takes the record by value, so a caller can write a braced
// list in place of a named record and needn't keep anything alive afterwards.
Sent<GetAssetVersionReply> ServerCalls::GetAssetVersion(GetAssetVersionArgs args) { return Send(AssetService::GetAssetVersion, args); }
// Cache has a field for this reply, but calling the function doesn't fill it.
// GetBannerListFromCache returns the old object, or null, until the caller's side has assigned the
// new one. The same goes for the other calls whose reply has a field in Cache.
Sent<GetBannerListReply> ServerCalls::GetBannerList() { return Send(BannerService::GetBannerList); }
Sent<GetBlogListReply> ServerCalls::GetBlogList(GetBlogListArgs args) { return Send(BlogService::GetBlogList, args); }
Sent<LikeBlogReply> ServerCalls::LikeBlog(LikeBlogArgs args) { return Send(BlogService::LikeBlog, args); }
Sent<ReadBlogReply> ServerCalls::ReadBlog(ReadBlogArgs args) { return Send(BlogService::ReadBlog, args); }
Sent<GetCampaignListReply> ServerCalls::GetCampaignList() { return Send(CampaignService::GetCampaignList); }
// The answer is a new object. Changes made by UpdateCardListCache exist only in the object that
// was cached at that time, so a reply assigned later replaces them along with the old list.
Sent<GetCardListReply> ServerCalls::GetCardList() { return Send(CardService::GetCardList); }
Sent<GetAlbumListReply> ServerCalls::GetAlbumList() { return Send(CardService::GetAlbumList); }
// Calling this twice makes two separate casts, since each call encrypts a new body. To repeat a
// call whose answer was lost, use RequestWriter::SendAgain, which keeps the body and with it the
// random bytes that tell the server it's a repetition. This matters for each call here that spends
// or grants something.
Sent<CastCoinGashaReply> ServerCalls::CastCoinGasha(CastCoinGashaArgs args) { return Send(EventService::CastCoinGasha, args); }
Sent<FinishEventStoryReply> ServerCalls::FinishEventStory(FinishEventStoryArgs args) { return Send(EventService::FinishEventStory, args); }
Sent<GetCoinGashaReply> ServerCalls::GetCoinGasha(GetCoinGashaArgs args) { return Send(EventService::GetCoinGasha, args); }
Sent<GetCoinGashaHistoryReply> ServerCalls::GetCoinGashaHistory(GetCoinGashaHistoryArgs args) {
    return Send(EventService::GetCoinGashaHistory, args);
}
Sent<GetCoinGashaRewardListReply> ServerCalls::GetCoinGashaRewardList(GetCoinGashaRewardListArgs args) {
    return Send(EventService::GetCoinGashaRewardList, args);
}
Sent<GetEventListReply> ServerCalls::GetEventList() { return Send(EventService::GetEventList); }
Sent<GetEventLiveInfoReply> ServerCalls::GetEventLiveInfo() { return Send(EventService::GetEventLiveInfo); }
Sent<GetEventMacaroonReply> ServerCalls::GetEventMacaroon() { return Send(EventService::GetEventMacaroon); }
Sent<GetEventPointReply> ServerCalls::GetEventPoint() { return Send(EventService::GetEventPoint); }
// This reply has its place in FreeCache, not in Cache, so ClearFreeCache drops it and it must be
// fetched again after a return to the title.
Sent<GetEventRankingRewardListReply> ServerCalls::GetEventRankingRewardList() { return Send(EventService::GetEventRankingRewardList); }
Sent<GetEventScheduleListReply> ServerCalls::GetEventScheduleList() { return Send(EventService::GetEventScheduleList); }
Sent<GetEventStoryListReply> ServerCalls::GetEventStoryList() { return Send(EventService::GetEventStoryList); }
Sent<GetEventTourReply> ServerCalls::GetEventTour() { return Send(EventService::GetEventTour); }
Sent<PrepareEventTourReply> ServerCalls::PrepareEventTour(PrepareEventTourArgs args) { return Send(EventService::PrepareEventTour, args); }
// Sends whenever it is called. FreeCache::dailyPresentEvent records for which event the presents
// have been fetched, and comparing it is the caller's part, as is keeping the reply in
// FreeCache::presents.
Sent<ExecuteEventLoginBonusReply> ServerCalls::ExecuteEventLoginBonus(ExecuteEventLoginBonusArgs args) {
    return Send(EventLoginBonusService::ExecuteEventLoginBonus, args);
}
// The four event types have a service, an argument record and a reply each, so a caller must know
// the type of the event before it can choose the function. FreeCache has places for the replies of
// types 3 and 4 only.
Sent<GetEventType1Reply> ServerCalls::GetEventType1(GetEventType1Args args) { return Send(EventType1Service::GetEventType1, args); }
Sent<GetEventType2Reply> ServerCalls::GetEventType2(GetEventType2Args args) { return Send(EventType2Service::GetEventType2, args); }
Sent<GetEventType3Reply> ServerCalls::GetEventType3(GetEventType3Args args) { return Send(EventType3Service::GetEventType3, args); }
Sent<GetEventType4Reply> ServerCalls::GetEventType4(GetEventType4Args args) { return Send(EventType4Service::GetEventType4, args); }
Sent<AcceptFriendReply> ServerCalls::AcceptFriend(AcceptFriendArgs args) { return Send(FriendService::AcceptFriend, args); }
Sent<GetCommentListReply> ServerCalls::GetCommentList() { return Send(FriendService::GetCommentList); }
Sent<GetFlowerStandCountReply> ServerCalls::GetFlowerStandCount() { return Send(FriendService::GetFlowerStandCount); }
Sent<GetFlowerStandListReply> ServerCalls::GetFlowerStandList(GetFlowerStandListArgs args) { return Send(FriendService::GetFlowerStandList, args); }
Sent<GetFriendListReply> ServerCalls::GetFriendList(GetFriendListArgs args) { return Send(FriendService::GetFriendList, args); }
Sent<GetRecommendUserListReply> ServerCalls::GetRecommendUserList() { return Send(FriendService::GetRecommendUserList); }
Sent<RemoveFriendReply> ServerCalls::RemoveFriend(RemoveFriendArgs args) { return Send(FriendService::RemoveFriend, args); }
Sent<RequestFriendReply> ServerCalls::RequestFriend(RequestFriendArgs args) { return Send(FriendService::RequestFriend, args); }
Sent<SendCommentReply> ServerCalls::SendComment(SendCommentArgs args) { return Send(FriendService::SendComment, args); }
Sent<SendFlowerStandReply> ServerCalls::SendFlowerStand(SendFlowerStandArgs args) { return Send(FriendService::SendFlowerStand, args); }
Sent<GetGalleryReply> ServerCalls::GetGallery() { return Send(GalleryService::GetGallery); }
// Always sent to the configured server: the address that an earlier reply named may no longer exist.
Sent<GetVersionReply> ServerCalls::GetVersion() {
    // Has to come before Send, which puts the address into the request at once; a later change
    // wouldn't reach this call. The address stays set afterwards, so the calls that follow also go
    // to the configured server until it is set again.
    API::SetGameServerUrl(Settings::Text("ServerRoot"));
    // The empty braces stand for the default record and are written out only because the entry
    // point is the third parameter.
    return Send(GameService::GetVersion, {}, EntryPoint::Auth);
}
Sent<GetItemDaysReply> ServerCalls::GetItemDays() { return Send(GameSettingService::GetItemDays); }
Sent<GetSettingReply> ServerCalls::GetSetting() { return Send(GameSettingService::GetSetting); }
// CastGasha, CastGashaTicket and UseSelectionTicket differ in their arguments but share
// CastGashaReply, so one piece of code can handle the result of all three. A field added for one
// of them shows up for the others too.
Sent<CastGashaReply> ServerCalls::CastGasha(CastGashaArgs args) { return Send(GashaService::CastGasha, args); }
Sent<CastGashaReply> ServerCalls::CastGashaTicket(CastGashaTicketArgs args) { return Send(GashaService::CastGashaTicket, args); }
Sent<GetGashaReply> ServerCalls::GetGasha(GetGashaArgs args) { return Send(GashaService::GetGasha, args); }
Sent<GetGashaCardHistoryReply> ServerCalls::GetGashaCardHistory(GetGashaCardHistoryArgs args) {
    return Send(GashaService::GetGashaCardHistory, args);
}
Sent<GetGashaListReply> ServerCalls::GetGashaList() { return Send(GashaService::GetGashaList); }
// Belongs to GashaMedalService, not to GashaService like the calls above. The medal reply has a
// field in Cache, the medal history has none.
Sent<GetGashaMedalReply> ServerCalls::GetGashaMedal() { return Send(GashaMedalService::GetGashaMedal); }
Sent<GetGashaMedalHistoryReply> ServerCalls::GetGashaMedalHistory() { return Send(GashaMedalService::GetGashaMedalHistory); }
// The entry point belongs to the single call, not to its service: the other two calls of
// VarniskService go to Rpc. CreateRequest adds the Authorization header here as well, with
// whatever token is stored at the time.
Sent<AppBootReply> ServerCalls::AppBoot() { return Send(VarniskService::AppBoot, {}, EntryPoint::Auth); }
Sent<CompletePerformanceReply> ServerCalls::CompletePerformance(CompletePerformanceArgs args) {
    return Send(VarniskService::CompletePerformance, args);
}
Sent<TouchReactionReply> ServerCalls::TouchReaction(TouchReactionArgs args) { return Send(VarniskService::TouchReaction, args); }
// The reply carries two lists that ReplyCache changes separately: idol_list through
// UpdateIdolListCache and memorial_list through UpdateMemorialListCache. Assigning a new reply
// replaces both.
Sent<GetIdolListReply> ServerCalls::GetIdolList() { return Send(IdolService::GetIdolList); }
Sent<CheckNGWordReply> ServerCalls::CheckNGWord(CheckNGWordArgs args) { return Send(InspectService::CheckNGWord, args); }
Sent<GetItemListReply> ServerCalls::GetItemList() { return Send(ItemService::GetItemList); }
// Leaves the cached item list as it was. Changed items have to be handed to UpdateItemListCache,
// which finds them by mst_item_id.
Sent<UseItemReply> ServerCalls::UseItem(UseItemArgs args) { return Send(ItemService::UseItem, args); }
Sent<GetJewelReply> ServerCalls::GetJewel() { return Send(JewelService::GetJewel); }
Sent<CancelJobReply> ServerCalls::CancelJob() { return Send(JobService::CancelJob); }
Sent<GetJobReply> ServerCalls::GetJob(GetJobArgs args) { return Send(JobService::GetJob, args); }
// ReplyCache has no function that merges changes into the job list. After StartJob, FinishJob or
// CancelJob the cached reply therefore stays as it was until it is replaced or edited by the
// caller.
Sent<GetJobListReply> ServerCalls::GetJobList() { return Send(JobService::GetJobList); }
Sent<StartJobReply> ServerCalls::StartJob(StartJobArgs args) { return Send(JobService::StartJob, args); }
Sent<FinishJobReply> ServerCalls::FinishJob(FinishJobArgs args) { return Send(JobService::FinishJob, args); }
Sent<GetLastUpdateDateListReply> ServerCalls::GetLastUpdateDateList() { return Send(LastUpdateDateService::GetLastUpdateDateList); }
Sent<AwakeLessonReply> ServerCalls::AwakeLesson(AwakeLessonArgs args) { return Send(LessonService::AwakeLesson, args); }
Sent<NormalLessonReply> ServerCalls::NormalLesson(NormalLessonArgs args) { return Send(LessonService::NormalLesson, args); }
Sent<MasterLessonReply> ServerCalls::MasterLesson(MasterLessonArgs args) { return Send(LessonService::MasterLesson, args); }
Sent<BreakRehearsalReply> ServerCalls::BreakRehearsal(BreakRehearsalArgs args) { return Send(LiveService::BreakRehearsal, args); }
Sent<BreakSongReply> ServerCalls::BreakSong(BreakSongArgs args) { return Send(LiveService::BreakSong, args); }
Sent<ContinueSongReply> ServerCalls::ContinueSong(ContinueSongArgs args) { return Send(LiveService::ContinueSong, args); }
Sent<FinishRehearsalReply> ServerCalls::FinishRehearsal(FinishRehearsalArgs args) { return Send(LiveService::FinishRehearsal, args); }
// No function here remembers an earlier one. Whatever the server needs to connect a finish, break
// or continue with its StartSong has to be in args, and calling them in the right order is the
// caller's duty. The same holds for the rehearsal calls.
Sent<FinishSongReply> ServerCalls::FinishSong(FinishSongArgs args) { return Send(LiveService::FinishSong, args); }
Sent<GetGuestListReply> ServerCalls::GetGuestList() { return Send(LiveService::GetGuestList); }
Sent<GetRandomGuestListReply> ServerCalls::GetRandomGuestList() { return Send(LiveService::GetRandomGuestList); }
Sent<StartRehearsalReply> ServerCalls::StartRehearsal(StartRehearsalArgs args) { return Send(LiveService::StartRehearsal, args); }
Sent<StartSongReply> ServerCalls::StartSong(StartSongArgs args) { return Send(LiveService::StartSong, args); }
Sent<AcceptJoinLoungeReply> ServerCalls::AcceptJoinLounge(AcceptJoinLoungeArgs args) { return Send(LoungeService::AcceptJoinLounge, args); }
Sent<AcceptLoungeInvitationReply> ServerCalls::AcceptLoungeInvitation(AcceptLoungeInvitationArgs args) {
    return Send(LoungeService::AcceptLoungeInvitation, args);
}
Sent<AssignLoungeMasterReply> ServerCalls::AssignLoungeMaster(AssignLoungeMasterArgs args) { return Send(LoungeService::AssignLoungeMaster, args); }
Sent<CreateLoungeReply> ServerCalls::CreateLounge(CreateLoungeArgs args) { return Send(LoungeService::CreateLounge, args); }
// The caller can't name a lounge here. What tells one player's request from another's are the
// headers that CreateRequest adds, such as the login token. The same goes for LeaveLounge,
// GetSelfLounge and InheritLoungeMaster.
Sent<DeleteLoungeReply> ServerCalls::DeleteLounge() { return Send(LoungeService::DeleteLounge); }
Sent<GetLoungeReply> ServerCalls::GetLounge(GetLoungeArgs args) { return Send(LoungeService::GetLounge, args); }
Sent<GetLoungeChatListReply> ServerCalls::GetLoungeChatList(GetLoungeChatListArgs args) { return Send(LoungeService::GetLoungeChatList, args); }
Sent<GetLoungeListReply> ServerCalls::GetLoungeList(GetLoungeListArgs args) { return Send(LoungeService::GetLoungeList, args); }
Sent<GetLoungeUserListReply> ServerCalls::GetLoungeUserList(GetLoungeUserListArgs args) { return Send(LoungeService::GetLoungeUserList, args); }
Sent<GetSelfLoungeReply> ServerCalls::GetSelfLounge() { return Send(LoungeService::GetSelfLounge); }
Sent<InheritLoungeMasterReply> ServerCalls::InheritLoungeMaster() { return Send(LoungeService::InheritLoungeMaster); }
Sent<InviteLoungeReply> ServerCalls::InviteLounge(InviteLoungeArgs args) { return Send(LoungeService::InviteLounge, args); }
Sent<JoinLoungeReply> ServerCalls::JoinLounge(JoinLoungeArgs args) { return Send(LoungeService::JoinLounge, args); }
Sent<KickLoungeUserReply> ServerCalls::KickLoungeUser(KickLoungeUserArgs args) { return Send(LoungeService::KickLoungeUser, args); }
Sent<LeaveLoungeReply> ServerCalls::LeaveLounge() { return Send(LoungeService::LeaveLounge); }
Sent<SendLoungeChatReply> ServerCalls::SendLoungeChat(SendLoungeChatArgs args) { return Send(LoungeService::SendLoungeChat, args); }
Sent<SetLoungeInfoReply> ServerCalls::SetLoungeInfo(SetLoungeInfoArgs args) { return Send(LoungeService::SetLoungeInfo, args); }
// Not to be confused with ExecuteEventLoginBonus, which has its own service and reply; only the
// event's reply has a place in FreeCache.
Sent<ExecuteLoginBonusReply> ServerCalls::ExecuteLoginBonus(ExecuteLoginBonusArgs args) { return Send(LoginBonusService::ExecuteLoginBonus, args); }
Sent<GetMailListReply> ServerCalls::GetMailList(GetMailListArgs args) { return Send(MailService::GetMailList, args); }
Sent<ReadMailReply> ServerCalls::ReadMail(ReadMailArgs args) { return Send(MailService::ReadMail, args); }
Sent<ResponseMailReply> ServerCalls::ResponseMail(ResponseMailArgs args) { return Send(MailService::ResponseMail, args); }
Sent<FinishPanelMissionReply> ServerCalls::FinishPanelMission() { return Send(MissionService::FinishPanelMission); }
// The missions lie in schedules, one mission_list in each. UpdateMissionListCache later touches
// the first daily schedule only, so changes to other missions become visible in the cache by
// assigning a new reply.
Sent<GetMissionListReply> ServerCalls::GetMissionList() { return Send(MissionService::GetMissionList); }
Sent<GetNaviListReply> ServerCalls::GetNaviList() { return Send(NaviService::GetNaviList); }
Sent<GetMapLevelReply> ServerCalls::GetMapLevel() { return Send(OfferService::GetMapLevel); }
// Names its own reply type and leaves Cache::getMapLevelReply untouched, so GetMapLevelFromCache
// still returns the earlier reply after this call.
Sent<UpdateMapLevelReply> ServerCalls::UpdateMapLevel() { return Send(OfferService::UpdateMapLevel); }
// The records of the three payment calls carry the prefix Payment, the functions don't. Nothing
// here enforces an order among them.
Sent<PaymentPrepareReceiptReply> ServerCalls::PrepareReceipt(PaymentPrepareReceiptArgs args) { return Send(PaymentService::PrepareReceipt, args); }
Sent<PaymentResultReceiptReply> ServerCalls::ResultReceipt(PaymentResultReceiptArgs args) { return Send(PaymentService::ResultReceipt, args); }
// Sent through Rpc, so its body can be stored and sent again by RequestWriter::SendAgain, even
// after a restart. Calling this function anew would make a different body, which the server can't
// recognise as a repetition.
Sent<PaymentVerifyReceiptReply> ServerCalls::VerifyReceipt(PaymentVerifyReceiptArgs args) { return Send(PaymentService::VerifyReceipt, args); }
Sent<GetPresentHistoryReply> ServerCalls::GetPresentHistory(GetPresentHistoryArgs args) { return Send(PresentService::GetPresentHistory, args); }
Sent<GetPresentListReply> ServerCalls::GetPresentList(GetPresentListArgs args) { return Send(PresentService::GetPresentList, args); }
// Doesn't reset FreeCache::hasEventRewards; that flag is left to the code that tells the player.
Sent<ReceivePresentReply> ServerCalls::ReceivePresent(ReceivePresentArgs args) { return Send(PresentService::ReceivePresent, args); }
Sent<GetMyRankingReply> ServerCalls::GetMyRanking(GetMyRankingArgs args) { return Send(RankingService::GetMyRanking, args); }
Sent<GetRankingReply> ServerCalls::GetRanking(GetRankingArgs args) { return Send(RankingService::GetRanking, args); }
Sent<BuyTicketReply> ServerCalls::BuyTicket(BuyTicketArgs args) { return Send(SelectionTicketService::BuyTicket, args); }
Sent<GetSalesTicketPriceListReply> ServerCalls::GetSalesTicketPriceList() { return Send(SelectionTicketService::GetSalesTicketPriceList); }
Sent<GetSelectionTicketListReply> ServerCalls::GetSelectionTicketList() { return Send(SelectionTicketService::GetSelectionTicketList); }
// Lives in SelectionTicketService with BuyTicket, yet answers with the reply of a gasha cast.
Sent<CastGashaReply> ServerCalls::UseSelectionTicket(UseSelectionTicketArgs args) { return Send(SelectionTicketService::UseSelectionTicket, args); }
// The bought song isn't entered in the cached list here. UpdateSongListCache does that: it
// replaces the record with the same mst_song_id or appends it, and its version for a single song
// ignores ids of 0 or less.
Sent<BuySongReply> ServerCalls::BuySong(BuySongArgs args) { return Send(SongService::BuySong, args); }
Sent<GetCourseReply> ServerCalls::GetCourse(GetCourseArgs args) { return Send(SongService::GetCourse, args); }
Sent<GetSalesSongListReply> ServerCalls::GetSalesSongList() { return Send(SongService::GetSalesSongList); }
Sent<GetSongListReply> ServerCalls::GetSongList() { return Send(SongService::GetSongList); }
Sent<FinishCostumeAdvReply> ServerCalls::FinishCostumeAdv(FinishCostumeAdvArgs args) { return Send(StoryService::FinishCostumeAdv, args); }
Sent<FinishEpisodeReply> ServerCalls::FinishEpisode(FinishEpisodeArgs args) { return Send(StoryService::FinishEpisode, args); }
Sent<FinishMainStoryReply> ServerCalls::FinishMainStory(FinishMainStoryArgs args) { return Send(StoryService::FinishMainStory, args); }
Sent<FinishMemorialReply> ServerCalls::FinishMemorial(FinishMemorialArgs args) { return Send(StoryService::FinishMemorial, args); }
Sent<FinishSpecialStoryReply> ServerCalls::FinishSpecialStory(FinishSpecialStoryArgs args) { return Send(StoryService::FinishSpecialStory, args); }
// Easily mixed up with GetSpecialStoryList below. They are separate methods with separate replies,
// and only the reply of GetSpecialStoryList has a field in Cache.
Sent<GetSpecialListReply> ServerCalls::GetSpecialList() { return Send(StoryService::GetSpecialList); }
Sent<GetSpecialStoryListReply> ServerCalls::GetSpecialStoryList() { return Send(StoryService::GetSpecialStoryList); }
Sent<GetStoryListReply> ServerCalls::GetStoryList() { return Send(StoryService::GetStoryList); }
Sent<GetTopicsListReply> ServerCalls::GetTopicsList() { return Send(StoryService::GetTopicsList); }
Sent<FinishContactReply> ServerCalls::FinishContact(FinishContactArgs args) { return Send(LumethService::FinishContact, args); }
Sent<GetLumethReply> ServerCalls::GetLumeth() { return Send(LumethService::GetLumeth); }
Sent<FinishTutorialReply> ServerCalls::FinishTutorial(FinishTutorialArgs args) { return Send(TutorialService::FinishTutorial, args); }
Sent<SetTutorialProgressReply> ServerCalls::SetTutorialProgress(SetTutorialProgressArgs args) {
    return Send(TutorialService::SetTutorialProgress, args);
}
Sent<GetUnitListReply> ServerCalls::GetUnitList() { return Send(UnitService::GetUnitList); }
Sent<SetUnitReply> ServerCalls::SetUnit(SetUnitArgs args) { return Send(UnitService::SetUnit, args); }
Sent<GetConnectURLReply> ServerCalls::GetConnectURL() { return Send(UserService::GetConnectURL); }
// Reading and removing invitations belongs to UserService, while sending and accepting them
// belongs to LoungeService. The service is part of the method name, which goes into both the
// address and the envelope, so the wrong constant would ask for another method.
Sent<GetLoungeInvitationListReply> ServerCalls::GetLoungeInvitationList(GetLoungeInvitationListArgs args) {
    return Send(UserService::GetLoungeInvitationList, args);
}
Sent<GetPendingDataReply> ServerCalls::GetPendingData() { return Send(UserService::GetPendingData); }
Sent<GetProducerRankListReply> ServerCalls::GetProducerRankList() { return Send(UserService::GetProducerRankList); }
Sent<GetProfileReply> ServerCalls::GetProfile(GetProfileArgs args) { return Send(UserService::GetProfile, args); }
// The list has one time for each kind as far as the cache is concerned: UpdateRecordTimeToCache
// looks for the first record of a kind and overwrites its time.
Sent<GetRecordTimeListReply> ServerCalls::GetRecordTimeList() { return Send(UserService::GetRecordTimeList); }
// A full example: the address is the Rpc address followed by /UserService.GetSelf, and the body is
// the encrypted form of an envelope with that method, one empty record and an empty id. The id can
// stay the same for all calls, because each answer belongs to its own request handle.
Sent<GetSelfReply> ServerCalls::GetSelf() { return Send(UserService::GetSelf); }
Sent<GetSelfProfileReply> ServerCalls::GetSelfProfile() { return Send(UserService::GetSelfProfile); }
Sent<RecoverVitalityByItemReply> ServerCalls::RecoverVitalityByItem(RecoverVitalityByItemArgs args) {
    return Send(UserService::RecoverVitalityByItem, args);
}
// Tells the server only. For the screens to see the new time without fetching the list, the caller
// also has to pass it to UpdateRecordTimeToCache.
Sent<RecordTimeReply> ServerCalls::RecordTime(RecordTimeArgs args) { return Send(UserService::RecordTime, args); }
// Takes no arguments, unlike RecoverVitalityByItem, so the caller can't state an amount. The
// cached jewel and self replies aren't changed by either call.
Sent<RecoverVitalityByJewelReply> ServerCalls::RecoverVitalityByJewel() { return Send(UserService::RecoverVitalityByJewel); }
Sent<RemoveLoungeInvitationReply> ServerCalls::RemoveLoungeInvitation(RemoveLoungeInvitationArgs args) {
    return Send(UserService::RemoveLoungeInvitation, args);
}
// Cache has no field for the profile, so there is no stored copy to renew after this call;
// GetSelfProfile asks the server each time.
Sent<SetSelfProfileReply> ServerCalls::SetSelfProfile(SetSelfProfileArgs args) { return Send(UserService::SetSelfProfile, args); }

}  // namespace Ovra::Connection
