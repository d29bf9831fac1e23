// Loads the voices of memorial stories into a folder for each idol, and the list of them.
#pragma once
#include "sound/CueSheetLoader.h"
#include "sound/SoundLists.h"

namespace Sonex {

class MemorialVoiceLoader : public CueSheetLoader {
    COMPONENT(MemorialVoiceLoader, CueSheetLoader)
public:
    Sonex::MemorialVoiceAssetBundleList MemorialVoiceAssetBundleList;

    Routine LoadMemorialVoice();
    Routine LoadSetting();  // the downloaded list
    void LoadListLocal();   // the built-in list
    static std::string GetIdle6ID(std::string_view name);  // empty for another name
    static void DeleteAll();

private:
    void WriteAll(Bundle* bundle, const std::string& folder);
};

}  // namespace Sonex
