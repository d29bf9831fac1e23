// The keys of the texts for a lounge's conditions, indexed by the enums' values.
#pragma once
#include "wire/Enums.h"

namespace Ovra::Lumeth {

// Entry 0 has the same key in all three tables, and is also what KeyOf falls back to.
inline constexpr const char* approval_type_str[] = {"lounge_condition_pu_01", "lounge_condition_pu_03_c", "lounge_condition_pu_04_c"};
inline constexpr const char* mood_type_str[] = {
    "lounge_condition_pu_01", "lounge_condition_pu_06", "lounge_condition_pu_07",
    "lounge_condition_pu_08", "lounge_condition_pu_09", "lounge_condition_pu_10",
};
// The keys have a gap: value 4 gives lounge_condition_pu_15 but value 5 gives
// lounge_condition_pu_20, so a key can't be computed from the value.
inline constexpr const char* play_style_type_str[] = {
    "lounge_condition_pu_01", "lounge_condition_pu_12", "lounge_condition_pu_13",
    "lounge_condition_pu_14", "lounge_condition_pu_15", "lounge_condition_pu_20",
};

inline const char* KeyOf(Connection::LoungeApprovalType type) {
    // As unsigned, a negative value becomes a large one, so one comparison covers both ends: 2
    // gives the last entry, while 3 and -1 give entry 0.
    return approval_type_str[unsigned(type) < std::size(approval_type_str) ? int(type) : 0];
}
inline const char* KeyOf(Connection::LoungeMoodType type) { return mood_type_str[unsigned(type) < std::size(mood_type_str) ? int(type) : 0]; }
inline const char* KeyOf(Connection::LoungePlayStyleType type) {
    return play_style_type_str[unsigned(type) < std::size(play_style_type_str) ? int(type) : 0];
}

}  // namespace Ovra::Lumeth
