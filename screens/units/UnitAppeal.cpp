/*
 * Computes a unit's appeal for one song in three parts. The centre effects of the first slot and
 * the guest are combined and applied to both the unit and the guest. The owned cards outside the
 * unit are then valued without that effect, and the strongest are summed and scaled down as
 * support.
 */
#include "screens/units/UnitAppeal.h"

#include <algorithm>

#include "frame/data/LocalData.h"

namespace Ovra {

using Connection::CardStatus;

AppealRule AppealRule::Load() {
    const auto data = LocalData::Instance();
    // Shares are stored as percentages, so 30 becomes 0.3. The second argument applies when a
    // value is missing.
    return {float(data->GetInt("param_song_type_bonus_rev", 30)) / 100, float(data->GetInt("param_suport_appeal_rev", 50)) / 100,
            data->GetInt("param_count_up_div", 10), float(data->GetInt("param_target_appeal_ratio", 75)) / 100};
}

UnitAppeal UnitAppeal::Calc(std::span<const CardStatus* const> slots, const CardStatus* guest, std::span<const CardStatus> owned, int songType,
                            const AppealRule& rule) {
    UnitAppeal appeal;
    std::vector<Connection::CenterEffect> effects;
    if (!slots.empty()) effects.push_back(slots[0]->center_effect);
    if (guest) effects.push_back(guest->center_effect);
    const auto centre = UnitUtility::CalcCenterEffect(effects);
    appeal.unit = UnitUtility::CalcCardParametar(slots, songType, rule.typeBonus, &centre);
    if (guest) appeal.guest = UnitUtility::CalcCardParametar(*guest, songType, rule.typeBonus, &centre);

    struct Support {
        const CardStatus* card;
        UnitParameter parameter;
        int total;
    };
    std::vector<Support> supports;
    for (const CardStatus& card : owned) {
        if (std::ranges::any_of(slots, [&](const CardStatus* slot) { return slot->mst_card_id == card.mst_card_id; })) continue;
        const UnitParameter parameter = UnitUtility::CalcCardParametar(card, songType, rule.typeBonus);
        supports.push_back({&card, parameter, parameter.GetTotalAppeal()});
    }
    // A negative limit becomes 0 before the conversion to size_t, where it would turn into a huge
    // number.
    const size_t count = std::min(supports.size(), size_t(std::max(rule.supportMax, 0)));
    std::partial_sort(supports.begin(), supports.begin() + ptrdiff_t(count), supports.end(), [](const Support& a, const Support& b) {
        // On equal appeal the higher card id wins, which keeps the choice independent of the order
        // of the owned cards.
        return a.total != b.total ? a.total > b.total : a.card->mst_card_id > b.card->mst_card_id;
    });
    for (size_t i = 0; i < count; ++i) {
        appeal.support = appeal.support + supports[i].parameter;
        appeal.supportCards.push_back(*supports[i].card);
    }
    // Scaled once after summing: members worth 20,000 together add about 10,000 at a share of 0.5.
    appeal.support = appeal.support * rule.supportRev;
    return appeal;
}

}  // namespace Ovra
