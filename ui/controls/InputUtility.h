// Cleans what players type before it is shown or sent.
#pragma once
#include <string>
#include <string_view>

namespace Ovra::InputUtility {

// Keeps white space, kana, kanji, Latin letters, digits and known symbols. All else is replaced by the text "common_square", once for
// each UTF-16 unit, so most emojis become two squares. If the text could contain a tag, all < and > are replaced, too.
std::string CheckInputText(std::string_view str);

// These test one UTF-16 unit; full-width forms count, too.
bool IsHiragana(char16_t c);
bool IsKatakana(char16_t c);
bool IsKanji(char16_t c);
bool IsNum(char16_t c);
bool IsAlphabet(char16_t c);
bool IsSymbol(char16_t c);
std::string IsTag(std::string text);  // replaces only < and >, and only if the text could contain a tag

}  // namespace Ovra::InputUtility
