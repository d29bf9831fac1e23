/*
 * Turns the server's missions into the texts, ratios and icons that popups show, and sorts them
 * into the tabs of the board. Prepare reorders a reply in place, and Group then builds a
 * MissionParameter for each mission, in that order. IsNew and MarkSeen compare the begin of a
 * tab's missions with a stored time stamp. LoadRewardIcon has to finish before AttachRewardIcon if
 * the icon is to be there at once.
 */
#include "screens/missions/MissionParameter.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra {

using Connection::ItemType;
using Connection::MissionScheduleStatus;
using Connection::MissionStatus;
using Connection::MissionType;

// Progress is cut to the goal: 12 of 10 is kept as 10 of 10.
MissionParameter::MissionParameter(const MissionStatus& mission)
    : id(mission.mst_mission_id), maxProgress(mission.goal), nowProgress(std::min(mission.progress, mission.goal)), jumpType(mission.jump_type),
      option(mission.option), mission_class_id(mission.mst_mission_class_id), limit_mission_type(mission.mission_type) {
    title = mission.mst_idol_mission_id != 0 ? TextOf(Format("ld_idol_mission_name_{0}", mission.mst_idol_mission_id))
                                             : TextOf(Format("ld_mission_name_{0}", mission.mst_mission_id));
    // Without a reward, type stays Item and rewardId stays 0, a pair for which the icon functions
    // below do nothing.
    if (mission.mission_reward_list.empty()) return;
    // Further rewards of the mission are left out, as there is room for one.
    const Connection::MissionRewardStatus& reward = mission.mission_reward_list[0];
    if (reward.mst_item_id != 0) {
        const auto kind = ItemType(reward.item_type_id);
        rewardId = reward.mst_item_id;
        const std::string unit = ItemUtility::GetUnitByTypeId(kind);
        // Money that has a unit gets an empty name, so RewardText shows just the amount and the
        // unit.
        const bool isToldByUnit = kind == ItemType::Money && !unit.empty();
        rewardString = {isToldByUnit ? "" : ItemUtility::GetName(reward.mst_item_id), Vyxo::NumberFormat(reward.amount), unit};
    } else if (reward.mst_card_id != 0) {
        type = RewardType::Card;
        // Card icons are found by resource id, so rewardId stays 0 for cards.
        cardResource = reward.resource_id;
        rewardString[0] = CardUtility::GetName(reward.mst_card_id);
    } else if (reward.mst_achievement_id != 0) {
        rewardId = reward.mst_achievement_id;
        type = RewardType::Achievement;
        rewardString[0] = ProfileUtility::GetAchivementNameText(reward.mst_achievement_id);
    }
}

// A goal of 0 counts as reached, which also avoids a division by zero.
float MissionParameter::Ratio() const { return maxProgress > 0 ? std::min(float(nowProgress) / float(maxProgress), 1.0f) : 1.0f; }

std::string MissionParameter::ProgressText(bool isRoundedDown) const {
    if (mission_class_id != MissionUtility::RecognitionClass)
        return TextOf("mission_value_0s1", Format("{0:#,0}", nowProgress), Format("{0:#,0}", maxProgress));
    // Three decimals would turn 99.9996 into 100.000, so the rounded-down form cuts the value
    // first and also caps it at 100.
    const auto percent = [isRoundedDown](double value) {
        return Format("{0:0.000}", isRoundedDown ? ProfileUtility::ToRecognitionRoundDown(std::min(100.0, value), 3) : value);
    };
    return TextOf("mission_value_0s1", percent(nowProgress), percent(maxProgress));
}

std::string MissionParameter::RewardText() const {
    const auto marked = [](const std::string& text) { return "<color=#FF0098>" + text + "</color>"; };
    if (type == RewardType::Card) return marked(rewardString[0]);
    if (type == RewardType::Achievement) return TextOf("home_notification_05", marked(rewardString[0]) + " ");
    const std::string amount = marked(rewardString[1] + rewardString[2]);
    // An item with a name gives the name, two spaces and the coloured amount with its unit.
    return rewardString[0].empty() ? amount : rewardString[0] + "  " + amount;
}

