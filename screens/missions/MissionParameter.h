// Missions as popups show them.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "wire/Missions.h"

class Image;

namespace Ovra {

enum class MissionTab { Daily, Weekly, Normal, Limit, Num };  // what the popup sorts them into

struct MissionParameter {
    enum class RewardType { Item, Card, Achievement };

    int id = 0;
    std::string title;
    double maxProgress = 0, nowProgress = 0;  // the latter at most the former
    std::string jumpType;                     // where the mission can be done: a view's name and its arguments, with commas
    int rewardId = 0;                         // of the item or the achievement
    RewardType type = RewardType::Item;
    std::string cardResource;                 // of a card
    std::array<std::string, 3> rewardString;  // name, amount, unit
    std::string option;                       // a song's id, for missions of the song select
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

constexpr int RecognitionClass = 12;  // its progress is percent, with decimals
int SongClass();                      // of missions with the song of the day
int SongOfDay();                      // 0 before the login

// Orders them for display: idol missions go with the normal ones, complete ones come last. Missions of the day's song
// need that song.
void Prepare(Connection::GetMissionListReply& missions, int songClass, bool hasSongOfDay);
std::array<MissionGroupParameter, size_t(MissionTab::Num)> Group(std::vector<Connection::MissionScheduleStatus> schedules);
// Whether a schedule of missions has begun since the player last opened this tab.
bool IsNew(const std::vector<Connection::MissionScheduleStatus>& schedules, MissionTab tab);
void MarkSeen(const std::vector<Connection::MissionScheduleStatus>& schedules, MissionTab tab);

Routine LoadRewardIcon(MissionParameter mission);
void AttachRewardIcon(const MissionParameter& mission, Image* target);

}  // namespace MissionUtility
}  // namespace Ovra
