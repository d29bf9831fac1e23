/*
 * Splits texts into lines of words and converts the words to numbers, vectors, colours and
 * options. ReadLines and ReadEntries make the TextLines; the parsing functions take the line along
 * with the word, so that they can report errors through its Fail. The checks rely on Fail not
 * returning: the code after them uses the value without asking again. NamedLine goes one step
 * further and separates the words with "=" from the others when it is constructed.
 */
#include "tools/shared/Lines.h"

#include <algorithm>
#include <charconv>
#include <sstream>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/ReadText.h"

namespace tools {

// A Misread passes through unchanged. The text of any other standard exception goes to Fail, so
// errors from code that knows nothing about lines are reported for this one, too.
void TextLine::Run(const std::function<void()>& act) const try { act(); } catch (const Misread&) {
    throw;
} catch (const std::exception& error) {
    Fail(error.what());
}

// If `word` is past the end, the result has no words. It keeps the entry, so Use works with the
// shortened line as well.
TextLine TextLine::From(size_t word) const { return {file, number, isIndented, {words.begin() + std::min(word, words.size()), words.end()}, entry}; }

// Words are joined by single spaces, whatever stood between them in the file.
std::string TextLine::Text(size_t from) const {
    std::string text;
    for (size_t i = from; i < words.size(); ++i) text += (i > from ? " " : "") + words[i];
    return text;
}

const std::string& TextLine::Word(size_t index, const char* what) const {
    if (index >= words.size()) Fail(std::string(what) + " is missing");
    return words[index];
}

double TextLine::Number(size_t index, const char* what, double least) const {
    const double number = ParseNumber(*this, Word(index, what));
    if (number < least) Fail(std::string(what) + " is " + Numbers::ToText(least) + " at least");
    return number;
}

// "3.0" is accepted as 3, while "2.5" fails. The range is checked before the conversion to int.
int TextLine::Whole(size_t index, const char* what, int least, int most) const {
    const double number = Number(index, what);
    if (number != std::floor(number) || number < least || number > most)
        Fail(std::string(what) + " is a whole number from " + std::to_string(least) + " to " + std::to_string(most));
    return int(number);
}

// `from` is the number of words that are allowed, including the first: MustEnd(3) complains from
// words[3] on.
void TextLine::MustEnd(size_t from) const {
    if (words.size() > from) Fail("\"" + Text(from) + "\" is unknown here");
}

// Empty lines and comments are left out but still counted, so `number` is the place in the file.
// Each line that is returned has at least one word, which lets callers use words[0] without a
// check.
static std::vector<TextLine> LinesOf(const std::string& whole, const std::string& path) {
    std::istringstream file(whole);
    std::vector<TextLine> lines;
    std::string text;
    for (int number = 1; std::getline(file, text); ++number) {
        TextLine line{path, number, text.starts_with(' ') || text.starts_with('\t'), {}, {}};
        std::istringstream words(text);
        // Words such as "#4" (a note) may begin with '#', so inside a line only a '#' by itself begins a comment.
        for (std::string word; words >> word && word != "#" && !(line.words.empty() && word[0] == '#');) line.words.push_back(word);
        if (!line.words.empty()) lines.push_back(std::move(line));
    }
    return lines;
}

std::vector<TextLine> ReadLines(const std::string& path) { return LinesOf(ReadText(path), path); }

std::vector<TextLine> ReadEntries(const std::string& path) {
    std::vector<TextLine> lines = LinesOf(ReadUnrecorded(path), path);
    std::shared_ptr<std::string> entry;
    for (TextLine& line : lines) {
        // An entry is a line with the indented ones below it. They share one string, which is
        // still growing here, so after the loop even the first line has the text of the whole
        // entry. Tabs separate the lines, as BuildRecord writes one entry per line.
        if (!entry || !line.isIndented) entry = std::make_shared<std::string>();
        *entry += line.Text() + "\t";
        line.entry = entry;
    }
    return lines;
}

void EachLine(const std::vector<TextLine>& lines, const std::function<void(const TextLine&)>& read) {
    for (const TextLine& line : lines) line.Run([&] { read(line); });
}

// Lines from ReadLines have no entry, so nothing is recorded for them here.
void Use(const TextLine& line) {
    if (line.entry) BuildRecord::AddUsed(*line.entry);
}

// The lengths in `most` include the first word. Lines whose first word isn't in the table may have
// any length.
void CheckLength(const TextLine& line, const std::map<std::string_view, size_t>& most) {
    if (const auto length = most.find(line.words[0]); length != most.end()) line.MustEnd(length->second);
}

double ParseNumber(const TextLine& line, const std::string& text) {
    constexpr double Most = 1e6;  // higher numbers are mistakes
    // std::from_chars doesn't accept a leading plus sign. It does accept "inf" and "nan", hence
    // the test with isfinite below, and it stops at the first character that doesn't fit, so
    // "12px" is refused by comparing `end`.
    const char* begin = text.data() + (text[0] == '+');
    double value = 0;
    auto [end, error] = std::from_chars(begin, text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value)) line.Fail("\"" + text + "\" is not a number");
    if (std::abs(value) > Most) line.Fail("\"" + text + "\" is too large");
    return value;
}

int ParseCount(const TextLine& line, const std::string& text) {
    constexpr int Most = 10000;  // higher numbers are mistakes, and could fill the memory
    const auto count = Numbers::ParseInt(text);
    if (!count || *count < 1 || *count > Most) line.Fail("\"" + text + "\" is not a whole number from 1 to " + std::to_string(Most));
    return *count;
}

