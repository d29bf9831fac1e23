// A developer's camera: while the live stands still, fingers or the mouse turn, move and zoom the camera that shows it, around a
// point that a marker shows. One finger or the left button turns, two fingers or the middle button move, a pinch or the right
// button goes nearer, the wheel changes the lens.
#pragma once
#include <array>
#include <vector>

#include "engine/core/SceneObject.h"

class Camera;
class Material;
class Text;

namespace Ovra::Live {

struct DebugCamLog {
    RECORD(DebugCamLog)
    float fov = 0;
    Vector3 wposi;
    Quaternion wrot;
};

class TouchCtrl : public SceneBehaviour {
    COMPONENT(TouchCtrl, SceneBehaviour)
public:
    static inline Ref<TouchCtrl> touchCtrl;
    static inline bool touchEnable = false;

    // ---- stored with the scene ----

    bool selfBoot = false;    // begins with the main camera, without texts
    int logLength = 0;        // how many views it remembers
    bool showMarker = false;
    Asset<SceneObject> markerBlueprint;  // its material has a "_Clarity"
    Vector3 orgPosiDefault{0, 1, 2};     // the first point is as far away as this one
    Vector3 homePosi{0, 2, 10}, homeEuler{4, 180, 0};
    Vector3 orgMin{-12, 0, -6.5f}, orgMax{12, 11, 33};  // where the point may be

    bool ready1 = false, ready2 = false;  // it has begun; it has had a camera
    bool showMarker2 = false;             // shown at the moment

    void SetCamTra(SceneObject* iCamTra, bool loadHome, SceneObject* iFixedObjTra);  // turns around that object, if there is one
    void goHome();
    void homeCamTra();  // back to how the camera was taken over
    Routine addMask(std::vector<Ref<SceneObject>> tras);  // parts of the screen where touches don't count
    static bool isPausing();
    void OnHelpTgl(bool helpOn);

    // Keeps a moved point inside the box, by shifting it along its line to the eye.
    static Vector3 KeepInBox(Vector3 eye, Vector3 point, Vector3 min, Vector3 max);

    void OnWake() override { touchCtrl = this; }
    void OnStart() override { StartRoutine(Begin()); }
    void OnStep() override;
    void OnDestroyed() override;

private:
    struct Gesture {
        bool rotates = false, moves = false, pans = false, dollies = false, marks = false;
        float zoom = 0, wheel = 0;
        int kind = 3;  // 0: none that counts, 1 or 2 fingers, 3: the mouse
    };

    Routine Begin();
    void TakeTexts();
    void BindButtons();
    void Control();
    Gesture ReadTouches();
    Gesture ReadMouse();
    void Turn(Vector2 delta);
    void Shift(const Gesture& gesture, Vector2 delta);
    bool IsUsable(Vector2 point) const;

    DebugCamLog Pose() const;
    void SetPose(const DebugCamLog& pose);
    void StepThroughLog();
    void TakeNewest();
    void WriteLog();

    void ResetOrgPosi();
    void SetOrgPosi(Vector3 point);
    void checkMarker();
    void setMarkerActive(bool active, float sec = 0);
    void FadeMarker();

    static inline DebugCamLog first_, last_;  // when it was taken over; the last one chosen here. Outlive the scene

    Ref<SceneObject> camTra_, fixedObjTra_, marker_;
    Ref<Camera> cam_;
    Ref<Material> markerMat_;
    Ref<Text> angle_, help_, logText_, xyPosi_, rectPosi_;
    Vector3 yAxis_, orgPosi_;
    bool fixOrgPosi_ = false, helpActive_ = false, helpToggle_ = false, rectOK_ = true, prevShowMarker2_ = false;
    int helpCount_ = 0, markerTicks_ = 0;

    Vector2 nowPosi_, prevPosi_;
    int prevPosiType_ = 0, prevNTouch_ = -1, mouseBtnCode_ = 0;
    float dist0_ = 0, prevDist_ = 0;
    std::vector<Rect> uiRects_;
    Rect screenRect_;

    std::vector<DebugCamLog> log_;
    int logRPtr_ = 0, logWPtr_ = 0;
    std::array<bool, 2> lrArrows_{};
    std::vector<DebugCamLog> debugCamLog_;  // one at most
};

}  // namespace Ovra::Live
