// What a live earns: ranks, mastery, live points and drops.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

SongStatus& SongOf(Player& player, int mst_song_id);      // both raise an error if the player doesn't have it
CourseStatus& CourseOf(SongStatus& song, LiveCourse course);

int LongestCombo(const World& world, const SongStatus& song, const CourseStatus& course);  // that there can be

// The scores needed for E, D, C, B, A, S: shares of what a unit with the course's appeal gets for a perfect live.
std::vector<int> ScoreThresholds(const CourseStatus& course);

// The course's rewards for scores, combos and clears, and which of them the player has.
CourseRewardStatus Mastery(const World& world, const SongStatus& song, const CourseStatus& course);
// Updates the ranks that a course has reached by score, combo and clears.
void UpdateRanks(const World& world, const SongStatus& song, CourseStatus& course);
// The same, and sends the rewards of new ranks. Returns what is new.
LiveResultReward RaiseRanks(const World& world, Player& player, const SongStatus& song, CourseStatus& course, DateTime now);

// The sum of the best songs' points; a song counts by its best course. Updates the songs' own points, too.
void UpdateLivePoints(Player& player);

// Unlocks a song's next courses and its videos, depending on what has been cleared.
void ReleaseCourses(SongStatus& song, LiveCourse cleared);

// Give the player drops and return them. An item's amount is for ten points of stamina. Drop, for lives and jobs, adds a card.
LiveResultDropReward DropItems(Session& session, int count, int stamina = 10);
LiveResultDropReward Drop(Session& session, const std::vector<int>& idols, int count, int stamina);  // those who were there
// Adds what the client needs to show the cards and costumes among them.
void AddNews(const Player& player, const LiveResultDropReward& drop, std::vector<CardStatus>& cards, std::vector<IdolStatus>& idols);

IdolType TypeOfDay(const Calendar& calendar);  // jobs of this type bring more awakening items today

}  // namespace StandIn
