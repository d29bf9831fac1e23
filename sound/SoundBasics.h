// What SoundManager and LiveSoundManager share.
#pragma once
#include <array>
#include <string_view>

#include "engine/audio/SoundSource.h"

namespace Sonex {

// The volume for each level from 0 to 10, as a factor, not in decibels.
constexpr std::array<float, 11> VOL_TABLE{0, 0.224f, 0.282f, 0.355f, 0.447f, 0.562f, 0.631f, 0.708f, 0.794f, 0.891f, 1};

// Where singers stand: in the middle, left and right of it, and at both ends.
enum SONG_SOUND_SOURCE { CENTER, LEFT, RIGHT, LEFT_LEFT, RIGHT_RIGHT };
constexpr int SongSlot(SONG_SOUND_SOURCE position) {  // the index of the singer's source in SoundSourceSong3Parallel
    constexpr int slots[] = {0, 1, 3, 2, 4};
    return slots[position];
}

inline Playback StartCue(SoundSource& source, std::string_view cueSheet, std::string_view cueName) {
    source.SetCueSheet(cueSheet);
    source.SetCueName(cueName);
    return source.Play();
}

// startTime: in milliseconds. stop: first stops what plays on the source.
inline Playback StartCue(SoundSource& source, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop, bool stop,
                         float volume) {
    source.SetStartTime(startTime);
    if (stop) source.Stop();
    source.SetLoop(isLoop);
    source.SetVolume(volume);
    return StartCue(source, cueSheet, cueName);
}

}  // namespace Sonex
