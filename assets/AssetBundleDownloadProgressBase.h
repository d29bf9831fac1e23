// The progress bar of a download. Its templates are in content/UI/AssetBundleDownloader.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Slider;
class Text;

namespace Ovra {

class AssetBundleDownloadProgressBase : public SceneBehaviour {
    COMPONENT(AssetBundleDownloadProgressBase, SceneBehaviour)
public:
    Ref<Slider> ProgressBarObject;
    Ref<Text> ProgressText;

    void Initialize() { Progrsss(0, 1); }
    void Progrsss(int64_t iCompleteSize, int64_t iDownloadSize);
};

}  // namespace Ovra
