// The mouth movements of singing.
#pragma once
#include <string>
#include <string_view>

namespace tools::concerts {

constexpr std::string_view ClosedLips = "＿";

// The katakana of a sung syllable such as "shi", as FaceCtrl knows it; "ン" if the syllable has no vowel.
std::string_view KanaOf(std::string_view syllable);

}  // namespace tools::concerts
