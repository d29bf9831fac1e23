/*
 * Remembers which unit plays lives, finds units in the cached list from the server, and totals the
 * values of cards. The totals use two grids of the same shape, with a row for each idol type and a
 * column for each value. CalcCenterEffect turns effects into a grid of shares, and
 * CalcCardParametar sums the cards into a second grid, then multiplies the two cell by cell. The
 * resulting UnitParameter values can be added together or scaled.
 */
#include "screens/units/UnitUtility.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/Kept.h"
#include "wire/Cards.h"

namespace Ovra::UnitUtility {
namespace {

// The order gives the column index inside each row of a ParameterGrid.
enum Column { Vocal, Dance, Visual, Life };
constexpr int AllTypes = int(Connection::IdolType::All);

// Must hold before a type is used as a row index. All is one past the last accepted type, so it
// has no row itself.
constexpr bool HasRow(Connection::IdolType type) { return int(type) >= 0 && int(type) < AllTypes; }
// Rounds towards minus infinity, unlike a plain cast: -0.5 becomes -1, not 0.
int Floor(float value) { return int(std::floor(value)); }

}  // namespace

UnitParameter operator+(const UnitParameter& a, const UnitParameter& b) {
    return {a.vo + b.vo, a.voCB + b.voCB, a.voTB + b.voTB, a.da + b.da,     a.daCB + b.daCB,     a.daTB + b.daTB,
            a.vi + b.vi, a.viCB + b.viCB, a.viTB + b.viTB, a.life + b.life, a.lifeCB + b.lifeCB, a.lifeTB + b.lifeTB};
}

// Each part is rounded by itself, so the total can be lower than the scaled total: three parts of
// 5 at a share of 0.5 give 2 + 2 + 2 = 6, while 15 at 0.5 would give 7.
UnitParameter operator*(const UnitParameter& a, float share) {
    const auto part = [share](int value) { return Floor(float(value) * share); };
    return {part(a.vo), part(a.voCB), part(a.voTB), part(a.da), part(a.daCB), part(a.daTB), part(a.vi), part(a.viCB), part(a.viTB)};
}

int GetCurrentUnit() { return Preferences::GetInt(PlayerPrefsKey::CurrentUnit, Begin); }
void SetCurrentUnit(int iUnit) {
    Preferences::SetInt(PlayerPrefsKey::CurrentUnit, iUnit >= Begin && iUnit <= Num ? iUnit : Begin);
    Preferences::Save();
}

const Connection::UnitStatus* GetStatus(int iUnitId) {
    // Static, because callers receive its address.
    static const Connection::UnitStatus empty;
    const auto reply = Connection::Kept(&Connection::Cache::getUnitListReply);
    if (!reply) return &empty;
    const auto found = std::ranges::find(reply->unit_list, iUnitId, &Connection::UnitStatus::unit_num);
    return found == reply->unit_list.end() ? nullptr : &*found;
}

ParameterGrid CalcCenterEffect(std::span<const CenterEffect> iCE) {
    ParameterGrid grid{};
    for (const CenterEffect& effect : iCE) {
        if (!HasRow(effect.idol_type)) continue;
        auto& row = grid[size_t(effect.idol_type)];
        // Values are percentages: 30 becomes 0.3. Effects on the same cell add up, so 30 and 20
        // give 0.5.
        const float share = float(effect.value) / 100;
        switch (effect.attribute) {
            case 1: row[Vocal] += share; break;
            case 2: row[Dance] += share; break;
            case 3: row[Visual] += share; break;
            // Attribute 4 raises the three appeal values, but not life.
            case 4:
                for (const Column column : {Vocal, Dance, Visual}) row[column] += share;
                break;
            case 5: row[Life] += share; break;
            default: break;  // other effects don't change values
        }
    }
    return grid;
}

// Rounds down each bonus separately for each idol type, then adds the results.
UnitParameter CalcCardParametar(std::span<const CardStatus* const> iCards, int iSongType, float iTypeBonus, const ParameterGrid* iCenterBonus) {
    ParameterGrid grid{};
    for (const CardStatus* card : iCards) {
        if (!HasRow(card->idol_type)) continue;
        auto& row = grid[size_t(card->idol_type)];
        row[Vocal] += float(card->vocal);
        row[Dance] += float(card->dance);
        row[Visual] += float(card->visual);
        row[Life] += float(card->life);
    }
    const auto base = [&](Column column) { return Floor(grid[1][column] + grid[2][column] + grid[3][column]); };
    // A song of type All gives every row the bonus, another song only the row of its own type.
    // With a bonus of 0.3 and two rows of 105, All gives 31 + 31 = 62, not the 63 that rounding
    // the sum would give.
    const auto typeBonus = [&](Column column) {
        int sum = 0;
        for (int row = 0; row < AllTypes; ++row)
            if (iSongType == AllTypes || iSongType == row) sum += Floor(grid[size_t(row)][column] * iTypeBonus);
        return sum;
    };
    const auto centreBonus = [&](Column column) {
        int sum = 0;
        // A null iCenterBonus ends the loop at once, so the bonus is 0.
        for (size_t row = 0; iCenterBonus && row < grid.size(); ++row) sum += Floor(grid[row][column] * (*iCenterBonus)[row][column]);
        return sum;
    };
    // The order must follow the fields of UnitParameter. Life gets no type bonus, hence the 0 at
    // the end.
    return {base(Vocal),  centreBonus(Vocal),  typeBonus(Vocal),  base(Dance), centreBonus(Dance), typeBonus(Dance),
            base(Visual), centreBonus(Visual), typeBonus(Visual), base(Life),  centreBonus(Life),  0};
}

}  // namespace Ovra::UnitUtility
