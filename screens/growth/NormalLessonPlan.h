// What lesson tickets do to a card: experience and, with the better ones, points for its skill.
#pragma once
#include <span>

#include "screens/growth/LessonItemItem.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

struct NormalLessonPlan {
    static constexpr int MostTickets = 20;  // of all kinds together

    const Connection::CardStatus& card;
    const Connection::GameSetting& rules;
    std::span<LessonItemInfo> tickets;
    int money = 0;

    struct Result {
        int exp = 0, level = 0;
        int next = 0;            // experience to the level after that; 0 at the last one
        float progress = 1;      // within the level
        int skillPercent = -1;   // how likely the skill rises; -1 for cards without one
        int lost = 0;            // experience beyond the last level
        int cost = 0;
    };
    Result Preview() const;
    int PriceOf(const LessonItemInfo& ticket) const;

    // How many of a kind can be used. More can't be paid for, or would have no effect: the last level is reached, and the skill has
    // enough points.
    int GetMaxUseableItemVal(const LessonItemInfo& ticket) const;
    // Chooses tickets, starting with those of the least or the most experience. Each of the chosen ones is needed.
    void Recommend(bool isMostFirst, bool ignoresSkillTickets) const;

private:
    int Sum(int Connection::ItemStatus::* value) const;
    const Connection::LessonSkillLevelUpConfig* NextSkill() const;  // none when there is none to reach
};

}  // namespace Ovra::Lumeth
