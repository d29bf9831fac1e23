// What the player has chosen for lives and for the whole game. Both records live in the preferences; each load reads
// them anew, repaired where they are old or damaged.
#pragma once
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "frame/data/LiveModes.h"
#include "frame/data/QualityLevels.h"
#include "wire/Enums.h"

namespace Ovra::UserSetting {

// Members that a stored record lacks read as 0, whatever their initial value here: 0 in a new one must mean "as before".
// Flags whose names end in Mute mean audible when true.
struct LiveSetting {
    RECORD(LiveSetting)
    using VisualMode = Live::VisualMode;

    // Tuning values; the local data may hold others.
    static inline float volumeMax = 10, defalutVolume = 5, defalutSpeed = 1;
    static inline float timingMin = -30, timingMax = 30;
    static inline float timingRatio = 16.666666f;  // milliseconds in one step of `timing`
    static inline int defaultIcon = 0, defaultSe = 0, defalutSoroCamera = 2, defalutFade = 0;
    static constexpr Color32 defalutBg2dBlendColor{0, 0, 25, 255};
    static inline const std::vector<float> defalutBg2dBright{0.85f, 0.5f}, defalutBg3dBright{1, 0.75f, 0.5f};

    VisualMode visualMode = VisualMode::Rich3D;  // only in records from before lives and MVs had their own
    VisualMode liveVisualMode = VisualMode::Simple3D;
    VisualMode mvVisualMode = VisualMode::Normal3D;
    OrderedMap<int, float> speed;  // of notes, by song id; stored as speedJson
    std::string speedJson;
    float userDefalutSpeed = defalutSpeed;  // for all other songs
    int timing = 0;                         // in steps
    int iconType = defaultIcon;             // design of the notes
    bool sameLine = true;                   // lines between notes of one moment
    int volumeSong = int(defalutVolume), volumeSe = int(defalutVolume), volumeVoice = 0, volumeTap = int(defalutVolume);
    int seType = defaultSe;  // of taps
    bool playSe = true;
    bool mvTitle = true, mvText = true;
    bool songMute = true, seMute = true, tapMute = true;
    int backFade2D = defalutFade, backFade3D = defalutFade;  // which brightness of the background
    bool targetInterval = false;                             // widened targets
    int soroCamera = defalutSoroCamera;                      // in portrait lives
    float onBg2dBright = 0, offBg2dBright = 0;
    bool init111 = true;  // has a mode for lives and one for MVs

    void initialize();  // the tuning values are read anew, then all is as at first

    int GetVolumeSong() const { return songMute ? volumeSong : 0; }
    int GetVolumeSe() const { return seMute ? volumeSe : 0; }
    int GetVolumeTap() const { return tapMute ? volumeTap : 0; }
};

enum class LandscapeRotationMode { Auto, Left, Right };
enum class PortraitRotationMode { Normal, Reverse };
enum class SoundQualityType { Normal, High, Num, Begin = Normal };
ENUM_NAMES(LandscapeRotationMode)
ENUM_NAMES(PortraitRotationMode)
ENUM_NAMES(SoundQualityType)

// As above, 0 in a new member must mean "as before".
struct SystemSetting {
    RECORD(SystemSetting)
    static constexpr int defalutVolume = 5;

    int bgm = defalutVolume, effect = defalutVolume, voice = defalutVolume;  // 0 to 10
    bool bgmMute = true, effectMute = true, voiceMute = true;
    LandscapeRotationMode landscapeRotationMode = LandscapeRotationMode::Auto;
    PortraitRotationMode portraitRotationMode = PortraitRotationMode::Normal;
    SoundQualityType soundQualityType = SoundQualityType::Normal;
    LumethQualityLevel lumethDisplayType = LumethQualityLevel::Normal;
    bool VoiceDownload = false;
    bool NoticeVitarity = true, NoticeGasha = true, NoticeLumeth = true;  // notifications of the device
};

LiveSetting LoadLiveSetting();
void SaveLiveSetting(LiveSetting setting);
SystemSetting LoadSystemSetting();
void SaveSystemSetting(const SystemSetting& setting);
void SetSystemSetting();  // applies the stored record to the device

// Between visual modes and the server's qualities. What is reported for a mode is not what the server's own defaults
// mean by that number.
Connection::LiveQuality LiveDefC2S(Live::VisualMode mode);
Live::VisualMode LiveDefS2C(Connection::LiveQuality quality);
Live::VisualMode MvDefS2C(Connection::MvQuality quality);

}  // namespace Ovra::UserSetting

namespace Ovra::SoundUtility {

void SetSystemSoundVolume();  // as the stored system settings say

}  // namespace Ovra::SoundUtility
