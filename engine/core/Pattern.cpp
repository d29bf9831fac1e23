/*
 * Compiles an expression with PCRE2 and searches UTF-8 text with it. Find does the matching; IsIn
 * and FindAll call it, and Replace and Split work on the list from FindAll. The compiled code is
 * shared by a pattern, its copies and its matches, so a match can look up group names after the
 * pattern is gone.
 */
#include "engine/core/Pattern.h"

#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include <stdexcept>

struct Pattern::Code {
    pcre2_code* compiled;
    explicit Code(pcre2_code* compiled) : compiled(compiled) {}
    Code(const Code&) = delete;
    ~Code() { pcre2_code_free(compiled); }
};

Pattern::Pattern(std::string_view expression, Case letters) {
    uint32_t options = PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF;
    if (letters == Case::Ignored) options |= PCRE2_CASELESS;
    int error = 0;
    size_t place = 0;
    code_ =
        std::make_shared<Code>(pcre2_compile(reinterpret_cast<PCRE2_SPTR>(expression.data()), expression.size(), options, &error, &place, nullptr));
    if (code_->compiled) return;
    char reason[256] = "";
    pcre2_get_error_message(error, reinterpret_cast<PCRE2_UCHAR*>(reason), sizeof reason);
    throw std::invalid_argument("pattern \"" + std::string(expression) + "\", character " + std::to_string(place) + ": " + reason);
}

std::optional<Pattern::Match> Pattern::Find(std::string_view text, size_t from) const {
    if (from > text.size()) return {};
    const std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> data(pcre2_match_data_create_from_pattern(code_->compiled, nullptr),
                                                                                   pcre2_match_data_free);
    // The whole text is passed along with `from`, so ^ and lookbehind still see what comes before
    // it. Errors while matching, such as a reached limit, count as no match.
    const int count = pcre2_match(code_->compiled, reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), from, 0, data.get(), nullptr);
    if (count < 0) return {};
    const size_t* places = pcre2_get_ovector_pointer(data.get());
    Match match;
    match.code_ = code_;
    match.begin = places[0];
    match.end = places[1];
    // `count` ends at the last group that matched, so make room for all: (a)|(b) on "a" gives
    // count 2 but 3 groups, the last one empty.
    match.groups_.resize(pcre2_get_ovector_count(data.get()));
    for (int i = 0; i < count; ++i)
        if (places[2 * i] != PCRE2_UNSET) match.groups_[i] = text.substr(places[2 * i], places[2 * i + 1] - places[2 * i]);
    return match;
}

bool Pattern::IsIn(std::string_view text) const { return Find(text).has_value(); }

std::vector<Pattern::Match> Pattern::FindAll(std::string_view text) const {
    std::vector<Match> all;
    for (size_t from = 0; auto match = Find(text, from);) {
        from = match->end;
        // Without this step, the same empty match would be found forever. Continuation bytes are
        // skipped, so x* on "aé" matches at bytes 0, 1 and 3.
        if (match->begin == match->end) {  // an empty match: go on behind the next character
            ++from;
            while (from < text.size() && (text[from] & 0xC0) == 0x80) ++from;
        }
        all.push_back(std::move(*match));
    }
    return all;
}

std::string Pattern::Replace(std::string_view text, std::string_view by) const {
    std::string out;
    size_t done = 0;
    for (const Match& match : FindAll(text)) {
        out.append(text.substr(done, match.begin - done)).append(by);
        done = match.end;
    }
    return out.append(text.substr(done));
}

std::vector<std::string> Pattern::Split(std::string_view text) const {
    std::vector<std::string> parts;
    size_t done = 0;
    // There is one part more than there are matches: splitting "a,,b" at commas gives "a", "" and
    // "b".
    for (const Match& match : FindAll(text)) {
        parts.emplace_back(text.substr(done, match.begin - done));
        done = match.end;
    }
    parts.emplace_back(text.substr(done));
    return parts;
}

const std::string& Pattern::Match::Group(size_t number) const {
    static const std::string none;
    return number < groups_.size() ? groups_[number] : none;
}

const std::string& Pattern::Match::Group(std::string_view name) const {
    const int number = pcre2_substring_number_from_name(code_->compiled, reinterpret_cast<PCRE2_SPTR>(std::string(name).c_str()));
    // An unknown name gives a negative number; SIZE_MAX is beyond every group, so the result is
    // the empty text.
    return Group(number > 0 ? static_cast<size_t>(number) : SIZE_MAX);
}
