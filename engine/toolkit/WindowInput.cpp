// Passes the window's touches, mouse, keys and texts on to Touches, Keys and Typing.
#include <SDL.h>

#include "engine/core/FrameLoop.h"
#include "engine/core/Utf8.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Touches.h"
#include "engine/toolkit/Typing.h"

namespace {

// With Alt, the mouse also moves a second finger on the other side of the screen's centre, for pinching.
constexpr int64_t Mirrored = TouchSource::Mouse - 1;
Vector2 Mirror(Vector2 position) { return Vector2(Screen::Width(), Screen::Height()) - position; }

Vector2 PlaceOf(const SDL_TouchFingerEvent& finger) {
    const IntVector2 size = Window::Points();
    return Screen::FromWindow({finger.x * size.x, finger.y * size.y});
}

// By the key's position, not by its label.
Key KeyOf(SDL_Scancode code) {
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return Key(int(Key::A) + code - SDL_SCANCODE_A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return Key(int(Key::Digit1) + code - SDL_SCANCODE_1);
    switch (code) {
        case SDL_SCANCODE_0: return Key::Digit0;
        case SDL_SCANCODE_LEFT: return Key::Left;
        case SDL_SCANCODE_RIGHT: return Key::Right;
        case SDL_SCANCODE_UP: return Key::Up;
        case SDL_SCANCODE_DOWN: return Key::Down;
        case SDL_SCANCODE_TAB: return Key::Tab;
        case SDL_SCANCODE_ESCAPE:
        case SDL_SCANCODE_AC_BACK: return Key::Escape;
        default: return Key::Count;
    }
}

SDL_Scancode CodeOf(Key key) {
    for (int code = 0; code < SDL_NUM_SCANCODES; ++code)
        if (KeyOf(SDL_Scancode(code)) == key) return SDL_Scancode(code);
    return SDL_SCANCODE_UNKNOWN;
}

std::optional<EditKey> EditKeyOf(const SDL_Keysym& key) {
    // On keyboards without Latin letters, shortcuts use the keys' positions.
    const SDL_Keycode letter = key.sym < 128 ? key.sym : key.scancode - SDL_SCANCODE_A + SDLK_a;
    if (key.mod & KMOD_CTRL) switch (letter) {
            case SDLK_a: return EditKey::SelectAll;
            case SDLK_c: return EditKey::Copy;
            case SDLK_x: return EditKey::Cut;
            case SDLK_v: return EditKey::Paste;
        }
    switch (key.sym) {
        case SDLK_LEFT: return EditKey::Left;
        case SDLK_RIGHT: return EditKey::Right;
        case SDLK_UP: return EditKey::Up;
        case SDLK_DOWN: return EditKey::Down;
        case SDLK_HOME: return EditKey::Start;
        case SDLK_END: return EditKey::End;
        case SDLK_BACKSPACE: return EditKey::Backspace;
        case SDLK_DELETE: return EditKey::Delete;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return EditKey::Enter;
        case SDLK_ESCAPE: return EditKey::Escape;
        default: return std::nullopt;
    }
}

void Compose(std::string_view text, int caret) {
    size_t place = 0;
    for (; caret > 0 && place < text.size(); --caret) Utf8::Next(text, place);
    TypingSource::Compose(text, int(place));
}

bool HasFinger() {
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i)
        if (SDL_GetNumTouchFingers(SDL_GetTouchDevice(i)) > 0) return true;
    return false;
}

// Without a capture, SDL may miss that a button is released outside the window. But on X11, a capture hides that a finger is lifted.
void CaptureMouse() { SDL_CaptureMouse(SDL_GetMouseState(nullptr, nullptr) && !HasFinger() ? SDL_TRUE : SDL_FALSE); }

void OnMouse(const SDL_MouseButtonEvent& button) {
    const bool isDown = button.type == SDL_MOUSEBUTTONDOWN;
    if (button.button == SDL_BUTTON_RIGHT) TouchSource::Button(1, isDown);
    if (button.button == SDL_BUTTON_MIDDLE) TouchSource::Button(2, isDown);
    if (button.button != SDL_BUTTON_LEFT) return;
    const Vector2 position = Screen::FromWindow({float(button.x), float(button.y)});
    if (isDown) {
        TouchSource::Press(TouchSource::Mouse, position);
        if (SDL_GetModState() & KMOD_ALT) TouchSource::Press(Mirrored, Mirror(position));
    } else {
        TouchSource::Lift(TouchSource::Mouse);
        TouchSource::Lift(Mirrored);
    }
}

void OnEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_FINGERDOWN: return TouchSource::Press(event.tfinger.fingerId, PlaceOf(event.tfinger));
        case SDL_FINGERMOTION: return TouchSource::Move(event.tfinger.fingerId, PlaceOf(event.tfinger));
        case SDL_FINGERUP:
            CaptureMouse();  // a mouse button may still be held
            return TouchSource::Lift(event.tfinger.fingerId);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID) return;
            CaptureMouse();
            return OnMouse(event.button);
        case SDL_MOUSEMOTION: {
            if (event.motion.which == SDL_TOUCH_MOUSEID) return;
            const Vector2 position = Screen::FromWindow({float(event.motion.x), float(event.motion.y)});
            TouchSource::Hover(position);
            TouchSource::Move(TouchSource::Mouse, position);
            return TouchSource::Move(Mirrored, Mirror(position));
        }
        case SDL_MOUSEWHEEL: return TouchSource::Wheel(event.wheel.preciseY * (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1));
        case SDL_KEYDOWN:
            if (!event.key.repeat) KeySource::Press(KeyOf(event.key.keysym.scancode));
            if (const auto key = EditKeyOf(event.key.keysym)) TypingSource::Press(*key, event.key.keysym.mod & KMOD_SHIFT);
            return;
        case SDL_KEYUP: return KeySource::Release(KeyOf(event.key.keysym.scancode));
        case SDL_TEXTINPUT:  // with Ctrl it was a shortcut; with Ctrl and Alt it is a character
            if (const int held = SDL_GetModState(); !(held & KMOD_CTRL) || held & (KMOD_ALT | KMOD_MODE)) TypingSource::Type(event.text.text);
            return;
        case SDL_TEXTEDITING: return Compose(event.edit.text, event.edit.start);
        case SDL_TEXTEDITING_EXT: Compose(event.editExt.text, event.editExt.start); return SDL_free(event.editExt.text);
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_LEAVE) TouchSource::Hover(std::nullopt);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                Touches::CancelAll();
                Keys::ReleaseAll();
            }
    }
}

