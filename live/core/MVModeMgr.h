// Takes the rhythm game's place when a song is only watched: shows its title and lyrics, and offers a pause.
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

    void eventDown();  // the player touches the screen or presses the back key

    void OnWake() override { instance = this; }

    // ---- called by the main loop ----

    Routine LoadData(const AssetBundleDownloader& downloader) override;
    bool IsReady() override { return state_ > State::Init; }
    void MainUpdate() override;
    void OnPlayStart() override;
    using LiveGame::OnPause;
    void OnPause() override;
    void OnResume() override;
    bool IsNeedPreResumeCount() override { return false; }
    void OnRetire() override;

    // ---- called by the clock ----

    void OnReset(NoteMgr& noteMgr) override;
    void OnUpdate(double curTime) override;
    void OnScenarioEvent(const EventScenarioData& ev) override;

private:
    void OnDialogResult(DialogResult result);
    void ShowLyric(std::string text);
    void Go(State next);

    State state_ = State::Init, stateBackup_ = State::Running;
    float timer_ = 0, unscaledTimer_ = 0;  // seconds since state_ changed: timer_ in game time, unscaledTimer_ in real time
    double endTime_ = 0;                   // time of the song at which the MV ends if the direction has no event for that
    std::vector<Text*> lyrics_;            // the last one covers the others, which form its outline
    TitlePanel title_;
    Fader fader_;
    std::unique_ptr<PausePopup> pausePopup_;
};

}  // namespace Ovra::Live
