// What stands still isn't drawn again. While no camera is on, each frame's drawing is rehearsed first: Graphics notes what it
// would have the device draw. When the notes are those of the picture in the window, and nothing on the device has changed
// since, that picture stays. Only engine/draw uses it.
#pragma once
#include <cstddef>
#include <type_traits>

namespace DryRun {

bool IsOn();  // nothing may be drawn now
bool IsSame(void (*draw)());  // whether a drawing would make the picture that the window shows
void Accept();                // the window shows what the last dry run recorded

// Something that pictures may show has changed, on the device or in the window: the next frame is drawn.
void Spoil();

void Note(const void* data, size_t size);
template <class T>
void Note(const T& value) {  // without gaps between its members
    static_assert(std::is_trivially_copyable_v<T>);
    Note(&value, sizeof value);
}

}  // namespace DryRun
