/*
 * Plays a line's voice and the typing loop alike on the VOICE player, keeping the result in
 * playback_ for onExit to stop; cuesheet "se_system" marks a line without a voice.
 */
#include "story/actors/VoiceActor.h"

#include "session/CommuSettings.h"
#include "sound/SoundManager.h"

namespace Ovra {

bool VoiceActor::IsVoice() const { return CommuSettings::isVoice && cuesheet != "se_system"; }

void VoiceActor::onEnter() {
    using Sonex::SoundManager;
    const auto play = [](const std::string& sheet, const std::string& cue) {
        return SoundManager::Instance()->playBack(SoundManager::VOICE, sheet, cue, 0, false, true);
    };
    playback_ = CommuSettings::isVoice ? play(cuesheet, cuename) : play("se_system", "telop_loop");
}

}  // namespace Ovra
