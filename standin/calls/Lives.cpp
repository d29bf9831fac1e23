// Lives from their start to their result.
#include <algorithm>

#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

// Scores for E, D, C, B, A, S: shares of what a unit with the course's appeal gets for a perfect live.
std::vector<int> Thresholds(const CourseStatus& course) {
    const double best = course.appeal * (1.65 + 0.05 * course.level);
    std::vector<int> scores;
    for (const double share : {0.0, 0.25, 0.45, 0.6, 0.75, 0.9}) scores.push_back(int(best * share) / 100 * 100);
    return scores;
}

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

StartSongReply StartSong(Session& session, const StartSongArgs& args) {
    Player& player = session.You();
    if (!std::ranges::count(player.unit_list, args.unit_num, &UnitStatus::unit_num)) throw CallError{Error::Unit};
    const CourseStatus& course = CourseOf(SongOf(player, args.mst_song_id), args.course);
    const int cost = course.cost;
    if (args.live_ticket > 0) {
        if (player.self.live_ticket < args.live_ticket) throw CallError{Error::LiveTicketNotEnough};
        player.self.live_ticket -= args.live_ticket;
    } else {
        const int vitality = VitalityNow(player, session.now);
        if (vitality < cost) throw CallError{Error::VitalityNotEnough};
        SetVitality(player, session.now, vitality - cost);
    }
    PendingSong& pending = player.pending_song;
    pending = {args.unit_num, args.mst_song_id, args.mode, args.course, args.guest_user_id, {}, Time(session.now), true};
    pending.guest_idol_type = args.guest_idol_type;
    const std::vector<int> thresholds = Thresholds(course);
    return {args.mst_song_id, args.mode, int(args.course), pending.start_date, args.guest_user_id, args.unit_num, thresholds.back(), thresholds};
}

// Ends what is under way and notes the score.
SongStatus Finish(Player& player, const std::string& now, int score, int combo, int score_rank, bool isFullCombo) {
    const PendingSong pending = std::exchange(player.pending_song, {});
    if (pending.mst_song_id == 0) throw CallError{Error::LiveAlreadyFinished};
    SongStatus& song = SongOf(player, pending.mst_song_id);
    CourseStatus& course = CourseOf(song, pending.course);
    course.score = std::max(course.score, score);
    course.combo = std::max(course.combo, combo);
    course.score_rank = std::max(course.score_rank, score_rank - 1);  // C is the first one that counts
    ++course.clear;
    if (isFullCombo) course.combo_rank = 4;
    course.clear_rank = std::min(4, course.clear / 5);
    if (song.first_cleared_date.empty()) song.first_cleared_date = now;
    song.is_played = song.is_cleared = true;
    return song;
}

FinishSongReply FinishSong(Session& session, const FinishSongArgs& args) {
    Player& player = session.You();
    const PendingSong pending = player.pending_song;
    FinishSongReply reply;
    const auto before = std::ranges::find(player.song_list, pending.mst_song_id, &SongStatus::mst_song_id);
    const int best = before == player.song_list.end() ? 0 : CourseOf(*before, pending.course).score;
    reply.song = Finish(player, Time(session.now), args.score, args.combo, args.score_rank, args.is_full_combo);
    const int cost = CourseOf(reply.song, pending.course).cost;

    reply.result_user = Earn(session, cost * 4, cost * 50, cost * 10);
    const auto unit = std::ranges::find(player.unit_list, pending.unit_num, &UnitStatus::unit_num);
    if (unit != player.unit_list.end()) {
        reply.unit = *unit;
        for (const UnitIdolStatus& member : unit->idol_list) {
            const auto card = std::ranges::find(player.card_list, member.card_id, &CardStatus::card_id);
            if (card == player.card_list.end()) continue;
            const auto idol = std::ranges::find(player.idol_list, card->mst_idol_id, &IdolStatus::mst_idol_id);
            ResultIdol result{.mst_idol_id = card->mst_idol_id,
                              .before_awake_gauge = card->awakening_gauge,
                              .max_awake_gauge = card->awakening_gauge_max,
                              .before_fan = idol->fan,
                              .before_affection = idol->affection};
            card->awakening_gauge = std::min(card->awakening_gauge + 10, card->awakening_gauge_max);
            idol->fan += cost * 2;
            idol->affection += 1;
            result.after_awake_gauge = card->awakening_gauge;
            result.after_fan = idol->fan;
            result.after_affection = idol->affection;
            reply.result_idol_list.push_back(result);
            reply.card_list.push_back(*card);
            reply.updated_idol_list.push_back(*idol);
        }
    }
    reply.live_result_rank = LiveResultRank(std::clamp(args.score_rank - 1, 0, 4));
    reply.live_play_rank = LivePlayRank(std::clamp(args.score_rank, 1, 5));
    reply.combo_rank = args.is_full_combo ? 4 : 0;
    reply.count_list = args.count_list;
    reply.is_full_combo = args.is_full_combo;
    reply.is_new_record = args.score > best;
    reply.guest_idol_type = pending.guest_idol_type;
    return reply;
}

ContinueSongReply ContinueSong(Session& session, const ContinueSongArgs& args) {
    if (session.You().pending_song.mst_song_id == 0) throw CallError{Error::LiveAlreadyFinished};
    const auto& prices = session.world.game_setting.continue_jewel;
    if (!prices.empty()) TakeJewels(session.You(), prices[0].amount);
    return {args.retry_count};
}

template <class Reply, class Args>
Reply Break(Session& session, const Args&) {
    session.You().pending_song = {};
    return {};
}

}  // namespace

void AddLiveCalls(Calls& calls) {
    calls.On(UserService::GetPendingData, +[](Session& session, const GetPendingDataArgs&) {
        return GetPendingDataReply{session.You().pending_song};
    });
    calls.On(LiveService::StartSong, StartSong);
    calls.On(LiveService::FinishSong, FinishSong);
    calls.On(LiveService::ContinueSong, ContinueSong);
    calls.On(LiveService::BreakSong, Break<BreakSongReply, BreakSongArgs>);
    calls.On(LiveService::BreakRehearsal, Break<BreakRehearsalReply, BreakRehearsalArgs>);
    calls.On(LiveService::StartRehearsal, +[](Session& session, const StartRehearsalArgs& args) {
        Player& player = session.You();
        CourseOf(SongOf(player, args.mst_song_id), args.course);
        TakeMoney(player, session.world.game_setting.rehearsal_cost);
        player.pending_song = {args.unit_num, args.mst_song_id, args.mode, args.course, "", {}, Time(session.now), true, false, true};
        return StartRehearsalReply{args.mst_song_id, args.mode, int(args.course), player.pending_song.start_date, "", args.unit_num};
    });
    calls.On(LiveService::FinishRehearsal, +[](Session& session, const FinishRehearsalArgs&) {
        Player& player = session.You();
        const int song = std::exchange(player.pending_song, {}).mst_song_id;
        return FinishRehearsalReply{SongOf(player, song), false};
    });
}

}  // namespace StandIn
