// The button that pauses a live. It reacts as soon as it is touched, before the touch could reach a note, and also while
// it is hidden.
#pragma once
#include "live/hud/ClipPart.h"

class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class PauseButton {
public:
    enum class Mode { Normal, Skip };  // Skip: the pause only asks whether to leave the live

    void Initialize(SceneObject& button, const SpritePool& sprites, Mode mode);

    bool IsHit(Vector2 screenPoint) const;
    void OnPushButton();  // does nothing if the button is disabled or MainLoop::isForbiddenUserResume is true
    void OnPushButtonForce();
    void SetEnable(bool enable);
    void Show(bool instant) { fade_.Show(instant); }
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update();

private:
    ClipPart fade_;
    Ref<Image> image_;
    Asset<Sprite> pause_, resume_;
    bool isEnable_ = true;
};

}  // namespace Ovra::Live
