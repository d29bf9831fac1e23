// Sizes a rectangle in proportion to its canvas.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class SizeAdjuster : public SceneBehaviour {
    COMPONENT(SizeAdjuster, SceneBehaviour)
public:
    enum class AdjustType { None, Width, Height };

    AdjustType type = AdjustType::None;  // the side of the canvas that counts
    float baseSize = 720;                // of that side, where the rectangle has this size
    float width = 100, height = 100;

    void UpdateRect();
};
ENUM_NAMES(SizeAdjuster::AdjustType)

}  // namespace Ovra::Live
