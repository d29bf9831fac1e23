#include "assets/AssetBundleDownloadProgressBase.h"

#include "engine/toolkit/Text.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

void AssetBundleDownloadProgressBase::Progrsss(int64_t iCompleteSize, int64_t iDownloadSize) {
    const float ratio = iDownloadSize > 0 ? float(iCompleteSize) / float(iDownloadSize) : 0;
    if (ProgressText) ProgressText->text = std::to_string(int(ratio * 100)) + "%";
    if (ProgressBarObject) Vyxo::VyxoGUI(ProgressBarObject).SetScaleX(ratio);
}

}  // namespace Ovra

DESCRIBE(Ovra::AssetBundleDownloadProgressBase, FIELDS(ProgressBarObject, ProgressText))
