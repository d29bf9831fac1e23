// Keys of stored preferences. Those of type OfPlayer belong to a player, the others to the device.
#pragma once
#include <string>
#include <string_view>

namespace PlayerPrefsKey {

// Each account on this device has its own value under such a key.
struct OfPlayer {
    std::string_view name;

    operator std::string_view() const;  // valid until the next SetPlayer
};

void SetPlayer(std::string userId);  // the account whose values are used from now on
bool IsFirstPlayer();                // whether old values, stored without a player's id, belong to this player
void ForgetPlayer();                 // deletes the values stored with the player's id

// ---- home ----
constexpr OfPlayer LumethNoticeInfo{"LumethNoticeInfo"};         // JSON: the notices already shown
constexpr OfPlayer LumethLog{"LumethLog"};                       // JSON: the count of touches on idols, until it is sent to the server
constexpr std::string_view RoomSettingData = "RoomSettingData";  // JSON: what RoomManager chose at random for today
constexpr std::string_view NewTimeStamp = "NewTimeStamp{0}";     // format for the names of OfPlayer keys; {0} is a NewIconTimeStampType

// ---- settings ----
constexpr std::string_view UserLiveSetting = "UserLiveSetting";      // JSON; see UserSetting
constexpr std::string_view UserSystemSetting = "UserSystemSetting";  // JSON; see UserSetting
constexpr std::string_view InitUserSetting = "InitUserSetting";      // 1: the next login takes the server's default quality settings
constexpr std::string_view CommuCinemaMode = "CommuCinemaMode";      // 1: most story lines with a voice aren't shown as text

// ---- account ----
// Only ConnectionUtility uses these three. It stores separate values for each server.
constexpr std::string_view LoginUserId = "userId";
constexpr std::string_view LoginUserSecret = "secret";     // in the protected store
constexpr std::string_view LoginUserToken = "loginToken";  // in the protected store
constexpr OfPlayer UserSearchId{"UserSearchId"};
constexpr std::string_view Transfer2ToS = "Transfer2ToS";  // 1 after an account has moved to this device, until the player accepts the terms
constexpr OfPlayer BirthDaySetting{"BirthDaysetting"};
constexpr std::string_view BuyJewelProcessing = "BuyJewelProcessing";  // the player who began a purchase whose result isn't known yet
constexpr std::string_view AssetVersion = "AssetVersion";              // version of the cached bundles; "0": the next login updates them

// ---- tutorial ----
constexpr OfPlayer TutorialStep{"tutorial_step"};
constexpr OfPlayer TutorialUserName{"tutorial_user_name"};
constexpr OfPlayer TutorialSelectedIdolType{"tutorial_selected_idol_type"};

// ---- jobs and lives ----
constexpr OfPlayer JobStartData{"JobStartData"};  // JSON: the job's LumethADVScenario
constexpr OfPlayer LiveEnd{"LiveEnd"};            // JSON: the result of a live, until the server has answered its report
constexpr OfPlayer LiveReport{"LiveReport"};      // the body of the request that reports LiveEnd, as it was sent
constexpr OfPlayer LiveRecovery{"LiveRecovery"};  // which payment for new life the server hasn't answered yet (1: the live's first one); 0: none
constexpr OfPlayer LastLiveSettingFiletr{"XP'_};X}BL"};  // the filter of the song list
constexpr OfPlayer LastLiveSettingSort{"=3YB4!XCI_"};
constexpr OfPlayer LastLiveSettingSongId{",Xg7b|b]vv"};
constexpr OfPlayer LastLiveSettingCource{"9YWG'34H}S"};
constexpr OfPlayer LastLiveSettingGameMode{":.oM5aT%!g"};
constexpr OfPlayer LastLiveSettingScreenMode{"sQ]N4;zq^6"};

// ---- lounges ----
constexpr OfPlayer SeenLoungeInvitations{"SeenLoungeInvitations"};  // lounge ids, each followed by a comma

// ---- units and card lists ----
constexpr OfPlayer CurrentUnit{"CurrentUnit"};  // 1 to 9
constexpr OfPlayer IdolUSSelectUnitIndex{"IdolUSSelectUnitIndex"};
constexpr OfPlayer IdolUnitSettingSort{"IdolUnitSettingSort"};
constexpr OfPlayer IdolUnitSettingFilter{"IdolUnitSettingFilter"};
constexpr OfPlayer IdolGuestSettingSort{"IdolFavoriteSettingSort"};
constexpr OfPlayer IdolGuestSettingFilter{"IdolFavoriteSettingFilter"};
constexpr OfPlayer IdolNormalLessonSort{"IdolNormalLessonSort"};
constexpr OfPlayer IdolNormalLessonFilter{"IdolNormalLessonFilter"};
constexpr OfPlayer BrevantLessonSort{"BrevantLessonSort"};
constexpr OfPlayer BrevantLessonFilter{"BrevantLessonFilter"};

}  // namespace PlayerPrefsKey
