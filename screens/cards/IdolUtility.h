// Look-ups over the player's idols.
#pragma once
#include <string>

namespace Ovra {

namespace Connection {
struct IdolStatus {
    int mst_idol_id = 0;
    std::string resource_id;
};
}  // namespace Connection

namespace IdolUtility {
inline const Connection::IdolStatus* GetStatus(int) { return nullptr; }  // no idol list is kept yet
}

}  // namespace Ovra
