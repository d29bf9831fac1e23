#include "story/actors/SoundActor.h"

#include <map>
#include <stdexcept>

#include "session/CommuSettings.h"
#include "sound/SoundManager.h"

namespace Ovra {

static const CutRow sound({"actor_sound"}, AddActor<SoundActor>);
static const CutRow loadCuesheet({"actor_load_cuesheet"}, AddActor<LoadCuesheetActor>);

void SoundActor::onEnter() {
    using Sonex::SoundManager;
    static const std::map<std::string, SoundManager::SOUND_SOURCE> sources = {
        {"bgm", SoundManager::BGM}, {"se", SoundManager::SE}, {"ambi", SoundManager::ENV}, {"voice", SoundManager::VOICE}};
    if (!CommuSettings::isVoice && soundTypeId == "voice") return;
    const auto source = sources.find(soundTypeId);
    if (source == sources.end()) throw std::invalid_argument("not found soundsource type");

    const auto sounds = SoundManager::Instance();
    const bool isLoop = soundTypeId == "bgm" || soundTypeId == "ambi";
    if (soundOperateId == "play") sounds->playBack(source->second, soundCueSheet, soundCueName, 0, isLoop, true);
    else if (soundOperateId == "play_oneshot") sounds->playOneShot(source->second, soundCueSheet, soundCueName, 0);
    else if (soundOperateId == "stop") sounds->GetSoundSource(source->second)->Stop();
    else if (soundOperateId == "suspend") sounds->GetSoundSource(source->second)->Pause(true);
    else if (soundOperateId == "resume") sounds->GetSoundSource(source->second)->Pause(false);
}

}  // namespace Ovra
