// The cameras of a 3D live, one of which shows the stage. The animated camera plays the song's camera clip, and CamLookAt places it.
// This class places the program's own camera, relative to an idol's head. This camera shows some shots in landscape, and all in
// portrait except gorgeous appeals (the first dancer's solos). The class sits on the root of the cameras' rig, at the world's origin.
// Below that, "OrgObj" is the point looked at, and "PanObj" the place of the program's camera "StageCamera".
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
    // Where the program's camera stands around an idol; T_ are those of portrait lives, in the order of PortraitCameraMode.
    enum CameraUpMode { CENTER, LEFT, RIGHT, OVER, WIDE, WIDE2, WIDE3, SIDE_LEFT, SIDE_RIGHT, BACK, T_UP, T_LOOP, T_AUTO, T_UP2, UpModes };
    static constexpr std::array<int, UpModes> rangeTab{0, 0, 0, 0, 1, 2, 2, 0, 0, 2, 1, 2, 2, 2};  // each mode's distance class (CameraEffectParams)

    struct CameraInfo {
        CameraMode mode = LOOKAT_IDOL_UP;
        CameraUpMode upMode = CENTER;
        Vector3 lookat, position, euler;
        float fieldOfView = 20;
        int idol_inx = 0, pidol_inx = 0;  // the camera follows pidol_inx; idol_inx isn't used yet
        bool useCamPosis = false;
    };

    static inline Ref<CameraCtrl> camCtrl;
    static inline bool curIsMayaCam = false;  // the animated camera is on
    static inline Ref<Camera> evtCam;         // the camera whose lens the direction changes
    static inline bool isPortrait = false;

    // Can be set in the live's scene file (live_3d.scene.json).
    Vector3 pos{0, 0, 1.9f};  // T_UP: the camera's place, relative to the head
    // T_LOOP: the arc on which the camera swings to and fro
    float X_width = 2, Z_offset = 2.6f, Z_scale = 0.6f, Y_offset = 0.1f;

    Camera* curCam() const { return curCam_; }  // the one that shows the stage; null before the first frame
    bool isMayaCam() const { return curIsMayaCam; }

    // ---- called for events of the direction ----

    void changeCameraByScript(int iCam_);                         // 0: to the program's camera; otherwise to the animated one
    void changeCameraParamByScript(const EventScenarioData& ev);  // sets where the program's camera stands, and the idol that it follows
    void SetTateMode(int mode);
    void SetCameraEffectByEvent(int distance, Camera* cam, bool force);  // cam null: all cameras; force: also those that are off
    void CamHistClear();

    void CameraUpdate();  // once a frame, after all figures have moved

    // Where the program's camera has stood and aimed in the latest frames. CameraUpdate smooths its way with them.
    struct Histories {
        CameraHistory position, aim;
    } histories;

    // ---- for trials ----

    bool updateCam = true;  // false while a developer moves the camera
    bool CameraSmooth = true;
    CameraInfo cameraInfo;
    void ChangeMode(CameraMode mode);
    void ChangeTgtIdol(int idol);
    void ChangeTGT(Vector3 tpos);
    // Both move `pos` to the given distance from the point looked at. In mode FREE or with distance 0, `pos` stays as it is.
    void ChangePos(Vector3 pos, float distance);
    static Vector3 GetAdjustCameraPos(CameraMode type, Vector3 pos, Vector3 tgt, float distance);
    void ChangeRot(Vector3 rot) { cameraInfo.euler = rot; }
    void ChangeFOV(float fov) { cameraInfo.fieldOfView = fov; }
    void com2info();  // copies the present place and direction of the program's camera into cameraInfo
    void resetPosition() { cameraInfo = backupInfo_; }
    void resetPositionAll() { cameraInfo = backupInfo_; }
    bool isCameraValid() const { return true; }
    SceneObject* GetActiveCameraObj() const;
    Vector3 GetCamTarget(const CameraInfo& info, Vector3 lookAtV, bool first);

    // Where the program's camera stands in one of the modes, for a head at this place. `angle` (radians) is for T_LOOP.
    Vector3 PlaceIn(CameraUpMode mode, Vector3 head, float angle) const;
    Vector3 AimIn(CameraUpMode mode) const;  // what it aims at, from the idol's head; in portrait, its height is relative to AtamaY
    static CameraUpMode ModeIn(CameraUpMode mode, int turn) { return mode != T_AUTO ? mode : turn & 1 ? T_LOOP : T_UP; }

    void OnWake() override;
    void OnStart() override { StartRoutine(Begin()); }
    void OnDestroyed() override;

private:
    static constexpr float TurnSeconds = 18;

    Routine Begin();
    void TurnAround(float& angle);
    void FollowAutoMode();
    void info2cam();
    bool ChooseCamera();
    const BoneLib::JointBodyHead* Followed() const;

    Ref<Camera> stageCam_, curCam_;
    Ref<SceneObject> orgTra_, panTra_, camTra_, curTarget_;
    std::vector<Ref<Camera>> camList_;
    Ref<CameraEffectParams> effectParams_;
    CameraInfo backupInfo_;
    std::array<int, 2> tateDistances_{0, 1};
    int tateTurn_ = 0, vmode_ = -1;
    double tateStart_ = 0;
    Vector3 prevCamPosi_{std::numeric_limits<float>::infinity(), 0, 0};
    Quaternion prevCamRot_{0, 0, 1, 0};
};

}  // namespace Ovra::Live
