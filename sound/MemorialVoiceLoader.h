// Loads the voices of memorial stories, and the list of these voices. Each idol's voices have a folder of their own.
#pragma once
#include "sound/CueSheetLoader.h"
#include "sound/SoundLists.h"

namespace Sonex {

class MemorialVoiceLoader : public CueSheetLoader {
    COMPONENT(MemorialVoiceLoader, CueSheetLoader)
public:
    Sonex::MemorialVoiceAssetBundleList MemorialVoiceAssetBundleList;

    Routine LoadMemorialVoice();
    Routine LoadSetting();                                 // downloads the list
    void LoadListLocal();                                  // reads the built-in list
    static std::string GetIdle6ID(std::string_view name);  // the idol's code; empty if `name` isn't that of a memorial story
    static void DeleteAll();

private:
    void WriteAll(Bundle* bundle, const std::string& folder);
};

}  // namespace Sonex
