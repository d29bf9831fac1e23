// What developers' scenes and panels of the stage are made of.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

class Slider;
class Text;

namespace Ovra::Live {

// Makes a stage that lies in the scene ready, as a live does. Its camera is called "Camera".
class TestStageLoader : public SceneBehaviour {
    COMPONENT(TestStageLoader, SceneBehaviour)
public:
    std::string scene1, scene2;

    void OnWake() override;
    void OnStart() override;
};

// A slider with its text.
class TextSlider : public SceneBehaviour {
    COMPONENT(TextSlider, SceneBehaviour)
public:
    Ref<Text> text;
    Ref<Slider> slider;
    std::string label;
    int id = 0;

    void PRINT(std::string_view) {}
    void OnWake() override;
};

// Names the components beside it.
class ScriptReloader : public SceneBehaviour {
    COMPONENT(ScriptReloader, SceneBehaviour)
public:
    void PRINT(std::string_view) {}
    void OnStart() override;
};

}  // namespace Ovra::Live
