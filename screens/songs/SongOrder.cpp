/*
 * Decides which songs are listed under a filter and puts them in order for a chosen course. IsKept
 * judges one song; SongFilter applies it to a list and returns copies in their old order, while
 * SongSort rearranges the given list itself. Both read results through StatusOf, whose null makes
 * a filter by result keep the song and makes sorting count it as 0.
 */
#include "screens/songs/SongOrder.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"

namespace Ovra::Lumeth::SongSelect {

using Connection::CourseStatus;
using Connection::IdolType;
using Connection::LiveCourse;
using Connection::SongStatus;

namespace {

constexpr int RankS = 4;

// Goes by position: course 1 is element 0, so course_list must be ordered by course without gaps.
// Course 0 wraps around to the largest size_t, and the same bound check turns it into null.
const CourseStatus* StatusOf(const SongStatus& song, LiveCourse course) {
    const size_t index = size_t(course) - 1;
    return index < song.course_list.size() ? &song.course_list[index] : nullptr;
}

}  // namespace

bool IsKept(const SongStatus& song, Filter filter, LiveCourse course) {
    // True if the course is unlocked and its result is below `aim`. Also true if the song lacks the course, and for videos (course None).
    const auto isBelow = [&](int CourseStatus::* result, int aim) {
        const CourseStatus* status = StatusOf(song, course);
        return !status || (std::ranges::count(song.released_course_list, int(course)) && status->*result < aim);
    };
    switch (filter) {
        case Filter::AllType: return song.idol_type == IdolType::All;
        case Filter::Princess: return song.idol_type == IdolType::Princess;
        case Filter::Fairy: return song.idol_type == IdolType::Fairy;
        case Filter::Angel: return song.idol_type == IdolType::Angel;
        // With aim 1, a song with clear 0 is kept and one with 1 is dropped. For the ranks below,
        // 3 is kept and 4 is dropped.
        case Filter::NotClear: return isBelow(&CourseStatus::clear, 1);
        case Filter::NotScoreS: return isBelow(&CourseStatus::score_rank, RankS);
        case Filter::NotComboS: return isBelow(&CourseStatus::combo_rank, RankS);
        case Filter::NotClearNumS: return isBelow(&CourseStatus::clear_rank, RankS);
        default: return true;
    }
}

Songs SongFilter(const Songs& songs, Filter filter, LiveCourse course) {
    Songs kept;
    std::ranges::copy_if(songs, std::back_inserter(kept), [&](const SongStatus& song) { return IsKept(song, filter, course); });
    return kept;
}

void SongSort(Songs& songs, Sort sort, LiveCourse course) {
    const auto byNumber = [](const SongStatus& a, const SongStatus& b) { return a.sort_id < b.sort_id; };
    // Sorts by a value of the course, then by sort_id. The value is 0 if the song lacks the course.
    const auto byCourse = [&](auto value) {
        return [=](const SongStatus& a, const SongStatus& b) {
            const CourseStatus *ofA = StatusOf(a, course), *ofB = StatusOf(b, course);
            const int valueA = ofA ? value(*ofA) : 0, valueB = ofB ? value(*ofB) : 0;
            // sort_id breaks ties, so songs of equal level don't depend on the order they came in.
            return valueA != valueB ? valueA < valueB : byNumber(a, b);
        };
    };
    switch (sort) {
        case Sort::SongName:
            // Compares the phonetic names. Songs whose names compare equal keep their incoming
            // order, since sort_id isn't used here.
            std::ranges::stable_sort(
                songs, [](const std::string& a, const std::string& b) { return Strings::CompareKana(a, b) < 0; },
                [](const SongStatus& song) { return SongUtility::GetNamePhonetic(song.mst_song_id); });
            break;
        case Sort::SongLv: std::ranges::stable_sort(songs, byCourse([](const CourseStatus& status) { return status.level; })); break;
        // Negated to put high scores first: 900 and 500 are compared as -900 and -500. A song
        // without the course counts as 0 and lands behind them, among those with score 0.
        case Sort::HiScore: std::ranges::stable_sort(songs, byCourse([](const CourseStatus& status) { return -status.score; })); break;
        default: std::ranges::stable_sort(songs, byNumber); break;
    }
}

}  // namespace Ovra::Lumeth::SongSelect
