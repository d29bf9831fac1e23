// A file of sounds: what can be played from it, by name, and the waves that this needs.
#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class WaveData;

// One recording. Short ones lie as 16-bit samples and are mixed as they are; long ones are compressed.
struct CueWave {
    RECORD(CueWave)
    int64_t samples = 0;
    int rate = 48000;  // always that for compressed ones
    int channels = 2;
    bool compressed = false;
    bool streamed = false;  // lies in the wave bank and is read from disk while it plays
    uint64_t offset = 0, bytes = 0;
};

// A wave's part in a cue.
struct CueTrack {
    RECORD(CueTrack)
    int wave = 0;
    int64_t offset = 0;           // when it sets in, in samples of the cue
    float volume = 1;
    std::vector<std::string> in;  // the switch names with which it is heard; empty: always
};

struct Cue {
    RECORD(Cue)
    static constexpr int Rate = 48000;  // samples of a cue a second, whatever its waves have

    int id = 0;
    std::string name;
    std::string type;
    std::string userData;
    int64_t length = 0;                  // one pass, in samples of the cue
    int64_t loopBegin = 0, loopEnd = 0;  // both 0: it ends by itself
    std::vector<std::string> categories;
    int bus = 0;
    float volume = 1;
    std::vector<CueTrack> tracks;

    // Set in a switch cue, which has no sound: it changes the tracks of the cue that runs on its source.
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

    // None when either file is missing or damaged. A missing bank only counts when a wave lies in it.
    static std::shared_ptr<const CueSheet> Load(const std::string& sheetPath, const std::string& bankPath = {});

    // Whether the sheet of this file reads waves from disk while they play. Leaves the registry alone.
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
