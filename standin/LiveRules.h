// What a live earns: ranks, mastery, live points and drops.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

SongStatus& SongOf(Player& player, int mst_song_id);          // raises an error if the player doesn't have the song
CourseStatus& CourseOf(SongStatus& song, LiveCourse course);  // raises an error if the song doesn't have the course

int LongestCombo(const World& world, const SongStatus& song, const CourseStatus& course);  // the highest combo that the course allows

// The scores needed for E, D, C, B, A, S: shares of what a unit with the course's appeal gets for a perfect live.
std::vector<int> ScoreThresholds(const CourseStatus& course);

// How many fans each idol of the unit wins by a live. The idol in the centre wins twice as many. The producer wins as many as all five
// together: SharesOfFans times this number.
constexpr int SharesOfFans = 6;
constexpr int FansWon(int stamina, int score_rank) { return stamina * (1 + std::clamp(score_rank, 0, 5)); }

// The course's rewards for scores, combos and clears, and which of them the player has reached.
CourseRewardStatus Mastery(const World& world, const SongStatus& song, const CourseStatus& course);
// Updates the ranks that a course has reached by score, combo and clears.
void UpdateRanks(const World& world, const SongStatus& song, CourseStatus& course);
// Does the same, and sends the rewards of new ranks. Returns the ranks before and after, and the rewards.
LiveResultReward RaiseRanks(const World& world, Player& player, const SongStatus& song, CourseStatus& course, DateTime now);

// Updates all live points: a song has those of its best course, and the player has the sum of her ten best songs.
void UpdateLivePoints(Player& player);

// Unlocks a song's next courses and its videos, depending on what has been cleared.
void ReleaseCourses(SongStatus& song, LiveCourse cleared);

// Both give the player `count` random items and return them. World::live_drop_list has the amounts for ten points of stamina. Drop, for
// lives and jobs, adds a card or a lesson ticket, and sometimes a costume, an R card or a master piece. `idols` are those who took part.
LiveResultDropReward DropItems(Session& session, int count, int stamina = 10);
LiveResultDropReward Drop(Session& session, const std::vector<int>& idols, int count, int stamina);
// Adds the new cards, and the idols who got a card or a costume, to the lists: the client needs them to show the drops.
void AddNews(const Player& player, const LiveResultDropReward& drop, std::vector<CardStatus>& cards, std::vector<IdolStatus>& idols);

IdolType TypeOfDay(const Calendar& calendar);  // jobs of this type bring extra awakening items on that day

}  // namespace StandIn
