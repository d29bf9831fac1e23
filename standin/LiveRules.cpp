/*
 * Turns the stored results of a song's courses into ranks, rewards and live points, and draws the
 * goods that drop after a live. RaiseRanks and UpdateLivePoints read score, combo and clear count
 * from the CourseStatus, so a new result must be stored there first. Mastery computes the
 * thresholds; UpdateRanks counts those reached, and RaiseRanks sends the rewards for the newly
 * gained ranks. Drop adds ordinary items, one card and, as spent stamina adds up, chance boxes; it
 * changes the player at once and also lists what she got. AddNews then looks up the new goods in
 * the player's own lists, so it has to run after them.
 */
#include "standin/LiveRules.h"

#include <algorithm>

#include "wire/LiveScore.h"

namespace StandIn {
namespace {

// Only the combo thresholds are divided by this. How many rewards there are follows from the lists
// in world.course_reward.
constexpr size_t Ranks = 4;  // C, B, A, S
constexpr size_t SongsThatCount = 10;

// The count serves as the rank, which works because thresholds rise along the list: reaching the
// third means that the first two are reached as well.
int Reached(const std::vector<SongRewardItem>& rewards, int value) {
    return int(std::ranges::count_if(rewards, [=](const SongRewardItem& reward) { return value >= reward.threshold; }));
}

// The fraction is cut off. A score of 500000 at level 10 gives 500000 * 20 / 20000 = 500 points.
int PointsOf(const CourseStatus& course) { return int(double(course.score) * (10 + course.level) / 20000); }

}  // namespace

int LongestCombo(const World& world, const SongStatus& song, const CourseStatus& course) {
    const auto combos = std::ranges::find(world.song_combo_list, song.resource_id, &SongCombos::resource_id);
    // A course_id of 0 would wrap around to a huge index, which the size check below turns into
    // the default.
    const size_t place = size_t(course.course_id - 1);
    // 100 if the song was removed from the game.
    return combos != world.song_combo_list.end() && place < combos->combo_list.size() ? combos->combo_list[place] : 100;
}

// Returns the player's own entry, not a copy, so changes made through it are kept. A song she
// doesn't have raises an error.
SongStatus& SongOf(Player& player, int mst_song_id) {
    const auto song = std::ranges::find(player.song_list, mst_song_id, &SongStatus::mst_song_id);
    if (song == player.song_list.end()) throw CallError{Error::LiveNotPlayable};
    return *song;
}

CourseStatus& CourseOf(SongStatus& song, LiveCourse course) {
    const auto found = std::ranges::find(song.course_list, int(course), &CourseStatus::course_id);
    if (found == song.course_list.end()) throw CallError{Error::LiveNotPlayable};
    return *found;
}

std::vector<int> ScoreThresholds(const CourseStatus& course) {
    const double best = course.appeal * ScorePerAppeal(course.level);
    std::vector<int> scores;
    // Each share is rounded down to full thousands: with a best of 123456, the share 0.2 gives
    // 24691 and then 24000.
    for (const double share : {0.0, 0.1, 0.2, 0.35, 0.6, 0.9}) scores.push_back(int(best * share) / 1000 * 1000);
    return scores;
}

// Works on a copy of the master data, whose rewards stay as they are while rank, threshold and
// status are filled in. Status is 1 for a reached threshold and 0 otherwise; RaiseRanks sets 2 for
// what it hands out.
CourseRewardStatus Mastery(const World& world, const SongStatus& song, const CourseStatus& course) {
    CourseRewardStatus mastery = world.course_reward;
    const std::vector<int> scores = ScoreThresholds(course);
    const int notes = LongestCombo(world, song, course);
    const auto fill = [](std::vector<SongRewardItem>& rewards, int value, auto thresholdOf) {
        for (size_t rank = 0; rank < rewards.size(); ++rank) {
            rewards[rank].rank = int(rank) + 1;
            rewards[rank].threshold = thresholdOf(rank, rewards[rank]);
            rewards[rank].status = value >= rewards[rank].threshold;
        }
    };
    // Starts at the third share, so four ranks need 20, 35, 60 and 90 percent. Longer lists repeat
    // the last share.
    fill(mastery.score_reward_item_list, course.score, [&](size_t rank, auto&) { return scores[std::min(rank + 2, scores.size() - 1)]; });
    // Integer division at each step, from left to right: 100 notes give 23, 47, 71 and 95. The top
    // rank thus needs about 95 percent of the notes.
    fill(mastery.combo_reward_item_list, course.combo, [&](size_t rank, auto&) { return notes * int(rank + 1) / int(Ranks) * 19 / 20; });
    // Clear counts keep the thresholds of the master data.
    fill(mastery.clear_reward_item_list, course.clear, [](size_t, const SongRewardItem& reward) { return reward.threshold; });
    return mastery;
}

// A rank that was reached and rewarded is kept, even if the song has more notes now.
void UpdateRanks(const World& world, const SongStatus& song, CourseStatus& course) {
    const CourseRewardStatus mastery = Mastery(world, song, course);
    course.score_rank = std::max(course.score_rank, Reached(mastery.score_reward_item_list, course.score));
    course.combo_rank = std::max(course.combo_rank, Reached(mastery.combo_reward_item_list, course.combo));
    course.clear_rank = std::max(course.clear_rank, Reached(mastery.clear_reward_item_list, course.clear));
}

LiveResultReward RaiseRanks(const World& world, Player& player, const SongStatus& song, CourseStatus& course, DateTime now) {
    // Must be copied before UpdateRanks, which overwrites the ranks in place; the difference
    // decides which rewards are due.
    const CourseStatus before = course;
    UpdateRanks(world, song, course);
    LiveResultReward reward{before.score_rank, course.score_rank, before.combo_rank, course.combo_rank, before.clear_rank, course.clear_rank};
    reward.course_reward = Mastery(world, song, course);
    const auto give = [&](std::vector<SongRewardItem>& list, int had, int has) {
        // Going from rank 1 to 3 sends the entries 1 and 2. As ranks never fall, no reward is sent
        // twice. The list size is a limit because a kept rank may exceed it.
        for (int rank = had; rank < std::min(has, int(list.size())); ++rank) {
            list[size_t(rank)].status = 2;
            SendItem(world, player, {list[size_t(rank)].reward.mst_item_id, list[size_t(rank)].reward.amount}, "Song mastery", now);
        }
    };
    CourseRewardStatus& mastery = reward.course_reward;
    give(mastery.score_reward_item_list, before.score_rank, course.score_rank);
    give(mastery.combo_reward_item_list, before.combo_rank, course.combo_rank);
    give(mastery.clear_reward_item_list, before.clear_rank, course.clear_rank);
    return reward;
}

void UpdateLivePoints(Player& player) {
    std::vector<LpSongStatus> list;
    for (SongStatus& song : player.song_list) {
        // Only the song's best course counts. Without courses this is the end iterator, and the 0
        // points below keep it from being dereferenced.
        const auto best = std::ranges::max_element(song.course_list, {}, PointsOf);
        song.lp = best == song.course_list.end() ? 0 : PointsOf(*best);
        // Only passed on for display: a hidden event song still counts towards the total.
        const bool isPlayable = song.song_type != SongType::Event || song.is_visible;
        if (song.lp > 0)
            list.push_back(
                {song.mst_song_id, LiveCourse(best->course_id), best->level, song.lp, isPlayable, song.idol_type, song.resource_id, song.sort_id});
    }
    // Stable, so songs with equal points stay in the order of song_list, also at the cut after the
    // tenth.
    std::ranges::stable_sort(list, std::greater<>(), &LpSongStatus::lp);
    if (list.size() > SongsThatCount) list.resize(SongsThatCount);
    player.self.lp = 0;
    for (const LpSongStatus& song : list) player.self.lp += song.lp;
    player.self.lp_list = std::move(list);
}

void ReleaseCourses(SongStatus& song, LiveCourse cleared) {
    const auto release = [&](LiveCourse course) {
        // The check keeps the list free of duplicates when a course is cleared again.
        if (!std::ranges::count(song.released_course_list, int(course))) song.released_course_list.push_back(int(course));
    };
    if (cleared == LiveCourse::TwoMixVertical) release(LiveCourse::TwoMixPlusVertical);
    if (cleared == LiveCourse::SixMix) release(LiveCourse::VantorMix);
    const bool isUpright = cleared == LiveCourse::TwoMixVertical || cleared == LiveCourse::TwoMixPlusVertical;
    (isUpright ? song.is_released_vertical_mv : song.is_released_horizontal_mv) = true;
    song.is_released_mv = true;
}

// Gives the player a costume that she lacks, or an R card if `isCard` is set. If she has all of that kind, she gets the other kind; if she
// has all of both, a master piece. The costume is for an idol who took part, if one of them lacks any.
static void DropChance(Session& session, const std::vector<int>& idols, LiveResultDropReward& drop, bool isCard) {
    Player& player = session.You();
    const auto put = [&](RewardItemStatus reward) { drop.drop_reward_box_list.push_back({reward, {}, DropRewardGroupType::Chance}); };
    std::vector<int> cards = KindsOf(session.world, Rarity::R, IdolType::None);
    // Leaves only cards that the player lacks, so the draw below can't give a duplicate.
    std::erase_if(cards, [&](int kind) { return std::ranges::count(player.card_list, kind, &CardStatus::mst_card_id) > 0; });
    std::vector<CostumeStatus> costumes = CostumesToWin(session.world, player, [&](int idol, int) { return std::ranges::count(idols, idol) > 0; });
    if (costumes.empty()) costumes = CostumesToWin(session.world, player, [](int, int) { return true; });
    // Without costumes to win, a card is given even if none was asked for. The emptiness checks
    // also protect the modulo from a division by zero.
    if (!cards.empty() && (isCard || costumes.empty())) {
        const int kind = cards[session.chance() % cards.size()];
        player.card_list.push_back(NewCard(session.world, player, kind));
        return put({.reward_type = RewardType::Card, .mst_card_id = kind, .amount = 1, .is_new = true});
    }
    if (!costumes.empty()) {
        const CostumeStatus& costume = costumes[session.chance() % costumes.size()];
        GiveCostume(player, costume);
        return put({.reward_type = RewardType::Costume, .mst_costume_id = costume.mst_costume_id, .amount = 1, .is_new = true});
    }
    const int piece = MasterPiece(Rarity::SR);
    Give(session.world, player, piece, 1);
    put({.reward_type = RewardType::Item, .mst_item_id = piece, .item_type = ItemType::MasterLesson, .amount = 1});
}

void AddNews(const Player& player, const LiveResultDropReward& drop, std::vector<CardStatus>& cards, std::vector<IdolStatus>& idols) {
    for (const DropRewardBoxStatus& box : drop.drop_reward_box_list) {
        const RewardItemStatus& reward = box.drop_reward_item;
        if (!reward.is_new) continue;
        // A costume reward has no card id, so the result counts only together with the check for a
        // nonzero mst_card_id.
        const auto card = std::ranges::find(player.card_list, reward.mst_card_id, &CardStatus::mst_card_id);
        if (reward.mst_card_id && card != player.card_list.end()) cards.push_back(*card);
        for (const IdolStatus& idol : player.idol_list) {  // a new card can bring its idol a costume
            const bool isHers = (reward.mst_card_id && card != player.card_list.end() && card->mst_idol_id == idol.mst_idol_id) ||
                                (reward.mst_costume_id && std::ranges::count(idol.having_costume_list, reward.mst_costume_id));
            if (!isHers) continue;
            // Replaces an earlier entry, so each idol is told once, in her latest state, even if
            // several rewards concern her.
            std::erase_if(idols, [&](const IdolStatus& told) { return told.mst_idol_id == idol.mst_idol_id; });
            idols.push_back(idol);
        }
    }
}

// Four types take turns, one per day, beginning with Princess when the day number is divisible by
// 4.
IdolType TypeOfDay(const Calendar& calendar) { return IdolType(int(IdolType::Princess) + calendar.DayNumber() % 4); }

LiveResultDropReward DropItems(Session& session, int count, int stamina) {
    LiveResultDropReward drop;
    const auto& items = session.world.live_drop_list;
    for (int i = 0; i < count && !items.empty(); ++i) {
        // A copy, since the amount is changed next. The same item can be drawn more than once.
        RewardItemStatus item = items[session.chance() % items.size()];
        // The random 0 or 1 only matters when stamina / 5 is odd: 20 points always give 4 / 2 or 5
        // / 2, which is factor 2.
        item.amount *= int(unsigned(stamina) / 5 + session.chance() % 2) / 2;  // for example, 15 points of stamina give factor 1 or 2 at random
        Give(session.world, session.You(), item.mst_item_id, item.amount);
        drop.drop_reward_box_list.push_back({item, {}, DropRewardGroupType::Normal});
    }
    return drop;
}

LiveResultDropReward Drop(Session& session, const std::vector<int>& idols, int count, int stamina) {
    constexpr int LessonTicket = 200, StaminaForBox = 60;
    const World& world = session.world;
    Player& player = session.You();
    LiveResultDropReward drop = DropItems(session, count, stamina);
    if (world.idol_list.empty()) return drop;
    // The first card of a random idol. If the player has it, she gets a lesson ticket instead.
    const int kind = CardKind(world.idol_list[session.chance() % world.idol_list.size()].mst_idol_id, 0);
    // This reference points into the list that DropChance appends to, so the box must be complete
    // before the loop at the end.
    DropRewardBoxStatus& box = drop.drop_reward_box_list.emplace_back();
    box.drop_reward_item = {.reward_type = RewardType::Card, .mst_card_id = kind, .amount = 1};
    box.drop_reward_group_type = DropRewardGroupType::Normal;
    // Has to be checked before the card is added, or it would never count as new.
    box.drop_reward_item.is_new = !std::ranges::count(player.card_list, kind, &CardStatus::mst_card_id);
    if (box.drop_reward_item.is_new) player.card_list.push_back(NewCard(world, player, kind));
    else {
        Give(world, player, LessonTicket, 1);
        // The box still shows the drawn card; the ticket is listed as what replaced it.
        box.substitute_list.push_back({.reward_type = RewardType::Item, .mst_item_id = LessonTicket, .amount = 1});
    }
    double& paid = player.progress.counters["stamina"];
    int boxes = int(paid) / StaminaForBox;
    // One chance box for each full 60 points of stamina spent over all lives, with the rest
    // carried over: from 50, a live for 80 leads to 130 and passes 60 and 120, so two boxes. Every
    // twelfth box asks for a card, the others for a costume.
    for (paid += stamina; boxes < int(paid) / StaminaForBox;) DropChance(session, idols, drop, ++boxes % 12 == 0);
    return drop;
}

}  // namespace StandIn
