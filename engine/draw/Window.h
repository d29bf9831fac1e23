// The window that shows the finished pictures, or its replacement when the program runs without a window.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Vector.h"

struct SDL_Window;
union SDL_Event;
class Target;
class Texture;

namespace Window {

struct Options {
    std::string title;
    int width = 1280, height = 720;  // in the window system's points; off screen, in pixels
    bool offScreen = false;          // draws without a window
    bool needsDisplay = false;       // if no window can be opened, Open throws instead of drawing off screen
};

// Throws if the machine can't draw at all, or can't open a window that is needed.
void Open(const Options& options);
void Close();
bool IsOpen();
bool IsOffScreen();
SDL_Window* Handle();  // null off screen

IntVector2 Pixels();                 // the window's size in real pixels
IntVector2 Points();                 // the window's size in the units of its events
Rect PicturePlace();                 // where the picture lies in the window, in pixels from the lower left; bars fill the rest
void Resize(int width, int height);  // as if the player had resized the window

// F11 and Alt+Enter switch full screen, too. The choice is kept for the next start.
bool IsFullScreen();
void SetFullScreen(bool on);
void SetIcon(Texture& picture);

// Calls the listener with the window's events, in the input phase. A key press that switches full screen isn't passed on.
void OnEvent(std::function<void(const SDL_Event&)> listener);

// The target into which the frame's picture is drawn. It has the logical screen's shape.
Target& Picture();

// Sends the finished picture to the window.
void Present();

// A copy of the last finished picture. It is black if Screen::Turn() has changed since.
Asset<Target> CopyPicture();

// Writes the last finished picture as PNG: as the window shows it, but without bars. False if that fails.
bool SavePicture(const std::string& path);
std::vector<Color32> ReadPicture(IntVector2* size = nullptr);  // rows from the bottom

}  // namespace Window
