// Creates these objects, which outlive all scenes, unless they exist already: "DontDestroyObjects", "SoundRoot" and "SoundErrors".
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class DontDestroyObjectsGenerator : public SceneBehaviour {
    COMPONENT(DontDestroyObjectsGenerator, SceneBehaviour)
public:
    static SceneObject* find(std::string_view name);  // finds an object by its name; null while no DontDestroyMe exists

    void OnWake() override;
};

}  // namespace Ovra
