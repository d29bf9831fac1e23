/*
 * Carries out the script rows that place, turn and move the story's camera. The camera and the
 * point it looks at are separate objects, so a change to one has to be followed by bringing the
 * other into line: either the point is derived from the camera, or the camera is turned to the
 * point. The immediate actors do this once in onEnter. The actors with a tween finish it in onExit
 * first and align afterwards, so that the two agree at the end.
 */
#include "story/actors/CameraActors.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Maths.h"
#include "engine/draw/Camera.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow cameraSetPosition({"actor_camera_set_position"}, AddActor<CameraSetPositionActor>);
static const CutRow cameraSetPositionLookat({"actor_camera_set_position_lookat"}, AddActor<CameraSetPositionLookAtActor>);
static const CutRow cameraSetRotation({"actor_camera_set_rotation"}, AddActor<CameraSetRotationActor>);
static const CutRow cameraSetPositionPreset({"actor_camera_set_position_preset"}, AddActor<CameraSetTransformPresetActor>);
static const CutRow cameraBackgroundColor({"actor_camera_background_color"}, AddActor<CameraBackgroundColorActor>);
static const CutRow cameraDorotate({"actor_camera_dorotate"}, AddActor<CameraDoRotateActor>);
static const CutRow cameraDorotateV2({"actor_camera_dorotate_v2"}, AddActor<CameraDoRotateV2Actor>);
static const CutRow cameraDomove({"actor_camera_domove"}, AddActor<CameraMoveEaseActor>);

namespace {

Ref<ADVManager> Stage() { return ADVManager::Instance(); }
Placement& CameraPlace() { return Stage()->mainCamera->Place(); }
Placement& LookAtPlace() { return Stage()->LookAt->place; }

// Sets all cameras in the list, not just the main one, so that their angles of view stay equal.
void SetNarrowView() {
    constexpr float degrees = 20;
    for (const Ref<Camera>& camera : Stage()->cameraList) camera->fieldOfView = degrees;
}

// Call it after the camera has been placed, because the direction depends on where the camera
// stands.
void Face(Vector3 point) {
    CameraPlace().LookAt(point);
    LookAtPlace().SetPosition(point);
}

// How far ahead the point is put when a row gives only a position or a rotation and no point to
// look at.
constexpr float farAhead = 30;

}  // namespace

// ---- at once ----

void CameraSetPositionActor::onEnter() {
    CameraPlace().SetPosition(cpos1_);
    SetNarrowView();
    Stage()->SetLookatFromCamera(farAhead);
}

void CameraSetPositionLookAtActor::onEnter() {
    CameraPlace().SetPosition(position_);
    SetNarrowView();
    Face(lookatPosition_);
}

void CameraSetRotationActor::onEnter() {
    CameraPlace().SetEuler(crot1_);
    SetNarrowView();
    // Has to follow SetEuler, as the point is derived from the camera's new direction.
    Stage()->SetLookatFromCamera(farAhead);
}

void CameraSetTransformPresetActor::onEnter() {
    using Settings = CommuSettings;
    struct Preset {
        std::string_view id;
        const Vector3 &position, &lookAt;
    };
    // The entries refer to the settings instead of copying them, so a preset is read at the moment
    // it is applied.
    static const Preset presets[] = {
        {"solo", Settings::VEC3_CAMERA_PRESET_POSITION_SOLO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_SOLO},
        {"duo", Settings::VEC3_CAMERA_PRESET_POSITION_DUO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_DUO},
        {"trio", Settings::VEC3_CAMERA_PRESET_POSITION_TRIO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_TRIO},
        {"solo_sit", Settings::VEC3_CAMERA_PRESET_POSITION_SOLO_SIT, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_SOLO_SIT},
    };
    const auto* preset = std::ranges::find(presets, presetId_, &Preset::id);
    // An unknown preset raises the error before the camera has been changed.
    if (preset == std::end(presets)) throw std::invalid_argument("Camera PresetId not found");
    CameraPlace().SetPosition(preset->position);
    Face(preset->lookAt);
    SetNarrowView();
}

