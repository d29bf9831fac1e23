// Reads player files that older versions of the server have written.
#pragma once
#include "standin/Accounts.h"

namespace StandIn {

// Converts what older versions stored differently: payments for running lives and jobs, and drawn cards without numbers.
void ConvertOldFile(const World& world, const std::string& file, Player& player);

}  // namespace StandIn
