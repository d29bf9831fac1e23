/*
 * Works in two halves that meet in the camera's clip. The static half plays the clip: SetCameraRot
 * finds the controller and measures both clips, and until then CameraAnimUpdate does nothing. The
 * clip animates camCut and the markers, which OnLateStep reads in each frame. There, TakeCut
 * applies a new cut, Frame sets the heights, and the camera is aimed. CameraCtrl and the idols'
 * eyes come last, because they depend on the result.
 */
#include "live/direction/CamLookAt.h"

#include "chara/model/JointBodyHead.h"
#include "chara/runtime/EyeTracking.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "live/core/LiveParams.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/DanceTiming.h"
#include "live/direction/VisualManager3d.h"

DESCRIBE(Ovra::Live::CamLookAt, FIELDS(camCut, P_offsetY, M_offsetY))

namespace Ovra::Live {

namespace {

const NameId Normal("Normal"), Appeal("Appeal");

bool IsPortrait() { return LiveSettings::inst && LiveSettings::inst->live.CheckTate(); }

}  // namespace

void CamLookAt::OnWake() { inst = this; }

void CamLookAt::OnStart() {
    SceneObject* rig = Host()->Parent();
    if (rig) tgt_ = rig->Find("CamTgt"), tgtS_ = rig->Find("CamTgtS"), baseS_ = rig->Find("CamBaseS");
    camTra_ = Host()->Find("StageCamera2");
    if (camTra_) cam_ = camTra_->Get<Camera>();
    // No cut has this number, so the first frame applies its cut even if that is cut 0.
    lastCamCut = -1;
}

void CamLookAt::OnDestroyed() {
    // If another instance has taken over `inst`, the shared controller must stay.
    if (inst != this) return;
    inst = nullptr;
    anim_ = nullptr;
}

// ---- the camera's clips ----

void CamLookAt::PlayFrom(NameId state, double passes, bool showsAtOnce) {
    // Resets the speed, or the correction of an earlier drift would go on. `passes` counts clip
    // lengths: 90 seconds into a clip of 60 are 1.5. anim_ must be set.
    anim_->speed = animCurrentSpeed_ = 1;
    anim_->PlayAtPass(state, passes);
    if (showsAtOnce) anim_->Evaluate();
}

void CamLookAt::SetCameraRot() {
    SceneObject* rig = Scenes::FindObject("Cameras/MayaCamera");
    anim_ = rig ? rig->Get<StateController>() : nullptr;
    if (!anim_) return;
    const auto measure = [](NameId state) {
        PlayFrom(state, 0, true);
        return anim_->Current().length;
    };
    appealLength_ = measure(Appeal);
    // Normal is measured last, so that the song's clip is the one left playing.
    normalLength_ = measure(Normal);
    currentDanceLag_ = -1;
}

void CamLookAt::CameraAnimUpdate(bool appeal, int danceLag) {
    const SequencePlayer* player = MainLoop::player;
    if (!anim_ || !player) return;
    const ScenarioScrObj* scenario = player->scenarioMgr.sobj;
    double time = MainLoop::instance->IsInitOK() ? player->GetCurrentTime() : 0;
    // Compared before the appeal's start is subtracted, since steadyFrom is a time of the live.
    const bool isSteady = time >= steadyFrom;
    if (appeal && scenario && scenario->ap_st) time -= scenario->ap_st->absTime;
    const NameId state = appeal ? Appeal : Normal;
    const double length = appeal ? appealLength_ : normalLength_, passes = time / length;
    // The lag is stored before the early return below, so a lag that arrives there doesn't cause
    // another jump later.
    const bool hasNewLag = std::exchange(currentDanceLag_, danceLag) != danceLag;
    if (!isSteady || time <= 0 || !anim_->Current().Is(state)) return PlayFrom(state, passes, true);

    // A clip that plays on moves by this frame's length before it is shown. One that PlayFrom starts is shown where it starts.
    const auto drift = float((anim_->Current().Passes() - passes) * length) + FrameTime::Delta();
    if (hasNewLag || DanceTiming::NeedsJump(drift, FrameTime::Delta())) return PlayFrom(state, passes, false);
    // A positive drift means that the clip is ahead. Drifts too small for a jump are left to the
    // playing speed.
    anim_->speed = animCurrentSpeed_ = DanceTiming::SteadySpeed(drift, animCurrentSpeed_);
}

// ---- every frame ----

void CamLookAt::OnLateStep() {
    const bool isHeld = CameraCtrl::camCtrl && !CameraCtrl::camCtrl->updateCam;  // a developer moves the camera
    if (isHeld || !tgt_ || !anim_ || !MainLoop::player || !cam_) return;
    VisualManager3d* stage = VisualManager3d::instance;
    const bool isAppeal = stage && stage->IsOnSpecialAppealGorgeous();
    // camCut is a float that a clip animates, so only its whole part counts. The appeal has its
    // own list of cuts, so the same number means another cut when the appeal begins or ends.
    const bool isNewCut = int(camCut) != int(lastCamCut) || isAppeal != lastIsAppeal_;
    if (isNewCut) TakeCut(isAppeal);
    // Must follow TakeCut, which still needs the value of the previous frame to notice the change.
    lastIsAppeal_ = isAppeal;

    const Vector3 roll = baseS_->place.LocalEuler();
    camTra_->place.SetLocalEuler({roll.x, roll.y, roll.z - (IsPortrait() ? 90.0f : 0)});
    // Frame moves the target as well, so it must run before LookAt.
    Frame();
    Place().LookAt(tgt_->place.Position());
    cam_->fieldOfView = FieldOfView();
    if (stage && stage->camCtrl) stage->camCtrl->CameraUpdate();  // after TakeCut, which may move the dancer whom it follows
    // Comes after CameraUpdate, which chooses the current camera.
    if (isNewCut) TurnEyes();
}

void CamLookAt::TakeCut(bool isAppeal) {
    VisualManager3d* stage = VisualManager3d::instance;
    const ScenarioMgr& scenario = MainLoop::player->scenarioMgr;
    const auto& cuts = isAppeal ? scenario.cameraCutNoAP : scenario.cameraCutNo;
    if (IsPortrait() && !isAppeal && lastIsAppeal_ && stage && stage->camCtrl)
        stage->camCtrl->changeCameraByScript(0);  // after the appeal, the program's own camera is used again
    const int number = int(camCut);
    // A number without an entry leaves lastCamCut alone, so the cut is tried again in the next
    // frame while the two differ.
    if (!stage || number < 0 || size_t(number) >= cuts.size()) return;
    ApplyCut(cuts[size_t(number)], isAppeal);
    lastCamCut = camCut;
}

void CamLookAt::ApplyCut(const CameraCutData& cut, bool isAppeal) {
    VisualManager3d& stage = *VisualManager3d::instance;
    // A cut for idol 5 on a stage of 3 frames nobody. Frame relies on this limit when it uses
    // mode_ as an index.
    mode_ = cut.range->idol > stage.idolNum ? 0 : cut.range->idol;
    mode2_ = cut.range->on;
    trig_ = true;
    const bool isFree = MainLoop::instance->param().gameMode == GameMode::MVExtra;
    if (!isFree && (isAppeal || stage.screenMode == ScreenMode::Landscape) && stage.camCtrl && stage.camCtrl->isMayaCam())
        stage.camCtrl->SetCameraEffectByEvent(cut.range->param, CameraCtrl::evtCam, false);
    // A cut without a formation leaves the dancers as they stand.
    if (!cut.formation) return;
    // In portrait, the single idol keeps her place until the formation changes, or the appeal begins or ends.
    if (IsPortrait() && pformation_ && pformation_->param == cut.formation->param && isAppeal == lastIsAppeal_) return;
    stage.SetFormation(*cut.formation);
    pformation_ = cut.formation;
}

void CamLookAt::Frame() {
    const auto settings = LiveSettings::inst;
    const auto model = mode_ >= 1 && settings ? settings->live.idols[size_t(mode_ - 1)]->model : nullptr;
    if (!model) {
        // trig_ stays set here, so the height is still applied once the model exists.
        manualOffsetY_ = {};
    } else if (mode2_ != 0 || trig_) {
        const float offset = model->scale >= 1 ? P_offsetY : M_offsetY;
        const float raised = mode2_ == 0 || model->EyesY == 0 ? 1 : model->Eye->place.Position().y / model->EyesY;
        // With a scale of 1.1 and an offset of 1.3, the camera rises by 0.13; with 0.9, it sinks
        // by 0.13. If mode2_ is set and her eyes are at half of EyesY, only half of that is used.
        manualOffsetY_ = {0, (model->scale * offset - offset) * raised, 0};
        trig_ = false;
    }
    // Camera and target get the same shift, so the direction of view stays as the clip has it.
    Place().SetPosition(baseS_->place.Position() + manualOffsetY_);
    tgt_->place.SetPosition(tgtS_->place.Position() + manualOffsetY_);
}

// After a cut, idols who look at the camera turn their eyes to its new position at once.
void CamLookAt::TurnEyes() {
    const auto settings = LiveSettings::inst;
    for (int place = 0; settings && place < settings->live.Get_IdolCount(); ++place)
        if (const auto& model = settings->live.idols[size_t(place)]->model)
            if (EyeTracking* eyes = model->EyeTarget; eyes && eyes->GetType() == EyeTracking::eyedirtype::Camera) eyes->OnStep();
}

}  // namespace Ovra::Live
