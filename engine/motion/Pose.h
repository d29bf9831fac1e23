// Kept places of nodes: local position and rotation, to be put back whole or in part.
#pragma once
#include <span>
#include <vector>

#include "engine/core/SceneObject.h"

class Pose {
public:
    struct Node {
        Ref<SceneObject> object;
        Vector3 position;
        Quaternion rotation;
    };

    Pose() = default;
    explicit Pose(std::span<SceneObject* const> nodes) { Capture(nodes); }

    void Capture(std::span<SceneObject* const> nodes);
    void Capture();  // the same nodes again
    // Over whatever pose they have now. Nodes that have ended are passed over.
    void Apply(float weight = 1) const;

    std::vector<Node> nodes;
};
