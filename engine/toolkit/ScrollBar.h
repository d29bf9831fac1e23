// Shows how far a scroll view is scrolled, and scrolls it.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"
#include "engine/toolkit/Slider.h"

class ScrollView;

// Handles drags itself, so that scroll views around it don't move.
class ScrollBar : public Control, public IDragPress, public IBeginDrag, public IDrag, public IEndDrag {
    COMPONENT(ScrollBar, Control)
public:
    Ref<SceneObject> handle;  // its parent is the area in which it moves
    SlideDirection direction = SlideDirection::BottomToTop;
    Event<float> onChanged;  // when the player has moved the handle

    // 0 to 1, and exactly 0 or 1 when the content rests at an end. Below 0 or above 1 while it is pulled past an end.
    float Value() const { return value; }
    void SetValue(float value);
    float Size() const { return size; }  // the handle's length as a share of the area's, unless ShortestHandle is longer
    void SetSize(float size);
    static constexpr float ShortestHandle = 32;  // in units, so that the handle can be seen and touched even in the longest list

    void OnPointerDown(const PointerEvent& event) override;
    bool OnDragPress(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnEnabled() override;

private:
    friend class ScrollView;
    void Show();
    float HandlePart() const;
    void Follow(Vector2 position);

    float value = 0, size = 1;
    float grip_ = 0;  // from the handle's start to the finger, as a share of the area's length
    Ref<ScrollView> view_;
};
