// Kinds of gashas, and whether one of them is new.
#pragma once

namespace Ovra {

namespace Lumeth {
enum class GashaType { Platinum, Medal, Type, Ticket, Ex, End, Begin = Platinum };
}

namespace GashaUtility {
inline bool IsNewGasha() { return false; }  // no gasha list is kept yet
}

}  // namespace Ovra
