// A fade of one of the stage's colours.
#pragma once
#include "engine/core/Vector.h"

namespace Ovra::Live {

enum class StageTarget : int;

struct InterpolateColor {
    float startTime, endTime, len;  // seconds of the song
    StageTarget target;
    Color startColor, endColor;
    bool ext;  // true: for the target's second colour, which is a dancer's rim light or the screen's tint

    InterpolateColor(float startTime0, float endTime0, StageTarget target0, const Color& startColor0, const Color& endColor0, bool ext0)
        : startTime(startTime0), endTime(endTime0), len(endTime0 - startTime0), target(target0), startColor(startColor0), endColor(endColor0),
          ext(ext0) {}

    Color GetColorRGBA(float curTime) const {
        if (len == 0) return endColor;
        const float t = curTime >= endTime ? 1 : (curTime - startTime) / len;
        return startColor * (1 - t) + endColor * t;
    }
    Color GetColorRGB(float curTime) const {  // opaque, unless the fade has no length
        Color color = GetColorRGBA(curTime);
        if (len != 0) color.a = 1;
        return color;
    }
};

}  // namespace Ovra::Live
