/*
 * Checks how the player's settings are loaded, repaired, saved and handed to a live. Settings are
 * kept as JSON text in Preferences: the tests store such text and load it, or save a setting and
 * look at the text or at what is applied from it. Defaults and limits are shared by the whole
 * program, so the fixture puts them back around a test. In the fields named Mute, true means that
 * the sound is heard.
 */
#include "frame/data/UserSetting.h"

#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "frame/data/LocalData.h"
#include "frame/data/SettingUtility.h"
#include "session/LiveSceneParameter.h"
#include "session/LiveUserSetting.h"
#include "tests/frame/Tables.h"

using namespace Ovra;
using namespace Ovra::UserSetting;
using Live::VisualMode;

struct UserSettingTest : TableTest {
    void SetUp() override {
        TableTest::SetUp();
        Preferences::DeleteAll();
        SettingUtility::SetMVVisualModeLimit(VisualMode::None);
    }
    void TearDown() override {
        // LocalData overwrites these static values in one test. Without this, later tests would
        // begin with its numbers.
        LiveSetting::volumeMax = 10, LiveSetting::defalutVolume = 5, LiveSetting::defaultIcon = 0, LiveSetting::timingRatio = 16.666666f;
        TableTest::TearDown();
    }
    static void Store(std::string_view json) { Preferences::SetString("UserLiveSetting", json); }
};

TEST_F(UserSettingTest, LiveSettingsBeginWithTheirDefaults) {
    const LiveSetting setting = LoadLiveSetting();
    EXPECT_EQ(setting.liveVisualMode, VisualMode::Simple3D);
    EXPECT_EQ(setting.mvVisualMode, VisualMode::Normal3D);
    // Puts three volumes into one number, so 555 means that each of them is 5.
    EXPECT_EQ(setting.volumeSong * 100 + setting.volumeSe * 10 + setting.volumeTap, 555);
    EXPECT_EQ(setting.userDefalutSpeed, 1);
    EXPECT_EQ(SettingUtility::GetMVVisualModeLimit(), VisualMode::Rich3D);
}

TEST_F(UserSettingTest, TheLocalDataTunesTheDefaults) {
    BuildIn("LocalData/BMD.mld",
            "<ssp>param_live_setting_volume_max<cn>20<sp>param_live_setting_volume_volume<cn>8"
            "<sp>param_live_setting_timing_ratio<cn>12500<sp>param_live_setting_default_icon<cn>2");
    // Has to run before the settings are loaded, as it fills the static values that their defaults
    // come from. The ratio is given in thousandths: 12500 becomes 12.5.
    Make<LocalData>()->Initialize();
    const LiveSetting setting = LoadLiveSetting();
    EXPECT_EQ(setting.volumeSong, 8);
    EXPECT_EQ(setting.iconType, 2);
    EXPECT_EQ(LiveSetting::volumeMax, 20);
    EXPECT_EQ(LiveSetting::timingRatio, 12.5f);
}

TEST_F(UserSettingTest, OldAndDamagedLiveSettingsAreRepaired) {
    // Text with visualMode has one mode for both uses, while text with init111 has two. The limit
    // holds back the MV mode but not the live mode: with visualMode 0 and a limit of Normal3D, the
    // live keeps Rich3D. A live mode of 9 is out of range and becomes the default, Simple3D. An MV
    // mode of -1 gives Rich3D beside a live mode of 1, but Normal3D beside the 9.
    const struct {
        const char* json;
        VisualMode limit, live, mv;
    } cases[] = {
        {R"({"visualMode":4})", VisualMode::None, VisualMode::Simple2D, VisualMode::Normal3D},
        {R"({"visualMode":0})", VisualMode::None, VisualMode::Rich3D, VisualMode::Rich3D},
        {R"({"visualMode":0})", VisualMode::Normal3D, VisualMode::Rich3D, VisualMode::Normal3D},
        {R"({"liveVisualMode":9,"mvVisualMode":-1,"init111":true})", VisualMode::None, VisualMode::Simple3D, VisualMode::Normal3D},
        {R"({"liveVisualMode":1,"mvVisualMode":-1,"init111":true})", VisualMode::None, VisualMode::Normal3D, VisualMode::Rich3D},
        {R"({"liveVisualMode":1,"mvVisualMode":4,"init111":true})", VisualMode::None, VisualMode::Normal3D, VisualMode::Normal3D},
    };
    for (const auto& [json, limit, live, mv] : cases) {
        SettingUtility::SetMVVisualModeLimit(limit);
        Store(json);
        const LiveSetting setting = LoadLiveSetting();
        EXPECT_EQ(setting.liveVisualMode, live) << json;
        EXPECT_EQ(setting.mvVisualMode, mv) << json;
        EXPECT_EQ(setting.volumeSong, 0) << json;  // values that the stored text lacks are zero
    }
    // Text that can't be parsed gives the full defaults, here a volume of 5, unlike readable text
    // that lacks values.
    Store("{damaged");
    EXPECT_EQ(LoadLiveSetting().volumeSong, 5);
}

