// The hints that GashaNoticePopup can give between a draw and its presentation.
#pragma once

namespace Ovra {

enum class GashaNoticeType {
    None,
    Type2,    // hints at an R card
    Type3,    // at an SR card
    Type4,    // at an SSR card
    Monthly,  // hints at one of the month's featured cards
};

}  // namespace Ovra
