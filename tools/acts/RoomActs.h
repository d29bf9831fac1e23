// Who does what in a room: the tables from which the home chooses acts by chance.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "tools/acts/Act.h"
#include "tools/shared/WriteJson.h"

namespace tools::acts {

struct RoomActs {
    JsonList single, together;     // rows for one idol, and for several who do something together
    std::set<std::string> played;  // the names of the acts in them
};
RoomActs ReadRoomActs(const std::string& file, const Acts& acts);  // the room's .room file must lie beside it

// The acts that each idol does more often, or less often, than other idols. Lines are CODE ACT RATE [ACT RATE...].
using Likes = std::map<std::string, std::vector<std::pair<std::string, float>>>;
Likes ReadLikes(const std::string& file, const Acts& acts, const std::vector<Idol>& idols);
JsonList LikesIn(const RoomActs& room, const Likes& likes);

}  // namespace tools::acts
