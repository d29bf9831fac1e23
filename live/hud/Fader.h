// Covers a live with black, or uncovers it. It runs in real time, also while the game is paused.
#pragma once
#include "engine/toolkit/Element.h"

namespace Ovra::Live {

class Fader {
public:
    void Initialize(SceneObject& object);  // `object` must have an Element; the fader starts with the Element's opacity

    void Fade(bool isOut, float sec);  // isOut: to black; otherwise from black
    void Update();
    bool isFading() const { return speed_ != 0; }

private:
    void Show();

    Ref<Element> element_;
    float speed_ = 0, alpha_ = 0;  // speed_: change of opacity per second
};

}  // namespace Ovra::Live
