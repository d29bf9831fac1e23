// Whether what the game has kept of the server's replies is still true.
#pragma once

namespace KeptReplies {

// Asks for all of them anew. True once they have come, if they tell the same; else raises an error that names each difference.
bool AreTrue();

}  // namespace KeptReplies
