#include "debug/VideoScreenTest.h"

#include <cmath>

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Target.h"
#include "frame/data/SettingUtility.h"
#include "live/core/CanvasManager.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/DofLx.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::VideoScreenTest, FIELDS(showVideo, colorPeriod))

namespace Ovra::Live {

void VideoScreenTest::OnWake() {
    listener = DofLx::SetScreenRT.Add([this](Target* picture) { SetScreenRT(picture); });
    rt = DofLx::SubRT(1);
}

void VideoScreenTest::OnDestroyed() {
    DofLx::SetScreenRT.Remove(listener);
    if (mat2) mat2->SetMainTexture(nullptr);
    if (screen2) Destroy(screen2.Get());
}

void VideoScreenTest::SetScreenRT(Target* picture) {
    rt = picture;
    setTexture();
}

Routine VideoScreenTest::Play() {
    co_await Until([] { return CanvasManager::ready; });
    initUI();
    co_await Until([this] { return showVideo; });
    co_await Until([] { return GlobalColorCtrl::gcol && GlobalColorCtrl::gcol->LED_Screen_obj; });
    SceneObject* monitor = GlobalColorCtrl::gcol->LED_Screen_obj;
    Shape* shape = monitor ? monitor->Get<Shape>() : nullptr;
    if (!shape || !shape->FirstMaterial()) co_return;
    const Box bounds = shape->WorldBounds();
    const Vector3 size = bounds.extents * 2;
    screenRatio = size.y / size.x;
    mat2 = shape->FirstMaterial()->Copy();
    mat2->SetName(mat2->Name() + "(VideoScreenTest)");
    mat2->SetMainTexture(nullptr);
    screen2 = UtilPelkin::QuadOnScene(*monitor->InScene(), mat2);
    screen2->SetName("screen2");
    screen2->place.SetPosition(bounds.centre);
    screen2->place.SetLocalScale({size.x, size.y, 1});
    screen2->place.SetEuler({0, 180, 0});
    setTexture();
    for (const Ref<Shape> own = shape; own && screen2;) {
        own->SetEnabled(!showVideo);
        screen2->Get<Shape>()->SetEnabled(showVideo);
        if (rndColOn) rndColor();
        co_await NextFrame();
    }
}

void VideoScreenTest::setTexture() {
    if (!mat2 || !rt) return;
    mat2->SetMainTexture(Asset<Texture>(rt.Get()));
    const float c = screenRatio / (float(rt->Height()) / float(rt->Width()));
    mat2->SetTiling("_MainTex", c < 1 ? Vector2(1, c) : Vector2(1 / c, 1));
    mat2->SetOffset("_MainTex", {});
    mat2->SetTiling("_SubTex", {20, std::floor(screenRatio * 20)});
    mat2->SetOffset("_SubTex", {});
    mat2->SetInt("_Row", 1);
    mat2->SetInt("_Clm", 1);
}

void VideoScreenTest::initUI() {
    BackScrDebugPanel = CanvasManager::GetPanel("BackScrDebugPanel", false);
    if (!BackScrDebugPanel) return;
    CanvasManager::AddListener2Button("BackScrBtn", [this] { BackScrDebugPanel->SetActive(showBSPanel = !showBSPanel); }, true);
    CanvasManager::AddListener2Toggle("BSVideoTgl", [this](bool on) { showVideo = on; }, true);
    CanvasManager::AddListener2Toggle("BSAmiTgl", [this](bool on) {
        if (mat2) mat2->SetFloat("_SubBrightness", on ? 0.1f : 0);
    }, true);
    CanvasManager::AddListener2Toggle("BSRndColorTgl", [this](bool on) { OnBSRndColorTgl(on); }, true);
}

// ---- colours ----

void VideoScreenTest::OnBSRndColorTgl(bool on) {
    rndColOn = on;
    if (!on) {
        if (mat2) mat2->SetMainColor({1, 1, 1});
        return;
    }
    hsv1 = {0, 1, 1};
    restartRndColor();
}

void VideoScreenTest::restartRndColor() {
    hsv0 = {std::fmod(hsv1.hue, 1.0f), hsv1.saturation, hsv1.value};
    const float hue = std::fmod(hsv0.hue + 0.25f + 0.5f * Random::Value(), 1.0f), saturation = Random::Value();
    hsv1 = {hue, saturation, (Random::Value() + 1) / 2};
    // The shorter way around the circle.
    if (hsv1.hue - hsv0.hue < -0.5f) hsv1.hue += 1;
    else if (hsv1.hue - hsv0.hue > 0.5f) hsv0.hue += 1;
}

void VideoScreenTest::rndColor() {
    if (!mat2) return;
    colTimer += FrameTime::Scale() == 0 ? SettingUtility::GetTargetFrameTime() : EarlyAdopter::deltaTime;
    if (colTimer > colorPeriod) {
        colTimer -= colorPeriod;
        restartRndColor();
    }
    const float t = colTimer / colorPeriod;
    mat2->SetMainColor(Maths::HueToRgb(std::fmod(Maths::Lerp(hsv0.hue, hsv1.hue, t), 1.0f), Maths::Lerp(hsv0.saturation, hsv1.saturation, t), Maths::Lerp(hsv0.value, hsv1.value, t)));
}

}  // namespace Ovra::Live
