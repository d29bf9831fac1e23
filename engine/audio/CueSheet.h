// A file of sounds: its cues, which are played by name, and the waves that they use.
#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class WaveData;

// One recording. Music and voices are always compressed, sound effects only if longer than 8 seconds. Others are stored as 16-bit samples.
struct CueWave {
    RECORD(CueWave)
    int64_t samples = 0;
    int rate = 48000;  // compressed waves always have 48000
    int channels = 2;
    bool compressed = false;
    bool streamed = false;  // lies in the wave bank and is read from disk while it plays
    uint64_t offset = 0, bytes = 0;
};

// Says when and how loud a cue plays one of the waves.
struct CueTrack {
    RECORD(CueTrack)
    int wave = 0;
    int64_t offset = 0;  // when it starts, in samples of the cue
    float volume = 1;
    std::vector<std::string> in;  // the track is heard while the latest switch cue's switchTo is in this list; empty: always
};

struct Cue {
    RECORD(Cue)
    static constexpr int Rate = 48000;  // a cue's times are counted in samples of this rate, whatever the rates of its waves

    int id = 0;
    std::string name;
    std::string type;
    std::string userData;
    int64_t length = 0;                  // in samples; if it loops, up to the end of the loop
    int64_t loopBegin = 0, loopEnd = 0;  // both 0: no loop
    std::vector<std::string> categories;
    int bus = 0;
    float volume = 1;
    std::vector<CueTrack> tracks;

    // Set only in switch cues, which have no sound. A switch cue chooses which tracks are heard in the cue that plays on the same source.
    std::string switchTo;
    int fadeMs = 0;

    int64_t Milliseconds() const { return length * 1000 / Rate; }
    bool Loops() const { return loopEnd > loopBegin; }
    bool IsSwitch() const { return !switchTo.empty(); }
};

class CueSheet {
public:
    static constexpr std::string_view Extension = ".cue";
    static constexpr std::string_view BankExtension = ".wvb";

    // Null if a file is missing or damaged. The bank is read only if the sheet has streamed waves.
    static std::shared_ptr<const CueSheet> Load(const std::string& sheetPath, const std::string& bankPath = {});

    // Whether the sheet in this file reads waves from disk while they play. Reads only the file's index.
    static bool IsStreaming(const std::string& sheetPath);

    const std::vector<Cue>& Cues() const { return cues_; }
    const std::vector<CueWave>& Waves() const { return waves_; }
    const Cue* Find(std::string_view name) const;
    const Cue* Find(int id) const;
    const WaveData& Data() const { return *data_; }

    ~CueSheet();

private:
    friend class CueSheetFile;
    CueSheet();

    std::vector<Cue> cues_;
    std::vector<CueWave> waves_;
    std::unique_ptr<WaveData> data_;
};
