/*
 * Turns the figures of a gallery status into the texts of a list, row by row. One constant table
 * describes the rows: text keys, a function that picks the number, and for some rows a function
 * that builds a longer text. The public functions check the index, look up the row and use its
 * entries, while the small helpers above the table do the adding and formatting. Nothing is stored
 * between calls, so the caller passes the status again whenever a figure is needed.
 */
#include "screens/missions/GalleryHistory.h"

#include <array>
#include <numeric>

#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "wire/Account.h"

namespace Ovra::GalleryHistory {
namespace {

using Connection::GallerySongStatus;
using Connection::GalleryStatus;

std::string Grouped(int64_t number) { return TextOf("common_value_canma", number); }
int SumOf(const std::vector<int>& list) { return std::accumulate(list.begin(), list.end(), 0); }
// A list shorter than expected reads as 0 here, so the texts below can name fixed places.
std::string At(const std::vector<int>& list, size_t place) { return Grouped(place < list.size() ? list[place] : 0); }
int JobsOf(const GalleryStatus& gallery) {
    return std::accumulate(gallery.job_count_list.begin(), gallery.job_count_list.end(), 0, [](int sum, auto& jobs) { return sum + jobs.count; });
}

// After the sum, the places are passed in an order that differs from the list's. For {10, 20, 30,
// 40, 50, 60} the arguments are 210, 20, 40, 50, 60, 10, 30.
std::string LivesText(std::string_view key, const std::vector<int>& lives) {
    return TextOf(key, Grouped(SumOf(lives)), At(lives, 1), At(lives, 3), At(lives, 4), At(lives, 5), At(lives, 0), At(lives, 2));
}

std::string RaritiesText(const std::vector<int>& cards) {
    return TextOf("gallery_history_item_001_popup_00", At(cards, 3), At(cards, 2), At(cards, 1), At(cards, 0));
}

std::string JobsText(const GalleryStatus& gallery) {
    // Starts at zero, so a type without an entry shows 0. An entry with a type outside the array
    // is skipped here but still counts in the total, as does type 0, which has no figure of its
    // own in the text.
    std::array<int, size_t(Connection::IdolType::Num)> counts{};
    for (const auto& jobs : gallery.job_count_list)
        if (size_t(jobs.idol_type) < counts.size()) counts[size_t(jobs.idol_type)] = jobs.count;
    return TextOf("gallery_history_item_010_popup_00", Grouped(JobsOf(gallery)), Grouped(counts[1]), Grouped(counts[2]), Grouped(counts[3]),
                  Grouped(counts[4]));
}

std::string ScoreText(const char* key, const GallerySongStatus& best) {
    // A score of 0 stands for no record, so the course and the song aren't looked up.
    if (best.score == 0) return TextOf("gallery_history_08");
    return TextOf(key, LiveCourseToText(best.course_id), SongUtility::GetName(best.mst_song_id), Grouped(best.score));
}

std::string FirstDayText() {
    const auto self = ProfileUtility::GetSelf();
    if (!self) return "";
    const DateTime first = TimeUtility::LocalTime(self->first_time_date);
    // Begins with a line break because row 0 appends it to the number of login days; without a
    // profile that number stands alone.
    return "\n" + TextOfTime("gallery_history_item_000_popup_00", first);
}

struct Row {
    const char *title, *unit;  // text keys; if `unit` is empty, the value is shown without a unit
    int64_t (*value)(const GalleryStatus&);
    std::string (*detail)(const GalleryStatus&, int albumNum) = nullptr;  // the text of the row's popup; null: no popup
};
// The position in this table is iIdx, not the number in the key: row 6 is item_005_b and row 18 is
// item_017. A new row needs a larger RowCount; if RowCount grew alone, the last row would have a
// null `value`, which GetHistoryValueText calls without a test.
constexpr Row rows[RowCount] = {
    {"gallery_history_item_000", "common_unit_000", [](auto& g) -> int64_t { return g.login_days; },
     [](auto& g, int) { return TextOf("common_unit_000", Grouped(g.login_days)) + FirstDayText(); }},
    {"gallery_history_item_001", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.number_of_awakening_list); },
     [](auto& g, int) { return RaritiesText(g.number_of_awakening_list); }},
    {"gallery_history_item_002", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.number_of_master_lesson_list); },
     [](auto& g, int) { return RaritiesText(g.number_of_master_lesson_list); }},
    {"gallery_history_item_003", "common_unit_006", [](auto& g) -> int64_t { return g.number_of_albums; },
     [](auto& g, int albumNum) { return albumNum ? TextOf("gallery_history_item_003_popup_00", g.number_of_albums, albumNum) : ""; }},
    {"gallery_history_item_004", "common_fan_001", [](auto& g) -> int64_t { return g.number_of_fans; }},
    {"gallery_history_item_005", "common_unit_004", [](auto& g) -> int64_t { return g.read_main_stories; }},
    {"gallery_history_item_005_b", "common_unit_004", [](auto& g) -> int64_t { return g.read_memorials; }},
    {"gallery_history_item_005_c", "common_unit_004", [](auto& g) -> int64_t { return g.read_episodes + g.read_costume_episodes; },
     [](auto& g, int) { return TextOf("gallery_history_item_005_c_popup_00", Grouped(g.read_episodes), Grouped(g.read_costume_episodes)); }},
    {"gallery_history_item_006", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.total_live_success_list); },
     [](auto& g, int) { return LivesText("gallery_history_item_006_popup_00", g.total_live_success_list); }},
    {"gallery_history_item_007", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.total_live_full_combo_list); },
     [](auto& g, int) { return LivesText("gallery_history_item_007_popup_00", g.total_live_full_combo_list); }},
    {"gallery_history_item_008", "common_unit_003", [](auto& g) -> int64_t { return g.flower_stand_received; }},
    {"gallery_history_item_009", "common_unit_003", [](auto& g) -> int64_t { return g.flower_stand_sent; }},
    {"gallery_history_item_010", "common_unit_003", [](auto& g) -> int64_t { return JobsOf(g); }, [](auto& g, int) { return JobsText(g); }},
    {"gallery_history_item_011", "common_unit_008", [](auto& g) -> int64_t { return g.number_of_costumes; }},
    {"gallery_history_item_013", "common_unit_003", [](auto& g) -> int64_t { return g.produce_gauge; }},
    {"gallery_history_item_014", "", [](auto& g) -> int64_t { return g.song_high_score_all.score; },
     [](auto& g, int) { return ScoreText("gallery_history_item_014_popup_00", g.song_high_score_all); }},
    {"gallery_history_item_015", "", [](auto& g) -> int64_t { return g.song_high_score_princess.score; },
     [](auto& g, int) { return ScoreText("gallery_history_item_015_popup_00", g.song_high_score_princess); }},
    {"gallery_history_item_016", "", [](auto& g) -> int64_t { return g.song_high_score_fairy.score; },
     [](auto& g, int) { return ScoreText("gallery_history_item_016_popup_00", g.song_high_score_fairy); }},
    {"gallery_history_item_017", "", [](auto& g) -> int64_t { return g.song_high_score_angel.score; },
     [](auto& g, int) { return ScoreText("gallery_history_item_017_popup_00", g.song_high_score_angel); }}};

}  // namespace

