// The mouth movements of singing.
#pragma once
#include <string>
#include <string_view>

namespace concerts {

constexpr std::string_view ClosedLips = "＿";

// The kana of a sung syllable such as "shi", in FaceCtrl's spelling; if there is none, the kana of its vowel.
std::string_view KanaOf(std::string_view syllable);

}  // namespace concerts
