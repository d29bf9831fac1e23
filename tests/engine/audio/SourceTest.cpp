/*
 * Checks the path from a sound source or a tap to the samples that the device hands out. The waves
 * are constant levels, so a mixed sample is a plain sum that tells which tracks sound and how
 * loud. Source tests call the source, run some frames and then read the last sample or the status.
 * Touch tests pull blocks directly, without a frame in between.
 */
#include "engine/audio/TouchSounds.h"
#include "engine/audio/WaveFile.h"
#include "tests/engine/audio/SoundStage.h"
#include "tests/support/Allocations.h"

namespace {

struct SourceTest : SoundStage {
    // A mono wave of one constant value. At a length of 0.01 it holds a hundredth of Rate samples,
    // which is 10 ms of sound.
    static CueSheetFile::NewWave Level(float level, double seconds = 1) {
        return {.samples = std::vector<float>(size_t(seconds * Rate), level), .channels = 1};
    }
    void SetUp() override {
        SoundStage::SetUp();
        // The theme loops over its whole one-second wave, so it never ends by itself. Its first
        // track has no condition and sounds under any switch: 0.1 alone, 0.1 + 0.2 = 0.3 with
        // "idol", 0.1 + 0.4 = 0.5 with "shop".
        AddSheet("levels",
                 {{.id = 1,
                   .name = "theme",
                   .loopBegin = 0,
                   .loopEnd = Rate,
                   .categories = {"bgm_option", "song_option"},
                   .bus = 2,
                   .tracks = {{.wave = 0}, {.wave = 1, .in = {"room", "idol"}}, {.wave = 2, .in = {"shop"}}}},
                  {.id = 2, .name = "theme_sw_idol", .switchTo = "idol", .fadeMs = 200},
                  {.id = 3, .name = "theme_sw_shop", .switchTo = "shop", .fadeMs = 200},
                  {.id = 4, .name = "blip", .tracks = {{.wave = 3}}}},
                 {Level(0.1f), Level(0.2f), Level(0.4f), Level(0.5f, 0.01)});
        // Fetched after the base's SetUp, because that resets the sound system.
        device = &SoundSystem::Get().Use<ManualDevice>();
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) NextFrame(*device);
    }
    // Needs at least one pulled block, since back() on an empty vector is undefined.
    float Last() const { return output.back(); }
    ManualDevice* device = nullptr;
};

TEST_F(SourceTest, SwitchCuesChangeTheTracksOfWhatRuns) {
    SoundSource* source = Source("levels", "theme");
    source->Play("theme_sw_idol");  // does nothing, since the theme isn't playing yet
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Stop);
    source->Play();
    EXPECT_EQ(source->Play("theme_sw_idol"), Playback());  // in the frame in which the theme starts, its tracks switch without a fade
    Run(3);
    EXPECT_NEAR(Last(), 0.3, 0.001);
    source->Play("theme_sw_shop");
    // During the fade "idol" falls from 0.2 to 0 while "shop" rises from 0 to 0.4, so the sum
    // climbs from 0.3 to 0.5 and passes 0.4 midway.
    Run(7);
    EXPECT_GT(Last(), 0.35);  // halfway through the fade
    EXPECT_LT(Last(), 0.45);
    Run(8);
    EXPECT_NEAR(Last(), 0.5, 0.001);
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Playing);
}

TEST_F(SourceTest, VolumesMultiplyAndOutliveTheirFile) {
    // An empty file is no valid mix, so it must be refused before the real one is written over it.
    Write(Path("test.mix"), {});
    EXPECT_FALSE(MixSettings::Register(Path("test.mix")));
    // The stream is a temporary, so the file is closed at the end of this statement, before
    // Register reads it.
    std::ofstream(Path("test.mix")) << R"({"categories": {"bgm_option": 1, "song_option": 1}, "buses": {"BusSetting_0": [1, 1, 0.5]}})";
    ASSERT_TRUE(MixSettings::Register(Path("test.mix")));
    EXPECT_FALSE(MixSettings::AttachBuses("none"));
    EXPECT_TRUE(MixSettings::AttachBuses("BusSetting_0"));
    SoundSource* source = Source("levels", "theme");
    source->SetVolume(0.5f);
    source->Play();
    MixSettings::SetCategoryVolume("bgm_option", 0.5f);
    Run(3);
    // Track 0.1, source 0.5, category "bgm_option" 0.5 and bus 2 at 0.5 give 0.0125. "song_option"
    // stays at 1 and changes nothing.
    EXPECT_NEAR(Last(), 0.1 * 0.5 * 0.5 * 0.5, 0.0005);
    // The signal is constant, so the peak of the theme's bus equals its last sample. Nothing plays
    // on bus 1.
    EXPECT_NEAR(MixSettings::PeakLevel(2), Last(), 0.0005);
    EXPECT_EQ(MixSettings::PeakLevel(1), 0);

    // The file says 1 for "song_option", yet the 0 set here must still hold after the file is
    // removed and registered again.
    MixSettings::SetCategoryVolume("song_option", 0);
    MixSettings::Unregister(Path("test.mix"));
    ASSERT_TRUE(MixSettings::Register(Path("test.mix")));
    Run(3);
    EXPECT_EQ(Last(), 0);
    // Category volumes aren't tied to the file, so the test puts both back to 1 itself.
    MixSettings::SetCategoryVolume("song_option", 1);
    MixSettings::SetCategoryVolume("bgm_option", 1);
}

