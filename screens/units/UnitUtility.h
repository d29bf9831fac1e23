// The player's units, and the total values of cards: their own values, the bonus for the song's type, and the centre effects.
#pragma once
#include <array>
#include <span>

#include "wire/Common.h"

namespace Ovra::UnitUtility {

using Connection::CardStatus;
using Connection::CenterEffect;

enum UnitNumber { Begin = 1, Num = 9 };

// CB is what centre effects add, TB what the song's type adds.
struct UnitParameter {
    int vo = 0, voCB = 0, voTB = 0, da = 0, daCB = 0, daTB = 0, vi = 0, viCB = 0, viTB = 0, life = 0, lifeCB = 0, lifeTB = 0;

    int GetBaseAppeal() const { return vo + da + vi; }
    int GetCenterBonusAppeal() const { return voCB + daCB + viCB; }
    int GetTypeBonusAppeal() const { return voTB + daTB + viTB; }
    int GetTotalAppeal() const { return GetBaseAppeal() + GetCenterBonusAppeal() + GetTypeBonusAppeal(); }
    int GetTotalLife() const { return life + lifeCB + lifeTB; }
};
UnitParameter operator+(const UnitParameter& a, const UnitParameter& b);
UnitParameter operator*(const UnitParameter& a, float share);  // scales the appeal, rounded down; life becomes 0

// The number (1 to 9) of the unit with which lives are played. Any other number is stored as 1.
int GetCurrentUnit();
void SetCurrentUnit(int iUnit);
// The unit with this number, or null. If the units aren't cached yet, an empty unit.
const Connection::UnitStatus* GetStatus(int iUnitId);

// A row for each idol type, None to Angel; vocal, dance, visual and life in each.
using ParameterGrid = std::array<std::array<float, 4>, 4>;

ParameterGrid CalcCenterEffect(std::span<const CenterEffect> iCE);  // the sum of the effects, as shares of the values
UnitParameter CalcCardParametar(std::span<const CardStatus* const> iCards, int iSongType, float iTypeBonus, const ParameterGrid* iCenterBonus);
inline UnitParameter CalcCardParametar(const CardStatus& iCard, int iSongType, float iTypeBonus, const ParameterGrid* iCenterBonus = nullptr) {
    const CardStatus* one = &iCard;
    return CalcCardParametar(std::span(&one, 1), iSongType, iTypeBonus, iCenterBonus);
}

}  // namespace Ovra::UnitUtility
