// How the lounge screens lead to each other, and out.
#pragma once
#include <any>

namespace Ovra::Lumeth::LoungeWays {

// Errors that mean the player is no longer in the lounge: tells her, leads to the entry and answers false. As error filter of
// calls, all others are left to the common table.
bool GetError(int eCode);
// Back to the screen before the lounges.
void Leave();
// Back to the entry, which decides anew where the player belongs.
void ReturnToEntry();

}  // namespace Ovra::Lumeth::LoungeWays
