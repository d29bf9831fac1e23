#include "engine/toolkit/Text.h"
#include "shell/boot/BootLoader.h"
#include "shell/boot/DontDestroyMe.h"
#include "shell/boot/EarlyAdopter.h"
#include "tests/scenes/MainScene.h"

using namespace Ovra;

struct Splash : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        Scenes::Load("Boot");
        Frames(1);
        text = Scenes::FindFirst<BootLoader>()->text;
    }
    float Brightness() const { return text->color.r; }
    // The seconds until the text is dark. Also waits for the main scene, which takes real time to load.
    double Rest() const {
        const double begin = FrameTime::Time();
        while (text && Brightness() > 0) Frames(1);
        const double seconds = FrameTime::Time() - begin;
        while (!Scenes::IsLoaded("Lumeth")) Frames(1);
        return seconds;
    }
    Ref<Text> text;
};

TEST_F(Splash, FadesInStaysAndFadesOut) {
    EXPECT_EQ(Brightness(), 0);
    Frames(18);
    EXPECT_NEAR(Brightness(), 0.5f, 0.05f);
    Frames(60);
    EXPECT_EQ(Brightness(), 1);
    EXPECT_NEAR(Rest(), 5 + 0.6 - 0.7, 0.1);
    EXPECT_TRUE(BootLoader::splashed);
    Settle();
    Scenes::Load("Boot");  // again: objects that outlive scenes must not be doubled
    Frames(2);
    EXPECT_EQ(Scenes::FindAll<DontDestroyMe>().size(), 1u);
    EXPECT_EQ(Scenes::FindAll<EarlyAdopter>().size(), 1u);
}

TEST_F(Splash, ATouchEndsIt) {
    InputScript::Play("tap 10 10");  // ignored, as it comes too early
    Frames(60);
    EXPECT_EQ(Brightness(), 1);
    InputScript::Play("tap 10 10");
    EXPECT_NEAR(Rest(), 0.3, 0.1);
}
