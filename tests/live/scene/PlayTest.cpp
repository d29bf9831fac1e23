/*
 * Plays whole lives, from the loading scene to the view that follows them, and checks what a
 * player would notice: scores, pauses, sounds, dancers and cameras. LiveTrial::Fill writes the
 * shared parameters, so a test makes its own changes after it and before the scene is loaded. From
 * then on frames are run until a time or a state is reached, and popups are closed with Answer.
 * Values that are needed after a live was cut off must be copied before, because its objects
 * disappear with the scene.
 */
#include "catalog/SongUtility.h"
#include "chara/model/JointBodyHead.h"
#include "engine/audio/ManualDevice.h"
#include "engine/core/Clock.h"
#include "engine/data/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/UserSetting.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/MVModeMgr.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/VisualManagerInterface.h"
#include "live/hud/TimingAdjustResultContent.h"
#include "sound/LiveSoundManager.h"
#include "sound/SoundManager.h"
#include "tests/live/scene/LiveScene.h"
#include "tests/support/Allocations.h"

namespace Ovra::Live {

using State = RhythmGameMgr::State;

// The automatic player hits each note perfectly, so the number of perfect notes, the longest combo
// and the number of notes must agree.
TEST_F(LiveScene, APlayedSongEndsInItsResult) {
    AutoPlayer::Begin();
    Start();
    PlayTo(72);
    // After everything has happened once, frames no longer allocate memory.
    size_t most = 0;
    double before = Now();
    while (Now() < 95) {
        // Counts around the frame alone, so that nothing the test does between frames is included.
        // The song must also move on in each single frame, without standing still or jumping back.
        const size_t count = AllocationCount();
        Frames(1);
        most = std::max(most, AllocationCount() - count);
        EXPECT_GT(Now(), before);
        before = Now();
    }
    EXPECT_EQ(most, 0u);

    ASSERT_TRUE(Pass(200, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_EQ(Current(), ViewType::LiveResult);
    const RhythmGameResultData& result = Result();
    EXPECT_GT(result.score, 0);
    EXPECT_TRUE(result.isFullCombo);
    EXPECT_FALSE(result.isRetired);
    EXPECT_EQ(result.evaluation[int(Evaluation::PERFECT)], result.totalNotes);
    EXPECT_EQ(result.combo, result.totalNotes);
    EXPECT_EQ(result.songLv, 5);
    EXPECT_GT(result.playTime, 90);
}

TEST_F(LiveScene, AnInterruptedLiveGoesOnAsItWas) {
    AutoPlayer::Begin(0.8f);
    Start(1, 4);
    PlayTo(31.4);
    // Copied now, because the game they come from is gone after CutOff.
    const float score = Game().Score().score(), life = Game().Life().life();
    const int combo = Game().Score().combo(), count = Game().Score().totalCount();
    ASSERT_GT(score, 0);
    CutOff();
    // Stopped only after the cut. Had it ended before, the live would have gone on for some frames
    // with nobody playing, and the values above would no longer be right.
    AutoPlayer::End();

    Resume();
    EXPECT_FLOAT_EQ(Game().Score().score(), score);
    EXPECT_FLOAT_EQ(Game().Life().life(), life);
    EXPECT_EQ(Game().Score().combo(), combo);
    EXPECT_EQ(Game().Score().totalCount(), count);
    // The log may end a little before the moment of the cut, so one second of difference is
    // allowed.
    EXPECT_NEAR(Now(), 31.4, 1);
    // The displays must be those of a live in progress: the combo is shown, and the title does not
    // appear a second time.
    EXPECT_TRUE(Game().Host()->Find("Combo")->IsActive());
    EXPECT_FALSE(Game().Host()->Find("TitlePanel")->IsActive());

    // Cancel closes the pause popup and lets the live go on.
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::GameNormal; }));
    AutoPlayer::Begin();
    const double now = Now();
    PlayTo(now + 10);
    EXPECT_GT(Game().Score().score(), score);
}