// Switches the system's input method on while a text field is edited, and tells it where the caret is. When the editing of a
// field ends, the field itself inserts the unfinished composition, so text events that still arrive for it are dropped.
void FollowTyping() {
    static int session = -1;
    static SDL_Rect told;
    if (!Window::Handle()) return;
    if (session != Typing::Session()) {
        session = Typing::Session();
        SDL_StopTextInput();
        SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
        if (Typing::IsActive()) SDL_StartTextInput();
        told = {};
    }
    if (!Typing::IsActive()) return;
    const Rect place = Typing::Place();
    const Vector2 from = Screen::ToWindow({place.x, place.y + place.height}), to = Screen::ToWindow({place.x + place.width, place.y});
    const SDL_Rect area{int(from.x), int(from.y), int(to.x - from.x), int(to.y - from.y)};
    if (SDL_RectEquals(&area, &told)) return;
    told = area;
    SDL_SetTextInputRect(&told);
}

const bool isAdded = [] {
    SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");  // OnEvent captures the mouse
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    Window::OnEvent(OnEvent);
    FrameLoop::Add(FrameLoop::Phase::Input, FollowTyping, 10);
    return true;
}();

}  // namespace

std::string Keys::NameOf(Key key) {
    const SDL_Scancode code = CodeOf(key);
    const std::string printed = SDL_GetKeyName(SDL_GetKeyFromScancode(code));
    return printed.empty() ? SDL_GetScancodeName(code) : printed;  // `printed` is empty without a window
}

bool Touches::HasScreen() {
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i)
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return false;
}
