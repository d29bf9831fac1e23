// Lets screens of the main game stand over a live in portrait, whose own screen lies on its side.
#pragma once
#include "live/hud/RotatedCanvasFitter.h"

namespace Ovra::Live {

class UprightScreen {
public:
    static bool IsNeeded();  // dialogs are turned

    UprightScreen();  // does nothing when it isn't needed
    ~UprightScreen() { End(); }
    UprightScreen(const UprightScreen&) = delete;
    void End();

private:
    static void Turn(RotatedCanvasFitter& fitter, RotatedCanvasFitter::RotateMode mode);

    Ref<RotatedCanvasFitter> fitter_;
    RotatedCanvasFitter::RotateMode former_ = RotatedCanvasFitter::RotateMode::None;
};

}  // namespace Ovra::Live
