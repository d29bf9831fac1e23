// Makes bright parts glow (bloom) and draws a flare over the picture: light that comes in from one side. DofLx, on the same camera,
// calls it. Only what the scene has marked in the stencil glows.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Target;

namespace Ovra::Live {

class BloomStencilWithDof : public SceneBehaviour {
    COMPONENT(BloomStencilWithDof, SceneBehaviour)
public:
    bool enableAll = true;  // false: only copies the picture
    bool enableBloom = true;
    float sepBlurSpread = 2, bloomIntensity = 7, bloomThreshold = 0.12f;
    Color bloomThresholdColor{1, 1, 1};
    int bloomBlurIterations = 1;  // 1 to 10
    Asset<Material> screenBlend;  // adds glow and flare to the picture

    bool flareOn = true, flareAlpha = false, flareTest = false;
    float flareAngle = 180, flareWidth = 1, flareMag = 2;  // angle in degrees
    Color flareColor{0.6f, 0.6f, 0.6f};

    // Draws src1 with effects to `destination` (null: the screen). stencilSource marks what glows; hanyoHalfRT is for intermediate results.
    void OnRenderImage_core(Target& src1, Target* stencilSource, Target* destination, Target* hanyoHalfRT);
    // Blurs rt1. rt2 is used for intermediate results; if it is null, a temporary target is used.
    void blur(Target& rt1, int iterations, float sepBlurSpread, float widthOverHeight, Target* rt2);
    void SetForceBloomDisable(bool disabled);
    void applyParams();  // call it after changing enableBloom or the flare's values
    void validate();

    Material* Composite() const { return screenBlendCopy_; }

    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void SetFlareColor();
    void set_StencilComp();
    bool IsBloomOn() const { return enableBloom && !forceBloomDisabled_; }
    Target* PickMarked(Target& src, Target& stencil);

    int id_ = 0;
    bool ready_ = false, onePassScreenBlend_ = false, isForceBloomDisabled_ = false, forceBloomDisabled_ = false;
    Asset<Material> screenBlendCopy_, stencilPickupMaterial_, blurAndFlaresMaterial_, brightPassFilterMaterial_;
};

}  // namespace Ovra::Live
