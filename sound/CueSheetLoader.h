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

    // For the files of these bundles; one that the catalogue lacks doesn't stop the others.
    static void AddBundles(Ovra::AssetBundleDownloader& downloader, const std::vector<std::string>& bundles, bool keepsBundles);

    struct ErrorTexts {
        const char *noBundle = "asset bundle not found.", *noFile = "GetAllAssetNames.Length = 0", *notWritten = "File write failed";
    };
    // Writes the first file of a bundle to the path and notes that in the record of sound files, or sets the error.
    void Extract(Bundle* bundle, const std::string& path, const ErrorTexts& texts);

    // Loads a bundle without progress and hands it over, none if it failed; it is let go of afterwards.
    Routine LoadBundle(std::string bundleFile, std::function<void(Bundle*)> handOver);

    static void DeleteInFolders(const std::string& root);  // the files in each of its folders
};

}  // namespace Sonex
