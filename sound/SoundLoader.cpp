/*
 * Brings the sheets of songs to the disk and, for a live, registers them. Prepare decides which
 * bundles a shared downloader has to fetch; once that has run, ExtractByDownloader takes the same
 * list, writes each sheet and registers it. LoadSong3 goes the shorter way for one sheet. Both
 * ways write through Extract, and RemoveFile takes the sheets away again.
 */
#include "sound/SoundLoader.h"

#include <algorithm>

#include "engine/audio/SoundRegistry.h"
#include "engine/core/Pattern.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"

namespace Sonex {

using namespace Ovra;

Routine SoundLoader::LoadSong3() {
    if (CueSheetName.empty()) {
        Error = "cuesheet not set";
        co_return;
    }
    const std::string bundle = BundleName(CueSheetName);
    if (!SonexFileInfoList::Instance().CheckDownloadNecessity({bundle})) co_return;
    co_await Download(bundle, {.wanted = Wanted::Optional, .progressParent = DownloadProgress}, [this](Bundle* bundle) { Extract(bundle); });
}

std::vector<std::string> SoundLoader::Prepare(AssetBundleDownloader& Downloader, const std::vector<std::string>& sheets) {
    Error.clear();
    std::vector<std::string> bundles;
    std::ranges::transform(sheets, std::back_inserter(bundles), BundleName);
    if (SonexFileInfoList::Instance().CheckDownloadNecessity(bundles)) {
        // Nothing is registered on this path; ExtractByDownloader does that once the new files are
        // written.
        Downloader.AddFile(bundles);
        return bundles;
    }
    std::vector<std::string> damaged;
    // bundles[i] belongs to sheets[i], because transform keeps the order.
    for (size_t i = 0; i < sheets.size(); ++i)
        if (!SoundManager::Instance()->AddCueSheet(sheets[i])) damaged.push_back(bundles[i]);
    Downloader.AddFile(damaged);
    return damaged;
}

void SoundLoader::ExtractByDownloader(const AssetBundleDownloader& downloader, const std::vector<std::string>& list) {
    for (const std::string& bundle : list) {
        const auto* loaded = downloader.Result[bundle];
        // A bundle without a result reaches Extract as null, for which it passes on a message of
        // its own. Unload has to wait until Extract has used the contents.
        Extract(loaded ? loaded->Asset.Get() : nullptr);
        if (loaded) loaded->Unload();
        // Cuts the bundle's name at its last dot: "a.b" gives "a", and a name without a dot stays
        // whole.
        SoundManager::Instance()->AddCueSheet(bundle.substr(0, bundle.rfind('.')));
    }
}

void SoundLoader::Extract(Bundle* ab) {
    const std::string name = ab ? ab->Name().substr(0, ab->Name().find('.')) : "";
    CueSheetLoader::Extract(ab, SonexSoundUtility::Song3FullPath(name),
                            {"asset bundle is null", "assetbundle GetAllAssetNames.Length = 0", "file write failed"});
}

void SoundLoader::LoadSetting() {
    if (const auto text = Resources::GetBytes("Text/song3_list")) Song3AssetBuindleList = Json::Read<Song3AssetBundleList>(*text);
    else Error = "song3_list not found";
}

bool SoundLoader::FileExists(std::string_view name) { return Files::Exists(SonexSoundUtility::Song3FullPath(name)); }
void SoundLoader::RemoveFile(std::string_view name) {
    // For the song "song", this accepts "song_001abc" and "song_bgm" but leaves "song2" and
    // "song_002", which can belong to other songs.
    const Pattern singer("^_([0-9]{3}[a-z]{3}|bgm)$");
    for (const std::string& file : Files::List(SonexSoundUtility::Song3RootPath())) {
        std::string_view sheet = Files::NameOf(file);
        sheet = sheet.substr(0, sheet.rfind('.'));
        if (!sheet.starts_with(name) || (sheet != name && !singer.IsIn(sheet.substr(name.size())))) continue;
        // Unregisters the sheet first, so that no registered sheet refers to a deleted file.
        SoundRegistry::Remove(sheet);
        AssetBundles::AssetBundleManager::RemoveCacheFile(BundleName(sheet) + std::string(Bundle::Extension), AssetBundles::CachePriority::Low);
        Files::Delete(file);
    }
}

}  // namespace Sonex

DESCRIBE(Sonex::SoundLoader, FIELDS(DownloadProgress))
