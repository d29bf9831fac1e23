/*
 * Keeps all settings as texts in one map and converts them to numbers or flags when they are asked
 * for. Read stores the start options first, because one of them may name the content folder whose
 * settings.txt it reads next. Lines of that file fill in just the names that have no value yet.
 */
#include "engine/data/Settings.h"

#include <charconv>
#include <map>

#include "engine/data/Files.h"

namespace {

std::map<std::string, std::string, std::less<>>& Values() {
    // The map is allocated once and not destroyed, so it can still be used while static objects
    // are destroyed at exit.
    static auto& values = *new std::map<std::string, std::string, std::less<>>;
    return values;
}

std::string_view Trim(std::string_view text) {
    size_t first = text.find_first_not_of(" \t\r");
    // For "  a b " the first index is 2 and the last is 4, which gives the 3 characters "a b".
    // Trimming "\r" makes files with Windows line ends work.
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") + 1 - first);
}

template <class T>
T Told(std::string_view name, T fallback) {
    auto found = Values().find(name);
    if (found == Values().end()) return fallback;
    T value;
    const std::string& text = found->second;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number: for an int, "12px" stops at "p" and gives the fallback.
    // After an error, value is unset and isn't read.
    return error == std::errc() && end == text.data() + text.size() ? value : fallback;
}

// Lines "Name = value"; those that begin with # are comments.
void ReadFile(std::string_view text) {
    while (!text.empty()) {
        std::string_view line = Trim(text.substr(0, text.find('\n')));
        // Moves past the line end, or to the end of the text if the last line has none, which ends
        // the loop.
        text.remove_prefix(std::min(text.size(), text.find('\n') == text.npos ? text.size() : text.find('\n') + 1));
        size_t equals = line.find('=');
        if (line.starts_with('#') || equals == line.npos) continue;
        Values().emplace(Trim(line.substr(0, equals)), Trim(line.substr(equals + 1)));  // a start option of that name takes precedence
    }
}

}  // namespace

namespace Settings {

std::vector<std::string> Read(int count, char** arguments) {
    std::vector<std::string> rest;
    for (int i = 1; i < count; ++i) {
        std::string_view argument = arguments[i];
        if (!argument.starts_with("--")) {
            rest.emplace_back(argument);
            continue;
        }
        size_t equals = argument.find('=');
        // For "--Volume=3" equals is 8, so the name is the 6 characters from index 2. Without "=",
        // npos - 2 is still longer than the argument, and substr takes the rest.
        Set(argument.substr(2, equals - 2), equals == argument.npos ? "true" : argument.substr(equals + 1));
    }
    const std::string folder = Text("ContentFolder", Files::BuiltInFolder());
    if (auto text = Files::Read(Files::Join(folder, "settings.txt"))) ReadFile(*text);
    return rest;
}

std::string Text(std::string_view name, std::string_view fallback) {
    auto found = Values().find(name);
    return std::string(found == Values().end() ? fallback : found->second);
}

int Int(std::string_view name, int fallback) { return Told(name, fallback); }
double Number(std::string_view name, double fallback) { return Told(name, fallback); }

bool Flag(std::string_view name, bool fallback) {
    auto found = Values().find(name);
    // A stored text other than "true" or "1" means false; the fallback counts just for a missing
    // name.
    return found == Values().end() ? fallback : found->second == "true" || found->second == "1";
}

void Set(std::string_view name, std::string_view value) { Values().insert_or_assign(std::string(name), value); }

}  // namespace Settings
