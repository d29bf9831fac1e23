// Where a gasha stands among the others, as the server numbers it.
#pragma once

namespace Ovra {

enum class GashaStatusDisplayCategory {
    Invalid, Platinum1L, Platinum, Medal, PlatinumLGift, Type1L, Type, Ticket1L, Ticket, Wrapup1stL, Wrapup, Ex1L, Ex, Selection,
    Campaign = 10000,
};

}  // namespace Ovra
