// Missions follow what players do, call by call.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

// After each call of a player: counts it and completes missions. Their rewards go to the present box. The reply, as text, tells
// of them if it is one that the client shows results of.
std::string CountDeed(Session& session, const std::string& method, std::string reply);

void RenewMissions(const MissionWorld& world, Progress& progress);  // with each login: as they are written now, and as far as they were
void UpdateMissions(Session& session);  // begins new days and weeks
double MeasureOf(const Player& player, const std::string& measure);
bool IsMeasure(const std::string& measure);  // or nothing will ever count for it
constexpr std::string_view AffectionOf = "affection/";  // and the idol's number: one of the measures
// What has come of them: a song that she has already bought brings its price back.
std::vector<MissionRewardStatus> Reward(Session& session, std::vector<MissionRewardStatus> rewards);

}  // namespace StandIn