TEST_F(SourceTest, StatusFollowsTheMainThreadsBooks) {
    using enum SoundSource::Status;
    SoundSource* source = Source("levels", "blip");
    EXPECT_EQ(source->GetStatus(), Stop);
    EXPECT_EQ(source->Time(), 0);
    source->Play();
    // The status changes within Play, before a single block has been pulled.
    EXPECT_EQ(source->GetStatus(), Playing);
    Run(1);
    EXPECT_EQ(source->GetStatus(), Playing);
    Run(4);
    // The 10 ms blip is over by now. The time stays at its length, 10, until Stop.
    EXPECT_EQ(source->GetStatus(), PlayEnd);
    EXPECT_EQ(source->Time(), 10);
    source->Stop();
    EXPECT_EQ(source->GetStatus(), Stop);
    EXPECT_EQ(source->Play("missing"), Playback());
    EXPECT_EQ(source->GetStatus(), Stop);

    source->SetLoop(true);  // repeats even a cue that has no loop of its own
    source->Play();
    Run(30);
    EXPECT_EQ(source->GetStatus(), Playing);
    EXPECT_NEAR(Last(), 0.5, 0.001);
    EXPECT_FALSE(source->IsFadingOut());

    // With a fader, Stop only begins the fade: the source still counts as Playing while it gets
    // quieter, and turns to Stop when the fade is done.
    source->AttachFader();
    source->SetFadeOut(100);
    source->Stop();
    Run(2);
    EXPECT_EQ(source->GetStatus(), Playing);
    EXPECT_TRUE(source->IsFadingOut());
    EXPECT_GT(Last(), 0.1f);
    Run(8);
    EXPECT_EQ(source->GetStatus(), Stop);
    EXPECT_EQ(Last(), 0);

    source->Play();
    Run(3);
    source->Pause(true);
    source->Stop();  // stops at once, since a paused fade would never end
    EXPECT_EQ(source->GetStatus(), Stop);
}

TEST_F(SourceTest, WhatGoesWhileItSoundsIsntCutOff) {
    // Starts the looping theme on a new source and returns it once the plain 0.1 is heard, so each
    // case below begins at the same level.
    const auto start = [this] {
        SoundSource* source = Source("levels", "theme");
        source->Play();
        Run(3);
        EXPECT_NEAR(Last(), 0.1, 0.001);
        return source;
    };
    // No fader is attached here, so a destroyed source gets a fade of its own: half the level
    // after 10 frames, silence after 20.
    Destroy(start());
    Run(10);
    EXPECT_NEAR(Last(), 0.05, 0.01);
    Run(10);
    EXPECT_EQ(Last(), 0);

    SoundSource* source = start();
    source->AttachFader();
    source->SetFadeOut(100);
    source->Stop();
    Run(3);
    Destroy(source);  // the fade that is running continues
    Run(2);
    EXPECT_GT(Last(), 0.005);
    // Eight frames after Stop there is silence. A new fade begun by Destroy would still be heard
    // here, as the first case shows.
    Run(3);
    EXPECT_EQ(Last(), 0);

    source = start();
    source->Pause(true);
    Run(2);
    source->Pause(false);
    Destroy(source);  // it was paused until now, so it needs no fade
    Run(1);
    EXPECT_EQ(Last(), 0);

    source = start();
    // A weak pointer doesn't keep the sheet alive, so it can show when the last user lets go. The
    // fading sound still reads the waves after Remove, and only after its end may the sheet be
    // freed.
    const std::weak_ptr<const CueSheet> sheet = SoundRegistry::Find("levels")->sheet;
    SoundRegistry::Remove("levels");
    // The source reports Stop at once, although its sound is still fading out.
    EXPECT_EQ(source->GetStatus(), SoundSource::Status::Stop);
    Run(10);
    EXPECT_NEAR(Last(), 0.05, 0.01);
    Run(12);
    EXPECT_EQ(Last(), 0);
    EXPECT_TRUE(sheet.expired());
}

