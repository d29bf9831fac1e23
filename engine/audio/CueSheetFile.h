// Reads and writes the two files of a cue sheet: the sheet and its wave bank. Both hold a tag, a version, the length of the JSON
// index and a checksum; then the index; then the waves, each at a multiple of 16 bytes. Little-endian.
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
        std::vector<uint8_t> packed;  // the result of Pack, for a wave that goes into several files: it is then compressed only once

        void Pack();
    };

    // The files made by Write, which computes the waves' offsets. The length of a cue isn't stored: Read computes it.
    struct Written {
        std::vector<uint8_t> sheet;
        std::vector<uint8_t> bank;  // empty when no wave is streamed
    };
    static Written Write(std::vector<Cue> cues, std::span<const NewWave> waves);

    // Read returns null when a file is missing or damaged. IsStreaming returns no value when it can't read the sheet's index.
    static std::shared_ptr<const CueSheet> Read(const std::string& sheetPath, const std::string& bankPath);
    static std::optional<bool> IsStreaming(const std::string& sheetPath);
};
