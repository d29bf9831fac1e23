/*
 * Builds a new list from the given cards and leaves both inputs unchanged. Sort filters first,
 * then orders by type group, by the value from ValueOf and by card id.
 */
#include "screens/gasha/SelectionCardSortFilterInfo.h"

#include <algorithm>

#include "catalog/CardUtility.h"

namespace Ovra {

using Connection::CardStatus;

int SelectionCardSortFilterInfo::ValueOf(const CardStatus& card) const {
    switch (IdolStatus) {
        case Status::Vocal: return card.vocal;
        case Status::Dance: return card.dance;
        case Status::Visual: return card.visual;
        default: return CardUtility::GetTotalAppeal(card);
    }
}

std::vector<CardStatus> SelectionCardSortFilterInfo::Sort(std::span<const CardStatus> cards, std::span<const CardStatus> owned) const {
    constexpr int Types = 3;
    const int first = int(IdolType);
    const bool isGrouped = first >= 1 && first <= Types;
    const auto isOf = [](const CardStatus& card) { return int(card.idol_type) >= 1 && int(card.idol_type) <= Types; };
    std::vector<CardStatus> list;
    for (const CardStatus& card : cards) {
        if (Exclusion && std::ranges::count(owned, card.mst_card_id, &CardStatus::mst_card_id)) continue;
        // With a type chosen, cards whose type is outside 1 to 3 are left out.
        if (!isGrouped || isOf(card)) list.push_back(card);
    }
    const auto place = [&](const CardStatus& card) {
        // With first = 2, the types 2, 3, 1 get the groups 0, 1, 2: (1 - 2 + 3) % 3 = 2. Adding
        // Types avoids a negative remainder.
        const int group = isGrouped ? (int(card.idol_type) - first + Types) % Types : 0;
        return std::tuple(group, -ValueOf(card), card.mst_card_id);
    };
    std::ranges::stable_sort(list, {}, place);
    return list;
}

}  // namespace Ovra
