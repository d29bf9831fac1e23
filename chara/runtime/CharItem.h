// Small things that idols hold or wear.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

namespace Ovra {

class CharacterActorBase;

// An entry of the list of items.
struct CharItemData {
    int id = 0;
    std::string strId;
    std::string bundleName;  // name of its model; several items may share one
    std::string targetJointName;
    Vector3 offsetPos, offsetRot;  // relative to the joint; the rotation in degrees
};

// Reads the list of items: {"means": [columns], "items": [{"vals": [texts]}]}. Values of missing columns are "" or 0.
std::vector<CharItemData> ReadCharItems(std::string_view json);

// A loaded item.
class CharItem {
public:
    explicit CharItem(CharItemData master) : data(std::move(master)) {}

    const std::string& ItemId() const { return data.strId; }
    const std::string& TargetJointName() const { return data.targetJointName; }
    const std::string& BundleName() const { return data.bundleName; }
    Vector3 OffsetPos() const { return data.offsetPos; }
    Vector3 OffsetRot() const { return data.offsetRot; }

    // Attaches a copy of the model to the actor, at the item's joint. Null if the model is missing.
    SceneObject* AttachToActor(CharacterActorBase& actor) const;

    const CharItemData data;
    Asset<SceneObject> blueprint;
    std::vector<Asset<Clip>> animationClips;
};

}  // namespace Ovra
