#include "debug/PauseBtn.h"

#include "debug/TouchCtrl.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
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
    if (Host()->Parent()) helpTglObj = Host()->Parent()->Find("HelpTgl");
    if (helpTglObj) helpTglObj->SetActive(true);
}

void PauseBtn::OnDestroyed() {
    FrameTime::SetScale(1);
    pauseBtn = nullptr;
    pausing = false;
}

void PauseBtn::onPause(bool on, bool timeCtrl) {
    if (!mgr) mgr = RhythmGameMgr::instance;
    if (std::exchange(pausing, on) != on) on ? Pause() : Resume();
    FrameTime::SetScale(timeCtrl && pausing ? 0 : 1);
}

void PauseBtn::Pause() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->pauseAll();
    if (MainLoop::player) MainLoop::player->Pause();
    if (mgr) {
        mgr->OnPause();
        mgr->SetEnabled(false);
    }
    camCtrl = CameraCtrl::camCtrl;
    if (camCtrl) {
        updateCamBkup = std::exchange(camCtrl->updateCam, false);
        curCamTra = camCtrl->curCam() ? camCtrl->curCam()->Host() : nullptr;
    }
    anim = nullptr;
    if (curCamTra) {
        camRot = curCamTra->place.LocalRotation();
        StateController* mover = curCamTra->GetAbove<StateController>();
        if (mover && mover->IsEnabled()) {
            mover->SetEnabled(false);
            anim = mover;
        }
        if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->SetCamTra(curCamTra, false, nullptr);
    }
    if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->showMarker2 = true;
}

void PauseBtn::Resume() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->resumeAll();
    if (MainLoop::player) MainLoop::player->Resume();
    if (TouchCtrl::touchCtrl) TouchCtrl::touchCtrl->showMarker2 = false;
    if (curCamTra) {
        UtilPelkin::resetTransform(curCamTra);
        curCamTra->place.SetLocalRotation(camRot);
    }
    if (anim) anim->SetEnabled(true);
    if (camCtrl) camCtrl->updateCam = updateCamBkup;
    if (mgr) {
        mgr->SetEnabled(true);
        mgr->OnResume();
    }
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::PauseBtn, HANDLERS(onPauseToggle))
