/*
 * Hands out decoders that borrow the open bank file or the bytes in memory, so this object must
 * outlive them.
 */
#include "engine/audio/WaveData.h"

#include <unistd.h>

WaveData::~WaveData() {
    if (bank >= 0) close(bank);
}

std::unique_ptr<WaveFile> WaveData::Open(const CueWave& wave) const {
    if (wave.streamed) return std::make_unique<WaveFile>(bank, bankStart + wave.offset, wave.bytes);
    return std::make_unique<WaveFile>(std::span(bytes).subspan(start + wave.offset, wave.bytes));
}
