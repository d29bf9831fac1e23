// Builds JSON for which there is no class with RECORD. Values are objects, lists, and all types that fields of such a class can have.
//
//   JsonPart object{{"name", name}, {"scale", JsonList{1, -1, 1}}};
//   if (!tag.empty()) object.Add("tag", tag);
//   WriteFile(path, JsonPart{{"roots", JsonList{object}}});
#pragma once
#include <cmath>
#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Strings.h"
#include "engine/data/Json.h"

namespace tools {

class JsonPart {
public:
    JsonPart() = default;  // an object without members
    JsonPart(std::initializer_list<std::pair<std::string_view, JsonPart>> members) {
        for (const auto& [key, value] : members) Add(key, value);
    }
    template <class T>
        requires(!std::derived_from<T, JsonPart>)
    JsonPart(const T& value) {
        if constexpr (std::convertible_to<T, std::string_view>) text_ = Json::Write(std::string(value));
        else if constexpr (std::same_as<T, JsonValue>) text_ = value.Write();
        else text_ = Json::Write(value);
    }

    JsonPart& Add(std::string_view key, const JsonPart& value) { return Put(Strings::Quoted(key) + ":" + value.text_); }
    bool IsEmpty() const { return text_.size() == 2; }
    operator std::string_view() const { return text_; }

protected:
    JsonPart& Put(std::string_view part) {
        const char end = text_.back();
        text_.pop_back();
        if (text_.size() > 1) text_ += ',';
        text_.append(part) += end;
        return *this;
    }

    std::string text_ = "{}";
};

class JsonList : public JsonPart {
public:
    JsonList(std::initializer_list<JsonPart> values = {}) {
        text_ = "[]";
        for (const JsonPart& value : values) Put(value);
    }
    void Add(const JsonPart& value) { Put(value); }
};

// Rounds to a multiple of 1 / steps, usually to four decimals.
template <std::floating_point T>
T Rounded(T number, T steps = 10000) {
    return std::round(number * steps) / steps + T(0);
}
inline JsonList Rounded(Vector3 v) { return {Rounded(v.x), Rounded(v.y), Rounded(v.z)}; }

}  // namespace tools
