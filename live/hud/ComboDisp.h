// How many notes in a row were hit. It appears from the second one on.
#pragma once
#include <array>

#include "live/hud/ClipPart.h"

class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class ComboDisp {
public:
    static constexpr int KETA = 4;  // digits

    void Initialize(SceneObject& panel, const SpritePool& sprites);

    void Set(int combo);
    void SetDisp(bool isWholeDisp) { isWholeDisp_ = isWholeDisp; }  // whether it is shown at all
    void Show(bool instant);
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update();

private:
    void Draw();

    ClipPart fade_;
    std::array<Asset<Sprite>, 10> comboSprites_;
    std::array<Ref<Image>, KETA> digits_;  // the units first
    Ref<Image> justEffect_;                // behind round numbers
    bool isWholeDisp_ = true;
    int value_ = 0, pulseWait_ = 0;        // frames until the next pulse
    float justTime_ = 0;                   // seconds until the effect begins to fade
};

}  // namespace Ovra::Live
