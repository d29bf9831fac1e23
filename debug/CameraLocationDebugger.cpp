/*
 * Compares the poses of camera and target with a stored snapshot at each step and, where a mode is
 * on, moves or turns the partner after a change. CarryLookat and TurnToLookat both end by taking a
 * new snapshot, so the tool doesn't react to its own changes. saveTransform keeps a separate
 * snapshot for loadTransform.
 */
#include "debug/CameraLocationDebugger.h"

#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"

static constexpr float Moved = 0.1f;  // the smallest change that counts, in units or degrees

void CameraLocationDebugger::OnWake() {
    Camera = Scenes::FindObject("ADV/mainCamera");
    Lookat = Scenes::FindObject("ADV/LookAt");
}

void CameraLocationDebugger::onOpen(bool on) {
    for (const Ref<SceneObject>& part : panel) part->SetActive(on);
}

auto CameraLocationDebugger::Now() const -> Poses {
    return {Camera->place.Position(), Camera->place.Euler(), Lookat->place.Position(), Lookat->place.Euler()};
}

void CameraLocationDebugger::updateTransform() {
    before_ = Now();
    lookatDistance = Maths::Distance(before_.cameraPos, before_.lookatPos);
}

void CameraLocationDebugger::saveTransform() {
    saved_ = Now();
    isSaved = true;
}

void CameraLocationDebugger::loadTransform() {
    Camera->place.SetPosition(saved_.cameraPos);
    Camera->place.SetEuler(saved_.cameraRot);
    Lookat->place.SetPosition(saved_.lookatPos);
    // Without a new snapshot, OnStep would take the jump for a move by hand and adjust the poses
    // just loaded.
    updateTransform();
}

void CameraLocationDebugger::CarryLookat() {
    Lookat->place.SetPosition(Camera->place.Position() + Camera->place.Forward() * lookatDistance);
    TurnToLookat();
}

void CameraLocationDebugger::TurnToLookat() {
    Camera->place.LookAt(Lookat->place.Position());
    updateTransform();
}

void CameraLocationDebugger::OnStep() {
    if (!Camera || !Lookat) return;
    const Poses now = Now();
    // The snapshot stays until a mode acts, so slow moves add up: three steps of 0.04 make 0.12
    // and pass the limit.
    if (Maths::Distance(now.cameraPos, before_.cameraPos) > Moved) {
        if (moveCameraWithLookat) return CarryLookat();
        if (moveCameraWithoutLookat) return TurnToLookat();
    }
    if (lookatMoveMode && Maths::Distance(now.lookatPos, before_.lookatPos) > Moved) return TurnToLookat();
    if (rotateCameraMode && Maths::Distance(now.cameraRot, before_.cameraRot) > Moved) CarryLookat();
}

DESCRIBE(CameraLocationDebugger, FIELDS(moveCameraWithLookat, moveCameraWithoutLookat, rotateCameraMode, lookatMoveMode, panel),
         HANDLERS(onOpen, onMoveWithLookat, onMoveWithoutLookat, onRotate, onMoveLookat, updateTransform, saveTransform, loadTransform))
