// How the cards of a selection ticket are listed.
#pragma once
#include <span>
#include <vector>

#include "wire/Common.h"

namespace Ovra {

struct SelectionCardSortFilterInfo {
    enum class Status { Appeal, Vocal, Dance, Visual };

    Connection::IdolType IdolType = Connection::IdolType::None;  // the type that is listed first; None: not sorted by type
    Status IdolStatus = Status::Appeal;                          // the highest first
    bool Exclusion = false;                                      // without cards that the player has

    int ValueOf(const Connection::CardStatus& card) const;  // by which it is sorted
    std::vector<Connection::CardStatus> Sort(std::span<const Connection::CardStatus> cards, std::span<const Connection::CardStatus> owned) const;
};

}  // namespace Ovra
