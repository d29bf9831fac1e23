#include "debug/TouchCtrl.h"

#include <algorithm>

#include "live/core/CanvasManager.h"
#include "debug/DebugTextCanvas.h"
#include "debug/PauseBtn.h"
#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shape.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "engine/toolkit/Touches.h"

namespace Ovra::Live {

namespace {

constexpr float Vector3::*Axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};
constexpr int HelpFrames = 120;

bool IsControlSelected() { return Pointer::Selected() && Pointer::Selected()->Get<Control>(); }

void Show(Text* text, std::string value) {
    if (text) text->text = std::move(value);
}
std::string Whole(Vector2 point) { return Format("({0:F0}, {1:F0})", point.x, point.y); }

}  // namespace

bool TouchCtrl::isPausing() { return PauseBtn::pausing || !PauseBtn::pauseBtn; }

// ---- beginning ----

Routine TouchCtrl::Begin() {
    if (!selfBoot) {
        co_await Until([] { return DebugTextCanvas::ready; });
        TakeTexts();
    }
    touchEnable = true;
    showMarker2 |= !PauseBtn::pauseBtn;  // which says when, where there is one
    if (auto* toggle = CanvasManager::GetUIComponent<Toggle>("TouchTgl")) toggle->Host()->SetActive(false);
    CanvasManager::AddListener2Toggle("HelpTgl", [this](bool on) { OnHelpTgl(on); }, true);
    if (const Camera* main = selfBoot ? Camera::Main() : nullptr) SetCamTra(main->Host(), false, nullptr);
    BindButtons();
    ready1 = true;
}

void TouchCtrl::TakeTexts() {
    const auto texts = DebugTextCanvas::dtCanvas;
    Angle = texts->getText("Angle", true, 0);
    Help = texts->getText("Help", true, 0);
    Log = texts->getText("Log", true, 0);
    XYPosi = texts->getText("XYPosi", true, 0);
    RectPosi = texts->getText("RectPosi", true, 0);
    if (Help) Help->Host()->SetActive(false);
}

void TouchCtrl::BindButtons() {
    constexpr const char* names[] = {"LeftArrow", "RightArrow"};
    for (size_t i = 0; i < lrArrows.size(); ++i) {
        SceneObject* arrow = Scenes::FindObject(names[i]);
        Button* button = arrow ? arrow->Get<Button>() : nullptr;
        if (!button) break;
        button->onClick.Add(this, [this, i] { lrArrows[i] = true; });
    }
    CanvasManager::AddListener2Button("CamSaveBtn", [this] {
        if (isPausing() && cam) debugCamLog = {Pose()};
    }, false);
    CanvasManager::AddListener2Button("CamLoadBtn", [this] {
        if (isPausing() && cam && !debugCamLog.empty()) SetPose(debugCamLog.front());
    }, false);
}

void TouchCtrl::SetCamTra(SceneObject* camTra_, bool loadHome, SceneObject* fixedObjTra_) {
    screenRect = {0, 0, Screen::Width(), Screen::Height()};
    camTra = camTra_;
    cam = camTra->Get<Camera>();
    first = Pose();
    if (logLength > 0 && last.fov > 0) SetPose(last);
    if (loadHome) {
        homePosi = camTra->place.Position();
        homeEuler = camTra->place.Euler();
    }
    if (fixedObjTra_) {
        fixedObjTra = fixedObjTra_;
        fixOrgPosi = true;
    }
    yAxis = Maths::Inverse(camTra->place.LocalRotation()) * Vector3(0, 1, 0);
    ResetOrgPosi();
    setMarkerActive(true, 2);
    if (std::exchange(ready2, true)) return;
    checkMarker();
    if (touchEnable && isPausing() && Help) {
        Help->Host()->SetActive(true);
        helpCount = HelpFrames;
        helpActive = true;
    }
}

void TouchCtrl::OnDestroyed() {
    if (marker) DestroyNow(marker.Get());
}

void TouchCtrl::OnHelpTgl(bool helpOn) {
    if (!Help) return;
    helpToggle = helpOn;
    Help->Host()->SetActive(helpOn);
}

// ---- poses ----

DebugCamLog TouchCtrl::Pose() const { return {cam->fieldOfView, camTra->place.Position(), camTra->place.Rotation()}; }

void TouchCtrl::SetPose(const DebugCamLog& pose) {
    camTra->place.SetPosition(pose.wposi);
    camTra->place.SetRotation(pose.wrot);
    cam->fieldOfView = pose.fov;
}

void TouchCtrl::goHome() {
    camTra->place.SetPosition(homePosi);
    camTra->place.SetEuler(homeEuler);
    ResetOrgPosi();
    setMarkerActive(true, 0.5f);
}

