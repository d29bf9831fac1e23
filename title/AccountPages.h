// The web pages that link the player's account to the account service, or bring an account to this device. They end by
// leading to an address of the game's own, which carries the result.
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

// What stands behind the "?" of a result address; none when it belongs to another operation. One that gives a name twice
// can't be trusted: it reads as empty.
using Parameters = std::map<std::string, std::string, std::less<>>;
std::optional<Parameters> ReadResult(std::string_view url, std::string_view operation);

}  // namespace Ovra::AccountPages