std::vector<float> ParseNumbers(const TextLine& line, const std::string& text) {
    std::vector<float> numbers;
    for (const std::string& part : Strings::Split(text, ",")) numbers.push_back(float(ParseNumber(line, part)));
    return numbers;
}

Vector3 ParseVector(const TextLine& line, const std::string& text) {
    const std::vector<float> n = ParseNumbers(line, text);
    if (n.size() != 3) line.Fail("\"" + text + "\" should be x,y,z");
    return {n[0], n[1], n[2]};
}

std::optional<Color> ColorOf(std::string_view text) {
    const auto rgb = text.size() == 7 && text[0] == '#' ? Numbers::ParseHex(text.substr(1)) : std::nullopt;
    if (!rgb) return {};
    // "#FF8000" gives 255, 128 and 0, thus about 1, 0.5 and 0. Short forms such as "#FFF" have
    // been refused above by their length.
    return Color(float(*rgb >> 16) / 255, float(*rgb >> 8 & 255) / 255, float(*rgb & 255) / 255);
}

Color ParseColor(const TextLine& line, const std::string& text) {
    const auto color = ColorOf(text);
    if (!color) line.Fail("\"" + text + "\" is not a colour; write it as #RRGGBB");
    return *color;
}

// Removes the words with "=" from the line and returns the outer names with these changes. The
// right sides are looked up in `outer`, not in the new names, so "a=b b=a" swaps two names
// regardless of order. A right side that isn't known there stands for itself.
PaintNames TakeNames(TextLine& line, const PaintNames& outer) {
    PaintNames names = outer;
    std::erase_if(line.words, [&](const std::string& word) {
        const size_t sign = word.find('=');
        if (sign == word.npos) return false;
        const std::string to = word.substr(sign + 1);
        const auto known = outer.find(to);
        names[word.substr(0, sign)] = known == outer.end() ? to : known->second;
        return true;
    });
    return names;
}

// The type of the pointer in `options` chooses how the text is parsed. An int is a count from 1 to
// 10000, so 0 is refused; a bool is written as a number, and any but 0 means true. An optional
// vector stays as it was if its option isn't given.
void ReadOptions(const TextLine& line, size_t from, const Options& options) {
    struct Reader {
        const TextLine& line;
        const std::string& text;
        void operator()(float* value) const { *value = float(ParseNumber(line, text)); }
        void operator()(double* value) const { *value = ParseNumber(line, text); }
        void operator()(int* value) const { *value = ParseCount(line, text); }
        void operator()(bool* value) const { *value = ParseNumber(line, text) != 0; }
        void operator()(std::string* value) const { *value = text; }
        void operator()(Vector3* value) const { *value = ParseVector(line, text); }
        void operator()(Color* value) const { *value = ParseColor(line, text); }
        void operator()(std::optional<Vector3>* value) const { *value = ParseVector(line, text); }
        void operator()(std::vector<float>* value) const { *value = ParseNumbers(line, text); }
        void operator()(std::vector<std::string>* value) const { *value = Strings::Split(text, ","); }
        void operator()(const std::function<void(const std::string&)>& take) const { take(text); }
    };
    EachOption(line, from, [&](const std::string& name, const std::string& text) {
        const auto option = options.find(name);
        if (option == options.end()) line.Fail(NoSuch("option", name, options));
        std::visit(Reader{line, text}, option->second);
        return true;
    });
}

// `known` lists the options allowed for each first word. From "lamp 2 size=3", the words "lamp"
// and "2" remain, and `values` gets "3" for "size". The words left over move up, so their indices
// don't depend on where the options stood. If an option is repeated, the last one counts.
NamedLine::NamedLine(TextLine line, const Keys& known) : TextLine(std::move(line)) {
    const auto keys = known.find(Word(0, "what it tells"));
    if (keys == known.end()) Fail("\"" + words[0] + "\" is unknown here");
    std::erase_if(words, [&](const std::string& word) {
        const size_t equals = word.find('=');
        if (equals == word.npos) return false;
        const std::string key = word.substr(0, equals);
        if (std::ranges::find(keys->second, key) == keys->second.end()) Fail(NoSuch("option", key, keys->second, std::identity()));
        values[key] = word.substr(equals + 1);
        return true;
    });
}

// "key=" gives an empty text, not the usual one.
std::string NamedLine::Text(std::string_view key, std::string_view usual) const {
    const auto value = values.find(key);
    return value == values.end() ? std::string(usual) : value->second;
}

// `usual` has to be at least `least` as well, since it takes the same path if the key is missing.
// NumbersOf gets a list of one, so there is exactly one number to take.
float NamedLine::NumberOf(std::string_view key, float usual, float least) const {
    const float number = NumbersOf(key, {usual})[0];
    if (number < least) Fail("\"" + std::string(key) + "\" is " + Numbers::ToText(least) + " at least");
    return number;
}

// The size of `usual` is also the required count: with three usual numbers, "1,2" fails.
std::vector<float> NamedLine::NumbersOf(std::string_view key, std::vector<float> usual) const {
    const auto value = values.find(key);
    if (value == values.end()) return usual;
    std::vector<float> numbers = ParseNumbers(*this, value->second);
    if (numbers.size() != usual.size())
        Fail("\"" + std::string(key) + "\" takes " + std::to_string(usual.size()) + (usual.size() == 1 ? " number" : " numbers"));
    return numbers;
}

}  // namespace tools
