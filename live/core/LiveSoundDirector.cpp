/*
 * Plays a live's sounds on two paths: songs, crowd and cues go through LiveSoundManager, while
 * touches go through the channels of AudioPlayer. Init reads the settings and mutes the touch
 * channels, and PostInit opens them. Seek starts the song, held if its time hasn't come; Job then
 * moves the clock once a frame and releases the song when the clock leaves its waiting state. Job
 * also clears the marks that limit repeated effects within a frame. End closes both paths, and the
 * destructor calls it as well.
 */
#include "live/core/LiveSoundDirector.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Files.h"
#include "frame/data/LocalData.h"
#include "live/core/LiveParams.h"
#include "live/core/MainLoop.h"
#include "live/core/NoteMgr.h"
#include "live/direction/EventScenarioData.h"
#include "live/direction/VisualManagerInterface.h"
#include "sound/AudioPlayer.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/LiveSoundManager.h"
#include "sound/SoundManager.h"
#include "sound/TavicInterruptWatcher.h"

namespace Ovra::Live {

namespace {

using Sonex::LiveSoundManager;
using Sonex::SoundManager;

constexpr std::string_view RhythmSheet = "se_rhythm", StageSheet = "se_result", LumethSheet = "se_lumeth";
constexpr std::string_view CrowdSheets[] = {"crowd_s_m_int", "crowd_m_m_int", "crowd_l_m_int"};  // by size of the stage
constexpr std::string_view Shouts[] = {"shout01", "shout02", "shout03"};
constexpr std::string_view HandWaves[] = {"otefuri_loop01", "otefuri_loop02", "otefuri_loop03"};

// Touch sounds by TouchKind and by the player's choice.
constexpr std::string_view TouchMedia[3][4] = {
    {AudioPlayer::Taps[0], AudioPlayer::Taps[1], AudioPlayer::Taps[2], AudioPlayer::Taps[3]},
    {"air_tap_v01_t02", "air_tap_v01_t02", "air_tap_v01_t02", "air_tap_v01_t02"},
    {"app_flick_v01_t04", "app_flick_v01_t04", "app_flick_v01_t04", "app_flick_v01_t04"},
};
constexpr int TouchChannels[] = {0, 3, 5};  // by TouchKind

// Also the floor for the category volumes of effects and touches. A setting under it silences
// through the isPlay flags, not through the volume.
constexpr float Inaudible = 0.1f;  // effects with a lower volume setting aren't played
constexpr int EvalMaskFrames = 5;

LiveSoundManager& Live() { return *SoundManager::Instance()->Live; }
// Cuts off instead of rounding: 0.85 gives 8, and 0.1 gives 1. Values outside 0 to 1 end at 0 or
// 10.
int Level(float volume) { return std::clamp(int(volume * 10), 0, 10); }

}  // namespace

Routine LiveSoundDirector::LoadCueSheet(SceneBehaviour& caller) {
    const auto sounds = SoundManager::Instance();
    co_await caller.StartRoutine(sounds->initialize());
    // Must come before the general sheets are added, or it would drop them again.
    sounds->UnloadCuesheetAll();
    co_await sounds->GeneralSoundLoader->LoadAndAddAll();
}

void LiveSoundDirector::Init(Asset<LiveSceneParameterData> param, const NoteMgr& noteMgr, std::function<void(bool)> onBGMStoppedByExt) {
    instance = this;
    isOpen_ = true;
    param_ = std::move(param);
    onBGMStoppedByExt_ = std::move(onBGMStoppedByExt);
    // Without a chart the offset is 0. The delay setting is in milliseconds and the clock works in
    // seconds.
    clock_.Init(noteMgr.nobj() ? noteMgr.nobj()->BGM_offset : 0, param_->soundDelay / 1000);

    const RhythmGameParameterData& game = param_->rhythmGameData;
    isPlayNormalSE_ = param_->seVolume >= Inaudible;
    // Touch sounds need both the switch and an audible volume; hold sounds and judgement sounds
    // depend on this flag too.
    isPlayTouchSE_ = game.touchSe && param_->tapVolume >= Inaudible;
    isPlayEvalSE_ = game.evalSe;

    const auto watcher = SoundManager::Instance()->TavicInterruptWatcher;
    // An interruption counts only while the music should be running. In a pause, or before the
    // song's first note of music, nothing is reported. The handlers hold this object, so End has
    // to clear them from the watcher.
    watcher->AddOnStopped([this] {
        if (clock_.state() == MusicClock::State::Playing && !isPaused_) onBGMStoppedByExt_(true);
    });
    watcher->AddOnResumed([this] { onBGMStoppedByExt_(false); });

    // The middle size serves for songs without a status and stages without a stored size, for
    // which GetInt returns -1. Larger sizes are cut to 2, the last index of CrowdSheets.
    stageSize_ = 1;
    if (const Connection::SongStatus* song = SongUtility::GetStatus(param_->songId))
        if (const int size = LocalData::Instance()->GetInt(Format("stage_size_{0}", song->stage_id), -1); size >= 0) stageSize_ = std::min(size, 2);

    LiveSoundManager::UpdateLiveBgmCategoryVolume(Level(param_->bgmVolume));
    // At setting 0 the category still gets level 1; isPlayNormalSE_ is what keeps the effects
    // silent then.
    LiveSoundManager::UpdateLiveSECategoryVolume(Level(std::max(param_->seVolume, Inaudible)));
    LiveSoundManager::UpdateLiveTAPCategoryVolume(Level(TapVolume()));
    AudioPlayer::init(Files::PersistentFolder());
    // A stored 7 becomes 3 and a stored -1 becomes 0, so the index below stays inside TouchMedia.
    const int choice = std::clamp(int(game.seType), 0, int(std::size(TouchMedia[Tap])) - 1);  // stored settings may hold anything
    for (int kind = Tap; kind <= Flick; ++kind) {
        AudioPlayer::setSEMedia(kind, TouchMedia[kind][choice], true);
        AudioPlayer::setSE(TouchChannels[kind], kind);
        // Muted until PostInit.
        AudioPlayer::setMuteSE(TouchChannels[kind], true);
        AudioPlayer::setSEVolume(TouchChannels[kind], Inaudible);
        // One start and stop while the channel is muted, so this trial isn't heard and the channel
        // has run once before the first touch.
        AudioPlayer::playSE(TouchChannels[kind]);
        AudioPlayer::stopSE(TouchChannels[kind]);
    }
}

// Never below Inaudible. For a lower setting isPlayTouchSE_ is false, so the raised value isn't
// heard as a touch.
float LiveSoundDirector::TapVolume() const { return std::max(param_->tapVolume, Inaudible); }

// Needs Init first, which assigns the media to the channels and stores the settings that TapVolume
// reads.
void LiveSoundDirector::PostInit() {
    for (const int channel : TouchChannels) {
        AudioPlayer::setMuteSE(channel, false);
        AudioPlayer::setSEVolume(channel, TapVolume());
    }
}

void LiveSoundDirector::End() {
    // Makes a second call harmless, and also the destructor's call when Init was never reached.
    if (!std::exchange(isOpen_, false)) return;
    // A later live may already have put itself here; its pointer must stay.
    if (instance == this) instance = nullptr;
    // The sound manager can be gone by now when the program shuts down, but the touch channels are
    // closed in either case.
    if (const auto sounds = SoundManager::Instance()) {
        sounds->TavicInterruptWatcher->Clear();
        Live().StopAll();  // must come before ResumeAll, which lets paused sounds continue
        Live().ResumeAll();
    }
    for (const int channel : TouchChannels) AudioPlayer::closeSE(channel);
    AudioPlayer::dispose();
}

// ---- the song ----

double LiveSoundDirector::Job(double masterTime) {
    // Cleared before the check for a pause, so the marks are fresh in every frame, paused or not.
    // The mask for judgement sounds counts down in a pause as well.
    hasTouchSounded_ = {};
    hasSkillSounded_ = false;
    if (evalSeMaskTime_ > 0) --evalSeMaskTime_;
    if (isPaused_) return masterTime;

    const bool wasWaiting = clock_.state() == MusicClock::State::WaitPlayTiming;
    // The music is at the front of the list and is the track that the clock follows. Before the
    // first Seek the list is empty, and a default Playback stands in.
    const Playback music = playbacks_.empty() ? Playback() : playbacks_.front();
    const double time = clock_.Job(masterTime, {music.GetStatus() == Playback::Status::Playing, music.PositionSeconds()});
    // Seek has left the tracks loaded but held. They are released together, once, in the frame in
    // which the clock starts to play.
    if (wasWaiting && clock_.state() == MusicClock::State::Playing) PauseSong(false);
    return time;
}

bool LiveSoundDirector::IsBgmPlaying() const {
    return clock_.state() == MusicClock::State::Playing && !isPaused_ && !playbacks_.empty() &&
           playbacks_.front().GetStatus() == Playback::Status::Playing;
}

// Compares magnitudes but keeps the sign. With the music at 1000 ms and voices at 1010 and 985,
// the differences are 10 and -15, and the result is -15. Without voices it is 0.
int LiveSoundDirector::GetMaxDiffSongAndBGM() const {
    const auto position = [](const Playback& playback) { return int(playback.PositionSeconds() * 1000); };
    int most = 0;
    for (size_t i = 1; i < playbacks_.size(); ++i) {
        const int difference = position(playbacks_[i]) - position(playbacks_[0]);
        if (std::abs(difference) > std::abs(most)) most = difference;
    }
    return most;
}

void LiveSoundDirector::Seek(double sec) {
    // The clock has to jump first, because its new state decides where the song starts and whether
    // it is held.
    clock_.JumpTo(sec);
    const bool isBefore = clock_.state() == MusicClock::State::WaitPlayTiming;
    // With the music starting at 2 s, a jump to 5 s starts the tracks at 3000 ms. A jump to before
    // the start loads them at 0, and PauseSong then holds them until Job lets them go.
    StartSong(isBefore ? 0 : int((sec - clock_.StartTime()) * 1000));
    PauseSong(isBefore || isPaused_);
    if (!isBefore) startCrowd_.Stop();  // the shout that ends it may have been passed over
}

// Replaces all tracks. The music must stay the first entry of playbacks_, since Job and
// GetMaxDiffSongAndBGM measure against it. Positions without a voice are skipped, so an index in
// the list doesn't tell the singer's position.
void LiveSoundDirector::StartSong(int startTime) {
    const LiveParams& names = LiveSettings::inst->live;
    LiveSoundManager& sounds = Live();
    sounds.StopSongSoundSource();
    playbacks_.assign(1, sounds.PlayBack(LiveSoundManager::BGM, names.Get_cueSheetName(-1), names.Get_musicName(), startTime, false, true));
    const bool hasSingers = names.Get_MusicType() == LiveParams::SongType::ALL5_5D5V;
    // One voice at most is heard in portrait, so the volume is set for 1 singer instead of 5.
    const bool isSolo = !hasSingers || param_->screenMode == ScreenMode::Portrait;
    sounds.UpdateParallelSongVolume(isSolo ? 1 : 5);
    if (!hasSingers) return;
    for (int pos = 0; pos < 5; ++pos) {
        const std::string voice = names.Get_singVoice(pos);
        if (voice.empty()) continue;
        const auto source = LiveSoundManager::SONG_SOUND_SOURCE(pos);
        playbacks_.push_back(sounds.PlaySong(source, voice, voice, startTime, false));
        // The other voices are started all the same and only muted, so they run along with the
        // music.
        sounds.MuteSong(source, isSolo && pos > 0);
    }
}

void LiveSoundDirector::PauseSong(bool pause) {
    for (Playback& playback : playbacks_) playback.Pause(pause);
}

void LiveSoundDirector::Pause() {
    isPaused_ = true;
    Live().PauseAll();
    Live().StopSE();
    Live().PauseSE(false);  // so that the pause itself can have sounds
    for (const int channel : TouchChannels) AudioPlayer::stopSE(channel);
}

void LiveSoundDirector::Resume() {
    isPaused_ = false;
    Live().ResumeAll();
    // ResumeAll also lets go of a song whose time hasn't come yet; it has to be held again for Job
    // to release.
    if (clock_.state() == MusicClock::State::WaitPlayTiming) PauseSong(true);
}

void LiveSoundDirector::Stop() {
    Live().StopBGM();
    for (const int channel : TouchChannels) AudioPlayer::stopSE(channel);
}

// ---- effects ----

void LiveSoundDirector::PlaySE(LiveSE se) {
    // The sounds of touches come first because they follow the tap setting alone. The remaining
    // ones pass the check of isPlayNormalSE_ below, so they still work with touch sounds off.
    switch (se) {
        case LiveSE::Tap:
        case LiveSE::HoldEnd: return PlayTouch(Tap);
        case LiveSE::AirTap: return PlayTouch(AirTap);
        case LiveSE::Flick: return PlayTouch(Flick);
        case LiveSE::HoldRub:
            if (isPlayTouchSE_) Live().PlayDirectSE(RhythmSheet, "app_hold_rub");
            return;
        default: break;
    }
    if (!isPlayNormalSE_) return;
    const auto play = [](std::string_view sheet, std::string_view cue) { Live().PlayDirectSE(sheet, cue); };
    switch (se) {
        case LiveSE::Bomb: return play(RhythmSheet, "app_bomb");
        case LiveSE::Special: return play(RhythmSheet, "app_special");
        case LiveSE::SpecialLoop:
            // The handle is kept because the loop runs until the APPEAL_END event stops it.
            specialLoop_ = Live().PlayBack(LiveSoundManager::SE_LIVE_HOLD, RhythmSheet, "app_special_loop", 0, false, false);
            return;
        case LiveSE::AppealStart: return PlayCrowd("appeal_start_shout");
        case LiveSE::Skill:
            // Several skills that start in the same frame give one sound; Job clears the mark.
            if (!std::exchange(hasSkillSounded_, true)) play(RhythmSheet, "app_skill");
            return;
        case LiveSE::Pause: return play(RhythmSheet, "pause");
        case LiveSE::RestartCount: return play(RhythmSheet, "restart_count");
        case LiveSE::FullCombo: return play(StageSheet, "fullcombo");
        case LiveSE::Clear: return play(StageSheet, "clear");
        case LiveSE::Failure: return play(StageSheet, "failure");
        case LiveSE::NumberUp: return play(StageSheet, "number_up");
        case LiveSE::GaugeUp: return play(StageSheet, "gauge_up");
        case LiveSE::FGus: return play(StageSheet, "stage_fx_fgus");
        case LiveSE::Cannon: return play(StageSheet, "stage_fx_cannon");
        default: return;
    }
}

void LiveSoundDirector::PlayTouch(TouchKind kind) {
    // Two taps in one frame make one sound, but a tap and a flick make two. With touch sounds off
    // the mark isn't set.
    if (isPlayTouchSE_ && !std::exchange(hasTouchSounded_[kind], true)) AudioPlayer::playSE(TouchChannels[kind]);
}

void LiveSoundDirector::PlayEvalSE(Evaluation eva) {
    // A judgement that is turned away here doesn't touch isComboContinue_, so what happens under
    // the mask isn't remembered.
    if (!isPlayEvalSE_ || !isPlayTouchSE_ || evalSeMaskTime_ > 0 || eva < Evaluation::MISS || eva > Evaluation::PERFECT) return;
    // After good, bad, bad only the first bad one goes on to play. The flag starts as false, so a
    // bad judgement at the very beginning is silent.
    const bool wasGood = std::exchange(isComboContinue_, eva >= Evaluation::GOOD);
    if (isComboContinue_ || !wasGood) return;
    constexpr std::string_view cues[] = {"app_miss", "app_slow", "app_fast"};
    // Uses the judgement as an index, which needs MISS to be 0 and no more than three judgements
    // below GOOD.
    Live().PlayDirectSE(RhythmSheet, cues[int(eva)]);
    evalSeMaskTime_ = EvalMaskFrames;
}

void LiveSoundDirector::PlayHoldSE(bool hold, bool isVariableHold) {
    // An empty handle means that no hold sounds. Repeated calls with the same value therefore do
    // nothing, and the handle must be emptied after Stop, or the next hold would stay silent.
    const bool isPlaying = holdSE_ != Playback();
    if (!isPlayTouchSE_ || hold == isPlaying) return;
    if (hold) {
        holdSE_ = Live().PlayBack(LiveSoundManager::SE_LIVE_HOLD, RhythmSheet, isVariableHold ? "app_hold_up" : "app_hold", 0, false, true);
    } else {
        holdSE_.Stop();
        holdSE_ = {};
    }
}

// MainLoop calls this before Init has stored the settings, so the volume comes as an argument and
// the category is set here.
void LiveSoundDirector::PlayStartCrowd(float volume, bool playBuzzer) {
    if (volume < Inaudible) return;
    LiveSoundManager::UpdateLiveSECategoryVolume(Level(volume));
    startCrowd_ = Live().PlayBack(LiveSoundManager::SE_LIVE_HOLD, CrowdSheets[stageSize_], "start_crowd_loop", 0, false, false);
    if (playBuzzer) buzzer_ = Live().PlayBack(LiveSoundManager::SE, LumethSheet, "buzzer_crowd_m", 0, false, false);
}

void LiveSoundDirector::PlayCrowd(std::string_view cue) {
    if (isPlayNormalSE_ && !IsRehearsal()) Live().PlayDirectSE(CrowdSheets[stageSize_], cue);
}

// ---- the song's direction ----

bool LiveSoundDirector::IsOnSpecialAppeal() const { return MainLoop::visualMgr && MainLoop::visualMgr->IsOnSpecialAppeal(); }

void LiveSoundDirector::OnScenarioEvent(const EventScenarioData& ev) {
    switch (ev.type) {
        case EventScenarioData::SHOUT_IN:
            // An event with a number outside the table plays no shout, yet still ends the opening
            // crowd.
            if (ev.param >= 0 && ev.param < int(std::size(Shouts))) PlayCrowd(Shouts[ev.param]);
            if (!IsRehearsal()) startCrowd_.Stop();
            break;
        case EventScenarioData::OTEFURI_IN:
            if (ev.param >= 0 && ev.param < int(std::size(HandWaves))) PlayCrowd(HandWaves[ev.param]);
            break;
        case EventScenarioData::APPEAL_POSE:
            if (!isPlayNormalSE_ || !IsOnSpecialAppeal()) break;
            Live().PlayDirectSE(RhythmSheet, "app_special_end");
            PlayCrowd("appeal_pose_shout");
            break;
        case EventScenarioData::APPEAL_END: specialLoop_.Stop(); break;
        case EventScenarioData::SONG_SWITCH:
            if (ev.mute) SwitchSingers(*ev.mute);
            break;
        default: break;
    }
}

// The flags come from the event's field mute, but true means that the singer at this position is
// heard.
void LiveSoundDirector::SwitchSingers(std::array<bool, 5> sings) {
    const LiveParams& names = LiveSettings::inst->live;
    if (param_->screenMode == ScreenMode::Portrait) {
        sings = {true};  // only the first singer is heard in portrait
    } else {
        // With nobody singing, the volume for the parallel tracks stays as it was. The exchange of
        // the twins below doesn't change the count.
        if (const auto count = std::ranges::count(sings, true)) Live().UpdateParallelSongVolume(int(count));
        // The first twin's track is a duet: while she sings without her sister, her sister's track is heard instead.
        if (names.hasTwinPair && sings[names.twinAInx] && !sings[names.twinBInx]) std::swap(sings[names.twinAInx], sings[names.twinBInx]);
    }
    for (int pos = 0; pos < 5; ++pos) Live().MuteSong(LiveSoundManager::SONG_SOUND_SOURCE(pos), !sings[pos]);
}

}  // namespace Ovra::Live
