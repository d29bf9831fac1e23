// This frame's touches and mouse buttons, in logical units, whatever locks are set on the elements.
#pragma once
#include <optional>
#include <span>

#include "engine/core/Vector.h"

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int finger = 0;  // the lowest free number, 0 to 15
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 movement;  // since the last frame
    int taps = 1;      // how many taps in quick succession, this one included
    bool isMouse = false;

    bool IsOver() const { return phase >= TouchPhase::Ended; }
};

namespace Touches {

constexpr int Most = 16;

// In order of their start. A touch is still listed in the frame in which it ends, and one that is shorter than a
// frame is listed in two.
std::span<const Touch> All();

bool HasScreen();  // that takes fingers

// Without it only the first finger exists.
bool IsMultiTouch();
void SetMultiTouch(bool on);

// Button 0 is the left mouse button and the first touch, 1 the right button, 2 the middle one.
bool IsHeld(int button);
bool IsDown(int button);  // pressed in this frame
bool IsUp(int button);    // released in this frame

Vector2 Position();              // of the first touch, or of the mouse; the last one known
std::optional<Vector2> Hover();  // the mouse, while it is over the window
float Wheel();                   // notches turned in this frame, away from the player above 0

void CancelAll();
void Update();  // takes up what the sources have reported; once a frame
void Reset();   // as at the program's start

}  // namespace Touches

// What a source reports: the window, or a script. Taken up in the next input phase. Fingers have any numbers here.
namespace TouchSource {

constexpr int64_t Mouse = -1;

void Press(int64_t finger, Vector2 position);
void Move(int64_t finger, Vector2 position);
void Lift(int64_t finger);
void Cancel(int64_t finger);
void Hover(std::optional<Vector2> position);
void Button(int button, bool isDown);  // 1 and 2
void Wheel(float notches);

}  // namespace TouchSource