namespace MissionUtility {

// 16 applies as long as LocalData has no "mission_song" entry.
int SongClass() { return LocalData::Instance()->GetInt("mission_song", 16); }

int SongOfDay() {
    const auto self = ProfileUtility::GetSelf();
    return self ? self->challenge_song.daily_challenge_mst_song_id : 0;
}

// Call it once per reply, since a second call would append the idol missions again.
void Prepare(Connection::GetMissionListReply& missions, int songClass, bool hasSongOfDay) {
    for (MissionScheduleStatus& schedule : missions.mission_schedule_list) {
        auto& list = schedule.mission_list;
        std::ranges::stable_sort(list, {}, &MissionStatus::sort_id);
        // Added after the sort by sort_id, so idol missions follow the normal ones in the order of
        // their own list.
        if (schedule.mission_type == MissionType::None) list.insert(list.end(), missions.idol_mission_list.begin(), missions.idol_mission_list.end());
        if (!hasSongOfDay) std::erase_if(list, [songClass](const MissionStatus& mission) { return mission.mst_mission_class_id == songClass; });
        // Being stable, this sort keeps the earlier order within both halves: 3/3, 1/5, 2/2
        // becomes 1/5, 3/3, 2/2.
        std::ranges::stable_sort(list, {}, [](const MissionStatus& mission) { return mission.progress >= mission.goal; });
    }
}

// Takes the schedules by value, because it sorts them. A tab without a schedule keeps a default
// group with no missions.
std::array<MissionGroupParameter, size_t(MissionTab::Num)> Group(std::vector<MissionScheduleStatus> schedules) {
    std::array<MissionGroupParameter, size_t(MissionTab::Num)> groups;
    std::ranges::stable_sort(schedules, {}, &MissionScheduleStatus::mission_type);
    for (const MissionScheduleStatus& schedule : schedules) {
        const auto tab = [&] {
            switch (schedule.mission_type) {
                case MissionType::None: return MissionTab::Normal;
                case MissionType::Weekly: return MissionTab::Weekly;
                case MissionType::Limited: return MissionTab::Limit;
                // Types without a tab of their own are shown among the daily missions.
                default: return MissionTab::Daily;
            }
        }();
        MissionGroupParameter& group = groups[size_t(tab)];
        // If several schedules share a tab, their missions add up, while the type and the end time
        // are those of the last one.
        group.missionType = schedule.mission_type;
        group.endTime = TimeUtility::GetEndTime(schedule.end_date);
        for (const MissionStatus& mission : schedule.mission_list) group.missionParameters_.emplace_back(mission);
    }
    return groups;
}

static TimeUtility::NewIconTimeStampType StampOf(MissionTab tab) {
    using enum TimeUtility::NewIconTimeStampType;
    // Indexed by MissionTab, so the order must follow that enum. The same holds for kinds in
    // BeginOf.
    constexpr TimeUtility::NewIconTimeStampType stamps[] = {MissionDaily, MissionWeekly, MissioNormal, MissionLimited};
    return stamps[size_t(tab)];
}

// Looks at the first schedule of exactly the tab's type. Other types that Group puts on the daily
// tab don't count here. No schedule, or one without missions, gives a default DateTime.
static DateTime BeginOf(const std::vector<MissionScheduleStatus>& schedules, MissionTab tab) {
    constexpr MissionType kinds[] = {MissionType::Daily, MissionType::Weekly, MissionType::None, MissionType::Limited};
    const auto first = std::ranges::find(schedules, kinds[size_t(tab)], &MissionScheduleStatus::mission_type);
    return first != schedules.end() && !first->mission_list.empty() ? TimeUtility::GetDateTime(first->begin_date) : DateTime();
}

// The comparison is strict: once MarkSeen has stored the begin, the tab is new again only when its
// missions begin later than that.
bool IsNew(const std::vector<MissionScheduleStatus>& schedules, MissionTab tab) {
    return TimeUtility::GetNewIconTimeStamp(StampOf(tab)) < BeginOf(schedules, tab);
}

// Stores the time when the missions began, not the present time: newer missions may have begun since the list was sent.
void MarkSeen(const std::vector<MissionScheduleStatus>& schedules, MissionTab tab) {
    if (IsNew(schedules, tab)) TimeUtility::SetNewIconTimeStamp(StampOf(tab), BeginOf(schedules, tab));
}

// Takes the mission by value, so the coroutine has its own copy while it waits for the sprites.
Routine LoadRewardIcon(MissionParameter mission) {
    if (mission.type == MissionParameter::RewardType::Achievement) co_await ProfileUtility::LoadAchivementSprite({mission.rewardId});
    else if (mission.type == MissionParameter::RewardType::Card) co_await CardUtility::LoadCardIconSprite({mission.cardResource}, "m");
    else if (mission.rewardId != 0) co_await ItemUtility::LoadIconSprite({mission.rewardId});
}

// Picks the icon by the same cases, ids and card size "m" as LoadRewardIcon, so change the two
// together.
void AttachRewardIcon(const MissionParameter& mission, Image* target) {
    if (mission.type == MissionParameter::RewardType::Achievement) ProfileUtility::AttachAchivementSprite(mission.rewardId, target);
    else if (mission.type == MissionParameter::RewardType::Card) CardUtility::AttachCardIconSprite(mission.cardResource, false, target, "m");
    else if (mission.rewardId != 0) ItemUtility::AttachIconSprite(mission.rewardId, target);
}

}  // namespace MissionUtility
}  // namespace Ovra
