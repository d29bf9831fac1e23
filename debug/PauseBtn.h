// Pauses a live for developers, who can then move its camera with TouchCtrl.
#pragma once
#include "engine/core/SceneObject.h"

class StateController;

namespace Ovra::Live {

class CameraCtrl;
class RhythmGameMgr;

class PauseBtn : public SceneBehaviour {
    COMPONENT(PauseBtn, SceneBehaviour)
public:
    static inline Ref<PauseBtn> pauseBtn;
    static inline bool pausing = false;

    void onPauseToggle(bool on) { onPause(on, true); }
    void onPause(bool on, bool timeCtrl);  // timeCtrl: the time of the whole game stops, too

    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void Pause();
    void Resume();

    Ref<RhythmGameMgr> mgr_;
    Ref<CameraCtrl> camCtrl_;
    bool updateCamBackup_ = false;
    Ref<SceneObject> curCamTra_, helpTglObj_;
    Quaternion camRot_;
    Ref<StateController> anim_;  // what moved the camera before the pause
};

}  // namespace Ovra::Live
