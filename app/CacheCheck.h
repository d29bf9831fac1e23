// Checks whether the game's copy of the server's data is still correct.
#pragma once

namespace CacheCheck {

// Requests the cached replies again, compares both versions, and restores the old one. Call it in each frame until it returns true.
// It throws an error if they differ (harmless differences are ignored), or if the server answers with an error.
bool Passes();

}  // namespace CacheCheck
