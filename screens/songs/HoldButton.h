// A button with events for press and release.
#pragma once
#include "engine/core/Event.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

namespace Ovra::Lumeth::SongSelect {

class HoldButton : public SceneBehaviour, public IPointerDown, public IPointerUp {
    COMPONENT(HoldButton, SceneBehaviour)
public:
    Event<> onPress, onRelease;

    void OnPointerDown(const PointerEvent&) override { onPress(); }
    void OnPointerUp(const PointerEvent&) override { onRelease(); }
};

}  // namespace Ovra::Lumeth::SongSelect
