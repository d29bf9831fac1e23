/*
 * Halts the sounds, player, game manager and camera of a live, and lets TouchCtrl have the camera
 * meanwhile. Pause saves the state that Resume puts back, so the two must alternate; onPause
 * ensures this by calling them only when pausing changes.
 */
#include "debug/PauseBtn.h"

#include "debug/TouchCtrl.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "engine/toolkit/Toggle.h"
#include "live/core/MainLoop.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/UtilPelkin.h"
#include "sound/SoundManager.h"

namespace Ovra::Live {

void PauseBtn::OnWake() {
    pauseBtn = this;
    pausing = false;
}

void PauseBtn::OnStart() {
    if (Host()->Parent()) helpTglObj_ = Host()->Parent()->Find("HelpTgl");
    if (helpTglObj_) helpTglObj_->SetActive(true);
}

void PauseBtn::OnDestroyed() {
    // The time scale belongs to the whole game, so it must not stay at 0 when the button goes
    // during a pause.
    FrameTime::SetScale(1);
    pauseBtn = nullptr;
    pausing = false;
}

void PauseBtn::onPause(bool on, bool timeCtrl) {
    if (Scenes::FindObject("Loading")) return Host()->Get<Toggle>()->SetOn(false);  // the live hasn't begun
    if (!mgr_) mgr_ = RhythmGameMgr::instance;
    if (std::exchange(pausing, on) != on) on ? Pause() : Resume();
    // Set even if pausing stays the same, so a second call can still stop or release the time.
    FrameTime::SetScale(timeCtrl && pausing ? 0 : 1);
}

void PauseBtn::Pause() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->pauseAll();
    if (MainLoop::player) MainLoop::player->Pause();
    if (mgr_) {
        mgr_->OnPause();
        mgr_->SetEnabled(false);
    }
    camCtrl_ = CameraCtrl::camCtrl;
    if (camCtrl_) {
        // Kept because updateCam may already be false, and Resume must not turn it on then.
        updateCamBackup_ = std::exchange(camCtrl_->updateCam, false);
        curCamTra_ = camCtrl_->curCam() ? camCtrl_->curCam()->Host() : nullptr;
    }
    anim_ = nullptr;
    if (curCamTra_) {
        camRot_ = curCamTra_->place.LocalRotation();
        StateController* mover = curCamTra_->GetAbove<StateController>();
        // Only a mover that was running is remembered, so Resume leaves a disabled one off.
        if (mover && mover->IsEnabled()) {
            mover->SetEnabled(false);
            anim_ = mover;
        }
        if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->SetCamTra(curCamTra_, false, nullptr);
    }
    if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->showMarker2 = true;
}

void PauseBtn::Resume() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->resumeAll();
    if (MainLoop::player) MainLoop::player->Resume();
    if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->showMarker2 = false;
    if (curCamTra_) {
        // The saved rotation goes on after the reset, and both come before the animation and
        // CameraCtrl take over again.
        UtilPelkin::resetTransform(curCamTra_);
        curCamTra_->place.SetLocalRotation(camRot_);
    }
    if (anim_) anim_->SetEnabled(true);
    if (camCtrl_) camCtrl_->updateCam = updateCamBackup_;
    if (mgr_) {
        mgr_->SetEnabled(true);
        mgr_->OnResume();
    }
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::PauseBtn, HANDLERS(onPauseToggle))
