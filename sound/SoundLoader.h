// Loads songs.
#pragma once
#include "sound/CueSheetLoader.h"
#include "sound/SoundLists.h"

namespace Sonex {

class SoundLoader : public CueSheetLoader {
    COMPONENT(SoundLoader, CueSheetLoader)
public:
    Ref<SceneObject> DownloadProgress;  // where the progress is shown, if not in its usual place

    Routine LoadSong3();  // of CueSheetName; not registered yet

    // For a live, with the sheets of its music and voices: puts what is to be loaded on its downloader. When all is on
    // the disk, the answer is empty and they are registered.
    std::vector<std::string> Prepare(Ovra::AssetBundleDownloader& Downloader, const std::vector<std::string>& sheets);
    // After that downloader ran, with the answer of Prepare.
    void ExtractByDownloader(const Ovra::AssetBundleDownloader& downloader, const std::vector<std::string>& list);

    void Extract(Bundle* ab);

    Song3AssetBundleList Song3AssetBuindleList;
    void LoadSetting();  // the list that ships with the program

    static bool FileExists(std::string_view name);
    static void RemoveFile(std::string_view name);  // with those of its singers, and all their bundles; what plays from them ends
};

}  // namespace Sonex
