/*
 * Moves a camera by fingers or mouse and keeps a ring of recent views. OnStep does nothing until
 * Begin has set ready1 and SetCamTra has set ready2, which may happen in either order. While the
 * live is paused, Control reads one Gesture per frame and passes it to Turn, which swings the
 * camera around orgPosi_, or to Shift, which moves the camera and usually the point. Both start
 * from the newest logged view and log their result. The texts and the marker may be missing, so
 * they are tested before use.
 */
#include "debug/TouchCtrl.h"

#include <algorithm>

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
#include "live/core/CanvasManager.h"

namespace Ovra::Live {

namespace {

constexpr float Vector3::* Axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};
// Counted in calls of OnStep, so two seconds at 60 frames per second.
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
    // With selfBoot the texts are not fetched and stay null, which is why Show and OnStep test
    // them.
    if (!selfBoot) {
        co_await Until([] { return DebugTextCanvas::ready; });
        TakeTexts();
    }
    touchEnable = true;
    showMarker2 |= !PauseBtn::pauseBtn;  // if there is a pause button, its code sets showMarker2
    if (auto* toggle = CanvasManager::GetUIComponent<Toggle>("TouchTgl")) toggle->Host()->SetActive(false);
    CanvasManager::AddListener2Toggle("HelpTgl", [this](bool on) { OnHelpTgl(on); }, true);
    // Sets ready2 before ready1 is set below. Without a main camera ready2 stays false, and OnStep
    // waits until someone calls SetCamTra.
    if (const Camera* main = selfBoot ? Camera::Main() : nullptr) SetCamTra(main->Host(), false, nullptr);
    BindButtons();
    ready1 = true;
}

void TouchCtrl::TakeTexts() {
    const auto texts = DebugTextCanvas::dtCanvas;
    angle_ = texts->getText("Angle", true, 0);
    help_ = texts->getText("Help", true, 0);
    logText_ = texts->getText("Log", true, 0);
    xyPosi_ = texts->getText("XYPosi", true, 0);
    rectPosi_ = texts->getText("RectPosi", true, 0);
    if (help_) help_->Host()->SetActive(false);
}

void TouchCtrl::BindButtons() {
    constexpr const char* names[] = {"LeftArrow", "RightArrow"};
    for (size_t i = 0; i < lrArrows_.size(); ++i) {
        SceneObject* arrow = Scenes::FindObject(names[i]);
        Button* button = arrow ? arrow->Get<Button>() : nullptr;
        // Stops at the first arrow that is missing, so a scene without LeftArrow gets no handler
        // for RightArrow either.
        if (!button) break;
        // The click leaves only a flag. StepThroughLog uses it in the next Control, so the view
        // changes at one fixed place in the frame.
        button->onClick.Add(this, [this, i] { lrArrows_[i] = true; });
    }
    CanvasManager::AddListener2Button(
        "CamSaveBtn",
        [this] {
            if (isPausing() && cam_) debugCamLog_ = {Pose()};
        },
        false);
    CanvasManager::AddListener2Button(
        "CamLoadBtn",
        [this] {
            if (isPausing() && cam_ && !debugCamLog_.empty()) SetPose(debugCamLog_.front());
        },
        false);
}

// Needs an object with a Camera, because Pose reads cam_ at once. May be called again to change
// the camera.
void TouchCtrl::SetCamTra(SceneObject* iCamTra, bool loadHome, SceneObject* iFixedObjTra) {
    screenRect_ = {0, 0, Screen::Width(), Screen::Height()};
    camTra_ = iCamTra;
    cam_ = camTra_->Get<Camera>();
    // Taken before the developer's last view is restored, so that homeCamTra leads back to the
    // scene's own view.
    first_ = Pose();
    // last_ is static, so the view carries over from an earlier scene. Its fov is 0 until a view
    // has been stored.
    if (logLength > 0 && last_.fov > 0) SetPose(last_);
    if (loadHome) {
        homePosi = camTra_->place.Position();
        homeEuler = camTra_->place.Euler();
    }
    if (iFixedObjTra) {
        fixedObjTra_ = iFixedObjTra;
        fixOrgPosi_ = true;
    }
    yAxis_ = Maths::Inverse(camTra_->place.LocalRotation()) * Vector3(0, 1, 0);
    // Has to follow SetPose, as the point is measured from where the camera now stands and looks.
    ResetOrgPosi();
    setMarkerActive(true, 2);
    // Only the first camera gets past this line, so a later change of camera doesn't bring up the
    // help again.
    if (std::exchange(ready2, true)) return;
    checkMarker();
    if (touchEnable && isPausing() && help_) {
        help_->Host()->SetActive(true);
        helpCount_ = HelpFrames;
        helpActive_ = true;
    }
}

