// The state of the keyboard in this frame. Keys are named by their places: Key::Q is the key where a US keyboard has the Q.
#pragma once
#include <string>

#include "engine/core/Fields.h"

// clang-format off
enum class Key : uint8_t {
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Left, Right, Up, Down,
    Tab,
    Escape,  // also the back key
    Count
};
// clang-format on
ENUM_NAMES(Key)

// While a text is edited, only presses of Tab are reported, so not even the Escape that ends the editing.
namespace Keys {

bool IsHeld(Key key);
bool IsDown(Key key);  // pressed in this frame
bool IsUp(Key key);    // released in this frame

std::string NameOf(Key key);  // as it is printed on this keyboard

void ReleaseAll();
void Update();
void Reset();

}  // namespace Keys

// The window and scripts report keys here. The reports take effect at the next Keys::Update.
namespace KeySource {
void Press(Key key);
void Release(Key key);
}  // namespace KeySource
