/*
 * Compares the position that a playback reports with the sound that is actually heard. The waves
 * are rulers, whose samples ReadRuler turns back into a place in the wave, so the output itself
 * tells the true position. Most tests step a ManualDevice frame by frame; others run without
 * output on the test clock, or use the system's own output on the real clock. After a pause, seek
 * or change of pitch, sound that was mixed earlier is still on its way, so LetGo has to come
 * before Follow checks again.
 */
#include "tests/engine/audio/SoundStage.h"
#include "tests/support/Frames.h"

namespace {

struct PositionTest : SoundStage {
    void SetUp() override {
        SoundStage::SetUp();
        Cue song{.id = 1, .name = "song", .tracks = {{.wave = 0}}};
        // This cue repeats the second half of the ruler's first second, from 500 to 1000 ms.
        Cue loop{.id = 2, .name = "loop", .loopBegin = Rate / 2, .loopEnd = Rate, .tracks = {{.wave = 0}}};
        AddSheet("ruler", {song, loop}, {Ruler(6)});
    }

    // Waits until all sound that was mixed before the latest change has been played.
    void LetGo(ManualDevice& device) {
        for (int i = 0; i < 3; ++i) NextFrame(device, 4'000'000);
    }

    // Follows a playback for some frames: its position must match what is heard and advance evenly. Only a loop may set it back.
    void Follow(ManualDevice& device, const Playback& playback, int frames, double rate = 1, bool loops = false) {
        double last = -1;
        for (int i = 0; i < frames; ++i) {
            NextFrame(device, 4'000'000);
            const double said = playback.PositionSeconds() * 1000;
            // The ruler gives a sample number, which becomes milliseconds here to match `said`.
            const double heard = ReadRuler(HeardSample()) * 1000 / Rate;
            if (heard < 0) continue;  // silent: the sound hasn't begun yet
            EXPECT_NEAR(said, heard, 1) << "frame " << i;
            // A frame advances the position by 16.7 ms at rate 1 and by 33.3 ms at rate 2. With
            // `loops`, a step backwards is let through, but the next frame is checked again.
            if (last >= 0 && !(loops && said < last)) EXPECT_NEAR(said - last, 1000 / 60.0 * rate, 1) << "frame " << i;
            last = said;
        }
        // Fails if nothing was heard in any frame, since the checks above would then all have been
        // skipped.
        EXPECT_GE(last, 0);
    }
};

TEST_F(PositionTest, SaysWhatIsHeardAcrossPauseSeekLoopAndPitch) {
    ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
    SoundSource* source = Source("ruler", "song");
    // The device has already run for 70 frames when the sound begins, so a position counted from
    // the device's start would be wrong.
    for (int i = 0; i < 70; ++i) NextFrame(device, 4'000'000);

    Playback playback = source->Play();
    EXPECT_EQ(playback.Position(), 0);
    Follow(device, playback, 60);

    source->Pause(true);
    double last = playback.PositionSeconds();
    for (int i = 0; i < 20; ++i) {
        NextFrame(device, 4'000'000);
        EXPECT_GE(playback.PositionSeconds(), last);
        // Sound that was mixed before the pause still plays out for a few frames. After that the
        // position must stand exactly still.
        if (i > 5) EXPECT_EQ(playback.PositionSeconds(), last);
        last = playback.PositionSeconds();
    }
    source->Pause(false);
    LetGo(device);
    Follow(device, playback, 30);

    source->SetStartTime(4120);
    source->Stop();
    playback = source->Play();
    // The new playback reports its start time at once, before a frame has run.
    EXPECT_EQ(playback.Position(), 4120);
    LetGo(device);
    Follow(device, playback, 20);

    source->SetPitch(1200);
    LetGo(device);
    // A pitch of 1200 doubles the speed. Even so, the playback stays below 5.3 s and doesn't reach
    // the end of the six-second ruler.
    Follow(device, playback, 20, 2);

    source->SetPitch(0);
    source->Stop();
    source->SetStartTime(0);
    source->SetCueName("loop");
    playback = source->Play();
    LetGo(device);
    // 150 frames are 2.5 s, so the loop's end at 1000 ms is passed several times.
    Follow(device, playback, 150, 1, true);
    EXPECT_LT(playback.Position(), 1000);
}

TEST_F(PositionTest, AStartPastTheEndIsSeenPlayingThereAndThenEnds) {
    ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
    SoundSource* source = Source("ruler", "song");
    source->SetStartTime(7000);
    // The source is paused before it plays, so the playback can't end yet although its start lies
    // past the six seconds of the wave.
    source->Pause(true);
    const Playback playback = source->Play();
    for (int i = 0; i < 10; ++i) NextFrame(device);
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Playing);
    source->Pause(false);
    NextFrame(device);
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Playing);
    // The position stays at the requested 7000 and isn't cut to the wave's length, and the state
    // is still Playing for this frame.
    EXPECT_EQ(playback.Position(), 7000);
    for (int i = 0; i < 4; ++i) NextFrame(device);
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::PlayEnd);
    EXPECT_EQ(playback.GetStatus(), Playback::Status::Removed);
    // Nothing of the wave may be heard, as it has no samples there.
    for (float sample : output) ASSERT_EQ(sample, 0);
}