// The special note is judged again during the replay, but its appeal must not start again.
TEST_F(LiveScene, OneCutOffAfterItsAppealIsOutOfIt) {
    AutoPlayer::Begin();
    LiveTrial::Fill(Param(), 4, 2, 0);  // the appeal of song 4 begins with a cannon
    Param().liveVisualMode = VisualMode::Rich3D;
    Load();
    // Read from the song's own directions, so that the test follows if the song is changed.
    const double end = MainLoop::player->scenarioMgr.sobj->ap_end->absTime;
    PlayTo(end - 2);
    EXPECT_TRUE(MainLoop::visualMgr->IsOnSpecialAppeal());
    PlayTo(end + 8);
    EXPECT_FALSE(MainLoop::visualMgr->IsOnSpecialAppeal());
    CutOff();
    AutoPlayer::End();

    // The second round takes up what the first resumed live left behind, so a live can be cut off
    // repeatedly and go on with a different stage.
    for (const VisualMode stage : {VisualMode::Rich3D, VisualMode::Simple2D}) {
        Resume(stage);
        EXPECT_GT(Now(), end);
        EXPECT_FALSE(MainLoop::visualMgr->IsOnSpecialAppeal());
        // This object is looked for only on the stage that has it; its child is reached through
        // the result, which therefore must exist.
        if (stage == VisualMode::Rich3D) EXPECT_FALSE(Scenes::FindObject("/Ts_Controll/eff_canon_01/Left")->Find("Up")->IsActive());
        CutOff();
    }
}

// The displays are hidden for an appeal that is danced, but not for a missed one.
TEST_F(LiveScene, OneCutOffAroundAMissedAppealKeepsItsDisplays) {
    AutoPlayer::Begin();
    Start();
    const double note = MainLoop::player->noteMgr.GetNoteByType(EventNoteData::SPECIAL)->absTime;
    const double end = MainLoop::player->scenarioMgr.sobj->ap_end->absTime;
    // The automatic player stops half a second before the special note, which is then missed; one
    // second after it, that has been decided.
    PlayTo(note - 0.5);
    AutoPlayer::End();
    PlayTo(note + 1);
    CutOff();

    Resume();
    // If the live came back after the end of the appeal, the checks below would prove nothing.
    ASSERT_LT(Now(), end);
    Answer(PopupAnswer::Cancel);
    PlayTo(end + 1);
    for (const char* part : {"InfoPanelLeft", "ScorePanel", "PauseButton"}) EXPECT_TRUE(Game().Host()->Find(part)->IsActive()) << part;
}

// Runs the test below once for each play mode in the list that follows it.
struct CutOffLive : LiveScene, ::testing::WithParamInterface<PlayMode> {};

TEST_P(CutOffLive, ComesFromItsFinaleToItsResult) {
    AutoPlayer::Begin();
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().playMode = GetParam();
    Param().rhythmGameData.noteDelay = 80;
    Load();
    TouchSource::Press(1, {5, 715});  // while a finger rests on the screen, each frame is recorded
    // In this state the score is final, but the result is not shown yet. The cut therefore falls
    // between the last note and the result.
    ASSERT_TRUE(Pass(200, [] { return Game().state() == State::End; }));
    TouchSource::Lift(1);
    const float score = Game().Score().score();
    CutOff();

    Resume();
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_EQ(Current(), ViewType::LiveResult);
    // The result holds whole points, so the fraction of the game's score is dropped before the
    // comparison.
    EXPECT_EQ(Result().score, int(score));
    EXPECT_TRUE(Result().isFullCombo);
}

INSTANTIATE_TEST_SUITE_P(, CutOffLive, ::testing::Values(PlayMode::Normal, PlayMode::Rehearsal));

TEST_F(LiveScene, DancersSingWithTheirOwnVoices) {
    AutoPlayer::Begin();
    Start();
    // The voices all play throughout the song, and volume alone decides who is heard. So each one
    // must be playing and keep within 30 milliseconds of the music, and those with a volume above
    // 0 are counted.
    const auto singing = [] {
        const auto sounds = Sonex::SoundManager::Instance()->Live;
        const double music = double(sounds->SoundSourceBGM->Time());
        int count = 0;
        for (const auto& source : sounds->SoundSourceSong3Parallel) {
            EXPECT_EQ(source->GetStatus(), SoundSource::Status::Playing);
            EXPECT_NEAR(double(source->Time()), music, 30) << "milliseconds";
            count += source->Volume() > 0;
        }
        return count;
    };
    PlayTo(16);
    EXPECT_EQ(singing(), 1);
    PlayTo(50);
    EXPECT_EQ(singing(), 5);
    // After a pause the voices must be in step with the music again, with the same five heard.
    Root().OnPressPauseButton();
    Frames(60);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::GameNormal; }));
    PlayTo(Now() + 1);
    EXPECT_EQ(singing(), 5);
}

