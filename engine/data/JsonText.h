// Wraps the JSON library for Json and JsonValue: parsing sends the items of a text to a sink, one after the other.
#pragma once
#ifdef __SSE2__
#define RAPIDJSON_SSE2
#endif
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/data/JsonValue.h"

namespace JsonText {

constexpr int DepthLimit = 200;
constexpr unsigned ParseFlags = rapidjson::kParseInsituFlag | rapidjson::kParseNumbersAsStringsFlag | rapidjson::kParseTrailingCommasFlag;

inline std::string_view Core(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    while (text.ends_with('\0')) text.remove_suffix(1);
    return text;
}

// Passes what the parser finds to a sink.
template <class Sink>
class Events {
public:
    explicit Events(Sink& sink) : sink_(sink) {}
    bool Null() { return sink_.Null(), true; }
    bool Bool(bool flag) { return sink_.Flag(flag), true; }
    bool RawNumber(const char* text, unsigned size, bool) { return sink_.Number({text, size}), true; }
    bool Int(int) { return false; }
    bool Uint(unsigned) { return false; }
    bool Int64(int64_t) { return false; }
    bool Uint64(uint64_t) { return false; }
    bool Double(double) { return false; }
    bool String(const char* text, unsigned size, bool) { return sink_.Text({text, size}), true; }
    bool StartObject() { return sink_.BeginObject(), ++depth_ < DepthLimit; }
    bool Key(const char* text, unsigned size, bool) { return sink_.Key({text, size}), true; }
    bool EndObject(unsigned) { return sink_.EndObject(), --depth_, true; }
    bool StartArray() { return sink_.BeginList(), ++depth_ < DepthLimit; }
    bool EndArray(unsigned) { return sink_.EndList(), --depth_, true; }

private:
    Sink& sink_;
    int depth_ = 0;
};

// The parser reads blocks of 16 bytes, so it may look beyond the end.
inline std::string CopyWithRoom(std::string_view text) {
    std::string copy;
    copy.reserve(text.size() + 16);
    copy = text;
    return copy;
}

// `text` is a copy of the source, made by CopyWithRoom: parsing overwrites it.
template <class Sink>
void Parse(char* text, std::string_view source, Sink& sink) {
    rapidjson::InsituStringStream stream(text);
    rapidjson::Reader reader;
    Events<Sink> events(sink);
    if (auto result = reader.Parse<ParseFlags>(stream, events); !result) {
        const bool isDeep = result.Code() == rapidjson::kParseErrorTermination;
        const int line = 1 + int(std::count(source.begin(), source.begin() + std::min(result.Offset(), source.size()), '\n'));
        throw JsonError(isDeep ? "Nested too deeply." : rapidjson::GetParseError_En(result.Code()), line);
    }
}

template <class Write>
std::string Written(Json::Style style, Write write) {
    rapidjson::StringBuffer buffer;
    if (style == Json::Style::Indented) {
        rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
        write(writer);
    } else {
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        write(writer);
    }
    return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace JsonText
