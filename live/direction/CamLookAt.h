// Places the animated camera of a 3D live. The song's camera clip moves two markers of the rig: where the camera is, and the point it
// looks at. In each frame this class follows them, but raises or lowers both to the height of the idol whom the present cut shows.
// When a cut begins, it also sets the lens effects and the formation. Outside of lives, only the focal length of this component is used.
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

    float camCut = 0;  // number of the present cut; the camera's clip animates it

    float P_offsetY = 1.3f, M_offsetY = 1.3f;  // the height that the camera aims at if the scale is 1; P_: larger idols, M_: smaller ones
    float lastCamCut = -1;                     // number of the cut applied most recently; -1: the present cut is applied again

    // Until this time of the live, the clip is set to the live's clock in each frame: the clock can stop for a few frames while the music starts.
    static inline double steadyFrom = 0;

    // Prepares the camera's clips. Call it when the rig's controller has them.
    static void SetCameraRot();
    // Keeps the clip of the song or the appeal in time with the music. When `danceLag` changes, the clip jumps to the right time.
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

    static inline Ref<StateController> anim_;  // the controller of the camera's rig
    static inline float normalLength_ = 0, appealLength_ = 0, animCurrentSpeed_ = 1;
    static inline int currentDanceLag_ = -1;

    Ref<SceneObject> tgtS_, baseS_, tgt_, camTra_;
    Ref<Camera> cam_;
    int mode_ = 0;       // the framed idol, counted from 1; 0: none
    int mode2_ = 0;      // 1: the camera's height is adjusted to her in each frame, 0: only when a cut begins
    bool trig_ = false;  // a cut has begun, and the camera's height isn't set yet
    Vector3 manualOffsetY_;
    bool lastIsAppeal_ = false;
    ScenarioEvent pformation_;
};

}  // namespace Ovra::Live