void TouchCtrl::homeCamTra() {
    if (!cam) return;
    SetPose(first);
    last = first;
}

void TouchCtrl::StepThroughLog() {
    if (logLength <= 0 || (!lrArrows[0] && !lrArrows[1])) return;
    logRPtr = (logRPtr + (lrArrows[1] ? 1 : logLength - 1)) % logLength;
    last = log[size_t(logRPtr)];
    SetPose(last);
    lrArrows = {};
}

void TouchCtrl::TakeNewest() {
    if (logRPtr != logWPtr) SetPose(log[size_t(logWPtr)]);
}

void TouchCtrl::WriteLog() {
    if (logLength <= 0) return;
    last = Pose();
    logRPtr = logWPtr = (logWPtr + 1) % logLength;
    log[size_t(logWPtr)] = last;
}

// ---- every frame ----

void TouchCtrl::OnStep() {
    if (!ready1 || !ready2) return;
    FadeMarker();
    if (helpCount > 0) --helpCount;
    if (std::exchange(prevShowMarker2, showMarker2) != showMarker2) checkMarker();
    if (helpActive && !(helpCount > 0 && touchEnable && isPausing())) {
        if (Help) Help->Host()->SetActive(false);
        helpActive = false;
    }
    if (touchEnable && isPausing() && cam) Control();
    if (cam && Angle) Angle->text = Format("fov={0}", int(cam->fieldOfView));
    if (Log) Log->text = Format("Log={0}", logRPtr);
}

void TouchCtrl::Control() {
    if (logLength > 0 && log.empty()) log.assign(size_t(logLength), Pose());
    const bool hasFingers = std::ranges::any_of(Touches::All(), [](const Touch& touch) { return !touch.isMouse; });
    const Gesture gesture = hasFingers || prevNTouch > 0 ? ReadTouches() : ReadMouse();
    StepThroughLog();
    if (gesture.wheel != 0) cam->fieldOfView = std::clamp(cam->fieldOfView + gesture.wheel, 2.0f, 179.0f);
    const Vector2 delta = nowPosi - prevPosi;
    if (gesture.moves && (delta != Vector2() || gesture.zoom != 0) && gesture.kind == prevPosiType) {
        if (gesture.rotates) Turn(delta);
        else if (gesture.dollies || gesture.pans || gesture.zoom != 0) Shift(gesture, delta);
    }
    if (gesture.marks) setMarkerActive(true, 0.5f);
    prevPosi = nowPosi;
    prevPosiType = gesture.kind;
}

bool TouchCtrl::IsUsable(Vector2 point) const {
    return screenRect.Contains(point) && std::ranges::none_of(uiRects, [&](const Rect& masked) { return masked.Contains(point); });
}

auto TouchCtrl::ReadTouches() -> Gesture {
    const auto touches = Touches::All();
    const int count = int(touches.size());
    Gesture gesture;
    gesture.marks = count > 0;
    gesture.kind = 0;
    if (count == 1) {
        dist0 = 0;
        nowPosi = touches[0].position;
        Show(XYPosi, Whole(nowPosi));
        if (prevNTouch != 1) rectOK = IsUsable(nowPosi);
        if (rectOK && !IsControlSelected()) {
            gesture.rotates = touches[0].taps <= 1;
            if (!gesture.rotates) ResetOrgPosi();
            gesture.moves = true;
            gesture.kind = 1;
        }
    } else {
        rectOK = true;
        if (count == 2) {
            nowPosi = (touches[0].position + touches[1].position) * 0.5f;
            Show(XYPosi, Whole(touches[0].position));
            const float distance = Maths::Distance(touches[0].position, touches[1].position);
            if (dist0 <= 0) dist0 = distance;
            else gesture.zoom = (distance - prevDist) * 0.02f;
            prevDist = distance;
            gesture.pans = gesture.moves = true;
            gesture.kind = 2;
        } else dist0 = 0;
    }
    prevNTouch = count;
    return gesture;
}

auto TouchCtrl::ReadMouse() -> Gesture {
    const bool isOnControl = IsControlSelected();
    const int old = std::exchange(mouseBtnCode, Touches::IsHeld(0) + 2 * Touches::IsHeld(1) + 4 * Touches::IsHeld(2));
    nowPosi = Touches::Hover().value_or(Touches::Position());
    Show(XYPosi, Whole(nowPosi));
    Gesture gesture;
    gesture.rotates = Touches::IsHeld(0);
    gesture.dollies = Touches::IsHeld(1);
    gesture.pans = Touches::IsHeld(2);
    gesture.marks = old > 0 && !isOnControl;
    if (isOnControl || !IsUsable(nowPosi)) return gesture;
    gesture.moves = old == mouseBtnCode;
    gesture.wheel = Touches::Wheel() * -5;
    gesture.marks |= gesture.wheel != 0;
    return gesture;
}

