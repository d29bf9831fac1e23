// Lays a panel over its canvas, turned or mirrored: a live in portrait is drawn on a screen that lies on its side.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace Ovra::Live {

class RotatedCanvasFitter : public SceneBehaviour {
    COMPONENT(RotatedCanvasFitter, SceneBehaviour)
public:
    enum class RotateMode { None, Rotate90, Rotate180, Rotate270, FlipH, Rotate90WithFlipH, FlipV, Rotate90WithFlipV };

    RotateMode rotateMode = RotateMode::None;
    void UpdateRect();  // after a change of that; a new size of the screen is followed by itself

    Vector2 GetCanvasSize() const;  // as the panel sees it
    Vector2 Convert(Vector2 v) const;  // by its turn and mirroring
    Rect Convert(const Rect& r) const;  // sizes may come out negative

    void OnWake() override;
    void OnEnabled() override { UpdateRect(); }  // the screen may have changed meanwhile

private:
    bool IsUpright() const { return int(rotateMode) & 1; }  // a quarter turn
};
ENUM_NAMES(RotatedCanvasFitter::RotateMode)

}  // namespace Ovra::Live
