// The appeal of a unit for one song: from its five cards, the guest's card, and the best of the remaining cards as support.
#pragma once
#include <vector>

#include "screens/units/UnitUtility.h"

namespace Ovra {

// Tuning values of the local data.
struct AppealRule {
    float typeBonus = 0.3f;           // for cards of the song's type
    float supportRev = 0.5f;          // the share that support members bring
    int supportMax = 10;
    float targetAppealRatio = 0.75f;  // the share of a course's target appeal from which on it is recommended

    static AppealRule Load();
};

struct UnitAppeal {
    using UnitParameter = UnitUtility::UnitParameter;

    UnitParameter unit, guest, support;
    std::vector<Connection::CardStatus> supportCards;  // the strongest first

    UnitParameter Total() const { return unit + guest + support; }

    // Centre effects are those of the first slot and of the guest. Cards of the same kinds as those in the unit don't support it.
    static UnitAppeal Calc(std::span<const Connection::CardStatus* const> slots, const Connection::CardStatus* guest,
                           std::span<const Connection::CardStatus> owned, int songType, const AppealRule& rule);
};

}  // namespace Ovra