void TouchCtrl::Turn(Vector2 delta) {
    const Vector2 degrees = delta * (180 / Screen::Width());
    TakeNewest();
    const auto around = [&](float angle, Vector3 axis) {
        const Quaternion turn = Maths::AngleAxis(angle, axis);
        camTra->place.SetPosition(orgPosi + turn * (camTra->place.Position() - orgPosi));
        camTra->place.SetRotation(turn * camTra->place.Rotation());
    };
    around(degrees.x, yAxis);
    around(-degrees.y, camTra->place.Right());
    WriteLog();
}

void TouchCtrl::Shift(const Gesture& gesture, Vector2 delta) {
    const Vector3 offset = gesture.dollies ? Vector3(0, 0, 0.02f * (delta.x - delta.y)) : Vector3(-0.005f * delta.x, -0.005f * delta.y, gesture.zoom);
    TakeNewest();
    const Vector3 eye = camTra->place.Position(), move = camTra->place.PointToWorld(offset) - eye;
    if (!fixOrgPosi) SetOrgPosi(KeepInBox(eye, orgPosi + move, orgMin, orgMax));
    camTra->place.SetPosition(eye + move);
    WriteLog();
}

// ---- the point, and its marker ----

Vector3 TouchCtrl::KeepInBox(Vector3 eye, Vector3 point, Vector3 min, Vector3 max) {
    for (const auto axis : Axes) {
        if (point.*axis == eye.*axis) continue;
        const float kept = std::clamp(point.*axis, min.*axis, max.*axis);
        if (kept != point.*axis) point = eye + (point - eye) * Maths::Clamp01((kept - eye.*axis) / (point.*axis - eye.*axis));
    }
    return point;
}

void TouchCtrl::SetOrgPosi(Vector3 point) {
    orgPosi = point;
    if (marker) marker->place.SetPosition(point);
}

void TouchCtrl::ResetOrgPosi() {
    if (fixedObjTra) return SetOrgPosi(fixedObjTra->place.Position());
    const Placement& eye = camTra->place;
    Vector3 ahead = eye.Position() + eye.Forward() * Maths::Distance(eye.Position(), orgPosiDefault);
    for (const auto axis : Axes) ahead.*axis = std::clamp(ahead.*axis, orgMin.*axis, orgMax.*axis);
    SetOrgPosi(ahead);
}

void TouchCtrl::checkMarker() {
    if (!marker && markerBlueprint) {
        marker = Clone(markerBlueprint.Get(), Host());
        marker->SetName("TouchCtrlMarker");
        marker->place.SetLocalPosition({});
        marker->place.SetLocalRotation({});
        marker->place.SetLocalScale({1, 1, 1});
        marker->SetActive(false);
        if (auto* shape = marker->GetBelow<Shape>()) markerMat = shape->OwnMaterial();
        ResetOrgPosi();
    }
    const bool shows = touchEnable && isPausing();
    setMarkerActive(shows, shows ? 2 : 0);
}

void TouchCtrl::setMarkerActive(bool active, float sec) {
    if (!marker || (active && !(showMarker && showMarker2))) return;
    if (active && sec > 0) markerTicks = std::max(int(float(Application::TargetFrameRate()) * sec), markerTicks);
    marker->SetActive(active);
}

void TouchCtrl::FadeMarker() {
    if (!marker || markerTicks <= 0) return;
    static const NameId clarity("_Clarity");
    if (--markerTicks < 1) marker->SetActive(false);
    else if (markerMat) markerMat->SetFloat(clarity, Maths::Clamp01(4 * float(markerTicks) / float(Application::TargetFrameRate())));
}

Routine TouchCtrl::addMask(std::vector<Ref<SceneObject>> tras) {
    co_await Until([this] { return ready1; });
    std::string names;
    for (const Ref<SceneObject>& part : tras) {
        const Vector3 at = part->place.Position();
        const Rect local = part->place.Rect()->Local(), masked{at.x + local.x, at.y + local.y, local.width, local.height};
        names += Format("{0} ({1}, {2}, {3}, {4})\n", part->Name(), masked.x, masked.y, masked.width, masked.height);
        uiRects.push_back(masked);
    }
    if (!RectPosi) co_return;
    RectPosi->text = names;
    co_await Seconds(20);
    if (RectPosi) RectPosi->Host()->SetActive(false);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::DebugCamLog, FIELDS(fov, wposi, wrot))
DESCRIBE(Ovra::Live::TouchCtrl, FIELDS(selfBoot, logLength, showMarker, markerBlueprint, orgPosiDefault, homePosi, homeEuler, orgMin, orgMax))
