// Loads the voices of memorial stories into a folder for each idol, and the list of them.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

struct Song3AssetBundleRecord {
    RECORD(Song3AssetBundleRecord)
    std::string name, filetype;
};

struct MemorialVoiceAssetBundleList {
    RECORD(MemorialVoiceAssetBundleList)
    std::string Title;
    std::vector<Song3AssetBundleRecord> List;
};

class MemorialVoiceLoader : public CueSheetLoader {
    COMPONENT(MemorialVoiceLoader, CueSheetLoader)
public:
    Sonex::MemorialVoiceAssetBundleList MemorialVoiceAssetBundleList;

    Routine LoadMemorialVoice();
    Routine LoadSetting();  // the downloaded list
    void LoadListLocal();   // the one that ships with the program
    static std::string GetIdle6ID(std::string_view name);  // empty for another name
    static void DeleteAll();

private:
    void WriteAll(Bundle* bundle, const std::string& folder);
};

}  // namespace Sonex
