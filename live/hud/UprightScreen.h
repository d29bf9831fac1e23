// Turns the display and the popups of a live in portrait to landscape while the jewel shop or a web page is open. End turns them back.
#pragma once
#include "live/hud/RotatedCanvasFitter.h"

namespace Ovra::Live {

class UprightScreen {
public:
    static bool IsNeeded();  // whether popups are turned for a live in portrait

    UprightScreen();  // does nothing if the live isn't in portrait
    ~UprightScreen() { End(); }
    UprightScreen(const UprightScreen&) = delete;
    void End();

private:
    static void Turn(RotatedCanvasFitter& fitter, RotatedCanvasFitter::RotateMode mode);

    Ref<RotatedCanvasFitter> fitter_;
    RotatedCanvasFitter::RotateMode former_ = RotatedCanvasFitter::RotateMode::None;
};

}  // namespace Ovra::Live
