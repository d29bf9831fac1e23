// A table of texts by key, loaded from one or more files.
#pragma once
#include <deque>
#include <memory_resource>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Ovra {

// A file's plain text is "key^text|key^text"; "<c>" and "<s>" in a text stand for ^ and |.
class TextTable {
public:
    // Later texts replace earlier ones with the same key. Stops at the first entry without a ^ and returns false; the entries before it stay.
    bool Load(std::string content);
    void Clear() { held_.emplace(); }

    bool IsEmpty() const { return held_->texts.empty(); }
    bool Contains(std::string_view key) const { return held_->texts.contains(key); }
    std::optional<std::string_view> Find(std::string_view key) const;  // valid until Clear

private:
    struct Held {
        Held() : texts(&memory) {}
        std::deque<std::string> files;  // the loaded contents; `texts` points into them
        std::pmr::monotonic_buffer_resource memory;
        std::pmr::unordered_map<std::string_view, std::string_view> texts;
    };
    std::optional<Held> held_{std::in_place};
};

}  // namespace Ovra
