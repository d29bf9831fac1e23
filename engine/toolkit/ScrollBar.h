// Shows how far a scroll view is scrolled, and scrolls it.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"
#include "engine/toolkit/Slider.h"

class ScrollView;

// Keeps its drag events to itself.
class ScrollBar : public Control, public IDragPress, public IBeginDrag, public IDrag, public IEndDrag {
    COMPONENT(ScrollBar, Control)
public:
    Ref<SceneObject> handle;  // in an area of its own, its parent
    SlideDirection direction = SlideDirection::BottomToTop;
    Event<float> onChanged;   // by the player

    // Exactly 0 and exactly 1 at rest on the ends; outside while the content is pulled past them.
    float Value() const { return value; }
    void SetValue(float value);
    float Size() const { return size; }  // of the handle, 0 to 1
    void SetSize(float size);
    static constexpr float ShortestHandle = 32;  // in units: it can be seen and caught in the longest list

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
    float grip_ = 0;  // from the handle's start to the finger, in parts of the area
    Ref<ScrollView> view_;
};
