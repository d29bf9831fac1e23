// A list of costumes as a screen shows it: filtered, and in the order that the player has chosen.
#pragma once
#include <vector>

#include "screens/cards/CostumeParam.h"
#include "screens/cards/SortType.h"

namespace Ovra {

class CostumeIconParamList {
public:
    std::vector<CostumeParam> CostumeParams;  // never changed here

    int FilterIdolID = -1;
    Ovra::FilterType FilterType = FilterType::None;
    int FilterCategory = 0;     // 0: all; else an entry of Categories, counted from 1
    bool IsSortDefault = true;  // by release; else by category
    bool IsDesc = false;

    static constexpr int Categories[] = {10, 30, 40};

    std::vector<CostumeParam> GetParams() const;
    void Reset();  // all but the costumes
};

}  // namespace Ovra
