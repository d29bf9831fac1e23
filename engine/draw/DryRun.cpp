/*
 * Compares two byte records: `notes` from the latest dry run and `shown` from the picture in the
 * window. IsSame refills the first, and Accept makes it the second once that picture is presented.
 */
#include "engine/draw/DryRun.h"

#include <vector>

#include "engine/core/AtEnd.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"

namespace DryRun {
namespace {

std::vector<char> notes, shown;
// Starts spoilt, since no picture has been accepted yet.
bool isOn = false, isSpoilt = true;

}  // namespace

bool IsOn() { return isOn; }

bool IsSame(void (*draw)()) {
    Graphics::Forget();  // the device's state is recorded, too, and must begin the same each time
    notes.clear();
    Note(Window::Pixels());
    Note(Window::PicturePlace());
    Note(Screen::Turn());
    {
        const FlagLock running(isOn);
        draw();
    }
    // Drawing counted during the dry run must not add to the real frame's counts.
    Graphics::counts = {};
    return !isSpoilt && notes == shown;
}

void Accept() {
    shown.swap(notes);
    isSpoilt = false;
}

void Spoil() { isSpoilt = true; }

void Note(const void* data, size_t size) {
    const char* bytes = static_cast<const char*>(data);
    notes.insert(notes.end(), bytes, bytes + size);
}

}  // namespace DryRun
