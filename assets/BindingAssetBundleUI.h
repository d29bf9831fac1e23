// Fills a screen's images with sprites from bundles. The screen's template lists each image with the name of its sprite.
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

    // Takes bundle names without extension.
    Routine DownloadAndAttachUI(std::vector<std::string> iUIAssetFilePathList);

    std::unordered_map<std::string, Asset<Sprite>> SpriteList;  // the latest download's sprites, by name; screens also use them directly
};

}  // namespace Ovra
