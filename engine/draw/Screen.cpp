/*
 * Keeps the logical screen, 720 units high and as wide as the window's shape allows, and converts
 * positions between it and the window. TakeShape recomputes the width in each frame and raises
 * Changed when the width or the picture's pixels differ from the last time. The other setters
 * store their values, and those for sleep and vertical sync also pass them to SDL once there is a
 * window. View::OfScreen builds the projection that maps these units to the device.
 */
#include "engine/draw/Screen.h"

#include <SDL.h>

#include "engine/core/FrameLoop.h"
#include "engine/data/Settings.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/View.h"
#include "engine/draw/Window.h"

namespace Screen {
namespace {

// The limits of the width: 720 * 4 / 3 = 960 units and 720 * 2 = 1440 units.
constexpr float Squarest = 4.0f / 3, Longest = 2;

float width = UnitsWide;
IntVector2 shaped;  // what Pixels() returned at the last TakeShape
int turn = 0;
IntVector2 requested;
// `lastLandscape` is what Automatic resolves to, so `orientation` itself doesn't become Automatic.
ScreenOrientation orientation = ScreenOrientation::LandscapeLeft, lastLandscape = orientation;
int sleepTimeout = -2;
bool verticalSync = true;
int samples = 1;

}  // namespace

float Width() { return width; }
float Height() { return UnitsHigh; }

IntVector2 Pixels() {
    const Rect place = Window::PicturePlace();
    // A turned picture lies on its side in the window: a place 720 wide and 1280 high holds a
    // picture of 1280 by 720.
    return turn ? IntVector2{int(place.height), int(place.width)} : IntVector2{int(place.width), int(place.height)};
}

float PixelsPerUnit() { return float(Pixels().y) / UnitsHigh; }

Event<>& Changed() {
    static Event<> changed;
    return changed;
}

void TakeShape() {
    // The first call adds the function to the frame loop, and the static keeps later calls from
    // adding it again. This comes before the check for a window, so it also works while none is
    // open.
    static const bool isRegistered = (FrameLoop::Add(FrameLoop::Phase::Input, TakeShape, -50), true);
    (void)isRegistered;
    if (!Window::IsOpen()) return;
    const IntVector2 pixels = Window::Pixels();
    // The longer side over the shorter, so an upright window gives the same width as a wide one:
    // 1920 by 1080 and 1080 by 1920 both give 1280 units.
    const float aspect = float(std::max(pixels.x, pixels.y)) / float(std::min(pixels.x, pixels.y));
    // A whole number of units, so that targets of the screen's size fit it exactly.
    const float lastWidth = std::exchange(width, std::round(UnitsHigh * std::clamp(aspect, Squarest, Longest)));
    const IntVector2 lastPixels = std::exchange(shaped, Pixels());  // a turned picture has another size in the same window
    // Both new values are stored by now, so listeners that ask for Width() or Pixels() get the new
    // ones.
    if (width != lastWidth || shaped != lastPixels) Changed().Raise();
}

// The parameters hide the `width` of the logical screen, which stays as it is.
void RequestResolution(int width, int height) {
    requested = {width, height};
    Changed().Raise();
}
IntVector2 RequestedResolution() { return requested.x ? requested : Pixels(); }

int Samples() {
    const int asked = Settings::Int("Samples");
    // The option wins if it isn't 0, then the software driver's 1, then the number from
    // SetSamples.
    return asked ? asked : Graphics::IsSoftware() ? 1 : samples;
}
void SetSamples(int count) { samples = count; }

int Turn() { return turn; }

// The window keeps its size and shows bars beside a portrait picture: not every desktop lets a program make its window upright,
// or has room for that.
void SetTurn(int degrees) { turn = degrees == 90 ? 90 : 0; }

ScreenOrientation Orientation() { return orientation; }

void SetOrientation(ScreenOrientation value) {
    if (value == ScreenOrientation::Unknown) return;
    // After LandscapeRight and then Portrait, Automatic gives LandscapeRight again.
    if (value == ScreenOrientation::LandscapeLeft || value == ScreenOrientation::LandscapeRight) lastLandscape = value;
    orientation = value == ScreenOrientation::Automatic ? lastLandscape : value;
}

int SleepTimeout() { return sleepTimeout; }

void SetSleepTimeout(int seconds) {
    sleepTimeout = seconds;
    if (!Window::Handle()) return;
    if (seconds == -1) SDL_DisableScreenSaver();
    else SDL_EnableScreenSaver();
}

bool VerticalSync() { return verticalSync; }

void SetVerticalSync(bool on) {
    verticalSync = on;
    // SDL sets the interval for the current OpenGL context, so one must be current here.
    if (Window::Handle()) SDL_GL_SetSwapInterval(on);
}

Vector2 FromWindow(Vector2 point) {
    const IntVector2 points = Window::Points(), pixels = Window::Pixels();
    const Rect place = Window::PicturePlace();
    const float x = (point.x * float(pixels.x) / float(points.x) - place.x) / place.width;
    // Window points count from the top and the picture's place from the bottom, hence the flip.
    // Nothing is clamped: a point on a bar lies outside the logical screen.
    const float y = (float(pixels.y) - point.y * float(pixels.y) / float(points.y) - place.y) / place.height;
    // In a picture turned clockwise, the left edge is at the window's top, so y = 1 gives 0
    // across.
    return turn ? Vector2((1 - y) * width, x * UnitsHigh) : Vector2(x * width, y * UnitsHigh);
}

Vector2 ToWindow(Vector2 point) {
    const IntVector2 points = Window::Points(), pixels = Window::Pixels();
    const Rect place = Window::PicturePlace();
    Vector2 part(point.x / width, point.y / UnitsHigh);
    // Undoes the turn in FromWindow, where across is 1 - y and up is x. Change both together.
    if (turn) part = {part.y, 1 - part.x};
    const float x = place.x + part.x * place.width, y = float(pixels.y) - (place.y + part.y * place.height);
    return {x * float(points.x) / float(pixels.x), y * float(points.y) / float(pixels.y)};
}

}  // namespace Screen

View View::OfScreen() {
    View view;
    const float depth = 10000;  // elements that are rotated in 3D reach out of the screen's plane
    const float w = Screen::Width(), h = Screen::Height();
    // Maps (0, 0) to (-1, -1) and (w, h) to (1, 1). Depths from -10000 to 10000 fill -1 to 1, the
    // same range that position, near and far describe.
    view.projection = {{2 / w, 0, 0, 0, 0, 2 / h, 0, 0, 0, 0, 1 / depth, 0, -1, -1, 0, 1}};
    view.position = {w / 2, h / 2, -depth};
    view.size = {w, h};
    view.near = 0;
    view.far = 2 * depth;
    view.isOrthographic = true;
    return view;
}
