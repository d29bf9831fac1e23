// Loads the sounds that every screen needs.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class GeneralSoundLoader : public CueSheetLoader {
    COMPONENT(GeneralSoundLoader, CueSheetLoader)
public:
    Routine LoadAll();        // only what is missing or out of date
    Routine LoadAndAddAll();  // and registers them; no error means that all are there
    static void DeleteAll();
};

}  // namespace Sonex
