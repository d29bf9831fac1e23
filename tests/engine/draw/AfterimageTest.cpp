#include "engine/draw/Afterimage.h"

#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

// The previous picture stays for three frames, then fades over the new one within half a second.
TEST_F(Pictured, AnAfterimageStaysAndFades) {
    BatchGroup group;
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {1280, 720}, {255, 0, 0, 255}), nullptr);
    Frames(2);
    Afterimage::Keep(3, 0.5f);
    group.batch.Clear();
    group.batch.AddQuads(Square({640, 360}, {1280, 720}, {0, 0, 255, 255}), nullptr);
    for (int frame = 0; frame < 3; ++frame) {
        Frames(1);
        EXPECT_TRUE(IsColor(Shown(100, 600), {1, 0, 0})) << frame;
    }
    int last = 255;
    for (int frame = 0; frame < 40; ++frame) {
        Frames(1);
        const Color32 seen = Shown(100, 600);
        EXPECT_LE(seen.r, last);
        EXPECT_GT(seen.r, last - 40);
        EXPECT_NEAR(seen.r + seen.b, 255, 3);
        last = seen.r;
    }
    EXPECT_EQ(last, 0);
    group.isOverAll = false;
    group.batch.Clear();
    Camera* camera = MakeFlatCamera();
    Frames(1);
    EXPECT_EQ(Graphics::counts.draws, 0u) << "cameras draw nothing of it";
    DestroyNow(camera->Host());
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {1280, 720}, {0, 0, 255, 255}), nullptr);

    // An afterimage also works when the window's shape has just changed.
    Frames(1);
    Window::Resize(960, 720);
    Screen::TakeShape();
    Afterimage::Keep(1, 0);
    group.batch.Clear();
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(100, 600), {0, 0, 1}));
    Window::Resize(1280, 720);
    group.batch.AddQuads(Square({640, 360}, {1280, 720}, {0, 0, 255, 255}), nullptr);

    // If the screen has just been turned, the afterimage is black.
    Frames(1);
    Screen::SetTurn(90);
    Afterimage::Keep(1, 0);
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(100, 600), {0, 0, 0}));
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(100, 600), {0, 0, 1}));
}
