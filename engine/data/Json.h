// JSON: records to text and back, and any text as a tree.
//
//   auto status = Json::Read<CardStatus>(text);       // a new record; what is absent is zero, "" or empty
//   Json::ReadOver(text, settings);                   // absent members stay
//   std::string text = Json::Write(status);           // members in the order of the class's list, no white space
//   for (JsonValue song : JsonValue::Parse(text)["songs"]) Add(song["id"].Int(), song.Read<Song>());
//
// Whatever a field can be, a whole text can be: a record, a list, a map. Readers take what servers and people write:
// unknown members, a byte-order mark, NULs at the end, commas before } and ], numbers and flags as text. A value of
// the wrong kind counts as absent. Any thread may use this.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/data/JsonValue.h"

namespace Json {

std::string Write(const TypeInfo& type, const void* value, Style style = Style::Compact);
void Read(std::string_view text, const TypeInfo& type, void* value);      // as new
void ReadOver(std::string_view text, const TypeInfo& type, void* value);  // what is absent stays

template <class T>
std::string Write(const T& value, Style style = Style::Compact) {
    return Write(fields::bareInfo<T>, &value, style);
}
template <class T>
T Read(std::string_view text) {
    T value{};
    Read(text, fields::bareInfo<T>, &value);
    return value;
}
template <class T>
void ReadOver(std::string_view text, T& value) {
    ReadOver(text, fields::bareInfo<T>, &value);
}

}  // namespace Json
