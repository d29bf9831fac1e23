// Pictures to look at while writing the texts in content/figures. The build doesn't make them.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace tools::figures {

// A command of this program: "figures NAME TEXTS ARGUMENTS". Words in square brackets may be left out.
struct Command {
    std::string_view name, arguments, makes;
    std::function<void(const std::string& texts, const std::vector<std::string>& told)> run;
};
std::vector<Command> LookCommands();

}  // namespace tools::figures
