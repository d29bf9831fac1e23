// Players' files of earlier servers.
#pragma once
#include "standin/Accounts.h"

namespace StandIn {

// Puts right what their servers have written in another way: payments for what is under way, and drawn cards without numbers.
void TakeOver(const World& world, const std::string& file, Player& player);

}  // namespace StandIn
