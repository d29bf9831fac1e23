// The web pages that link the player's account to the account service, or bring an account to this device. They end by opening an
// address with the game's own scheme, which holds the result.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Routine.h"

namespace Ovra::AccountPages {

// Both routines end when the player has closed the popup with the result, or has closed the page without a result.
Routine ConnectZelqid(std::string url);
Routine Transfer(std::string url);  // after a transfer the game starts anew

// The query parameters of a result address; nullopt if it has no query or belongs to another operation. If a name occurs twice, the
// address can't be trusted, and the map is empty.
using Parameters = std::map<std::string, std::string, std::less<>>;
std::optional<Parameters> ReadResult(std::string_view url, std::string_view operation);

}  // namespace Ovra::AccountPages
