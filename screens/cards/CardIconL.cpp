#include "screens/cards/CardIconL.h"

#include "catalog/CardUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/BlankIcon.h"

namespace Ovra {

void CardIconL::Initialize() {
    if (Option) return;
    Option.emplace();
    _Refresh(CardParam(), *Option);
}

void CardIconL::SetCardParam(const CardParam& iCardParam) {
    Initialize();
    _Refresh(iCardParam, *Option);
    const bool isCard = !iCardParam.CardID.empty();
    ToTicketList.at(0)->SetActive(isCard && Option->ToTicket);
    if (isCard) {
        ShowOnly(ToTicketList, int(iCardParam.Rarity));
        CardUtility::AttachCardIconSprite(iCardParam.CardID, iCardParam.Awakening, IconImage, "l");
    } else {
        ShowBlank(*IconImage);
    }
    Center->SetActive(Option->Center);
}

}  // namespace Ovra

DESCRIBE(Ovra::CardIconL, FIELDS(ToTicketList, Center))
