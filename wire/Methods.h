// The calls of the server: name, arguments and reply.
// To add a call, write its two records in a header of this folder, their fields in the header's .cpp file, their names in Names.h, a CALL
// here and a function in net/ServerCalls.h. If the call changes cached replies, list it in net/CallEffects.cpp. Names of calls that only
// read must begin with "Get" or "Check", other names must not. The stand-in server sends an empty reply until standin/calls has an answer.
#pragma once
#include <string_view>

#include "wire/Names.h"

namespace Ovra::Connection::Method {

// The dot ties the test to the start of the call's own name, so a service's name can't match.
// "UserService.GetSelf" and "InspectService.CheckNGWord" give true, "UserService.SetSelfProfile"
// gives false. Case counts, and a name without its service and dot gives false.
// "BlogService.ReadBlog" also gives false: the rule knows two prefixes, and "Read" isn't one of
// them.
constexpr bool IsReadOnly(std::string_view method) { return method.find(".Get") != method.npos || method.find(".Check") != method.npos; }

// Ties a call's name to its record types. An object stores just the name; Args and Reply are part
// of its type, so a function template can deduce both from the call it is given and a wrong
// pairing fails to compile. Nothing here needs the size or members of the records, which is why
// the forward declarations in wire/Names.h are enough.
template <class Args, class Reply>
struct Call {
    const char* name;
    // The conversion is implicit, so a Call can be passed directly to IsReadOnly. The view points
    // at the name's characters and copies nothing; the names here are string literals, which last
    // as long as the program.
    constexpr operator std::string_view() const { return name; }
};
// "BlogService.ReadBlog" takes ReadBlogArgs and returns ReadBlogReply.
#define CALL(service, method) static constexpr Call<method##Args, method##Reply> method{#service "." #method};

// The service is written twice because the macro can't see the struct around it. The struct's name
// is what C++ code uses, while the macro's first argument goes into the string, so the two must be
// kept equal.
struct AuthService {
    CALL(AuthService, GetTransferURL)
    CALL(AuthService, Register)
    CALL(AuthService, Login)
};
struct AchievementService {
    CALL(AchievementService, GetAchievementList)
};
struct AssetService {
    CALL(AssetService, GetAssetVersion)
};
struct BannerService {
    CALL(BannerService, GetBannerList)
};
struct BlogService {
    CALL(BlogService, GetBlogList)
    CALL(BlogService, LikeBlog)
    CALL(BlogService, ReadBlog)
};
struct CampaignService {
    CALL(CampaignService, GetCampaignList)
};
struct CardService {
    CALL(CardService, GetCardList)
    CALL(CardService, GetAlbumList)
};
struct EventService {
    // Three calls here count as changing something: CastCoinGasha, FinishEventStory and
    // PrepareEventTour. The others begin with "Get".
    CALL(EventService, CastCoinGasha)
    CALL(EventService, FinishEventStory)
    CALL(EventService, GetCoinGasha)
    CALL(EventService, GetCoinGashaHistory)
    CALL(EventService, GetCoinGashaRewardList)
    CALL(EventService, GetEventList)
    CALL(EventService, GetEventLiveInfo)
    CALL(EventService, GetEventMacaroon)
    CALL(EventService, GetEventPoint)
    CALL(EventService, GetEventRankingRewardList)
    CALL(EventService, GetEventScheduleList)
    CALL(EventService, GetEventStoryList)
    CALL(EventService, GetEventTour)
    CALL(EventService, PrepareEventTour)
};
struct EventLoginBonusService {
    // "Execute" isn't a reading prefix, so this call and ExecuteLoginBonus count as changing
    // something.
    CALL(EventLoginBonusService, ExecuteEventLoginBonus)
};
struct EventType1Service {
    CALL(EventType1Service, GetEventType1)
};
struct EventType2Service {
    CALL(EventType2Service, GetEventType2)
};
struct EventType3Service {
    CALL(EventType3Service, GetEventType3)
};
struct EventType4Service {
    CALL(EventType4Service, GetEventType4)
};
struct FriendService {
    CALL(FriendService, AcceptFriend)
    CALL(FriendService, GetCommentList)
    CALL(FriendService, GetFlowerStandCount)
    CALL(FriendService, GetFlowerStandList)
    CALL(FriendService, GetFriendList)
    CALL(FriendService, GetRecommendUserList)
    CALL(FriendService, RemoveFriend)
    CALL(FriendService, RequestFriend)
    CALL(FriendService, SendComment)
    CALL(FriendService, SendFlowerStand)
};
struct GalleryService {
    CALL(GalleryService, GetGallery)
};
struct GameService {
    CALL(GameService, GetVersion)
};
struct GameSettingService {
    CALL(GameSettingService, GetItemDays)
    CALL(GameSettingService, GetSetting)
};
struct GashaService {
    // CastGashaTicket below is written out because it returns the same CastGashaReply as
    // CastGasha. CALL would look for a CastGashaTicketReply, which wire/Names.h doesn't declare.
    CALL(GashaService, CastGasha)
    static constexpr Call<CastGashaTicketArgs, CastGashaReply> CastGashaTicket{"GashaService.CastGashaTicket"};
    CALL(GashaService, GetGasha)
    CALL(GashaService, GetGashaCardHistory)
    CALL(GashaService, GetGashaList)
};
struct GashaMedalService {
    CALL(GashaMedalService, GetGashaMedal)
    CALL(GashaMedalService, GetGashaMedalHistory)
};
struct VarniskService {
    CALL(VarniskService, AppBoot)
    CALL(VarniskService, CompletePerformance)
    CALL(VarniskService, TouchReaction)
};
struct IdolService {
    CALL(IdolService, GetIdolList)
};
struct InspectService {
    // The one call that is read-only through the "Check" prefix.
    CALL(InspectService, CheckNGWord)
};
struct ItemService {
    CALL(ItemService, GetItemList)
    CALL(ItemService, UseItem)
};
struct JewelService {
    CALL(JewelService, GetJewel)
};
struct JobService {
    CALL(JobService, CancelJob)
    CALL(JobService, GetJob)
    CALL(JobService, GetJobList)
    CALL(JobService, StartJob)
    CALL(JobService, FinishJob)
};
struct LastUpdateDateService {
    CALL(LastUpdateDateService, GetLastUpdateDateList)
};
struct LessonService {
    CALL(LessonService, AwakeLesson)
    CALL(LessonService, NormalLesson)
    CALL(LessonService, MasterLesson)
};
struct LiveService {
    // Songs and rehearsals each have Start, Break and Finish, and songs also have Continue. The
    // call that reports an unfinished live is GetPendingData in UserService.
    CALL(LiveService, BreakRehearsal)
    CALL(LiveService, BreakSong)
    CALL(LiveService, ContinueSong)
    CALL(LiveService, FinishRehearsal)
    CALL(LiveService, FinishSong)
    CALL(LiveService, GetGuestList)
    CALL(LiveService, GetRandomGuestList)
    CALL(LiveService, StartRehearsal)
    CALL(LiveService, StartSong)
};
struct LoungeService {
    CALL(LoungeService, AcceptJoinLounge)
    CALL(LoungeService, AcceptLoungeInvitation)
    CALL(LoungeService, AssignLoungeMaster)
    CALL(LoungeService, CreateLounge)
    CALL(LoungeService, DeleteLounge)
    CALL(LoungeService, GetLounge)
    CALL(LoungeService, GetLoungeChatList)
    CALL(LoungeService, GetLoungeList)
    CALL(LoungeService, GetLoungeUserList)
    CALL(LoungeService, GetSelfLounge)
    CALL(LoungeService, InheritLoungeMaster)
    CALL(LoungeService, InviteLounge)
    CALL(LoungeService, JoinLounge)
    CALL(LoungeService, KickLoungeUser)
    CALL(LoungeService, LeaveLounge)
    CALL(LoungeService, SendLoungeChat)
    CALL(LoungeService, SetLoungeInfo)
};
struct LoginBonusService {
    CALL(LoginBonusService, ExecuteLoginBonus)
};
struct MailService {
    // ReadMail isn't read-only for IsReadOnly, just like ReadBlog.
    CALL(MailService, GetMailList)
    CALL(MailService, ReadMail)
    CALL(MailService, ResponseMail)
};
struct MissionService {
    CALL(MissionService, FinishPanelMission)
    CALL(MissionService, GetMissionList)
};
struct NaviService {
    CALL(NaviService, GetNaviList)
};
struct OfferService {
    CALL(OfferService, GetMapLevel)
    CALL(OfferService, UpdateMapLevel)
};
struct PaymentService {
    // These three are written out because their records begin with "Payment" and the calls don't:
    // CALL would turn PrepareReceipt into PrepareReceiptArgs, but the record is
    // PaymentPrepareReceiptArgs.
    static constexpr Call<PaymentPrepareReceiptArgs, PaymentPrepareReceiptReply> PrepareReceipt{"PaymentService.PrepareReceipt"};
    static constexpr Call<PaymentResultReceiptArgs, PaymentResultReceiptReply> ResultReceipt{"PaymentService.ResultReceipt"};
    static constexpr Call<PaymentVerifyReceiptArgs, PaymentVerifyReceiptReply> VerifyReceipt{"PaymentService.VerifyReceipt"};
};
struct PresentService {
    CALL(PresentService, GetPresentHistory)
    CALL(PresentService, GetPresentList)
    CALL(PresentService, ReceivePresent)
};
struct RankingService {
    CALL(RankingService, GetMyRanking)
    CALL(RankingService, GetRanking)
};
struct SelectionTicketService {
    // UseSelectionTicket below returns CastGashaReply, as the two Cast calls of GashaService do,
    // so it can't use CALL either.
    CALL(SelectionTicketService, BuyTicket)
    CALL(SelectionTicketService, GetSalesTicketPriceList)
    CALL(SelectionTicketService, GetSelectionTicketList)
    static constexpr Call<UseSelectionTicketArgs, CastGashaReply> UseSelectionTicket{"SelectionTicketService.UseSelectionTicket"};
};
struct ShopService {
    CALL(ShopService, GetShopItemList)
};
struct SongService {
    CALL(SongService, BuySong)
    CALL(SongService, GetCourse)
    CALL(SongService, GetSalesSongList)
    CALL(SongService, GetSongList)
};
struct StoryService {
    CALL(StoryService, FinishCostumeAdv)
    CALL(StoryService, FinishEpisode)
    CALL(StoryService, FinishMainStory)
    CALL(StoryService, FinishMemorial)
    CALL(StoryService, FinishSpecialStory)
    CALL(StoryService, GetSpecialList)
    CALL(StoryService, GetSpecialStoryList)
    CALL(StoryService, GetStoryList)
    CALL(StoryService, GetTopicsList)
};
struct LumethService {
    CALL(LumethService, FinishContact)
    CALL(LumethService, GetLumeth)
};
struct TutorialService {
    CALL(TutorialService, FinishTutorial)
    CALL(TutorialService, SetTutorialProgress)
};
struct UnitService {
    CALL(UnitService, GetUnitList)
    CALL(UnitService, SetUnit)
};
struct UserService {
    // The records of these calls are spread over three headers: most are in wire/Account.h, those
    // for profiles and lounge invitations in wire/Social.h, and those of GetPendingData in
    // wire/Lives.h. RecordTime counts as a change, while GetRecordTimeList is read-only.
    CALL(UserService, GetConnectURL)
    CALL(UserService, GetLoungeInvitationList)
    CALL(UserService, GetPendingData)
    CALL(UserService, GetProducerRankList)
    CALL(UserService, GetProfile)
    CALL(UserService, GetRecordTimeList)
    CALL(UserService, GetSelf)
    CALL(UserService, GetSelfProfile)
    CALL(UserService, RecoverVitalityByItem)
    CALL(UserService, RecordTime)
    CALL(UserService, RecoverVitalityByJewel)
    CALL(UserService, RemoveLoungeInvitation)
    CALL(UserService, SetSelfProfile)
};

#undef CALL

}  // namespace Ovra::Connection::Method
