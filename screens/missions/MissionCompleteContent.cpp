/*
 * Builds a popup with two stacked lists, the completed missions and below them their rewards.
 * ShowPopup turns the missions into parameters, and SetParameter clones a progress row and a
 * reward row for each, then moves the rewards down and stretches the scroll area to fit. Positions
 * count downwards from 0, so offsets are negative. The icons have to be loaded beforehand with
 * AllLoadRewardIcon, since the rows attach them without waiting.
 */
#include "screens/missions/MissionCompleteContent.h"

#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/missions/MissionParameter.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "wire/Account.h"

namespace Ovra {

using Connection::MissionStatus;
using Vyxo::GetGUI;

namespace {

// Offsets are computed from these numbers and not measured, so a template of another height needs
// a change here.
constexpr float RowHeight = 80, SongRowHeight = 110, RewardHeight = 124;
// FirstReward: height of the rewards' heading; EndMargin: unused height of the template's scrollContent
constexpr float FirstReward = 87, EndMargin = 80;

// Unlike other popups, this one shows the name of the reward also if it is money, and "----" if the reward is empty.
MissionParameter ParameterOf(const MissionStatus& mission) {
    MissionParameter parameter(mission);
    if (mission.mst_idol_mission_id != 0) parameter.id = mission.mst_idol_mission_id;
    const auto self = ProfileUtility::GetSelf();
    // Without a profile or a finish date the mission counts as today's. Otherwise it is of another
    // day if it finished before the song's update date; clearing the class below then makes
    // AddProgress use the plain row, without a song title.
    const bool isOfOtherDay = self && !mission.finish_date.empty() && mission.finish_date < self->challenge_song.update_date;
    // The mission's song isn't today's.
    if (mission.mst_mission_class_id == MissionUtility::SongClass() && isOfOtherDay) parameter.mission_class_id = 0;
    if (mission.mission_reward_list.empty()) return parameter;
    // Just the first reward is looked at. An item's name replaces the constructor's text, while a
    // card or an achievement keeps it.
    const Connection::MissionRewardStatus& reward = mission.mission_reward_list[0];
    if (reward.mst_item_id != 0) parameter.rewardString[0] = ItemUtility::GetName(reward.mst_item_id);
    else if (reward.mst_card_id == 0 && reward.mst_achievement_id == 0) parameter.rewardString[0] = "----";
    return parameter;
}

Vyxo::VyxoGUI AddRow(const Ref<SceneObject>& pattern, const Ref<SceneObject>& parent, float offset) {
    const Vyxo::VyxoGUI row = Clone(pattern.Get(), parent.Get());
    row.SetPosition(0, offset);
    // The clone is switched on here, so the pattern itself can stay hidden.
    row.SetActive(true);
    return row;
}

}  // namespace

// Takes the list by value, so the coroutine owns it while it is suspended. The icons are loaded
// one after another.
Routine MissionCompleteContent::AllLoadRewardIcon(std::vector<MissionStatus> missionArray) {
    for (const MissionStatus& mission : missionArray) co_await LoadRewardIcon(mission);
    co_await NextFrame();
}

Routine MissionCompleteContent::LoadRewardIcon(MissionStatus mission) { co_await MissionUtility::LoadRewardIcon(MissionParameter(mission)); }

Ref<CommonPopupWindow> MissionCompleteContent::ShowPopup(std::span<const MissionStatus> mission, HiddenCallback iOnHiddenCallback,
                                                         DestroyCallback iOnDestroyCallback) {
    SystemSounds::Play("get_item");
    const auto content = PopupManager::Instance()->ShowContent<MissionCompleteContent>("Home/Mission/MissionCompleteContent",
                                                                                       std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    std::vector<MissionParameter> parameters;
    for (const MissionStatus& one : mission) parameters.push_back(ParameterOf(one));
    content->SetParameter(parameters);
    return content->Window;
}

// For a plain mission and a song mission, progress ends at -80 - 110 = -190 and reward at -87 -
// 124 - 124 = -335. The rewards move down by 190 and the area grows by 190 + 335 - 80 = 445. Call
// it once for a popup, since it adds to the present rows, position and height.
void MissionCompleteContent::SetParameter(const std::vector<MissionParameter>& missionParam) {
    float progress = 0, reward = -FirstReward;
    for (const MissionParameter& mission : missionParam) {
        progress -= AddProgress(mission, progress);
        AddReward(mission, reward);
        reward -= RewardHeight;
    }
    const auto rewards = GetGUI(goReward), area = GetGUI(scrollContent);
    rewards.SetPosition(rewards.GetPosition().x, rewards.GetPosition().y + progress);
    area.SetHeight(area.GetHeight() - progress - reward - EndMargin);
}

float MissionCompleteContent::AddProgress(const MissionParameter& mission, float offset) {
    const bool isSong = mission.mission_class_id == MissionUtility::SongClass();
    const auto row = AddRow(isSong ? songProgressElemnt : progressElemnt, goProgress, offset);
    if (isSong) {
        const int song = MissionUtility::SongOfDay();
        row.GetGUI("SongTitle").SetText(SongUtility::GetName(song));
        if (const auto* status = SongUtility::GetStatus(song))
            SpritePack::Load("IdolTypeSpritePack")->Paste(int(status->idol_type), row.GetGUI("SongTitle/Group").Image);
    }
    row.GetGUI("MissionTitle").SetText(mission.title);
    row.GetGUI("Progress/Bar/Bar").SetShare(mission.Ratio());
    row.GetGUI("Progress/Progress").SetText(mission.ProgressText(false));
    return isSong ? SongRowHeight : RowHeight;
}

void MissionCompleteContent::AddReward(const MissionParameter& mission, float offset) {
    const auto row = AddRow(rewardElemnt, goReward, offset);
    row.GetGUI("RewardName").SetText(mission.RewardText());
    // An achievement gets the popup's own sprite and not a loaded icon.
    if (mission.type == MissionParameter::RewardType::Achievement) row.GetGUI("Image").SetSprite(achivementIco);
    else MissionUtility::AttachRewardIcon(mission, row.GetGUI("Image").Image);
}

}  // namespace Ovra

DESCRIBE(Ovra::MissionCompleteContent,
         FIELDS(goProgress, goReward, progressElemnt, songProgressElemnt, rewardElemnt, scrollContent, achivementIco))
