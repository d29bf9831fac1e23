#include "screens/missions/GalleryHistory.h"

#include <array>
#include <numeric>

#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "wire/Account.h"

namespace Ovra::GalleryHistory {
namespace {

using Connection::GallerySongStatus;
using Connection::GalleryStatus;

std::string Grouped(int64_t number) { return TextOf("common_value_canma", number); }
int SumOf(const std::vector<int>& list) { return std::accumulate(list.begin(), list.end(), 0); }
std::string At(const std::vector<int>& list, size_t place) { return Grouped(place < list.size() ? list[place] : 0); }
int JobsOf(const GalleryStatus& gallery) {
    return std::accumulate(gallery.job_count_list.begin(), gallery.job_count_list.end(), 0, [](int sum, auto& jobs) { return sum + jobs.count; });
}

struct Row {
    const char *title, *unit;  // without a unit, the value stands alone
    int64_t (*value)(const GalleryStatus&);
};
constexpr Row rows[RowCount] = {
    {"gallery_history_item_000", "common_unit_000", [](auto& g) -> int64_t { return g.login_days; }},
    {"gallery_history_item_001", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.number_of_awakening_list); }},
    {"gallery_history_item_002", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.number_of_master_lesson_list); }},
    {"gallery_history_item_003", "common_unit_006", [](auto& g) -> int64_t { return g.number_of_albums; }},
    {"gallery_history_item_004", "common_fan_001", [](auto& g) -> int64_t { return g.number_of_fans; }},
    {"gallery_history_item_005", "common_unit_004", [](auto& g) -> int64_t { return g.read_main_stories; }},
    {"gallery_history_item_005_b", "common_unit_004", [](auto& g) -> int64_t { return g.read_memorials; }},
    {"gallery_history_item_005_c", "common_unit_004", [](auto& g) -> int64_t { return g.read_episodes + g.read_costume_episodes; }},
    {"gallery_history_item_006", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.total_live_success_list); }},
    {"gallery_history_item_007", "common_unit_003", [](auto& g) -> int64_t { return SumOf(g.total_live_full_combo_list); }},
    {"gallery_history_item_008", "common_unit_003", [](auto& g) -> int64_t { return g.flower_stand_received; }},
    {"gallery_history_item_009", "common_unit_003", [](auto& g) -> int64_t { return g.flower_stand_sent; }},
    {"gallery_history_item_010", "common_unit_003", [](auto& g) -> int64_t { return JobsOf(g); }},
    {"gallery_history_item_011", "common_unit_008", [](auto& g) -> int64_t { return g.number_of_costumes; }},
    {"gallery_history_item_013", "common_unit_003", [](auto& g) -> int64_t { return g.produce_gauge; }},
    {"gallery_history_item_014", "", [](auto& g) -> int64_t { return g.song_high_score_all.score; }},
    {"gallery_history_item_015", "", [](auto& g) -> int64_t { return g.song_high_score_princess.score; }},
    {"gallery_history_item_016", "", [](auto& g) -> int64_t { return g.song_high_score_fairy.score; }},
    {"gallery_history_item_017", "", [](auto& g) -> int64_t { return g.song_high_score_angel.score; }}};

std::string LivesText(std::string_view key, const std::vector<int>& lives) {
    return TextOf(key, Grouped(SumOf(lives)), At(lives, 1), At(lives, 3), At(lives, 4), At(lives, 5), At(lives, 0), At(lives, 2));
}

std::string RaritiesText(const std::vector<int>& cards) {
    return TextOf("gallery_history_item_001_popup_00", At(cards, 3), At(cards, 2), At(cards, 1), At(cards, 0));
}

std::string JobsText(const GalleryStatus& gallery) {
    std::array<int, size_t(Connection::IdolType::Num)> counts{};
    for (const auto& jobs : gallery.job_count_list)
        if (size_t(jobs.idol_type) < counts.size()) counts[size_t(jobs.idol_type)] = jobs.count;
    return TextOf("gallery_history_item_010_popup_00", Grouped(JobsOf(gallery)), Grouped(counts[1]), Grouped(counts[2]), Grouped(counts[3]), Grouped(counts[4]));
}

std::string ScoreText(const char* title, const GallerySongStatus& best) {
    if (best.score == 0) return TextOf("gallery_history_08");
    return TextOf(std::string(title) + "_popup_00", LiveCourseToText(best.course_id), SongUtility::GetName(best.mst_song_id), Grouped(best.score));
}

std::string FirstDayText() {
    const auto self = ProfileUtility::GetSelf();
    if (!self) return "";
    const DateTime first = TimeUtility::GetDateTime(self->first_time_date, true);
    return "\n" + TextOf("gallery_history_item_000_popup_00", first.Year(), first.Month(), first.Day());
}

}  // namespace

std::string LiveCourseToText(int iLiveCourse) {
    constexpr const char* keys[] = {"live_course_01", "live_course_01", "live_course_02", "live_course_03", "live_course_04", "live_course_05", "live_course_06"};
    return size_t(iLiveCourse) < std::size(keys) ? TextOf(keys[iLiveCourse]) : "";
}

std::string GetHistoryTitleText(int iIdx) { return iIdx >= 0 && iIdx < RowCount ? TextOf(rows[iIdx].title) : ""; }

std::string GetHistoryValueText(int iIdx, const GalleryStatus& gallery) {
    if (iIdx < 0 || iIdx >= RowCount) return "";
    const Row& row = rows[iIdx];
    const std::string value = Grouped(row.value(gallery));
    return *row.unit ? TextOf(row.unit, value) : value;
}

std::string GetHistoryDetailText(int iIdx, const GalleryStatus& gallery, int albumNum) {
    switch (iIdx) {
        case 0: return GetHistoryValueText(0, gallery) + FirstDayText();
        case 1: return RaritiesText(gallery.number_of_awakening_list);
        case 2: return RaritiesText(gallery.number_of_master_lesson_list);
        case 3: return TextOf("gallery_history_item_003_popup_00", gallery.number_of_albums, albumNum);
        case 7: return TextOf("gallery_history_item_005_c_popup_00", Grouped(gallery.read_episodes), Grouped(gallery.read_costume_episodes));
        case 8: return LivesText("gallery_history_item_006_popup_00", gallery.total_live_success_list);
        case 9: return LivesText("gallery_history_item_007_popup_00", gallery.total_live_full_combo_list);
        case 12: return JobsText(gallery);
        case 15: return ScoreText(rows[15].title, gallery.song_high_score_all);
        case 16: return ScoreText(rows[16].title, gallery.song_high_score_princess);
        case 17: return ScoreText(rows[17].title, gallery.song_high_score_fairy);
        case 18: return ScoreText(rows[18].title, gallery.song_high_score_angel);
        default: return "";
    }
}

}  // namespace Ovra::GalleryHistory
