/*
 * Fetches system voices in two ways: LoadFromDownloader skips files that SonexFileInfoList
 * considers up to date and can show progress, while Load fetches the bundle directly. Both end in
 * Extract with a path worked out beforehand.
 */
#include "sound/DefaultSystemSoundLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultSystemSoundLoader::LoadFromDownloader(Wanted wanted, bool progress_bar) {
    const std::string bundle = BundleName(CueSheetName);
    if (!SonexFileInfoList::Instance().CheckDownloadNecessity({bundle})) co_return;
    // Looked up before the download starts, so a later change of CueSheetName has no effect on
    // where the file goes.
    const std::string path = SonexSoundUtility::GetSoundInfoByBundlename(bundle).VoiceFullPath;
    co_await Download(bundle, {.wanted = wanted, .showsProgress = progress_bar}, [this, path](Bundle* bundle) { Extract(bundle, path, {}); });
}

Routine DefaultSystemSoundLoader::Load() {
    if (CueSheetName.empty()) {
        Error = "cuesheet not set";
        co_return;
    }
    const std::string path = SonexSoundUtility::GetSystemSoundInfoByCuesheetName(CueSheetName).VoiceFullPath;
    // The direct way needs the full file name: "system_a" becomes "system_a.cue" plus
    // Bundle::Extension.
    co_await LoadDirectly(BundleName(CueSheetName) + std::string(Bundle::Extension), [this, path](Bundle* bundle) { Extract(bundle, path, {}); });
}

bool DefaultSystemSoundLoader::IsExist(std::string_view name) {
    return Files::Exists(SonexSoundUtility::GetSystemSoundInfoByCuesheetName(name).VoiceFullPath);
}

void DefaultSystemSoundLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "System")); }

}  // namespace Sonex

DESCRIBE(Sonex::DefaultSystemSoundLoader)