// The script gives each channel from 0 to 255: 255, 51, 0 becomes 1, 0.2, 0. The colour is always
// opaque.
CameraBackgroundColorActor::CameraBackgroundColorActor(const Sequences& row)
    : ICutActorInterface(row), color_(float(row.Int(5)) / 255, float(row.Int(6)) / 255, float(row.Int(7)) / 255, 1) {}
void CameraBackgroundColorActor::onEnter() { Stage()->mainCamera->background = color_; }

// ---- turning ----

static float SecondsOf(const ICutActorInterface& actor) { return float(actor.to - actor.from_cut) / float(CommuSettings::TARGET_FRAME_RATE); }

// SecondsOf can use the actor here because the base, which holds the frames, is constructed before
// the members. At 60 frames a second, a row from frame 30 to 120 takes 90 / 60 = 1.5 seconds. A
// later change of the frames doesn't alter it.
CameraTurn::CameraTurn(const Sequences& row, std::string_view easing, const std::string& way)
    : TweenActor(row), vector_(row.Vector(5)), seconds_(SecondsOf(*this)), ease_(CommuUtility::GetEase(easing)), moveWay_(way) {}

void CameraTurn::onEnter() {
    static constexpr std::string_view ways[] = {"fast", "fast360", "world", "local"};
    // GetRotateMode is asked only about these four ways. With any other, no tween starts, but the
    // point is still updated.
    if (std::ranges::find(ways, moveWay_) != std::end(ways))
        tweener_ = Tween::Rotation(Stage()->mainCamera->Host(), vector_, seconds_, ease_, CommuUtility::GetRotateMode(moveWay_));
    Stage()->UpdateLookat();
}
void CameraTurn::update() { Stage()->UpdateLookat(); }
// The tween is completed first; otherwise the point would be taken from an angle short of the
// goal.
void CameraTurn::onExit() {
    tweener_.Complete();
    Stage()->UpdateLookat();
}

// ---- moving ----

CameraMoveEaseActor::CameraMoveEaseActor(const Sequences& row)
    : TweenActor(row), seconds_(SecondsOf(*this)), vector_(row.Vector(5)), ease_(CommuUtility::GetEase(row.arg8)), moveWay_(row.arg9) {
    // An unknown target is only noted here. The error comes when the row is entered, not while the
    // cuts are being built.
    const std::string& target = row.arg10;
    moveTarget_ = target == "camera"               ? Target::Camera
                  : target == "lookat"             ? Target::LookAt
                  : target == "camera_with_lookat" ? Target::Both
                                                   : Target::Unknown;
}

void CameraMoveEaseActor::onEnter() {
    if (moveTarget_ == Target::Unknown) throw std::invalid_argument("movet target fault");
    // For both, only the camera is tweened; the point follows in onExit.
    SceneObject* moved = moveTarget_ == Target::LookAt ? Stage()->LookAt.Get() : Stage()->mainCamera->Host();
    const Vector3 from = moved->place.Position();
    // A relative move is added to the position at entry: from (0, 1, 5) by (1, 0, 0) goes to (1,
    // 1, 5). With "pos" the vector is the goal itself.
    const Vector3 end = moveWay_ == "relative" ? from + vector_ : moveWay_ == "pos" ? vector_ : Vector3();
    // Measured before the move begins, because the gap changes while the camera travels and the
    // point stays. onExit uses it to restore the old distance.
    distance_ = Maths::Length(LookAtPlace().Position() - CameraPlace().Position());
    tweener_ = Tween::Position(moved, end, seconds_, ease_);
    // The camera moves past a fixed point here, so it is turned whenever the tween writes a new
    // position.
    if (moveTarget_ == Target::Camera) tweener_.OnWrite([] { CameraPlace().LookAt(LookAtPlace().Position()); });
}
// Here the camera stands still and turns after the moving point.
void CameraMoveEaseActor::update() {
    if (moveTarget_ == Target::LookAt) CameraPlace().LookAt(LookAtPlace().Position());
}
void CameraMoveEaseActor::onExit() {
    tweener_.Complete();
    if (moveTarget_ == Target::LookAt) CameraPlace().LookAt(LookAtPlace().Position());
    // The camera travelled without being turned, so the point is set anew from its direction, at
    // the distance it had before.
    if (moveTarget_ == Target::Both) Stage()->SetLookatFromCamera(distance_);
}

}  // namespace Ovra
