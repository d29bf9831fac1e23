// Counts the progress of missions and gives their rewards.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

// Counts an executed call, unless it only reads, and completes missions. Items and cards go to the present box; songs and titles are
// given at once. Completed missions are added to the reply (JSON) if the client shows them after that call.
std::string CountForMissions(Session& session, const std::string& method, std::string reply);

void RenewMissions(const MissionWorld& world, Progress& progress);  // at each login: takes over new and changed missions, keeps the progress
void UpdateMissions(Session& session);  // starts the missions of a new day or week, then updates the progress of all that run
double MeasureOf(const Player& player, const std::string& measure);
bool IsMeasure(const std::string& measure);             // false: the measure, or a part of it, is never counted
constexpr std::string_view AffectionOf = "affection/";  // prefix of a measure; the idol's number follows
// Gives the rewards and returns them. If the player already has a song, she gets its price in jewels instead.
std::vector<MissionRewardStatus> Reward(Session& session, std::vector<MissionRewardStatus> rewards);

}  // namespace StandIn
