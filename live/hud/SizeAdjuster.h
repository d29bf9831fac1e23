// Sizes a rectangle in proportion to its canvas.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class SizeAdjuster : public SceneBehaviour {
    COMPONENT(SizeAdjuster, SceneBehaviour)
public:
    enum class AdjustType { None, Width, Height };

    AdjustType type = AdjustType::None;  // the side of the canvas that the size depends on
    float baseSize = 720;                // length of that side at which the rectangle is `width` by `height`
    float width = 100, height = 100;

    void UpdateRect();
};
ENUM_NAMES(SizeAdjuster::AdjustType)

}  // namespace Ovra::Live
