// Whether what the game has kept of the server's replies is still true.
#pragma once

namespace KeptReplies {

// Asks for all of them anew, behind the game's back. True once they have come, if they tell the same; else raises an error that names
// each difference. Until then it must be asked again in each frame.
bool AreTrue();

}  // namespace KeptReplies
