// The marks "New" of the album.
#pragma once

namespace Ovra::AlbumMarks {

// Removes the marks from a new player's first cards. Only the first call on a device has an effect.
void MarkOwnedAsSeen();

}  // namespace Ovra::AlbumMarks
