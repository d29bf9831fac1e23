// The data of a mission that popups show.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "wire/Missions.h"

class Image;

namespace Ovra {

enum class MissionTab { Daily, Weekly, Normal, Limit, Num };  // the tabs of the mission board

struct MissionParameter {
    enum class RewardType { Item, Card, Achievement };

    int id = 0;
    std::string title;
    double maxProgress = 0, nowProgress = 0;  // nowProgress is never above maxProgress
    std::string jumpType;                     // where the mission can be done: a ViewType's name and its arguments, separated by commas
    int rewardId = 0;                         // id of the item or the achievement
    RewardType type = RewardType::Item;
    std::string cardResource;                 // resource id, if the reward is a card
    std::array<std::string, 3> rewardString;  // name, amount, unit
    std::string option;                       // the id of the song to play, if the mission needs a certain one
    int mission_class_id = 0;
    Connection::MissionType limit_mission_type = Connection::MissionType::None;

    MissionParameter() = default;
    explicit MissionParameter(const Connection::MissionStatus& mission);

    bool IsComplete() const { return nowProgress >= maxProgress; }
    float Ratio() const;  // 1 at most
    std::string ProgressText(bool isRoundedDown) const;
    std::string RewardText() const;
};

struct MissionGroupParameter {
    Connection::MissionType missionType = Connection::MissionType::None;
    DateTime endTime;
    std::vector<MissionParameter> missionParameters_;
};

namespace MissionUtility {

constexpr int RecognitionClass = 12;  // the class of missions whose progress is in percent, with decimals
int SongClass();                      // the class of missions with the song of the day
int SongOfDay();                      // 0 before the login

// Sorts the missions for display: idol missions join the normal ones, complete ones come last. Without hasSongOfDay, missions of
// class songClass are removed.
void Prepare(Connection::GetMissionListReply& missions, int songClass, bool hasSongOfDay);
std::array<MissionGroupParameter, size_t(MissionTab::Num)> Group(std::vector<Connection::MissionScheduleStatus> schedules);
// Whether the tab has newer missions than when the player last opened it.
bool IsNew(const std::vector<Connection::MissionScheduleStatus>& schedules, MissionTab tab);
void MarkSeen(const std::vector<Connection::MissionScheduleStatus>& schedules, MissionTab tab);

Routine LoadRewardIcon(MissionParameter mission);
void AttachRewardIcon(const MissionParameter& mission, Image* target);

}  // namespace MissionUtility
}  // namespace Ovra
