/*
 * Once a frame, OnStep updates both touches from InputManager and then counts them. Each Touch
 * compares the present position with those it remembers from the last frame and from the start.
 */
#include "home/scene/LumethTouch.h"

#include "engine/core/Maths.h"
#include "shell/views/InputManager.h"

namespace Ovra::Lumeth::Home {

// Reads the list without a check, so call it only while IsTouching is true.
Vector2 LumethTouch::Touch::GetTouchPos() const { return InputManager::touches()[id].position; }
bool LumethTouch::Touch::IsTouching() const { return id < InputManager::touchCount(); }
bool LumethTouch::Touch::IsTouchBegin() const { return IsTouching() && InputManager::touches()[id].phase == TouchPhase::Began; }
bool LumethTouch::Touch::IsTouchEnd() const { return IsTouching() && InputManager::touches()[id].phase == TouchPhase::Ended; }

void LumethTouch::Touch::Update() {
    dragEndTrigger = false;
    touchPosDelta = touchPosDrag = {};
    isTouching = IsTouching();
    const Vector2 position = isTouching ? GetTouchPos() : oldPos_;
    // When finger 0 lifts, another finger may move up to its index. Starting afresh keeps that
    // jump from counting as movement.
    if (IsTouchBegin() || (isTouching && finger_ != InputManager::touches()[id].finger)) {
        oldPos_ = touchStartPos_ = position;
        isDragging = false;
    }
    finger_ = isTouching ? InputManager::touches()[id].finger : -1;
    const Vector2 delta = position - oldPos_, drag = position - touchStartPos_;
    oldPos_ = position;
    // A length of 15 is no drag yet, 16 is. Moving back towards the start does not undo it.
    if (isTouching && Maths::Length(drag) > sensitivity) isDragging = true;
    if (isDragging) {
        // A drag also ends when the touch disappears without an end event.
        if (IsTouchEnd() || !isTouching) isDragging = false, dragEndTrigger = true;
        else touchPosDelta = delta, touchPosDrag = drag;
    }
    touchPos = position;
}

void LumethTouch::OnStep() {
    touchCount = dragCount = 0;
    for (Touch& touch : touches) {
        touch.Update();
        touchCount += touch.isTouching;
        dragCount += touch.isDragging;
    }
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethTouch)
