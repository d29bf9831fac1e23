// A guest in the list: alternates between the card's appeal and its single values.
#pragma once
#include <array>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace Ovra::Lumeth {

class GuestItem : public SceneBehaviour {
    COMPONENT(GuestItem, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> appealTexts;          // the card's appeal and centre effect
    std::vector<Ref<SceneObject>> statusTexts;          // life, vocal, dance and visual
    std::vector<Ref<SceneObject>> values, corrections;  // values: vocal, dance, visual; corrections: the song type's bonus in each value

    void StartFade(bool isAppeal);
    void ShowValue(int which, int value, int correction);

private:
    std::array<std::optional<Vector2>, 3> correctDefaultPositions_;
};

}  // namespace Ovra::Lumeth
