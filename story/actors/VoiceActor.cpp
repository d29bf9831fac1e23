#include "story/actors/VoiceActor.h"

#include "sound/SoundManager.h"
#include "story/engine/CommuSettings.h"

namespace Ovra {

void VoiceActor::onEnter() {
    using Sonex::SoundManager;
    const auto sounds = SoundManager::Instance();
    if (!CommuSettings::isVoice) playback = sounds->playBack(SoundManager::VOICE, "se_system", "telop_loop", 0, false, true);  // of writing
    else if (!cuesheet.empty()) playback = sounds->playBack(SoundManager::VOICE, cuesheet, cuename, 0, false, true);
}

}  // namespace Ovra
