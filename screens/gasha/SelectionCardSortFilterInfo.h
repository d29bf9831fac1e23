// The order and the filter for the cards of a selection ticket.
#pragma once
#include <span>
#include <vector>

#include "wire/Common.h"

namespace Ovra {

struct SelectionCardSortFilterInfo {
    enum class Status { Appeal, Vocal, Dance, Visual };

    Connection::IdolType IdolType = Connection::IdolType::None;  // the type that is listed first; None: not sorted by type
    Status IdolStatus = Status::Appeal;                          // sorts by this value, the highest first
    bool Exclusion = false;                                      // leaves out cards that the player has

    int ValueOf(const Connection::CardStatus& card) const;  // the value that IdolStatus names
    std::vector<Connection::CardStatus> Sort(std::span<const Connection::CardStatus> cards, std::span<const Connection::CardStatus> owned) const;
};

}  // namespace Ovra
