// Loads the voices of idols and cards.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultSystemSoundLoader : public CueSheetLoader {
    COMPONENT(DefaultSystemSoundLoader, CueSheetLoader)
public:
    Routine LoadFromDownloader(Ovra::Wanted wanted, bool progress_bar);
    Routine Load();                              // loads the voice even if its file is on the disk already; shows no progress
    static bool IsExist(std::string_view name);  // raises an error if no idol's or card's voice can have this name
    static void DeleteAll();
};

}  // namespace Sonex
