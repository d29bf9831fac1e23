#include "engine/data/Settings.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

struct ScreenSamples : Pictured {
    void TearDown() override {
        Settings::Set("Samples", "0");
        Pictured::TearDown();
    }
};

TEST_F(ScreenSamples, SmoothTheEdgesOf3dScenes) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->background = Color(0, 0, 0, 1);
    MakeSquare({0, 0, 10}, {5, 5}, Colored("Engine/Solid", {1, 1, 1}))->Place().SetLocalEuler({0, 0, 20});
    const auto between = [] {  // counts the grey pixels in one row, which crosses the square's edge
        Frames(2);
        int count = 0;
        for (int x = 400; x < 900; ++x)
            if (const int shade = Shown(float(x), 500).r; shade > 10 && shade < 245) ++count;
        return count;
    };
    EXPECT_EQ(between(), 0);
    Settings::Set("Samples", "4");
    EXPECT_GT(between(), 0);

    // So are those of a second camera, which draws over the first one's picture.
    auto* over = SceneObject::Create("over")->Add<Camera>();
    camera->layers = 1, over->layers = 2;
    over->order = 1;
    over->clear = CameraClear::DepthOnly;
    const int alone = between();
    auto* small = MakeSquare({0, 0, 8}, {1, 5}, Colored("Engine/Solid", {0.5f, 0, 0}));
    small->Place().SetLocalEuler({0, 0, 20});
    small->Host()->SetLayer(1);
    EXPECT_GT(between(), alone);
    EXPECT_GT(Shown(560, 360).r, 245);  // the large square, beside the small one
    Destroy(over->Host());
    Destroy(small->Host());

    // A second camera that keeps the first one's picture and depth prevents the smoothing.
    auto* second = SceneObject::Create("second")->Add<Camera>();
    second->order = 1;
    second->clear = CameraClear::Nothing;
    EXPECT_EQ(between(), 0);
}
