// Covers a live with black, or uncovers it. It runs in real time, also while the game is paused.
#pragma once
#include "engine/toolkit/Element.h"

namespace Ovra::Live {

class Fader {
public:
    void Initialize(SceneObject& object);  // with an element, whose transparency it takes up

    void Fade(bool isOut, float sec);  // out: to black
    void Update();                     // every frame
    bool isFading() const { return speed_ != 0; }

private:
    void Show();

    Ref<Element> element_;
    float speed_ = 0, alpha_ = 0;  // opacity a second
};

}  // namespace Ovra::Live
