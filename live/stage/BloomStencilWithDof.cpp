/*
 * Adds glow and flare to a picture in a chain of full-screen passes. OnRenderImage_core picks the
 * marked pixels, shrinks them to a quarter, keeps what passes the threshold, blurs it and blends
 * it with the picture through a copy of screenBlend. OnStart makes the materials; until then, or
 * without screenBlend, the picture is only copied. applyParams and SetFlareColor write the
 * settings to the blend material, while intensity and picture are set at each draw.
 */
#include "live/stage/BloomStencilWithDof.h"

#include <algorithm>
#include <cmath>

#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/Maths.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Target.h"
#include "live/direction/CameraCtrl.h"
#include "live/stage/DofLx.h"

DESCRIBE(Ovra::Live::BloomStencilWithDof,
         FIELDS(enableAll, enableBloom, sepBlurSpread, bloomIntensity, bloomThreshold, bloomThresholdColor, bloomBlurIterations, screenBlend, flareOn,
                flareAlpha, flareAngle, flareWidth, flareMag, flareColor))

namespace Ovra::Live {

namespace {

const NameId id_Offsets("_Offsets"), id_Intensity("_Intensity"), id_ColorBuffer("_ColorBuffer"), id_Threshold("_Threshhold"),
    id_BlankMainTex("_BlankMainTex"), id_FlareOn("_FlareOn"), id_FlareTest("_FlareTest"), id_FlareAlpha("_FlareAlpha"), id_FlareSin("_FlareSin"),
    id_FlareCos("_FlareCos"), id_FlareWidth("_FlareWidth"), id_WoH("_WoH"), id_FlareColor("_FlareColor"), id_FlareMag("_FlareMag"),
    id_OnePassVer("_OnePassVer"), BlankMainTexOn("_BLANKMAINTEX_ON"), FlareIsOn("_FLAREON_ON"), FlareTestOn("_FLARETEST_ON"),
    FlareAlphaOn("_FLAREALPHA_ON");

constexpr int Marked = 1;  // the stencil's value where the picture may glow

std::vector<BloomStencilWithDof*> instances;
int idCounter = 0;

// A temporary target from the pool.
class Lent {
public:
    explicit Lent(const TargetSpec& spec) : target_(Target::Borrow(spec)) {}
    ~Lent() { Target::Return(target_); }
    // A copy would return the same target to the pool twice.
    Lent(const Lent&) = delete;
    Target& operator*() const { return *target_; }
    operator Target*() const { return target_; }

private:
    Target* target_;
};

TargetSpec ColorOf(int width, int height, int samples = 1) { return {.width = width, .height = height, .depthBits = 0, .samples = samples}; }

// Treats tiny values as 0: they are rounding errors.
void SetFloatE(Material& material, NameId property, float value) { material.SetFloat(property, std::abs(value) < 0.0001f ? 0 : value); }

}  // namespace

void BloomStencilWithDof::OnWake() {
    id_ = idCounter++;
    instances.push_back(this);
    // The flare can depend on the scene's colour, so it is computed anew when that changes.
    // SetFlareColor does nothing while the material doesn't exist yet.
    GlobalColorCtrl::onLumethColor.Add(this, [this] { SetFlareColor(); });
}

void BloomStencilWithDof::OnDestroyed() { std::erase(instances, this); }

void BloomStencilWithDof::OnStart() {
    const auto make = [](std::string_view shader) { return Material::Make(CustomShaderUtility::Find(shader), shader, std::string(shader)); };
    stencilPickupMaterial_ = make("Custom/StencilOp");
    set_StencilComp();
    if (screenBlend) {
        // The values are written to a copy, so that the shared asset and other instances aren't
        // changed.
        screenBlendCopy_ = screenBlend->Copy();
        CustomShaderUtility::attachLocalShader(*screenBlendCopy_);
        screenBlendCopy_->SetName(screenBlend->Name() + "(Bloom:" + std::to_string(id_) + ":0)");
        // SetFlareColor chooses its formula by whether the shader has this property.
        onePassScreenBlend_ = screenBlendCopy_->Has(id_OnePassVer);
    }
    blurAndFlaresMaterial_ = make("Custom/BlurAndFlares2");
    brightPassFilterMaterial_ = make("Custom/BrightPassFilter2");
    applyParams();
    ready_ = true;
}

void BloomStencilWithDof::set_StencilComp() {
    if (!stencilPickupMaterial_) return;
    stencilPickupMaterial_->SetInt("_StencilRef", Marked);
    stencilPickupMaterial_->SetInt("_StencilComp", 3);  // equal
    stencilPickupMaterial_->SetInt("_StencilOp", 0);    // keep
}

// ---- values ----

void BloomStencilWithDof::applyParams() {
    if (!screenBlendCopy_) return;
    Material& blend = *screenBlendCopy_;
    // This toggle is on exactly when bloom is off. The blend pass then gets the picture itself as
    // its main texture, in place of the blurred glow.
    CustomShaderUtility::SetMaterialToggle(blend, id_BlankMainTex, BlankMainTexOn, !IsBloomOn());
    CustomShaderUtility::SetMaterialToggle(blend, id_FlareOn, FlareIsOn, flareOn);
    CustomShaderUtility::SetMaterialToggle(blend, id_FlareTest, FlareTestOn, flareTest);
    CustomShaderUtility::SetMaterialToggle(blend, id_FlareAlpha, FlareAlphaOn, flareAlpha);
    // In portrait the angle is turned back by 90 degrees: 180 becomes 90, so the sine is 1 and the
    // cosine, but for rounding, 0.
    const float angle = (flareAngle - (CameraCtrl::isPortrait ? 90 : 0)) * Maths::ToRadians;
    SetFloatE(blend, id_FlareSin, std::sin(angle));
    SetFloatE(blend, id_FlareCos, std::cos(angle));
    SetFloatE(blend, id_FlareWidth, flareWidth);
    blend.SetFloat(id_WoH, DofLx::WidthOverHeight());
    SetFlareColor();
}

void BloomStencilWithDof::validate() {
    set_StencilComp();
    applyParams();
}

void BloomStencilWithDof::SetFlareColor() {
    if (!screenBlendCopy_) return;
    const Color scene = GlobalColorCtrl::gcol ? GlobalColorCtrl::gcol->GetLumethColor() : GlobalColorCtrl::Grey;
    // The one-pass shader gets no scene colour here, only a fixed factor. For a flareColor of 0.6
    // without flareAlpha that is 0.6 * 0.5 = 0.3, the same as the other branch gives for a scene
    // colour of 0.5. With flareAlpha both double to 0.6.
    screenBlendCopy_->SetColor(id_FlareColor, onePassScreenBlend_ ? flareColor * (flareAlpha ? 1 : 0.5f) : flareColor * scene * (flareAlpha ? 2 : 1));
    screenBlendCopy_->SetFloat(id_FlareMag, flareMag);
}

void BloomStencilWithDof::SetForceBloomDisable(bool disabled) {
    if (std::exchange(isForceBloomDisabled_, disabled) == disabled || !screenBlendCopy_ || disabled == forceBloomDisabled_) return;
    // IsBloomOn reads this field while drawing, so it has to change together with the toggle;
    // otherwise the main texture and the shader's setting wouldn't match.
    forceBloomDisabled_ = disabled;
    CustomShaderUtility::SetMaterialToggle(*screenBlendCopy_, id_BlankMainTex, BlankMainTexOn, !enableBloom || disabled);
}

// ---- drawing ----

// The part of the picture that the scene has marked in the stencil.
Target* BloomStencilWithDof::PickMarked(Target& src, Target& stencil) {
    // Size and sample count come from the stencil, because both targets are bound together for
    // drawing. The caller has to return the target to the pool.
    Target* picked = Target::Borrow(ColorOf(stencil.DeviceWidth(), stencil.DeviceHeight(), stencil.Spec().samples));
    Painter painter(picked, &stencil);
    // Pixels that fail the stencil test keep this transparent black and so add no glow.
    const Color clear(0, 0, 0, 0);
    painter.Clear(&clear, false);
    painter.SetUnitView();
    if (painter.SetPass(*stencilPickupMaterial_, 0, &src)) painter.DrawQuad();
    return picked;
}

void BloomStencilWithDof::blur(Target& rt1, int iterations, float sepBlurSpread, float widthOverHeight, Target* rt2) {
    if (iterations < 1 || !blurAndFlaresMaterial_) return;
    Target* scratch = rt2 ? rt2 : Target::Borrow(ColorOf(rt1.Width(), rt1.Height()));
    // The target may belong to the caller, so its filter is put back at the end.
    const TextureFilter filter = scratch->Filter();
    scratch->SetFilter(TextureFilter::Bilinear);
    constexpr float Unit = 1.0f / 512;
    // The longer side gets the smaller step, so that the blur is equally wide both ways in pixels.
    // A ratio of 2 gives x = 1/1024 and y = 1/512; a ratio of 0.5 gives the reverse.
    const float x = widthOverHeight < 1 ? Unit : Unit / widthOverHeight, y = widthOverHeight < 1 ? widthOverHeight * Unit : Unit;
    for (int i = 0; i < iterations; ++i) {
        // Each round reaches farther: with sepBlurSpread 2 the first uses 2, the second 2.5.
        const float spread = (1 + 0.25f * float(i)) * sepBlurSpread;
        blurAndFlaresMaterial_->SetVector(id_Offsets, {0, y * spread, 0, 0});
        // One round blurs vertically into scratch and then horizontally back, so the result ends
        // in rt1 for any number of rounds.
        CopyPicture(&rt1, scratch, blurAndFlaresMaterial_);
        blurAndFlaresMaterial_->SetVector(id_Offsets, {x * spread, 0, 0, 0});
        CopyPicture(scratch, &rt1, blurAndFlaresMaterial_);
    }
    scratch->SetFilter(filter);
    if (!rt2) Target::Return(scratch);
}

void BloomStencilWithDof::OnRenderImage_core(Target& src1, Target* stencilSource, Target* destination, Target* hanyoHalfRT) {
    if (!enableAll || !screenBlendCopy_) return CopyPicture(&src1, destination);
    bloomBlurIterations = std::clamp(bloomBlurIterations, 1, 10);
    screenBlendCopy_->SetFloat(id_Intensity, bloomIntensity);
    screenBlendCopy_->SetTexture(id_ColorBuffer, Asset<Texture>(&src1));
    // The flare is still drawn when bloom is off, as the same pass makes both.
    if (!IsBloomOn()) return CopyPicture(&src1, destination, screenBlendCopy_, 0);

    const int w = src1.DeviceWidth(), h = src1.DeviceHeight();
    const Lent quarter(ColorOf(w / 4, h / 4)), bright(ColorOf(w / 4, h / 4));
    {
        // The block returns the half-size target to the pool before the blur may borrow another. A
        // picture of 1920 x 1080 passes through 960 x 540 to 480 x 270.
        const Lent half(ColorOf(w / 2, h / 2));
        // Without a stencil the whole picture goes on to the threshold.
        Target* picked = stencilSource ? PickMarked(src1, *stencilSource) : nullptr;
        CopyPicture(picked ? picked : &src1, half);
        if (picked) Target::Return(picked);
        CopyPicture(half, quarter);
    }
    const Color threshold = bloomThresholdColor * bloomThreshold;
    brightPassFilterMaterial_->SetVector(id_Threshold, {threshold.r, threshold.g, threshold.b, threshold.a});
    CopyPicture(quarter, bright, brightPassFilterMaterial_);
    blur(*bright, bloomBlurIterations, sepBlurSpread, float(w) / float(h), hanyoHalfRT);
    CopyPicture(bright, destination, screenBlendCopy_, 0);
}

}  // namespace Ovra::Live
