/*
 * Translates the player's stored live and system settings into the parameter object that the
 * screens and the live share. The function also reads songId, screenMode and playMode from that
 * object, so they must be set before the call.
 */
#include "session/LiveUserSetting.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "frame/data/MachineUtility.h"
#include "frame/data/UserSetting.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::UserSetting {

// An index outside the list gives the first entry, so the list must not be empty.
static float BrightnessAt(const std::vector<float>& all, int index) { return index >= 0 && size_t(index) < all.size() ? all[index] : all[0]; }

void CopyInLiveParam(Live::LiveSceneParameter& param) {
    const LiveSetting setting = LoadLiveSetting();
    Live::LiveSceneParameterData& live = *param.data;
    live.liveVisualMode = setting.liveVisualMode;
    live.mvVisualMode = setting.mvVisualMode;
    live.bg2dBlendColor = LiveSetting::defalutBg2dBlendColor;
    live.bg2dBright = BrightnessAt(LiveSetting::defalutBg2dBright, setting.backFade2D);
    live.bg3dBright = BrightnessAt(LiveSetting::defalutBg3dBright, setting.backFade3D);
    // Turns a level into a share of volumeMax: half of it gives 0.5, and levels out of range end
    // at 0 or 1.
    const auto volume = [](int level) { return std::clamp(float(level) / LiveSetting::volumeMax, 0.0f, 1.0f); };
    live.bgmVolume = volume(setting.GetVolumeSong());
    live.seVolume = volume(setting.GetVolumeSe());
    live.tapVolume = volume(setting.GetVolumeTap());

    Live::RhythmGameParameterData& game = live.rhythmGameData;
    game.seType = Live::TapSeType(setting.seType);
    game.touchSe = true;
    game.evalSe = setting.playSe;
    // The player's steps are limited before they are scaled and added to the delay of the device.
    const float steps = std::clamp(float(setting.timing), LiveSetting::timingMin, LiveSetting::timingMax);
    game.noteDelay = float(MachineUtility::GetNoteDelay()) + LiveSetting::timingRatio * steps;
    // A speed saved for this song goes before the general one. Dividing by the default speed makes
    // that default a factor of 1.
    const float* speed = setting.speed.Find(live.songId);
    game.speedMul = (speed ? *speed : setting.userDefalutSpeed) / LiveSetting::defalutSpeed;
    game.noteDesign = Live::NoteDesignType(setting.iconType);
    game.timingLine = setting.sameLine;
    game.expandTarget6 = setting.targetInterval;

    live.soundDelay = float(MachineUtility::GetSoundDelay());
    live.MVLyricOFF = !setting.mvText;
    live.MVTitleOFF = !setting.mvTitle;
    if (live.screenMode == Live::ScreenMode::Portrait) live.portraitCameraMode = Live::PortraitCameraMode(setting.soroCamera);

    const LandscapeRotationMode rotation = LoadSystemSetting().landscapeRotationMode;
    // Auto takes the screen's orientation at the time of this call.
    const bool isTurned = rotation == LandscapeRotationMode::Right ||
                          (rotation == LandscapeRotationMode::Auto && Screen::Orientation() == ScreenOrientation::LandscapeRight);
    live.landscapeDirection = isTurned ? Live::LandscapeDirection::UpsideDown : Live::LandscapeDirection::Normal;
    // Outside stories, a direction left from an earlier live must not remain.
    if (live.playMode != Live::PlayMode::Story) live.specialDirection = Live::SpecialDirection::None;
}

}  // namespace Ovra::UserSetting
