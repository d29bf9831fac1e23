/*
 * Loads, repairs, saves and applies the player's settings, which are kept as JSON in the
 * preferences. Loading a LiveSetting first refreshes the shared tuning values, then reads the
 * record, converts an old one and finally repairs its visual modes. The functions that apply
 * system settings read the stored record, not one held by the caller, so changes must be saved
 * before they are applied. The server's quality numbers are converted to and from visual modes
 * here as well.
 */
#include "frame/data/UserSetting.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/core/WholeRecord.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/LocalData.h"
#include "frame/data/PerformanceController.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/SettingUtility.h"
#include "sound/SoundManager.h"

namespace Ovra::UserSetting {

using Live::VisualMode;

namespace {

// The check relies on the order of the enumerators: the valid modes lie between these two. It also
// catches numbers from a damaged record.
bool IsVisualMode(VisualMode mode) { return mode >= VisualMode::Rich3D && mode <= VisualMode::Simple2D; }

// Speeds by song, as "101:1.5,205:0.8".
std::string Encode(const OrderedMap<int, float>& speed) {
    std::string text;
    for (const auto& [song, value] : speed) text += (text.empty() ? "" : ",") + std::to_string(song) + ":" + Numbers::General(value);
    return text;
}

// Skips pairs that can't be read, so one bad pair doesn't cost the player the other speeds:
// "101:1.5,bad,205:x" gives just song 101. If a song is listed twice, the later value counts.
OrderedMap<int, float> Decode(std::string_view text) {
    OrderedMap<int, float> speed;
    for (const std::string& pair : Strings::Split(text, ",")) {
        const std::vector<std::string> parts = Strings::Split(pair, ":");
        if (parts.size() < 2) continue;
        const auto song = Numbers::ParseInt(parts[0]);
        const auto value = Numbers::ParseFloat(parts[1]);
        if (song && value) speed[*song] = *value;
    }
    return speed;
}

// MVs have two modes: Normal3D and, if the device may use it, Rich3D.
void Repair(LiveSetting& setting) {
    // The live mode is repaired first, because a missing MV mode is derived from it below.
    if (!IsVisualMode(setting.liveVisualMode)) setting.liveVisualMode = VisualMode::Simple3D;
    // A limit that was not chosen yet is stored as Rich3D, a change that outlasts this setting.
    // The comparison below needs a limit other than None.
    if (SettingUtility::GetMVVisualModeLimit() == VisualMode::None) SettingUtility::SetMVVisualModeLimit(VisualMode::Rich3D);
    // None means that no MV mode was chosen. Of the modes that were, Rich3D stays if the limit is
    // Rich3D too; others, such as Simple3D, become Normal3D.
    if (setting.mvVisualMode == VisualMode::None)
        setting.mvVisualMode = setting.liveVisualMode >= VisualMode::Simple3D ? VisualMode::Normal3D : VisualMode::Rich3D;
    else if (setting.mvVisualMode != VisualMode::Rich3D || SettingUtility::GetMVVisualModeLimit() != VisualMode::Rich3D)
        setting.mvVisualMode = VisualMode::Normal3D;
}

// Empty if nothing valid is stored.
template <class T>
std::optional<T> Stored(std::string_view key) {
    // A record that can't be parsed is logged and treated like a missing one, so callers need just
    // one fallback. It stays in the preferences until the next save.
    const std::string text = Preferences::GetString(key);
    try {
        if (!text.empty()) return Json::Read<T>(text);
    } catch (const JsonError& error) {
        Log::Warning(std::string(key) + ": " + error.what());
    }
    return std::nullopt;
}

}  // namespace

void LiveSetting::initialize() {
    // Without local data, the tuning values keep what they had.
    if (const auto data = LocalData::Instance()) {
        // The local data holds whole numbers, so the current value is cut to an int before it
        // serves as the fallback.
        const auto read = [&](std::string_view key, auto& value) { value = float(data->GetInt(key, int(value))); };
        read("param_live_setting_volume_max", volumeMax);
        read("param_live_setting_volume_volume", defalutVolume);
        read("param_live_setting_default_speed", defalutSpeed);
        read("param_live_setting_timing_min", timingMin);
        read("param_live_setting_timing_max", timingMax);
        // Stored in thousandths, as the ratio has a fraction: 16666 gives 16.666.
        timingRatio = float(data->GetInt("param_live_setting_timing_ratio", int(timingRatio * 1000))) / 1000;
        read("param_live_setting_default_icon", defaultIcon);
        read("param_live_setting_timing_se", defaultSe);
        read("param_live_setting_timing_soro_camera", defalutSoroCamera);
    }
    *this = LiveSetting();
}

LiveSetting LoadLiveSetting() {
    LiveSetting setting;
    // Needed even if a stored record replaces the members below, because the tuning values are
    // static and shared by all LiveSettings.
    setting.initialize();
    if (auto stored = Stored<LiveSetting>(PlayerPrefsKey::UserLiveSetting)) {
        setting = std::move(*stored);
        // The map itself isn't stored, so it is rebuilt from its text.
        setting.speed = Decode(setting.speedJson);
        // Old records lack init111, which is then read as false. Their single mode is copied to
        // lives as it is and reduced to Rich3D or Normal3D for MVs. Setting the flag keeps a later
        // load from overwriting the player's newer choices once the record is saved.
        if (!setting.init111) {
            setting.liveVisualMode = setting.visualMode;
            setting.mvVisualMode = setting.visualMode == VisualMode::Rich3D ? VisualMode::Rich3D : VisualMode::Normal3D;
            setting.init111 = true;
        }
    }
    // Comes after the conversion, so that converted modes are checked too.
    Repair(setting);
    return setting;
}

// Takes a copy, so the speedJson written here doesn't show up in the caller's object.
void SaveLiveSetting(LiveSetting setting) {
    setting.speedJson = Encode(setting.speed);
    Preferences::SetString(PlayerPrefsKey::UserLiveSetting, Json::Write(setting));
    Preferences::Save();
}

SystemSetting LoadSystemSetting() { return Stored<SystemSetting>(PlayerPrefsKey::UserSystemSetting).value_or(SystemSetting()); }

void SaveSystemSetting(const SystemSetting& setting) {
    Preferences::SetString(PlayerPrefsKey::UserSystemSetting, Json::Write(setting));
    Preferences::Save();
}

void SetSystemSetting() {
    const SystemSetting setting = LoadSystemSetting();
    // A stored number that matches none of the cases leaves the rotation unchanged.
    switch (setting.landscapeRotationMode) {
        case LandscapeRotationMode::Right: SettingUtility::SetScreenRotation(ScreenRotationMode::LandscapeRight); break;
        case LandscapeRotationMode::Left: SettingUtility::SetScreenRotation(ScreenRotationMode::LandscapeLeft); break;
        case LandscapeRotationMode::Auto: SettingUtility::SetScreenRotation(ScreenRotationMode::Auto); break;
    }
    SettingUtility::UseReversePortraitScreen(setting.portraitRotationMode == PortraitRotationMode::Reverse);
    if (auto controller = PerformanceController::Instance()) controller->SetLumethQualityLevel(setting.lumethDisplayType);
    // Reads the stored settings once more by itself.
    SoundUtility::SetSystemSoundVolume();
}

Connection::LiveQuality LiveDefC2S(VisualMode mode) {
    // Shifts the number by one: mode 0 is sent as quality 1. What isn't a valid mode is sent as
    // None.
    return IsVisualMode(mode) ? Connection::LiveQuality(int(mode) + 1) : Connection::LiveQuality::None;
}

VisualMode LiveDefS2C(Connection::LiveQuality quality) {
    const int number = int(quality);
    // Counts downwards: quality 1 gives mode 4, and quality 5 gives mode 0. Sending mode 0 and
    // reading the result back would thus give mode 4.
    return number >= 1 && number <= 5 ? VisualMode(5 - number) : VisualMode::None;
}

VisualMode MvDefS2C(Connection::MvQuality quality) {
    if (quality == Connection::MvQuality::High) return VisualMode::Rich3D;
    // Qualities other than High and Standard become None, which Repair takes as not chosen.
    return quality == Connection::MvQuality::Standard ? VisualMode::Normal3D : VisualMode::None;
}

DESCRIBE_ENUM(LandscapeRotationMode, Auto, Left, Right)
DESCRIBE_ENUM(PortraitRotationMode, Normal, Reverse)
DESCRIBE_ENUM(SoundQualityType, Normal, High, Num, Begin)

}  // namespace Ovra::UserSetting

