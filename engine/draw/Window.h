// The window, or its stand-in off screen: where finished pictures go.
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
    int width = 1280, height = 720;  // of an upright landscape window, in pixels
    bool offScreen = false;          // chosen by itself when there is no display,
    bool needsDisplay = false;       // unless this asks for one
};

// Once in a run. Raises when the machine can't draw at all, or lacks the display that is needed.
void Open(const Options& options);
void Close();
bool IsOpen();
bool IsOffScreen();
SDL_Window* Handle();  // none off screen

IntVector2 Pixels();  // the drawable's size
IntVector2 Points();  // the window's size in the measure of its own events
Rect PicturePlace();  // of the picture in it, from the lower left; the rest is bars
void Resize(int width, int height);  // as a player would

// F11 and Alt+Enter change it. The next start has the window as it was left.
bool IsFullScreen();
void SetFullScreen(bool on);
void SetIcon(Texture& picture);

// Every event of the window system, in a frame's input phase, after the window itself has seen it.
void OnEvent(std::function<void(const SDL_Event&)> listener);

// The picture being made, of the logical screen's shape.
Target& Picture();

// Sends the finished picture to the window.
void Present();

// A copy of the last finished picture, for those who go on showing it. Black where it was made for a window that stood the other way.
Asset<Target> CopyPicture();

// The last finished picture as the window shows it, without bars. PNG; false when it can't be written.
bool SavePicture(const std::string& path);
std::vector<Color32> ReadPicture(IntVector2* size = nullptr);  // rows from the bottom

}  // namespace Window
