#include "engine/draw/Window.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "engine/core/Application.h"
#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Copy.h"
#include "engine/draw/DryRun.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Painter.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Target.h"
#include "engine/draw/Texture.h"

// Must be the last header: X11 defines macros and types whose names the other headers use, too.
#define Screen XScreen
#define Window XWindow
#include <SDL_syswm.h>
#undef Screen
#undef Window

namespace Window {
namespace {

constexpr const char *FullScreenKey = "Window.FullScreen", *CantDraw = "This machine can't draw: OpenGL ES 3 is missing";

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
EGLDisplay display = EGL_NO_DISPLAY;
EGLContext offScreenContext = EGL_NO_CONTEXT;
IntVector2 offScreenSize;
int64_t grabbed = 0;  // when another program grabbed the keyboard; 0 if none has, or if the loss of focus has been reported
int untilFull = 0;    // number of pictures to show before the window goes to full screen
bool isOpen = false;
Asset<Target> picture;
int turnShown = 0;  // Screen::Turn() of the picture that the window shows

std::vector<std::function<void(const SDL_Event&)>>& Listeners() {
    static std::vector<std::function<void(const SDL_Event&)>> listeners;
    return listeners;
}

bool HasDisplay() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER"); }

// The requested size, but small enough for the title bar and a panel of the desktop to be on the screen. On Wayland, SDL doesn't know panels.
IntVector2 FirstSize(const Options& options) {
    constexpr int Bars = 100;
    SDL_Rect free{};
    if (SDL_GetDisplayUsableBounds(0, &free) != 0) return {options.width, options.height};
    const int height = std::min(options.height, free.h - Bars);
    const int width = height < options.height ? std::min(options.width, 2 * height) : options.width;  // longer windows show bars at the sides
    return {std::min(width, free.w), height};
}

enum class Outcome { NoDisplay, CantDraw, Open };

Outcome OpenWindow(const Options& options, const char* driver) {
    XSetErrorHandler([](Display*, XErrorEvent* error) {  // by default, any refused request ends the program, such as one on x2go
        Log::Once(Log::Level::Warning, "X11 refused request " + std::to_string(error->request_code) + "." + std::to_string(error->minor_code) +
                                           " with error " + std::to_string(error->error_code));
        return 0;
    });
    SDL_SetHint(SDL_HINT_VIDEODRIVER, driver);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Warning(std::string("No display: ") + SDL_GetError());
        return Outcome::NoDisplay;
    }
    // If no display answers, SDL chooses the driver "offscreen", with which the game would run invisibly.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !std::getenv("SDL_VIDEODRIVER")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return Outcome::NoDisplay;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
    const IntVector2 size = FirstSize(options);
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (context) {
        // First shows the window in normal size: some desktops otherwise give it no title bar.
        if (Preferences::GetInt(FullScreenKey)) untilFull = 2;
        return Outcome::Open;
    }
    Log::Warning(std::string("No window: ") + SDL_GetError());
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return Outcome::CantDraw;
}

// Tries Wayland first, if it runs: SDL would prefer X11, whose pictures a scaled desktop stretches. But maybe only X11 can draw.
Outcome OpenWindow(const Options& options) {
    if (!std::getenv("WAYLAND_DISPLAY")) return OpenWindow(options, nullptr);
    const Outcome first = OpenWindow(options, "wayland");
    return first == Outcome::Open ? first : std::max(first, OpenWindow(options, "x11"));
}

bool OpenOffScreen(const Options& options) {
    setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);  // unless already set: the same pictures on every machine
    display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr)) return false;
    eglBindAPI(EGL_OPENGL_ES_API);
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    eglChooseConfig(display, wanted, &config, 1, &count);
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 0, EGL_NONE};
    offScreenContext = eglCreateContext(display, count ? config : nullptr, EGL_NO_CONTEXT, version);
    offScreenSize = {options.width, options.height};
    return offScreenContext != EGL_NO_CONTEXT && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, offScreenContext);
}

bool ChangesFullScreen(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN || event.key.repeat) return false;
    const SDL_Keysym& key = event.key.keysym;
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT);
}

void PushFocus(SDL_WindowEventID change) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .windowID = SDL_GetWindowID(window), .event = Uint8(change)}};
    SDL_PushEvent(&event);
}

