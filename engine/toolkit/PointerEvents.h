// What a finger or the mouse does to the elements. A component hears of it by implementing the interface.
//
// An event goes to the topmost element hit, or to its nearest ancestor that handles that kind; on that object to every
// component that handles it, in order. Components that don't run are passed over. TouchFilter (Canvas.h) lets pointers
// through.
#pragma once
#include "engine/core/Object.h"
#include "engine/core/Vector.h"

class SceneObject;

struct PointerEvent {
    int finger = -1;        // as in Touches; -1 is a mouse that only hovers
    Vector2 position;       // in logical units
    Vector2 pressPosition;
    Vector2 movement;       // of a drag: since its last event; at its beginning: since the press
    int taps = 0;
    bool isDragging = false;
    float wheel = 0;
    Ref<SceneObject> hit;   // the topmost object at the position now
};

// These two reach everyone on the way up.
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
// Follows every press, wherever the pointer is by then.
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
// Pressed and released on the same object, without a drag.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// A press that may become a drag, told before "down". True: the drag begins with the first movement, not 15 units away.
struct IDragPress {
    virtual ~IDragPress() = default;
    virtual bool OnDragPress(const PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
struct IDrag {
    virtual ~IDrag() = default;
    virtual void OnDrag(const PointerEvent& event) = 0;
};
// Follows every beginning.
struct IEndDrag {
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

struct IWheel {
    virtual ~IWheel() = default;
    virtual void OnWheel(const PointerEvent& event) = 0;
};

// The selected object: that of the last press, or the one that code has chosen.
struct ISelect {
    virtual ~ISelect() = default;
    virtual void OnSelected(bool byPress) = 0;
    virtual void OnDeselected() = 0;
};
