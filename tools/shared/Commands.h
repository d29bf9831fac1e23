// The commands of a tool. Its main function passes them to RunCommand; a tool that is started without arguments lists them.
// If only the arguments of a command are wrong, it explains that command.
#pragma once
#include <algorithm>
#include <cstdio>
#include <exception>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "tools/shared/BuildRecord.h"

namespace tools {

using Words = std::vector<std::string>;

struct Command {
    std::string_view name;       // the first word; "" if the command is the one that needs no name
    std::string_view arguments;  // the words that follow: "SONG.chart OUTPUT [SONG.concert]" or "FOLDER NAME..."
    std::string_view makes;
    std::function<void(const Words& arguments)> run;

    // The arguments among the words of a command line, or nothing if these don't fit this command.
    std::optional<Words> ArgumentsIn(Words words) const {
        if (!name.empty()) {
            if (words.empty() || words[0] != name) return {};
            words.erase(words.begin());
        }
        const ptrdiff_t count = std::ssize(words), most = 1 + std::ranges::count(arguments, ' '), least = most - std::ranges::count(arguments, '[');
        const bool fits = count >= least && (count <= most || arguments.ends_with("..."));
        return fits ? std::optional(words) : std::nullopt;
    }
};

// Returns what main must return. The build begins with two more words: "--record" and where to write what the tool reads and writes.
inline int RunCommand(const std::vector<Command>& commands, int count, char** arguments) try {
    Words words(arguments + 1, arguments + count);
    const bool isRecorded = words.size() > 1 && words[0] == "--record";
    if (isRecorded) {
        BuildRecord::Begin(words[1]);
        words.erase(words.begin(), words.begin() + 2);
    }
    for (const Command& each : commands)
        if (const std::optional<Words> given = each.ArgumentsIn(words)) {
            each.run(*given);
            if (isRecorded) BuildRecord::Finish();
            return 0;
        }
    const std::string program(std::string_view(arguments[0]).substr(std::string_view(arguments[0]).rfind('/') + 1));
    const auto isMeant = [&](const Command& each) { return !words.empty() && each.name == words[0]; };
    const bool isKnown = std::ranges::any_of(commands, isMeant);
    for (const Command& each : commands) {
        if (isKnown && !isMeant(each)) continue;
        const std::string name = each.name.empty() ? "" : std::string(each.name) + " ";
        std::fprintf(stderr, "%s %s%s\n    %s\n", program.c_str(), name.c_str(), std::string(each.arguments).c_str(),
                     std::string(each.makes).c_str());
    }
    return 2;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}

// Raises an error that lists the faults, if there are any.
void Refuse(const auto& faults) {
    std::string all;
    for (const std::string& fault : faults) all += (all.empty() ? "" : "\n") + fault;
    if (!all.empty()) throw std::runtime_error(all);
}

}  // namespace tools
