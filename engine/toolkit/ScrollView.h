// Moves its content behind a window: by finger, wheel, bar or code, with inertia.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/PointerEvents.h"

class ScrollBar;

enum class ScrollMovement { Unrestricted, Elastic, Clamped };
ENUM_NAMES(ScrollMovement)

class ScrollView : public SceneBehaviour, public IDragPress, public IBeginDrag, public IDrag, public IEndDrag, public IWheel {
    COMPONENT(ScrollView, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 100;  // after what moves the content

    Ref<SceneObject> content;
    Ref<SceneObject> viewport;  // the view itself when none
    bool isHorizontal = true, isVertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    Ref<ScrollBar> horizontalBar, verticalBar;
    bool hidesHorizontalBar = true, hidesVerticalBar = true;  // while everything fits

    // Whenever the content has moved, by whatever cause, with the position. Bars are up to date by then.
    Event<Vector2> onMoved;

    // 0 to 1 from the lower left, so 1 is the top. Outside while pulled past an end.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    void SetPosition(int axis, float position);  // 0 across, 1 up

    Vector2 Velocity() const { return velocity_; }  // of the content, in units a second
    void SetVelocity(Vector2 velocity) { velocity_ = velocity; }
    void Stop() { velocity_ = {}; }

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
    struct Bounds {
        Vector2 contentMin, contentMax, viewMin, viewMax;  // in the viewport's own units
    };
    Bounds Measure() const;

    Vector2 velocity_;
    bool isDragged_ = false;
};
