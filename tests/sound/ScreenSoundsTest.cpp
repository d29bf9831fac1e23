/*
 * Checks which sounds are heard when screens ask for effects, voices and music. Heard() gives the
 * summed level of what is sounding, and since each cue of a stored sheet is as loud as its place
 * in the list, the number shows which cues play: 1 is the first, 2 the second, 3 both. With Faded
 * it measures after fades have ended. The music tests build their own sheet with chosen levels, so
 * that theme, time of day and section can be read from one number.
 */
#include "catalog/LumethSoundManager.h"
#include "catalog/SoundUtility.h"
#include "net/Connection.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/ViewManager.h"
#include "tests/sound/SoundTest.h"
#include "wire/Cards.h"
#include "wire/Lives.h"

using namespace Ovra;

namespace {

struct ScreenSoundsTest : SoundTest {
    // Fills the reply cache by hand so that no request is needed. Idol 1 stands for 001mir and
    // song 12 for x, which leads to the sheet song3_x; other ids are unknown.
    void SetUp() override {
        SoundTest::SetUp();
        auto* connection = object->Add<Connection::Connection>();
        auto idols = std::make_shared<Connection::GetIdolListReply>();
        idols->idol_list.emplace_back().mst_idol_id = 1;
        idols->idol_list.back().resource_id = "001mir";
        connection->cache.getIdolListReply = idols;
        auto songs = std::make_shared<Connection::GetSongListReply>();
        songs->song_list.emplace_back().mst_song_id = 12;
        songs->song_list.back().resource_id = "x";
        connection->cache.getSongListReply = songs;
        screens = object->Add<LumethSoundManager>();
        game = object->Add<GameData>();
    }
    LumethSoundManager* screens = nullptr;
    GameData* game = nullptr;
};

TEST_F(ScreenSoundsTest, EffectsByKindAndName) {
    Store("se_system", {"get_item", "level_up"});
    sounds->AddGeneralCueSheet("se_system");
    SystemSounds::PlayOneShot(SEType::Get_item);
    screens->PlaySE("level_up", false);
    // An empty name plays nothing, so the sum stays at 1 + 2 = 3.
    screens->PlaySE("", false);
    EXPECT_EQ(Heard(), 3);
    // Stops level_up, while the one-shot sound get_item runs on with its level of 1.
    screens->StopSE();
    EXPECT_EQ(Heard(), 1);
    sounds->stopAll();
    // Decide comes from the built-in sheet first_install, so it works without adding a sheet.
    screens->PlaySE(SEType::Decide, false);
    EXPECT_EQ(sounds->SoundSourceSE->CueSheetName() + "/" + sounds->SoundSourceSE->CueName(), "first_install/decide");
}

TEST_F(ScreenSoundsTest, VoicesOfIdolsLastAsLongAsTheScreen) {
    // The idol's resource id appears twice, once in the sheet name and once at the end of the cue
    // name. An unknown idol gives an empty name.
    EXPECT_EQ(LumethSoundManager::GetIdolVoiceCueName(1, IdolVoiceType::Lesson, "success_001"), "system_lesson_001mir_success_001_001mir");
    EXPECT_EQ(LumethSoundManager::GetIdolVoiceCueName(2, IdolVoiceType::Lesson, "success_001"), "");
    Serve("system_live_001mir", {"system_live_001mir_a_001mir", "system_live_001mir_b_001mir"});
    StartUp();
    screens->PlayIdolVoice(1, IdolVoiceType::Live, "a");  // not loaded yet
    EXPECT_EQ(Heard(), 0);
    Run(screens->LoadIdolVoice(1, IdolVoiceType::Live));
    screens->PlayIdolVoice(1, IdolVoiceType::Live, "a");
    EXPECT_EQ(Heard(), 1);
    screens->PlayIdolVoice(1, IdolVoiceType::Live, "b");  // stops the voice "a"
    EXPECT_EQ(Heard(), 2);
    // Ends the voice and also removes the sheet that LoadIdolVoice had registered.
    screens->Reset();
    EXPECT_EQ(Heard(Faded), 0);
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install");

    // This time the sheet is registered directly and not through LoadIdolVoice, so Reset must
    // leave it alone.
    sounds->AddSystemVoiceCueSheet("system_live_001mir");  // the 3D home, which stays loaded behind the screens, keeps its voices
    screens->PlayIdolVoice(1, IdolVoiceType::Live, "a");
    screens->Reset();
    EXPECT_TRUE(Manager::getCueInfo("system_live_001mir", "system_live_001mir_a_001mir"));
}

TEST_F(ScreenSoundsTest, ACardSpeaksOnceItsVoiceHasCome) {
    const std::string sheet = "card_list_001mir0014";
    EXPECT_EQ(LumethSoundManager::GetCardVoiceCueName("001mir0014", CardVoiceType::Awake), sheet + "_awake_001mir");
    Serve(sheet, {sheet + "_awake_001mir", sheet + "_gasha_001mir"});
    StartUp();
    const auto wait = [&] {
        // Loading takes an unknown number of frames. The limit of 300 lets the test fail instead
        // of hanging if the voice never comes.
        for (int i = 0; i < 300 && screens->IsCardVoiceLoading(); ++i) Frames(1);
        Frames(20);
    };
    screens->PlayCardVoice("001mir0014", CardVoiceType::Awake, false);
    screens->PlayCardVoice("001mir0014", CardVoiceType::Gasha, false);  // ignored, as only one voice loads at a time
    EXPECT_TRUE(screens->IsCardVoiceLoading());
    wait();
    EXPECT_EQ(Heard(), 1);
    screens->PlayCardVoice("001mir0014", CardVoiceType::Gasha, false);
    // A sum of 2 and not 3 shows that the first voice is no longer heard.
    EXPECT_EQ(Heard(), 2);

    // A voice that is stopped while it downloads is saved for the next time.
    screens->Reset();
    // With the files gone, the voice has to be downloaded again.
    Manager::RemoveAllLocalFiles();
    screens->PlayCardVoice("001mir0014", CardVoiceType::Awake, false);
    screens->StopCardVoice();
    // Stopping prevents the playback, not the saving, so the file still appears after some frames.
    for (int i = 0; i < 300 && !SonexSoundUtility::IsFileExists(sheet); ++i) Frames(1);
    EXPECT_EQ(Heard(10), 0);
    // Heard without waiting this time, because the sheet is now read from disk.
    screens->PlayCardVoice("001mir0014", CardVoiceType::Awake, false);
    EXPECT_EQ(Heard(), 1);
}

TEST_F(ScreenSoundsTest, TheNavigatorDoesNotInterrupt) {
    using enum SoundUtility::NaviVoice;
    const std::string key = SoundUtility::GetNaviVoiceKey(LumethGasha1);
    EXPECT_EQ(key, "system_navi_908rit_lumeth_gasha_00_908rit");
    EXPECT_EQ(SoundUtility::GetNaviVoiceKey(Num), "");
    // The order gives StoryMain1 the level 1 and LumethGasha1 the level 2.
    Store("system_navi_908rit", {SoundUtility::GetNaviVoiceKey(StoryMain1), key}, 5);
    sounds->AddGeneralCueSheet("system_navi_908rit");
    SoundUtility::PlayNaviVoiceIfQuiet(StoryMain1);
    // A voice is already playing, so this one is dropped and not queued. PlayNaviVoice below
    // replaces the running voice instead.
    SoundUtility::PlayNaviVoiceIfQuiet(LumethGasha1);
    EXPECT_EQ(Heard(), 1);
    SoundUtility::PlayNaviVoice(LumethGasha1);
    EXPECT_EQ(Heard(), 2);
    screens->Reset();  // as at a change of screens: the voice stops, so the next one isn't ignored
    SoundUtility::PlayNaviVoiceIfQuiet(StoryMain1);
    EXPECT_EQ(Heard(), 1);
    sounds->stopVoice();
    // A voice that is fading out no longer counts as playing, even while it can still be heard.
    EXPECT_FALSE(sounds->isPlayVoice());
    EXPECT_EQ(Heard(), 1);  // it fades instead of being cut off
    EXPECT_EQ(Heard(Faded), 0);
}

// ---- the music of the screens ----

struct MusicTest : ScreenSoundsTest {
    void SetUp() override {
        ScreenSoundsTest::SetUp();
        std::vector<Cue> cues;
        std::vector<CueSheetFile::NewWave> waves;
        // One second at a constant level, so a measurement gives the same value at any moment.
        // Returns the index by which a track refers to the wave.
        const auto wave = [&](float level) {
            waves.push_back({.samples = std::vector<float>(AudioDevice::Rate, level), .channels = 1});
            return int(waves.size()) - 1;
        };
        const auto add = [&](Cue cue) {
            // The id is the cue's position in the list, so it must be taken before the cue is
            // added.
            cue.id = int(cues.size());
            cues.push_back(std::move(cue));
        };
        // The theme has a track for each section, and is louder at night.
        for (const std::string time : {"day", "night"}) {
            // This first track belongs to no section and always sounds. By day it gives 10, to
            // which the section adds 1 for room3, 2 for idol or 3 for navi; at night it starts
            // from 20. Heard() counts hundredths, so the daytime theme in room3 is 0.1 + 0.01, or
            // 11.
            Cue theme{.name = "lumeth_main_" + time, .loopEnd = AudioDevice::Rate, .tracks = {{.wave = wave(time == "day" ? 0.1f : 0.2f)}}};
            int level = 1;
            for (const std::string section : {"room3", "idol", "navi"}) {
                theme.tracks.push_back({.wave = wave(0.01f * float(level++)), .in = {section}});
                // A switch cue has no track of its own. Playing it only chooses the section.
                add({.name = "lumeth_main_" + time + "_sw_" + section, .switchTo = section});
            }
            add(theme);
        }
        add({.name = "lesson", .loopEnd = AudioDevice::Rate, .tracks = {{.wave = wave(0.05f)}}});
        const auto bytes = CueSheetFile::Write(std::move(cues), waves).sheet;
        const std::string path = SonexSoundUtility::GetSoundInfoByCuesheetname("bgm_system").VoiceFullPath;
        Files::CreateFolder(path.substr(0, path.rfind('/')));
        Files::Replace(path, std::string(bytes.begin(), bytes.end()));
        // A fatal failure in SetUp keeps the test body from running, so music, still null at this
        // point, isn't used.
        ASSERT_TRUE(sounds->AddGeneralCueSheet("bgm_system"));

        music = object->Add<Lumeth::LumethBGMPlayer>();
        Frames(3);
        // Daytime and room 3 make 11 the theme's level at home.
        game->timeOfDay = TimeOfDay::Daytime;
        game->currentRoomID = 3;
    }
    Lumeth::LumethBGMPlayer* music = nullptr;
};

TEST_F(MusicTest, FollowsTheScreen) {
    // The order matters, because some views keep what the previous one left: Gasha stays at Navi's
    // 13 and SceneTransition at the 12 of the card list. The lesson has its own music at 5, and
    // Title is silent.
    const struct {
        ViewType view;
        int heard;
    } way[] = {{ViewType::Home, 11},
               {ViewType::Navi, 13},
               {ViewType::Gasha, 13},
               {ViewType::IdolCardList, 12},
               {ViewType::SceneTransition, 12},
               {ViewType::IdolNormalLessonEffect, 5},
               {ViewType::Shop, 13},
               {ViewType::Title, 0},
               {ViewType::Home, 11}};
    for (const auto& [view, heard] : way) {
        music->ChangeView(view);
        EXPECT_EQ(Heard(Faded), heard) << DescribeEnum(view).NameOf(int(view));
    }
    // The new time of day has no effect by itself. The theme turns to night at the next change of
    // view.
    game->timeOfDay = TimeOfDay::Night;
    music->ChangeBgm("bgm_system", "lumeth_main_day_sw_navi");
    EXPECT_EQ(Heard(Faded), 13);
    music->ChangeView(ViewType::Navi);
    EXPECT_EQ(Heard(Faded), 23);
    // The cue is named after the day, but the night theme is playing and only its section changes:
    // 20 + 2 = 22.
    music->ChangeBgm("bgm_system", "lumeth_main_day_sw_idol");
    EXPECT_EQ(Heard(Faded), 22);
    music->ChangeRoom(3);
    EXPECT_EQ(Heard(Faded), 21);
}

TEST_F(MusicTest, APickedSongTakesThePlaceOfTheHomesTheme) {
    game->playSongId_ = 12;
    music->ChangeView(ViewType::Home);  // the song's file is missing
    // A picked song that can't be played is dropped, and the theme takes over as if none had been
    // picked.
    EXPECT_EQ(game->playSongId_, 0);
    EXPECT_EQ(Heard(Faded), 11);

    Store("song3_x", {"song3_x_bgm", "song3_x_bgm_soundcheck"}, 9);
    game->playSongId_ = 12;
    music->ChangeView(ViewType::Home);
    // The level 2 belongs to the second cue, so the soundcheck version is preferred to the plain
    // one.
    EXPECT_EQ(Heard(Faded), 2);
    // Neither a change of room nor the transition screen brings back the theme while the picked
    // song plays.
    music->ChangeRoom(3);
    music->ChangeView(ViewType::SceneTransition);
    EXPECT_EQ(Heard(Faded), 2);
    EXPECT_TRUE(SoundUtility::IsPlaying("song3_x", "song3_x_bgm_soundcheck", Manager::BGM));
    music->ChangeView(ViewType::Gasha);
    // Gasha ends the picked song, and no theme starts in its place.
    EXPECT_EQ(Heard(Faded), 0);
}

}  // namespace
