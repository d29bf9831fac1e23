// Credentials of the account: encrypted, in files that only the user can read, and written to the disk at once.
#pragma once
#include <string>
#include <string_view>

namespace ProtectedStore {

// Unreadable means that there may be a value, but it can't be read now. Never treat it as "no account".
enum class State { Present, Absent, Unreadable };

struct Entry {
    State state = State::Absent;
    std::string value;  // "" unless present
};

Entry Get(std::string_view name);
bool Set(std::string_view name, std::string_view value);  // false when it could not be written
bool Delete(std::string_view name);

}  // namespace ProtectedStore
