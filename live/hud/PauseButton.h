// The button that pauses a live. It answers the moment it is touched, before the touch could reach a note, and also while
// it is hidden.
#pragma once
#include "live/hud/ClipPart.h"

class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class PauseButton {
public:
    enum class Mode { Normal, Skip };  // Skip: the live can't be paused, only left

    void Initialize(SceneObject& button, const SpritePool& sprites, Mode mode);

    bool IsHit(Vector2 screenPoint) const;
    void OnPushButton();       // only if it is enabled and nothing outside the live keeps it paused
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