TEST_F(UserSettingTest, SpeedsAreKeptBySong) {
    // Four of the six entries are dropped: one whose speed isn't a number, two without a colon and
    // one without a song.
    Store(R"({"speedJson":"7:x,101:1.5,no,:3,205:0.8,9"})");
    LiveSetting setting = LoadLiveSetting();
    ASSERT_EQ(setting.speed.size(), 2u);
    EXPECT_EQ(setting.speed[101], 1.5f);
    SaveLiveSetting(setting);
    Preferences::Reload();  // drops what hasn't been saved
    const std::string stored = Preferences::GetString("UserLiveSetting");
    EXPECT_NE(stored.find(R"("mvVisualMode":0,"speedJson":"101:1.5,205:0.8","userDefalutSpeed":0)"), stored.npos) << stored;
}

TEST_F(UserSettingTest, SystemSettingsAreStoredAndApplied) {
    SystemSetting setting = LoadSystemSetting();
    EXPECT_EQ(setting.bgm, 5);
    setting.bgm = 7;
    setting.bgmMute = false;
    setting.landscapeRotationMode = LandscapeRotationMode::Right;
    setting.portraitRotationMode = PortraitRotationMode::Reverse;
    SaveSystemSetting(setting);
    // The names and the enum numbers are the stored format, so a change to them would misread
    // settings that were saved earlier.
    EXPECT_EQ(Preferences::GetString("UserSystemSetting"),
              R"({"bgm":7,"effect":5,"voice":5,"bgmMute":false,"effectMute":true,"voiceMute":true,"landscapeRotationMode":2,)"
              R"("portraitRotationMode":1,"soundQualityType":0,"lumethDisplayType":0,"VoiceDownload":false,)"
              R"("NoticeVitarity":true,"NoticeGasha":true,"NoticeLumeth":true})");
    // Takes no argument and applies the stored setting, so the save has to come first.
    SetSystemSetting();
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeRight);
    EXPECT_TRUE(SettingUtility::WhetherUseReversePortraitScreen());
}

TEST_F(UserSettingTest, ALiveTakesItsParametersFromTheSettings) {
    LiveSetting setting;
    setting.songMute = false;
    setting.volumeSe = 15;
    setting.volumeTap = 3;
    setting.backFade2D = 5;
    setting.backFade3D = 1;
    setting.timing = 40;
    setting.speed[8] = 1.5f;
    setting.userDefalutSpeed = 0.5f;
    setting.soroCamera = 1;
    setting.mvText = false;
    setting.playSe = false;
    SaveLiveSetting(setting);
    SystemSetting system;
    system.landscapeRotationMode = LandscapeRotationMode::Right;
    SaveSystemSetting(system);

    auto* param = Make<Live::LiveSceneParameter>();
    Live::LiveSceneParameterData& live = *param->data;
    live.songId = 8;
    live.specialDirection = Live::SpecialDirection::Buzzer;
    // Reads both settings from Preferences, so they have to be saved before. The song volume is 0
    // because songMute is false, the effect volume of 15 is limited to the maximum of 10, and the
    // tap volume is 3 / 10.
    CopyInLiveParam(*param);
    EXPECT_EQ(live.bgmVolume, 0);
    EXPECT_EQ(live.seVolume, 1);
    EXPECT_EQ(live.tapVolume, 0.3f);
    EXPECT_EQ(live.bg2dBright, 0.85f);
    EXPECT_EQ(live.bg3dBright, 0.75f);
    EXPECT_EQ(live.rhythmGameData.speedMul, 1.5f);
    EXPECT_FALSE(live.rhythmGameData.evalSe);
    EXPECT_NEAR(live.rhythmGameData.noteDelay, 150 + 500, 0.01);  // the timing of 40 is limited to 30 steps, which are 500 ms
    EXPECT_EQ(live.portraitCameraMode, Live::PortraitCameraMode::Mix);
    EXPECT_TRUE(live.MVLyricOFF && !live.MVTitleOFF);
    EXPECT_EQ(live.landscapeDirection, Live::LandscapeDirection::UpsideDown);
    EXPECT_EQ(live.specialDirection, Live::SpecialDirection::None);

    live.songId = 9;
    live.screenMode = Live::ScreenMode::Portrait;
    live.playMode = Live::PlayMode::Story;
    // Set again, because the first call cleared it. This time, in a portrait story, it stays.
    live.specialDirection = Live::SpecialDirection::Buzzer;
    CopyInLiveParam(*param);
    EXPECT_EQ(live.rhythmGameData.speedMul, 0.5f);
    EXPECT_EQ(live.portraitCameraMode, Live::PortraitCameraMode::Loop);
    EXPECT_EQ(live.specialDirection, Live::SpecialDirection::Buzzer);
}

// The two directions aren't inverses: Rich3D is sent as 1, but a received 1 means Simple2D. A
// number without a mode, such as 6, gives None.
TEST_F(UserSettingTest, QualitiesOfTheServerAreNotWhatItIsTold) {
    using Connection::LiveQuality, Connection::MvQuality;
    EXPECT_EQ(LiveDefC2S(VisualMode::Rich3D), LiveQuality(1));
    EXPECT_EQ(LiveDefS2C(LiveQuality(1)), VisualMode::Simple2D);
    EXPECT_EQ(LiveDefC2S(VisualMode::None), LiveQuality::None);
    EXPECT_EQ(LiveDefS2C(LiveQuality::RichPlus3D), VisualMode::Rich3D);
    EXPECT_EQ(LiveDefS2C(LiveQuality(6)), VisualMode::None);
    EXPECT_EQ(MvDefS2C(MvQuality::High), VisualMode::Rich3D);
    EXPECT_EQ(MvDefS2C(MvQuality::None), VisualMode::None);
}
