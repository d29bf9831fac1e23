// Loads a batch of bundles, with a progress bar if wanted, and asks the player about what she can't do without.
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
        bool CacheFlg = true;  // keeps what was downloaded on the disk
        AssetBundles::CachePriority CachePriority = AssetBundles::CachePriority::Low;
        AssetBundles::AssetBundleTag DownloadAsseBundleTag = AssetBundles::AssetBundleTag::Downloader;
    };
    struct DownloadAsset {
        std::string FileName;
        int ErrorCode = 0;  // an AssetBundleErrorCode
        ::Asset<Bundle> Asset;
        void Unload() const;  // as held under the tag Downloader
    };
    struct DownloadResult {
        std::vector<DownloadAsset> DownloadList;  // in the order of the files
        bool IsError(bool iNotFoundToo = true) const;  // or without names that the catalogue lacks
        // By file name without folder and last extension; none when there is none.
        const DownloadAsset* operator[](std::string_view iName) const;
    };

    // Tells the player what failed, and answers whether to try again; if not, she stays where she is, or leaves for the title.
    static inline RoutineOf<bool> (*DefaultErrorProc)(const AssetBundleDownloader& batch) = nullptr;

    explicit AssetBundleDownloader(Wanted wanted) : What(wanted) {}
    AssetBundleDownloader(const AssetBundleDownloader&) = delete;
    AssetBundleDownloader& operator=(const AssetBundleDownloader&) = delete;
    ~AssetBundleDownloader();

    const Wanted What;

    // ---- options, set before Run ----

    std::string ProgressBlueprintPath;  // none: no progress is shown
    Ref<SceneObject> ProgressObjectParent;
    std::function<void(const DownloadAsset&)> CompleteCallback;  // for each file, fine or failed
    std::function<void(const DownloadResult&)> ResultCallback;
    bool NotFoundContinue = What == Wanted::Optional;  // a name that the catalogue lacks doesn't stop all others
    bool IsCacheProgress = false;    // cached files count in the progress too
    bool IsProgressTouchOK = false;  // the screen takes touches while progress is shown
    int MaxConnectionValue = 3;
    int ErrorDisplayID = 0;          // tells in the error popup whose batch it was

    void UseDefaultProgress(SceneObject* iParent = nullptr);  // without a parent, in the main scene's own place

    void AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCacheFlg = true,
                 AssetBundles::CachePriority iCachePriority = AssetBundles::CachePriority::Low,
                 AssetBundles::AssetBundleTag iTag = AssetBundles::AssetBundleTag::Downloader, std::string_view iExtension = Bundle::Extension);
    void AddFile(const std::vector<DownloadFileInfo>& iFileInfoList);
    std::vector<DownloadFileInfo>& GetFileList() { return fileList_; }

    // One bundle, by its file's name; none when it didn't come.
    static RoutineOf<::Asset<Bundle>> LoadOne(Wanted wanted, std::string iFileName, AssetBundles::AssetBundleTag iTag);

    bool IsCacheAll() const;
    void CreateProgress();  // before Run, if it is to be seen earlier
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
    RoutineOf<bool> Ask();  // whether to try again

    std::vector<DownloadFileInfo> fileList_;
    std::deque<DownloadFileInfo> cached_, remaining_;
    std::vector<AssetBundles::AssetBundleLoad> running_;
    Ref<AssetBundleDownloadProgressBase> progress_;
    int64_t downloadSize_ = 0;              // to come, by the catalogue
    int64_t completeDownloadFileSize_ = 0;  // of the files that came whole
    int64_t completeDownloadSize_ = 0;      // as shown
};

}  // namespace Ovra
