// Keeps a rectangle's ratio of width to height: one of them sets the other.
#pragma once
#include "engine/core/Placement.h"
#include "engine/core/SceneBehaviour.h"

ENUM_NAMES(RectAspect)

class AspectFitter : public SceneBehaviour {
    COMPONENT(AspectFitter, SceneBehaviour)
public:
    RectAspect Mode() const { return mode_; }
    float Ratio() const { return ratio_; }  // width to height
    void SetMode(RectAspect mode);
    void SetRatio(float ratio);

    void OnWake() override { Apply(); }
    void OnEnabled() override { Apply(); }
    void OnDisabled() override { Apply(); }

private:
    void Apply();

    RectAspect mode_ = RectAspect::WidthSetsHeight;
    float ratio_ = 1;
};
