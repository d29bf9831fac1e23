/*
 * Draws a costume in size "l" on top of the shared refresh, or a blank if there is none.
 */
#include "screens/cards/CostumeIconL.h"

#include "catalog/CostumeUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/BlankIcon.h"

namespace Ovra {

void CostumeIconL::Initialize() {
    // SetCostumeParam may run before OnStart; without this check, OnStart would then overwrite the
    // costume with an empty one.
    if (Option) return;
    Option.emplace();
    _Refresh(CostumeParam(), *Option);
}

void CostumeIconL::SetCostumeParam(const CostumeParam& iCostumeParam) {
    Initialize();
    _Refresh(iCostumeParam, *Option);
    if (!iCostumeParam.CostumeResouceID.empty()) return CostumeUtility::AttachCostumeIconSprite(iCostumeParam.CostumeResouceID, IconImage, "l");
    ShowBlank(*IconImage);
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeIconL)
