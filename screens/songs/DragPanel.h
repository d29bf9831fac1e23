// Part of each jacket. Moves the carousel when the player drags or taps the jacket, or turns the mouse wheel.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

namespace Ovra::Lumeth::SongSelect {

class DragPanel : public SceneBehaviour, public IPointerDown, public IPointerUp, public IBeginDrag, public IDrag, public IEndDrag, public IWheel {
    COMPONENT(DragPanel, SceneBehaviour)
public:
    bool irEnableClick_ = true;  // a tap brings the jacket to the middle

    bool IsDragged() const { return isDragged_; }
    void OnPause(bool isPaused) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

private:
    bool isDragged_ = false, isClick_ = false;
};

}  // namespace Ovra::Lumeth::SongSelect
