// Marks the one object that outlives all scenes; further copies in later scenes destroy themselves at once.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class DontDestroyMe : public SceneBehaviour {
    COMPONENT(DontDestroyMe, SceneBehaviour)
public:
    static inline Ref<DontDestroyMe> _instance;
    std::string bornIn;  // the scene

    void OnWake() override;
    void OnStart() override { Host()->Keep(); }
};

}  // namespace Ovra
