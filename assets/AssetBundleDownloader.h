// Loads a batch of bundles, optionally with a progress bar. If a required one fails, the player is asked what to do.
//
//   AssetBundleDownloader downloader(Wanted::Needed);
//   downloader.UseDefaultProgress();
//   downloader.AddFile({"cm_jp.gtx"});
//   co_await downloader.Run();
//   if (!downloader.Result.IsError()) Use(downloader.Result["cm_jp.gtx"]->Asset);
#pragma once
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "assets/AssetBundleManager.h"
#include "assets/Wanted.h"

namespace Ovra {

class AssetBundleDownloadProgressBase;

class AssetBundleDownloader {
public:
    struct DownloadFileInfo {
        std::string FileName;  // with its extension
        bool CacheFlg = true;  // stores the downloaded file in the disk cache
        AssetBundles::CachePriority CachePriority = AssetBundles::CachePriority::Low;
        AssetBundles::AssetBundleTag DownloadAsseBundleTag = AssetBundles::AssetBundleTag::Downloader;
    };
    struct DownloadAsset {
        std::string FileName;
        int ErrorCode = 0;  // an AssetBundleErrorCode
        ::Asset<Bundle> Asset;
        void Unload() const;  // removes the tag Downloader; a bundle without tags is unloaded
    };
    struct DownloadResult {
        std::vector<DownloadAsset> DownloadList;       // after Run, in the order of the file list
        bool IsError(bool iNotFoundToo = true) const;  // if iNotFoundToo is false, ignores files that the catalogue lacks
        // Finds a file by its name without folder and last extension; null if missing.
        const DownloadAsset* operator[](std::string_view iName) const;
    };

    // Tells the player that a download failed, and returns whether to try again. If Needed files aren't retried, the title opens.
    static inline RoutineOf<bool> (*DefaultErrorProc)(const AssetBundleDownloader& batch) = nullptr;

    explicit AssetBundleDownloader(Wanted wanted) : What(wanted) {}
    AssetBundleDownloader(const AssetBundleDownloader&) = delete;
    AssetBundleDownloader& operator=(const AssetBundleDownloader&) = delete;
    ~AssetBundleDownloader();

    const Wanted What;

    // ---- options, set before Run ----

    std::string ProgressBlueprintPath;  // empty: no progress is shown
    Ref<SceneObject> ProgressObjectParent;
    std::function<void(const DownloadAsset&)> CompleteCallback;  // called for each loaded or failed file, again after a retry
    std::function<void(const DownloadResult&)> ResultCallback;
    bool NotFoundContinue = What == Wanted::Optional;  // files that the catalogue lacks don't stop the others
    bool IsCacheProgress = false;                      // cached files count in the progress too
    bool IsProgressTouchOK = false;                    // the screen takes touches while progress is shown
    int MaxConnectionValue = 3;
    int ErrorDisplayID = 0;                                 // the error popup may show this number, to tell what was being loaded; 0: none
    std::string CancelTextKey = "common_popup_btn_cancel";  // Wanted::OrBack: the button that goes on without the files

    void UseDefaultProgress(SceneObject* iParent = nullptr);  // without a parent, below UICanvas/AssetBundleDownloaderGroup

    void AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCacheFlg = true,
                 AssetBundles::CachePriority iCachePriority = AssetBundles::CachePriority::Low,
                 AssetBundles::AssetBundleTag iTag = AssetBundles::AssetBundleTag::Downloader, std::string_view iExtension = Bundle::Extension);
    void AddFile(const std::vector<DownloadFileInfo>& iFileInfoList);
    std::vector<DownloadFileInfo>& GetFileList() { return fileList_; }

    // Loads one bundle. The file name needs its extension. Null after an error.
    static RoutineOf<::Asset<Bundle>> LoadOne(Wanted wanted, std::string iFileName, AssetBundles::AssetBundleTag iTag);

    bool IsCacheAll() const;
    void CreateProgress();  // optional, before Run: shows the progress bar at once
    Routine Run();

    DownloadResult Result;

private:
    void Initialize();
    void EndProgress();
    void AddResult(DownloadAsset asset);
    void Load(std::deque<DownloadFileInfo>& files);
    void Collect();
    void ShowProgress();
    Routine LoadAll();
    RoutineOf<bool> Ask();  // true: try again

    std::vector<DownloadFileInfo> fileList_;
    std::deque<DownloadFileInfo> cached_, remaining_;
    std::vector<AssetBundles::AssetBundleLoad> running_;
    Ref<AssetBundleDownloadProgressBase> progress_;
    int64_t downloadSize_ = 0;              // bytes to load, according to the catalogue
    int64_t completeDownloadFileSize_ = 0;  // bytes of the files that have finished loading
    int64_t completeDownloadSize_ = 0;      // loaded bytes that the progress bar shows
};

}  // namespace Ovra
