// Parts of the developers' scenes and panels for stages.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

class Slider;
class Text;

namespace Ovra::Live {

// Prepares the stage of its scene, as a live does. The scene needs an object "Camera" with a GlobalColorCtrl.
class TestStageLoader : public SceneBehaviour {
    COMPONENT(TestStageLoader, SceneBehaviour)
public:
    std::string scene1, scene2;

    void OnWake() override;
    void OnStart() override;
};

class TextSlider : public SceneBehaviour {
    COMPONENT(TextSlider, SceneBehaviour)
public:
    Ref<Text> text;
    Ref<Slider> slider;
    std::string label;
    int id = 0;

    void OnWake() override;
};

class ScriptReloader : public SceneBehaviour {  // does nothing; scenes may name it
    COMPONENT(ScriptReloader, SceneBehaviour)
};

}  // namespace Ovra::Live
