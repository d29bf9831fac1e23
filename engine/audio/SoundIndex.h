// A small JSON text read into a tree: the indexes of sound files. Asking for what isn't there gives none.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class SoundIndex {
public:
    enum class Kind { None, Flag, Number, Text, List, Record };

    // None when the text is no JSON.
    static std::optional<SoundIndex> Parse(std::string_view text);

    Kind kind = Kind::None;
    bool isWhole = false;  // a number without fraction
    double number = 0;
    std::string text;
    std::string name;                 // as a member of a record
    std::vector<SoundIndex> members;  // of a record or list

    const SoundIndex& operator[](std::string_view name) const;
    bool IsNone() const { return kind == Kind::None; }
    bool IsTrue() const { return kind == Kind::Flag && number != 0; }
};
