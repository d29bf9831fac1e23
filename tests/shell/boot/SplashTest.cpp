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
    // Seconds until it is dark. The main scene takes over then, or once it is loaded, which takes real time.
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
    Scenes::Load("Boot");  // once more: what outlives scenes is there already
    Frames(2);
    EXPECT_EQ(Scenes::FindAll<DontDestroyMe>().size(), 1u);
    EXPECT_EQ(Scenes::FindAll<EarlyAdopter>().size(), 1u);
}

TEST_F(Splash, ATouchEndsIt) {
    InputScript::Play("tap 10 10");  // too early
    Frames(60);
    EXPECT_EQ(Brightness(), 1);
    InputScript::Play("tap 10 10");
    EXPECT_NEAR(Rest(), 0.3, 0.1);
}
