// Answers the calls for lessons, awakening and master ranks.
#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

// Returns the stored card itself, so changes to it last. The reference holds only as long as no
// card is added to or removed from the list.
CardStatus& CardOf(Player& player, const std::string& card_id) {
    const auto card = std::ranges::find(player.card_list, card_id, &CardStatus::card_id);
    if (card == player.card_list.end()) throw CallError{Error::Card};
    return *card;
}

// The chance that the skill rises: the tickets' points, in percent of those needed for the next level.
int SkillChance(const GameSetting& rule, const CardStatus& card, int points) {
    // The entry sought is that of the level to be reached. With 30 points and a value of 200, the
    // chance is 15. The result may exceed 100, which simply means certain, and the lower bound of
    // 1 avoids a division by zero. Without an entry, the chance is 0.
    for (const LessonSkillLevelUpConfig& config : rule.lesson_skill_level_up_config_list)
        if (config.rarity == card.rarity && config.skill_level == card.skill_level + 1)
            return int(std::nearbyint(float(points) / float(std::max(config.value, 1)) * 100));
    return 0;
}

NormalLessonReply NormalLesson(Session& session, const NormalLessonArgs& args) {
    constexpr int MostTickets = 20, GreatPercent = 20;
    Player& player = session.You();
    const World& world = session.world;
    CardStatus& card = CardOf(player, args.card_id);
    // A card at its highest level may still take lessons as long as its skill can rise. Skill
    // level 0 can't be raised.
    const bool learnsSkill = card.skill_level > 0 && card.skill_level < card.skill_level_max;
    if (card.level >= card.level_max && !learnsSkill) throw CallError{Error::CardLevelSkillLevelMax};
    // Keeps the state before the lesson; level_up and skill_level_up are found by comparing with
    // it.
    NormalLessonReply reply{.before_card_status = card};

    const std::pair<Rarity, int> tickets[] = {
        {Rarity::SSR, args.s_s_r_ticket}, {Rarity::SR, args.s_r_ticket}, {Rarity::R, args.r_ticket}, {Rarity::N, args.n_ticket}};
    int gain = 0, points = 0, sum = 0;
    for (const auto& [rarity, count] : tickets) {
        const auto& prices = world.game_setting.lesson_money_config_list;
        const auto price = std::ranges::find(prices, rarity, &LessonMoneyConfig::rarity);
        if (count <= 0 || price == prices.end()) continue;
        Take(player, price->mst_item_id, count);
        TakeMoney(player, price->money * count);
        // value1 is the experience and value2 the skill points of one ticket. Two tickets with
        // values 100 and 5 add 200 and 10.
        const ItemStatus& ticket = Stack(player, price->mst_item_id);
        gain += ticket.value1 * count;
        points += ticket.value2 * count;
        sum += count;
    }
    if (sum == 0 || sum > MostTickets) throw CallError{Error::Lesson};

    // Each call rolls anew from 1 to 100, so a great lesson and a rise of the skill don't depend
    // on each other.
    const auto percent = [&] { return std::uniform_int_distribution(1, 100)(session.chance); };
    const bool isGreat = percent() <= GreatPercent;
    reply.lesson_result = isGreat ? 2 : 1;
    // A great lesson gives half as much again, rounded down: 101 becomes 151. Experience stops at
    // the total for the highest level, but a card that already has more keeps it, thanks to the
    // inner max.
    card.exp = std::min(card.exp + (isGreat ? gain * 3 / 2 : gain), std::max(TotalExp(world, card.level_max), card.exp));
    while (card.level < card.level_max && card.exp >= TotalExp(world, card.level + 1)) ++card.level;
    // Tested once, so a lesson raises the skill by one level at most, however many points are left
    // over. A chance of 0 never succeeds, as the lowest roll is 1.
    if (learnsSkill && percent() <= SkillChance(world.game_setting, card, points)) ++card.skill_level;
    // Comes after both levels are settled and before the card is copied into the reply.
    Grow(world, card);
    reply.after_card_status = card;
    reply.level_up = card.level > reply.before_card_status.level;
    reply.skill_level_up = card.skill_level > reply.before_card_status.skill_level;
    return reply;
}

