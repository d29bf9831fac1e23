// The files of the content server: packed bundles and their catalogue.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace StandIn {

// Content may be packed while the server runs: each request gets the file that is in the folder now. Thread-safe.
class ContentFiles {
public:
    static constexpr std::string_view CatalogueName = "catalogue";

    explicit ContentFiles(std::string folder) : folder_(std::move(folder)) {}

    std::string Version() const;  // changes whenever a bundle changes

    struct File {
        std::string tag;  // changes with the bytes
        std::string bytes;
    };
    std::optional<File> Find(std::string_view name) const;

private:
    std::string folder_;
};

}  // namespace StandIn
