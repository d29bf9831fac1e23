// The names of the server's calls.
#pragma once
#include <string_view>

namespace Ovra::Connection::Method {

// Whether a call changes nothing on the server.
constexpr bool IsQuestion(std::string_view method) { return method.find(".Get") != method.npos; }

struct AuthService {
    static constexpr char GetTransferURL[] = "AuthService.GetTransferURL", Register[] = "AuthService.Register",
        Login[] = "AuthService.Login";
};
struct AchievementService {
    static constexpr char GetAchievementList[] = "AchievementService.GetAchievementList";
};
struct AssetService {
    static constexpr char GetAssetVersion[] = "AssetService.GetAssetVersion";
};
struct BannerService {
    static constexpr char GetBannerList[] = "BannerService.GetBannerList";
};
struct BlogService {
    static constexpr char GetBlogList[] = "BlogService.GetBlogList", LikeBlog[] = "BlogService.LikeBlog",
        ReadBlog[] = "BlogService.ReadBlog";
};
struct CampaignService {
    static constexpr char GetCampaignList[] = "CampaignService.GetCampaignList";
};
struct CardService {
    static constexpr char GetCardList[] = "CardService.GetCardList", GetAlbumList[] = "CardService.GetAlbumList";
};
struct CostumeService {
    static constexpr char GetCostumeList[] = "CostumeService.GetCostumeList", SetCostume[] = "CostumeService.SetCostume";
};
struct EventService {
    static constexpr char CastCoinGasha[] = "EventService.CastCoinGasha", FinishEventStory[] = "EventService.FinishEventStory",
        GetCoinGasha[] = "EventService.GetCoinGasha", GetCoinGashaHistory[] = "EventService.GetCoinGashaHistory",
        GetCoinGashaRewardList[] = "EventService.GetCoinGashaRewardList", GetEventList[] = "EventService.GetEventList",
        GetEventLiveInfo[] = "EventService.GetEventLiveInfo", GetEventMacaroon[] = "EventService.GetEventMacaroon",
        GetEventPoint[] = "EventService.GetEventPoint", GetEventRankingRewardList[] = "EventService.GetEventRankingRewardList",
        GetEventScheduleList[] = "EventService.GetEventScheduleList", GetEventStoryList[] = "EventService.GetEventStoryList",
        GetEventTour[] = "EventService.GetEventTour", PrepareEventTour[] = "EventService.PrepareEventTour";
};
struct EventLoginBonusService {
    static constexpr char ExecuteEventLoginBonus[] = "EventLoginBonusService.ExecuteEventLoginBonus";
};
struct EventType1Service {
    static constexpr char GetEventType1[] = "EventType1Service.GetEventType1";
};
struct EventType2Service {
    static constexpr char GetEventType2[] = "EventType2Service.GetEventType2";
};
struct EventType3Service {
    static constexpr char GetEventType3[] = "EventType3Service.GetEventType3";
};
struct EventType4Service {
    static constexpr char GetEventType4[] = "EventType4Service.GetEventType4";
};
struct FriendService {
    static constexpr char AcceptFriend[] = "FriendService.AcceptFriend", GetCommentList[] = "FriendService.GetCommentList",
        GetFlowerStandCount[] = "FriendService.GetFlowerStandCount", GetFlowerStandList[] = "FriendService.GetFlowerStandList",
        GetFriendList[] = "FriendService.GetFriendList", GetRecommendUserList[] = "FriendService.GetRecommendUserList",
        RemoveFriend[] = "FriendService.RemoveFriend", RequestFriend[] = "FriendService.RequestFriend",
        SendComment[] = "FriendService.SendComment", SendFlowerStand[] = "FriendService.SendFlowerStand";
};
struct GalleryService {
    static constexpr char GetGallery[] = "GalleryService.GetGallery";
};
struct GameService {
    static constexpr char GetVersion[] = "GameService.GetVersion";
};
struct GameSettingService {
    static constexpr char GetItemDays[] = "GameSettingService.GetItemDays", GetSetting[] = "GameSettingService.GetSetting";
};
struct GashaService {
    static constexpr char CastGasha[] = "GashaService.CastGasha", CastGashaTicket[] = "GashaService.CastGashaTicket",
        GetGasha[] = "GashaService.GetGasha", GetGashaCardHistory[] = "GashaService.GetGashaCardHistory",
        GetGashaList[] = "GashaService.GetGashaList";
};
struct GashaMedalService {
    static constexpr char GetGashaMedal[] = "GashaMedalService.GetGashaMedal",
        GetGashaMedalHistory[] = "GashaMedalService.GetGashaMedalHistory";
};
struct VarniskService {
    static constexpr char AppBoot[] = "VarniskService.AppBoot", CompletePerformance[] = "VarniskService.CompletePerformance",
        TouchReaction[] = "VarniskService.TouchReaction";
};
struct IdolService {
    static constexpr char DebugIdol[] = "IdolService.DebugIdol", GetIdolList[] = "IdolService.GetIdolList";
};
struct InspectService {
    static constexpr char CheckNGWord[] = "InspectService.CheckNGWord";
};
struct ItemService {
    static constexpr char GetItemList[] = "ItemService.GetItemList", UseItem[] = "ItemService.UseItem";
};
struct JewelService {
    static constexpr char GetJewel[] = "JewelService.GetJewel";
};
struct JobService {
    static constexpr char CancelJob[] = "JobService.CancelJob", GetJob[] = "JobService.GetJob",
        GetJobList[] = "JobService.GetJobList", StartJob[] = "JobService.StartJob", FinishJob[] = "JobService.FinishJob";
};
struct LastUpdateDateService {
    static constexpr char GetLastUpdateDateList[] = "LastUpdateDateService.GetLastUpdateDateList";
};
struct LessonService {
    static constexpr char AwakeLesson[] = "LessonService.AwakeLesson", NormalLesson[] = "LessonService.NormalLesson",
        MasterLesson[] = "LessonService.MasterLesson";
};
struct LiveService {
    static constexpr char BreakRehearsal[] = "LiveService.BreakRehearsal", BreakSong[] = "LiveService.BreakSong",
        ContinueSong[] = "LiveService.ContinueSong", FinishRehearsal[] = "LiveService.FinishRehearsal",
        FinishSong[] = "LiveService.FinishSong", GetGuestList[] = "LiveService.GetGuestList",
        GetRandomGuestList[] = "LiveService.GetRandomGuestList", StartRehearsal[] = "LiveService.StartRehearsal",
        StartSong[] = "LiveService.StartSong";
};
struct LoungeService {
    static constexpr char AcceptJoinLounge[] = "LoungeService.AcceptJoinLounge",
        AcceptLoungeInvitation[] = "LoungeService.AcceptLoungeInvitation",
        AssignLoungeMaster[] = "LoungeService.AssignLoungeMaster", CreateLounge[] = "LoungeService.CreateLounge",
        DeleteLounge[] = "LoungeService.DeleteLounge", GetLounge[] = "LoungeService.GetLounge",
        GetLoungeChatList[] = "LoungeService.GetLoungeChatList", GetLoungeList[] = "LoungeService.GetLoungeList",
        GetLoungeUserList[] = "LoungeService.GetLoungeUserList", GetSelfLounge[] = "LoungeService.GetSelfLounge",
        InheritLoungeMaster[] = "LoungeService.InheritLoungeMaster", InviteLounge[] = "LoungeService.InviteLounge",
        JoinLounge[] = "LoungeService.JoinLounge", KickLoungeUser[] = "LoungeService.KickLoungeUser",
        LeaveLounge[] = "LoungeService.LeaveLounge", SendLoungeChat[] = "LoungeService.SendLoungeChat",
        SetLoungeInfo[] = "LoungeService.SetLoungeInfo";
};
struct LoginBonusService {
    static constexpr char ExecuteLoginBonus[] = "LoginBonusService.ExecuteLoginBonus";
};
struct MailService {
    static constexpr char GetMailList[] = "MailService.GetMailList", ReadMail[] = "MailService.ReadMail",
        ResponseMail[] = "MailService.ResponseMail";
};
struct MissionService {
    static constexpr char FinishPanelMission[] = "MissionService.FinishPanelMission",
        GetMissionList[] = "MissionService.GetMissionList";
};
struct NaviService {
    static constexpr char GetNaviList[] = "NaviService.GetNaviList";
};
struct OfferService {
    static constexpr char GetMapLevel[] = "OfferService.GetMapLevel", UpdateMapLevel[] = "OfferService.UpdateMapLevel";
};
struct PaymentService {
    static constexpr char PrepareReceipt[] = "PaymentService.PrepareReceipt", ResultReceipt[] = "PaymentService.ResultReceipt",
        VerifyReceipt[] = "PaymentService.VerifyReceipt";
};
struct PresentService {
    static constexpr char GetPresentHistory[] = "PresentService.GetPresentHistory",
        GetPresentList[] = "PresentService.GetPresentList", ReceivePresent[] = "PresentService.ReceivePresent";
};
struct RankingService {
    static constexpr char GetMyRanking[] = "RankingService.GetMyRanking", GetRanking[] = "RankingService.GetRanking";
};
struct SelectionTicketService {
    static constexpr char BuyTicket[] = "SelectionTicketService.BuyTicket",
        GetSalesTicketPriceList[] = "SelectionTicketService.GetSalesTicketPriceList",
        GetSelectionTicketList[] = "SelectionTicketService.GetSelectionTicketList",
        UseSelectionTicket[] = "SelectionTicketService.UseSelectionTicket";
};
struct ShopService {
    static constexpr char GetShopItemList[] = "ShopService.GetShopItemList";
};
struct SongService {
    static constexpr char BuySong[] = "SongService.BuySong", GetCourse[] = "SongService.GetCourse",
        GetSalesSongList[] = "SongService.GetSalesSongList", GetSongList[] = "SongService.GetSongList";
};
struct StoryService {
    static constexpr char FinishCostumeAdv[] = "StoryService.FinishCostumeAdv", FinishEpisode[] = "StoryService.FinishEpisode",
        FinishMainStory[] = "StoryService.FinishMainStory", FinishMemorial[] = "StoryService.FinishMemorial",
        FinishSpecialStory[] = "StoryService.FinishSpecialStory", GetSpecialList[] = "StoryService.GetSpecialList",
        GetSpecialStoryList[] = "StoryService.GetSpecialStoryList", GetStoryList[] = "StoryService.GetStoryList",
        GetTopicsList[] = "StoryService.GetTopicsList";
};
struct LumethService {
    static constexpr char FinishContact[] = "LumethService.FinishContact", GetLumeth[] = "LumethService.GetLumeth";
};
struct TutorialService {
    static constexpr char FinishTutorial[] = "TutorialService.FinishTutorial",
        SetTutorialProgress[] = "TutorialService.SetTutorialProgress";
};
struct UnitService {
    static constexpr char GetUnitList[] = "UnitService.GetUnitList", SetUnit[] = "UnitService.SetUnit";
};
struct UserService {
    static constexpr char GetConnectURL[] = "UserService.GetConnectURL",
        GetLoungeInvitationList[] = "UserService.GetLoungeInvitationList", GetPendingData[] = "UserService.GetPendingData",
        GetProducerRankList[] = "UserService.GetProducerRankList", GetProfile[] = "UserService.GetProfile",
        GetRecordTimeList[] = "UserService.GetRecordTimeList", GetSelf[] = "UserService.GetSelf",
        GetSelfProfile[] = "UserService.GetSelfProfile", RecoverVitalityByItem[] = "UserService.RecoverVitalityByItem",
        RecordTime[] = "UserService.RecordTime", RecoverVitalityByJewel[] = "UserService.RecoverVitalityByJewel",
        RemoveLoungeInvitation[] = "UserService.RemoveLoungeInvitation", SetSelfProfile[] = "UserService.SetSelfProfile";
};

}  // namespace Ovra::Connection::Method
