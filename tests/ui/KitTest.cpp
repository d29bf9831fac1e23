// The scenes that show the controls of content/UI/Kit load, and the controls react to touches.
#include "engine/core/Scenes.h"
#include "engine/data/AssetStore.h"
#include "engine/toolkit/InputField.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Slider.h"
#include "tests/support/Pictures.h"
#include "ui/controls/OvraToggle.h"
#include "ui/core/Extensions.h"

// Keeps a loaded scene usable by waiting three frames after each load. Open returns null when the
// scene has no object at "/Screen", which is the sign of failure that ScenesComeUp looks for.
struct Kit : Pictured {
    static SceneObject* Open(const char* name) {
        AssetStore::SetBuiltIn(nullptr);
        Scenes::Load(name);
        Frames(3);
        return Scenes::FindObject("/Screen");
    }
};

TEST_F(Kit, ScenesComeUp) {
    for (const char* name : {"KitSigns", "KitHome", "KitPopup"}) EXPECT_TRUE(Open(name)) << name;
}

TEST_F(Kit, ControlsAnswerTouches) {
    SceneObject* controls = Open("KitShow")->FindBelow("Controls");
    ASSERT_TRUE(controls);
    // Runs frames until the script has ended, then one more, so that the checks see the result of
    // its last step.
    const auto play = [](std::string_view script) {
        InputScript::Play(script);
        while (InputScript::IsPlaying()) Frames(1);
        Frames(1);
    };
    const auto middle = [&](const char* path) {
        const Vector2 at = Vyxo::GetGUI(controls, path).GetRootRect().Centre();
        return std::to_string(int(at.x)) + " " + std::to_string(int(at.y));
    };
    const auto isOn = [&](const char* path) { return controls->Find(path)->Get<Ovra::OvraToggle>()->IsOn; };
    play("tap " + middle("Tabs/Tab2"));
    EXPECT_TRUE(isOn("Tabs/Tab2"));
    EXPECT_FALSE(isOn("Tabs/Tab"));
    // The tap lands on the label, a child of the check box, and still switches the box, which the
    // scene shows switched on at first.
    play("tap " + middle("CheckBox/Text"));
    EXPECT_FALSE(isOn("CheckBox"));
    // substr(4) drops a three-digit x and the space after it, so "640 360" leaves "360". The
    // slider's middle must therefore lie between x 100 and 999.
    play("drag " + middle("Slider/Track/Handle") + " 1000 " + middle("Slider").substr(4) + " 8");
    EXPECT_EQ(controls->Find("Slider")->Get<Slider>()->Value(), 1);
    play("tap " + middle("TextField") + "; wait 2; type ひなた");
    EXPECT_EQ(controls->Find("TextField")->Get<InputField>()->Text(), "ひなた");
}
