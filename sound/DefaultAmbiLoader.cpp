#include "sound/DefaultAmbiLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultAmbiLoader::Load() {
    if (CueSheetName.empty()) {
        Error = "cuesheet not set";
        co_return;
    }
    const bool isAmbience = SonexSoundUtility::GetAmbiInfoByCuesheetName(CueSheetName).AmbiType != AmbiType::Notfound;
    co_await LoadDirectly(isAmbience ? BundleName(CueSheetName) + std::string(Bundle::Extension) : "",
                          [this, sheet = CueSheetName](Bundle* bundle) {
                              if (bundle) Extract(bundle, sheet);
                              else Error = " ab is error";
                          });
}

Routine DefaultAmbiLoader::LoadFromDownloader() {
    co_await Download(BundleName(CueSheetName), {.wanted = Wanted::Optional, .keepsBundle = false},
                      [this, sheet = CueSheetName](Bundle* bundle) { Extract(bundle, sheet); });
}

void DefaultAmbiLoader::Extract(Bundle* ab, std::string_view name) {
    CueSheetLoader::Extract(ab, SonexSoundUtility::GetAmbiInfoByCuesheetName(name).VoiceFullPath, {});
}

void DefaultAmbiLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "Commu/ambi")); }

}  // namespace Sonex

DESCRIBE(Sonex::DefaultAmbiLoader)
