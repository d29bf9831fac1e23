// The mask that covers the whole screen: 1 covers it completely, 0 not at all.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class FadeImage : public SceneBehaviour {
    COMPONENT(FadeImage, SceneBehaviour)
public:
    float Range() const { return cutoutRange_; }
    void SetRange(float range);
    void SetColor(Color color);  // keeps the share that is covered

private:
    float cutoutRange_ = 0;
};

}  // namespace Ovra
