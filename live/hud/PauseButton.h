// The button that pauses a live. It answers the moment it is touched, before the touch could reach a note.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::Live {

class PauseButton {
public:
    void Initialize(SceneObject& button);

    bool IsHit(Vector2 screenPoint) const;
    void OnPushButton();       // while it is enabled and nothing outside holds the live
    void OnPushButtonForce();
    void SetEnable(bool enable);
    void Show(bool shown);

private:
    Ref<SceneObject> object_;
    bool isEnable_ = true;
};

}  // namespace Ovra::Live
