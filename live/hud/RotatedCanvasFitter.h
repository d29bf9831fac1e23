// Makes a panel fill its canvas, rotated or mirrored. This is how a live in portrait is drawn on a screen in landscape.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace Ovra::Live {

class RotatedCanvasFitter : public SceneBehaviour {
    COMPONENT(RotatedCanvasFitter, SceneBehaviour)
public:
    enum class RotateMode { None, Rotate90, Rotate180, Rotate270, FlipH, Rotate90WithFlipH, FlipV, Rotate90WithFlipV };

    RotateMode rotateMode = RotateMode::None;
    void UpdateRect();  // call it after a change of rotateMode; changes of the screen are followed automatically

    Vector2 GetCanvasSize() const;      // width and height are exchanged if the panel is turned by 90 or 270 degrees
    Vector2 Convert(Vector2 v) const;   // applies the panel's rotation and mirroring
    Rect Convert(const Rect& r) const;  // the result's width and height may be negative

    void OnWake() override;
    void OnEnabled() override { UpdateRect(); }  // the screen may have changed while the component was off

private:
    bool IsUpright() const { return int(rotateMode) & 1; }  // true if the panel is turned by 90 or 270 degrees
};
ENUM_NAMES(RotatedCanvasFitter::RotateMode)

}  // namespace Ovra::Live
