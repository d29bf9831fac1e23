// The logical screen: 720 units on its short side, whatever the window's pixels.
#pragma once
#include "engine/core/Event.h"

enum class ScreenOrientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Automatic };

namespace Screen {

inline constexpr float UnitsHigh = 720;
inline constexpr float UnitsWide = UnitsHigh * 16 / 9;  // of the shape that layouts are made for

float Width();   // in units
float Height();  // 720
IntVector2 Pixels();     // the picture's real size
float PixelsPerUnit();

// Raised when the logical size, the window's pixels or the requested resolution have changed; canvases have their new sizes by then.
Event<>& Changed();

// Takes the window's present shape, between 4:3 and 2:1. Done in each frame.
void TakeShape();

// Recorded and reported only: neither the logical screen nor the window follow.
void RequestResolution(int width, int height);
IntVector2 RequestedResolution();

// Samples a pixel, for 3D scenes that draw to the screen: 1 or 4.
// Software drivers, to whom each costs as much as a picture, stay at 1 unless --Samples says otherwise.
int Samples();
void SetSamples(int samples);

// 0 or 90: the finished picture is turned clockwise on its way to the window, and pointers are turned back.
int Turn();
void SetTurn(int degrees);

ScreenOrientation Orientation();  // automatic reads as the last landscape side
void SetOrientation(ScreenOrientation orientation);
int SleepTimeout();               // -1 never, -2 as the system does
void SetSleepTimeout(int seconds);
bool VerticalSync();
void SetVerticalSync(bool on);

// From a place in the window, in its own points from the upper left, to the logical screen.
Vector2 FromWindow(Vector2 point);
Vector2 ToWindow(Vector2 point);

}  // namespace Screen
