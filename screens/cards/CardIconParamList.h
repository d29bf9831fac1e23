// Filters and sorts the cards of a screen's list, as the player has chosen.
#pragma once
#include <array>
#include <vector>

#include "screens/cards/CardParam.h"
#include "screens/cards/SortType.h"

namespace Ovra {

class CardIconParamList {
public:
    using Range = std::array<int, 2>;  // both ends included; -1: no limit
    static constexpr Range Everything{-1, -1};

    std::vector<CardParam> CardParamList;  // the unfiltered list; GetParamList doesn't change it

    int FilterIdolID = -1;
    Ovra::FilterType FilterType = FilterType::None;
    Ovra::SortType SortType = SortType::None;  // unless None, GetParamList returns only the player's own cards
    bool DescFlg = false;                      // reverses the list after sorting

    // Filters by the idols' profiles in the local data; lengths in millimetres.
    Range CheckHeightList = Everything, CheckAgeList = Everything, CheckBustSize = Everything, CheckWaistSize = Everything, CheckHipSize = Everything;
    int CheckBirthDayMonth = -1, CheckBloodType = -1;

    std::vector<CardParam> GetParamList() const;
    void Reset();  // resets everything except CardParamList
};

}  // namespace Ovra
