// Loads songs.
#pragma once
#include "sound/CueSheetLoader.h"
#include "sound/SoundLists.h"

namespace Sonex {

class SoundLoader : public CueSheetLoader {
    COMPONENT(SoundLoader, CueSheetLoader)
public:
    Ref<SceneObject> DownloadProgress;  // where the progress is shown; null: in the usual place

    Routine LoadSong3();  // downloads the cue sheet CueSheetName if it is missing or out of date; doesn't register it

    // For a live: if any of its song's sheets (music and voices) is missing or out of date, adds all of them to `Downloader`.
    // Otherwise registers them, and adds only those for which that fails. Returns the bundles that it has added.
    std::vector<std::string> Prepare(Ovra::AssetBundleDownloader& Downloader, const std::vector<std::string>& sheets);
    // Call this after that downloader has run, with the result of Prepare.
    void ExtractByDownloader(const Ovra::AssetBundleDownloader& downloader, const std::vector<std::string>& list);

    void Extract(Bundle* ab);

    Song3AssetBundleList Song3AssetBuindleList;
    void LoadSetting();  // reads this list from a file that ships with the program

    static bool FileExists(std::string_view name);
    static void RemoveFile(std::string_view name);  // deletes the song's sheets, also those of singers, and their bundles
};

}  // namespace Sonex
