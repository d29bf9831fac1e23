// Counts each call toward the player's missions.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

// Call this after each call of a player: it counts the call and completes missions. Rewards go to the present box. Completed
// missions are added to the reply (JSON) if the client shows results of that call.
std::string CountForMissions(Session& session, const std::string& method, std::string reply);

void RenewMissions(const MissionWorld& world, Progress& progress);  // at each login: takes over changed texts and goals, keeps progress
void UpdateMissions(Session& session);  // starts the missions of a new day or week
double MeasureOf(const Player& player, const std::string& measure);
bool IsMeasure(const std::string& measure);  // false: a mission with this measure could never progress
constexpr std::string_view AffectionOf = "affection/";  // prefix of a measure; the idol's number follows
// What the player really gets for the rewards: for a song that she has already bought, its price is given back.
std::vector<MissionRewardStatus> Reward(Session& session, std::vector<MissionRewardStatus> rewards);

}  // namespace StandIn
