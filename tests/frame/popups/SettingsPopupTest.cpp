/*
 * Checks the popup for sound and notice settings. Changes of the sound are heard at once through
 * the mixer's categories, but they reach Preferences when the player confirms, and closing the
 * popup with the back key brings back the stored volumes. SetUp clears the stored settings before
 * the popup opens, so a test begins with the defaults.
 */
#include "engine/audio/MixSettings.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Slider.h"
#include "shell/views/SystemSettingContent.h"
#include "tests/scenes/MainScene.h"
#include "ui/controls/VyxoToggle.h"

using namespace Ovra;

struct SettingsPopup : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        Preferences::DeleteAll();
        Open(ViewType::Navi);
        Show();
    }
    void Show() {
        content = PopupManager::Instance()->ShowContent<SystemSettingContent>("Navi/SystemSettingContent");
        Frames(60);
    }
    static float Heard(std::string_view category) { return MixSettings::CategoryVolume(category); }
    void Switch(const SystemSettingContent::Toggle& toggle) {
        toggle->OnPointerDown({});
        toggle->OnPointerClick({});
    }

    Ref<SystemSettingContent> content;
};

TEST_F(SettingsPopup, VolumesAreHeardAtOnceAndGoBackUnlessConfirmed) {
    content->sliderBgm->SetValue(2);
    // A toggle that is on means that the sound is heard, so this first switch silences it.
    Switch(content->goSeMute);
    EXPECT_FLOAT_EQ(Heard("bgm_option"), 0.2f);
    EXPECT_EQ(Heard("se_option"), 0);
    PressBack();
    EXPECT_FLOAT_EQ(Heard("bgm_option"), 0.5f);
    EXPECT_FLOAT_EQ(Heard("se_option"), 0.5f);
    Settle();

    Show();
    EXPECT_EQ(content->sliderBgm->Value(), 5);
    content->sliderBgm->SetValue(3);
    Switch(content->goVoiceMute);
    Switch(content->goCheck_TrainingTicket);
    content->Window->OnClickButton(1);
    Settle();
    const auto stored = UserSetting::LoadSystemSetting();
    EXPECT_EQ(stored.bgm, 3);
    EXPECT_FALSE(stored.voiceMute);
    // This notice belongs to goCheck_TrainingTicket, despite the different name.
    EXPECT_FALSE(stored.NoticeGasha);
    EXPECT_TRUE(stored.NoticeVitarity && stored.NoticeLumeth);
    EXPECT_FLOAT_EQ(Heard("bgm_option"), 0.3f);
    EXPECT_EQ(Heard("voice_option"), 0);
}

TEST_F(SettingsPopup, AResetOfTheSoundIsNotStoredByItself) {
    UserSetting::SystemSetting quiet;
    quiet.voice = 1;
    quiet.effectMute = false;
    UserSetting::SaveSystemSetting(quiet);
    // The popup that SetUp opened was filled before the save, so it is closed and opened again to
    // show the new values.
    content->Hidden(PopupAnswer::Cancel);
    Settle();
    Show();
    EXPECT_FALSE(content->goSeMute->IsOn);
    content->OnSoundResetButton();
    EXPECT_TRUE(content->goSeMute->IsOn);
    EXPECT_FLOAT_EQ(Heard("voice_option"), 0.5f);
    // The reset changes what is shown and heard, while the stored volume stays at 1.
    EXPECT_EQ(UserSetting::LoadSystemSetting().voice, 1);
    content->Hidden(PopupAnswer::Cancel);
    Settle();
}
