// Loads the ambience of stories.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultAmbiLoader : public CueSheetLoader {
    COMPONENT(DefaultAmbiLoader, CueSheetLoader)
public:
    Routine LoadFromDownloader();
    void Extract(Bundle* ab, std::string_view name);
    static void DeleteAll();
};

}  // namespace Sonex
