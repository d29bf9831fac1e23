#include "tools/names/UsedTexts.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"

namespace tools::names {

namespace {

// Whether the name has at least three words of lower-case letters and digits, as "home_room_name" has.
bool LooksLikeText(std::string_view name) {
    const auto isPart = [](char c) { return c == '_' || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9'); };
    return std::ranges::count(name, '_') >= 2 && std::ranges::all_of(name, isPart);
}

// Whether the string after this code is a text's key: a TextKey's value, the first argument of a call listed here, or any argument of KeyPopup.
bool AsksForText(std::string_view before) {
    constexpr std::string_view calls[] = {" TextOf(",        "(TextOf(",         "{TextOf(",
                                          "TextOfTime(",     "->GetText(",       ".GetText(",
                                          "->GetGUIText(",   "TextKey = ",       "WebViewContent::ShowPopup(",
                                          "KeyPopup::Show(", "KeyPopup::White(", "KeyPopup::Red("};
    return std::ranges::any_of(calls, [&](std::string_view call) {
        const size_t at = before.rfind(call);
        const std::string_view between = at == before.npos ? ")" : before.substr(at + call.size());
        return between.find_first_of(call.starts_with("KeyPopup") ? "()+=;" : "()+=;,") == between.npos;
    });
}

// Whether two names differ by one wrong, missing or extra letter, or by two swapped ones.
bool IsSlipOf(std::string_view text, std::string_view name) {
    const size_t shorter = std::min(text.size(), name.size());
    if (std::max(text.size(), name.size()) > shorter + 1) return false;
    size_t same = 0, sameEnd = 0;
    while (same < shorter && text[same] == name[same]) ++same;
    while (sameEnd < shorter - same && text[text.size() - 1 - sameEnd] == name[name.size() - 1 - sameEnd]) ++sameEnd;
    const std::string_view wanted = text.substr(same, text.size() - same - sameEnd), written = name.substr(same, name.size() - same - sameEnd);
    const auto isLetter = [](char c) { return c < '0' || c > '9'; };  // another digit means another text
    if (!std::ranges::all_of(wanted, isLetter) || !std::ranges::all_of(written, isLetter)) return false;
    return std::max(wanted.size(), written.size()) == 1 ||
           (wanted.size() == 2 && written.size() == 2 && wanted[0] == written[1] && wanted[1] == written[0]);
}

// How many values a text takes: "{0}/{1:00}" takes two.
int ValuesIn(std::string_view text) {
    int count = 0;
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
        if (const size_t end = text.find_first_not_of("0123456789", at + 1); end != text.npos && end > at + 1)
            count = std::max(count, std::atoi(text.data() + at + 1) + 1);
    return count;
}

// How many arguments follow the text's key in a call; no result if the call ends on a later line.
std::optional<int> ValuesBehind(std::string_view rest) {
    int count = 0, depth = 0;
    bool isQuoted = false;
    for (const char c : rest) {
        if (c == '"') isQuoted = !isQuoted;
        if (isQuoted) continue;
        if (c == ')' && depth == 0) return count;
        depth += (c == '(' || c == '[' || c == '{') - (c == ')' || c == ']' || c == '}');
        count += c == ',' && depth == 0;
    }
    return {};
}

size_t SecondWordEnd(std::string_view name) { return name.find('_', name.find('_') + 1); }

// Calls the function for each quoted string, with its line number and the code before and after it. Skips lines that begin with // or #.
template <class F>
void EachQuoted(std::string_view text, F&& use) {
    for (int line = 1; !text.empty(); ++line) {
        const size_t length = std::min(text.find('\n'), text.size());
        const std::string_view whole = text.substr(0, length);
        text.remove_prefix(std::min(length + 1, text.size()));
        const size_t remark = whole.find_first_not_of(' ');
        if (remark != whole.npos && (whole.substr(remark, 2) == "//" || whole[remark] == '#')) continue;
        for (size_t from = whole.find('"'); from != whole.npos;) {
            const size_t end = std::min(whole.find('"', from + 1), whole.size());
            use(line, whole.substr(0, from), whole.substr(from + 1, end - from - 1), whole.substr(std::min(end + 1, whole.size())));
            from = whole.find('"', end + 1);
        }
    }
}

}  // namespace

UsedTexts::UsedTexts(Names texts, std::set<std::string> others) : texts_(std::move(texts)), others_(std::move(others)) {
    for (const auto& [key, text] : texts_)
        for (size_t end = SecondWordEnd(key); end != key.npos; end = key.find('_', end + 1)) beginnings_.emplace(key.substr(0, end));
}

// Reports texts that don't exist, and calls that pass a text too few values. In templates, members whose names end in "Key" contain the
// keys of texts; in code, AsksForText finds them. Another string in code is reported if it differs from a key by a typing error. It is also
// reported if it begins with the same two words as a key, unless it names a picture or a voice or is the beginning of a key.
void UsedTexts::Check(const std::string& file, std::set<std::string>& faults) {
    const std::string content = Files::Read(file).value_or("");
    const bool isTemplate = file.ends_with(".json");
    const auto isSlip = [&](const std::string& name) {
        return std::ranges::any_of(texts_, [&](const auto& text) { return IsSlipOf(text.first, name); });
    };
    bool isKey = false;
    EachQuoted(content, [&](int line, std::string_view before, std::string_view quoted, std::string_view rest) {
        const std::string name(quoted.substr(0, isTemplate ? quoted.find('(') : quoted.npos));
        quoted_.insert(name);
        bool isMissing;
        if (isTemplate) {
            isMissing = isKey && !name.empty() && name[0] != '$' && !texts_.contains(name);
            isKey = name.ends_with("Key") && rest.starts_with(':');
        } else if (AsksForText(before) && !name.empty() && !rest.starts_with(" +")) {
            isMissing = !texts_.contains(name);
        } else {
            isMissing = LooksLikeText(name) && beginnings_.contains(quoted.substr(0, SecondWordEnd(quoted))) && !texts_.contains(name) &&
                        !beginnings_.contains(Strings::WithoutEnd(name, "_")) && !others_.contains(name);
        }
        isMissing |= !isTemplate && name.find('_') != name.npos && !texts_.contains(name) && isSlip(name);
        const std::string place = file + ":" + std::to_string(line) + ": ";
        if (isMissing) faults.insert(place + "there is no text \"" + name + "\"");
        const auto text = before.ends_with("TextOf(") || before.ends_with("GetText(") ? texts_.find(name) : texts_.end();
        const int wanted = text == texts_.end() ? 0 : ValuesIn(text->second);
        if (wanted > 0 && ValuesBehind(rest).value_or(wanted) < wanted)
            faults.insert(place + "the text \"" + name + "\" takes " + std::to_string(wanted) + " values");
    });
}

// A quoted string uses the key that it equals. One that code completes, such as "home_{0}" or "home_", uses all keys that begin with "home_".
std::set<std::string> UsedTexts::Unused(const Names& known) const {
    std::set<std::string> unmet;
    for (const auto& [name, place] : known) unmet.insert(name);
    const auto meet = [&](std::string_view begin) {
        for (auto text = unmet.lower_bound(std::string(begin)); text != unmet.end() && text->starts_with(begin);) text = unmet.erase(text);
    };
    // Keys that the server sends, code computes or another tool reads.
    for (const char* begin : {"loginbonus_", "panelmission_", "amb_cue_"}) meet(begin);
    for (const std::string& name : quoted_) {
        const std::string_view begin = std::string_view(name).substr(0, name.find('{'));
        if (begin.size() == name.size() && !name.ends_with('_')) unmet.erase(name);
        else if (begin.find('_') != begin.npos) meet(begin);
    }
    return unmet;
}

}  // namespace tools::names
