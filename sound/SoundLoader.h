// Loads songs.
#pragma once
#include "sound/CueSheetLoader.h"
#include "sound/SoundLists.h"

namespace Sonex {

class SoundLoader : public CueSheetLoader {
    COMPONENT(SoundLoader, CueSheetLoader)
public:
    Ref<SceneObject> DownloadProgress;  // where the progress is shown; null: in the usual place

    Routine LoadSong3();  // loads CueSheetName, without registering it

    // For a live: adds the song's missing sheets (music and voices) to its downloader. If nothing is missing, registers them and
    // returns an empty list.
    std::vector<std::string> Prepare(Ovra::AssetBundleDownloader& Downloader, const std::vector<std::string>& sheets);
    // Call this after that downloader has run, with the result of Prepare.
    void ExtractByDownloader(const Ovra::AssetBundleDownloader& downloader, const std::vector<std::string>& list);

    void Extract(Bundle* ab);

    Song3AssetBundleList Song3AssetBuindleList;
    void LoadSetting();  // the list that ships with the program

    static bool FileExists(std::string_view name);
    static void RemoveFile(std::string_view name);  // with its singers' sheets and their bundles; stops what plays from them
};

}  // namespace Sonex
