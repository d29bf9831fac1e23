// The waves of a cue sheet: the sheet's file is held in memory, the file of its wave bank is kept open.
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

    const int16_t* Samples(const CueWave& wave) const {  // only for uncompressed waves
        return reinterpret_cast<const int16_t*>(bytes.data() + start + wave.offset);
    }
    std::unique_ptr<WaveFile> Open(const CueWave& wave) const;  // for decoding a compressed wave

    std::vector<uint8_t> bytes;
    size_t start = 0;  // where the waves begin in `bytes`
    int bank = -1;
    uint64_t bankStart = 0;
};
