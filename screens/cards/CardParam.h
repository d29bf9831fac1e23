// A card in icons and lists. The player's own cards are looked up by id; for others this holds the record.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "wire/Common.h"

namespace Ovra {

struct CardParam {
    std::string CardID;                            // the card's resource id; empty: no card
    int IdolMstID = -1;
    int DefaultSortID = -1;                        // mst_card_id; the last sort key in every order
    Connection::IdolType IdolType = Connection::IdolType::Princess;
    Connection::Rarity Rarity = Connection::Rarity::N;
    bool Awakening = false;                        // shown awakened
    int MasterRank = 1;
    int SpecialType = -1;                          // above 0: has a mark of its own
    std::shared_ptr<const Connection::CardStatus> CardStatus;  // only of cards that aren't the player's
    std::function<void(const CardParam&)> OverrideLongPress;   // in place of the card's details

    CardParam() = default;
    CardParam(const Connection::CardStatus& iCardStatus, bool iMemoryStatus);
    virtual ~CardParam() = default;
    CardParam(const CardParam&) = default;
    CardParam& operator=(const CardParam&) = default;

    virtual void Reset();  // to no card
    const Connection::CardStatus* FindStatus() const;  // the record held here, else the player's card, else null
};

}  // namespace Ovra
