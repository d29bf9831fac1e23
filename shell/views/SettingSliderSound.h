// Lets a volume be heard when its slider is let go.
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
    void AudioPlayerDestroy();  // whoever has chosen the tap calls it at the end

    void OnBeginDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    float Volume() const;

    SoundType soundType_ = SoundType::Voice_Velisa;
    int curSeNormal_ = 0;  // the tap channel that comes next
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
