// The values by which card lists can be filtered and sorted.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class FilterType { None = -1, Princess, Fairy, Angel };  // each value is that of IdolType, minus 1
enum class SortType {
    None = -1,
    TotalAppeal,
    Vocal,
    Dance,
    Visual,
    Life,
    Get,
    Rarity,
    Lv,
    AwakeningPt,
    SkillLv,
    MasterRank,
    Default  // by CardParam::DefaultSortID
};
ENUM_NAMES(FilterType)
ENUM_NAMES(SortType)

}  // namespace Ovra
