// A developer's camera. One finger or the left button turns the camera around a point, which a marker can show. Two fingers or the
// middle button shift the camera, a pinch or the right button moves it forwards or back, and the wheel changes the field of view.
// The point moves along, unless it is fixed to an object. All this works while PauseBtn pauses the live, and in scenes without a PauseBtn.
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

    // ---- set in scene files and templates ----

    // Takes over the main camera at the start. Without it, waits for DebugTextCanvas, which is switched off, and never begins.
    bool selfBoot = false;
    int logLength = 0;  // how many views it remembers
    bool showMarker = false;
    Asset<SceneObject> markerBlueprint;  // its material needs the property "_Clarity"
    Vector3 orgPosiDefault{0, 1, 2};     // ResetOrgPosi puts the point straight ahead of the camera, as far from it as this position is
    Vector3 homePosi{0, 2, 10}, homeEuler{4, 180, 0};
    Vector3 orgMin{-12, 0, -6.5f}, orgMax{12, 11, 33};  // the point is kept in this box if possible

    bool ready1 = false, ready2 = false;  // ready1: has started; ready2: has a camera
    bool showMarker2 = false;             // showMarker counts only while this is set

    // Takes over a camera. loadHome: also stores its pose for goHome. iFixedObjTra: the object around which it turns; may be null.
    void SetCamTra(SceneObject* iCamTra, bool loadHome, SceneObject* iFixedObjTra);
    void goHome();
    void homeCamTra();                                    // back to the view that the camera had when it was taken over
    Routine addMask(std::vector<Ref<SceneObject>> tras);  // parts of the screen where the mouse, or one finger put down there, moves nothing
    static bool isPausing();
    void OnHelpTgl(bool helpOn);

    // If the point is outside the box, shifts it towards the eye. It ends inside the box if the eye is inside.
    static Vector3 KeepInBox(Vector3 eye, Vector3 point, Vector3 min, Vector3 max);

    void OnWake() override { touchCtrl = this; }
    void OnStart() override { StartRoutine(Begin()); }
    void OnStep() override;
    void OnDestroyed() override;

private:
    struct Gesture {
        bool rotates = false, moves = false, pans = false, dollies = false, marks = false;
        float zoom = 0, wheel = 0;
        int kind = 3;  // 0: no usable touch, 1 or 2: the number of fingers, 3: the mouse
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

    static inline DebugCamLog first_, last_;  // both outlive the scene; first_: the view at SetCamTra; last_: the developer's latest view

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
    std::vector<DebugCamLog> debugCamLog_;  // the stored view; empty if there is none
};

}  // namespace Ovra::Live
