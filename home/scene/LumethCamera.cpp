/*
 * Turns and zooms a room's camera through two rates, panRate_ and zoomRate_. Slider, drags,
 * pinches, tracking and centering only change these rates; Apply turns them into an angle and a
 * field of view, measured from the values that OnWake stored. OnStep runs these inputs in a fixed
 * order and applies the result once at its end. While the component is enabled it replaces the
 * camera object of LumethSystem, which OnDisabled switches on again.
 */
#include "home/scene/LumethCamera.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/SequenceManager.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethTouch.h"
#include "home/screen/LumethUI.h"
#include "live/stage/DofLx.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra::Lumeth::Home {
namespace {

constexpr const char* Tag = "LumethCamera";
constexpr float TrackingForce = 0.2f;
constexpr int Repetitions = 60;  // how often LookAt repeats the tracking step, to reach its target at once

}  // namespace

void LumethCamera::OnWake() {
    engineCamera = Host()->Get<Camera>();
    startRotation_ = Place().Euler();
    if (engineCamera) initialFieldOfView_ = engineCamera->fieldOfView;
}

void LumethCamera::OnEnabled() {
    if (SceneObject* org = Scenes::FindObject("/LumethSystem/Camera")) {
        orgCamera_ = org;
        org->SetActive(false);
    }
    if (engineCamera) {
        engineCamera->SetEnabled(true);
        engineCamera->layers = Layers::Mask("Default");
        engineCamera->allowsSamples = false;
    }
    if (const auto screen = LumethUI::Instance()) hudOutButton_ = screen->Host()->Find("HudOutButton");
    // ResetZoom sets the field of view directly, but the pan rate shows in the angle only at the
    // next Apply.
    ResetZoom();
    SetPanRate(0);
}

void LumethCamera::OnStart() {
    if (!LumethTouch::Instance()) Host()->Add<LumethTouch>();
    EnableDepthCamera(true);
}

void LumethCamera::OnDisabled() {
    if (orgCamera_) orgCamera_->SetActive(true);
    if (engineCamera) engineCamera->SetEnabled(false);
    EnableDepthCamera(false);
    Touches::SetMultiTouch(false);
}

void LumethCamera::OnDestroyed() {
    EnableDepthCamera(false);
    Touches::SetMultiTouch(false);
}

void LumethCamera::SetEnable(bool val) {
    bool isFirst = true;
    for (SceneObject* object : Scenes::FindByTag(Tag))
        if (const auto camera = object->Get<LumethCamera>()) {
            camera->SetEnabled(val);
            // The flag is used up by the first object that has a LumethCamera, not by the first
            // with the tag, so this call is made once at most.
            if (std::exchange(isFirst, false)) camera->EnableDepthCamera(val);
        }
}

void LumethCamera::EnableDepthCamera(bool enabled) {
    if (!engineCamera) return;
    // The extra depth camera exists only for the Greeting mode. In another mode even a call with
    // true removes it.
    if (enabled && SequenceManager::Instance()->GetCurrentMode() == SequenceManager::Mode::Greeting)
        Live::DofLx::SetupExtraDepthCamera(engineCamera, nullptr, false);
    else Live::DofLx::DestroyExtraDepthCamera();
}

bool LumethCamera::IsZoomAvailable() const {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    const auto manager = LumethManager::Instance();
    // A manager in Lumeth mode is required, while a missing dialog system counts as no open
    // dialog.
    return !(dialogs && dialogs->GetDialogVal() > 0) && manager && manager->GetCurrentMode() == LumethManager::Mode::Lumeth;
}

// ---- where it looks ----

void LumethCamera::SetPanRate(float rate) { panRate_ = std::clamp(rate, -1.0f, 1.0f); }
void LumethCamera::SetZoomRate(float rate) { zoomRate_ = Maths::Clamp01(rate); }

void LumethCamera::ResetZoom() {
    SetZoomRate(0);
    if (engineCamera) engineCamera->fieldOfView = initialFieldOfView_;
}

void LumethCamera::SetTracking(SceneObject* target, float time) {
    trackingTarget_ = target;
    trackingTime_ = target ? time : 0;
    // A new target drops the old offset, so SetTrackingOffset has to be called after SetTracking.
    enableTrackingOffset_ = false;
    trackingOffset_ = {};
}

void LumethCamera::SetTrackingOffset(Vector3 offset) {
    enableTrackingOffset_ = true;
    trackingOffset_ = offset;
}

void LumethCamera::SetPan(float pan) {
    SetTracking(nullptr, 0);
    SetPanRate(pan);
}

