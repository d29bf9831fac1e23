// Tracks the first two touches: whether they are drags, and how far they went.
#pragma once
#include <array>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethTouch : public Vyxo::SceneBehaviourSingleton<LumethTouch> {
    COMPONENT(LumethTouch, SceneBehaviour)
public:
    static constexpr float sensitivity = 15;  // a touch that has moved further than this from its start is a drag

    struct Touch {
        explicit Touch(int id = 0) : id(id) {}

        int id;  // its index among the touches
        bool isDragging = false, isTouching = false;
        bool dragEndTrigger = false;  // true in the frame in which a drag ends
        Vector2 touchPos;
        Vector2 touchPosDelta, touchPosDrag;  // movement since the previous frame, and since the touch began; 0 unless the touch is a drag

        Vector2 GetTouchPos() const;
        bool IsTouching() const;
        bool IsTouchBegin() const;
        bool IsTouchEnd() const;
        void Update();

    private:
        int finger_ = -1;  // the finger that had the index `id` in the last frame; if another one has it now, a new touch begins
        Vector2 oldPos_, touchStartPos_;
    };

    int touchCount = 0, dragCount = 0;  // in this frame
    std::array<Touch, 2> touches{Touch(0), Touch(1)};

    void OnStep() override;
};

}  // namespace Ovra::Lumeth::Home
