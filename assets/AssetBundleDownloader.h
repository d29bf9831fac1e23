// Loads a batch of bundles by name.
//
//   AssetBundleDownloader downloader;
//   downloader.AddFile({"cm_jp.gtx"}, true, AssetBundles::CachePriority::Low, AssetBundles::AssetBundleTag::Downloader, ".engine3d");
//   co_await downloader.Run();
//   if (!downloader.Result.IsError()) Use(downloader.Result.DownloadList[0].Asset);
#pragma once
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"

namespace AssetBundles {

enum class CachePriority { Low = 0, High = 5 };
enum class AssetBundleTag { Downloader = 10 };
enum class AssetBundleErrorCode { None = 0, NotFoundError = -404 };

}  // namespace AssetBundles

namespace Ovra {

class AssetBundleDownloader {
public:
    struct DownloadAsset {
        std::string FileName;
        int ErrorCode = 0;
        ::Asset<Bundle> Asset;
    };
    struct DownloadResult {
        std::vector<DownloadAsset> DownloadList;
        bool IsError() const;
    };

    void AddFile(const std::vector<std::string>& iFileBaseNameList, bool iCasheFlg, AssetBundles::CachePriority iCashePriority,
                 AssetBundles::AssetBundleTag iTag, std::string_view iExtension);
    Routine Run();

    DownloadResult Result;

private:
    std::vector<std::string> mFileNames;
};

}  // namespace Ovra
