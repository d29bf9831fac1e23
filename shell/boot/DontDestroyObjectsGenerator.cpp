/*
 * Clones each missing object from the blueprint of the same name and keeps the clone.
 */
#include "shell/boot/DontDestroyObjectsGenerator.h"

#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "shell/boot/DontDestroyMe.h"

namespace Ovra {

SceneObject* DontDestroyObjectsGenerator::find(std::string_view name) {
    // Without a DontDestroyMe this is null even if an object of that name exists, and OnWake then
    // clones it anew.
    return Scenes::FindFirst<DontDestroyMe>() ? Scenes::FindObject(name) : nullptr;
}

void DontDestroyObjectsGenerator::OnWake() {
    for (const std::string_view name : {"DontDestroyObjects", "SoundRoot", "SoundErrors"}) {
        if (find(name)) continue;
        const auto blueprint = Resources::Get<SceneObject>(name);
        if (!blueprint) continue;
        Clone(blueprint.Get())->Keep();
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::DontDestroyObjectsGenerator)
