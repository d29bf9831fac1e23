// The logical screen: 720 units on its short side, whatever the window's pixels.
#pragma once
#include "engine/core/Event.h"

enum class ScreenOrientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Automatic };

namespace Screen {

inline constexpr float UnitsHigh = 720;
inline constexpr float UnitsWide = UnitsHigh * 16 / 9;  // the width that layouts are made for

float Width();        // in units
float Height();       // 720
IntVector2 Pixels();  // the picture's size in real pixels, without the window's bars
float PixelsPerUnit();

// Raised when the logical size or Pixels() has changed, and by RequestResolution. Canvases have their new sizes by then.
Event<>& Changed();

// Adapts the logical screen to the window's shape, between 4:3 and 2:1. Called in each frame.
void TakeShape();

// Only stores the size and raises Changed: neither the logical screen nor the window changes.
void RequestResolution(int width, int height);
IntVector2 RequestedResolution();

// The number of samples per pixel, 1 or 4, for 3D scenes that draw to the screen. Software drivers use 1, since each sample
// costs them as much as drawing the whole picture again. The option --Samples overrides this and SetSamples.
int Samples();
void SetSamples(int samples);

// 0 or 90: the window turns the finished picture clockwise by so many degrees. FromWindow and ToWindow take this into account.
int Turn();
void SetTurn(int degrees);

ScreenOrientation Orientation();  // after SetOrientation(Automatic), the latest landscape side
void SetOrientation(ScreenOrientation orientation);
int SleepTimeout();  // -1: the screen stays on; any other number: the system decides
void SetSleepTimeout(int seconds);
bool VerticalSync();
void SetVerticalSync(bool on);

// FromWindow converts a position in the window, in its points from the upper left, to the logical screen. ToWindow does the reverse.
Vector2 FromWindow(Vector2 point);
Vector2 ToWindow(Vector2 point);

}  // namespace Screen
