/*
 * Hands mode and ratio to the object's rectangle after each change, and mode Free while disabled,
 * which ends the coupling.
 */
#include "engine/toolkit/AspectFitter.h"

DESCRIBE_ENUM(RectAspect, Free, WidthSetsHeight, HeightSetsWidth)
DESCRIBE(AspectFitter, FIELD_AS(mode_, "mode"), FIELD_AS(ratio_, "ratio"))

void AspectFitter::SetMode(RectAspect mode) {
    mode_ = mode;
    Apply();
}
void AspectFitter::SetRatio(float ratio) {
    ratio_ = ratio;
    Apply();
}

void AspectFitter::Apply() { Place().MakeRect().SetAspect(IsEnabled() ? mode_ : RectAspect::Free, ratio_); }