// On the test clock, without sound output, the same calls give the same positions in the same frames, also for streamed waves.
TEST_F(PositionTest, SilentRunsRepeatThemselves) {
    CueSheetFile::NewWave wave = Ruler(5);
    wave.compressed = wave.streamed = true;
    AddSheet("long", {{.id = 1, .name = "song", .tracks = {{.wave = 0}}}}, {wave});
    std::vector<int64_t> runs[2];
    for (auto& positions : runs) {
        // Each run starts with a fresh sound system and test clock, and destroys its source at the
        // end, so the first can't influence the second.
        SoundSystem::Reset();
        TestClock::Use();
        SoundSource* song = Source("long", "song");
        for (int i = 0; i < 360; ++i) {
            if (i == 5) song->Play();
            if (i == 100) song->Pause(true);
            if (i == 130) song->Pause(false);
            Frames(1);
            positions.push_back(song->Time());
        }
        EXPECT_EQ(song->GetStatus(), SoundSource::Status::PlayEnd);
        DestroyNow(song);
    }
    EXPECT_EQ(runs[0], runs[1]);
    EXPECT_EQ(runs[0][5], 0);
    // Play comes in frame 5, so 85 frames have passed by frame 90, about 1416 ms.
    EXPECT_NEAR(runs[0][90], 85 * 1000 / 60, 40);
    // The pause from frame 100 to 130 takes away another 30 frames.
    EXPECT_NEAR(runs[0][300], (300 - 5 - 30) * 1000 / 60, 40);
    // The five-second wave ends around frame 335 (5 + 30 + 300), before the 360 frames are over.
    EXPECT_EQ(runs[0].back(), 5000);
}

TEST_F(PositionTest, ALostOutputStandsAndThenGoesOnInSilence) {
    ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
    SoundSource* source = Source("ruler", "song");
    source->Play();
    for (int i = 0; i < 60; ++i) NextFrame(device);
    const int64_t lostAt = source->Time();
    // 60 frames are 1000 ms, of which the position may lag behind by up to 40 ms.
    EXPECT_NEAR(lostAt, 980, 20);
    EXPECT_FALSE(SoundSystem::IsOutputStopped());
    device.Lose();
    Frames(1);
    // While the output is lost, the position stands near where it was, yet the source still counts
    // as Playing.
    for (int i = 0; i < 50; ++i) {
        Frames(1);
        ASSERT_TRUE(SoundSystem::IsOutputStopped());
        ASSERT_NEAR(source->Time(), lostAt, 20);
        ASSERT_EQ(source->GetStatus(), SoundSource::Status::Playing);
    }
    Frames(80);
    EXPECT_FALSE(SoundSystem::IsOutputStopped());
    // Within the 80 frames, about 1333 ms, the sound goes on without the device and must gain more
    // than 500 ms.
    EXPECT_GT(source->Time(), lostAt + 500);
}

// The system's output runs on its own thread and on the real clock; here it uses a driver without sound.
TEST_F(PositionTest, TheSystemsOutputAsksByItself) {
    // SDL reads this variable when its audio starts, so it is set before the sound is played.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    TestClock::Stop();
    SoundSource* source = Source("ruler", "song");
    Playback playback = source->Play();
    int64_t last = 0;
    // Real time passes here, so the test waits for a position above 100 ms instead of counting
    // frames. The position must not go back on the way.
    ASSERT_TRUE(FramesUntil([&] {
        FrameLoop::Frame();
        EXPECT_GE(playback.Position(), last);
        last = playback.Position();
        return last > 100;
    }));
    EXPECT_FALSE(SoundSystem::IsOutputStopped());
    source->Stop();
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Stop);
    for (int i = 0; i < 3; ++i) FrameLoop::Frame();
    SoundSystem::Reset();
}

}  // namespace
