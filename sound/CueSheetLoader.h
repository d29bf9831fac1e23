// Base of the loaders, each of which fetches the bundles of one kind of sound and puts the files in them where the sound
// manager reads them. A loader does one thing at a time:
//
//   loader->Clear();
//   loader->CueSheetName = "song3_comets";
//   co_await loader->LoadSong3();
//   if (loader->Error.empty()) SoundManager::Instance()->AddCueSheet(loader->CueSheetName);
#pragma once
#include "assets/AssetBundleDownloader.h"
#include "engine/core/SceneBehaviour.h"

namespace Sonex {

class CueSheetLoader : public SceneBehaviour {
    COMPONENT(CueSheetLoader, SceneBehaviour)
public:
    std::string CueSheetName;  // what the next load is for
    std::string Error;         // of the last load; empty when all went well

    void Clear();
    void Init() { Clear(); }

protected:
    static std::string BundleName(std::string_view cueSheet);  // without the ending of bundles

    struct ErrorTexts {
        const char *noBundle = "asset bundle not found.", *noFile = "GetAllAssetNames.Length = 0", *notWritten = "File write failed";
    };
    // Writes the first file of a bundle to the path and notes that in the record of sound files, or sets the error.
    void Extract(Bundle* bundle, const std::string& path, const ErrorTexts& texts);

    // Both pass the bundle to `handOver` (null if it didn't come) and release it afterwards.
    struct DownloadOptions {
        Ovra::Wanted wanted;
        bool keepsBundle = true, showsProgress = true;
        Ref<SceneObject> progressParent = {};
    };
    Routine Download(std::string bundle, DownloadOptions options, std::function<void(Bundle*)> handOver);
    Routine LoadDirectly(std::string bundleFile, std::function<void(Bundle*)> handOver);  // without progress and popups

    static void DeleteInFolders(const std::string& root);  // deletes the files in each subfolder
};

}  // namespace Sonex
