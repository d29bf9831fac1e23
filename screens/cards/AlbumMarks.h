// In the album, cards and costumes are marked as new until the player has seen them there.
#pragma once

namespace Ovra::AlbumMarks {

// Marks all of the player's cards and costumes as seen. Does so only once for each account on a device.
void MarkOwnedAsSeen();

}  // namespace Ovra::AlbumMarks