void LumethCamera::LookAt(SceneObject* target) {
    SetTracking(target, 0);
    // Each step covers only part of the way, so many are run in one call and the camera faces the
    // target without a visible turn.
    CameraTrackingSub(TrackingForce, Repetitions);
}

// The x of a unit vector in the camera's own space: 0 for a point straight ahead, 0.5 for one 30
// degrees to the side at the camera's height.
float LumethCamera::Sideways(Vector3 point) const { return Maths::Normalize(Place().PointToLocal(point)).x; }

void LumethCamera::CameraTrackingSub(float sensitivity, int iteration) {
    if (!trackingTarget_) return;
    const Vector3 point = trackingTarget_->place.Position() + (enableTrackingOffset_ ? trackingOffset_ : Vector3());
    for (int i = 0; i < iteration; ++i) {
        // With a sideways value of 0.5 and a sensitivity of 0.2 the rate grows by 0.1, which is
        // 1.5 degrees at a panRange of 30. The steps shrink as the target nears the middle.
        SetPanRate(panRate_ + Sideways(point) * sensitivity);
        if (iteration > 1) Apply();  // the next step is measured from this direction
    }
}

void LumethCamera::Apply() {
    // The rate spans half the range to each side: with a panRange of 30, rates of -1 and 1 are 15
    // degrees from the start.
    Place().SetEuler({startRotation_.x, startRotation_.y + panRate_ * parameter.panRange * 0.5f, startRotation_.z});
    // From 60 down to 15 degrees, a zoom rate of 0.5 gives 37.5.
    if (engineCamera) engineCamera->fieldOfView = Maths::Lerp(initialFieldOfView_, parameter.fieldOfViewMin, zoomRate_);
}

// ---- touches ----

void LumethCamera::MovePanRateWithDrag() {
    IsFlicking = false;
    const auto touch = LumethTouch::Instance();
    if (!touch || !touch->touches[0].isDragging || !engineCamera) return;
    // Scaled by the field of view, so a zoomed camera turns less for the same drag. With the
    // default parameters a drag over a tenth of the screen changes the rate by 0.64 at 60 degrees,
    // but by 0.16 at 15.
    SetPanRate(panRate_ -
               parameter.flickCoeff * engineCamera->fieldOfView / parameter.panRange / Screen::Width() * touch->touches[0].touchPosDelta.x);
    IsFlicking = true;
}

void LumethCamera::MoveZoomRateWithPinch() {
    IsPinching = false;
    const auto touch = LumethTouch::Instance();
    if (!touch || touch->touchCount < 2 || touch->dragCount < 1) return;
    const auto& [first, second] = touch->touches;
    const Vector2 apart = first.touchPos - second.touchPos, change = first.touchPosDelta - second.touchPosDelta;
    // Compares the fingers' distance with and without this change. 40 units further apart add 0.2
    // at the default coefficient.
    SetZoomRate(zoomRate_ + (Maths::Length(apart + change) - Maths::Length(apart)) * parameter.pinchCoeff);
    IsPinching = true;
}

void LumethCamera::OnStep() {
    if (!enableControl) return;
    // Multi-touch follows IsZoomAvailable, so an open dialog also stops the pinch below.
    if (const bool zooms = IsZoomAvailable(); zooms != Touches::IsMultiTouch()) Touches::SetMultiTouch(zooms);
    // The slider's value is the starting point of the frame. The final rate is written back to it
    // below; otherwise the next frame would undo drags and tracking.
    if (panSlider) SetPanRate(panSlider->Value());
    // While the home's screen exists, only drags on its empty part turn the camera, not those on a control.
    if (enableFlick && !trackingTarget_ && (!hudOutButton_ || Pointer::Selected() == hudOutButton_)) MovePanRateWithDrag();
    if (enableZoom && Touches::IsMultiTouch()) MoveZoomRateWithPinch();
    if (trackingTarget_) {
        CameraTrackingSub(TrackingForce, 1);
        SetPanRate(panRate_ + TrackingForce * Sideways(trackingTarget_->place.Position()));
        if (trackingTime_ > 0 && (trackingTime_ -= FrameTime::Delta()) <= 0) SetTracking(nullptr, 0);
    }
    // At the default force a rate of 0.8 becomes 0.76 in one frame, so the return slows down
    // towards the middle.
    if (centering && !IsFlicking) SetPanRate(panRate_ - panRate_ * parameter.centeringForce);
    if (panSlider) panSlider->SetValue(panRate_);
    Apply();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethCamera::Parameter, FIELDS(panRange, centeringForce, fieldOfViewMin, flickCoeff, pinchCoeff))
DESCRIBE(Ovra::Lumeth::Home::LumethCamera, FIELDS(parameter, panSlider))
