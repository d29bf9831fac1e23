// The image that covers the story's screen when it fades. Its range is its opacity, from 0 to 1.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class FadeImage : public SceneBehaviour {
    COMPONENT(FadeImage, SceneBehaviour)
public:
    float Range() const { return cutoutRange_; }
    void SetRange(float range);
    void SetColor(Color color);  // doesn't change the range

private:
    float cutoutRange_ = 0;
};

}  // namespace Ovra
