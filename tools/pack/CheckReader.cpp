/*
 * Lets an asset's own reading code run as a check: what goes wrong becomes a fault in the Packer,
 * and reading goes on with an empty value or null. Get and Open both resolve paths through LookUp,
 * which records every look-up and its answer in the Check, so that a later run can tell whether
 * the result still holds.
 */
#include "tools/pack/CheckReader.h"

#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"

namespace tools::pack {

using Strings::Quoted;

CheckReader::CheckReader(Packer& packer, const Packer::Found& found, Packer::Check& check) : packer_(packer), found_(found), check_(check) {
    path_ = found->path;
    description_ = found->description;
    bytes_ = packer.Content(*found);
}

JsonValue CheckReader::Json() {
    try {
        return packer_.Text(*found_);
    } catch (const JsonError& error) {
        packer_.AddFault(check_, error.In(found_->source));
        return {};
    }
}

Asset<Object> CheckReader::Get(std::string_view path, const ClassInfo& type, const JsonValue& place) {
    if (path.empty()) return nullptr;
    // "a.sheet#b" is looked up as "a.sheet", and "b" must then be among its parts. Without a "#",
    // the substr below takes the whole path.
    const size_t hash = path.rfind('#');
    const Packer::Found found = LookUp(path.substr(0, hash), type, place);
    if (!found.package) return nullptr;
    if (hash != path.npos) {
        const std::string_view part = path.substr(hash + 1);
        if (!std::ranges::count(found->parts, part)) Fault(Quoted(path.substr(0, hash)) + " has no part " + Quoted(part), place);
    }
    // Null doesn't mean that the asset is missing: one whose kind isn't light is looked up and
    // recorded, but not read.
    return AssetKind::Of(found->path).isLight ? packer_.Read(found) : nullptr;
}

AssetReader* CheckReader::Open(std::string_view path, const ClassInfo& type, const JsonValue& place) {
    const Packer::Found found = LookUp(path, type, place);
    // The new reader shares check_, so what it looks up counts as references of the asset being
    // checked, while its faults name the opened file.
    return found.package ? opened_.emplace_back(std::make_unique<CheckReader>(packer_, found, check_)).get() : nullptr;
}

void CheckReader::Fault(std::string_view what, const JsonValue& place) {
    packer_.AddFault(check_, found_->source + (place.Exists() ? ":" + std::to_string(place.Line()) : "") + ": " + std::string(what));
}

Packer::Found CheckReader::LookUp(std::string_view path, const ClassInfo& type, const JsonValue& place) {
    Packer::Reference reference;
    reference.package = found_.package->name;
    reference.path = path;
    reference.type = type.name;
    reference.answer = packer_.Answer(reference);
    const Packer::Found found = packer_.Find(*found_.package, path, &type);
    if (!found.package) Fault("there is no " + std::string(type.ShortName()) + " " + Quoted(path), place);
    else if (!std::ranges::count(check_.needs, found->path)) check_.needs.push_back(found->path);  // with its ending, which `path` may lack
    check_.references.push_back(std::move(reference));
    return found;
}

}  // namespace tools::pack
