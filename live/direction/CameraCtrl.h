// The cameras of a 3D live. Two show the stage in turn: the animated one, which plays the song's camera work (CamLookAt places
// it), and the program's own, which this one moves around an idol's head: for close-ups, and for all lives in portrait.
//
// It sits on the rig's root, which stands at the world's origin: "OrgObj" is the point looked at, "PanObj" the place of the
// program's camera "StageCamera".
#pragma once
#include <array>
#include <limits>
#include <vector>

#include "engine/core/SceneObject.h"
#include "live/direction/CameraHistory.h"

class Camera;

namespace Ovra::BoneLib {
class JointBodyHead;
}

namespace Ovra::Live {

class CameraEffectParams;
struct EventScenarioData;

class CameraCtrl : public SceneBehaviour {
    COMPONENT(CameraCtrl, SceneBehaviour)
public:
    enum CameraMode { FREE, LOOKAT_TGT_POS, LOOKAT_IDOL_FACE, LOOKAT_IDOL_BUST, LOOKAT_IDOL_YFIX, LOOKAT_IDOL_UP };
    // Where it stands around an idol; T_ are those of portrait lives, in the order of PortraitCameraMode.
    enum CameraUpMode { CENTER, LEFT, RIGHT, OVER, WIDE, WIDE2, WIDE3, SIDE_LEFT, SIDE_RIGHT, BACK, T_UP, T_LOOP, T_AUTO, T_UP2, UpModes };
    static constexpr std::array<int, UpModes> rangeTab{0, 0, 0, 0, 1, 2, 2, 0, 0, 2, 1, 2, 2, 2};  // their distance classes

    struct CameraInfo {
        CameraMode mode = LOOKAT_IDOL_UP;
        CameraUpMode upMode = CENTER;
        Vector3 lookat, position, euler;
        float fieldOfView = 20;
        int idol_inx = 0, pidol_inx = 0;  // the camera follows pidol_inx
        bool useCamPosis = false;
    };

    static inline Ref<CameraCtrl> camCtrl;
    static inline bool curIsMayaCam = false;  // the animated camera is on
    static inline Ref<Camera> evtCam;         // the camera whose lens the direction changes
    static inline bool isPortrait = false;

    // Stored with the rig.
    Vector3 pos{0, 0, 1.9f};  // from the head, in T_UP
    float X_width = 2, Z_offset = 2.6f, Z_scale = 0.6f, Y_offset = 0.1f;  // size of the camera's way around the idol, in T_LOOP

    Camera* curCam() const { return curCam_; }  // that shows the stage; none before the first frame
    bool isMayaCam() const { return curIsMayaCam; }

    // ---- the direction's orders ----

    void changeCameraByScript(int iCam_);  // 0: the program's; else the animated one
    void changeCameraParamByScript(const EventScenarioData& ev);  // the camera's position and the idol that it follows
    void SetTateMode(int mode);
    void SetCameraEffectByEvent(int distance, Camera* cam, bool force);  // cam null: all cameras
    void CamHistClear();

    void CameraUpdate();  // once a frame, after all figures have moved

    // ---- for trials ----

    bool updateCam = true;  // false while a developer's camera places the rig
    bool CameraSmooth = true;
    CameraInfo cameraInfo;
    void ChangeMode(CameraMode mode);
    void ChangeTgtIdol(int idol);
    void ChangeTGT(Vector3 tpos);
    void ChangePos(Vector3 pos, float distance);
    static Vector3 GetAdjustCameraPos(CameraMode type, Vector3 pos, Vector3 tgt, float distance);  // at that distance, unless it is 0
    void ChangeRot(Vector3 rot) { cameraInfo.euler = rot; }
    void ChangeFOV(float fov) { cameraInfo.fieldOfView = fov; }
    void com2info();  // stores the rig's present place in cameraInfo
    void resetPosition() { cameraInfo = backupInfo_; }
    void resetPositionAll() { cameraInfo = backupInfo_; }
    bool isCameraValid() const { return true; }
    SceneObject* GetActiveCameraObj() const;
    Vector3 GetCamTarget(const CameraInfo& info, Vector3 lookAtV, bool first);

    // Where the program's camera goes for a head at h. The angle runs around her; of T_AUTO, odd turns are loops.
    Vector3 PlaceAround(CameraUpMode mode, Vector3 h, float angle, int turn) const;

    void OnWake() override;
    void OnStart() override { StartRoutine(Begin()); }
    void OnDestroyed() override;

private:
    static constexpr float TurnSeconds = 18;

    Routine Begin();
    void TurnAround(float& angle);
    void FollowAutoMode();
    Vector3 AimOffset() const;
    void info2cam();
    bool ChooseCamera();
    const BoneLib::JointBodyHead* Followed() const;

    Ref<Camera> stageCam_, curCam_;
    Ref<SceneObject> orgTra_, panTra_, camTra_, curTarget_;
    std::vector<Ref<Camera>> camList_;
    Ref<CameraEffectParams> effectParams_;
    CameraInfo backupInfo_;
    CameraHistory posHist_, tgtHist_;
    std::array<int, 2> tateDistances_{0, 1};
    int tateTurn_ = 0, vmode_ = -1;
    double tateStart_ = 0;
    Vector3 prevCamPosi_{std::numeric_limits<float>::infinity(), 0, 0};
    Quaternion prevCamRot_{0, 0, 1, 0};
};

}  // namespace Ovra::Live