void TouchCtrl::OnDestroyed() {
    if (marker_) DestroyNow(marker_.Get());
}

void TouchCtrl::OnHelpTgl(bool helpOn) {
    if (!help_) return;
    helpToggle_ = helpOn;
    help_->Host()->SetActive(helpOn);
}

// ---- poses ----

DebugCamLog TouchCtrl::Pose() const { return {cam_->fieldOfView, camTra_->place.Position(), camTra_->place.Rotation()}; }

void TouchCtrl::SetPose(const DebugCamLog& pose) {
    camTra_->place.SetPosition(pose.wposi);
    camTra_->place.SetRotation(pose.wrot);
    cam_->fieldOfView = pose.fov;
}

void TouchCtrl::goHome() {
    camTra_->place.SetPosition(homePosi);
    camTra_->place.SetEuler(homeEuler);
    // The camera has jumped, so the point must be placed ahead of it again, or the next Turn would
    // swing around the old place.
    ResetOrgPosi();
    setMarkerActive(true, 0.5f);
}

void TouchCtrl::homeCamTra() {
    if (!cam_) return;
    SetPose(first_);
    // Without this the next SetCamTra would bring back the view that was just left.
    last_ = first_;
}

void TouchCtrl::StepThroughLog() {
    if (logLength <= 0 || (!lrArrows_[0] && !lrArrows_[1])) return;
    // Adding logLength - 1 steps back without a negative remainder: with 5 views, left from 0
    // gives (0 + 4) % 5 = 4, and right from 4 gives 0. If both flags are set, right wins.
    logRPtr_ = (logRPtr_ + (lrArrows_[1] ? 1 : logLength - 1)) % logLength;
    last_ = log_[size_t(logRPtr_)];
    SetPose(last_);
    lrArrows_ = {};
}

// After stepping back through the log, a new movement continues from the newest view, not from the
// one on show. With logLength 0 both positions stay 0, so the empty log is not touched.
void TouchCtrl::TakeNewest() {
    if (logRPtr_ != logWPtr_) SetPose(log_[size_t(logWPtr_)]);
}

void TouchCtrl::WriteLog() {
    if (logLength <= 0) return;
    last_ = Pose();
    // Overwrites the oldest view once the ring is full: with 3 places the writes go to 1, 2, 0, 1.
    // Reading then also stands at the newest.
    logRPtr_ = logWPtr_ = (logWPtr_ + 1) % logLength;
    log_[size_t(logWPtr_)] = last_;
}

// ---- every frame ----

void TouchCtrl::OnStep() {
    if (!ready1 || !ready2) return;
    FadeMarker();
    if (helpCount_ > 0) --helpCount_;
    // showMarker2 is public and can be changed from outside, so it is compared with the previous
    // frame's value.
    if (std::exchange(prevShowMarker2_, showMarker2) != showMarker2) checkMarker();
    if (helpActive_ && !(helpCount_ > 0 && touchEnable && isPausing())) {
        if (help_) help_->Host()->SetActive(false);
        helpActive_ = false;
    }
    if (touchEnable && isPausing() && cam_) Control();
    if (cam_ && angle_) angle_->text = Format("fov={0}", int(cam_->fieldOfView));
    if (logText_) logText_->text = Format("Log={0}", logRPtr_);
}

void TouchCtrl::Control() {
    // Filled on first use, when there is a camera to read. Each place holds a real view, so an
    // arrow can't load one with a fov of 0.
    if (logLength > 0 && log_.empty()) log_.assign(size_t(logLength), Pose());
    const bool hasFingers = std::ranges::any_of(Touches::All(), [](const Touch& touch) { return !touch.isMouse; });
    // After the last finger is lifted, touches are read once more. That sets prevNTouch_ and the
    // kind to 0, so the jump to the mouse's position moves nothing.
    const Gesture gesture = hasFingers || prevNTouch_ > 0 ? ReadTouches() : ReadMouse();
    StepThroughLog();
    if (gesture.wheel != 0) cam_->fieldOfView = std::clamp(cam_->fieldOfView + gesture.wheel, 2.0f, 179.0f);
    const Vector2 delta = nowPosi_ - prevPosi_;
    // The kind must match the previous frame's. If a second finger lands at (300, 100) beside one
    // at (100, 100), nowPosi_ jumps to the midpoint (200, 100), and those 100 pixels are no drag.
    if (gesture.moves && (delta != Vector2() || gesture.zoom != 0) && gesture.kind == prevPosiType_) {
        if (gesture.rotates) Turn(delta);
        else if (gesture.dollies || gesture.pans || gesture.zoom != 0) Shift(gesture, delta);
    }
    if (gesture.marks) setMarkerActive(true, 0.5f);
    prevPosi_ = nowPosi_;
    prevPosiType_ = gesture.kind;
}

