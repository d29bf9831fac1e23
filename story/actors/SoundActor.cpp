/*
 * Carries out one sound command: the type picks the source, the operation picks the call. The
 * actor keeps no sound of its own, so a later row can stop or resume what an earlier one started.
 */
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
    // With voices off, all commands for the voice end here, "stop" included.
    if (!CommuSettings::isVoice && soundTypeId_ == "voice") return;
    const auto source = sources.find(soundTypeId_);
    // An unknown type throws, whereas an unknown operation matches no branch below and does
    // nothing.
    if (source == sources.end()) throw std::invalid_argument("not found soundsource type");

    const auto sounds = SoundManager::Instance();
    // Music and ambience repeat until they are stopped. "play_oneshot" doesn't pass this flag on.
    const bool isLoop = soundTypeId_ == "bgm" || soundTypeId_ == "ambi";
    if (soundOperateId_ == "play") sounds->playBack(source->second, soundCueSheet_, soundCueName_, 0, isLoop, true);
    else if (soundOperateId_ == "play_oneshot") sounds->playOneShot(source->second, soundCueSheet_, soundCueName_, 0);
    else if (soundOperateId_ == "stop") sounds->GetSoundSource(source->second)->Stop();
    else if (soundOperateId_ == "suspend") sounds->GetSoundSource(source->second)->Pause(true);
    else if (soundOperateId_ == "resume") sounds->GetSoundSource(source->second)->Pause(false);
}

}  // namespace Ovra
