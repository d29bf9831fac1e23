// Loads the general cue sheets, which the whole game shares (SonexGeneralSoundUtility.h).
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class GeneralSoundLoader : public CueSheetLoader {
    COMPONENT(GeneralSoundLoader, CueSheetLoader)
public:
    Routine LoadAll();        // downloads only what is missing or out of date
    Routine LoadAndAddAll();  // also registers all of them; sets Error if that fails
    static void DeleteAll();
};

}  // namespace Sonex