TEST_F(LiveScene, PausesAreLeftByTheWayTheyCame) {
    Start();
    PlayTo(5);
    const double paused = Now();
    Root().OnPressPauseButton();
    Frames(60);
    EXPECT_EQ(Game().state(), State::Pause);
    // Time must not move by even a fraction while the popup is open.
    EXPECT_DOUBLE_EQ(Now(), paused);

    Answer(PopupAnswer::Cancel);  // continue, and pause again during the countdown
    Frames(40);
    // Continuing leads through a countdown in which the song still stands. A pause during it must
    // come back to the same moment, not to a later one.
    EXPECT_EQ(Game().state(), State::Restart);
    Root().OnPressPauseButton();
    Frames(40);
    EXPECT_EQ(Game().state(), State::Pause);
    EXPECT_DOUBLE_EQ(Now(), paused);

    // While something outside the live keeps it paused, the player can't continue.
    Root().OnFocus(false);
    Answer(PopupAnswer::Cancel);
    Frames(30);
    EXPECT_EQ(Game().state(), State::Pause);
    Root().OnFocus(true);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(3, [] { return Game().state() == State::GameNormal; }));
    PlayTo(paused + 1);

    Root().OnFocus(false);
    // Checked without running a frame: the loss of focus pauses at once.
    EXPECT_EQ(Game().state(), State::Pause);
    Root().OnFocus(true);
    Frames(30);
    Scenes::FindFirst<CommonPopupWindow>()->OnClickButton(1);  // the popup is still opening, so its buttons do nothing
    EXPECT_EQ(Game().state(), State::Pause);
    Frames(2);
    // There must be exactly one popup, although focus was lost and regained and a button was
    // clicked during the opening.
    EXPECT_EQ(Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal(), 1);
    Answer(PopupAnswer::Ok);
    Answer(PopupAnswer::Ok);  // confirms that the player gives up
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_TRUE(Result().isRetired);
    EXPECT_EQ(Result().score, 0);
    // Whole seconds are stored: a pause at 5.01 and one more second give 6.
    EXPECT_EQ(Result().playTime, int(paused + 1));
}

// Life runs out in the frame before the finger touches the pause button.
TEST_F(LiveScene, WhoPausesWhenLifeIsOutIsAskedAfterThePause) {
    // Nobody plays here, so the missed notes use up the life.
    Start(1, 6);
    const SceneObject& button = *Game().Host()->Find("PauseButton");
    ASSERT_TRUE(Pass(60, [] { return !Game().Life().IsAlive(); }));
    // Life has just run out, but the game has not reacted yet. The touch has to fall into exactly
    // this gap.
    ASSERT_EQ(Game().state(), State::GameNormal);
    // The button's place is converted to screen coordinates, because touches are given in these.
    TouchSource::Press(1, Canvases::ToScreen(button.place.Position(), nullptr));
    Frames(1);
    TouchSource::Lift(1);
    Frames(60);
    EXPECT_EQ(Game().state(), State::Pause);
    Answer(PopupAnswer::Cancel);
    // The question about the empty life was held back by the pause and must follow as soon as it
    // ends.
    EXPECT_TRUE(Pass(5, [] { return Game().state() == State::ShortOfLife; }));
}

// The parameters of this live name no course, but it must earn points.
TEST_F(LiveScene, ANewPlayersFirstLiveIsScored) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    LiveLoader::SetParameterToTutorialMode(Param(), LiveLoader::TutorialParameterSettingMode::Song);
    // Set after the tutorial settings, so that they cannot replace it.
    Param().songId = 1;
    AutoPlayer::Begin();
    Load();
    PlayTo(15);
    EXPECT_GT(Game().Score().score(), 0);
}

