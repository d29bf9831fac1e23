// How the cards of a selection ticket are listed.
#pragma once
#include <span>
#include <vector>

#include "wire/Common.h"

namespace Ovra {

struct SelectionCardSortFilterInfo {
    enum class Status { Appeal, Vocal, Dance, Visual };

    Connection::IdolType IdolType = Connection::IdolType::None;  // whose cards stand first, then the others by type; None: all mixed
    Status IdolStatus = Status::Appeal;                          // the highest first
    bool Exclusion = false;                                      // without cards that the player has

    int ValueOf(const Connection::CardStatus& card) const;  // by which it is sorted
    std::vector<Connection::CardStatus> Sort(std::span<const Connection::CardStatus> cards, std::span<const Connection::CardStatus> owned) const;
};

}  // namespace Ovra
