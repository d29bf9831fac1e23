#include "sound/DefaultSystemSoundLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultSystemSoundLoader::LoadFromDownloader(bool progress_bar) {
    const std::string sheet = CueSheetName, bundle = BundleName(sheet);
    if (!SonexFileInfoList::Instance().CheckDownloadNecessity({bundle})) co_return;
    AssetBundleDownloader downloader;
    if (progress_bar) downloader.UseDefaultProgress();
    downloader.ErrorDisplayID = -50000;
    AddBundles(downloader, {bundle}, true);
    co_await downloader.Run();
    const auto* loaded = downloader.Result[bundle];
    Extract(loaded ? loaded->Asset.Get() : nullptr, SonexSoundUtility::GetSoundInfoByCuesheetname(sheet).VoiceFullPath, {});
}

Routine DefaultSystemSoundLoader::Load() {
    if (CueSheetName.empty()) {
        Error = "cuesheet not set";
        co_return;
    }
    const std::string path = SonexSoundUtility::GetSystemSoundInfoByCuesheetName(CueSheetName).VoiceFullPath;
    co_await LoadBundle(BundleName(CueSheetName) + std::string(Bundle::Extension), [this, path](Bundle* bundle) { Extract(bundle, path, {}); });
}

bool DefaultSystemSoundLoader::IsExist(std::string_view name) {
    return Files::Exists(SonexSoundUtility::GetSystemSoundInfoByCuesheetName(name).VoiceFullPath);
}

void DefaultSystemSoundLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "System")); }

}  // namespace Sonex

DESCRIBE(Sonex::DefaultSystemSoundLoader)
