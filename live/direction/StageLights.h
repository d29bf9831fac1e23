// The lights of the drawn stage: beams that sway and glows that beat with the song.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Element.h"

namespace Ovra::Live {

class StageLights : public SceneBehaviour {
    COMPONENT(StageLights, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> beams;  // hang from their upper end
    std::vector<Ref<Element>> glows;
    std::vector<Ref<SceneObject>> sticks;  // of the audience, in rows

    // `beat` counts quarter notes; `power` is 1 usually, more in great moments.
    void Show(double beat, float power);
};

}  // namespace Ovra::Live
