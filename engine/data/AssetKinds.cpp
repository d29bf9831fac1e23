/*
 * Finds the way to read an asset by its path's ending. AssetKind objects enter their data in a
 * shared map, and Of looks it up, with plain text as the fallback.
 */
#include "engine/data/AssetKinds.h"

#include <map>

#include "engine/data/Files.h"

DESCRIBE(TextAsset)

namespace {

std::map<std::string_view, AssetKind::Data>& Kinds() {
    // Created at first use, so an AssetKind can register while static objects are still being
    // constructed.
    static std::map<std::string_view, AssetKind::Data> kinds;
    return kinds;
}

Asset<Object> ReadText(AssetReader& reader) { return MakeAsset<TextAsset>(reader.Name(), reader.Bytes(), reader.Keeper()); }

}  // namespace

std::string AssetReader::Name() const {
    const std::string_view name = Files::NameOf(path_);
    return std::string(name.substr(0, name.rfind('.')));
}

JsonValue AssetReader::Json() {
    try {
        return JsonValue::Parse(bytes_);
    } catch (const JsonError& error) {
        // Invalid JSON is reported through the reader, and the caller goes on with an empty value.
        Fault(error.what());
        return {};
    }
}

AssetKind::AssetKind(const Data& data) { Kinds()[data.ending] = data; }

const AssetKind::Data& AssetKind::Of(std::string_view path) {
    static const Data text{.ending = "", .type = &TextAsset::Info, .read = ReadText, .onAnyThread = true, .isLight = true};
    const size_t dot = path.rfind('.');
    if (dot == path.npos) return text;
    // Endings include the dot: "a.b.json" looks up ".json".
    auto kind = Kinds().find(path.substr(dot));
    return kind == Kinds().end() ? text : kind->second;
}

bool AssetKind::IsKnown(std::string_view path) { return !Of(path).ending.empty(); }

TextAsset::TextAsset(std::string name, std::string_view bytes, std::shared_ptr<const void> keeper) : bytes_(bytes), keeper_(std::move(keeper)) {
    SetName(std::move(name));
    // Without a keeper nothing holds the bytes, so the asset views its own copy.
    if (!keeper_) bytes_ = own_ = bytes;
}

std::string TextAsset::Text() const { return std::string(bytes_.substr(bytes_.starts_with("\xEF\xBB\xBF") ? 3 : 0)); }
