// A path through a room, as it is drawn in the room's scene.
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth {

class LumethPathData : public SceneBehaviour {
    COMPONENT(LumethPathData, SceneBehaviour)
public:
    std::string pathName;
    std::string startActPointName, endActPointName;
    std::vector<Vector3> nodes;  // in the world

    bool CheckValid() const { return nodes.size() >= 2 && !startActPointName.empty() && !endActPointName.empty(); }

    void OnEnabled() override { Host()->SetTag("LumethPathData"); }
};

}  // namespace Ovra::Lumeth
