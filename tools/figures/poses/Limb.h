// An arm or a leg: two long bones with an elbow or a knee between them.
#pragma once
#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

struct LimbKind {
    float softFrom, longest;  // shares of its length: where it begins to straighten more slowly, so that it doesn't snap; and its largest reach
    float hinge;              // 1: it bends as elbows do; -1: as knees
};
constexpr LimbKind Arm{0.965f, 0.9985f, 1}, Leg{0.997f, 0.9998f, -1};

struct Limb : LimbKind {
    float upperLength, lowerLength;

    // upper: the first of its two long bones. The other one and the hand or the foot follow it.
    Limb(const LimbKind& kind, const Skeleton& skeleton, int upper)
        : LimbKind(kind), upperLength(Maths::Distance(skeleton.bones[upper].at, skeleton.bones[upper + 1].at)),
          lowerLength(Maths::Distance(skeleton.bones[upper + 1].at, skeleton.bones[upper + 2].at)) {}

    // Where its joint (elbow or knee) and its end are, in the figure's space.
    struct Places {
        Vector3 joint, end;
    };
    // The joint bends toward `pole`. The end is `to`, or as near to it as the limb reaches.
    Places Bend(Vector3 from, Vector3 to, Vector3 pole) const {
        const float length = upperLength + lowerLength, soft = length * softFrom, most = length * longest;
        const float least = std::abs(upperLength - lowerLength) * 1.05f + 0.02f;
        float distance = Maths::Distance(from, to);
        const Vector3 direction = distance > 1e-4f ? (to - from) / distance : Vector3(0, -1, 0);
        if (distance > soft) distance = soft + (most - soft) * (1 - std::exp(-(distance - soft) / (most - soft)));
        distance = std::max(distance, least);
        // From the root to below the joint.
        const float passed = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
        const float height = std::sqrt(std::max(0.0f, upperLength * upperLength - passed * passed));
        return {from + direction * passed + UnitVector(pole - direction * Maths::Dot(pole, direction)) * height, from + direction * distance};
    }

    // The same places, and how its bones are turned, in the figure's space.
    struct Bones : Places {
        Quaternion upper, lower;
    };
    Bones Pose(Vector3 root, Vector3 to, Vector3 pole) const {
        const auto [joint, end] = Bend(root, to, pole);
        // Elbows and knees point to their side even when the limb is bent past the pole.
        const Vector3 along = Maths::Normalize(joint - root), below = Maths::Normalize(end - joint), axis = Maths::Cross(end - root, pole) * hinge;
        const Quaternion upper = Frame(along, Maths::Cross(along, axis));
        return {{joint, end}, upper, Frame(below, Maths::Cross(upper * Vector3(0, 0, 1), below))};
    }
};

}  // namespace tools::figures
