/*
 * Lays a quad over the stage's LED screen and shows the picture on it. Play waits for the canvas,
 * for showVideo and for the screen object, builds the quad once, and then chooses in each frame
 * whether the quad or the screen's own shape is drawn. A new picture can arrive through
 * DofLx::SetScreenRT at any time. setTexture therefore does nothing until both material and
 * picture are there, and is called when either arrives.
 */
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
    listener_ = DofLx::SetScreenRT.Add([this](Target* picture) { SetScreenRT(picture); });
    rt_ = DofLx::SubRT(1);
}

void VideoScreenTest::OnDestroyed() {
    // The listener holds this object's address, so it must not stay registered after the object is
    // gone.
    DofLx::SetScreenRT.Remove(listener_);
    if (mat2_) mat2_->SetMainTexture(nullptr);
    if (screen2_) Destroy(screen2_.Get());
}

void VideoScreenTest::SetScreenRT(Target* picture) {
    rt_ = picture;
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
    screenRatio_ = size.y / size.x;
    // Works on a copy, so the changes to texture, tiling and colour stay off the screen's own
    // material.
    mat2_ = shape->FirstMaterial()->Copy();
    mat2_->SetName(mat2_->Name() + "(VideoScreenTest)");
    mat2_->SetMainTexture(nullptr);
    screen2_ = UtilPelkin::QuadOnScene(*monitor->InScene(), mat2_);
    screen2_->SetName("screen2");
    screen2_->place.SetPosition(bounds.centre);
    screen2_->place.SetLocalScale({size.x, size.y, 1});
    screen2_->place.SetEuler({0, 180, 0});
    setTexture();
    // Ends when either the screen's shape or the quad has gone.
    for (const Ref<Shape> own = shape; own && screen2_;) {
        own->SetEnabled(!showVideo);
        screen2_->Get<Shape>()->SetEnabled(showVideo);
        if (rndColOn_) rndColor();
        co_await NextFrame();
    }
}

void VideoScreenTest::setTexture() {
    if (!mat2_ || !rt_) return;
    mat2_->SetMainTexture(Asset<Texture>(rt_.Get()));
    // Crops the picture instead of stretching it. For a screen ratio of 0.25 and a picture of 1920
    // by 1080, c is 0.25 / 0.5625 = 0.44, so the full width and 44% of the height are shown. Above
    // 1, the width is cropped.
    const float c = screenRatio_ / (float(rt_->Height()) / float(rt_->Width()));
    mat2_->SetTiling("_MainTex", c < 1 ? Vector2(1, c) : Vector2(1 / c, 1));
    mat2_->SetOffset("_MainTex", {});
    // Keeps the tiles about square and their number whole: a ratio of 0.25 gives 20 across and 5
    // up.
    mat2_->SetTiling("_SubTex", {20, std::floor(screenRatio_ * 20)});
    mat2_->SetOffset("_SubTex", {});
    mat2_->SetInt("_Row", 1);
    mat2_->SetInt("_Clm", 1);
}

void VideoScreenTest::initUI() {
    backScrDebugPanel_ = CanvasManager::GetPanel("BackScrDebugPanel", false);
    if (!backScrDebugPanel_) return;
    CanvasManager::AddListener2Button("BackScrBtn", [this] { backScrDebugPanel_->SetActive(showBSPanel_ = !showBSPanel_); }, true);
    CanvasManager::AddListener2Toggle("BSVideoTgl", [this](bool on) { showVideo = on; }, true);
    CanvasManager::AddListener2Toggle(
        "BSAmiTgl",
        [this](bool on) {
            if (mat2_) mat2_->SetFloat("_SubBrightness", on ? 0.1f : 0);
        },
        true);
    CanvasManager::AddListener2Toggle("BSRndColorTgl", [this](bool on) { OnBSRndColorTgl(on); }, true);
}

// ---- colours ----

void VideoScreenTest::OnBSRndColorTgl(bool on) {
    rndColOn_ = on;
    if (!on) {
        if (mat2_) mat2_->SetMainColor({1, 1, 1});
        return;
    }
    // restartRndColor makes this the starting colour, so the first fade begins at red.
    hsv1_ = {0, 1, 1};
    restartRndColor();
}

void VideoScreenTest::restartRndColor() {
    hsv0_ = {std::fmod(hsv1_.hue, 1.0f), hsv1_.saturation, hsv1_.value};
    // The new hue lies a quarter to three quarters of the circle further on, so two colours in a
    // row differ clearly.
    const float hue = std::fmod(hsv0_.hue + 0.25f + 0.5f * Random::Value(), 1.0f), saturation = Random::Value();
    hsv1_ = {hue, saturation, (Random::Value() + 1) / 2};
    // Makes the hue change along the shorter way around the colour circle.
    if (hsv1_.hue - hsv0_.hue < -0.5f) hsv1_.hue += 1;
    else if (hsv1_.hue - hsv0_.hue > 0.5f) hsv0_.hue += 1;
}

void VideoScreenTest::rndColor() {
    if (!mat2_) return;
    // While the time scale is 0, the target frame time is counted instead, so the colours keep
    // changing.
    colTimer_ += FrameTime::Scale() == 0 ? SettingUtility::GetTargetFrameTime() : EarlyAdopter::deltaTime;
    if (colTimer_ > colorPeriod) {
        // Keeps the remainder, so 3.02 seconds of a period of 3 start the next fade at 0.02.
        colTimer_ -= colorPeriod;
        restartRndColor();
    }
    const float t = colTimer_ / colorPeriod;
    // A fade from hue 0.9 to 0.2 is stored as 0.9 to 1.2. Halfway it is 1.05, which fmod brings
    // back to 0.05.
    mat2_->SetMainColor(Maths::HueToRgb(std::fmod(Maths::Lerp(hsv0_.hue, hsv1_.hue, t), 1.0f), Maths::Lerp(hsv0_.saturation, hsv1_.saturation, t),
                                        Maths::Lerp(hsv0_.value, hsv1_.value, t)));
}

}  // namespace Ovra::Live