TEST_F(LiveScene, PausesAskedForBeforeTheSongWaitForIt) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Scenes::Load("LiveLoader");
    ASSERT_TRUE(Pass(60, [] { return MainLoop::instance && Root().state() == MainLoop::State::PrepareToPlay; }));
    // The song is still being prepared here, so this loss of focus comes before its first sound.
    Frames(30);
    Root().OnFocus(false);
    const double stopped = Now();
    Frames(60);
    EXPECT_DOUBLE_EQ(Now(), stopped);
    Root().OnFocus(true);
    // The request was kept while nothing could be paused yet. The song begins and stops in its
    // first moments, between 0 and 0.2 seconds.
    ASSERT_TRUE(Pass(5, [] { return Root().state() == MainLoop::State::Pause; }));
    EXPECT_NEAR(Now(), 0.1, 0.1);
    Frames(40);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::GameNormal; }));
    PlayTo(4);
    // The clock alone could move on without music, so the sound is checked as well.
    EXPECT_TRUE(LiveSoundDirector::instance->IsBgmPlaying());
}

TEST_F(LiveScene, ASongBegunBehindAnotherWindowIsPaused) {
    Application::SetFocus(false);
    Frames(1);
    LiveTrial::Fill(Param(), 1, 2, 0);
    Scenes::Load("LiveLoader");
    // The outcome is kept and checked only after the focus has been given back. The focus belongs
    // to the whole application, and an ASSERT that failed here would leave it lost for later
    // tests.
    const bool pauses = Pass(60, [] { return MainLoop::instance && Root().state() == MainLoop::State::Pause; });
    Application::SetFocus(true);
    Frames(1);
    ASSERT_TRUE(pauses);
    Answer(PopupAnswer::Cancel);
    EXPECT_TRUE(Pass(5, [] { return Game().state() == State::GameNormal; }));
}

TEST_F(LiveScene, AnyMessageToPauseStopsTheSongAndItsGame) {
    Start();
    PlayTo(4);
    Root().OnAuxiliaryPause("");
    EXPECT_EQ(Game().state(), State::Pause);
    Frames(60);
    // The game's state and the music are checked separately, since the message has to reach both.
    EXPECT_FALSE(LiveSoundDirector::instance->IsBgmPlaying());
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(3, [] { return Game().state() == State::GameNormal; }));
    PlayTo(6);
    EXPECT_TRUE(LiveSoundDirector::instance->IsBgmPlaying());
}

TEST_F(LiveScene, AStallPausesTheSongButNotInItsFirstFrames) {
    Start();
    // Three seconds pass between two frames. Right after the start this does not count as a stall,
    // so the song goes on.
    TestClock::Advance(3 * Clock::Second);
    Frames(1);
    EXPECT_EQ(Root().state(), MainLoop::State::Playing);
    PlayTo(8);
    const double stopped = Now();
    const float life = Game().Life().life();
    // The same later on is a stall: the live pauses, the notes of the ten lost seconds cost no
    // life, and the song continues where it stood.
    TestClock::Advance(10 * Clock::Second);
    Frames(60);
    EXPECT_EQ(Game().state(), State::Pause);
    EXPECT_EQ(Game().Life().life(), life);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(3, [] { return Game().state() == State::GameNormal; }));
    EXPECT_NEAR(Now(), stopped, 0.1);
}

// In this mode there is no RhythmGameMgr, so the test waits for the main loop instead. Start would
// wait in vain for the state of the game.
TEST_F(LiveScene, ASongWithoutAGameEndsByItself) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().gameMode = GameMode::LiveExperience;
    Load();
    EXPECT_TRUE(Scenes::IsLoaded("Experience"));
    EXPECT_FALSE(RhythmGameMgr::instance);
    PlayTo(3);
    Root().OnFocus(false);
    EXPECT_EQ(Root().state(), MainLoop::State::Pause);
    Root().OnFocus(true);
    PlayTo(100);
    ASSERT_TRUE(Pass(60, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_EQ(Current(), ViewType::Initialize);
}

TEST_F(LiveScene, TapsAreHeardOnceTheirSoundsHaveWarmedUp) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().bgmVolume = Param().seVolume = 0;
    Load();
    // Sound is produced only when the test pulls it, so it does not depend on a real output or its
    // timing.
    auto& output = SoundSystem::Get().Use<ManualDevice>();
    LiveSoundDirector::instance->PlaySE(LiveSE::Tap);
    Frames(1);
    std::vector<float> samples;
    for (int block = 0; block < 20; ++block) output.Pull(Clock::Now(), &samples);
    // The loudest sample decides, since the tap need not begin at the start of what was pulled.
    EXPECT_GT(*std::ranges::max_element(samples), 0.05f);
}

