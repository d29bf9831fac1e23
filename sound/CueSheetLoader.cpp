/*
 * Carries a sound file from a bundle to the disk for the derived loaders. Download or LoadDirectly
 * fetches the bundle and passes it to a function of the derived class, which calls Extract to
 * write the file and record it. The outcome is left in Error, which success doesn't reset, so call
 * Clear before each load.
 */
#include "sound/CueSheetLoader.h"

#include "engine/audio/CueSheet.h"
#include "engine/data/Files.h"
#include "sound/SonexFileInfoList.h"

namespace Sonex {

using namespace AssetBundles;

void CueSheetLoader::Clear() {
    CueSheetName.clear();
    Error.clear();
}

std::string CueSheetLoader::BundleName(std::string_view cueSheet) { return std::string(cueSheet) + std::string(CueSheet::Extension); }

// With a null bundle the asset list stays empty, so GetBytes isn't called. An empty path counts as
// a failed write. The recorded name is the bundle's name up to its last dot: "a.cue.x" becomes
// "a.cue".
void CueSheetLoader::Extract(Bundle* bundle, const std::string& path, const ErrorTexts& texts) {
    const auto assets = bundle ? bundle->AssetPaths() : std::vector<std::string>();
    const auto bytes = assets.empty() ? std::nullopt : bundle->GetBytes(assets[0]);
    if (!bundle) Error = texts.noBundle;
    else if (!bytes) Error = texts.noFile;
    else if (path.empty() || !Ovra::SonexFileLogic::WriteFile(path, *bytes)) Error = texts.notWritten;
    else Ovra::SonexFileInfoList::Instance().Record({bundle->Name().substr(0, bundle->Name().rfind('.'))});
}

Routine CueSheetLoader::Download(std::string bundle, DownloadOptions options, std::function<void(Bundle*)> handOver) {
    Ovra::AssetBundleDownloader downloader(options.wanted);
    if (options.showsProgress) downloader.UseDefaultProgress(options.progressParent);
    // Lets a missing bundle reach handOver as null, so that the loader can set its own Error.
    downloader.NotFoundContinue = true;
    downloader.AddFile({bundle}, options.keepsBundle);
    co_await downloader.Run();
    const auto* loaded = downloader.Result[bundle];
    handOver(loaded ? loaded->Asset.Get() : nullptr);
    // The bundle is released as soon as handOver returns, so handOver must not keep the pointer.
    if (loaded) loaded->Unload();
}

Routine CueSheetLoader::LoadDirectly(std::string bundleFile, std::function<void(Bundle*)> handOver) {
    const Asset<Bundle> bundle = co_await Ovra::AssetBundleDownloader::LoadOne(Ovra::Wanted::Optional, bundleFile, AssetBundleTag::Default);
    handOver(bundle);
    AssetBundleManager::UnloadAssetBundle(bundleFile, AssetBundleTag::Default);
}

// Works one level deep: files directly in root aren't touched, and the emptied folders stay.
void CueSheetLoader::DeleteInFolders(const std::string& root) {
    for (const std::string& folder : Files::ListFolders(root))
        for (const std::string& file : Files::List(folder)) Files::Delete(file);
}

}  // namespace Sonex

DESCRIBE(Sonex::CueSheetLoader)
