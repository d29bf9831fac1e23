// What a text tells of one thing: an idol's hair, a piece of a costume. Raises an error for what it can't be, and for what nobody
// has asked about: that is a slip.
#pragma once
#include <set>
#include <string>
#include <string_view>

#include "engine/core/Vector.h"
#include "engine/data/JsonValue.h"

namespace Figures {

class Details {
public:
    explicit Details(const JsonValue& text) : text_(text) {}

    JsonValue operator[](const char* name) const { return asked_.insert(name), text_[name]; }
    float Number(const char* name, float usual) const;
    bool Flag(const char* name) const;
    Color ColorOf(const char* name, const Color& usual) const;
    std::string_view Choice(const char* name, std::initializer_list<std::string_view> choices) const;  // the first is the usual one
    void CheckAsked() const;

private:
    JsonValue text_;
    mutable std::set<std::string_view> asked_;
};

}  // namespace Figures
