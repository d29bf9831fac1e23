// The hall around a stage: its object holds the seats. It also runs the developers' panel for glow sticks.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"

class Button;
class Image;
class Text;

namespace Ovra::Live {

class BGBake : public SceneBehaviour {
    COMPONENT(BGBake, SceneBehaviour)
public:
    static constexpr Color colBtnOn{0, 0.753f, 1, 0.588f}, colBtnOff{0.7f, 0.3f, 0.3f, 0.588f};

    static inline Ref<BGBake> bgbake;
    static inline Ref<SceneObject> Zaseki;  // the seats

    std::vector<Ref<SceneObject>> bgs;  // on_BGCanvas shows them in place of the hall

    void TestInit();
    void on_BGCanvas();  // switches between the hall and `bgs`
    void on_BGBake();
    void SetFog();
    void TestQuiver();

    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    struct OBIT {
        Ref<Button> btn;
        Ref<Image> img;
        Ref<Text> txt;
    };
    void setBtnOnOff(std::string_view btnName, std::string_view str, bool flag);
    void setBtnText(std::string_view btnName, std::string str, bool flag);

    std::unordered_map<std::string, OBIT> buttons_;
    Ref<SceneObject> wallMask_, bgEf_;
    bool fogOn_ = false;
};

}  // namespace Ovra::Live
