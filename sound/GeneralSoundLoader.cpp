/*
 * Brings the general cue sheets up to date in one download, and registers them. LoadAll fetches
 * the bundles that are needed, writes their files and records the successes; LoadAndAddAll runs
 * it, then registers the sheets through SoundManager, and repeats both once if a sheet was
 * refused.
 */
#include "sound/GeneralSoundLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"

namespace Sonex {

using namespace Ovra;

Routine GeneralSoundLoader::LoadAll() {
    Error.clear();
    std::vector<std::string> bundles = SonexGeneralSoundUtility::GetBundleList();
    std::erase_if(bundles, [](const std::string& bundle) { return !SonexFileInfoList::Instance().CheckDownloadNecessity({bundle}); });
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.IsProgressTouchOK = true;
    downloader.AddFile(bundles, false);
    co_await downloader.Run();
    // The loop still runs after an error, so bundles that did arrive are written and needn't be
    // fetched again.
    if (downloader.Result.IsError()) Error = "Download Error General Download";
    std::vector<std::string> written;
    for (const std::string& bundle : bundles) {
        const auto* loaded = downloader.Result[bundle];
        // The lookup wants the sheet's name, so "a.cue" is cut to "a".
        const auto info = SonexGeneralSoundUtility::GetGeneralSoundInfoByCuesheetName(bundle.substr(0, bundle.rfind('.')));
        if (loaded->Asset) {
            const auto isWritten = SonexGeneralSoundUtility::Extract(loaded->Asset.Get(), info);
            // Wait for the writing to end before Unload below releases the bundle.
            co_await isWritten;
            if (isWritten.Get()) written.push_back(bundle);
            else Error = "Extract Error :" + bundle;
        }
        loaded->Unload();
    }
    // Only written bundles are recorded; a failed one must not pass for up to date in the next
    // LoadAll.
    SonexFileInfoList::Instance().Record(written);
}

Routine GeneralSoundLoader::LoadAndAddAll() {
    for (int tries = 0; tries < 2; ++tries) {  // damage is only noticed when a sheet is registered; then it is downloaded again
        co_await LoadAll();
        // This pass deletes the files of damaged sheets. The call below then finds the good ones
        // registered and gives the result for all.
        co_await SoundManager::AddGeneralCueSheetAllInBackground();
        if (SoundManager::Instance()->AddGeneralCueSheetAll() || !Error.empty()) co_return;  // after a download error, the next call tries again
    }
    Error = "add cuesheet failed";
}

void GeneralSoundLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "General")); }

}  // namespace Sonex

DESCRIBE(Sonex::GeneralSoundLoader)
