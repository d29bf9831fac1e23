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
    bool showMarker2 = false;             // for now

    void SetCamTra(SceneObject* camTra_, bool loadHome, SceneObject* fixedObjTra_);  // turns around that object, if there is one
    void goHome();
    void homeCamTra();  // as it was taken over
    Routine addMask(std::vector<Ref<SceneObject>> tras);  // parts of the screen where touches don't count
    static bool isPausing();
    void OnHelpTgl(bool helpOn);

    // Where a point ends up that moves from one place to another, seen from an eye: on the line to the eye, inside the box.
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

    static inline DebugCamLog first, last;  // when it was taken over; the last one chosen here. Outlive the scene

    Ref<SceneObject> camTra, fixedObjTra, marker;
    Ref<Camera> cam;
    Ref<Material> markerMat;
    Ref<Text> Angle, Help, Log, XYPosi, RectPosi;
    Vector3 yAxis, orgPosi;
    bool fixOrgPosi = false, helpActive = false, helpToggle = false, rectOK = true, prevShowMarker2 = false;
    int helpCount = 0, markerTicks = 0;

    Vector2 nowPosi, prevPosi;
    int prevPosiType = 0, prevNTouch = -1, mouseBtnCode = 0;
    float dist0 = 0, prevDist = 0;
    std::vector<Rect> uiRects;
    Rect screenRect;

    std::vector<DebugCamLog> log;
    int logRPtr = 0, logWPtr = 0;
    std::array<bool, 2> lrArrows{};
    std::vector<DebugCamLog> debugCamLog;  // one at most
};

}  // namespace Ovra::Live
