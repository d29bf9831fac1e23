/*
 * Checks how several sounds behave side by side: that they stay in step to the sample, which of
 * them yields when the mixer is full, and that changes within one frame are heard only as their
 * final result. The fixture writes a long compressed wave for music and a short plain one for
 * effects. Tests drive sources through frames and then compare the collected output or the status
 * of the playbacks.
 */
#include "tests/engine/audio/SoundStage.h"

namespace {

struct TogetherTest : SoundStage {
    void SetUp() override {
        SoundStage::SetUp();
        CueSheetFile::NewWave clicks{.compressed = true};
        for (int i = 0; i < 4 * Rate; ++i) {
            // A burst of 40 samples in every 4800 stands out from a quiet hum. A source that is
            // even slightly shifted puts its bursts in the wrong place, which the comparison of
            // samples notices.
            const float click = i % 4800 < 40 ? 0.1f * std::sin(i * 0.7f) : 0.004f * std::sin(i * 0.05f);
            clicks.samples.insert(clicks.samples.end(), {click, click});
        }
        CueSheetFile::NewWave beep{.channels = 1};
        for (int i = 0; i < Rate; ++i) beep.samples.push_back(0.001f);
        AddSheet("clicks", {{.id = 1, .name = "clicks", .tracks = {{.wave = 0}}}, {.id = 2, .name = "beep", .tracks = {{.wave = 1}}}},
                 {clicks, beep});
    }

    // Plays the same fixed sequence with a given number of sources and returns the whole output.
    // Sound system, clock, output and block count start afresh together, because NextFrame derives
    // each block's due time from the count and compares it with the clock.
    std::vector<float> Script(int sources) {
        SoundSystem::Reset();
        TestClock::Use();
        output.clear();
        pulled = 0;
        ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
        std::vector<SoundSource*> all;
        for (int i = 0; i < sources; ++i) all.push_back(Source("clicks", "clicks"));
        auto each = [&](auto call) {
            for (SoundSource* source : all) call(*source);
        };
        // Each source is started while paused, in its own frame; then all continue together, like the singers of a song.
        for (SoundSource* source : all) source->Pause(true);
        // Runs five frames even for a single source, so that both scripts have the same timeline
        // and length.
        for (int i = 0; i < 5; ++i) {
            if (i < sources) all[i]->Play();
            NextFrame(device);
        }
        each([](SoundSource& s) { s.Pause(false); });
        for (int i = 0; i < 30; ++i) NextFrame(device);
        each([](SoundSource& s) { s.Pause(true); });
        for (int i = 0; i < 10; ++i) NextFrame(device);
        each([](SoundSource& s) { s.Pause(false); });
        for (int i = 0; i < 30; ++i) NextFrame(device);
        // Stop and Play fall into the same frame, so this tests a restart from the middle of the
        // wave without a gap between them.
        each([](SoundSource& s) {
            s.SetStartTime(2345);
            s.Stop();
            s.Play();
        });
        for (int i = 0; i < 40; ++i) NextFrame(device);
        each([](SoundSource& s) { Destroy(&s); });
        NextFrame(device);
        return output;
    }
};

TEST_F(TogetherTest, FiveLongWavesStayEqualToTheSample) {
    const std::vector<float> one = Script(1), five = Script(5);
    ASSERT_EQ(one.size(), five.size());
    float loudest = 0;
    for (size_t i = 0; i < one.size(); ++i) {
        // Sources in step simply add up, so five must give five times one at every sample.
        ASSERT_NEAR(five[i], one[i] * 5, 1e-5) << "sample " << i / 2;
        loudest = std::max(loudest, five[i]);
    }
    // Guards against comparing silence with silence. Five bursts of nearly 0.1 come close to 0.5.
    EXPECT_GT(loudest, 0.3);
}

TEST_F(TogetherTest, ShortSoundsGiveWayToEachOtherNeverToMusic) {
    ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
    std::vector<Playback> music;
    for (int i = 0; i < 5; ++i) music.push_back(Source("clicks", "clicks")->Play());
    SoundSource* effects = Source("clicks", "beep");
    std::vector<Playback> beeps;
    for (int i = 0; i < 70; ++i) {
        beeps.push_back(effects->Play());
        // Seventy quarter frames are 17.5 whole ones, so the one-second beeps overlap instead of
        // ending by themselves.
        NextFrame(device, 0, TestClock::Frame / 4);
    }
    for (const Playback& playback : music) EXPECT_EQ(playback.GetStatus(), Playback::Status::Playing);
    int playing = 0;
    for (const Playback& playback : beeps) playing += playback.GetStatus() == Playback::Status::Playing;
    // The mixer holds 64 sounds. The five music playbacks keep their places, which leaves 59 for
    // the 70 beeps, and the oldest beeps are the ones removed.
    EXPECT_EQ(playing, 59);
    EXPECT_EQ(beeps.front().GetStatus(), Playback::Status::Removed);
    EXPECT_EQ(beeps.back().GetStatus(), Playback::Status::Playing);
}

TEST_F(TogetherTest, OnlyTheOutcomeOfAFrameIsHeard) {
    ManualDevice& device = SoundSystem::Get().Use<ManualDevice>();
    SoundSource* source = Source("clicks", "beep");
    source->Play().Stop();       // is stopped before it begins
    source->Play().Pause(true);  // is paused before it begins
    NextFrame(device);
    NextFrame(device);
    source->Pause(true);
    source->Pause(false);  // also ends the pause of the playback
    source->Stop();
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Stop);
    for (int i = 0; i < 5; ++i) NextFrame(device);
    // Compares exactly, since a beep is only 0.001 loud and a tolerance could hide it.
    for (float sample : output) ASSERT_EQ(sample, 0);
}

}  // namespace
