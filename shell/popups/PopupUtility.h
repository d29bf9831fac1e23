// Shared popups: rewards, and the slides that explain a screen when an account first opens it.
#pragma once
#include <functional>
#include <span>

#include "frame/popups/RewardListContent.h"

namespace Ovra::PopupUtility {

enum class How2SlideType {
    Tutorial00,
    Tutorial01,
    Tutorial02,
    Tutorial03,
    Tutorial04,
    Tutorial05,
    Tutorial06,
    Tutorial07,
    JobSelect,
    Offer,
    SongSelect,
    Mission,
    PanelMission,
    UnitSelect,
    Lesson,
    MasterLesson,
    Awake,
    StoryIdol,
    PlatinumGasha,
    MedalGasha,
    Profile,
    Friend,
    Lounge,
    StoryTopics,
    Tutorialm01,
    Home,
    Mobile,
    Selection,
    Num,
    Begin = Tutorial00
};
ENUM_NAMES(How2SlideType)

void ShowRewardPopup(std::string_view iTitleKey, std::span<const RewardListContent::RewardParamater> iList, std::string_view iWarning,
                     HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

bool IsCheckHow2SlidePopup(How2SlideType iType);  // whether this account has seen the slides
// Shows the slides; without iForce, only if they load, this account hasn't seen them, and the player has begun nothing else meanwhile.
// At the end it calls iOnFinishCallback, even if no slides were shown.
Routine CheckAndShowHow2SlidePopup(How2SlideType iType, std::function<void()> iOnFinishCallback = {}, bool iForce = false);

}  // namespace Ovra::PopupUtility
