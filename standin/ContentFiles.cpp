#include "standin/ContentFiles.h"

#include "engine/data/Files.h"
#include "engine/link/Codecs.h"

namespace StandIn {
namespace {

// A checksum of the content. The modification time isn't enough: files of two builds may have the same one.
std::string TagOf(std::string_view bytes) { return Codecs::ToHex(Codecs::Md5(bytes)).substr(0, 8); }

}  // namespace

std::string ContentFiles::Version() const { return TagOf(Files::Read(Files::Join(folder_, CatalogueName)).value_or("")); }

std::optional<ContentFiles::File> ContentFiles::Find(std::string_view name) const {
    const auto path = Files::JoinUntrusted(folder_, name);
    auto bytes = path ? Files::Read(*path) : std::nullopt;
    if (!bytes) return std::nullopt;
    const std::string tag = TagOf(*bytes);
    return File{tag, std::move(*bytes)};
}

}  // namespace StandIn
