/*
 * Ranks the player's cards by preference and keeps the best five as a proposal. When the player
 * confirms, OnClickButton reads both toggle groups, has Sort rank the cards, and copies the first
 * ones into RecommendCardList before it closes the popup, so the list is ready for whoever handles
 * the answer.
 */
#include "screens/units/USRecommendContent.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

using Connection::CardStatus;
using Connection::IdolType;

namespace {

constexpr size_t UnitSize = 5;

int ValueOf(const CardStatus& card, USRecommendContent::Prefer prefer) {
    switch (prefer) {
        case USRecommendContent::Prefer::Vocal: return card.vocal;
        case USRecommendContent::Prefer::Dance: return card.dance;
        case USRecommendContent::Prefer::Visual: return card.visual;
        case USRecommendContent::Prefer::Life: return card.life;
        // Without a preferred value all cards tie here, and total appeal decides next.
        default: return 0;
    }
}

}  // namespace

std::vector<const CardStatus*> USRecommendContent::Sort(std::span<const CardStatus> cards, IdolType type, Prefer prefer) {
    const auto isPreferred = [type](const CardStatus* card) {
        if (type == IdolType::None) return false;
        const auto* idol = IdolUtility::GetStatus(card->mst_idol_id);
        return idol && idol->idol_type == type;
    };
    // Cards are compared by these values in this order, the highest first. If all are equal, the lowest id comes first.
    const auto rank = [&](const CardStatus* card) {
        // True ranks above false, so cards of the preferred type come first whatever their values.
        // The id is negated because the order is descending: of ids 3 and 7, -3 is greater and
        // wins.
        return std::tuple(isPreferred(card), ValueOf(*card, prefer), CardUtility::GetTotalAppeal(*card), card->skill_level, -card->mst_card_id);
    };
    std::vector<const CardStatus*> sorted;
    // The result points into the given span, which must outlive it.
    for (const CardStatus& card : cards) sorted.push_back(&card);
    std::ranges::stable_sort(sorted, std::greater(), rank);
    return sorted;
}

void USRecommendContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok) {
        // A negative toggle id, as when nothing is selected, becomes 0: no preference.
        const auto sorted = Sort(CardUtility::GetStatusList(), IdolType(std::max(TypeToggleGroup->SelectToggleID, 0)),
                                 Prefer(std::clamp(StatusToggleGroup->SelectToggleID, 0, int(Prefer::Life))));
        RecommendCardList.clear();
        for (size_t i = 0; i < std::min(sorted.size(), UnitSize); ++i) RecommendCardList.push_back(*sorted[i]);
    }
    Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::USRecommendContent, FIELDS(TypeToggleGroup, StatusToggleGroup))
DESCRIBE(Ovra::Lumeth::RecommendEditContent)
