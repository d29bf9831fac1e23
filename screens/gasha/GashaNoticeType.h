// Hints that may come between a draw and its presentation.
#pragma once

namespace Ovra {

enum class GashaNoticeType {
    None,
    Type2, Type3, Type4,  // it may be an R, SR, SSR card
    Monthly,              // one of this month's featured cards
};

}  // namespace Ovra
