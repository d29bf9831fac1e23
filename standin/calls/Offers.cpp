// Calls for the screen with the map that shows the theatre's fame. The map's level rises with the number of fans.
#include <algorithm>

#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

constexpr int Levels = 20, FansOfStep = 50;

// 300 fans for the second level, 1,200 for the third, 3,000 for the fourth; the last level takes some weeks.
int LevelOf(int64_t fans) {
    int level = 1;
    while (level < Levels && fans >= int64_t(FansOfStep) * level * (level + 1) * (level + 2)) ++level;
    return level;
}

GetMapLevelReply GetMapLevel(Session& session, const GetMapLevelArgs&) {
    const Player& player = session.You();
    GetMapLevelReply reply = player.map_level;
    reply.actual_map_level = std::max(LevelOf(player.self.lumeth_fan), reply.user_map_level);  // never below the level that the player has seen
    reply.actual_recognition = RecognitionOf(player);
    return reply;
}

UpdateMapLevelReply UpdateMapLevel(Session& session, const UpdateMapLevelArgs&) {
    const GetMapLevelReply now = GetMapLevel(session, {});
    GetMapLevelReply& seen = session.You().map_level;
    const GetMapLevelReply before = seen;
    seen.user_map_level = now.actual_map_level;
    seen.user_recognition = now.actual_recognition;
    return {
        seen.user_map_level > before.user_map_level, before.user_map_level, before.user_recognition, seen.user_map_level, seen.user_recognition, {}};
}

}  // namespace

void AddOfferCalls(Calls& calls) {
    calls.On(OfferService::GetMapLevel, GetMapLevel);
    calls.On(OfferService::UpdateMapLevel, UpdateMapLevel);
}

}  // namespace StandIn
