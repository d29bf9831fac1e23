// The web pages that link the player's account to the account service, or bring an account to this device. They end by opening an
// address with the game's own scheme, which holds the result.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Routine.h"

namespace Ovra::AccountPages {

// Both last until the player has closed the page and the popup that tells the result.
Routine ConnectZelqid(std::string url);
Routine Transfer(std::string url);  // after a transfer the game starts anew

// The query parameters of a result address; none when it belongs to another operation. If a name occurs twice the address can't be
// trusted, and the result is empty.
using Parameters = std::map<std::string, std::string, std::less<>>;
std::optional<Parameters> ReadResult(std::string_view url, std::string_view operation);

}  // namespace Ovra::AccountPages
