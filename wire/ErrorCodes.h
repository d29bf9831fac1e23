// Error codes that the server sends instead of a result. The first code of each area, such as Auth, is its general error.
#pragma once

namespace Ovra::Connection {

// The struct serves as a scope: Code is a plain enum, so its values are written Error::Live or
// Error::Card, stay out of the namespace, and still convert to int for comparison with a number
// from the server.
struct Error {
    // clang-format off
    enum Code {
        // From Auth on, an area begins at a multiple of 100 and its details count downwards from
        // there. Integer division finds the general code: -41105 / 100 is -411, times 100 is
        // -41100, Lounge. The same sum gives Common for -40003.
        Common = -40000, CommonValidate = -40001, CommonNGWord = -40002, VitalityNotEnough = -40003, InvalidMasterdata = -40004,
        PartialMaintenance = -40005, CommonIncompatiblePlatform = -40006, CommonAccessIsConcentrated = -40007,
        CommonLoginDateOver = -40008, MoneyNotEnough = -40009, PrepareRelease = -40090,
        Auth = -41000, AuthInvalidSecret = -41001, AuthBanned = -41002,
        // LoungeUnattached, -41109, and LoungeUnattachedCritical, -41114, are separate codes, so a
        // check for one doesn't catch the other.
        Lounge = -41100, LoungePermissionDenied = -41101, LoungeCanNotLeave = -41102, LoungeAlreadyJoinOtherLounge = -41103,
        LoungeAlreadyInvited = -41104, LoungeNotInvited = -41105, LoungeLimitOfLoungeUser = -41106,
        LoungeNotEnoughPeriod = -41107, LoungeApplyLoungeUserExist = -41108, LoungeUnattached = -41109,
        LoungeInvitationUpperLimit = -41110, LoungeUserNotFound = -41111, LoungeNotFound = -41112,
        LoungeLimitOfApplyingUser = -41113, LoungeUnattachedCritical = -41114, LoungeDeleted = -41115,
        LoungeAnotherUserHasBeenAppointedLoungeMaster = -41116,
        // The details may have gaps: -41202 has no name here, so don't work out a code by counting
        // names.
        Offer = -41200, OfferPopularityRewardAlreadyCompleted = -41201, OfferPopularityRewardNone = -41203,
        Live = -41300, LiveIncomplete = -41301, LiveTicketNotEnough = -41302, LiveAlreadyFinished = -41303,
        LiveNotPlayable = -41304,
        Mail = -41400, MailAlreadyRead = -41401, MailAlreadyReply = -41402, MailCanNotReply = -41403,
        Achivement = -41500,
        Blog = -41600,
        Campaign = -41700,
        Card = -41800, CardLevelSkillLevelMax = -41801,
        Costume = -41900,
        Friend = -42000, FriendAlreadyAccepted = -42001, FriendAlreadySendRequest = -42002,
        FriendAlreadyReceivedRequest = -42003, FriendLimitOurFriends = -42004, FriendLimitThierFriends = -42005,
        FriendRequestNotFound = -42006, FriendSendFlowerStand = -42007, FriendAlreadyDeleted = -42008,
        Gallery = -42100,
        GameSetting = -42200,
        // SelectionTicketShopMaintenance belongs to this block by its number, -42308, and not to
        // SelectionTicket at -44100. Code that sorts errors by area will treat it as Gasha.
        Gasha = -42300, GashaDailyLimitCount = -42301, GashaSchedule = -42302, GashaMaintenance = -42303,
        GashaTicketAmountNotEnough = -42304, GashaTotalLimitCount = -42305, GashaSalesTicketInvalidPrice = -42306,
        GashaSalesTicketBuyLimit = -42307, SelectionTicketShopMaintenance = -42308,
        Idol = -42400,
        Item = -42500, ItemNotRecoverItem = -42501, ItemAmountNotEnough = -42502,
        Jewel = -42600, JewelAmountNotEnough = -42601,
        Job = -42700, JobAlreadyFinished = -42701,
        Lesson = -42800, LessonAlreadyAwakened = -42801, LessonNotEnoughAwakeningGauge = -42802,
        LessonAlreadyReachedLimitOfMasterRank = -42803, LessonCanNotAwakened = -42804,
        LoginBonus = -42900,
        Mission = -43000, MissionAlreadyCompleted = -43001, MissionNotComplete = -43002,
        Payment = -43100, PaymentBirthdayLayout = -43101, PaymentOverMonthlyPayment = -43102, PaymentOverItemLimit = -43103,
        Present = -43200, PresentExpired = -43201,
        Shop = -43300, ShopMaintenance = -43301,
        Song = -43400, SongNotForSale = -43401, SongInvalidPrice = -43402, SongAlreadyHave = -43403,
        SongShopMaintenance = -43404,
        Story = -43500, StorySpecialNotAvailable = -43501,
        Lumeth = -43600,
        Tutorial = -43700,
        Unit = -43800,
        // A full vitality is reported here as -43901, but too little of it is VitalityNotEnough,
        // -40003, among the common codes.
        User = -43900, UserVitalityIsFull = -43901, UserNotFound = -43902, AlreadyZelqidConnected = -43903,
        // MoneyAmountNotEnough is a different code from the common MoneyNotEnough, -40009, so
        // handling a lack of money means testing both.
        Money = -44000, MoneyAmountNotEnough = -44001,
        SelectionTicket = -44100, SelectionTicketAmountNotEnough = -44101,
        // The areas jump here from -44100 to -45000 and then to -46000. CoinGashaEventNotFound,
        // -45001, and EventNotFound, -46001, are likewise two codes.
        CoinGasha = -45000, CoinGashaEventNotFound = -45001, CoinGashaNotEnoughCoin = -45002,
        Event = -46000, EventNotFound = -46001, EventNotEnoughMacaroon = -46002, EventInvalidMacaroonCount = -46003,
        EventTourNotFinished = -46004, EventTourCannotUseLiveTicket = -46005, EventNotEnoughPlayableCount = -46006,
        EventInvalidEventTourCount = -46007,
    };
    // clang-format on
};

}  // namespace Ovra::Connection
