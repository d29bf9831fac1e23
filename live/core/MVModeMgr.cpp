/*
 * Runs a song that is only watched. LoadData leaves the screen black and sets Running, OnPlayStart
 * fades the picture in, and events of the scenario show title and lyrics. The end comes from a
 * FINE_START event or from endTime_, and MainUpdate then steps through wait, fade and black before
 * it leaves the scene. Pausing and retiring go through MainLoop, which calls back OnPause,
 * OnResume or OnRetire.
 */
#include "live/core/MVModeMgr.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/EventScenarioData.h"
#include "live/hud/PausePopup.h"

namespace Ovra::Live {

namespace {
constexpr float StayAfterSong = 3, BlackSeconds = 3, RetireSeconds = 0.4f;
constexpr double AfterLastNote = 5;

MainLoop& Root() { return *MainLoop::instance; }
}  // namespace

MVModeMgr::MVModeMgr() = default;
MVModeMgr::~MVModeMgr() = default;

// ---- loading ----

Routine MVModeMgr::LoadData(const AssetBundleDownloader& downloader) {
    title_.Initialize(*Host()->Find("TitlePanel"));
    title_.Hide(true);
    const auto [first, second] = LoadTitle(downloader);
    title_.SetTitle(first, second);
    lyrics_ = Host()->Find("LyricsText")->GetAllBelow<Text>();
    ShowLyric("");
    fader_.Initialize(*Host()->Find("Fader"));
    fader_.Fade(true, 0);
    // From here on IsReady returns true, and MainLoop may start the song.
    Go(State::Running);
    co_return;
}

// ---- every frame ----

void MVModeMgr::Go(State next) {
    state_ = next;
    // The waits in MainUpdate measure from here, so each change of state must go through this
    // method.
    timer_ = unscaledTimer_ = 0;
}

void MVModeMgr::MainUpdate() {
    timer_ += FrameTime::Delta();
    unscaledTimer_ += FrameTime::UnscaledDelta();
    const auto touches = Touches::All();
    const bool isTouched = std::ranges::any_of(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
    // The back key counts only in Running, while a new touch is passed on in every state and
    // eventDown sorts it out.
    if (isTouched || (state_ == State::Running && GeneralUtility::IsPressBackKey())) eventDown();
    switch (state_) {
        case State::EndStart: Go(State::EndUIFade); break;
        case State::EndUIFade:
            if (timer_ < StayAfterSong) break;
            fader_.Fade(true, 1);
            Go(State::End);
            break;
        case State::End:
            if (timer_ < BlackSeconds) break;
            Go(State::EndWait);
            LeaveScene(false);
            break;
        case State::Retire:
            // Retiring usually starts from a pause, in which game time stands still; timer_
            // wouldn't advance.
            if (unscaledTimer_ <= RetireSeconds) break;
            Go(State::EndWait);
            LeaveScene(true);
            break;
        default: break;
    }
    fader_.Update();
    title_.Update();
}

void MVModeMgr::OnPlayStart() { fader_.Fade(false, 0.4f); }

void MVModeMgr::OnReset(NoteMgr& noteMgr) {
    const EventNoteData* last = noteMgr.GetLastNote();
    // A song of 90 s with its last note at 88 s ends at 93 s. Without notes the song's length
    // alone counts.
    endTime_ = std::max(MainLoop::player->GetLength(), last ? last->absTime + AfterLastNote : 0);
}

void MVModeMgr::OnUpdate(double curTime) {
    if (state_ == State::Running && curTime >= endTime_) Go(State::EndStart);
}

void MVModeMgr::OnScenarioEvent(const EventScenarioData& ev) {
    switch (ev.type) {
        case EventScenarioData::TITLE_IN:
            if (!param_->MVTitleOFF) title_.Show();
            break;
        case EventScenarioData::TITLE_LEAVE: title_.Hide(false); break;
        case EventScenarioData::LYRIC_IN:
            if (!param_->MVLyricOFF) ShowLyric(ev.str);
            break;
        case EventScenarioData::LYRIC_LEAVE: ShowLyric(""); break;
        case EventScenarioData::FINE_START: Go(State::EndStart); break;
        default: break;
    }
}

void MVModeMgr::ShowLyric(std::string text) {
    if (param_->screenMode == ScreenMode::Landscape) std::erase(text, '\n');  // in landscape, lyrics are shown on one line
    // The outline consists of copies of the text, so all of them must change together.
    for (Text* copy : lyrics_) copy->text = text;
}

// ---- pause ----

void MVModeMgr::eventDown() {
    if (state_ == State::Running) Root().OnPressPauseButton();
    else if (state_ == State::Pause && pausePopup_) pausePopup_->OnShowButtonClicked();
}

void MVModeMgr::OnPause() {
    // A second call during a pause must not store Pause itself, or OnResume would never leave it.
    if (state_ != State::Pause) stateBackup_ = state_;
    Go(State::Pause);
    const auto callback = [this](DialogResult result) { OnDialogResult(result); };
    if (param_->playMode != PlayMode::Normal && param_->playMode != PlayMode::Rehearsal) SkipPopup::Create(callback, SkipPopup::Type::Video);
    else if (!pausePopup_ || pausePopup_->IsClosing())
        pausePopup_ = std::make_unique<PausePopup>(PausePopup::Song{.name = songName_, .type = songType_, .video = param_->screenMode}, callback);
}

void MVModeMgr::OnResume() {
    // Also starts the timers anew: after a pause in EndUIFade the full 3 seconds are waited again.
    Go(stateBackup_);
    pausePopup_.reset();
}

void MVModeMgr::OnDialogResult(DialogResult result) {
    // The popup changes nothing here by itself; MainLoop has to act first, as it owns the player
    // and the time scale.
    if (result == DialogResult::Skip || result == DialogResult::Retire) Root().OnPressRetireButton();
    if (result == DialogResult::Resume) Root().OnPressPauseButton();
}

// ---- the end ----

void MVModeMgr::OnRetire() {
    pausePopup_.reset();
    fader_.Fade(true, RetireSeconds);
    Go(State::Retire);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::MVModeMgr)
