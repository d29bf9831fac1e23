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
    std::vector<Ref<SceneObject>> appealTexts;   // with the centre effect
    std::vector<Ref<SceneObject>> statusTexts;   // life, vocal, dance and visual
    std::vector<Ref<SceneObject>> values, corrections;  // of vocal, dance and visual: what the song's type adds, behind the number

    void StartFade(bool isAppeal);
    void ShowValue(int which, int value, int correction);

private:
    std::array<std::optional<Vector2>, 3> correctDefaultPositions_;
};

}  // namespace Ovra::Lumeth