// On X11, a program that locks the screen grabs the keyboard. SDL doesn't report that as a loss of focus, since volume keys cause grabs, too.
void WatchGrabs(const SDL_SysWMmsg& message) {
    if (message.subsystem != SDL_SYSWM_X11) return;
    const XFocusChangeEvent& change = message.msg.x11.event.xfocus;
    if (change.type == FocusOut && change.mode == NotifyGrab) grabbed = Clock::Now();
    if (change.type == FocusIn) {
        grabbed = 0;
        if (change.mode == NotifyUngrab && SDL_GetKeyboardFocus() == window) PushFocus(SDL_WINDOWEVENT_FOCUS_GAINED);
    }
}

// The grab for a volume key lasts as long as the key is held.
bool IsKeyHeld() {
    SDL_SysWMinfo info{};
    SDL_VERSION(&info.version);
    char keys[32]{};  // a bit for each key
    if (SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11) XQueryKeymap(info.info.x11.display, keys);
    return std::ranges::any_of(keys, [](char some) { return some != 0; });
}

void TakeEvents() {
    if (!window) return;
    // Asked before the events are read: if a key has just been released, one of them tells that its grab has ended.
    const int64_t lasting = grabbed && Clock::Now() - grabbed > Clock::Second && !IsKeyHeld() ? grabbed : 0;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (ChangesFullScreen(event)) {
            SetFullScreen(!IsFullScreen());
            continue;
        }
        if (event.type == SDL_SYSWMEVENT) WatchGrabs(*event.syswm.msg);
        else if (event.type == SDL_QUIT) Application::Quit();
        else if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN) Application::SetFocus(true);  // some desktops don't report it
        else if (event.type == SDL_WINDOWEVENT) {
            DryRun::Spoil();  // the window may have lost its picture
            switch (event.window.event) {
                case SDL_WINDOWEVENT_FOCUS_GAINED: Application::SetFocus(true); break;
                case SDL_WINDOWEVENT_FOCUS_LOST: Application::SetFocus(false); break;
                case SDL_WINDOWEVENT_MINIMIZED:
                case SDL_WINDOWEVENT_HIDDEN: Application::SetPaused(true); break;
                case SDL_WINDOWEVENT_RESTORED:
                case SDL_WINDOWEVENT_SHOWN: Application::SetPaused(false); break;
            }
        }
        for (const auto& listener : Listeners()) listener(event);
    }
    if (lasting && grabbed == lasting) {
        grabbed = 0;
        PushFocus(SDL_WINDOWEVENT_FOCUS_LOST);
    }
}

// Where the picture lies in the window, in pixels from the lower left.
struct Fitted {
    int x, y, width, height;
};
Fitted Fit() {
    const IntVector2 pixels = Pixels();
    const bool isTurned = Screen::Turn() != 0;
    const float aspect = isTurned ? Screen::Height() / Screen::Width() : Screen::Width() / Screen::Height();
    Fitted place{0, 0, pixels.x, pixels.y};
    // One pixel of difference doesn't need bars.
    if (float(pixels.x) > float(pixels.y) * aspect + 1) place.width = int(std::lround(float(pixels.y) * aspect));
    else if (float(pixels.y) > float(pixels.x) / aspect + 1) place.height = int(std::lround(float(pixels.x) / aspect));
    place.x = (pixels.x - place.width) / 2;
    place.y = (pixels.y - place.height) / 2;
    return place;
}

}  // namespace

void Open(const Options& options) {
    if (isOpen) return;
    Outcome outcome = !options.offScreen && HasDisplay() ? OpenWindow(options) : Outcome::NoDisplay;
    if (outcome == Outcome::CantDraw) {  // old graphics chips lack OpenGL ES 3: the processor draws instead
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // some remote desktops lack GLX
        outcome = OpenWindow(options);
    }
    if (outcome == Outcome::NoDisplay && !options.offScreen && options.needsDisplay)
        throw std::runtime_error("There is no display to open a window on");
    if (outcome == Outcome::CantDraw && options.needsDisplay) throw std::runtime_error(CantDraw);
    if (outcome != Outcome::Open && !OpenOffScreen(options)) throw std::runtime_error(CantDraw);
    isOpen = true;
    Graphics::Start();
    Screen::TakeShape();
    if (window) {
        SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
        Screen::SetVerticalSync(Screen::VerticalSync());
        static const bool isRegistered = (FrameLoop::Add(FrameLoop::Phase::Input, TakeEvents, -100), true);
        (void)isRegistered;
    }
}

void Close() {
    if (!isOpen) return;
    picture = nullptr;
    Graphics::Stop();
    if (window) {
        SDL_GL_DeleteContext(std::exchange(context, nullptr));
        SDL_DestroyWindow(std::exchange(window, nullptr));
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    } else {
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(display, std::exchange(offScreenContext, EGL_NO_CONTEXT));
        eglTerminate(std::exchange(display, EGL_NO_DISPLAY));
    }
    isOpen = false;
}

