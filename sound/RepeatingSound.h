// Plays a looping sound effect from its construction to its destruction, such as while a number counts up.
//
//   const Sonex::RepeatingSound counting("se_system", "count_up");
#pragma once
#include "sound/SoundManager.h"

namespace Sonex {

class RepeatingSound {
public:
    RepeatingSound(std::string_view cueSheet, std::string_view cueName) {
        if (const auto sounds = SoundManager::Instance()) playback_ = sounds->playDirectSE(cueSheet, cueName);
    }
    RepeatingSound(const RepeatingSound&) = delete;
    ~RepeatingSound() { playback_.Stop(); }

private:
    Playback playback_;
};

}  // namespace Sonex
