// Keys of values that several screens store: a player's or the device's.
#pragma once
#include <string>
#include <string_view>

namespace PlayerPrefsKey {

// Each account on this device keeps a value of its own under such a key. All others are the device's.
struct OfPlayer {
    std::string_view name;

    operator std::string_view() const;  // holds until another account plays
};

void SetPlayer(std::string userId);  // who plays from now on
bool IsFirstPlayer();                // hers is what was kept before each account had its own
void ForgetPlayer();                 // all that she has kept

// ---- home ----
constexpr OfPlayer LumethNoticeInfo{"LumethNoticeInfo"};  // JSON: the notices already shown
constexpr OfPlayer LumethLog{"LumethLog"};                // JSON: touches not yet sent to the server
constexpr std::string_view RoomSettingData = "RoomSettingData";    // JSON: how the rooms are arranged
constexpr std::string_view NewTimeStamp = "NewTimeStamp{0}";       // when a player has last seen a kind of list; see TimeUtility

// ---- settings ----
constexpr std::string_view UserLiveSetting = "UserLiveSetting";      // JSON; see UserSetting
constexpr std::string_view UserSystemSetting = "UserSystemSetting";  // JSON; see UserSetting
constexpr std::string_view InitUserSetting = "InitUserSetting";      // 1: the next login takes the server's defaults
constexpr std::string_view CommuCinemaMode = "CommuCinemaMode";      // 0 or 1

// ---- account ----
// These three are read and written by ConnectionUtility alone: each server has its own.
constexpr std::string_view LoginUserId = "userId";
constexpr std::string_view LoginUserSecret = "secret";     // in the protected store
constexpr std::string_view LoginUserToken = "loginToken";  // in the protected store
constexpr OfPlayer UserSearchId{"UserSearchId"};
constexpr std::string_view Transfer2ToS = "Transfer2ToS";  // 1 from an account's move to this device until its terms are accepted
constexpr OfPlayer BirthDaySetting{"BirthDaysetting"};
constexpr std::string_view BuyJewelProcessing = "BuyJewelProcessing";  // whose purchase is under way
constexpr std::string_view AssetVersion = "AssetVersion";              // of the cached bundles; "0" when unknown

// ---- tutorial ----
constexpr OfPlayer TutorialStep{"tutorial_step"};
constexpr OfPlayer TutorialUserName{"tutorial_user_name"};
constexpr OfPlayer TutorialSelectedIdolType{"tutorial_selected_idol_type"};

// ---- what was begun and may be resumed ----
constexpr OfPlayer JobStartData{"JobStartData"};  // JSON: the job's story ticket
constexpr OfPlayer LiveEnd{"LiveEnd"};            // JSON: how a live ended whose report has no answer yet
constexpr OfPlayer LiveReport{"LiveReport"};      // that report, as it was sent
constexpr OfPlayer LiveRecovery{"LiveRecovery"};  // which new life was to be paid for, while nobody knows whether it was
constexpr std::string_view LastLiveSettingFiletr = "XP'_};X}BL";  // the filter of the song list
constexpr std::string_view LastLiveSettingSort = "=3YB4!XCI_";
constexpr OfPlayer LastLiveSettingSongId{",Xg7b|b]vv"};
constexpr OfPlayer LastLiveSettingCource{"9YWG'34H}S"};
constexpr OfPlayer LastLiveSettingGameMode{":.oM5aT%!g"};
constexpr OfPlayer LastLiveSettingScreenMode{"sQ]N4;zq^6"};

// ---- lounges ----
constexpr OfPlayer SeenLoungeInvitations{"SeenLoungeInvitations"};  // ids of the lounges, each with a comma

// ---- units and card lists ----
constexpr OfPlayer CurrentUnit{"CurrentUnit"};  // 1 to 9
constexpr OfPlayer IdolUSSelectUnitIndex{"IdolUSSelectUnitIndex"};
constexpr std::string_view IdolUnitSettingSort = "IdolUnitSettingSort";
constexpr std::string_view IdolUnitSettingFilter = "IdolUnitSettingFilter";
constexpr std::string_view IdolGuestSettingSort = "IdolFavoriteSettingSort";
constexpr std::string_view IdolGuestSettingFilter = "IdolFavoriteSettingFilter";
constexpr std::string_view IdolNormalLessonSort = "IdolNormalLessonSort";
constexpr std::string_view IdolNormalLessonFilter = "IdolNormalLessonFilter";
constexpr std::string_view BrevantLessonSort = "BrevantLessonSort";
constexpr std::string_view BrevantLessonFilter = "BrevantLessonFilter";

}  // namespace PlayerPrefsKey
