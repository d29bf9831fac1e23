// Makes the objects that outlive all scenes, each once in a run: the template "DontDestroyObjects" and the sound's root
// and error log.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class DontDestroyObjectsGenerator : public SceneBehaviour {
    COMPONENT(DontDestroyObjectsGenerator, SceneBehaviour)
public:
    static SceneObject* find(std::string_view name);  // none while nothing outlives the scenes

    void OnWake() override;
};

}  // namespace Ovra
