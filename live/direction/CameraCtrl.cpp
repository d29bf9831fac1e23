/*
 * Runs the program's own camera, which follows an idol, and switches between it and the animated
 * one. cameraInfo is the shared state: events and trials change its mode, CameraUpdate works out
 * the position and the aim from the followed idol, and info2cam writes them to the scene objects.
 * ChooseCamera then finds the camera in use, for those who need its place. Begin must have filled
 * camList_ before a camera can be chosen. Sudden changes of view clear the smoothing histories.
 */
#include "live/direction/CameraCtrl.h"

#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "chara/runtime/EyeTracking.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/draw/Camera.h"
#include "live/core/LiveParams.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/CameraEffectParams.h"
#include "live/direction/EventScenarioData.h"
#include "live/direction/UtilPelkin.h"
#include "live/direction/VisualManager3d.h"
#include "live/stage/CyaGen.h"
#include "live/stage/DofLx.h"

DESCRIBE(Ovra::Live::CameraCtrl, FIELDS(pos, X_width, Z_offset, Z_scale, Y_offset))

namespace Ovra::Live {

namespace {

constexpr int ChecksOfEffects = 10;  // Begin checks at most this many times, once a frame, whether DofLx has started on all cameras

double SongTime() { return MainLoop::player ? MainLoop::player->GetCurrentTime() : 0; }

}  // namespace

// ---- start and end ----

void CameraCtrl::OnWake() {
    camCtrl = this;
    DofLx::initStatic();
    const Scene* scene = Scenes::Active();
    // Any scene with "tate" in its name, in upper or lower case, counts as portrait.
    isPortrait = scene && Strings::Lower(scene->Name()).find("tate") != std::string::npos;
    orgTra_ = Host()->Find("OrgObj");
    panTra_ = Host()->Find("PanObj");
    effectParams_ = Host()->Get<CameraEffectParams>();
    // Looks camCtrl up at each call instead of keeping a pointer, so it gives null when there is
    // no controller or no current camera.
    EyeTracking::liveCamera = []() -> SceneObject* {
        Camera* camera = camCtrl ? camCtrl->curCam() : nullptr;
        return camera ? camera->Host() : nullptr;
    };
}

Routine CameraCtrl::Begin() {
    const std::vector<SceneObject*> main = Scenes::FindByTag("MainCamera");
    for (SceneObject* object : main)
        if (object->IsBelow(Host())) stageCam_ = object->Get<Camera>();
    curIsMayaCam = true;
    // Put in first, and skipped in the loop below, so that it isn't listed twice. ChooseCamera
    // prefers the earlier camera when orders are equal.
    if (stageCam_) camList_.push_back(stageCam_);
    const DofLx* dof = stageCam_ ? stageCam_->Host()->Get<DofLx>() : nullptr;
    const BloomStencilWithDof* bloom = stageCam_ ? stageCam_->Host()->Get<BloomStencilWithDof>() : nullptr;
    const bool isUpright = LiveSettings::inst && LiveSettings::inst->live.CheckTate();
    for (Camera* camera : Host()->GetAllBelow<Camera>(Search::ActiveOnly)) {
        const std::string& name = camera->Host()->Name();
        // The live starts with the animated camera alone, and evtCam points to it, so that effects
        // of the first events reach the camera in use.
        camera->SetEnabled(name == "StageCamera2");
        if (camera->IsEnabled()) evtCam = camera;
        else if (name == "StageCamera") camera->Place().SetLocalEuler({0, 0, isUpright ? -90.0f : 0});
        // Cameras that draw into a target of their own are neither listed nor given the effects.
        if (stageCam_ == camera || camera->Target()) continue;
        camList_.push_back(camera);
        if (!dof || !bloom) continue;
        // The other cameras need the stage camera's effects too, or the picture would change with
        // each switch. The wait below compares the number of ready DofLx with the length of
        // camList_.
        UtilPelkin::copyComponent(*dof, *camera->Host());
        UtilPelkin::copyComponent(*bloom, *camera->Host());
    }
    backupInfo_ = cameraInfo;
    for (int checks = 1; DofLx::nReady != int(camList_.size()); ++checks) {
        // The tenth failed check gives up, after nine waits, and the starting effect is then not
        // set.
        if (checks == ChecksOfEffects) co_return;
        co_await NextFrame();
    }
    SetCameraEffectByEvent(2, nullptr, true);
}

void CameraCtrl::OnDestroyed() {
    if (camCtrl != this) return;
    camCtrl = nullptr;
    evtCam = nullptr;
    isPortrait = false;  // otherwise it would turn the flare in other scenes, too
    EyeTracking::liveCamera = nullptr;
}

// ---- called for events of the direction ----

void CameraCtrl::changeCameraByScript(int iCam_) {
    // 0 selects the program's own camera, other numbers the animated one. evtCam changes along
    // with it, so that later effects go to the camera in use. Without a stage, nothing changes.
    VisualManager3d* stage = VisualManager3d::instance;
    if (!stage) return;
    Camera* animated = stage->stageCam2 ? stage->stageCam2->Get<Camera>() : nullptr;
    curIsMayaCam = iCam_ != 0;
    evtCam = curIsMayaCam ? animated : stageCam_.Get();
    if (stageCam_) stageCam_->SetEnabled(!curIsMayaCam);
    if (animated) animated->SetEnabled(curIsMayaCam);
    // The histories still hold places from before the animated camera took over. Smoothing would
    // mix them into the new view.
    if (!curIsMayaCam) CamHistClear();
    DofLx::SetUseMayaCameraForExtraDepthCamera(curIsMayaCam);
    stage->SetMayaCameraToActive(curIsMayaCam);
}

void CameraCtrl::changeCameraParamByScript(const EventScenarioData& ev) {
    // The same number serves as the up mode and as the index into rangeTab, so it is checked
    // before both uses.
    if (ev.param < 0 || ev.param >= UpModes) return;
    cameraInfo.mode = LOOKAT_IDOL_UP;
    cameraInfo.upMode = CameraUpMode(ev.param);
    cameraInfo.idol_inx = cameraInfo.pidol_inx = ev.idol;
    CamHistClear();
    SetCameraEffectByEvent(rangeTab[size_t(ev.param)], evtCam, false);
}

void CameraCtrl::SetTateMode(int mode) {
    // Mode 0 is T_UP, and numbers outside the portrait modes go to the nearest one: -1 also gives
    // T_UP, but with distance 0 below. Turns are counted afresh from the present song time.
    cameraInfo.upMode = CameraUpMode(std::clamp(mode + int(T_UP), int(T_UP), int(T_UP2)));
    tateTurn_ = 0;
    tateStart_ = SongTime();
    SetCameraEffectByEvent(mode >= 0 && mode < int(tateDistances_.size()) ? tateDistances_[size_t(mode)] : 0, stageCam_, true);
}

void CameraCtrl::SetCameraEffectByEvent(int distance, Camera* cam, bool force) {
    // A distance outside the table sets no effect, but the histories are cleared all the same.
    if (effectParams_ && distance >= 0 && size_t(distance) < effectParams_->param.size())
        DofLx::SetCameraEffect(effectParams_->param[size_t(distance)], cam, force);
    CamHistClear();
}

void CameraCtrl::CamHistClear() {
    histories.position.Clear();
    histories.aim.Clear();
}

// ---- every frame ----

const BoneLib::JointBodyHead* CameraCtrl::Followed() const {
    // pidol_inx counts from 0. Null means that the place is out of range or the model isn't
    // complete, and the callers then keep the view they have.
    const auto settings = LiveSettings::inst;
    const int place = cameraInfo.pidol_inx;
    if (!settings || place < 0 || size_t(place) >= settings->live.idols.size()) return nullptr;
    const auto& model = settings->live.idols[size_t(place)]->model;
    return model && model->IsComplete() && model->body ? model.get() : nullptr;
}

void CameraCtrl::CameraUpdate() {
    // While time stands still, nothing moves, and the histories take in no repeated places.
    if (FrameTime::Delta() == 0) return;
    const bool isRunning = MainLoop::player && MainLoop::player->IsRunning();
    if (cameraInfo.mode == LOOKAT_IDOL_UP) {
        if (const auto* idol = Followed()) {
            float angle = 0;
            // TurnAround changes tateTurn_, so the old value is kept to notice a new turn. In
            // T_AUTO, a new turn can change the view, which must then jump rather than glide.
            const int before = tateTurn_;
            TurnAround(angle);
            if (cameraInfo.upMode == T_AUTO) {
                if (tateTurn_ != before) CamHistClear();
                FollowAutoMode();
            }
            const Vector3 place = PlaceIn(ModeIn(cameraInfo.upMode, tateTurn_), idol->Atama->place.Position(), angle);
            cameraInfo.position = CameraSmooth ? histories.position.Smooth(place) : place;
            cameraInfo.fieldOfView = 20;
        }
    }
    // Modes from LOOKAT_IDOL_FACE on follow an idol, so the order of the enum matters. Most follow
    // only while the song runs, but LOOKAT_IDOL_UP always does, since its position was also
    // updated above.
    if ((isRunning || cameraInfo.mode == LOOKAT_IDOL_UP) && cameraInfo.mode >= LOOKAT_IDOL_FACE)
        cameraInfo.lookat = GetCamTarget(cameraInfo, cameraInfo.lookat, false);
    if (updateCam) info2cam();
    if (!ChooseCamera() || !camTra_) return;
    if (curCam_ && GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->OrderSticks(*curCam_);

    const Vector3 position = camTra_->place.Position();
    const Quaternion rotation = camTra_->place.Rotation();
    // What follows is needed only after the camera has moved or turned. The sticks above are
    // ordered in each frame, because they move even if the camera doesn't.
    if (position == prevCamPosi_ && rotation == prevCamRot_) return;
    prevCamPosi_ = position;
    prevCamRot_ = rotation;
    if (CyaGen::cyagen) CyaGen::cyagen->update_afterCam(Maths::Normalize(camTra_->place.Forward()));
}

// One turn takes TurnSeconds. Turns are no longer counted after the song's finale has begun.
void CameraCtrl::TurnAround(float& angle) {
    // After 2.5 turns, `whole` is 2 and the angle is half a circle, about 3.14.
    const float turns = float(SongTime() - tateStart_) / TurnSeconds, whole = std::trunc(turns);
    angle = (turns - whole) * 6.2831855f;
    const ScenarioScrObj* scenario = MainLoop::player ? MainLoop::player->scenarioMgr.sobj.Get() : nullptr;
    // The angle goes on after the finale begins, so T_LOOP keeps moving while the number of turns
    // stays.
    if (!scenario || !scenario->fine_ev || SongTime() < scenario->fine_ev->absTime) tateTurn_ = int(whole);
}

void CameraCtrl::FollowAutoMode() {
    const int parity = tateTurn_ & 1;
    // The exchange makes the effect change once for each change of parity, not in each frame. Turn
    // 3 has parity 1, so tateDistances_ needs two entries.
    if (std::exchange(vmode_, parity) != parity) SetCameraEffectByEvent(tateDistances_[size_t(parity)], nullptr, false);
}

Vector3 CameraCtrl::PlaceIn(CameraUpMode mode, Vector3 head, float angle) const {
    switch (mode) {
        case CENTER: return head + Vector3(0, 0, 1.6f);
        case LEFT: return head + Vector3(-0.78f, 0.11f, 1.36f);
        case RIGHT: return head + Vector3(0.78f, 0.11f, 1.36f);
        case OVER: return head + Vector3(0, 0.25f, 1.6f);
        case WIDE: return head + Vector3(0, 0.25f, 6);
        case WIDE2: return head + Vector3(0, 0.75f, 15);
        case WIDE3: return head + Vector3(0, 3.25f, 40);
        case SIDE_LEFT: return head + Vector3(-0.78f, 0.11f, 0);
        case SIDE_RIGHT: return head + Vector3(0.78f, 0.11f, 0);
        case BACK: return head + Vector3(0, 0, -3);
        case T_UP: return head + pos;
        // The absolute value keeps the camera in front of her. At angle 0 it is X_width to one
        // side, after a quarter turn in the middle and farthest away, after half a turn on the
        // other side, and then it swings back the same way.
        case T_LOOP: return head + Vector3(X_width * std::cos(angle), Y_offset, Z_offset + std::abs(Z_scale * std::sin(angle)));
        // x is 0 instead of the head's, so the camera stays on the middle line when she steps
        // aside.
        case T_UP2: return {0, head.y - 0.27f, head.z + 2.44f};  // not lower: it would look up her skirt
        // T_AUTO ends up here too, so callers must first turn it into a real mode with ModeIn.
        default: return {};
    }
}

// In portrait, the camera aims below her face, so that notes don't cross it.
Vector3 CameraCtrl::AimIn(CameraUpMode mode) const {
    switch (mode) {
        case T_UP: return {0, -0.31f, 0};
        // Uses the same Y_offset as PlaceIn, so changing it lifts the camera and its aim together.
        case T_LOOP: return {0, Y_offset - 0.4f, 0};
        case T_UP2: return {0, -0.27f, 0};
        default: return {};
    }
}

Vector3 CameraCtrl::GetCamTarget(const CameraInfo& info, Vector3 lookAtV, bool first) {
    // `first` marks a new target: the aim starts there without gliding from the old one.
    if (first) histories.aim.Clear();
    Vector3 aim = lookAtV;
    if (const auto* idol = info.mode >= LOOKAT_IDOL_FACE ? Followed() : nullptr) {
        curTarget_ = info.mode == LOOKAT_IDOL_BUST ? idol->Mune2 : info.mode == LOOKAT_IDOL_YFIX ? idol->Base : idol->Atama;
        aim = curTarget_->place.Position();
        if (info.mode == LOOKAT_IDOL_UP) {
            // Portrait modes take the fixed height AtamaY, so the picture doesn't bob with her
            // head.
            if (info.upMode >= T_UP) aim.y = idol->AtamaY;
            aim += AimIn(ModeIn(info.upMode, tateTurn_));
        } else if (!first || info.mode == LOOKAT_IDOL_YFIX) {
            // The callers pass the last aim, so its height stays as it was when the target was
            // chosen, and only x and z follow her. LOOKAT_IDOL_YFIX keeps the given height even at
            // the start.
            aim.y = lookAtV.y;
        }
    }
    return CameraSmooth ? histories.aim.Smooth(aim) : aim;
}

void CameraCtrl::info2cam() {
    if (!orgTra_ || !panTra_) return;
    orgTra_->place.SetLocalPosition(cameraInfo.lookat);
    panTra_->place.SetLocalPosition(cameraInfo.position);
    // The position is set before this, because LookAt turns the object from where it stands.
    if (cameraInfo.mode == FREE) panTra_->place.SetEuler(cameraInfo.euler);
    else panTra_->place.LookAt(cameraInfo.lookat);
    if (FrameTime::Scale() > 0 && stageCam_) stageCam_->fieldOfView = cameraInfo.fieldOfView;
}

// False if there is no camera now, although there was one.
bool CameraCtrl::ChooseCamera() {
    Camera* chosen = nullptr;
    for (const Ref<Camera>& camera : camList_)
        if (camera && camera->IsRunning() && (!chosen || camera->order > chosen->order)) chosen = camera;
    // Also true if there was no camera before and there is none now, which is why CameraUpdate
    // checks camTra_ as well.
    if (chosen == curCam_.Get()) return true;
    // curCam_ keeps the last camera, so the gap between two cameras doesn't clear it.
    if (!chosen) return false;
    curCam_ = chosen;
    camTra_ = chosen->Host();
    MeshNR::camTra = camTra_;
    return true;
}

// ---- for trials ----

void CameraCtrl::ChangeMode(CameraMode mode) {
    cameraInfo.mode = mode;
    cameraInfo.lookat = GetCamTarget(cameraInfo, cameraInfo.lookat, true);
}

void CameraCtrl::ChangeTgtIdol(int idol) {
    cameraInfo.idol_inx = idol;
    if (cameraInfo.mode >= LOOKAT_IDOL_FACE) cameraInfo.lookat = GetCamTarget(cameraInfo, cameraInfo.lookat, true);
}

// Without a followed idol, tpos itself becomes the aim. In LOOKAT_IDOL_YFIX with one, only its
// height is used.
void CameraCtrl::ChangeTGT(Vector3 tpos) { cameraInfo.lookat = GetCamTarget(cameraInfo, tpos, true); }

void CameraCtrl::ChangePos(Vector3 pos, float distance) {
    cameraInfo.position = GetAdjustCameraPos(cameraInfo.mode, pos, cameraInfo.lookat, distance);
}

Vector3 CameraCtrl::GetAdjustCameraPos(CameraMode type, Vector3 pos, Vector3 tgt, float distance) {
    // Keeps the direction from the target but sets the distance: from (0, 0, 10), with the target
    // at the origin and distance 4, it gives (0, 0, 4). A distance of 0 leaves the position as it
    // is.
    return type != FREE && distance != 0 ? tgt + Maths::Normalize(pos - tgt) * distance : pos;
}

void CameraCtrl::com2info() {
    // The way back from info2cam: takes over places that were changed on the objects themselves.
    // Both objects must have been found in OnWake.
    cameraInfo.lookat = orgTra_->place.LocalPosition();
    cameraInfo.position = panTra_->place.LocalPosition();
    cameraInfo.euler = panTra_->place.LocalEuler();
}

SceneObject* CameraCtrl::GetActiveCameraObj() const {
    // Takes the first enabled camera of the list, whatever its order, so it can differ from the
    // one that ChooseCamera picks.
    for (const Ref<Camera>& camera : camList_)
        if (camera && camera->IsEnabled()) return camera->Host();
    return nullptr;
}

}  // namespace Ovra::Live
