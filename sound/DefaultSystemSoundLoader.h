// Loads the voices of idols and cards.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultSystemSoundLoader : public CueSheetLoader {
    COMPONENT(DefaultSystemSoundLoader, CueSheetLoader)
public:
    Routine LoadFromDownloader(Ovra::Wanted wanted, bool progress_bar);
    Routine Load();  // without progress, whether it is on the disk or not
    static bool IsExist(std::string_view name);  // raises an error for a name that is no such voice's
    static void DeleteAll();
};

}  // namespace Sonex
