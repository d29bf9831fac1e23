// Turns one quick drag into one event.
#pragma once
#include "engine/core/Event.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

namespace Vyxo::Components {

class VyxoSwipe : public SceneBehaviour, public IBeginDrag, public IDrag {
    COMPONENT(VyxoSwipe, SceneBehaviour)
public:
    enum class SwipeDirection { Left, Up, Right, Down };

    float SwipeDistance = 35;  // a swipe moves further than this between two drag events; in pixels of a screen whose short side is 1080
    bool IgnoreVertical = false, IgnoreHorizontal = false;
    Event<SwipeDirection> SwipeEvent;

    void OnBeginDrag(const PointerEvent&) override { checkSwipe_ = true; }
    void OnDrag(const PointerEvent& event) override;

private:
    bool checkSwipe_ = false;
};
ENUM_NAMES(VyxoSwipe::SwipeDirection)

}  // namespace Vyxo::Components
