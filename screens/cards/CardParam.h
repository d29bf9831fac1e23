// A card for icons and lists. The CardStatus of the player's own cards is looked up by id; that of other cards is stored here.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "wire/Common.h"

namespace Ovra {

struct CardParam {
    std::string CardID;  // the card's resource id; empty: no card
    int IdolMstID = -1;
    int DefaultSortID = -1;  // mst_card_id; in the album, the entry's sort id. Used to sort cards that are otherwise equal
    Connection::IdolType IdolType = Connection::IdolType::Princess;
    Connection::Rarity Rarity = Connection::Rarity::N;
    bool Awakening = false;  // shows the awakened picture
    int MasterRank = 1;
    int SpecialType = -1;                                      // above 0: the icon shows the mark of this type
    std::shared_ptr<const Connection::CardStatus> CardStatus;  // set for cards that may not be the player's
    std::function<void(const CardParam&)> OverrideLongPress;   // called instead of showing the card's details

    CardParam() = default;
    CardParam(const Connection::CardStatus& iCardStatus, bool iMemoryStatus);
    virtual ~CardParam() = default;
    CardParam(const CardParam&) = default;
    CardParam& operator=(const CardParam&) = default;

    virtual void Reset();                              // afterwards CardID is empty
    const Connection::CardStatus* FindStatus() const;  // the CardStatus stored here, else that of the player's card, else null
};

}  // namespace Ovra
