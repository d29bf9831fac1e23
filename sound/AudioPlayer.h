// Plays touch sounds with the shortest possible delay: sounds are loaded into media slots in advance, and each channel plays the
// sound of one slot.
#pragma once
#include "engine/audio/TouchSounds.h"

namespace AudioPlayer {

constexpr std::string_view Taps[] = {"rhy_tap_v01_t03", "rhy_tap_v02_t03", "rhy_tap_v03_t01", "RHY_TAP_010"};  // the live settings choose one

inline void init(const std::string& storagePath) { TouchSounds::Open(storagePath); }
inline void dispose() { TouchSounds::Close(); }
inline void setSEMedia(int n, std::string_view fname, bool inAppAsset) { TouchSounds::Load(n, fname, inAppAsset); }
inline void setSE(int ch, int n) { TouchSounds::Bind(ch, n); }
inline void playSE(int ch) { TouchSounds::Play(ch); }
inline void stopSE(int ch) { TouchSounds::Stop(ch); }
inline void setMuteSE(int ch, bool mute) { TouchSounds::SetMute(ch, mute); }
inline void setSEVolume(int ch, float volume) { TouchSounds::SetVolume(ch, volume); }
inline void closeSE(int ch) { TouchSounds::Release(ch); }

}  // namespace AudioPlayer
