// Cleans what players type before it is shown or sent.
#pragma once
#include <string>
#include <string_view>

namespace Ovra::InputUtility {

// What is neither white space, kana, kanji, a letter, a digit nor a known symbol becomes the text "common_square", an
// emoji two of them. So do all < and > when the text could hold a tag.
std::string CheckInputText(std::string_view str);

// Of one UTF-16 unit; full-width forms count too.
bool IsHiragana(char16_t c);
bool IsKatakana(char16_t c);
bool IsKanji(char16_t c);
bool IsNum(char16_t c);
bool IsAlphabet(char16_t c);
bool IsSymbol(char16_t c);
std::string IsTag(std::string text);  // the rule for < and > alone

}  // namespace Ovra::InputUtility
