// The hints that GashaNoticePopup can give between a draw and its presentation.
#pragma once

namespace Ovra {

enum class GashaNoticeType {
    None,
    Type2,
    Type3,
    Type4,    // hint at an R, SR or SSR card, in this order
    Monthly,  // hints at one of the month's featured cards
};

}  // namespace Ovra
