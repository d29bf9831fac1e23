// JSON: records to text and back, and any text as a tree.
//
//   auto status = Json::Read<CardStatus>(text);       // a new record; what is absent is zero, "" or empty
//   Json::ReadOver(text, settings);                   // fields that the text lacks keep their values
//   std::string text = Json::Write(status);           // members in the order of the class's DESCRIBE, no white space
//   for (JsonValue song : JsonValue::Parse(text)["songs"]) Add(song["id"].Int(), song.Read<Song>());
//
// A text may hold any type that a field can have: a record, a list, a map. Readers accept what servers and people write:
// unknown members, a byte-order mark, NULs at the end, commas before } and ], numbers and flags as text. A member of
// the wrong kind counts as absent. Any thread may use this.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/data/JsonValue.h"

namespace Json {

std::string Write(const TypeInfo& type, const void* value, Style style = Style::Compact);
void Read(std::string_view text, const TypeInfo& type, void* value);      // what is absent becomes 0 or empty
void ReadOver(std::string_view text, const TypeInfo& type, void* value);  // what is absent keeps its value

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
