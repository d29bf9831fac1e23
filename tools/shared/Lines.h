// Reads text files line by line. Errors name the file and the line.
#pragma once
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Vector.h"
#include "tools/shared/NoSuch.h"

namespace tools {

struct Misread : std::runtime_error {  // its text begins with the file and the line
    using runtime_error::runtime_error;
};

struct TextLine {
    std::string file;
    int number = 0;
    bool isIndented = false;
    std::vector<std::string> words;
    std::shared_ptr<const std::string> entry;  // the text of this line and of those that belong to it, if ReadEntries() has read it

    std::string Place() const { return file + ":" + std::to_string(number); }
    [[noreturn]] void Fail(const std::string& what) const { throw Misread(Place() + ": " + what); }
    void Run(const std::function<void()>& act) const;  // an error that `act` raises is reported with this line
    TextLine From(size_t word) const;                  // without the words before this one
    std::string Text(size_t from = 0) const;           // the words from this one on, with a blank between each two
    const std::string& Word(size_t index, const char* what) const;
    double Number(size_t index, const char* what, double least = -HUGE_VAL) const;
    int Whole(size_t index, const char* what, int least, int most) const;
    void MustEnd(size_t from) const;  // refuses words from this one on
};

// Leaves out empty lines and comments. A comment begins with a '#' that begins the line or stands alone between blanks.
std::vector<TextLine> ReadLines(const std::string& path);
// Calls the function for each line; an error that it raises is reported with the line.
void EachLine(const std::vector<TextLine>& lines, const std::function<void(const TextLine&)>& read);
inline void EachLine(const std::string& path, const std::function<void(const TextLine&)>& read) { EachLine(ReadLines(path), read); }

// Reads a text with many entries, of which each step of the build uses few. An entry is a line with the indented lines below it. For each entry
// that a step uses, call Use() with one of its lines: the step runs again only when one of these entries has changed. See
// tools/figures/pictures/Changes.h.
std::vector<TextLine> ReadEntries(const std::string& path);
void Use(const TextLine& line);

// Refuses further words. most: how many a line can have, by its first word; other lines have any number.
void CheckLength(const TextLine& line, const std::map<std::string_view, size_t>& most);

double ParseNumber(const TextLine& line, const std::string& text);
int ParseCount(const TextLine& line, const std::string& text);                   // a whole number from 1 to 10000
std::vector<float> ParseNumbers(const TextLine& line, const std::string& text);  // "0.5,1"
Vector3 ParseVector(const TextLine& line, const std::string& text);
std::optional<Color> ColorOf(std::string_view text);  // "#RRGGBB"
Color ParseColor(const TextLine& line, const std::string& text);

// Removes words such as "wood=dark", which uses the paint "dark" where a part names "wood", and returns them with the outer ones.
using PaintNames = std::map<std::string, std::string>;
PaintNames TakeNames(TextLine& line, const PaintNames& outer = {});

// Returns what a text names, or raises an error if there is none. kind: such as "pose"
template <class Map>
const auto& FindNamed(const Map& all, std::string_view kind, std::string_view name) {
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error(NoSuch(kind, name, all));
    return found->second;
}

// The keys that a line may have, by the line's first word.
using Keys = std::map<std::string_view, std::vector<std::string_view>>;

// A line with words like "key=value".
struct NamedLine : TextLine {
    NamedLine(TextLine line, const Keys& known);

    std::map<std::string, std::string, std::less<>> values;
    std::string Text(std::string_view key, std::string_view usual = "") const;
    float NumberOf(std::string_view key, float usual, float least = -HUGE_VALF) const;
    std::vector<float> NumbersOf(std::string_view key, std::vector<float> usual) const;  // as many as `usual` has
};

// Calls `call` with each option and its value, such as "loud -20", from word `from` on. `call` returns false if it refuses the option.
template <class F>
void EachOption(const TextLine& line, size_t from, F&& call) {
    for (size_t i = from; i < line.words.size(); i += 2) {
        if (i + 1 >= line.words.size()) line.Fail("\"" + line.words[i] + "\" has no value");
        if (!call(line.words[i], line.words[i + 1])) line.Fail("there is no option \"" + line.words[i] + " " + line.words[i + 1] + "\"");
    }
}

// The options that a line may have, and where their values go: into a variable or to a function. An int is a count from 1 to 10000, a bool 0 or 1.
using Options =
    std::map<std::string_view, std::variant<float*, double*, int*, bool*, std::string*, Vector3*, std::optional<Vector3>*, Color*,
                                            std::vector<float>*, std::vector<std::string>*, std::function<void(const std::string& value)>>>;
void ReadOptions(const TextLine& line, size_t from, const Options& options);

}  // namespace tools