std::string LiveCourseToText(int iLiveCourse) {
    constexpr const char* keys[] = {"live_course_01", "live_course_01", "live_course_02", "live_course_03",
                                    "live_course_04", "live_course_05", "live_course_06"};
    // The cast turns a negative course into a huge number, so one comparison rejects both ends.
    // Courses 0 and 1 share a name.
    return size_t(iLiveCourse) < std::size(keys) ? TextOf(keys[iLiveCourse]) : "";
}

std::string GetHistoryTitleText(int iIdx) { return iIdx >= 0 && iIdx < RowCount ? TextOf(rows[iIdx].title) : ""; }

std::string GetHistoryValueText(int iIdx, const GalleryStatus& gallery) {
    if (iIdx < 0 || iIdx >= RowCount) return "";
    const Row& row = rows[iIdx];
    const std::string value = Grouped(row.value(gallery));
    // Tests the first character, so a row without a unit needs "" here and not null.
    return *row.unit ? TextOf(row.unit, value) : value;
}

std::string GetHistoryDetailText(int iIdx, const GalleryStatus& gallery, int albumNum) {
    // Null covers two cases, an index out of range and a row without a popup. Row 3 has a function
    // but still gives an empty text if albumNum is 0.
    const auto detail = iIdx >= 0 && iIdx < RowCount ? rows[iIdx].detail : nullptr;
    return detail ? detail(gallery, albumNum) : "";
}

}  // namespace Ovra::GalleryHistory
