/*
 * Plays a sample sound when a volume slider is dragged or clicked. SetSoundType chooses the
 * sample, and for Se_Tap it also starts AudioPlayer and prepares the channels that
 * AudioPlayerDestroy closes again. The volume is read from the slider on the same object at each
 * use. SystemSettingPlayVoice works apart from this and plays a title call.
 */
#include "shell/views/SettingSliderSound.h"

#include "catalog/SoundUtility.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"
#include "engine/toolkit/Slider.h"
#include "sound/AudioPlayer.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {
namespace {

constexpr int seMapNormal[] = {1, 2, 3, 4, 5, 6, 7};  // taps use these channels in turn

}  // namespace

// A slider value of 7 gives 0.7.
float SettingSliderSound::Volume() const { return Host()->Get<Slider>()->Value() * 0.1f; }

void SettingSliderSound::SetSoundType(SoundType type) {
    soundType_ = type;
    if (type != SoundType::Se_Tap) return;
    AudioPlayer::init(Files::PersistentFolder());
    // SetTap puts the tap sound at 0, the number that the channels are given below.
    SetTap(0);
    for (int channel : seMapNormal) {
        AudioPlayer::setSE(channel, 0);
        AudioPlayer::setSEVolume(channel, Volume());
    }
}

void SettingSliderSound::SetTap(int choice) { AudioPlayer::setSEMedia(0, AudioPlayer::Taps[choice], true); }

void SettingSliderSound::AudioPlayerDestroy() {
    // Only Se_Tap starts AudioPlayer, so only then is there something to close.
    if (soundType_ != SoundType::Se_Tap) return;
    for (int channel : seMapNormal) AudioPlayer::closeSE(channel);
    AudioPlayer::dispose();
}

void SettingSliderSound::OnEndDrag(const PointerEvent&) { Play(); }

void SettingSliderSound::OnPointerClick(const PointerEvent& event) {
    // A drag can end in a click too. OnEndDrag has played the short sounds by then, so they skip
    // that click.
    const bool isShort = soundType_ == SoundType::Se_Deside || soundType_ == SoundType::Se_Tap;
    if (!isShort || !event.isDragging) Play();
}

void SettingSliderSound::Play() {
    switch (soundType_) {
        case SoundType::Voice_Velisa: SoundUtility::PlayNaviVoiceIfQuiet(SoundUtility::NaviVoice::PV1); break;
        case SoundType::Se_Deside: SystemSounds::Play(SEType::Decide); break;
        case SoundType::Se_Crowd: Sonex::SoundManager::Instance()->playDirectSE("crowd_l_m_int", "shout03"); break;
        case SoundType::Se_Tap:
            if (Volume() <= 0) break;
            AudioPlayer::setSEVolume(seMapNormal[curSeNormal_], Volume());
            AudioPlayer::playSE(seMapNormal[curSeNormal_]);
            // After index 6 comes 0, so quick taps sound on different channels.
            curSeNormal_ = (curSeNormal_ + 1) % int(std::size(seMapNormal));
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
