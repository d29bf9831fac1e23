// Lists of sounds, stored as JSON.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"

namespace Sonex {

struct Song3AssetBundleRecord {
    RECORD(Song3AssetBundleRecord)
    std::string name, filetype;
};

struct Song3AssetBundleList {
    RECORD(Song3AssetBundleList)
    std::string Title;
    std::vector<Song3AssetBundleRecord> List;
};
using MemorialVoiceAssetBundleList = Song3AssetBundleList;

}  // namespace Sonex

namespace Ovra {

// The registered cue sheets, for developers.
struct SonexDumpData {
    RECORD(SonexDumpData)
    std::string cuesheet;
    std::vector<std::string> cuenames;
};

struct SonexDump {
    RECORD(SonexDump)
    std::vector<SonexDumpData> sonexdumpdatas;
};

}  // namespace Ovra
