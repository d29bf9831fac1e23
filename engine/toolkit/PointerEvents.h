// Events that a finger or the mouse causes on elements. A component receives them by implementing their interfaces. An event goes
// to the topmost object at the pointer or, if that doesn't handle this kind of event, to its nearest ancestor that does. All running
// components of that object that handle it receive it, in order. Drags and OnPointerUp go to the pressed object instead (or its
// ancestor), even if the pointer has left it. A TouchFilter (Canvas.h) can let touches pass through an object.
#pragma once
#include "engine/core/Object.h"
#include "engine/core/Vector.h"

class SceneObject;

struct PointerEvent {
    int finger = -1;   // as in Touches; -1 for a mouse that only hovers, and for Pointer::Click
    Vector2 position;  // in logical units
    Vector2 pressPosition;
    Vector2 movement;  // how far a drag has moved since its previous event; when it begins, since the press
    int taps = 0;
    bool isDragging = false;
    float wheel = 0;
    Ref<SceneObject> hit;  // the topmost object at the position now
};

// These two events also go to all ancestors.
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
// Follows a press, wherever the pointer is by then.
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
// Pressed and released on the same object, without a drag.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// A press that may become a drag. Called before OnPointerDown or, if a descendant refuses the drag (DragChoice.h), after the refusal.
// Returns true if the drag is to begin with the first movement, not only after 15 units.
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
// Follows OnBeginDrag, when the drag ends.
struct IEndDrag {
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

struct IWheel {
    virtual ~IWheel() = default;
    virtual void OnWheel(const PointerEvent& event) = 0;
};

// Tells when its object becomes the selected one, by a press or by code, and when it no longer is.
struct ISelect {
    virtual ~ISelect() = default;
    virtual void OnSelected(bool byPress) = 0;
    virtual void OnDeselected() = 0;
};
