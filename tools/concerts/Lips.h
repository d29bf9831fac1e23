// What a mouth does while it sings.
#pragma once
#include <string>
#include <string_view>

namespace concerts {

constexpr std::string_view ClosedLips = "＿";

// The kana of a sung syllable such as "shi", as faces know them; its vowel alone where there is none.
std::string_view KanaOf(std::string_view syllable);

}  // namespace concerts
