/*
 * Rebuilds the payments for a live and a job that were under way when an older server saved the
 * player. ConvertOldFile reads the old fields from the file's text into EarlierPayments, and
 * LivePayment combines them with the pending song and the song list. Both of these come from
 * `player`, which must therefore be filled in before.
 */
#include "standin/EarlierPlayers.h"

#include <algorithm>
#include <ranges>

#include "engine/core/WholeRecord.h"
#include "engine/data/Json.h"
#include "standin/LiveRules.h"

namespace StandIn {
namespace {

struct EarlierPayments {
    RECORD(EarlierPayments)
    int live_vitality = 0, live_ticket_count = 0, macaroon_count = 0, tour_count = 0, continue_count = 0;
    // running_job stays -1 if the file doesn't have it, which is how ConvertOldFile tells a new
    // file from an old one. 0 clears the job's token.
    int running_job = -1, job_vitality = 0, job_tour_count = 0;
};

int CostOf(const std::vector<SongStatus>& songs, int mst_song_id, LiveCourse course) {
    const auto song = std::ranges::find(songs, mst_song_id, &SongStatus::mst_song_id);
    if (song == songs.end()) return 0;
    const auto found = std::ranges::find(song->course_list, int(course), &CourseStatus::course_id);
    return found == song->course_list.end() ? 0 : found->cost;
}

Payment LivePayment(const World& world, const Player& player, const EarlierPayments& earlier) {
    constexpr int ItemsPerStamina = 4;
    const PendingSong& live = player.pending_song;
    if (live.mst_song_id == 0) return {};
    if (live.is_rehearsal)
        return {.money = live.course == LiveCourse::None ? 0 : world.game_setting.rehearsal_cost, .continue_count = earlier.continue_count};
    const int cost = CostOf(player.song_list, live.mst_song_id, live.course);
    // Two tickets at cost 25 make live_ticket 50 and, below, times 2.
    Payment payment{
        .price = cost, .stamina = earlier.live_vitality, .live_ticket = earlier.live_ticket_count * cost, .continue_count = earlier.continue_count};
    if (payment.live_ticket) payment.times = earlier.live_ticket_count;
    if (earlier.macaroon_count) {
        // Cost 20 with a count of 2 gives price 5 and macaroon 40.
        payment.price = cost / ItemsPerStamina;
        payment.macaroon = earlier.macaroon_count * cost;
    }
    if (earlier.tour_count && !player.song_list.empty()) {
        // A tour is priced by the first song in the player's list, not by the pending one. Tickets
        // are noted only if no stamina was paid.
        payment.price = CostOf(player.song_list, player.song_list[0].mst_song_id, live.course);
        payment.times = earlier.tour_count;
        payment.is_tour = true;
        payment.tour_ticket = earlier.live_vitality ? 0 : earlier.tour_count;
    }
    payment.date = live.start_date;
    return payment;
}

}  // namespace

void ConvertOldFile(const World& world, const std::string& file, Player& player) {
    EarlierPayments earlier;
    Json::ReadOver(file, earlier);
    if (earlier.running_job < 0) return;  // the file isn't an old one
    // Goes from back to front, so the first card in the list gets the highest number.
    for (DrawnCard& card : player.gasha_card_history | std::views::reverse) card.number = ++player.last_id;
    player.live_payment = LivePayment(world, player, earlier);
    player.job_payment = {};
    if (earlier.running_job == 0) player.job_token.clear();
    else player.job_payment = {.price = earlier.job_vitality, .stamina = earlier.job_vitality, .is_tour = earlier.job_tour_count > 0};
    // The old value covers all tours together: 60 for 3 tours becomes price 20 and times 3, while
    // stamina stays 60.
    if (earlier.job_tour_count) {
        player.job_payment.price /= earlier.job_tour_count;
        player.job_payment.times = earlier.job_tour_count;
    }
}

}  // namespace StandIn

DESCRIBE_WHOLE(StandIn::EarlierPayments,
               FIELDS(live_vitality, live_ticket_count, macaroon_count, tour_count, continue_count, running_job, job_vitality, job_tour_count))
