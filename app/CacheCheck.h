// Checks whether the game's copy of the server's data is still correct.
#pragma once

namespace CacheCheck {

// Requests all of it again, without changing the game's copy. Call it in each frame until it returns true: all replies have come
// and are equal. Raises an error that lists the differences.
bool Passes();

}  // namespace CacheCheck
