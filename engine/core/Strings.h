// Functions for UTF-8 texts. Length and Cut count UTF-16 units: a character above U+FFFF, such as most emojis, counts as two.
// Cut never leaves half of a character.
#pragma once
#include <climits>
#include <string>
#include <string_view>
#include <vector>

namespace Strings {

int Length(std::string_view text);
std::string Cut(std::string_view text, int from, int count = INT_MAX);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);  // leaves out unpaired surrogates

// The character at byte `at`; moves `at` behind it. Bytes that are no character read as U+FFFD.
char32_t Next(std::string_view text, size_t& at);
void Append(std::string& text, char32_t character);

bool IsSpace(char32_t character);  // also the full-width space
std::string Trim(std::string_view text);
std::string WithoutEnd(std::string_view text, std::string_view end);  // the same text if it ends otherwise
std::vector<std::string> Split(std::string_view text, std::string_view separator);
// The words of a line, up to a comment, which begins with a '#'. Text in quotation marks is one word.
std::vector<std::string_view> Words(std::string_view line);
std::string Replace(std::string_view text, std::string_view what, std::string_view by);  // each occurrence

std::string Quoted(std::string_view text);

std::string Upper(std::string_view text);
std::string Lower(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// Compares Japanese readings in the order of the kana syllabary. Small kana and katakana count as normal hiragana.
// The result is below 0 when `a` comes first, and 0 only for equal texts.
int CompareKana(std::string_view a, std::string_view b);

}  // namespace Strings
