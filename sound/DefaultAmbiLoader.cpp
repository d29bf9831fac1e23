/*
 * Downloads the ambience sheet named in CueSheetName and writes it to the path that the ambience
 * lookup gives, without first asking SonexFileInfoList whether that is needed.
 */
#include "sound/DefaultAmbiLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultAmbiLoader::LoadFromDownloader() {
    // The name is copied now, so changing CueSheetName during the download doesn't redirect the
    // file.
    co_await Download(BundleName(CueSheetName), {.wanted = Wanted::Optional, .keepsBundle = false},
                      [this, sheet = CueSheetName](Bundle* bundle) { Extract(bundle, sheet); });
}

void DefaultAmbiLoader::Extract(Bundle* ab, std::string_view name) {
    CueSheetLoader::Extract(ab, SonexSoundUtility::GetAmbiInfoByCuesheetName(name).VoiceFullPath, {});
}

void DefaultAmbiLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "Commu/ambi")); }

}  // namespace Sonex

DESCRIBE(Sonex::DefaultAmbiLoader)
