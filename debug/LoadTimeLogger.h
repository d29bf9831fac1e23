// Marks for measuring load times in nested, named sections. In this version of the game, measuring is switched off:
// they do nothing, and an instance switches its object off.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra {

class LoadTimeLogger : public SceneBehaviour {
    COMPONENT(LoadTimeLogger, SceneBehaviour)
public:
    static void Begin() {}
    static void BeginMeasure(std::string_view) {}
    static void EndMeasure() {}
    static void PushMeasure(std::string_view) {}
    static void PopMeasure() {}
    static void End() {}

    void OnWake() override { Host()->SetActive(false); }
};

}  // namespace Ovra
