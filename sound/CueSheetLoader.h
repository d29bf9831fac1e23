// Base of the cue sheet loaders. Each downloads the bundles of one kind of sound, and writes their files to the disk. Start only one
// download at a time on a loader:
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
    std::string CueSheetName;  // the cue sheet to load next
    std::string Error;         // empty when all went well; Clear resets it

    void Clear();
    void Init() { Clear(); }

protected:
    static std::string BundleName(std::string_view cueSheet);  // "song3_comets.cue" for "song3_comets"

    struct ErrorTexts {
        const char *noBundle = "asset bundle not found.", *noFile = "GetAllAssetNames.Length = 0", *notWritten = "File write failed";
    };
    // Writes the first file of a bundle to `path`, and adds the bundle to SonexFileInfoList. Sets Error if that fails.
    void Extract(Bundle* bundle, const std::string& path, const ErrorTexts& texts);

    // Download and LoadDirectly pass the bundle to `handOver` (null if the download failed) and release it afterwards.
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