// Opens the story of an awakened card, if it has one.
void ReleaseEpisode(Player& player, const CardStatus& card, const std::string& now) {
    const auto episode = std::ranges::find(player.episode_list, card.mst_card_id, &EpisodeStatus::mst_card_id);
    if (episode == player.episode_list.end()) return;
    episode->is_released = true;
    episode->released_date = now;
}

AwakeLessonReply AwakeLesson(Session& session, const AwakeLessonArgs& args) {
    Player& player = session.You();
    CardStatus& card = CardOf(player, args.card_id);
    if (card.is_awakened) throw CallError{Error::LessonAlreadyAwakened};
    if (card.awakening_gauge < card.awakening_gauge_max) throw CallError{Error::LessonNotEnoughAwakeningGauge};
    AwakeLessonReply reply{.before_card = card, .mst_idol_id = card.mst_idol_id};
    // The price depends on both rarity and type. It is taken before the card is marked as
    // awakened.
    for (const AwakeningConfig& config : session.world.game_setting.awakening_config_list)
        if (config.rarity == card.rarity && config.idol_type == card.idol_type) Take(player, config.required_item_list);
    card.is_awakened = true;
    Grow(session.world, card);
    ReleaseEpisode(player, card, Time(session.now));
    reply.after_card = card;
    return reply;
}

// The best costume is last in the list. The idol's best card brings that one; other cards bring the first.
RewardItemStatus RewardCostume(const World& world, Player& player, const CardStatus& card) {
    const std::vector<CostumeStatus> costumes = CostumesToWin(world, player, [&](int idol, int) { return idol == card.mst_idol_id; });
    // The empty reward also reaches MasterLesson, which copies its costume id to the card.
    if (costumes.empty()) return {};
    // The list holds rarities with the best one last. The card's idol must be in idol_list, and
    // her list must not be empty.
    const auto& cards = std::ranges::find(world.idol_list, card.mst_idol_id, &IdolMaster::mst_idol_id)->cards;
    const CostumeStatus& costume = card.rarity == cards.back() ? costumes.back() : costumes.front();
    GiveCostume(player, costume);
    return {.reward_type = RewardType::Costume, .mst_costume_id = costume.mst_costume_id, .amount = 1};
}

// Each rank costs some tickets of one kind. The last rank also brings the idol a costume, if there is one left to win.
MasterLessonReply MasterLesson(Session& session, const MasterLessonArgs& args) {
    Player& player = session.You();
    CardStatus& card = CardOf(player, args.card_id);
    if (card.master_rank >= card.master_rank_max) throw CallError{Error::LessonAlreadyReachedLimitOfMasterRank};
    MasterLessonReply reply{.before_card = card};
    // Tickets of different kinds add up. At 10 tickets a rank, 20 bring 2 ranks. Kinds not listed
    // for the card's rarity add nothing.
    int ranks = 0;
    for (const MasterLessonConfig& config : session.world.game_setting.master_lesson_config_list)
        for (const LessonTicket& bunch : config.required_item_list)
            for (const LessonTicket& ticket : args.ticket_list)
                if (config.rarity == card.rarity && ticket.mst_item_id == bunch.mst_item_id) ranks += ticket.amount / bunch.amount;
    // Too many ranks are refused, not cut down: 2 more at rank 3 of 4 is an error. This comes
    // before any ticket is taken.
    if (ranks == 0 || card.master_rank + ranks > card.master_rank_max) throw CallError{Error::Lesson};
    Take(player, args.ticket_list);
    card.master_rank += ranks;
    Grow(session.world, card);
    // Reached only once per card, since a card already at its highest rank is turned away above.
    if (card.master_rank == card.master_rank_max) {
        reply.reward_item = RewardCostume(session.world, player, card);
        card.bonus_costume_id = reply.reward_item.mst_costume_id;
    }
    reply.after_card = card;
    return reply;
}

}  // namespace

void AddGrowthCalls(Calls& calls) {
    calls.On(LessonService::NormalLesson, NormalLesson);
    calls.On(LessonService::AwakeLesson, AwakeLesson);
    calls.On(LessonService::MasterLesson, MasterLesson);
}

}  // namespace StandIn
