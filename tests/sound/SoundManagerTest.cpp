/*
 * Plays cues through the game's sound managers and checks what comes out of a device that the
 * tests advance by hand. Each cue has a steady level of its own, so the sum that Heard returns
 * tells which cues sound together: 3 can be "a" with "b", or "c" alone. Other tests check which
 * sheets are registered, that a live's sources are shared between its managers, and that the loss
 * of the output is reported.
 */
#include "sound/IdolCodes.h"
#include "sound/LiveSoundManager.h"
#include "sound/RepeatingSound.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/TavicInterruptWatcher.h"
#include "tests/sound/SoundTest.h"

namespace {

using Status = SoundSource::Status;

// Adds one sheet with the levels 1, 2 and 3 for "a", "b" and "c". Its cues last four seconds
// instead of the usual one, so that they don't end by themselves while a test still counts them.
struct SoundManagerTest : SoundTest {
    void SetUp() override {
        SoundTest::SetUp();
        Store("song3_x", {"a", "b", "c"}, 4);
        ASSERT_TRUE(sounds->AddCueSheet("song3_x"));
    }
};

TEST_F(SoundManagerTest, ASecondStartFindsAllThere) {
    const size_t components = object->Components().size();
    const auto live = sounds->Live;
    ASSERT_TRUE(live);
    // SetUp has already run initialize once. A second run must neither add components nor replace
    // the live's manager.
    Run(sounds->initialize());
    EXPECT_EQ(object->Components().size(), components);
    EXPECT_EQ(sounds->Live, live);
    EXPECT_EQ(sounds->TitleCallCueList.size(), std::size(Ovra::IdolCodes) + 1);

    Run(sounds->reload());
    // The sheet that SetUp added is gone from the log after a reload.
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install");
}

TEST_F(SoundManagerTest, EffectsHaveTwoSources) {
    sounds->playDirectSE("song3_x", "a");
    sounds->playOneShot(Manager::SE2, "song3_x", "b", 0);
    EXPECT_EQ(Heard(), 3);
    sounds->stopSE();
    // The level falls from 1 + 2 to 2: stopSE ends the direct effect "a", but not "b", which plays
    // on SE2.
    EXPECT_EQ(Heard(), 2);
    sounds->stopAll();
    EXPECT_EQ(Heard(), 0);
    sounds->playBack(Manager::SE_LIVE_HOLD, "song3_x", "c", 0, false, true);
    EXPECT_EQ(sounds->SoundSourceSELoop->Volume(), 0.8f);
    // playOneShot accepts SE2, but GetSoundSource has no single source to return for it.
    EXPECT_THROW(sounds->GetSoundSource(Manager::SE2), std::exception);
}

TEST_F(SoundManagerTest, ACountEndsAlone) {
    {
        const Sonex::RepeatingSound counting("song3_x", "a");
        sounds->playDirectSE("song3_x", "b");
        EXPECT_EQ(Heard(), 3);
    }
    // The end of the scope destroys the RepeatingSound and with it the sound of "a". The direct
    // effect "b" goes on, so 3 becomes 2.
    EXPECT_EQ(Heard(), 2);
}

TEST_F(SoundManagerTest, MusicVoicesAndSingers) {
    sounds->playDirectBGM("song3_x", "a", 0, false);
    sounds->playBGMSeamless("song3_x", "a");  // the music continues
    EXPECT_EQ(Heard(), 1);
    EXPECT_GT(sounds->getBGMTime(), 0.01);
    sounds->playBGMSeamless("song3_x", "b");
    // Another cue replaces the music. Once "a" has faded out, only the 2 of "b" is left.
    EXPECT_EQ(Heard(Faded), 2);
    sounds->stopBGM();
    EXPECT_FALSE(sounds->isPlayBGM());
    sounds->playBGMSeamless("song3_x", "b");  // begins again, though the stopped music still fades
    EXPECT_EQ(Heard(Faded), 2);
    sounds->playDirectVoice("song3_x", "c");
    sounds->playDirectVoice("song3_x", "");  // plays nothing
    // The music's 2 and the voice's 3. The empty name doesn't stop the voice that is already
    // playing, either.
    EXPECT_EQ(Heard(), 5);
    sounds->pauseAll();
    EXPECT_EQ(Heard(), 0);
    sounds->resumeAll();
    EXPECT_EQ(Heard(), 5);
    sounds->StopSoundSource(Manager::BGM);
    sounds->vocalProgCategoryVolume = 1;
    sounds->playSong(Manager::RIGHT, "song3_x", "b", 0, false);
    EXPECT_EQ(sounds->SoundSourceSong3Parallel[3]->GetStatus(), Status::Playing);
    // The music has faded out by now, so this is the voice's 3 and the song's 2. Muting the song
    // then takes away just its 2.
    EXPECT_EQ(Heard(Faded), 5);
    sounds->muteSong(Manager::RIGHT, true);
    EXPECT_EQ(Heard(), 3);
    sounds->playSection(Manager::BGM, "song3_x", "a", 0.2f);
    EXPECT_EQ(Heard(), 4);
    // The section of "a" ends without a call to stop it. After its fade the voice's 3 remains.
    EXPECT_EQ(Heard(12 + Faded), 3);

    Routine stop = sounds->safeStopAll();
    EXPECT_FALSE(stop.Step());
}

TEST_F(SoundManagerTest, SheetsUpToTheLimitAndByFamily) {
    Store("bgm_inst_1", {"a"});
    Store("memory_001mir_1", {"a"});
    Store("system_live_001mir", {"a"});
    Store("se_system", {"a"});
    EXPECT_TRUE(sounds->AddBGMInstCuesheet("bgm_inst_1"));
    EXPECT_TRUE(sounds->AddCommuVoiceCueSheet("memory_001mir_1"));
    EXPECT_TRUE(sounds->AddSystemVoiceCueSheet("system_live_001mir"));
    EXPECT_TRUE(sounds->AddGeneralCueSheet("se_system"));
    EXPECT_FALSE(sounds->AddGeneralCueSheetAll());
    sounds->UnloadBGMInstAll();
    sounds->UnloadCommuSound();
    sounds->UnloadSystemvoiceAll();
    // Each of the three calls removes the sheets of its own family only, and the log keeps the
    // others in the order in which they were added.
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install,song3_x,se_system");
    Manager::RemoveCuesheet("song3_x");
    EXPECT_TRUE(sounds->AddCueSheet("song3_x"));  // RemoveCuesheet deletes only the file, so the sheet is still registered
    sounds->UnloadCuesheetAll();
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install,se_system");

    // A sheet whose file is missing can be added once the file is there.
    EXPECT_FALSE(sounds->AddCueSheet("song3_x"));
    Store("song3_x", {"a"});
    EXPECT_TRUE(sounds->AddCueSheet("song3_x"));

    // The limit counts names, not files, so one file under many names is enough to reach it. The
    // count serves as the next name and grows with each sheet, so no name comes twice. The 128th
    // sheet is still accepted and the 129th is refused.
    const std::string path = Ovra::SonexSoundUtility::Song3FullPath("song3_x");
    while (SoundRegistry::Count() < 127) ASSERT_TRUE(sounds->AddCueSheet(std::to_string(SoundRegistry::Count()), path, {}));
    EXPECT_TRUE(sounds->AddCueSheet("last", path, {}));
    EXPECT_FALSE(sounds->AddCueSheet("more", path, {}));
    EXPECT_EQ(SoundRegistry::Count(), 128);
    sounds->RemoveCuesheetAll();
    EXPECT_EQ(SoundRegistry::Count(), 0);
}

TEST_F(SoundManagerTest, SoundsOfLivesOutliveTheirManager) {
    const auto live = sounds->Live;
    live->PlayBack(Sonex::LiveSoundManager::BGM, "song3_x", "a", 100, false, true);
    EXPECT_EQ(Heard(), 1);
    // The music was started at 100, so its time can't be less. A source that has played nothing
    // reports 0.
    EXPECT_GE(live->SoundSourceBGM->timeSyncedWithAudio(), 100);
    EXPECT_EQ(live->SoundSourceSE->timeSyncedWithAudio(), 0);
    live->UpdateParallelSongVolume(3);
    live->PlaySong(Sonex::LiveSoundManager::LEFT_LEFT, "song3_x", "b", 0, false);
    EXPECT_EQ(live->SoundSourceSong3Parallel[2]->Volume(), 0.71f);
    live->MuteSong(Sonex::LiveSoundManager::LEFT_LEFT, false);
    // Ending the mute sets 0.8, not the 0.71 that the source had for three parallel songs.
    EXPECT_EQ(live->SoundSourceSong3Parallel[2]->Volume(), 0.8f);
    EXPECT_THROW(live->UpdateParallelSongVolume(6), std::exception);

    auto* next = SceneObject::Create("Next")->Add<Sonex::LiveSoundManager>();
    next->Initialize();
    // The second manager takes over the sources of the first instead of creating its own. That is
    // why its StopAll also silences the music that the first one started.
    EXPECT_EQ(next->SoundSourceBGM, live->SoundSourceBGM);
    EXPECT_EQ(next->SoundSourceSong3Parallel[4], live->SoundSourceSong3Parallel[4]);
    next->StopAll();
    EXPECT_EQ(Heard(), 0);
}

TEST_F(SoundManagerTest, WhatBeginsInALiveLeavesItsOtherSoundsAlone) {
    using enum Sonex::LiveSoundManager::SOUND_SOURCE;
    const auto live = sounds->Live;
    live->PlayDirectSE("song3_x", "a");
    live->PlayBack(BGM, "song3_x", "b", 0, false, true);
    live->PlayBack(ENV, "song3_x", "c", 0, false, true);
    live->PlayBack(SE_LIVE_HOLD, "song3_x", "c", 0, false, true);
    // All four go on together: 1 + 2 + 3 + 3. If one start had stopped another, the sum would be
    // lower.
    EXPECT_EQ(Heard(90), 9);  // by then, a stopped effect would have faded out
}

TEST_F(SoundManagerTest, TheLossOfTheOutputIsToldOnce) {
    sounds->TavicInterruptWatcher->AddOnStopped([] { trace.push_back("old"); });
    sounds->TavicInterruptWatcher->AddOnStopped([] { trace.push_back("stopped"); });
    sounds->TavicInterruptWatcher->AddOnResumed([] { trace.push_back("resumed"); });
    Frames(3);
    device->Lose();
    Frames(120);
    // "old" is missing because a second AddOnStopped replaces the first callback. The 120 frames
    // after the loss bring no further report.
    EXPECT_EQ(Traced(), "stopped resumed");
    sounds->playDirectBGM("song3_x", "a", 0, false);  // music also plays without an output
    Frames(5);
    EXPECT_TRUE(sounds->isPlayBGM());
    // Longer than the four seconds of the cue, which doesn't loop. Music must come to its end
    // without an output, too, or code that waits for it would hang.
    Frames(300);
    EXPECT_FALSE(sounds->isPlayBGM());
}

}  // namespace
