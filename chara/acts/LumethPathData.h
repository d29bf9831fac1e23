// A path through a room, as the room's scene defines it.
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
    std::vector<Vector3> nodes;  // world positions

    bool CheckValid() const { return nodes.size() >= 2 && !startActPointName.empty() && !endActPointName.empty(); }

    void OnEnabled() override { Host()->SetTag("LumethPathData"); }
};

}  // namespace Ovra::Lumeth