void Ovra::SoundUtility::SetSystemSoundVolume() {
    const UserSetting::SystemSetting setting = UserSetting::LoadSystemSetting();
    // Turns levels from 0 to 10 into volumes from 0 to 1: level 5 gives 0.5, or 0 if the sound is
    // off. The Mute flags are passed as they are, since true means on.
    const auto volume = [](int level, bool isHeard) { return isHeard ? float(level) * 0.1f : 0; };
    Sonex::SoundManager::UpdateSystemBgmCategoryVolume(volume(setting.bgm, setting.bgmMute));
    Sonex::SoundManager::UpdateSystemSECategoryVolume(volume(setting.effect, setting.effectMute));
    Sonex::SoundManager::UpdateSystemVoiceCategoryVolume(volume(setting.voice, setting.voiceMute));
}

// A new member must be listed here to be stored. The speeds are saved through speedJson, which
// SaveLiveSetting fills beforehand; written without that step, a record would carry outdated
// speeds.
DESCRIBE_WHOLE(Ovra::UserSetting::LiveSetting,
               FIELDS(visualMode, liveVisualMode, mvVisualMode), UNSTORED(speed),
               FIELDS(speedJson, userDefalutSpeed, timing, iconType, sameLine, volumeSong, volumeSe, volumeVoice, volumeTap, seType,
                      playSe, mvTitle, mvText, songMute, seMute, tapMute, backFade2D, backFade3D, targetInterval, soroCamera,
                      onBg2dBright, offBg2dBright, init111))
DESCRIBE_WHOLE(Ovra::UserSetting::SystemSetting,
               FIELDS(bgm, effect, voice, bgmMute, effectMute, voiceMute, landscapeRotationMode, portraitRotationMode,
                      soundQualityType, lumethDisplayType, VoiceDownload, NoticeVitarity, NoticeGasha, NoticeLumeth))
