// Keeps a story's camera and what it looks at together while a developer moves one of them, and remembers one such placement.
#pragma once
#include "engine/core/SceneObject.h"

class CameraLocationDebugger : public SceneBehaviour {
    COMPONENT(CameraLocationDebugger, SceneBehaviour)
public:
    bool isSaved = false;
    bool moveCameraWithLookat = false;     // a moved camera carries the target along
    bool moveCameraWithoutLookat = false;  // a moved camera turns to the target
    bool rotateCameraMode = false;         // a turned camera carries the target along
    bool lookatMoveMode = false;           // the camera turns to a moved target
    float lookatDistance = 0;              // as of the last record
    Ref<SceneObject> Camera, Lookat;

    std::vector<Ref<SceneObject>> panel;  // what is shown while the tool is in use, and the free camera

    void onOpen(bool on);
    void onMoveWithLookat(bool on) { moveCameraWithLookat = on; }
    void onMoveWithoutLookat(bool on) { moveCameraWithoutLookat = on; }
    void onRotate(bool on) { rotateCameraMode = on; }
    void onMoveLookat(bool on) { lookatMoveMode = on; }

    void updateTransform();  // records where they are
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
