// Off-screen drawing for tests, and expectations on colours.
#pragma once
#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <string>
#include <vector>

#include "engine/core/Scenes.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "tests/support/Recorder.h"

// An empty world in an off-screen window. If the environment variable KEEP_PICTURES names a folder, each case saves its final
// picture there. If WATCH_PICTURES is set, the window is a real one, and the first case goes on until it is closed.
struct Pictured : World0 {
    void SetUp() override {
        World0::SetUp();
        if (!Window::IsOpen()) Window::Open({.title = "test", .width = 1280, .height = 720, .offScreen = !std::getenv("WATCH_PICTURES")});
        Screen::SetTurn(0);
        Window::Resize(1280, 720);
        Screen::TakeShape();
    }
    void TearDown() override {
        if (const char* folder = std::getenv("KEEP_PICTURES")) {
            const auto* info = ::testing::UnitTest::GetInstance()->current_test_info();
            std::string name = std::string(info->test_suite_name()) + "." + info->name();
            for (char& c : name)
                if (c == '/') c = '-';
            Window::SavePicture(std::string(folder) + "/" + name + ".png");
        }
        if (std::getenv("WATCH_PICTURES")) FrameLoop::Run();
        World0::TearDown();
    }

    // The screen's colour at a place in logical units from the lower left.
    static Color32 Shown(float x, float y) {
        static std::vector<Color32> pixels;
        static IntVector2 size;
        static uint64_t frame = 0;
        if (frame != Drawing::FrameNumber()) pixels = Window::ReadPicture(&size), frame = Drawing::FrameNumber();
        const float scale = float(size.y) / Screen::Height();
        return pixels[size_t(y * scale) * size.x + size_t(x * scale)];
    }
};

// Compares each part of the colour with a tolerance for differences between drivers.
inline ::testing::AssertionResult IsColor(Color32 shown, Color wanted, int tolerance = 4) {
    const float parts[] = {wanted.r, wanted.g, wanted.b, wanted.a};
    const uint8_t had[] = {shown.r, shown.g, shown.b, shown.a};
    for (int i = 0; i < 4; ++i)
        if (std::abs(int(had[i]) - int(std::lround(std::clamp(parts[i], 0.0f, 1.0f) * 255))) > tolerance)
            return ::testing::AssertionFailure() << "(" << int(had[0]) << ", " << int(had[1]) << ", " << int(had[2]) << ", " << int(had[3])
                                                 << ") instead of (" << std::lround(parts[0] * 255) << ", " << std::lround(parts[1] * 255) << ", "
                                                 << std::lround(parts[2] * 255) << ", " << std::lround(parts[3] * 255) << ")";
    return ::testing::AssertionSuccess();
}
