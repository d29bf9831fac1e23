// Moves an object in a straight line, to a place on its canvas or just outside the canvas.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace Ovra::Live {

class Tween : public SceneBehaviour {
    COMPONENT(Tween, SceneBehaviour)
public:
    enum class Side { Top, Right, Bottom, Left };

    // Set moves the object at once, MoveTo within `sec` seconds. The target is an anchored position, or just outside a side of the canvas.
    void Set(Vector2 v) { Jump(ToLocal(v)); }
    void Set(Side side) { Jump(GetOutSidePos(side)); }
    void MoveTo(Vector2 v, float sec) { Begin(ToLocal(v), sec); }
    void MoveTo(Side side, float sec) { Begin(GetOutSidePos(side), sec); }
    void Mark();
    void MoveToMark(float sec) { Begin(markPoint_, sec); }
    Vector2 GetOutSidePos(Side side) const;  // (0, 0) without a canvas

    void OnStep() override;

private:
    Vector2 Local() const;
    Vector2 ToLocal(Vector2 anchored) const;
    void Jump(Vector2 local);
    void Begin(Vector2 target, float sec);

    Vector2 target_, markPoint_;  // local positions
    float remain_ = 0;            // seconds
};

}  // namespace Ovra::Live