bool IsOpen() { return isOpen; }
bool IsOffScreen() { return isOpen && !window; }
SDL_Window* Handle() { return window; }

IntVector2 Pixels() {
    if (!window) return offScreenSize;
    IntVector2 size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return {std::max(size.x, 1), std::max(size.y, 1)};
}

IntVector2 Points() {
    if (!window) return offScreenSize;
    IntVector2 size;
    SDL_GetWindowSize(window, &size.x, &size.y);
    return {std::max(size.x, 1), std::max(size.y, 1)};
}

void Resize(int width, int height) {
    if (window) SDL_SetWindowSize(window, width, height);
    else offScreenSize = {std::max(width, 1), std::max(height, 1)};
}

bool IsFullScreen() { return window && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }

void SetFullScreen(bool on) {
    if (!window || on == IsFullScreen()) return;
    if (SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) == 0) Preferences::SetInt(FullScreenKey, on);
}

void SetIcon(Texture& picture) {
    if (!window) return;
    const int width = picture.Width(), height = picture.Height();
    const std::vector<Color32> pixels = picture.Pixels();
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; y < height; ++y)  // SDL's rows start at the top
        std::copy_n(&pixels[size_t(height - 1 - y) * width], width,
                    reinterpret_cast<Color32*>(static_cast<uint8_t*>(icon->pixels) + y * icon->pitch));
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

void OnEvent(std::function<void(const SDL_Event&)> listener) { Listeners().push_back(std::move(listener)); }

Target& Picture() {
    const int width = int(std::lround(Screen::Width())), height = int(std::lround(Screen::Height()));
    if (!picture || picture->Width() != width || picture->Height() != height) picture = Target::Make("Screen", {.width = width, .height = height});
    const IntVector2 pixels = Screen::Pixels();
    picture->SetDevicePixels(pixels.x, pixels.y);
    return *picture;
}

Rect PicturePlace() {
    const Fitted place = Fit();
    return {float(place.x), float(place.y), float(place.width), float(place.height)};
}

void Present() {
    turnShown = Screen::Turn();
    if (window) {
        const Fitted place = Fit();
        const IntVector2 pixels = Pixels();
        Graphics::BindBuffer(0);
        glViewport(0, 0, pixels.x, pixels.y);
        const Color black(0, 0, 0, 1);
        Graphics::Clear(&black, false);
        glViewport(place.x, place.y, place.width, place.height);
        DrawPictureOver(Picture(), Screen::Turn() != 0);
        Graphics::Forget();  // the viewport was changed directly
        SDL_GL_SwapWindow(window);
        if (untilFull > 0 && --untilFull == 0) SetFullScreen(true);
    } else glFlush();
}

Asset<Target> CopyPicture() {
    Target& shown = picture ? *picture : Picture();  // Picture() would replace the last picture if the screen's shape has changed
    const Asset<Target> copy = Target::Make("Window", {.width = shown.Width(), .height = shown.Height(), .depthBits = 0});
    copy->SetDevicePixels(shown.DeviceWidth(), shown.DeviceHeight());
    Painter painter(copy.Get());
    const Color black(0, 0, 0, 1);
    if (turnShown == Screen::Turn()) DrawPictureOver(shown, false);
    else painter.Clear(&black, false);
    return copy;
}

std::vector<Color32> ReadPicture(IntVector2* size) {
    Target& source = Picture();
    const int width = source.DeviceWidth(), height = source.DeviceHeight();
    std::vector<Color32> pixels(size_t(width) * height);
    Graphics::BindBuffer(source.Buffer());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (Color32& pixel : pixels) pixel.a = 255;
    if (!Screen::Turn()) {
        if (size) *size = {width, height};
        return pixels;
    }
    std::vector<Color32> turned(pixels.size());
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) turned[size_t(width - 1 - x) * height + y] = pixels[size_t(y) * width + x];
    if (size) *size = {height, width};
    return turned;
}

bool SavePicture(const std::string& path) {
    IntVector2 size;
    const std::vector<Color32> pixels = ReadPicture(&size);
    const std::vector<uint8_t> png = EncodePng(size.x, size.y, reinterpret_cast<const uint8_t*>(pixels.data()));
    return !png.empty() && Files::Replace(path, {reinterpret_cast<const char*>(png.data()), png.size()});
}

}  // namespace Window