bool TouchCtrl::IsUsable(Vector2 point) const {
    return screenRect_.Contains(point) && std::ranges::none_of(uiRects_, [&](const Rect& masked) { return masked.Contains(point); });
}

auto TouchCtrl::ReadTouches() -> Gesture {
    const auto touches = Touches::All();
    const int count = int(touches.size());
    Gesture gesture;
    gesture.marks = count > 0;
    gesture.kind = 0;
    if (count == 1) {
        dist0_ = 0;
        nowPosi_ = touches[0].position;
        Show(xyPosi_, Whole(nowPosi_));
        // Judged only when the single finger appears. A drag that begins on a free place may pass
        // over a mask, and one that begins on a mask stays without effect.
        if (prevNTouch_ != 1) rectOK_ = IsUsable(nowPosi_);
        if (rectOK_ && !IsControlSelected()) {
            gesture.rotates = touches[0].taps <= 1;
            // A double tap puts the point ahead of the camera again. As neither rotates nor pans
            // is set, Control moves nothing.
            if (!gesture.rotates) ResetOrgPosi();
            gesture.moves = true;
            gesture.kind = 1;
        }
    } else {
        rectOK_ = true;
        if (count == 2) {
            nowPosi_ = (touches[0].position + touches[1].position) * 0.5f;
            Show(xyPosi_, Whole(touches[0].position));
            const float distance = Maths::Distance(touches[0].position, touches[1].position);
            // dist0_ is 0 while no pinch is under way, so the first frame only notes the distance.
            // If it then grows from 200 to 210 pixels, zoom is 0.2.
            if (dist0_ <= 0) dist0_ = distance;
            else gesture.zoom = (distance - prevDist_) * 0.02f;
            prevDist_ = distance;
            gesture.pans = gesture.moves = true;
            gesture.kind = 2;
        } else dist0_ = 0;
    }
    prevNTouch_ = count;
    return gesture;
}

auto TouchCtrl::ReadMouse() -> Gesture {
    const bool isOnControl = IsControlSelected();
    // One bit for each button: left and middle together give 1 + 4 = 5.
    const int old = std::exchange(mouseBtnCode_, Touches::IsHeld(0) + 2 * Touches::IsHeld(1) + 4 * Touches::IsHeld(2));
    nowPosi_ = Touches::Hover().value_or(Touches::Position());
    Show(xyPosi_, Whole(nowPosi_));
    Gesture gesture;
    gesture.rotates = Touches::IsHeld(0);
    gesture.dollies = Touches::IsHeld(1);
    gesture.pans = Touches::IsHeld(2);
    gesture.marks = old > 0 && !isOnControl;
    if (isOnControl || !IsUsable(nowPosi_)) return gesture;
    // In the frame in which a button goes down or up the code differs, and the way the pointer
    // came before the press is not taken as a drag.
    gesture.moves = old == mouseBtnCode_;
    gesture.wheel = Touches::Wheel() * -5;
    gesture.marks |= gesture.wheel != 0;
    return gesture;
}

void TouchCtrl::Turn(Vector2 delta) {
    // A drag across the whole width is half a turn: on 1920 pixels, 96 give 9 degrees. The
    // vertical part uses the same scale.
    const Vector2 degrees = delta * (180 / Screen::Width());
    TakeNewest();
    // Position and rotation get the same turn around orgPosi_, so the point keeps its distance and
    // its place in the picture.
    const auto around = [&](float angle, Vector3 axis) {
        const Quaternion turn = Maths::AngleAxis(angle, axis);
        camTra_->place.SetPosition(orgPosi_ + turn * (camTra_->place.Position() - orgPosi_));
        camTra_->place.SetRotation(turn * camTra_->place.Rotation());
    };
    around(degrees.x, yAxis_);
    // Right() is read after the first turn, so the tilt follows the camera's new sideways axis.
    around(-degrees.y, camTra_->place.Right());
    WriteLog();
}

void TouchCtrl::Shift(const Gesture& gesture, Vector2 delta) {
    // In the camera's own axes. A right-button drag of (30, -20) gives 0.02 * 50 = 1 unit along z,
    // and a pan of 200 pixels gives 1 unit against the drag.
    const Vector3 offset = gesture.dollies ? Vector3(0, 0, 0.02f * (delta.x - delta.y)) : Vector3(-0.005f * delta.x, -0.005f * delta.y, gesture.zoom);
    TakeNewest();
    const Vector3 eye = camTra_->place.Position(), move = camTra_->place.PointToWorld(offset) - eye;
    // The camera makes the whole move even when the box holds the point back.
    if (!fixOrgPosi_) SetOrgPosi(KeepInBox(eye, orgPosi_ + move, orgMin, orgMax));
    camTra_->place.SetPosition(eye + move);
    WriteLog();
}

