/*
 * Produces the list to display from the full one: a copy is sorted, reversed if wanted, then
 * filtered.
 */
#include "screens/cards/CostumeIconParamList.h"

#include <algorithm>

#include "catalog/IdolUtility.h"

namespace Ovra {

void CostumeIconParamList::Reset() {
    // Starting from a fresh object gives each setting its default from the header.
    CostumeIconParamList fresh;
    fresh.CostumeParams = std::move(CostumeParams);
    *this = std::move(fresh);
}

std::vector<CostumeParam> CostumeIconParamList::GetParams() const {
    std::vector<CostumeParam> list = CostumeParams;
    std::ranges::stable_sort(list, {}, &CostumeParam::ReleaseDate);
    // The sort is stable, so costumes of one category stay in order of release. Reversing
    // afterwards turns both orders round.
    if (!IsSortDefault) std::ranges::stable_sort(list, {}, &CostumeParam::Category);
    if (IsDesc) std::ranges::reverse(list);
    std::erase_if(list, [this](const CostumeParam& costume) {
        if (FilterIdolID != -1 && costume.IdolMstID != FilterIdolID) return true;
        // FilterCategory must be 0 to 3; 2, for example, selects Categories[1], which is 30.
        if (FilterCategory != 0 && costume.Category != Categories[FilterCategory - 1]) return true;
        if (FilterType == FilterType::None) return false;
        const auto* idol = IdolUtility::GetStatus(costume.IdolMstID);
        // idol_type is one higher than the filter's number: filter 1 matches idol_type 2.
        return !idol || int(idol->idol_type) != int(FilterType) + 1;
    });
    return list;
}

}  // namespace Ovra
