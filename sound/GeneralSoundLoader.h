// Loads the sounds that every screen counts on.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class GeneralSoundLoader : public CueSheetLoader {
    COMPONENT(GeneralSoundLoader, CueSheetLoader)
public:
    Routine LoadAll();        // that are missing or out of date
    Routine LoadAndAddAll();  // and registers them; no error means that all are there
    static void DeleteAll();
};

}  // namespace Sonex
