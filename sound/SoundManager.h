// Plays cues on the game's sound sources. So far what the screen frame needs of it, from the built-in sheet.
#pragma once
#include "engine/audio/SoundSource.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Sonex {

class SoundManager : public Vyxo::SceneBehaviourSingleton<SoundManager> {
    COMPONENT(SoundManager, SceneBehaviour)
public:
    Routine initialize();

    void UpdateSystemBgmCategoryVolume(float val);
    void UpdateSystemSECategoryVolume(float val);
    void UpdateSystemVoiceCategoryVolume(float val);

    void playDirectSE(std::string_view cueSheet, std::string_view cueName) { Play(SoundSourceSE, cueSheet, cueName); }
    void playOneShot(std::string_view cueSheet, std::string_view cueName) { Play(SoundSourceSELoop, cueSheet, cueName); }
    void playDirectVoice(std::string_view cueSheet, std::string_view cueName);
    void PlayTitleCallRandom() { playDirectSE("first_install", "title_call_all"); }
    bool isPlayVoice() const;
    void stopBGM();
    void UnloadBGMInstAll();

private:
    static void Play(SoundSource* source, std::string_view cueSheet, std::string_view cueName);

    Ref<SoundSource> SoundSourceBGM, SoundSourceSE, SoundSourceSELoop, SoundSourceVoice;
};

}  // namespace Sonex
