// What a live is worth: ranks, mastery, live points and what is dropped.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

SongStatus& SongOf(Player& player, int mst_song_id);      // both raise an error for what the player lacks
CourseStatus& CourseOf(SongStatus& song, LiveCourse course);

int LongestCombo(const World& world, const SongStatus& song, const CourseStatus& course);  // that there can be

// Scores for E, D, C, B, A, S: shares of what a unit with the course's appeal gets for a perfect live.
std::vector<int> ScoreThresholds(const CourseStatus& course);

// What the course gives for scores, combos and clears, and what of it the player has.
CourseRewardStatus Mastery(const World& world, const SongStatus& song, const CourseStatus& course);
// How many ranks a course's results have reached: those of its score, combo and clears.
void UpdateRanks(const World& world, const SongStatus& song, CourseStatus& course);
// The same, and sends the rewards of those that are new. Tells which these are.
LiveResultReward RaiseRanks(const World& world, Player& player, const SongStatus& song, CourseStatus& course, DateTime now);

// Of the better courses of all songs. Refreshes the songs' own points, too.
void UpdateLivePoints(Player& player);

// A song's next courses and its videos, for what has been cleared.
void ReleaseCourses(SongStatus& song, LiveCourse cleared);

// What is dropped, already given to the player: items, each as many times over as ten points of stamina were paid, and after lives
// and jobs a card with them.
LiveResultDropReward DropItems(Session& session, int count, int stamina = 10);
LiveResultDropReward Drop(Session& session, const std::vector<int>& idols, int count, int stamina);  // those who were there
// What the client needs to know to show the cards and costumes in it.
void AddNews(const Player& player, const LiveResultDropReward& drop, std::vector<CardStatus>& cards, std::vector<IdolStatus>& idols);

IdolType TypeOfDay(const Calendar& calendar);  // the jobs that bring more awakening items today

}  // namespace StandIn
