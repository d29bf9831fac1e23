// A list of cards as a screen shows it: filtered, and in the order that the player has chosen.
#pragma once
#include <array>
#include <vector>

#include "screens/cards/CardParam.h"
#include "screens/cards/SortType.h"

namespace Ovra {

class CardIconParamList {
public:
    using Range = std::array<int, 2>;  // both ends belong to it; -1 is open
    static constexpr Range Everything{-1, -1};

    std::vector<CardParam> CardParamList;  // stays as it is

    int FilterIdolID = -1;
    Ovra::FilterType FilterType = FilterType::None;
    Ovra::SortType SortType = SortType::None;  // a sorted list holds the player's own cards only
    bool DescFlg = false;                      // turns the whole list round

    // By what the local data tells of the idols; lengths in tenths.
    Range CheckHeightList = Everything, CheckAgeList = Everything, CheckBustSize = Everything, CheckWaistSize = Everything,
          CheckHipSize = Everything;
    int CheckBirthDayMonth = -1, CheckBloodType = -1;

    std::vector<CardParam> GetParamList() const;
    void Reset();  // all but the cards
};

}  // namespace Ovra
