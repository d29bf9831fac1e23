// What a unit is worth in one song: its five cards, the guest's, and the best of the cards that stay behind.
#pragma once
#include <vector>

#include "screens/units/UnitUtility.h"

namespace Ovra {

// Tuning values of the local data.
struct AppealRule {
    float typeBonus = 0.3f;           // for cards of the song's type
    float supportRev = 0.5f;          // the share that support members bring
    int supportMax = 10;
    float targetAppealRatio = 0.75f;  // of a course's appeal, from which on it is recommended

    static AppealRule Load();
};

struct UnitAppeal {
    using UnitParameter = UnitUtility::UnitParameter;

    UnitParameter unit, guest, support;
    std::vector<Connection::CardStatus> supportCards;  // the strongest first

    UnitParameter Total() const { return unit + guest + support; }

    // Centre effects are those of the first slot and of the guest. Cards of the unit's own kinds don't support it.
    static UnitAppeal Calc(std::span<const Connection::CardStatus* const> slots, const Connection::CardStatus* guest,
                           std::span<const Connection::CardStatus> owned, int songType, const AppealRule& rule);
};

}  // namespace Ovra
