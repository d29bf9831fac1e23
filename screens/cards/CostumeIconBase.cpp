/*
 * Holds what both icon sizes share: the name plate, the button's long press and the costume last
 * shown. The subclasses call _Refresh for each costume and draw the picture themselves;
 * OnLongPress later opens the details of the costume that _Refresh remembered.
 */
#include "screens/cards/CostumeIconBase.h"

#include "catalog/CostumeUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/CostumeDetailContent.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

void CostumeIconBase::_Refresh(const CostumeParam& iCostumeParam, const DisplayOptionBase& iOption) {
    const auto* costume = iCostumeParam.CostumeResouceID.empty() ? nullptr : CostumeUtility::GetStatus(iCostumeParam.CostumeID);
    // An empty resource id counts as no costume, so the plate is hidden then. It is also hidden if
    // the idol's status isn't found.
    const bool hasName = iOption.DisplayTargetName && costume && costume->costume_name == "ex" && IdolUtility::GetStatus(iCostumeParam.IdolMstID);
    NamePlateObject->SetActive(hasName);
    if (hasName) Vyxo::GetGUI(NameText).SetText(IdolUtility::GetFullName(iCostumeParam.IdolMstID));
    if (const auto button = Vyxo::GetGUI(this).VyxoButton) {
        button->SetEnable(ValidLongPress || button->OnClick.BindingCount() == 0);
        button->ValidOnLongPress = ValidLongPress;
        button->Refresh();
    }
    costumeParam_ = iCostumeParam;
}

void CostumeIconBase::OnLongPress() {
    // The costume is looked up at the time of the press. Before the first _Refresh, or if the id
    // has no status, nothing opens.
    const auto* costume = ValidLongPress && costumeParam_ ? CostumeUtility::GetStatus(costumeParam_->CostumeID) : nullptr;
    if (!costume) return;
    SystemSounds::Play(SEType::Decide);
    CostumeDetailContent::Show(*costume);
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeIconBase, FIELDS(IconImage, NamePlateObject, NameText, ValidLongPress), HANDLERS(OnLongPress))
