/*
 * Opens the popup and writes the amounts that the caller passes, which do not change while it is
 * open.
 */
#include "screens/items/CheckVantorJewelContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<CheckVantorJewelContent> CheckVantorJewelContent::ShowPopup(int iPayment, int iFree, HiddenCallback iOnHiddenCallback,
                                                                DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<CheckVantorJewelContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Without a popup there are no text fields to fill, so the caller gets null and has to check
    // for it.
    if (!content) return nullptr;
    const auto amount = [](int jewels) { return TextOf("common_unit_005", jewels); };
    // The total is computed here, so 300 paid and 50 free jewels show as 350.
    content->irTotal_->text = amount(iPayment + iFree);
    content->irPayment_->text = amount(iPayment);
    content->irFree_->text = amount(iFree);
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::CheckVantorJewelContent, FIELDS(irTotal_, irPayment_, irFree_))
