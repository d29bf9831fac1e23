// Loads the voices of idols and cards.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultSystemSoundLoader : public CueSheetLoader {
    COMPONENT(DefaultSystemSoundLoader, CueSheetLoader)
public:
    Routine LoadFromDownloader(Ovra::Wanted wanted, bool progress_bar);
    Routine Load();  // without progress display, even if it is on the disk already
    static bool IsExist(std::string_view name);  // raises an error if the name isn't that of such a voice
    static void DeleteAll();
};

}  // namespace Sonex
