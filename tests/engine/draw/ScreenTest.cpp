/*
 * Checks how the size of the window becomes a screen measured in units, and how points are
 * converted between the two. The screen is 720 units high and its width follows the window's shape
 * within limits. Window points count y from the top and screen points from the bottom, and bars
 * and turns are taken into account.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/Camera.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

using Screens = Pictured;

TEST_F(Screens, FollowsTheWindowsShape) {
    int changes = 0;
    // The listener refers to a local variable, so it must be removed before the test ends.
    const uint64_t listener = Screen::Changed().Add([&] { ++changes; });
    EXPECT_EQ(Screen::Width(), 1280);
    const struct {
        int width, height;
        // The width is 720 times the longer side over the shorter, kept between 960 and 1440: 1600
        // by 600 would give 1920 and is cut to 1440, and 1366 by 768 rounds to 1281.
        float units;
    } shapes[] = {{1024, 768, 960}, {1600, 600, 1440}, {900, 1600, 1280}, {600, 600, 960}, {1366, 768, 1281}, {2732, 1536, 1281}};
    for (const auto& shape : shapes) {
        Window::Resize(shape.width, shape.height);
        changes = 0;
        Frames(2);
        EXPECT_EQ(Screen::Width(), shape.units);
        EXPECT_EQ(changes, 1);
    }
    Screen::RequestResolution(1920, 1080);
    EXPECT_EQ(Screen::RequestedResolution(), (IntVector2{1920, 1080}));
    // The request is remembered but doesn't change the width, which still follows the window.
    EXPECT_EQ(Screen::Width(), 1281);
    Screen::Changed().Remove(listener);
}

TEST_F(Screens, PointsFollowBarsAndTurns) {
    const auto isNear = [](Vector2 a, Vector2 b) { return std::abs(a.x - b.x) < 1 && std::abs(a.y - b.y) < 1; };
    EXPECT_TRUE(isNear(Screen::FromWindow({0, 720}), {0, 0}));
    Window::Resize(2560, 1640);  // bars of 100 above and below
    EXPECT_TRUE(isNear(Screen::FromWindow({0, 1540}), {0, 0}));
    EXPECT_TRUE(isNear(Screen::FromWindow({2560, 100}), {1280, 720}));
    EXPECT_EQ(Screen::PixelsPerUnit(), 2);

    // The window turns the picture clockwise: the picture's upper left corner is now at the upper right.
    Window::Resize(1280, 720);
    // The turned picture must fit its 1280 units into 720 pixels, a scale of 0.5625. Its 720 units
    // then take 405 pixels, from about 437 to 842.
    Screen::SetTurn(90);
    EXPECT_TRUE(isNear(Screen::FromWindow({437, 0}), {0, 0}));  // the picture is 405 wide, between bars
    EXPECT_TRUE(isNear(Screen::FromWindow({842, 720}), {1280, 720}));
    Window::Resize(720, 1280);
    EXPECT_TRUE(isNear(Screen::FromWindow({720, 0}), {0, 720}));
    EXPECT_TRUE(isNear(Screen::FromWindow({0, 0}), {0, 0}));
    EXPECT_TRUE(isNear(Screen::FromWindow({720, 1280}), {1280, 720}));
    EXPECT_TRUE(isNear(Screen::FromWindow(Screen::ToWindow({300, 200})), {300, 200}));

    MakeFlatCamera();
    MakeSquare({-590, 310, 10}, {100, 100}, Colored("Engine/Solid", {1, 0, 0}));
    Frames(1);
    IntVector2 size;
    const std::vector<Color32> pixels = Window::ReadPicture(&size);
    EXPECT_EQ(size, (IntVector2{720, 1280}));
    // Row 0 is the bottom, so row 1270 of 1280 is near the top, and column 710 of 720 is near the
    // right edge.
    EXPECT_TRUE(IsColor(pixels[1270 * 720 + 710], {1, 0, 0})) << "upper right";
    EXPECT_TRUE(IsColor(pixels[1270 * 720 + 10], {0, 0, 0}));
}

TEST_F(Screens, OrientationKeepsTheLastLandscapeSide) {
    Screen::SetOrientation(ScreenOrientation::LandscapeRight);
    Screen::SetOrientation(ScreenOrientation::Portrait);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
    Screen::SetOrientation(ScreenOrientation::Automatic);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeRight);
}
