// A developers' tool that links the moves of a story's camera to those of its target, and stores one position of both.
#pragma once
#include "engine/core/SceneObject.h"

class CameraLocationDebugger : public SceneBehaviour {
    COMPONENT(CameraLocationDebugger, SceneBehaviour)
public:
    bool isSaved = false;
    bool moveCameraWithLookat = false;     // moving the camera moves the target, too
    bool moveCameraWithoutLookat = false;  // moving the camera turns it to the target
    bool rotateCameraMode = false;         // turning the camera moves the target, too
    bool lookatMoveMode = false;           // moving the target turns the camera to it
    float lookatDistance = 0;              // between camera and target, as measured by updateTransform
    Ref<SceneObject> Camera, Lookat;

    std::vector<Ref<SceneObject>> panel;  // objects that are active while the tool is open

    void onOpen(bool on);
    void onMoveWithLookat(bool on) { moveCameraWithLookat = on; }
    void onMoveWithoutLookat(bool on) { moveCameraWithoutLookat = on; }
    void onRotate(bool on) { rotateCameraMode = on; }
    void onMoveLookat(bool on) { lookatMoveMode = on; }

    void updateTransform();  // measures the positions; OnStep reacts to changes since then
    void saveTransform();
    void loadTransform();

    void OnWake() override;
    void OnStep() override;

private:
    struct Poses {
        Vector3 cameraPos, cameraRot, lookatPos, lookatRot;
    };
    Poses Now() const;
    void CarryLookat();
    void TurnToLookat();

    Poses before_, saved_;
};
