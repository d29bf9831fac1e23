// Moves its content behind a window: by finger, wheel, bar or code, with inertia.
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
    static constexpr int LateStepOrder = 100;  // after what moves the content

    Ref<SceneObject> content;  // its parent's rectangle is the window through which it is seen
    bool isHorizontal = true, isVertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    Ref<ScrollBar> horizontalBar, verticalBar;
    bool hidesHorizontalBar = true, hidesVerticalBar = true;  // while everything fits

    // In the late step of each frame in which the content has moved, by whatever cause, with the position. Bars are up
    // to date by then.
    Event<Vector2> onMoved;

    // 0 to 1 from the lower left, so 1 is the top. What fits stands at the top left. Outside while pulled past an end; exactly
    // 0 or 1 at rest on one.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    void SetPosition(int axis, float position);  // 0 across, 1 up

    Vector2 Velocity() const { return velocity_; }  // of the content, in units a second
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
    // Once each for every drag. One whose touches are locked ends at once.
    virtual void BeginDrag(const PointerEvent& event);
    virtual void EndDrag(const PointerEvent& event);

private:
    struct Span;
    Span Measure(int axis) const;
    bool Moves(int axis) const { return axis ? isVertical : isHorizontal; }
    void Pull(Vector2 by);
    void Glide(int axis, float seconds);
    void EndDragNow();  // without a fling
    bool IsLocked() const;
    void UpdateBar(int axis);

    static constexpr int Frames = 5;  // over which a finger's speed is measured
    Vector2 velocity_, last_;
    Vector2 pulled_, moved_[Frames];  // by the finger: in this frame, and in the last ones
    float seconds_[Frames] = {};
    float outside_[2] = {};           // seconds since it was let go past an end
    bool isDragged_ = false;
    bool hasMoved_ = false;           // in the frame in which it was let go: it glides from the next one on
    PointerEvent drag_;
    float slack_ = 0;                 // of the drag, until its first movement
};
