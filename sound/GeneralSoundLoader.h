// Loads the sounds that every screen counts on.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class GeneralSoundLoader : public CueSheetLoader {
    COMPONENT(GeneralSoundLoader, CueSheetLoader)
public:
    Routine LoadAll();        // one that is out of date is reason to load all
    Routine LoadAndAddAll();  // and registers them; no error means that all are there
    static void DeleteAll();
};

}  // namespace Sonex
