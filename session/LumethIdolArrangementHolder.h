// Keeps an arrangement in a scene, where it is found by its object's name.
#pragma once
#include "engine/core/SceneObject.h"
#include "session/LumethIdolArrangement.h"

namespace Ovra::Lumeth::Home {

class LumethIdolArrangementHolder : public SceneBehaviour {
    COMPONENT(LumethIdolArrangementHolder, SceneBehaviour)
public:
    static constexpr const char* Tag = "LumethIdolArrangementHolder";

    LumethIdolArrangement arrangementData;
};

}  // namespace Ovra::Lumeth::Home
