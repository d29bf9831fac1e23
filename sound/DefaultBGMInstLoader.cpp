/*
 * Downloads the sheet named in CueSheetName if SonexFileInfoList asks for it, and writes it to the
 * path from the general lookup.
 */
#include "sound/DefaultBGMInstLoader.h"

#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultBGMInstLoader::LoadFromDownloader() {
    const std::string bundle = BundleName(CueSheetName);
    // Returning here leaves Error untouched, so after Clear it looks like a successful load.
    if (!SonexFileInfoList::Instance().CheckDownloadNecessity({bundle})) co_return;
    co_await Download(bundle, {.wanted = Wanted::Optional, .keepsBundle = false},
                      [this, sheet = CueSheetName](Bundle* bundle) { Extract(bundle, sheet); });
}

void DefaultBGMInstLoader::Extract(Bundle* ab, std::string_view name) {
    CueSheetLoader::Extract(ab, SonexSoundUtility::GetSoundInfoByCuesheetname(name).VoiceFullPath, {});
}

}  // namespace Sonex

DESCRIBE(Sonex::DefaultBGMInstLoader)
