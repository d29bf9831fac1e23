// Shared popups: rewards, and the slides that explain a screen when an account first opens it.
#pragma once
#include <functional>
#include <span>

#include "frame/popups/RewardListContent.h"

namespace Ovra::PopupUtility {

enum class How2SlideType {
    Tutorial00, Tutorial01, Tutorial02, Tutorial03, Tutorial04, Tutorial05, Tutorial06, Tutorial07, JobSelect, Offer, SongSelect, Mission,
    PanelMission, UnitSelect, Lesson, MasterLesson, Awake, StoryIdol, PlatinumGasha, MedalGasha, Profile, Friend, Lounge, StoryTopics,
    Tutorialm01, Home, Mobile, Selection, Num, Begin = Tutorial00
};
ENUM_NAMES(How2SlideType)

void ShowRewardPopup(std::string_view iTitleKey, std::span<const RewardListContent::RewardParamater> iList, std::string_view iWarning,
                     HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

bool IsCheckHow2SlidePopup(How2SlideType iType);  // seen by this account
// Shows the slides unless the account has seen them, or the player leaves before they are loaded. The callback is always called.
Routine CheckAndShowHow2SlidePopup(How2SlideType iType, std::function<void()> iOnFinishCallback = {}, bool iForce = false);

}  // namespace Ovra::PopupUtility
