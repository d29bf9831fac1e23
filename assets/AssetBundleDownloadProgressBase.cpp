/*
 * Shows how much of a download is done, as a bar and as a whole percentage; a template may lack
 * either.
 */
#include "assets/AssetBundleDownloadProgressBase.h"

#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"

namespace Ovra {

void AssetBundleDownloadProgressBase::Progrsss(int64_t iCompleteSize, int64_t iDownloadSize) {
    // A size of 0 gives 0%, not a division by zero.
    const float ratio = iDownloadSize > 0 ? float(iCompleteSize) / float(iDownloadSize) : 0;
    if (ProgressText) ProgressText->text = std::to_string(int(ratio * 100)) + "%";
    if (ProgressBarObject) ProgressBarObject->SetValue(ratio);
}

}  // namespace Ovra

DESCRIBE(Ovra::AssetBundleDownloadProgressBase, FIELDS(ProgressBarObject, ProgressText))