TEST_F(SourceTest, ATapSoundsInTheVeryNextBlock) {
    TouchSounds::Play(0);  // silent before TouchSounds::Open
    TouchSounds::Open(folder);
    Write(Path("tap.flac"), WaveFile::Pack(std::vector<float>(2 * 4800, 0.25f), 2));
    TouchSounds::Load(0, "tap", false);
    TouchSounds::Load(1, "missing");
    // Bind takes the channel first, then the sound. Channels 0 and 1 share the tap, and channel 2
    // gets the sound whose file doesn't exist.
    TouchSounds::Bind(0, 0);
    TouchSounds::Bind(1, 0);
    TouchSounds::Bind(2, 1);
    for (int i = 0; i < 5; ++i) device->Pull(Clock::Now(), &output);
    EXPECT_EQ(Last(), 0);
    TouchSounds::Play(2);
    TouchSounds::Play(0);
    // Emptied so that front() is the first sample of the next block: the tap must begin right
    // there, not somewhere within the block.
    output.clear();
    device->Pull(Clock::Now(), &output);  // no frame has passed
    EXPECT_NEAR(output.front(), 0.25f, 0.001);
    TouchSounds::Play(1);
    TouchSounds::SetVolume(0, 0.5f);
    device->Pull(Clock::Now(), &output);
    device->Pull(Clock::Now(), &output);
    // Channel 0 at half volume gives 0.125 and channel 1 adds 0.25. The same sound on two channels
    // overlaps instead of restarting.
    EXPECT_NEAR(Last(), 0.375f, 0.001);
    TouchSounds::Stop(1);
    // A tap that is stopped before the next block must leave no trace in it.
    TouchSounds::Play(0);
    TouchSounds::Stop(0);
    device->Pull(Clock::Now(), &output);
    EXPECT_EQ(Last(), 0);
    TouchSounds::Play(0);
    TouchSounds::Close();
    device->Pull(Clock::Now(), &output);
    EXPECT_EQ(Last(), 0);
    TouchSounds::Play(0);
    device->Pull(Clock::Now(), &output);
    EXPECT_EQ(Last(), 0);
}

// Sixty quick taps while the mixer is full: each is heard in the very next block, and nothing is allocated for it.
TEST_F(SourceTest, TapsAreOnTimeInAFullMixer) {
    // 64 plays fill the mixer. At volume 0.02 each adds 0.1 * 0.02 = 0.002, which leaves plenty of
    // room for the tap's 0.25.
    SoundSource* source = Source("levels", "theme");
    source->SetVolume(0.02f);
    for (int i = 0; i < 64; ++i) source->Play();
    Write(Path("tap.flac"), WaveFile::Pack(std::vector<float>(2 * 480, 0.25f), 2));
    TouchSounds::Open(folder);
    TouchSounds::Load(0, "tap", false);
    for (int channel = 0; channel < TouchSounds::Channels; ++channel) TouchSounds::Bind(channel, 0);
    Run(10);
    const float others = Last();
    // Room for 240 blocks, four for each of the 60 taps. Without it, the growing output would
    // itself allocate and spoil the count below.
    output.reserve(output.size() + 240 * Rate / 60 * 2);
    const size_t allocations = AllocationCount();
    for (int tap = 0; tap < 60; ++tap) {
        TouchSounds::Play(tap % TouchSounds::Channels);
        device->Pull(Clock::Now(), &output);
        ASSERT_NEAR(Last(), others + 0.25f, 0.01f) << "tap " << tap;
        // Three more blocks let the short tap run out, so the next one starts from the level of
        // the others again.
        for (int block = 0; block < 3; ++block) device->Pull(Clock::Now(), &output);
        ASSERT_NEAR(Last(), others, 0.01f);
    }
    EXPECT_EQ(AllocationCount(), allocations);
    TouchSounds::Close();
}

}  // namespace
