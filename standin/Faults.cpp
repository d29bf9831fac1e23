/*
 * Text orders become a list of faults, which Take hands out to whoever asks on behalf of a call or
 * file. Order appends to the list or empties it, and Take uses the entries up, the oldest matching
 * one first. Both hold lock_ while they touch the list, so they can run on different threads.
 */
#include "standin/Faults.h"

#include <algorithm>
#include <charconv>
#include <sstream>
#include <utility>

namespace StandIn {
namespace {

// The whole text must be a number: "12x" and an empty text give none.
std::optional<int> Number(std::string_view text) {
    int number;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<std::pair<Fault::Kind, int>> Read(std::string_view how) {
    using Kind = Fault::Kind;
    static constexpr std::pair<std::string_view, Kind> words[] = {
        {"maintenance", Kind::Maintenance},
        {"silent", Kind::Silent},
        {"drop", Kind::Drop},
        {"lost", Kind::Lost},
        {"empty", Kind::Empty},
        {"cut", Kind::Cut},
        {"broken", Kind::Broken},
    };
    for (const auto& [word, kind] : words)
        if (how == word) return {{kind, 0}};
    if (how.starts_with("slow:")) {
        const auto speed = Number(how.substr(5));
        return speed && *speed > 0 ? std::optional(std::pair(Kind::Slow, *speed)) : std::nullopt;
    }
    const auto number = Number(how);
    if (!number) return std::nullopt;
    // The sign tells them apart: -42601 is an error code, 503 an HTTP status.
    return {{*number < 0 ? Kind::Error : Kind::Status, *number}};
}

}  // namespace

bool Faults::Order(std::string_view line) {
    std::istringstream words{std::string(line)};
    std::string fail, what, how, times;
    words >> fail >> what >> how >> times;
    const std::lock_guard guard(lock_);
    if (fail != "fail") return false;
    // Words that the line lacks stay empty, so this matches only the bare order. Without HOW, any
    // other order fails in Read.
    if (what == "nothing" && how.empty()) return faults_.clear(), true;
    const auto kind = Read(how);
    const auto count = times.empty() ? 1 : times == "always" ? -1 : Number(times);
    if (!kind || !count) return false;
    faults_.push_back({what, kind->first, kind->second, *count});
    return true;
}

std::optional<Fault> Faults::Take(std::string_view what, bool isError) {
    const std::lock_guard guard(lock_);
    const auto found = std::ranges::find_if(
        faults_, [&](const Fault& fault) { return (fault.kind == Fault::Kind::Error) == isError && (fault.what == "*" || fault.what == what); });
    if (found == faults_.end()) return std::nullopt;
    // A copy, because the entry is erased when its last use is counted. A count of -1 is never
    // lowered, so such a fault stays until all are cancelled.
    const Fault fault = *found;
    if (found->times > 0 && --found->times == 0) faults_.erase(found);
    return fault;
}

}  // namespace StandIn