// ---- the point, and its marker ----

Vector3 TouchCtrl::KeepInBox(Vector3 eye, Vector3 point, Vector3 min, Vector3 max) {
    // Shortens the whole line from the eye, so the point stays in the same direction. With the eye
    // at 0, a point at (16, 4, 0) and a greatest x of 12, the factor is 12 / 16 and the point
    // becomes (12, 3, 0).
    for (const auto axis : Axes) {
        // Equal coordinates would divide by zero, and shortening the line could not change them.
        if (point.*axis == eye.*axis) continue;
        const float kept = std::clamp(point.*axis, min.*axis, max.*axis);
        if (kept != point.*axis) point = eye + (point - eye) * Maths::Clamp01((kept - eye.*axis) / (point.*axis - eye.*axis));
    }
    return point;
}

void TouchCtrl::SetOrgPosi(Vector3 point) {
    orgPosi_ = point;
    if (marker_) marker_->place.SetPosition(point);
}

void TouchCtrl::ResetOrgPosi() {
    if (fixedObjTra_) return SetOrgPosi(fixedObjTra_->place.Position());
    const Placement& eye = camTra_->place;
    Vector3 ahead = eye.Position() + eye.Forward() * Maths::Distance(eye.Position(), orgPosiDefault);
    // Clamps each axis by itself, unlike KeepInBox, so near the edge of the box the point may lie
    // beside the line of sight.
    for (const auto axis : Axes) ahead.*axis = std::clamp(ahead.*axis, orgMin.*axis, orgMax.*axis);
    SetOrgPosi(ahead);
}

void TouchCtrl::checkMarker() {
    if (!marker_ && markerBlueprint) {
        marker_ = Clone(markerBlueprint.Get(), Host());
        marker_->SetName("TouchCtrlMarker");
        marker_->place.SetLocalPosition({});
        marker_->place.SetLocalRotation({});
        marker_->place.SetLocalScale({1, 1, 1});
        marker_->SetActive(false);
        if (auto* shape = marker_->GetBelow<Shape>()) markerMat_ = shape->OwnMaterial();
        // Moves the new marker from its parent's origin to the point. This reads camTra_, so a
        // camera must have been set.
        ResetOrgPosi();
    }
    const bool shows = touchEnable && isPausing();
    setMarkerActive(shows, shows ? 2 : 0);
}

void TouchCtrl::setMarkerActive(bool active, float sec) {
    if (!marker_ || (active && !(showMarker && showMarker2))) return;
    // A shorter request doesn't cut a longer one: at 60 frames per second 0.5 seconds are 30
    // ticks, but 90 remaining ticks stay 90.
    if (active && sec > 0) markerTicks_ = std::max(int(float(Application::TargetFrameRate()) * sec), markerTicks_);
    marker_->SetActive(active);
}

void TouchCtrl::FadeMarker() {
    if (!marker_ || markerTicks_ <= 0) return;
    static const NameId clarity("_Clarity");
    // Fades during the last quarter of a second: at 60 frames per second 15 ticks still give 1,
    // and 6 give 0.4.
    if (--markerTicks_ < 1) marker_->SetActive(false);
    else if (markerMat_) markerMat_->SetFloat(clarity, Maths::Clamp01(4 * float(markerTicks_) / float(Application::TargetFrameRate())));
}

// Takes the list by value, because the routine goes on after its caller has returned.
Routine TouchCtrl::addMask(std::vector<Ref<SceneObject>> tras) {
    co_await Until([this] { return ready1; });
    std::string names;
    for (const Ref<SceneObject>& part : tras) {
        const Vector3 at = part->place.Position();
        // Takes the part's world position as screen pixels and applies no scale.
        const Rect local = part->place.Rect()->Local(), masked{at.x + local.x, at.y + local.y, local.width, local.height};
        names += Format("{0} ({1}, {2}, {3}, {4})\n", part->Name(), masked.x, masked.y, masked.width, masked.height);
        uiRects_.push_back(masked);
    }
    if (!rectPosi_) co_return;
    rectPosi_->text = names;
    co_await Seconds(20);
    if (rectPosi_) rectPosi_->Host()->SetActive(false);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::DebugCamLog, FIELDS(fov, wposi, wrot))
DESCRIBE(Ovra::Live::TouchCtrl, FIELDS(selfBoot, logLength, showMarker, markerBlueprint, orgPosiDefault, homePosi, homeEuler, orgMin, orgMax))
