/*
 * Gives equal texts the same number, and finds the text of a number again. One table serves the
 * whole program, and both directions take its lock. Entries are never removed, so a returned text
 * stays valid after the lock is released.
 */
#include "engine/core/NameId.h"

#include <deque>
#include <mutex>
#include <unordered_map>

namespace {
struct Names {
    std::mutex mutex;
    std::deque<std::string> texts;  // a deque never moves its texts: the keys of `numbers` point to them
    std::unordered_map<std::string_view, int> numbers;

    static Names& All() {
        static Names* names = new Names;  // outlives every static id
        return *names;
    }
};
}  // namespace

NameId::NameId(std::string_view name) {
    if (name.empty()) return;
    Names& names = Names::All();
    std::lock_guard lock(names.mutex);
    auto found = names.numbers.find(name);
    if (found != names.numbers.end()) {
        number_ = found->second;
        return;
    }
    const std::string& text = names.texts.emplace_back(name);
    // The size after the insertion: the first name gets 1 and is read back at index 0.
    number_ = int(names.texts.size());
    // The key must view the stored text, as the caller's buffer may not last.
    names.numbers.emplace(text, number_);
}

const std::string& NameId::Name() const {
    static const std::string none;
    Names& names = Names::All();
    std::lock_guard lock(names.mutex);
    return number_ >= 1 && size_t(number_) <= names.texts.size() ? names.texts[number_ - 1] : none;
}
