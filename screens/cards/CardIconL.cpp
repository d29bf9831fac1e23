/*
 * Shows a card, or a blank icon for an empty CardID, by combining the base class's marks with a
 * large picture and the Center mark.
 */
#include "screens/cards/CardIconL.h"

#include "catalog/CardUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/BlankIcon.h"

namespace Ovra {

void CardIconL::Initialize() {
    // A filled Option also means that the icon is initialized, so later calls keep changed options
    // and the card shown.
    if (Option) return;
    Option.emplace();
    _Refresh(CardParam(), *Option);
}

void CardIconL::SetCardParam(const CardParam& iCardParam) {
    // SetCardParam may be called before OnStart, and Option must exist before it is read.
    Initialize();
    _Refresh(iCardParam, *Option);
    if (iCardParam.CardID.empty()) ShowBlank(*IconImage);
    else CardUtility::AttachCardIconSprite(iCardParam.CardID, iCardParam.Awakening, IconImage, "l");
    Center->SetActive(Option->Center);
}

}  // namespace Ovra

DESCRIBE(Ovra::CardIconL, FIELDS(Center))
