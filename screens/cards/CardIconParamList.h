// A list of cards as a screen shows it: filtered, and in the order that the player has chosen.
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

    std::vector<CardParam> CardParamList;  // never changed here

    int FilterIdolID = -1;
    Ovra::FilterType FilterType = FilterType::None;
    Ovra::SortType SortType = SortType::None;  // a sorted list holds the player's own cards only
    bool DescFlg = false;                      // reverses the whole list

    // Filters by the idols' profiles in the local data; lengths in tenths.
    Range CheckHeightList = Everything, CheckAgeList = Everything, CheckBustSize = Everything, CheckWaistSize = Everything,
          CheckHipSize = Everything;
    int CheckBirthDayMonth = -1, CheckBloodType = -1;

    std::vector<CardParam> GetParamList() const;
    void Reset();  // all but the cards
};

}  // namespace Ovra