TEST_F(LiveScene, WhatCannotBePlayedLeadsToTheTitle) {
    // Loads with the current parameters, answers the message that appears and expects the title.
    // Each case calls Fill again first, since the one before has spoilt the parameters on purpose.
    const auto leads = [](PopupAnswer answer = PopupAnswer::Ok) {
        Scenes::Load("LiveLoader");
        Answer(answer);
        ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
        EXPECT_EQ(Current(), ViewType::Title);
    };
    LiveTrial::Fill(Param(), 1, 4, 0);
    Param().rhythmGameData.difficulty = 2;  // no song has such a course
    leads();
    LiveTrial::Fill(Param(), 1, 4, 0);
    Param().httpsLoad = true;
    Settings::Set("ChartServer", "127.0.0.1:9/");  // no server listens there
    leads();
    LiveTrial::Fill(Param(), 1, 4, 0);
    Param().liveVisualMode = VisualMode::Normal3D;
    AssetBundleLoader::inst().local_Live3D = true;  // the scene "live_3d" exists only as a bundle
    leads();
    // A reference into the stored reply, so that the change below is seen by the loader as well.
    Connection::SongStatus& song = Connection::Connection::Instance()->cache.getSongListReply->song_list.front();
    song.resource_id = "unlisted";  // the catalogue has no files for this song
    LiveTrial::Fill(Param(), song.mst_song_id, 4, 0);
    Param().liveVisualMode = VisualMode::Normal3D;
    // This message is closed with Cancel, which must lead to the title too.
    leads(PopupAnswer::Cancel);
}

TEST_F(LiveScene, APictureThatIsNowhereKeepsNobodyFromTheLive) {
    LiveTrial::Fill(Param(), 1, 4, 0);
    Param().idolIds[1] = 999;  // no idol has this id
    // Load itself checks that the song begins; no further check is needed.
    Load();
}

TEST_F(LiveScene, WhatIsLocalIsNotDownloadedAndKeepsItsPlace) {
    LiveTrial::Fill(Param(), 1, 4, 0);
    Param().liveVisualMode = VisualMode::Normal3D;
    AssetBundleLoader& bundles = AssetBundleLoader::inst();
    // What is marked as local needs no bundle, and its places in the list must stay empty instead
    // of being filled by the next bundles. Otherwise an index such as MayaCamera would lead to a
    // different one.
    bundles.local_dances = bundles.local_StageTex = true;
    Load();
    for (const int place : {0, 4}) EXPECT_FALSE(bundles.BundleAt(AssetBundleLoader::dances0 + place));
    EXPECT_FALSE(bundles.BundleAt(AssetBundleLoader::Option));
    EXPECT_TRUE(bundles.BundleAt(AssetBundleLoader::MayaCamera)->Contains("cam_comets_cam"));
}

TEST_F(LiveScene, ASongIsFoundByItsFiles) {
    LiveParams names;
    names.songId = "lantern";
    const auto param = MakeAsset<LiveSceneParameterData>();
    ASSERT_TRUE(names.Setup2(param));
    EXPECT_EQ(SongUtility::GetStatus(param->songId)->resource_id, "lantern");
    // It begins with the name of a real song, so this fails if names are compared only in part.
    names.songId = "lanterns";
    EXPECT_FALSE(names.Setup2(param));
}

// The loading screen disappears with the video's first picture, even if the player taps earlier.
TEST_F(LiveScene, AVideoThatIsTappedWhileItBeginsIsSeen) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().gameMode = GameMode::MVMode;
    Scenes::Load("LiveLoader");
    ASSERT_TRUE(Pass(60, [] { return MainLoop::instance && Root().state() == MainLoop::State::PrepareToPlay; }));
    // The tap comes before the first picture. It must neither pause the video nor leave the
    // loading screen standing.
    Root().OnPressPauseButton();
    PlayTo(0.3);
    EXPECT_EQ(Root().state(), MainLoop::State::Playing);
    EXPECT_FALSE(Scenes::FindObject("Loading"));
}

