#include "tools/concerts/Lips.h"

#include <array>

namespace tools::concerts {

std::string_view KanaOf(std::string_view syllable) {
    struct Row {
        std::string_view begins;
        std::array<std::string_view, 5> kana;  // a i u e o
    };
    // In `rows`, the first match counts, so "ny" comes before "n". Sounds that move the lips alike share their kana: "ga" has that of "ka".
    static constexpr std::array<std::string_view, 5> a{"ア", "イ", "ウ", "エ", "オ"}, k{"カ", "キ", "ク", "ケ", "コ"}, s{"サ", "シ", "ス", "セ", "ソ"},
        t{"タ", "チ", "ツ", "テ", "ト"}, n{"ナ", "ニ", "ヌ", "ネ", "ノ"}, h{"ハ", "ヒ", "フ", "ヘ", "ホ"}, m{"マ", "ミ", "ム", "メ", "モ"},
        y{"ヤ", "イ", "ユ", "エ", "ヨ"}, r{"ラ", "リ", "ル", "レ", "ロ"}, w{"ワ", "イ", "ウ", "エ", "ヲ"};
    static constexpr Row rows[] = {{"cch", t}, {"ts", t}, {"ch", t}, {"sh", s}, {"k", k}, {"g", k}, {"s", s}, {"z", s}, {"j", s}, {"t", t}, {"d", t},
                                   {"ny", y}, {"n", n}, {"h", h}, {"f", h}, {"b", h}, {"p", h}, {"m", m}, {"y", y}, {"r", r}, {"w", w}, {"", a}};
    constexpr std::string_view vowels = "aiueo";
    const size_t last = syllable.find_last_of(vowels);
    if (last == syllable.npos) return "ン";
    const size_t vowel = vowels.find(syllable[last]);
    for (const Row& row : rows)
        if (syllable.starts_with(row.begins)) return row.kana[vowel];
    return a[vowel];
}

}  // namespace tools::concerts
