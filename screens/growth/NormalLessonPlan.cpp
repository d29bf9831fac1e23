/*
 * Works out what a choice of lesson tickets does to a card, and finds good choices. The chosen
 * numbers are in the UseVal of the tickets, which belong to the caller, so a change there shows in
 * the next call. Preview reads them without a change, GetMaxUseableItemVal limits one kind in view
 * of the others, and Recommend overwrites them all, using both of these to test its steps.
 */
#include "screens/growth/NormalLessonPlan.h"

#include <algorithm>
#include <cmath>

#include "catalog/CardUtility.h"

namespace Ovra::Lumeth {

using CardUtility::GetLv;
using CardUtility::GetTotalExp;
using Connection::ItemStatus;
using Connection::Rarity;

// The pointer to member selects what is added up: value1 is experience and value2 is skill points,
// each times the number of tickets chosen.
int NormalLessonPlan::Sum(int ItemStatus::* value) const {
    int sum = 0;
    for (const LessonItemInfo& ticket : tickets) sum += ticket.Status.*value * ticket.UseVal;
    return sum;
}

// A ticket without an entry in the price list costs nothing.
int NormalLessonPlan::PriceOf(const LessonItemInfo& ticket) const {
    const auto& prices = rules.lesson_money_config_list;
    const auto price = std::ranges::find(prices, ticket.Status.mst_item_id, &Connection::LessonMoneyConfig::mst_item_id);
    return price == prices.end() ? 0 : price->money;
}

const Connection::LessonSkillLevelUpConfig* NormalLessonPlan::NextSkill() const {
    const auto& steps = rules.lesson_skill_level_up_config_list;
    const auto next = std::ranges::find_if(steps, [&](auto& step) { return step.rarity == card.rarity && step.skill_level == card.skill_level + 1; });
    return next == steps.end() ? nullptr : &*next;
}

NormalLessonPlan::Result NormalLessonPlan::Preview() const {
    Result result;
    result.exp = Sum(&ItemStatus::value1);
    const int total = card.exp + result.exp;
    // Experience may go past the last level, but the level shown does not.
    result.level = std::min(GetLv(total), card.level_max);
    if (result.level < card.level_max) {
        const int begin = GetTotalExp(result.level), end = GetTotalExp(result.level + 1);
        // If the level begins at 100, the next at 300 and the total is 150, then 150 are missing
        // and the progress is 0.25.
        result.next = end - total;
        result.progress = float(total - begin) / float(end - begin);
    } else result.lost = std::min(total - GetTotalExp(card.level_max), result.exp);
    if (card.rarity >= Rarity::R) {
        const auto* next = card.skill_level < card.skill_level_max ? NextSkill() : nullptr;
        // With 20 of 60 points the chance is 33. More points than needed still give 100, and at
        // the last skill level it is 0.
        result.skillPercent = next ? std::min(100, int(std::nearbyint(float(Sum(&ItemStatus::value2)) / float(next->value) * 100))) : 0;
    }
    for (const LessonItemInfo& ticket : tickets) result.cost += PriceOf(ticket) * ticket.UseVal;
    return result;
}

int NormalLessonPlan::GetMaxUseableItemVal(const LessonItemInfo& ticket) const {
    // Both start with this ticket's own choice taken back, because the loop below counts it again.
    // What remains is the use of the other kinds, so the ticket must be one of `tickets`.
    int used = -ticket.UseVal, left = money + PriceOf(ticket) * ticket.UseVal;
    for (const LessonItemInfo& other : tickets) {
        used += other.UseVal;
        left -= PriceOf(other) * other.UseVal;
    }
    int most = std::min(ticket.Status.amount, MostTickets - used);
    // Free tickets skip this, which also avoids a division by zero.
    if (const int price = PriceOf(ticket)) most = std::min(most, left / price);
    int exp = card.exp + Sum(&ItemStatus::value1) - ticket.Status.value1 * ticket.UseVal;
    int points = Sum(&ItemStatus::value2) - ticket.Status.value2 * ticket.UseVal;
    const auto* skill = card.rarity >= Rarity::R && ticket.Status.value2 > 0 && card.skill_level < card.skill_level_max ? NextSkill() : nullptr;
    for (int count = 0; count < most; ++count) {
        // Checked before each further ticket, so the last one may overshoot: with 100 experience
        // missing and 30 per ticket, three give 90, a fourth is still allowed, and then 4 is
        // returned.
        if (GetLv(exp) >= card.level_max && !(skill && points < skill->value)) return count;
        exp += ticket.Status.value1;
        points += ticket.Status.value2;
    }
    // The limit is negative if the other tickets already exceed the number or the money.
    return std::max(most, 0);
}

void NormalLessonPlan::Recommend(bool isMostFirst, bool ignoresSkillTickets) const {
    std::vector<LessonItemInfo*> order;
    for (LessonItemInfo& ticket : tickets) {
        // All choices are cleared first, even those of tickets left out below, since the limits of
        // one kind depend on the others.
        ticket.UseVal = 0;
        if (!ignoresSkillTickets || ticket.Status.value2 <= 0) order.push_back(&ticket);
    }
    std::ranges::stable_sort(order, {}, [&](const LessonItemInfo* ticket) { return isMostFirst ? -ticket->Status.value1 : ticket->Status.value1; });
    // Each call sees the tickets chosen before it, so the first kinds in the order take as much as
    // they can and later ones fill up the rest.
    for (LessonItemInfo* ticket : order) ticket->UseVal = GetMaxUseableItemVal(*ticket);
    const Result full = Preview();
    // Below the last level no experience is lost, so there is nothing to save.
    if (full.level < card.level_max) return;

    // The chosen tickets may give more than is needed. So weaker ones replace strong ones, then those not needed are dropped.
    const auto isEnough = [&] {
        const Result now = Preview();
        return now.level == full.level && now.skillPercent >= full.skillPercent;
    };
    std::ranges::stable_sort(order, {}, [](const LessonItemInfo* ticket) { return ticket->Status.value1; });
    // From the strongest kind down, one ticket is exchanged for one of the weakest kind that still
    // gives enough. The number of tickets stays the same, and an exchange that gives too little is
    // undone at once.
    for (size_t strong = order.size(); strong-- > 0;)
        for (size_t weak = 0; weak < strong && order[strong]->UseVal > 0; ++weak) {
            if (order[weak]->UseVal >= order[weak]->Status.amount) continue;
            --order[strong]->UseVal, ++order[weak]->UseVal;
            if (isEnough()) break;
            ++order[strong]->UseVal, --order[weak]->UseVal;
        }
    // Goes one ticket too far and then takes that step back: if 3 of 4 are enough, the count falls
    // to 2, fails the test and returns to 3.
    for (LessonItemInfo* ticket : order) {
        while (ticket->UseVal > 0 && isEnough()) --ticket->UseVal;
        if (!isEnough()) ++ticket->UseVal;
    }
}

}  // namespace Ovra::Lumeth