TEST_F(LiveScene, MeasuringSetsThePlayersDelay) {
    UserSetting::LiveSetting setting = UserSetting::LoadLiveSetting();
    // A value unlike the default of a new player, so that the manual adjustment shows whether it
    // was read.
    setting.timing = 5;
    UserSetting::SaveLiveSetting(setting);
    LiveLoader::SetParameterToCalibrationMode(Param());
    Load();
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::CalibrationStartPopup; }));
    Answer(PopupAnswer::Cancel);  // manual adjustment, which begins with the stored value
    ASSERT_TRUE(Pass(5, [] { return bool(Scenes::FindFirst<TimingAdjustResultContent>()); }));
    EXPECT_EQ(Scenes::FindFirst<TimingAdjustResultContent>()->GetSlicerValue(), 5);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::CalibrationStartPopup; }));
    for (const int late : {-6, 15}) {  // frames; the sound of wireless headphones may be 250 ms late
        Answer(PopupAnswer::Ok);
        // The condition plays the beat itself, as it is asked once a frame. The time, moved by the
        // delay, is turned into the number of the beat: with 15 frames, 1.25 seconds give (1.25 -
        // 0.25) * 2 = 2. When the number rises the finger goes down, and in the next frame it is
        // lifted.
        ASSERT_TRUE(Pass(60, [&, beat = 0.0]() mutable {
            const double now = std::floor((Now() - late / 60.0) * 2);  // 120 beats a minute
            // beat belongs to the lambda and keeps its value between the frames; exchange stores
            // the new number and returns the last one.
            if (std::exchange(beat, now) < now) TouchSource::Press(1, {640, 360});
            else TouchSource::Lift(1);
            return Game().state() == State::CalibrationResultPopup;
        }));
        ASSERT_TRUE(Pass(5, [] { return bool(Scenes::FindFirst<TimingAdjustResultContent>()); }));
        EXPECT_EQ(Scenes::FindFirst<TimingAdjustResultContent>()->GetSlicerValue(), late + 1);  // touches are read a frame later
        Answer(PopupAnswer::Cancel);
        ASSERT_TRUE(Pass(5, [] { return Game().state() == State::CalibrationStartPopup; }));
    }
    AutoPlayer::Begin();
    Answer(PopupAnswer::Ok);
    ASSERT_TRUE(Pass(60, [] { return Game().state() == State::CalibrationResultPopup; }));
    // Ok takes over the measured value and replaces the 5 stored at the beginning.
    Answer(PopupAnswer::Ok);
    EXPECT_EQ(UserSetting::LoadLiveSetting().timing, 0);  // the automatic player taps on the beat
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
}

TEST_F(LiveScene, AFirstSongCanOnlyBeSkipped) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().playMode = PlayMode::TutorialSong;
    // The view that must follow when the song is skipped.
    Param().rhythmGameData.exRetuenView = ViewType::Friend;
    Load();
    PlayTo(8);
    Root().OnPressPauseButton();
    Frames(60);
    // Presses the pause button a second time while the question is open, to see whether the touch
    // gets through to it.
    const Vector2 button = Canvases::ToScreen(Game().Host()->Find("PauseButton")->place.Position(), nullptr);
    TouchSource::Press(1, button);
    Frames(2);
    TouchSource::Lift(1);
    Frames(10);
    EXPECT_EQ(Game().state(), State::Pause);  // the question covers the screen
    Answer(PopupAnswer::Ok);
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_EQ(Current(), ViewType::Friend);
}

TEST_F(LiveScene, AVideoWhoseEndIsNotDirectedEndsAfterItsSong) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().gameMode = GameMode::MVMode;
    Load();
    // Without its directions nothing tells the video when to end. The player is restarted so that
    // it runs without them.
    MainLoop::player->scenarioMgr.Clear();
    MainLoop::player->Restart();
    PlayTo(115);
    // Late in the song the video must still run. Its end has to come from the song, within the
    // next 30 seconds.
    EXPECT_EQ(MVModeMgr::instance->state(), MVModeMgr::State::Running);
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
}

