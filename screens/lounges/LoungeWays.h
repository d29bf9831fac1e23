// Navigation between the lounge screens, and out of them.
#pragma once
#include <any>

namespace Ovra::Lumeth::LoungeWays {

// An error filter for calls. If the error means that the player is no longer in the lounge, tells them so, opens LoungeTopCtrlView
// and returns false. Other errors are shown as usual.
bool GetError(int eCode);
// Back to the screen from which the player came to the lounges.
void Leave();
// Back to LoungeTopCtrlView, which opens the right screen for the player's present state.
void ReturnToEntry();

}  // namespace Ovra::Lumeth::LoungeWays
