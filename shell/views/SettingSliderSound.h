// Plays a sound at the new volume when a slider is released.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

namespace Ovra {

class SettingSliderSound : public SceneBehaviour, public IBeginDrag, public IEndDrag, public IPointerClick {
    COMPONENT(SettingSliderSound, SceneBehaviour)
public:
    enum class SoundType { Voice_Velisa, Se_Deside, Se_Tap, Se_Crowd };

    void SetSoundType(SoundType type);
    void SetTap(int choice);
    void Play();
    void AudioPlayerDestroy();  // with Se_Tap, call this when the popup closes

    void OnBeginDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    float Volume() const;

    SoundType soundType_ = SoundType::Voice_Velisa;
    int curSeNormal_ = 0;  // index of the next channel for a tap
};

// After a click or drag, plays a title call (idols say the game's title), unless a voice is playing.
class SystemSettingPlayVoice : public SceneBehaviour, public IPointerClick, public IEndDrag {
    COMPONENT(SystemSettingPlayVoice, SceneBehaviour)
public:
    void OnPointerClick(const PointerEvent&) override { Play(); }
    void OnEndDrag(const PointerEvent&) override { Play(); }

private:
    void Play();
};

}  // namespace Ovra
