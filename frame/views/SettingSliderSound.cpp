/*
 * Plays a sample when a volume slider is released or clicked, chosen by the slider's sound type.
 * Tap sounds go through TouchSounds, which SetSoundType opens and AudioPlayerDestroy closes; the
 * other types use the general sound managers and need no preparation here.
 */
#include "frame/views/SettingSliderSound.h"

#include "engine/audio/TouchSounds.h"
#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"
#include "engine/toolkit/Slider.h"
#include "sound/SoundManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {
namespace {

// All of them carry the same sound, so a quick new tap plays on another channel than the one
// before.
constexpr int seMapNormal[] = {1, 2, 3, 4, 5, 6, 7};  // channels, in turn
constexpr std::string_view Navigator = "908rit";

}  // namespace

// A slider value of 7 gives 0.7.
float SettingSliderSound::Volume() const { return Host()->Get<Slider>()->Value() * 0.1f; }

void SettingSliderSound::SetSoundType(SoundType type) {
    _soundType = type;
    if (type != SoundType::Se_Tap) return;
    TouchSounds::Open(Files::PersistentFolder());
    TouchSounds::Load(0, "rhy_tap_v01_t03");
    for (int channel : seMapNormal) {
        TouchSounds::Bind(channel, 0);
        TouchSounds::SetVolume(channel, Volume());
    }
}

void SettingSliderSound::AudioPlayerDestroy() {
    if (_soundType != SoundType::Se_Tap) return;
    // The channels are released while TouchSounds is still open.
    for (int channel : seMapNormal) TouchSounds::Release(channel);
    TouchSounds::Close();
}

void SettingSliderSound::OnEndDrag(const PointerEvent&) { Play(); }

void SettingSliderSound::OnPointerClick(const PointerEvent& event) {
    // After a drag, OnEndDrag already plays the sound, so a short one would be heard twice.
    const bool isShort = _soundType == SoundType::Se_Deside || _soundType == SoundType::Se_Tap;
    if (!isShort || !event.isDragging) Play();
}

void SettingSliderSound::Play() {
    const auto sounds = Sonex::SoundManager::Instance();
    switch (_soundType) {
        case SoundType::Voice_Velisa: {
            const std::string sheet = Format("system_navi_{0}", Navigator);
            // A voice in progress is neither interrupted nor started again.
            if (!sounds->isPlayVoice()) sounds->playDirectVoice(sheet, Format("{0}_pv_001_{1}", sheet, Navigator));
            break;
        }
        case SoundType::Se_Deside: SystemSounds::Play(SEType::Decide, false); break;
        case SoundType::Se_Crowd: sounds->playDirectSE("crowd_L_m_int", "shout03"); break;
        case SoundType::Se_Tap:
            if (Volume() <= 0) break;
            // Set just before playing, as the slider may have moved since SetSoundType; the other
            // channels keep their volume until their turn.
            TouchSounds::SetVolume(seMapNormal[curSeNormal], Volume());
            TouchSounds::Play(seMapNormal[curSeNormal]);
            // Goes from 0 to 6 and then back to 0.
            curSeNormal = (curSeNormal + 1) % int(std::size(seMapNormal));
            break;
    }
}

void SystemSettingPlayVoice::Play() {
    const auto sounds = Sonex::SoundManager::Instance();
    if (!sounds->isPlayVoice()) sounds->PlayTitleCallRandom();
}

}  // namespace Ovra

DESCRIBE(Ovra::SettingSliderSound)
DESCRIBE(Ovra::SystemSettingPlayVoice)
