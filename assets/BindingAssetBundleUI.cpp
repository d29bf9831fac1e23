#include "assets/BindingAssetBundleUI.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

Routine BindingAssetBundleUI::DownloadAndAttachUI(std::vector<std::string> iUIAssetFilePathList) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile(iUIAssetFilePathList);
    co_await downloader.Run();
    SpriteList.clear();
    for (const auto& file : downloader.Result.DownloadList)
        if (file.Asset) {
            co_await file.Asset->GetAllInBackground<Sprite>();
            for (const Asset<Sprite>& sprite : file.Asset->GetAll<Sprite>()) SpriteList[sprite->Name()] = sprite;
        }
    for (const UIInfo& info : UIInfoList) {
        const auto sprite = SpriteList.find(info.SpriteName);
        if (info.AttachImage) info.AttachImage->sprite = sprite == SpriteList.end() ? nullptr : sprite->second;
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::BindingAssetBundleUI::UIInfo, FIELDS(AttachImage, SpriteName))
DESCRIBE(Ovra::BindingAssetBundleUI, FIELDS(UIInfoList))
