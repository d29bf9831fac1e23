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
    void AudioPlayerDestroy();  // call it at the end after SetSoundType(Se_Tap)

    void OnBeginDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    float Volume() const;

    SoundType soundType_ = SoundType::Voice_Velisa;
    int curSeNormal_ = 0;  // the next channel for a tap
};

// Plays a title call when it is touched, unless someone speaks.
class SystemSettingPlayVoice : public SceneBehaviour, public IPointerClick, public IEndDrag {
    COMPONENT(SystemSettingPlayVoice, SceneBehaviour)
public:
    void OnPointerClick(const PointerEvent&) override { Play(); }
    void OnEndDrag(const PointerEvent&) override { Play(); }

private:
    void Play();
};

}  // namespace Ovra
