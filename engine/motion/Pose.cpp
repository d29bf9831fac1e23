/*
 * Stores local placements of a list of nodes and writes them back, blended with the present ones
 * if the weight isn't 1.
 */
#include "engine/motion/Pose.h"

#include "engine/core/Maths.h"

void Pose::Capture(std::span<SceneObject* const> objects) {
    nodes.clear();
    nodes.reserve(objects.size());
    // The empty values are filled in by the second Capture.
    for (SceneObject* object : objects) nodes.push_back({object, {}, {}});
    Capture();
}

void Pose::Capture() {
    for (Node& node : nodes) {
        const SceneObject* object = node.object.Get();
        if (!object) continue;
        node.position = object->place.LocalPosition();
        node.rotation = object->place.LocalRotation();
    }
}

void Pose::Apply(float weight) const {
    for (const Node& node : nodes) {
        SceneObject* object = node.object.Get();
        if (!object) continue;
        Placement& place = object->place;
        // Full weight copies the values exactly. Otherwise a present x of 2 and a remembered 4
        // give 2.5 at weight 0.25.
        place.SetLocalPosition(weight == 1 ? node.position : Maths::Lerp(place.LocalPosition(), node.position, weight));
        place.SetLocalRotation(weight == 1 ? node.rotation : Maths::Slerp(place.LocalRotation(), node.rotation, weight));
    }
}
