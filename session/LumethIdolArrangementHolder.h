// Keeps an arrangement in a scene. LumethIdolArrangement::GetIdolArrangementData finds it by the name of this component's object.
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
