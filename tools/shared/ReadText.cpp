/*
 * Loads texts and JSON for the tools, and checks or expands short strings from them. The recorded
 * readers go through ReadFile, which reports the path to BuildRecord; the unrecorded ones ask
 * Files::Read directly. Either way the text passes through Checked, which raises an error if there
 * is none and drops a byte order mark. JSON then goes on to Parsed, which puts the path into parse
 * errors.
 */
#include "tools/shared/ReadText.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/data/Files.h"
#include "tools/shared/BuildRecord.h"

namespace tools {

std::optional<std::string> ReadFile(const std::string& path) {
    auto content = Files::Read(path);
    if (content) BuildRecord::AddRead(path);
    return content;
}

std::vector<std::string> ListFolder(const std::string& folder) {
    BuildRecord::AddRead(folder);
    return Files::List(folder);
}

static std::string Checked(std::optional<std::string> text, const std::string& path) {
    if (!text) throw std::runtime_error(path + ": cannot be read");
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";  // some editors add it
    if (text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
    return std::move(*text);
}

std::string ReadText(const std::string& path) { return Checked(ReadFile(path), path); }
std::string ReadUnrecorded(const std::string& path) { return Checked(Files::Read(path), path); }

static JsonValue Parsed(const std::string& text, const std::string& path) try { return JsonValue::Parse(text); } catch (const JsonError& error) {
    throw std::runtime_error(error.In(path));
}

JsonValue ReadJson(const std::string& path) { return Parsed(ReadText(path), path); }
JsonValue ReadUnrecordedJson(const std::string& path) { return Parsed(ReadUnrecorded(path), path); }

bool HasOddBraces(std::string_view text) {
    for (size_t at; (at = text.find_first_of("{}")) != text.npos;) {
        if (text[at] == '}') return true;
        text.remove_prefix(at + 1);
        // Length of the placeholder's name: 3 for $P$, otherwise the number of digits. 0 means
        // that neither is there, as in "{p}".
        const size_t name = text.starts_with("$P$") ? 3 : std::min(text.find_first_not_of("0123456789"), text.size());
        text.remove_prefix(name);
        if (name > 0 && (text.starts_with(':') || text.starts_with(',')))  // the number's format
            text.remove_prefix(std::min(text.find_first_of("{}"), text.size()));
        if (name == 0 || !text.starts_with('}')) return true;
        text.remove_prefix(1);
    }
    return false;
}

std::vector<std::string> KeysOf(const std::string& key) {
    // For "name_1-3", number is 5 and dash is 6. Without an underscore, npos + 1 makes number 0.
    // Dashes before the last underscore don't count.
    const size_t number = key.rfind('_') + 1, dash = key.find('-', number);
    if (dash == key.npos) return {key};
    const auto first = Numbers::ParseInt(key.substr(number, dash - number)), last = Numbers::ParseInt(key.substr(dash + 1));
    constexpr int mostKeys = 10'000;  // a slip must not fill the memory
    // "name_0-9999" still becomes 10000 keys. A longer, reversed or unreadable range stays a
    // single key, as written.
    if (!first || !last || *first > *last || *last - *first >= mostKeys) return {key};
    std::vector<std::string> keys;
    for (int i = *first; i <= *last; ++i) keys.push_back(key.substr(0, number) + std::to_string(i));
    return keys;
}

}  // namespace tools
