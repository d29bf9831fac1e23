// The bytes behind a cue sheet: its own file, read whole, and its bank, kept open.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/audio/CueSheet.h"
#include "engine/audio/WaveFile.h"

class WaveData {
public:
    WaveData() = default;
    WaveData(const WaveData&) = delete;
    WaveData& operator=(const WaveData&) = delete;
    ~WaveData();

    const int16_t* Samples(const CueWave& wave) const {  // of a short wave
        return reinterpret_cast<const int16_t*>(bytes.data() + start + wave.offset);
    }
    std::unique_ptr<WaveFile> Open(const CueWave& wave) const;  // a long one

    std::vector<uint8_t> bytes;
    size_t start = 0;  // of the waves
    int bank = -1;
    uint64_t bankStart = 0;
};
