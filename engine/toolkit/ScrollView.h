// Scrolls its content: by finger, wheel, bar or code, with inertia.
#pragma once
#include "engine/core/Event.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

class ScrollBar;

enum class ScrollMovement { Unrestricted, Elastic, Clamped };
ENUM_NAMES(ScrollMovement)

class ScrollView : public SceneBehaviour, public IDragPress, public IBeginDrag, public IDrag, public IEndDrag, public IWheel {
    COMPONENT(ScrollView, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 100;  // later than the steps that move the content

    Ref<SceneObject> content;  // its parent's rectangle is the window through which it is seen
    bool isHorizontal = true, isVertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    Ref<ScrollBar> horizontalBar, verticalBar;
    bool hidesHorizontalBar = true, hidesVerticalBar = true;  // while the content fits into the window

    // Raised with the new position, in the late step of each frame in which the content has moved, whatever moved it. The scroll
    // bars are up to date by then.
    Event<Vector2> onMoved;

    // (0, 0) is the lower left end, (1, 1) the upper right. Content that fits into the window has (0, 1). Values are below 0 or
    // above 1 while the content is pulled past an end, and exactly 0 or 1 when it rests at an end.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    void SetPosition(int axis, float position);  // axis 0: horizontal, 1: vertical

    Vector2 Velocity() const { return velocity_; }  // how fast the content moves, in units a second
    void SetVelocity(Vector2 velocity);
    void Stop() { SetVelocity({}); }

    bool IsDragged() const { return isDragged_; }

    bool OnDragPress(const PointerEvent& event) final;
    void OnBeginDrag(const PointerEvent& event) final;
    void OnDrag(const PointerEvent& event) final;
    void OnEndDrag(const PointerEvent& event) final;
    void OnWheel(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateStep() override;

protected:
    // Called in pairs. EndDrag comes early if touches are locked or the view is disabled during the drag.
    virtual void BeginDrag(const PointerEvent& event);
    virtual void EndDrag(const PointerEvent& event);

private:
    struct Span;
    Span Measure(int axis) const;
    bool Moves(int axis) const { return axis ? isVertical : isHorizontal; }
    void Pull(Vector2 by);
    void Glide(int axis, float seconds);
    void EndDragNow();  // the content doesn't glide on
    bool IsLocked() const;
    void UpdateBar(int axis);

    static constexpr int Frames = 5;  // how many earlier frames count for the speed when a finger is lifted
    Vector2 velocity_, last_;
    Vector2 pulled_, moved_[Frames];  // pulled_: how far the finger has moved the content in this frame; moved_: in the previous ones
    float seconds_[Frames] = {};
    float outside_[2] = {};  // for each axis, how many seconds the content has moved by itself past an end
    bool isDragged_ = false;
    bool hasMoved_ = false;  // the content moved in the frame in which the drag ended, so it glides only from the next frame on
    PointerEvent drag_;
    float slack_ = 0;  // the part of the drag's first movement that is left out
};
