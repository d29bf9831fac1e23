// Credentials of the account: encrypted, readable by the owner alone, on the disk at once.
#pragma once
#include <string>
#include <string_view>

namespace ProtectedStore {

// Unreadable means that there is a value which can't be read now. It must never pass for "no account".
enum class State { Present, Absent, Unreadable };

struct Entry {
    State state = State::Absent;
    std::string value;  // "" unless present
};

Entry Get(std::string_view name);
bool Set(std::string_view name, std::string_view value);  // false when it could not be written
bool Delete(std::string_view name);

}  // namespace ProtectedStore
