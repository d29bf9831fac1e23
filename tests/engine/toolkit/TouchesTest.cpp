#include "engine/toolkit/Touches.h"

#include "engine/core/Scenes.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "tests/support/TouchScreen.h"

namespace {

class TouchList : public TouchScreen {
protected:
    // Runs a frame. Returns each touch as its finger's number and the first letter of its phase, then whether button 0 went down or up.
    std::string Frame(std::string_view script = {}) {
        InputScript::Play(script);
        Frames(1);
        std::string all;
        for (const Touch& touch : Touches::All()) all += std::to_string(touch.finger) + "BMSEC"[int(touch.phase)];
        if (Touches::IsDown(0)) all += " down";
        if (Touches::IsUp(0)) all += " up";
        return all;
    }
};

}  // namespace

TEST_F(TouchList, KeepsEveryTouchForAFrameOfEachKind) {
    EXPECT_EQ(Frame("press 9 10 10; lift 9; press 9 12 10; lift 9"), "0B down");  // two taps between two frames
    EXPECT_EQ(Frame(), "0E1B down");
    EXPECT_EQ(Touches::All()[1].taps, 2);
    EXPECT_EQ(Frame(), "1E up");
    EXPECT_EQ(Frame(), "");

    EXPECT_EQ(Frame("press 5 10 10; press 6 500 10"), "0B1B down");
    EXPECT_EQ(Frame("move 6 510 10; lift 5"), "0E1M up");
    EXPECT_EQ(Frame("press 7 900 10"), "1S0B");  // a new touch gets the lowest free number, and is listed after older ones
    EXPECT_EQ(Frame("cancel 6; lift 7"), "1C0E");
}

TEST_F(TouchList, WithoutMultiTouchOnlyTheFirstFingerExists) {
    EXPECT_EQ(Frame("press 1 10 10; press 2 500 10"), "0B1B down");
    Touches::SetMultiTouch(false);
    EXPECT_EQ(Frame(), "0S1C");
    EXPECT_EQ(Frame("press 3 500 10"), "0S");
    EXPECT_EQ(Frame("lift 1; press 4 700 10"), "0E up");
    EXPECT_EQ(Frame("lift 3"), "0B down");
    Touches::CancelAll();
    EXPECT_EQ(Frame(), "0C up");
}

TEST_F(TouchList, KeysChangeOnceAFrame) {
    InputScript::Play("keydown D; keyup D; keydown D");
    Frames(1);
    EXPECT_TRUE(Keys::IsDown(Key::D) && Keys::IsHeld(Key::D));
    Frames(1);
    EXPECT_TRUE(Keys::IsUp(Key::D) && !Keys::IsHeld(Key::D));
    Frames(1);
    EXPECT_TRUE(Keys::IsDown(Key::D));
}

// A point of the window leads to the element that is shown there, whatever the window's size and turn.
TEST_F(TouchList, HitTheSameElementsInAnyWindow) {
    if (!Window::IsOpen()) Window::Open({.title = "test", .width = 1280, .height = 720, .offScreen = true});
    std::vector<SceneObject*> rows;
    for (int i = 0; i < 6; ++i) rows.push_back(Place("row", root, {20, 120.0f * i, 300, 110}));
    const struct {
        int width, height, turn;
    } windows[] = {{1280, 720, 0}, {1920, 1080, 0}, {900, 900, 0}, {2000, 500, 0}, {720, 1280, 90}, {500, 1400, 90}};
    for (const auto& window : windows) {
        Screen::SetTurn(window.turn);
        Window::Resize(window.width, window.height);
        Frames(1);
        for (size_t i = 0; i < rows.size(); ++i) {
            const Vector2 point = Screen::ToWindow({100, 120.0f * i + 50});
            EXPECT_TRUE(point.x >= 0 && point.y >= 0 && point.x < window.width && point.y < window.height);
            EXPECT_EQ(Pointer::Topmost(Screen::FromWindow(point)), rows[i]);
        }
    }
    Screen::SetTurn(0);
    Window::Resize(1280, 720);
    Screen::TakeShape();
}
