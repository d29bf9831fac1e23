/*
 * Keeps header lines in a plain list and searches it from the front, so the first of several lines
 * with the same name is the one that counts.
 */
#include "engine/link/HttpHeaders.h"

#include <algorithm>

#include <strings.h>

namespace {
// The lengths are compared first, since strncasecmp alone would accept a name that merely begins
// with the other.
bool SameName(std::string_view a, std::string_view b) { return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0; }
}  // namespace

void HttpHeaders::Add(std::string name, std::string value) { lines_.emplace_back(std::move(name), std::move(value)); }

void HttpHeaders::Set(std::string name, std::string value) {
    auto first = std::ranges::find_if(lines_, [&](const auto& line) { return SameName(line.first, name); });
    if (first == lines_.end()) return Add(std::move(name), std::move(value));
    // The new value takes the place of the first such line, and only later ones are erased.
    first->second = std::move(value);
    lines_.erase(std::remove_if(first + 1, lines_.end(), [&](const auto& line) { return SameName(line.first, name); }), lines_.end());
}

void HttpHeaders::Remove(std::string_view name) {
    std::erase_if(lines_, [&](const auto& line) { return SameName(line.first, name); });
}

// The pointer leads into the list, so it is valid only until the lines change.
const std::string* HttpHeaders::Find(std::string_view name) const {
    for (const auto& [key, value] : lines_)
        if (SameName(key, name)) return &value;
    return nullptr;
}

std::string HttpHeaders::Get(std::string_view name) const {
    const std::string* value = Find(name);
    return value ? *value : std::string();
}
