/*
 * Lists the enumerators of both enums by name, in order of declaration.
 */
#include "screens/cards/SortType.h"

namespace Ovra {

DESCRIBE_ENUM(FilterType, None, Princess, Fairy, Angel)
DESCRIBE_ENUM(SortType, None, TotalAppeal, Vocal, Dance, Visual, Life, Get, Rarity, Lv, AwakeningPt, SkillLv, MasterRank, Default)

}  // namespace Ovra
