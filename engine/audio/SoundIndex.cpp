/*
 * Builds a tree from the events of a streaming JSON parser. The builder keeps a stack of the lists
 * and records still open; each new value goes into the innermost one, or becomes the root if none
 * is open. A handler that returns false ends the parse, and then the caller gets no tree.
 */
#include "engine/audio/SoundIndex.h"

#include <rapidjson/reader.h>

#include <algorithm>
#include <utility>

namespace {
struct Builder {
    using Kind = SoundIndex::Kind;
    static constexpr size_t Deepest = 16;

    SoundIndex root;
    std::vector<SoundIndex*> open{};
    std::string name;

    SoundIndex* Add(SoundIndex value) {
        if (open.empty()) return &(root = std::move(value));
        // Taking the name also clears it, so the elements of a list stay nameless: in {"a":[1,2]}
        // the list gets "a", and 1 and 2 get none.
        value.name = std::exchange(name, {});
        // Growth may move earlier members, but those are closed by now, so no pointer in `open`
        // refers to them.
        return &open.back()->members.emplace_back(std::move(value));
    }
    bool Put(Kind kind, double number, bool isWhole, std::string text = {}) {
        Add({.kind = kind, .isWhole = isWhole, .number = number, .text = std::move(text)});
        return true;
    }
    bool Begin(Kind kind) {
        if (open.size() == Deepest) return false;
        open.push_back(Add({.kind = kind}));
        return true;
    }
    bool End() {
        open.pop_back();
        return true;
    }

    bool Null() { return Put(Kind::None, 0, false); }
    bool Bool(bool value) { return Put(Kind::Flag, value, false); }
    bool Int(int value) { return Put(Kind::Number, value, true); }
    bool Uint(unsigned value) { return Put(Kind::Number, value, true); }
    bool Int64(int64_t value) { return Put(Kind::Number, static_cast<double>(value), true); }
    bool Uint64(uint64_t value) { return Put(Kind::Number, static_cast<double>(value), true); }
    bool Double(double value) { return Put(Kind::Number, value, false); }
    bool RawNumber(const char*, unsigned, bool) { return false; }
    bool String(const char* text, unsigned size, bool) { return Put(Kind::Text, 0, false, {text, size}); }
    bool Key(const char* text, unsigned size, bool) {
        name.assign(text, size);
        return true;
    }
    bool StartObject() { return Begin(Kind::Record); }
    bool EndObject(unsigned) { return End(); }
    bool StartArray() { return Begin(Kind::List); }
    bool EndArray(unsigned) { return End(); }
};
}  // namespace

std::optional<SoundIndex> SoundIndex::Parse(std::string_view text) {
    const std::string copy(text);  // ends in a zero
    rapidjson::StringStream stream(copy.c_str());
    rapidjson::Reader reader;
    Builder builder;
    if (!reader.Parse<rapidjson::kParseIterativeFlag>(stream, builder)) return {};
    return std::move(builder.root);
}

// A linear search: the first of several members with the same name wins. The shared empty node
// lets lookups be chained through absent members.
const SoundIndex& SoundIndex::operator[](std::string_view wanted) const {
    static const SoundIndex none;
    auto found = std::ranges::find(members, wanted, &SoundIndex::name);
    return found == members.end() ? none : *found;
}
