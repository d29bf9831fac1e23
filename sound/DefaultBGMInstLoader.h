// Loads instrumental music of stories and events.
#pragma once
#include "sound/CueSheetLoader.h"

namespace Sonex {

class DefaultBGMInstLoader : public CueSheetLoader {
    COMPONENT(DefaultBGMInstLoader, CueSheetLoader)
public:
    Routine LoadFromDownloader();
    void Extract(Bundle* ab, std::string_view name);
};

}  // namespace Sonex
