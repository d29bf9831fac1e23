#include "standin/ContentFiles.h"

#include "engine/data/Files.h"
#include "engine/link/Codecs.h"

namespace StandIn {

std::string ContentFiles::Version() {
    const std::lock_guard guard(lock_);
    const std::string path = Files::Join(folder_, CatalogueName);
    if (const DateTime written = Files::LastWrite(path); written != versionFrom_) {
        version_ = Codecs::ToHex(Codecs::Md5(Files::Read(path).value_or(""))).substr(0, 8);
        versionFrom_ = written;
    }
    return version_;
}

std::optional<ContentFiles::File> ContentFiles::Find(std::string_view name) {
    const auto path = Files::JoinOutside(folder_, name);
    auto bytes = path ? Files::Read(*path) : std::nullopt;
    if (!bytes) return std::nullopt;
    const std::string tag = name == CatalogueName ? Version() : std::to_string(Files::LastWrite(*path).Ticks());
    return File{tag, std::move(*bytes)};
}

}  // namespace StandIn
