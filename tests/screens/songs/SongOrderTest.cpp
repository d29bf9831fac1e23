/*
 * Checks how the song list is filtered and sorted, and how many tickets may be used at once. Three
 * fixed songs run through every case; their ids, levels and results are chosen so that each filter
 * or order gives a list of its own ids that is easy to tell.
 */
#include <gtest/gtest.h>

#include "screens/songs/LiveTicketUseConfirmContent.h"
#include "screens/songs/SongOrder.h"

using namespace Ovra;
using namespace Ovra::Lumeth::SongSelect;
using Connection::CourseStatus;
using Connection::IdolType;
using Connection::LiveCourse;

namespace {

Connection::SongStatus Song(int id, IdolType type, CourseStatus first, CourseStatus second) {
    Connection::SongStatus song;
    song.mst_song_id = id;
    // Runs against the id: songs 1, 2 and 3 get 9, 8 and 7, so the default order is 3, 2, 1 and
    // differs from the order of the list.
    song.sort_id = 10 - id;
    song.idol_type = type;
    song.released_course_list = {1, 2};
    song.course_list = {first, second, {}};  // the third course is closed
    return song;
}

const Songs songs{
    Song(1, IdolType::All, {.level = 5, .score = 900, .clear = 3, .score_rank = 4, .combo_rank = 4}, {.level = 9}),
    Song(2, IdolType::Princess, {.level = 3, .score = 100, .clear = 1, .score_rank = 2, .combo_rank = 4}, {.level = 7, .score = 5, .clear = 1}),
    Song(3, IdolType::Princess, {.level = 3}, {.level = 8})};

std::vector<int> Ids(const Songs& list) {
    std::vector<int> ids;
    for (const auto& song : list) ids.push_back(song.mst_song_id);
    return ids;
}

TEST(SongOrder, KeepsTheSongsOfAFilter) {
    const struct {
        Filter filter;
        int course;
        std::vector<int> kept;
    } cases[] = {
        {Filter::AllSongs, 1, {1, 2, 3}},
        {Filter::AllType, 1, {1}},
        {Filter::Princess, 1, {2, 3}},
        {Filter::Angel, 1, {}},
        {Filter::NotClear, 1, {3}},
        {Filter::NotClear, 2, {1, 3}},
        {Filter::NotScoreS, 1, {2, 3}},
        {Filter::NotComboS, 1, {3}},
        // 0: the video, which has no results
        {Filter::NotClear, 3, {}},
        {Filter::NotScoreS, 3, {}},
        {Filter::NotClear, 0, {1, 2, 3}},
        {Filter::NotScoreS, 5, {1, 2, 3}},  // no song has this course
    };
    // In a course that is closed for every song, such as 3, nothing is kept. For 0 and 5 the
    // result filters don't apply, and all songs stay.
    for (const auto& one : cases)
        EXPECT_EQ(Ids(SongFilter(songs, one.filter, LiveCourse(one.course))), one.kept) << int(one.filter) << " of course " << one.course;
}

TEST(SongOrder, SortsByTheCourse) {
    const auto sorted = [](Sort sort, int course) {
        // Sorting works in place, so each case starts from a fresh copy.
        Songs list = songs;
        SongSort(list, sort, LiveCourse(course));
        return Ids(list);
    };
    EXPECT_EQ(sorted(Sort::Defalut, 1), (std::vector{3, 2, 1}));
    // Songs 2 and 3 both have level 3 here, and the default order decides between them.
    EXPECT_EQ(sorted(Sort::SongLv, 1), (std::vector{3, 2, 1}));
    EXPECT_EQ(sorted(Sort::SongLv, 2), (std::vector{2, 3, 1}));
    EXPECT_EQ(sorted(Sort::HiScore, 1), (std::vector{1, 2, 3}));
    // The video has no scores, so the default order remains.
    EXPECT_EQ(sorted(Sort::HiScore, 0), (std::vector{3, 2, 1}));
}

TEST(LiveTickets, AreOfferedAsFarAsTheyGo) {
    // The last argument is the upper limit: 999 tickets at a cost of 10 would allow 99 choices,
    // but 10 are offered. 45 tickets allow 4.
    const auto count = [](int tickets, int cost) { return LiveTicketUseConfirmContent::Choices(tickets, cost, 10).size(); };
    EXPECT_EQ(count(45, 10), 4u);
    EXPECT_EQ(count(9, 10), 0u);
    EXPECT_EQ(count(999, 10), 10u);
}

}  // namespace
