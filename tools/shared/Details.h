// The settings of one thing in a text, such as an idol's hair or a piece of a costume. Number, Flag, ColorOf and Choice raise errors
// for invalid values, CheckAsked for settings that nobody has read, as they are probably misspelt.
#pragma once
#include <algorithm>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/Vector.h"
#include "engine/data/JsonValue.h"
#include "tools/shared/NoSuch.h"

namespace tools {

class Details {
public:
    explicit Details(const JsonValue& text) : text_(text) {
        if (text && !text.IsObject()) throw std::runtime_error(text.Write() + " should be an object, such as {\"color\": \"#FF0000\"}");
    }

    JsonValue operator[](const char* name) const { return asked_.insert(name), text_[name]; }
    float Number(const char* name, float usual, float least = -1000, float most = 1000) const;
    bool Flag(const char* name) const;
    Color ColorOf(const char* name, const Color& usual) const;
    std::string_view Choice(const char* name, std::initializer_list<std::string_view> choices) const;  // the first one is the default
    // The row of a table whose `name` is chosen; the first one is the default.
    template <class Table>
    const auto& RowOf(const char* name, const Table& table) const {
        const JsonValue value = (*this)[name];
        const auto row = std::ranges::find(table, value ? value.Text() : table[0].name, [](const auto& each) { return each.name; });
        if (row == std::end(table)) throw std::runtime_error(NoSuch(name, value.Text(), table, [](const auto& each) { return each.name; }));
        return *row;
    }
    void CheckAsked() const;

private:
    JsonValue text_;
    mutable std::set<std::string_view> asked_;
};

}  // namespace tools
