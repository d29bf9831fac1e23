// Shows the combo, from 2 on.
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
    void SetDisp(bool isWholeDisp) { isWholeDisp_ = isWholeDisp; }  // false: Set and Show change nothing on the screen
    void Show(bool instant);
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update();

private:
    void Draw();

    ClipPart fade_;
    std::array<Asset<Sprite>, 10> comboSprites_;
    std::array<Ref<Image>, KETA> digits_;  // the last digit first
    Ref<Image> justEffect_;                // rays behind the digits, shown when the combo reaches a round number
    bool isWholeDisp_ = true;
    int value_ = 0, pulseWait_ = 0;  // pulseWait_: frames until the next pulse is possible
    float justTime_ = 0;             // seconds until the effect begins to fade
};

}  // namespace Ovra::Live
