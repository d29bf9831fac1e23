#include "screens/cards/CostumeDetailContent.h"

#include "engine/toolkit/Image.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CostumeUtility.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<CostumeDetailContent> CostumeDetailContent::Show(const Connection::CostumeStatus& iCostumeStatus, HiddenCallback iOnHiddenCallback,
                                                     DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<CostumeDetailContent>(
        "Idol/Common/CostumeDetailContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (content) content->mCostumeStatus = iCostumeStatus;
    return content;
}

void CostumeDetailContent::Initialize() {
    ViewPopupContentBase::Initialize();
    Vyxo::GetGUI(NameText).SetText(CostumeUtility::GetName(mCostumeStatus.mst_costume_id));
    Vyxo::GetGUI(DescText).SetText(CostumeUtility::GetDesc(mCostumeStatus.mst_costume_id));
    CostumeUtility::AttachCostumeIconSprite(mCostumeStatus.resource_id, CostumeImage, "ll");
}

void CostumeDetailContent::Terminate() {
    CostumeUtility::RemoveCostumeSpriteFromCache(mCostumeStatus.resource_id, "ll");
    ViewPopupContentBase::Terminate();
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeDetailContent, FIELDS(NameText, DescText, CostumeImage))
