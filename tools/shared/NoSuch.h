// Errors for names that don't exist.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tools {

// The one of these names that was probably meant; empty if none is similar enough.
std::string_view MeantName(std::string_view name, const std::vector<std::string_view>& known);

// Such as: there is no pose "wvae"; did you mean "wave"?
// known: a map or a list of things; nameOf: the member that is the name of such a thing, if that isn't `first`
template <class Things, class NameOf>
std::string NoSuch(std::string_view kind, std::string_view name, const Things& known, const NameOf& nameOf) {
    std::vector<std::string_view> names;
    for (const auto& each : known) names.emplace_back(std::invoke(nameOf, each));
    const std::string text = "there is no " + std::string(kind) + " \"" + std::string(name) + "\"";
    const std::string_view meant = MeantName(name, names);
    return meant.empty() ? text : text + "; did you mean \"" + std::string(meant) + "\"?";
}
template <class Things>
std::string NoSuch(std::string_view kind, std::string_view name, const Things& known) {
    return NoSuch(kind, name, known, [](const auto& each) -> std::string_view { return each.first; });
}

}  // namespace tools
