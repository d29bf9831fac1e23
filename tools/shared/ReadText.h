// Reads texts that people write. Errors name the file, in JSON also the line.
#pragma once
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"

namespace tools {

// When the build runs a tool, the tool lists the files that it has read in $MADE.read, and those that it has only looked for in $MADE.sought, with "+"
// if they were there and "-" if not. It runs again when one has changed, appeared or gone: see step() in CMakeLists.txt. Any thread may call this.
enum class Input { Read, Found, Missing };
inline void ListInput(const std::string& path, Input how) {
    static const char* const step = std::getenv("MADE");
    static std::FILE* const read = step ? std::fopen((std::string(step) + ".read").c_str(), "a") : nullptr;
    static std::FILE* const sought = step ? std::fopen((std::string(step) + ".sought").c_str(), "a") : nullptr;
    static std::set<std::pair<std::string, Input>> listed;
    static std::mutex mutex;
    if (!read || !sought) return;
    const std::lock_guard lock(mutex);
    if (!listed.emplace(path, how).second) return;
    const std::string file = std::filesystem::proximate(path);  // relative, as the build could misread special characters in absolute paths
    if (how == Input::Read) std::fprintf(read, "%s.list: %s\n", step, file.c_str());
    else std::fprintf(sought, "%s %s\n", how == Input::Found ? "+" : "-", file.c_str());
}

// Reads a file, or returns nothing if there is none.
inline std::optional<std::string> ReadFile(const std::string& path) {
    auto content = Files::Read(path);
    ListInput(path, content ? Input::Read : Input::Missing);
    return content;
}

inline bool HasFile(const std::string& path) {
    const bool isThere = Files::Exists(path);
    ListInput(path, isThere ? Input::Found : Input::Missing);
    return isThere;
}

inline std::string ReadText(const std::string& path) {
    auto text = ReadFile(path);
    if (!text) throw std::runtime_error(path + ": cannot be read");
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";  // some editors add it
    if (text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
    return std::move(*text);
}

// Finds misspelt placeholders, which the player would see: "{p}" instead of "{$P$}", "{0 h" instead of "{0} h".
inline bool HasOddBraces(std::string_view text) {
    for (size_t at; (at = text.find_first_of("{}")) != text.npos;) {
        if (text[at] == '}') return true;
        text.remove_prefix(at + 1);
        const size_t name = text.starts_with("$P$") ? 3 : std::min(text.find_first_not_of("0123456789"), text.size());
        text.remove_prefix(name);
        if (name > 0 && (text.starts_with(':') || text.starts_with(','))) text.remove_prefix(std::min(text.find_first_of("{}"), text.size()));  // the number's format
        if (name == 0 || !text.starts_with('}')) return true;
        text.remove_prefix(1);
    }
    return false;
}

// "file:4: Missing a comma"
inline std::string FaultIn(const std::string& file, const JsonError& error) {
    const std::string what = error.what();  // "JSON, line 4: ..."
    return file + ":" + std::to_string(error.line) + what.substr(what.find(": "));
}

inline JsonValue ReadJson(const std::string& path) try {
    return JsonValue::Parse(ReadText(path));
} catch (const JsonError& error) {
    throw std::runtime_error(FaultIn(path, error));
}

}  // namespace tools
