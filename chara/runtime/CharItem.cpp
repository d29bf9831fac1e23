/*
 * Reads a table of items from JSON and hangs copies of an item's model on actors. The joint and
 * offsets read from the table decide where AttachToActor places the copy.
 */
#include "chara/runtime/CharItem.h"

#include "chara/actors/CharacterActorBase.h"
#include "chara/model/TableRow.h"
#include "engine/core/Maths.h"
#include "engine/data/JsonValue.h"

namespace Ovra {

std::vector<CharItemData> ReadCharItems(std::string_view json) {
    const JsonValue text = JsonValue::Parse(json);
    // The column names stand once for all items; each item's "vals" follow their order.
    const auto means = text["means"].Read<std::vector<std::string>>();
    std::vector<CharItemData> items;
    for (const JsonValue& item : text["items"]) {
        const auto values = item["vals"].Read<std::vector<std::string>>();
        const auto word = [&](std::string_view column) {
            const std::string* value = Utility::FindValue(means, values, column);
            return value ? *value : std::string();
        };
        // "Position" reads the columns PositionX, PositionY and PositionZ. A missing column or
        // unreadable number counts as 0.
        const auto place = [&](const std::string& columns) {
            const auto number = [&](const char* axis) { return Numbers::ParseFloat(word(columns + axis)).value_or(0); };
            return Vector3(number("X"), number("Y"), number("Z"));
        };
        // The first member is the item's place in the list, counted from 0.
        items.push_back({int(items.size()), word("ItemId"), word("ModelName"), word("AttachJoint"), place("Position"), place("Rotation")});
    }
    return items;
}

SceneObject* CharItem::AttachToActor(CharacterActorBase& actor) const {
    if (!blueprint) return nullptr;
    // Each call makes its own copy, so one item can be attached several times.
    SceneObject* copy = Clone(blueprint.Get());
    copy->SetName(data.strId);
    actor.AttachItem(copy, data.targetJointName, data.offsetPos, Maths::Euler(data.offsetRot), animationClips);
    return copy;
}

}  // namespace Ovra
