// Lets upright screens of the main game appear over a live in portrait, whose own screen is turned by 90 degrees.
#pragma once
#include "live/hud/RotatedCanvasFitter.h"

namespace Ovra::Live {

class UprightScreen {
public:
    static bool IsNeeded();  // dialogs are turned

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
