// Fills a screen's images with sprites from bundles, by the names that its template gives them.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Sprite.h"

class Image;

namespace Ovra {

class BindingAssetBundleUI : public SceneBehaviour {
    COMPONENT(BindingAssetBundleUI, SceneBehaviour)
public:
    struct UIInfo {
        RECORD(UIInfo)
        Ref<Image> AttachImage;
        std::string SpriteName;
    };
    std::vector<UIInfo> UIInfoList;

    // Bundle names without their ending.
    Routine DownloadAndAttachUI(std::vector<std::string> iUIAssetFilePathList);

    std::unordered_map<std::string, Asset<Sprite>> SpriteList;  // by name, for what the screen sets itself
};

}  // namespace Ovra
