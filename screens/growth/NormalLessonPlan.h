// The effect of lesson tickets on a card: experience and, from the better ones, points for its skill.
#pragma once
#include <span>

#include "screens/growth/LessonItemItem.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

struct NormalLessonPlan {
    static constexpr int MostTickets = 20;  // maximum for one lesson, all kinds together

    const Connection::CardStatus& card;
    const Connection::GameSetting& rules;
    std::span<LessonItemInfo> tickets;
    int money = 0;

    struct Result {
        int exp = 0, level = 0;
        int next = 0;           // experience still needed for the next level; 0 at the last level
        float progress = 1;     // share of the level's experience that is reached; 1 at the last level
        int skillPercent = -1;  // chance of a higher skill level; -1 without a skill
        int lost = 0;           // experience beyond the last level
        int cost = 0;
    };
    Result Preview() const;
    int PriceOf(const LessonItemInfo& ticket) const;

    // How many tickets of this kind can be used: as many as the player has and can pay for, within MostTickets. Once the card has
    // reached its last level, only tickets that its skill still needs can be used.
    int GetMaxUseableItemVal(const LessonItemInfo& ticket) const;
    // Chooses tickets, starting with those of the least or the most experience. Leaves out those that would have no effect.
    void Recommend(bool isMostFirst, bool ignoresSkillTickets) const;

private:
    int Sum(int Connection::ItemStatus::* value) const;
    const Connection::LessonSkillLevelUpConfig* NextSkill() const;  // null at the last skill level
};

}  // namespace Ovra::Lumeth
