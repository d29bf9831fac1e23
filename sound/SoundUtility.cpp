/*
 * Sets the mixer's categories from the stored system settings, with ambience on the same level as
 * music.
 */
#include "sound/SoundUtility.h"

#include "engine/audio/MixSettings.h"
#include "frame/data/UserSetting.h"

namespace Ovra::SoundUtility {

void SetSystemSoundVolume() {
    const UserSetting::SystemSetting setting = UserSetting::LoadSystemSetting();
    const auto set = [](std::string_view category, int level, bool isOn) {
        // Level 7 gives 0.7 if isOn is true; otherwise the volume is 0, whatever the level.
        MixSettings::SetCategoryVolume(category, isOn ? level * 0.1f : 0);
    };
    set("bgm_option", setting.bgm, setting.bgmMute);
    set("ambi_option", setting.bgm, setting.bgmMute);
    set("se_option", setting.effect, setting.effectMute);
    set("voice_option", setting.voice, setting.voiceMute);
}

}  // namespace Ovra::SoundUtility
