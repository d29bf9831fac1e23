// Places the animated camera of a 3D live. The song's camera work moves two markers of its rig, the lens and the number of the
// present cut; this follows them once a frame, frames the idol that the cut names at her own height, and applies what the
// direction has for a new cut. On other rigs only its lens value is used.
#pragma once
#include "chara/runtime/CameraLens.h"
#include "engine/core/NameId.h"
#include "engine/core/SceneObject.h"
#include "live/direction/ScenarioScrObj.h"

class Camera;
class StateController;

namespace Ovra::Live {

class CamLookAt : public CameraLens {
    COMPONENT(CamLookAt, CameraLens)
public:
    static constexpr int LateStepOrder = 200;  // after all figures have been posed

    static inline Ref<CamLookAt> inst;

    float camCut = 0;  // moved by the camera's clip, as the lens is

    float P_offsetY = 1.3f, M_offsetY = 1.3f;  // how high the framed point is on a figure of the usual size: for larger and for smaller idols
    float lastCamCut = -1;  // -1: the present cut is applied anew

    // Gets the rig's motions ready, once they are on its controller.
    static void SetCameraRot();
    // Keeps them on the music. A new lag makes them jump.
    static void CameraAnimUpdate(bool appeal, int danceLag);

    void OnWake() override;
    void OnStart() override;
    void OnLateStep() override;
    void OnDestroyed() override;

private:
    static void PlayFrom(NameId state, double passes, bool showsAtOnce);
    void TakeCut(bool isAppeal);
    void ApplyCut(const CameraCutData& cut, bool isAppeal);
    void Frame();
    static void TurnEyes();

    static inline Ref<StateController> anim_;  // of the rig
    static inline float normalLength_ = 0, appealLength_ = 0, animCurrentSpeed_ = 1;
    static inline int currentDanceLag_ = -1;

    Ref<SceneObject> tgtS_, baseS_, tgt_, camTra_;
    Ref<Camera> cam_;
    int mode_ = 0;       // the framed idol, counted from 1; 0: none
    int mode2_ = 0;      // 1: her height is followed during the whole cut
    bool trig_ = false;  // a new cut that hasn't been applied yet
    Vector3 manualOffsetY_;
    bool lastIsAppeal_ = false;
    ScenarioEvent pformation_;
};

}  // namespace Ovra::Live
