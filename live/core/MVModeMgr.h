// Takes the rhythm game's place when a song is only watched: shows its title and words, and offers a pause.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "live/core/LiveGame.h"
#include "live/hud/Fader.h"
#include "live/hud/TitlePanel.h"

class Text;

namespace Ovra::Live {

class PausePopup;

class MVModeMgr : public LiveGame {
    COMPONENT(MVModeMgr, LiveGame)
public:
    enum class State { Init, Running, Pause, EndStart, EndUIFade, End, EndWait, Retire };

    MVModeMgr();
    ~MVModeMgr() override;

    static inline Ref<MVModeMgr> instance;
    State state() const { return state_; }

    void eventDown();  // the player touches the screen

    void OnWake() override { instance = this; }

    // ---- the root of the scene ----

    Routine LoadData(const AssetBundleDownloader& downloader) override;
    bool IsReady() override { return state_ > State::Init; }
    void MainUpdate() override;
    void OnPlayStart() override;
    using LiveGame::OnPause;
    void OnPause() override;
    void OnResume() override;
    bool IsNeedPreResumeCount() override { return false; }
    void OnRetire() override;

    // ---- the clock ----

    void OnReset(NoteMgr& noteMgr) override;
    void OnUpdate(double curTime) override;
    void OnScenarioEvent(const EventScenarioData& ev) override;

private:
    void OnDialogResult(DialogResult result);
    void ShowLyric(std::string text);
    void Go(State next);

    State state_ = State::Init, stateBackup_ = State::Running;
    float timer_ = 0, unscaledTimer_ = 0;  // seconds in this state
    double endTime_ = 0;                   // where the direction doesn't tell the end
    std::vector<Text*> lyrics_;  // the last one lies on the others, which are its rim
    TitlePanel title_;
    Fader fader_;
    std::unique_ptr<PausePopup> pausePopup_;
};

}  // namespace Ovra::Live
