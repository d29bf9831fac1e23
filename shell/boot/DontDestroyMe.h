// Keeps its object alive when scenes change. Only one such object can exist: later copies destroy themselves at once.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class DontDestroyMe : public SceneBehaviour {
    COMPONENT(DontDestroyMe, SceneBehaviour)
public:
    static inline Ref<DontDestroyMe> _instance;
    std::string bornIn;  // the scene in which it was created

    void OnWake() override;
    void OnStart() override { Host()->Keep(); }
};

}  // namespace Ovra
