// What card lists are sorted and filtered by.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class FilterType { None = -1, Princess, Fairy, Angel };  // the idol type less one
enum class SortType {
    None = -1, TotalAppeal, Vocal, Dance, Visual, Life, Get, Rarity, Lv, AwakeningPt, SkillLv, MasterRank,
    Default  // by kind
};
ENUM_NAMES(FilterType)
ENUM_NAMES(SortType)

}  // namespace Ovra
