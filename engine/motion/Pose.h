// Remembers the local position and rotation of nodes, to restore them in full or by a weight.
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
    // Mixes the remembered pose into the present one; with weight 1, only the remembered pose counts. Destroyed nodes are skipped.
    void Apply(float weight = 1) const;

    std::vector<Node> nodes;
};
