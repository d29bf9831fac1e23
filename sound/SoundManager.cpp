#include "sound/SoundManager.h"

#include "engine/audio/MixSettings.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"

namespace Sonex {

Routine SoundManager::initialize() {
    const std::string folder = Files::Join(Files::BuiltInFolder(), "Sonex");
    if (const std::string settings = Files::Join(folder, "lumethquay.mix"); !MixSettings::IsRegistered(settings)) MixSettings::Register(settings);
    SoundRegistry::Add("first_install", Files::Join(folder, "first_install.cue"));
    for (Ref<SoundSource>* source : {&SoundSourceBGM, &SoundSourceSE, &SoundSourceSELoop, &SoundSourceVoice})
        if (!*source) *source = Host()->Add<SoundSource>();
    co_return;
}

void SoundManager::UpdateSystemBgmCategoryVolume(float val) {
    MixSettings::SetCategoryVolume("bgm_option", val);
    MixSettings::SetCategoryVolume("ambi_option", val);
}
void SoundManager::UpdateSystemSECategoryVolume(float val) { MixSettings::SetCategoryVolume("se_option", val); }
void SoundManager::UpdateSystemVoiceCategoryVolume(float val) { MixSettings::SetCategoryVolume("voice_option", val); }

void SoundManager::Play(SoundSource* source, std::string_view cueSheet, std::string_view cueName) {
    if (!source || cueName.empty() || !SoundRegistry::Find(cueSheet)) return;
    source->SetCueSheet(std::string(cueSheet));
    source->Play(std::string(cueName));
}

void SoundManager::playDirectVoice(std::string_view cueSheet, std::string_view cueName) {
    if (SoundSourceVoice) SoundSourceVoice->Stop();
    Play(SoundSourceVoice, cueSheet, cueName);
}

bool SoundManager::isPlayVoice() const { return SoundSourceVoice && SoundSourceVoice->GetStatus() == SoundSource::Status::Playing; }

void SoundManager::stopBGM() {
    if (SoundSourceBGM) SoundSourceBGM->Stop();
}

void SoundManager::UnloadBGMInstAll() {
    for (const std::string& name : SoundRegistry::Names())
        if (name.starts_with("bgm_inst")) SoundRegistry::Remove(name);
}

}  // namespace Sonex

DESCRIBE(Sonex::SoundManager)
