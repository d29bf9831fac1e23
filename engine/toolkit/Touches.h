// This frame's touches and mouse buttons, also while touch input is locked. Positions are in logical units.
#pragma once
#include <optional>
#include <span>

#include "engine/core/Vector.h"

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int finger = 0;  // the lowest free number, 0 to 15
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 movement;  // since the previous frame
    int taps = 1;      // how many quick taps at about this place, this one included
    bool isMouse = false;

    bool IsOver() const { return phase >= TouchPhase::Ended; }
};

namespace Touches {

constexpr int Most = 16;

// In order of their start. A touch is still listed in the frame in which it ends, and one that is shorter than a
// frame is listed in two.
std::span<const Touch> All();

bool HasScreen();  // whether there is a touch screen

// While multi-touch is off, only one finger at a time is reported.
bool IsMultiTouch();
void SetMultiTouch(bool on);

// Button 0 is the left mouse button or the first finger, 1 the right mouse button, 2 the middle one.
bool IsHeld(int button);
bool IsDown(int button);  // pressed in this frame
bool IsUp(int button);    // released or cancelled in this frame

Vector2 Position();              // the first touch's position, or else the mouse's; without both, the last known one
std::optional<Vector2> Hover();  // the mouse's position, while it is over the window
float Wheel();                   // notches turned in this frame; above 0: away from the player

void CancelAll();
void Update();  // applies what TouchSource has received; called once a frame
void Reset();   // as at the program's start

}  // namespace Touches

// The window and scripts report touches here. A finger can have any number except Mouse.
namespace TouchSource {

constexpr int64_t Mouse = -1;

void Press(int64_t finger, Vector2 position);
void Move(int64_t finger, Vector2 position);
void Lift(int64_t finger);
void Cancel(int64_t finger);
void Hover(std::optional<Vector2> position);
void Button(int button, bool isDown);  // 1 or 2, as in Touches::IsHeld
void Wheel(float notches);

}  // namespace TouchSource
