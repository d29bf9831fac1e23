// Keywords for the fields of SwayManager, SwayCollider and SwayBone, in the texts that SwayFileIO reads and writes.
#pragma once
#include <span>
#include <string_view>

#include "engine/core/Fields.h"

namespace Ovra::BoneLib {

struct SwayWord {
    std::string_view key;
    const char* field;
    enum Use : uint8_t { Both, ReadOnly, WriteOnly } use = Both;
};

inline constexpr SwayWord ManagerWords[] = {
    {"gravity", "gravity"},
    {"springForce", "gravity", SwayWord::ReadOnly},
    {"stiffnessForce", "stiffnessForce"},
    {"dragForce", "dragForce"},
    {"followForce", "followForce"},
    {"lineMoveLimit", "lineMoveLimit"},
    {"sidelineMoveLimit", "sidelineMoveLimit"},
};

// "planeRotEuler" must come after "bridgetgt": when it is read, a bridge may become a capsule.
inline constexpr SwayWord ColliderWords[] = {
    {"type", "type"},
    {"axis", "axis"},
    {"radius", "n_radius"},
    {"bridgetgt", "bridgetgt"},
    {"distance", "distance"},
    {"offset", "offset"},
    {"planeAxis", "planeAxis"},
    {"CapsuleSphere1", "CapsuleSphere1"},
    {"CapsuleSphere2", "CapsuleSphere2", SwayWord::WriteOnly},
    {"planeRotOn", "planeRotOn"},
    {"planeRotEuler", "planeRotEuler"},
    {"planeRotQ", "planeRotEuler", SwayWord::ReadOnly},
};

inline constexpr SwayWord BoneWords[] = {
    {"radius", "n_radius"},
    {"type", "type"},
    {"isSkirt", "isSkirt"},
    {"HitMuteForce", "HitMuteForce"},
    {"lineHitMuteForce", "HitMuteForce", SwayWord::ReadOnly},
    {"HitMuteRate", "HitMuteRate"},
    {"lineHitMuteRate", "HitMuteRate", SwayWord::ReadOnly},
    {"sideLink", "sideLinkPath"},
    {"limitAngle", "limitAngle"},
    {"useBindDir", "useBindDir"},
    {"minYAngle", "minYAngle"},
    {"maxYAngle", "maxYAngle"},
    {"minZAngle", "minZAngle"},
    {"maxZAngle", "maxZAngle"},
    {"followForce", "followForce"},
    {"SkirtStiffness", "followForce", SwayWord::ReadOnly},
    {"refParam", "refParam"},
    {"stiffnessForce", "stiffnessForce"},
    {"dragForce", "dragForce"},
    {"hitTwice", "hitTwice"},
    {"useLinkHit", "useLinkHit"},
    {"gravity", "gravity"},
    {"springForce", "gravity", SwayWord::ReadOnly},
    {"colliderOffset", "colliderOffset"},
    {"sideSpringTorelance", "sideSpringTorelance"},
    {"sideSpringForce", "sideSpringForce"},
};

// Reads floats, flags, texts, enumerations and vectors "x,y,z". False if the text doesn't fit.
bool ReadSwayValue(const Field& field, Object& component, std::string_view text);
std::string WriteSwayValue(const Field& field, const Object& component);

}  // namespace Ovra::BoneLib
