// Loads the voices of stories.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultCommuVoiceLoader : public CueSheetLoader {
    COMPONENT(DefaultCommuVoiceLoader, CueSheetLoader)
public:
    Routine LoadVoice();

    // For callers that load the bundle themselves.
    static std::string GetSavePath(std::string_view name);    // creates the folder
    static std::string GetBundleName(std::string_view name);  // empty if the story's voices have no bundle
    void ExtractAssetbundle(Bundle* ab, const std::string& savePath);

    static void DeleteAll();
};

}  // namespace Sonex
