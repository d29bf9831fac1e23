// The two files of sounds, read and written. Both: tag, version, length of a JSON index, checksum of all that
// follows; the index; the waves, each on a 16-byte step. Little-endian.
#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/audio/CueSheet.h"

class CueSheetFile {
public:
    struct NewWave {
        std::vector<float> samples;  // interleaved
        int channels = 2;
        int rate = 48000;
        bool compressed = false;
        bool streamed = false;  // goes to the bank
        double quality = 0.27;
        std::vector<uint8_t> packed;  // the samples, compressed; for waves that go into several files

        void Pack();
    };

    // Fills in what follows from the waves: their places, and the length of each cue.
    struct Written {
        std::vector<uint8_t> sheet;
        std::vector<uint8_t> bank;  // empty when no wave is streamed
    };
    static Written Write(std::vector<Cue> cues, std::span<const NewWave> waves);

    // None when anything about them is wrong.
    static std::shared_ptr<const CueSheet> Read(const std::string& sheetPath, const std::string& bankPath);
    static std::optional<bool> IsStreaming(const std::string& sheetPath);
};
