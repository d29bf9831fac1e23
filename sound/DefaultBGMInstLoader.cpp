#include "sound/DefaultBGMInstLoader.h"

#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultBGMInstLoader::LoadFromDownloader() {
    const std::string sheet = CueSheetName, bundle = BundleName(sheet);
    if (!SonexFileInfoList::Instance().CheckDownloadNecessity({bundle})) co_return;
    AssetBundleDownloader downloader;
    downloader.UseDefaultProgress();
    downloader.ErrorDisplayID = -50005;
    AddBundles(downloader, {bundle}, false);
    co_await downloader.Run();
    const auto* loaded = downloader.Result[bundle];
    Extract(loaded ? loaded->Asset.Get() : nullptr, sheet);
}

void DefaultBGMInstLoader::Extract(Bundle* ab, std::string_view name) {
    CueSheetLoader::Extract(ab, SonexSoundUtility::GetSoundInfoByCuesheetname(name).VoiceFullPath, {});
}

}  // namespace Sonex

DESCRIBE(Sonex::DefaultBGMInstLoader)