TEST_F(LiveScene, DancersStayWithTheSong) {
    AutoPlayer::Begin();
    LiveTrial::Fill(Param(), 1, 6, 0);
    Param().liveVisualMode = VisualMode::Normal3D;
    Load();
    // The greatest distance in seconds between a dancer's movement and the song, in either
    // direction. The limit of 0.06 is less than four frames.
    const auto drift = [] {
        double most = 0;
        for (const auto& dancer : LiveSettings::inst->live.idols) {
            const StateController& dance = *dancer->anim;
            most = std::max(most, std::abs(dance.Current().time - Now()));
        }
        return most;
    };
    PlayTo(20);
    EXPECT_LT(drift(), 0.06);
    const size_t before = AllocationCount();
    PlayTo(30);
    EXPECT_LT(AllocationCount() - before, 100u);  // in 600 frames; some lists still grow
    Root().OnPressPauseButton();
    Frames(60);
    Answer(PopupAnswer::Cancel);
    ASSERT_TRUE(Pass(5, [] { return Game().state() == State::GameNormal; }));
    // The pause stops the song and the dance separately, so they must be together again when it
    // ends.
    EXPECT_LT(drift(), 0.06);
}

TEST_F(LiveScene, InPortraitEachCameraStaysWithHer) {
    AutoPlayer::Begin();
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::Normal3D;
    Param().screenMode = ScreenMode::Portrait;
    Load();
    PlayTo(1);
    const SceneObject& head = *LiveSettings::inst->live.idols[0]->model->Atama;
    // Each part is a camera mode and the time in the song until which it is used; the next part
    // begins where the last one ended.
    constexpr std::pair<PortraitCameraMode, double> parts[] = {
        {PortraitCameraMode::Up, 30}, {PortraitCameraMode::Loop, 55}, {PortraitCameraMode::Up2, 69}};
    for (const auto& [mode, end] : parts) {  // she jumps in each part
        CameraCtrl::camCtrl->SetTateMode(int(mode));
        Frames(1);
        // Stops at the first bad frame, so that a camera that loses her gives one message instead
        // of hundreds. The next part is still checked.
        for (bool isFine = true; Now() < end && isFine; Frames(1)) {
            const Camera& camera = *CameraCtrl::camCtrl->curCam();
            const float height = camera.Host()->place.Position().y;
            // A point a little above the head joint, since a picture that shows the joint may
            // still cut off the hair.
            const Vector3 hair = camera.WorldToView(head.place.Position() + Vector3(0, 0.2f, 0));  // the picture is turned: she stands along its x
            // The camera must stay above 0.7 in height, and the view runs from 0 to 1, so values
            // between them are inside the picture.
            isFine = height > 0.7f && hair.x > 0 && hair.x < 1;
            EXPECT_TRUE(isFine) << "camera " << int(mode) << " at " << Now() << ", height " << height << ", hair at " << hair.x << ", " << hair.y;
        }
    }
}

TEST_F(LiveScene, NotesAreExplainedInFourParts) {
    LiveLoader::SetParameterToTutorialMode(Param(), LiveLoader::TutorialParameterSettingMode::NoteExplain);
    Param().rhythmGameData.exRetuenView = ViewType::Friend;
    AutoPlayer::Begin();
    Load();
    constexpr State parts[] = {State::TutorialExplain1, State::TutorialExplain2, State::TutorialExplain3, State::TutorialExplain4};
    for (const State part : parts) {
        // The popup's state is the one directly before its part, so this relies on the order of
        // the enumerators in State.
        ASSERT_TRUE(Pass(60, [&] { return Game().state() == State(int(part) - 1); })) << int(part);  // the popup before the part
        Answer(PopupAnswer::Cancel);
        ASSERT_TRUE(Pass(5, [&] { return Game().state() == part; })) << int(part);
        // The time begins anew for each part, which is why PlayTo(8) works in all four.
        EXPECT_LT(Now(), 1);
        // Compared with the value at the part's start, because the combo may carry over from the
        // part before.
        const int combo = Game().Score().combo();
        PlayTo(8);
        EXPECT_GT(Game().Score().combo(), combo) << int(part);
    }
    ASSERT_TRUE(Pass(60, [] { return Game().state() == State::TutorialRetryPopup; }));
    // Ok ends the explanation and leads to the view that was set above.
    Answer(PopupAnswer::Ok);
    ASSERT_TRUE(Pass(30, [] { return ViewManager::Instance() && ViewManager::Instance()->CurrentView(); }));
    EXPECT_EQ(Current(), ViewType::Friend);
}

}  // namespace Ovra::Live
