// The names of faces in the texts of stories, concerts and the home. Those in pictures are in content/figures/cards/faces.txt.
#pragma once
#include <algorithm>
#include <iterator>
#include <string_view>

namespace tools {

// In the order of the game's numbers. `figures faces` shows them in this order, too.
constexpr std::string_view FaceNames[] = {
    "normal",   "bright",   "curious", "relieved",  "shy",     "smile",        "moved",      "troubled_smile", "serious", "bold",
    "scheming", "thinking", "puzzled", "surprised", "shocked", "exasperated",  "displeased", "angry",          "anxious", "sad",
    "crying",   "in_pain",  "sulking", "reluctant", "bored",   "disappointed", "wink_right", "wink_left",
};

// From 1 on; 0 if there is no such face.
constexpr int FaceNumber(std::string_view name) {
    const auto* face = std::ranges::find(FaceNames, name);
    return face == std::end(FaceNames) ? 0 : int(face - FaceNames) + 1;
}

}  // namespace tools
