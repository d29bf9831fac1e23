// Avoids drawing the same picture again. While no camera draws, each frame begins with a dry run: Graphics only records what it
// would draw. If the records equal those of the picture in the window, and nothing on the device has changed since, that
// picture stays. Only engine/draw uses it.
#pragma once
#include <cstddef>
#include <type_traits>

namespace DryRun {

bool IsOn();                  // a dry run is under way: nothing may be drawn
bool IsSame(void (*draw)());  // whether `draw` would make the picture that the window shows
void Accept();                // call this when the window shows what the last dry run recorded

// Call this when something that pictures may show has changed, on the device or in the window: then the next frame is drawn.
void Spoil();

void Note(const void* data, size_t size);
template <class T>
void Note(const T& value) {  // T must have no padding, since padding bytes are arbitrary
    static_assert(std::is_trivially_copyable_v<T>);
    Note(&value, sizeof value);
}

}  // namespace DryRun
