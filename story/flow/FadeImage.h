// The mask that covers the whole screen: 1 covers it, 0 leaves it free.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class FadeImage : public SceneBehaviour {
    COMPONENT(FadeImage, SceneBehaviour)
public:
    float Range() const { return cutoutRange_; }
    void SetRange(float range);
    void SetColor(Color color);  // the range stays

private:
    float cutoutRange_ = 0;
};

}  // namespace Ovra
