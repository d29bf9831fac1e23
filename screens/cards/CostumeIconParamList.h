// Filters and sorts the costumes of a screen's list, as the player has chosen.
#pragma once
#include <vector>

#include "screens/cards/CostumeParam.h"
#include "screens/cards/SortType.h"

namespace Ovra {

class CostumeIconParamList {
public:
    std::vector<CostumeParam> CostumeParams;  // the unfiltered list; GetParams doesn't change it

    int FilterIdolID = -1;
    Ovra::FilterType FilterType = FilterType::None;
    int FilterCategory = 0;     // 0: all; else an entry of Categories, counted from 1
    bool IsSortDefault = true;  // true: sorts by release date, false: by category
    bool IsDesc = false;

    static constexpr int Categories[] = {10, 30, 40};

    std::vector<CostumeParam> GetParams() const;
    void Reset();  // resets everything except CostumeParams
};

}  // namespace Ovra
