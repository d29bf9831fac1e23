/*
 * Draws a costume in size "m" on top of the shared refresh, with marks taken from Option.
 */
#include "screens/cards/CostumeIconM.h"

#include "catalog/CostumeUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/BlankIcon.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void CostumeIconM::Initialize() {
    // Keeps a later OnStart from replacing a costume and options that are already set.
    if (Option) return;
    Option.emplace();
    _Refresh(CostumeParam(), *Option);
}

void CostumeIconM::SetCostumeParam(const CostumeParam& iCostumeParam) {
    Initialize();
    _Refresh(iCostumeParam, *Option);
    // Icons are reused, so sprite and colour are reset before the new picture or the blank is
    // applied.
    IconImage->sprite = UnknownCostumeSprite;
    IconImage->color = {1, 1, 1, 1};
    const bool isShown = !iCostumeParam.CostumeResouceID.empty();
    if (isShown) CostumeUtility::AttachCostumeIconSprite(iCostumeParam.CostumeResouceID, IconImage, "m");
    else ShowBlank(*IconImage);
    SelectSlot->SetActive(isShown && Option->SelectSlot);
    NewIcon->SetActive(isShown && Option->NewIcon);
    // Comes after _Refresh because it replaces the enabled state set there: an icon without a
    // costume can't be pressed.
    if (const auto button = Vyxo::GetGUI(this).VyxoButton) button->SetEnable(isShown);
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeIconM, FIELDS(UnknownCostumeSprite, SelectSlot, NewIcon))
