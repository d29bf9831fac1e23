// The appeal of a unit for one song: from its five cards, the guest's card, and the best of the remaining cards as support.
#pragma once
#include <vector>

#include "screens/units/UnitUtility.h"

namespace Ovra {

// Tuning values from the local data.
struct AppealRule {
    float typeBonus = 0.3f;   // cards of the song's type gain this share of their values
    float supportRev = 0.5f;  // support members add this share of their appeal
    int supportMax = 10;
    float targetAppealRatio = 0.75f;  // the recommended appeal, as a share of the course's target

    static AppealRule Load();
};

struct UnitAppeal {
    using UnitParameter = UnitUtility::UnitParameter;

    UnitParameter unit, guest, support;
    std::vector<Connection::CardStatus> supportCards;  // the strongest first

    UnitParameter Total() const { return unit + guest + support; }

    // Centre effects are those of the first slot and of the guest. Cards that are in the unit aren't support members.
    static UnitAppeal Calc(std::span<const Connection::CardStatus* const> slots, const Connection::CardStatus* guest,
                           std::span<const Connection::CardStatus> owned, int songType, const AppealRule& rule);
};

}  // namespace Ovra
