// The player's settings for lives and for the whole game. Both records are stored in the preferences. Loading converts an old
// LiveSetting, and replaces damaged records by the defaults.
#pragma once
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "frame/data/LiveModes.h"
#include "frame/data/QualityLevels.h"
#include "wire/Enums.h"

namespace Ovra::UserSetting {

// If a stored LiveSetting or SystemSetting lacks a member, that member is read as 0, not as its initial value here. So 0 in a new
// member must leave the behaviour as it was.
// Flags whose names end in Mute are true while the sound is on.
struct LiveSetting {
    RECORD(LiveSetting)
    using VisualMode = Live::VisualMode;

    // Tuning values. `initialize` takes most of them from the local data, if it has them.
    static inline float volumeMax = 10, defalutVolume = 5, defalutSpeed = 1;
    static inline float timingMin = -30, timingMax = 30;
    static inline float timingRatio = 16.666666f;  // milliseconds in one step of `timing`
    static inline int defaultIcon = 0, defaultSe = 0, defalutSoroCamera = 2, defalutFade = 0;
    static constexpr Color32 defalutBg2dBlendColor{0, 0, 25, 255};
    static inline const std::vector<float> defalutBg2dBright{0.85f, 0.5f}, defalutBg3dBright{1, 0.75f, 0.5f};

    VisualMode visualMode = VisualMode::Rich3D;  // only used in old records, which have one mode for lives and MVs
    VisualMode liveVisualMode = VisualMode::Simple3D;
    VisualMode mvVisualMode = VisualMode::Normal3D;
    OrderedMap<int, float> speed;  // speed of the notes, by song id; stored as speedJson
    std::string speedJson;
    float userDefalutSpeed = defalutSpeed;  // speed of the notes in songs that `speed` doesn't list
    int timing = 0;                         // delay of the notes, in steps of timingRatio
    int iconType = defaultIcon;             // design of the notes
    bool sameLine = true;                   // draws lines between simultaneous notes
    int volumeSong = int(defalutVolume), volumeSe = int(defalutVolume), volumeVoice = 0, volumeTap = int(defalutVolume);
    int seType = defaultSe;  // sound effect of taps
    bool playSe = true;
    bool mvTitle = true, mvText = true;
    bool songMute = true, seMute = true, tapMute = true;
    int backFade2D = defalutFade, backFade3D = defalutFade;  // index into defalutBg2dBright or defalutBg3dBright
    bool targetInterval = false;                             // six lanes use the width of a wide screen
    int soroCamera = defalutSoroCamera;                      // a PortraitCameraMode
    float onBg2dBright = 0, offBg2dBright = 0;
    bool init111 = true;  // false in old records, which have only visualMode

    void initialize();  // reads the tuning values again, then resets all members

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

    bool HearsVoices() const { return voiceMute && voice > 0; }
};

LiveSetting LoadLiveSetting();
void SaveLiveSetting(LiveSetting setting);
SystemSetting LoadSystemSetting();
void SaveSystemSetting(const SystemSetting& setting);
void SetSystemSetting();  // applies the stored system settings

// Convert between visual modes and the server's qualities. LiveDefS2C isn't the reverse of LiveDefC2S: in the defaults
// that the server sends, the qualities are numbered in the opposite order.
Connection::LiveQuality LiveDefC2S(Live::VisualMode mode);
Live::VisualMode LiveDefS2C(Connection::LiveQuality quality);
Live::VisualMode MvDefS2C(Connection::MvQuality quality);

}  // namespace Ovra::UserSetting

namespace Ovra::SoundUtility {

void SetSystemSoundVolume();  // applies the volumes of the stored system settings

}  // namespace Ovra::SoundUtility
