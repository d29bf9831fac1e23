// The album marks what the player hasn't seen there.
#pragma once

namespace Ovra::AlbumMarks {

// What a producer begins with isn't new. Only the first call on a device does anything.
void KnowFirstCards();

}  // namespace Ovra::AlbumMarks
