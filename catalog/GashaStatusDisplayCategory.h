// The display category of a gasha, as the server numbers it, and its tab on the gasha screen.
#pragma once
#include <initializer_list>

namespace Ovra {

enum class GashaStatusDisplayCategory {
    Invalid,
    Platinum1L,
    Platinum,
    Medal,
    PlatinumLGift,
    Type1L,
    Type,
    Ticket1L,
    Ticket,
    Wrapup1stL,
    Wrapup,
    Ex1L,
    Ex,
    Selection,
    Campaign = 10000,
    Num,
    Begin = Invalid,
};

namespace Lumeth {

enum class GashaType { Platinum, Medal, Type, Ticket, Ex, End, Begin = Platinum };
constexpr std::initializer_list<const char*> GashaTypes = {"Platinum", "Medal", "Type", "Ticket", "Ex"};  // their names in the links of banners

constexpr GashaType LobbyTabOf(GashaStatusDisplayCategory category) {
    using enum GashaStatusDisplayCategory;
    switch (category) {
        case Medal: return GashaType::Medal;
        case Type1L:
        case Type: return GashaType::Type;
        case Ticket1L:
        case Ticket: return GashaType::Ticket;
        case Ex1L:
        case Ex: return GashaType::Ex;
        default: return GashaType::Platinum;
    }
}

}  // namespace Lumeth
}  // namespace Ovra
