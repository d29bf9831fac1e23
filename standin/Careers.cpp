#include "standin/Careers.h"

#include <algorithm>

#include "standin/LiveRules.h"
#include "standin/Pages.h"

namespace StandIn {
namespace {

// Fills in the records of the courses that a producer of this level has cleared. She begins with the first song, and later adds the next ones.
void FillRecords(const World& world, std::vector<SongStatus>& songs, int level) {
    constexpr int FirstLevels[] = {0, 1, 1, 5, 3, 12, 28};  // by course: the level at which a producer clears it for the first time
    constexpr int LevelsForSong = 4, LevelsForRank = 6, LevelsForFullCombo = 20, FirstRank = 2;
    const auto comboShare = [&](int since) { return 0.5 + 0.5 * std::min(since, LevelsForFullCombo) / LevelsForFullCombo; };
    int first = 0;
    for (SongStatus& song : songs) {
        for (CourseStatus& course : song.course_list) {
            const int since = level - first - FirstLevels[course.course_id];
            if (since < 0) continue;
            const std::vector<int> scores = ScoreThresholds(course);
            course.clear = since + 1;
            course.score = scores[std::min(size_t(FirstRank + since / LevelsForRank), scores.size() - 1)];
            course.combo = int(LongestCombo(world, song, course) * comboShare(since));
        }
        first += LevelsForSong;
    }
}

CardStatus CardOf(const World& world, int mst_card_id, int level) {
    constexpr int LeastLevel = 5, AwakensFrom = 60, LevelsForSkill = 10, GaugeForLevel = 5;
    Player owner;  // a separate owner, so that the card's id doesn't use up a number of the player's last_id
    CardStatus card = NewCard(world, owner, mst_card_id);
    card.skill_level = std::min(1 + level / LevelsForSkill, card.skill_level_max);
    card.awakening_gauge = std::min(level * GaugeForLevel, card.awakening_gauge_max);
    card.is_awakened = level >= AwakensFrom;
    Train(world, card, std::max(level, LeastLevel));
    return card;
}

}  // namespace

Player CareerOf(const World& world, const UserSummary& user) {
    constexpr int LevelsForRank = 20;
    const GameSetting& rule = world.game_setting;
    Player player;
    GetSelfReply& self = player.self;
    self.level = user.level;
    self.exp = Between(ExperienceFor(rule, user.level), ExperienceFor(rule, user.level + 1), NumberOf(user.user_id));
    const int stamina = self.exp / GainOf(1, 1).exp;
    self.lumeth_fan = world.start.self.lumeth_fan + FansWon(stamina, 1 + user.level / LevelsForRank) * SharesOfFans;
    for (const ProducerRankStatus& rank : world.missions.producer_rank_list)
        if (rank.fan <= self.lumeth_fan) self.producer_rank = ProducerRank(rank.mst_producer_rank_id);
    for (const SongStatus& song : world.song_list)
        if (song.song_type != SongType::Event) player.song_list.push_back(song);
    FillRecords(world, player.song_list, user.level);
    UpdateLivePoints(player);
    return player;
}

void FillByLevel(const World& world, UserSummary& user) {
    const Player career = CareerOf(world, user);
    user.lp = career.self.lp;
    user.producer_rank = career.self.producer_rank;
    for (HelperCardStatus& helper : user.helper_card_list) helper.card = CardOf(world, helper.card.mst_card_id, user.level);
    user.favorite_card = CardOf(world, user.favorite_card.mst_card_id, user.level);
}

}  // namespace StandIn
