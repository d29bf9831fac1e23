// A value between two ends, set by pulling a handle.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"
#include "engine/toolkit/DragChoice.h"

class Image;

enum class SlideDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };  // from the smallest value to the largest
ENUM_NAMES(SlideDirection)

// The line along which a handle is pulled.
struct SlideTrack {
    SlideDirection direction;

    // Anchors an object to a part of its parent, 0 to 1 along the direction.
    void Place(SceneObject& object, float from, float to) const;
    // Where a point on the screen lies in an area, 0 to 1 along the direction; none if that can't be computed.
    std::optional<float> PartAt(SceneObject* area, Vector2 position) const;
};

// In a ScrollView that scrolls at right angles to the slider, the slider handles only taps and drags along its own line, not other drags.
class Slider : public Control, public IPointerClick, public IDragPress, public IDragChoice, public IDrag {
    COMPONENT(Slider, Control)
public:
    Ref<Image> fill;          // cut off at the value; only sliders from left to right can have one
    Ref<SceneObject> handle;  // placed at the value in its parent, which is the area in which it is pulled
    Event<float> onChanged;   // when the value has really changed, also by code

    float Value() const { return value; }
    void SetValue(float value);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetRange(float min, float max);
    void SetWhole(bool whole);  // whole numbers only
    SlideDirection Direction() const { return direction; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    bool OnDragPress(const PointerEvent& event) override;
    bool TakesDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEnabled() override;

private:
    void Show();
    void Grip(Vector2 position);
    void Follow(Vector2 position);
    bool IsUpright() const { return direction >= SlideDirection::BottomToTop; }

    float value = 0, min = 0, max = 1;
    bool isWhole = false;
    SlideDirection direction = SlideDirection::LeftToRight;
    float grip_ = 0;         // from the handle's middle to the finger, as a share of the track's length
    bool isInPage_ = false;  // whether a ScrollView around the slider scrolls at right angles to it, as of the latest press
};
