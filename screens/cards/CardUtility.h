// Look-ups over the player's cards and costumes.
#pragma once
#include <vector>

namespace Ovra {

namespace Connection {
struct CardStatus {
    int mst_card_id = 0;
    bool is_awakened = false;
};
struct CostumeStatus {
    int mst_costume_id = 0;
};
}  // namespace Connection

// No card list is kept yet.
namespace CardUtility {
inline std::vector<Connection::CardStatus> GetStatusList() { return {}; }
}
namespace CostumeUtility {
inline std::vector<Connection::CostumeStatus> GetStatusList() { return {}; }
}

}  // namespace Ovra
