/*
 * Cleans typed text as UTF-16, one unit at a time. CheckInputText first joins accents with their
 * letters, then replaces what IsAllowed rejects, and finally lets IsTag break up possible tags.
 * The joining must come first, because an accent on its own isn't allowed and would be replaced.
 */
#include "ui/controls/InputUtility.h"

#include <hb.h>

#include "engine/core/Strings.h"
#include "ui/core/TextSource.h"

namespace Ovra::InputUtility {
namespace {

constexpr std::u16string_view Symbols =
    u"、。，．・：；？！゛゜´｀¨＾￣＿ヽヾゝゞ〃仝々〆〇ー―‐／＼～〜∥｜…‥‘’“”（）〔〕［］｛｝〈〉《》「」『』【】＋－±×÷＝≠＜＞≦≧∞∴♂♀°′″℃￥＄￠￡％＃"
    u"＆＊＠§☆★○●◎◇◆□■△▲▽▼※〒→←↑↓〓♪";

constexpr bool IsBetween(char16_t c, char16_t first, char16_t last) { return c >= first && c <= last; }

std::string Replacement() { return Vyxo::TextSource::current ? Vyxo::TextSource::current->GetText("common_square", {}) : ""; }

bool IsAccented(char16_t c) { return IsBetween(c, u'À', u'ɏ') || IsBetween(c, u'Ḁ', u'ỿ'); }

// Joins letters with the accents that follow them: some keyboards and copied texts have accents as characters of their own.
std::u16string JoinAccents(std::u16string_view text) {
    std::u16string joined;
    for (const char16_t c : text) {
        hb_codepoint_t both = 0;
        const bool isAccent = IsBetween(c, 0x300, 0x36F) && !joined.empty();
        // The joined letter takes the place of the last one, so a second accent can join it, too:
        // e, U+0302 and U+0301 become ê, then ế. An accent that doesn't combine is kept here and
        // replaced later.
        if (isAccent && hb_unicode_compose(hb_unicode_funcs_get_default(), joined.back(), c, &both)) joined.back() = char16_t(both);
        else joined += c;
    }
    return joined;
}

bool IsAllowed(char16_t c) {
    return IsAccented(c) || Strings::IsSpace(c) || IsHiragana(c) || IsKatakana(c) || IsKanji(c) || IsAlphabet(c) || IsSymbol(c) || IsNum(c);
}

}  // namespace

bool IsHiragana(char16_t c) { return IsBetween(c, 0x3040, 0x309F); }
bool IsKatakana(char16_t c) {
    return IsBetween(c, 0x30A0, 0x30FF) || IsBetween(c, 0x31F0, 0x31FF) || IsBetween(c, 0x3099, 0x309C) || IsBetween(c, 0xFF65, 0xFF9F);
}
// Kanji beyond U+FFFF arrive as two surrogates, which match none of these ranges, so each such
// kanji gives two replacements.
bool IsKanji(char16_t c) { return IsBetween(c, 0x4E00, 0x9FFF) || IsBetween(c, 0xF900, 0xFAFF) || IsBetween(c, 0x3400, 0x4DBF); }
bool IsNum(char16_t c) { return IsBetween(c, '0', '9') || IsBetween(c, 0xFF10, 0xFF19); }
bool IsAlphabet(char16_t c) {
    return IsBetween(c, 'a', 'z') || IsBetween(c, 'A', 'Z') || IsBetween(c, 0xFF41, 0xFF5A) || IsBetween(c, 0xFF21, 0xFF3A);
}
// The range from ! to ~ includes < and >, so these pass IsAllowed and are left to IsTag.
bool IsSymbol(char16_t c) { return IsBetween(c, '!', '~') || Symbols.find(c) != Symbols.npos; }

std::string IsTag(std::string text) {
    bool couldBeTag = false;
    for (const std::string& line : Strings::Split(text, "\n")) {
        // A line counts only if a > follows its first <: "a<b>" does, "1 < 2" and "b > a < c"
        // don't. One such line is enough to have < and > replaced in the whole text.
        const size_t open = line.find('<');
        couldBeTag |= open != line.npos && line.find('>', open) != line.npos;
    }
    if (!couldBeTag) return text;
    const std::string replacement = Replacement();
    return Strings::Replace(Strings::Replace(text, "<", replacement), ">", replacement);
}

std::string CheckInputText(std::string_view str) {
    const std::u16string replacement = Strings::ToUtf16(Replacement());
    std::u16string result;
    for (const char16_t c : JoinAccents(Strings::ToUtf16(str))) {
        if (IsAllowed(c)) result += c;
        else result += replacement;
    }
    return IsTag(Strings::FromUtf16(result));
}

}  // namespace Ovra::InputUtility
