// Texts by key, as one or more text files list them.
#pragma once
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Ovra {

// A file's plain text is "key^text|key^text"; "<c>" and "<s>" in a text stand for ^ and |.
class TextTable {
public:
    // Later texts replace earlier ones with the same key. False at the first entry without a ^; those before it stay.
    bool Load(std::string content);
    void Clear();

    bool IsEmpty() const { return texts_.empty(); }
    bool Contains(std::string_view key) const { return texts_.contains(key); }
    std::optional<std::string_view> Find(std::string_view key) const;  // valid until Clear

private:
    std::deque<std::string> contents_;  // what keys and texts point into
    std::unordered_map<std::string_view, std::string_view> texts_;
};

}  // namespace Ovra
