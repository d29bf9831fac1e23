// Moves the carousel by drags and taps on one of its jackets.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

namespace Ovra::Lumeth::SongSelect {

class DragPanel : public SceneBehaviour, public IPointerDown, public IPointerUp, public IBeginDrag, public IDrag, public IEndDrag {
    COMPONENT(DragPanel, SceneBehaviour)
public:
    bool irEnableClick_ = true;  // a tap brings the jacket to the middle

    bool IsDragged() const { return isDragged_; }
    void Refresh();  // the layout may have changed

    void OnStart() override { Refresh(); }
    void OnPause(bool isPaused) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    bool isDragged_ = false, isClick_ = false;
    float parentCenterPositionX_ = 0;  // on the screen
};

}  // namespace Ovra::Lumeth::SongSelect
