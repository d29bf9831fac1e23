/*
 * Holds the state of each key in one set of switches, which KeySource sets and Keys reads and
 * updates.
 */
#include "engine/toolkit/Keys.h"

#include "engine/toolkit/Switches.h"
#include "engine/toolkit/Typing.h"

DESCRIBE_ENUM(Key, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2, Digit3,
              Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Left, Right, Up, Down, Tab, Escape)

namespace {
Switches<size_t(Key::Count)> keys;
}

namespace Keys {
bool IsHeld(Key key) { return keys.IsHeld(size_t(key)); }
bool IsDown(Key key) { return keys.IsDown(size_t(key)); }
bool IsUp(Key key) { return keys.IsUp(size_t(key)); }
void ReleaseAll() { keys.ReleaseAll(); }
void Update() { keys.Update(); }
void Reset() { keys = {}; }
}  // namespace Keys

namespace KeySource {
void Press(Key key) {
    if (key < Key::Count && (key == Key::Tab || !Typing::IsActive())) keys.Set(size_t(key), true);
}
void Release(Key key) {
    // Releases pass even while a text is edited; otherwise a key held when the editing began would
    // remain held.
    if (key < Key::Count) keys.Set(size_t(key), false);
}
}  // namespace KeySource
