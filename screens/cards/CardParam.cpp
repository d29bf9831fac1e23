/*
 * Converts a CardStatus into the smaller CardParam and finds the full status again when it is
 * needed.
 */
#include "screens/cards/CardParam.h"

#include "catalog/CardUtility.h"

namespace Ovra {

// With iMemoryStatus the status is copied into shared storage, which copies of this CardParam then
// share.
CardParam::CardParam(const Connection::CardStatus& iCardStatus, bool iMemoryStatus)
    : CardID(iCardStatus.resource_id), IdolMstID(iCardStatus.mst_idol_id), DefaultSortID(iCardStatus.mst_card_id), IdolType(iCardStatus.idol_type),
      Rarity(iCardStatus.rarity), Awakening(iCardStatus.is_awakened), MasterRank(iCardStatus.master_rank), SpecialType(int(iCardStatus.ex_type)),
      CardStatus(iMemoryStatus ? std::make_shared<Connection::CardStatus>(iCardStatus) : nullptr) {}

void CardParam::Reset() {
    CardID.clear();
    DefaultSortID = IdolMstID = SpecialType = -1;
    IdolType = Connection::IdolType::Princess;
    Rarity = Connection::Rarity::N;
    Awakening = false;
    MasterRank = 1;
}

// A stored status takes precedence over the player's card with the same id.
const Connection::CardStatus* CardParam::FindStatus() const { return CardStatus ? CardStatus.get() : CardUtility::GetStatusFromResourceID(CardID); }

}  // namespace Ovra
