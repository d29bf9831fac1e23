// Texts are UTF-8. Lengths and places count UTF-16 units, as servers, scripts and input limits do: a character
// outside the basic plane counts as two, and no cut leaves half of one.
#pragma once
#include <climits>
#include <string>
#include <string_view>
#include <vector>

namespace Strings {

int Length(std::string_view text);
std::string Cut(std::string_view text, int from, int count = INT_MAX);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);  // two halves join; one alone is left out

// The character at byte `at`, which moves behind it. Bytes that are no character read as U+FFFD.
char32_t Next(std::string_view text, size_t& at);
void Append(std::string& text, char32_t character);

bool IsSpace(char32_t character);  // also the full-width one
std::string Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view by);  // every one

std::string Quoted(std::string_view text);  // in quotation marks

std::string Upper(std::string_view text);
std::string Lower(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// The order of readings by the kana syllabary: small and katakana forms count as plain hiragana.
// Below 0 when a comes first, 0 only for equal texts.
int CompareKana(std::string_view a, std::string_view b);

}  // namespace Strings
