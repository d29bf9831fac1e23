// Answers the calls for lives, from the start to the result.
#include <algorithm>
#include <utility>

#include "engine/core/Format.h"
#include "standin/EventRules.h"
#include "standin/LiveRules.h"
#include "standin/Missions.h"
#include "standin/Producers.h"
#include "standin/TourRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Besides finding the unit, this serves as a check: StartSong and StartRehearsal call it only for
// the error that it raises for an unknown number.
const UnitStatus& UnitOf(const Player& player, int unit_num) {
    const auto unit = std::ranges::find(player.unit_list, unit_num, &UnitStatus::unit_num);
    if (unit == player.unit_list.end()) throw CallError{Error::Unit};
    return *unit;
}

// Raises an error unless the player may play the course.
const CourseStatus& OpenCourseOf(SongStatus& song, LiveCourse course) {
    if (!std::ranges::count(song.released_course_list, int(course))) throw CallError{Error::LiveNotPlayable};
    return CourseOf(song, course);
}

// The running live. An interrupted one can be resumed for a day; the result of a finished one is accepted at any time.
PendingSong Pending(const Session& session) {
    // Works on a copy, so is_expired is set just for the reply and isn't stored.
    PendingSong live = session.You().pending_song;
    const auto start = DateTime::Parse(live.start_date);
    // A song id of 0 means that no live is running. A start date that can't be read doesn't count
    // as expired. A live begun on Monday at 10:00 expires on Tuesday after 10:00.
    live.is_expired = live.mst_song_id != 0 && start && *start + TimeSpan::Of(1, 0) < session.now;
    return live;
}

// The order of the cases matters: tours and event songs have price rules of their own and must be
// sorted out before the normal price in stamina or tickets.
Payment PriceOfLive(Session& session, const StartSongArgs& args, const CourseStatus& course) {
    if (args.is_event_tour) {
        if (args.live_ticket > 0) throw CallError{Error::EventTourCannotUseLiveTicket};
        return PriceOfTour(session, {.mst_song_id = args.mst_song_id}, args.tour_count);
    }
    if (IsEventSong(session, args.mst_song_id)) return PriceOfEventSong(session, course.cost, args.macaroon_count);
    if (args.live_ticket <= 0) return {.price = course.cost, .stamina = course.cost};
    if (args.live_ticket < course.cost) throw CallError{Error::LiveTicketNotEnough};
    // Tickets can pay for several lives at once: at a cost of 20, 60 tickets make it count three
    // times. No stamina is taken. The lower limit of 1 prevents a division by zero for a course
    // without cost.
    return {.price = course.cost, .times = args.live_ticket / std::max(course.cost, 1), .live_ticket = args.live_ticket};
}

StartSongReply StartSong(Session& session, const StartSongArgs& args) {
    Player& player = session.You();
    // The unit is checked before the payment, so that an unknown number costs nothing. The result
    // isn't needed here.
    UnitOf(player, args.unit_num);
    SongStatus& song = SongOf(player, args.mst_song_id);
    // A tour opens its courses itself, so there the player needn't have released the course.
    const CourseStatus& course = args.is_event_tour ? CourseOf(song, args.course) : OpenCourseOf(song, args.course);
    // A hidden event song can be played only as part of a tour.
    if (song.song_type == SongType::Event && !song.is_visible && !args.is_event_tour) throw CallError{Error::LiveNotPlayable};
    Pay(session, player.live_payment, PriceOfLive(session, args, course));
    PendingSong& pending = player.pending_song;
    // Assigning the whole object also resets what an earlier live or rehearsal has left behind,
    // above all is_rehearsal, which TakePending compares.
    pending = {args.unit_num, args.mst_song_id, args.mode, args.course, args.guest_user_id, {}, Time(session.now), true};
    pending.guest_idol_type = args.guest_idol_type;
    if (!args.guest_user_id.empty()) pending.user_summary = OtherProducer(session, args.guest_user_id);
    // The list must not be empty, since its last entry is also sent as a field of its own.
    const std::vector<int> thresholds = ScoreThresholds(course);
    return {args.mst_song_id, args.mode, int(args.course), pending.start_date, args.guest_user_id, args.unit_num, thresholds.back(), thresholds};
}

// Ends the running live. Returns it, and what was paid for it.
std::pair<PendingSong, Payment> TakePending(const Session& session, bool isRehearsal) {
    Player& player = session.You();
    // The flag keeps the two kinds apart: a rehearsal can't be finished as a live, which would
    // bring rewards, nor a live as a rehearsal.
    if (player.pending_song.mst_song_id == 0 || player.pending_song.is_rehearsal != isRehearsal) throw CallError{Error::LiveAlreadyFinished};
    // Both are emptied while they are read, so a second call for the same live ends in the error
    // above.
    return {std::exchange(player.pending_song, {}), std::exchange(player.live_payment, {})};
}

// Updates the song's records with the result of the live. Returns the new mastery rewards.
LiveResultReward NoteScore(Session& session, const PendingSong& live, const FinishSongArgs& args, bool& isNewRecord) {
    Player& player = session.You();
    SongStatus& song = SongOf(player, live.mst_song_id);
    CourseStatus& course = CourseOf(song, live.course);
    // Has to be compared before the best score is raised in the next line. An equal score is no
    // new record.
    isNewRecord = args.score > course.score;
    course.score = std::max(course.score, args.score);
    course.combo = std::max(course.combo, args.combo);
    ++course.clear;
    // Called when score, combo and number of clears are already up to date, since the course is
    // handed over with them.
    const LiveResultReward reward = RaiseRanks(session.world, player, song, course, session.now);
    // Set once and kept; later clears don't change it.
    if (song.first_cleared_date.empty()) song.first_cleared_date = Time(session.now);
    song.is_played = song.is_cleared = true;
    ReleaseCourses(song, live.course);
    UpdateLivePoints(player);
    return reward;
}

void RewardUnit(Session& session, const UnitStatus& unit, int fans, const Gain& gain, FinishSongReply& reply) {
    Player& player = session.You();
    reply.unit = unit;
    // Fans, affection and awakening gauge are raised for one member after the other. The reply
    // gets the numbers before and after each step.
    for (const UnitIdolStatus& member : unit.idol_list) {
        const auto card = std::ranges::find(player.card_list, member.card_id, &CardStatus::card_id);
        // A place whose card isn't found is skipped and earns nothing.
        if (card == player.card_list.end()) continue;
        const auto idol = std::ranges::find(player.idol_list, card->mst_idol_id, &IdolStatus::mst_idol_id);
        // The centre is the first member whose card was found, as no result has been stored until
        // then. An empty first place passes the role on to the next member.
        const bool isCentre = reply.result_idol_list.empty();
        ResultIdol result{.mst_idol_id = card->mst_idol_id,
                          .before_awake_gauge = card->awakening_gauge,
                          .max_awake_gauge = card->awakening_gauge_max,
                          .before_fan = idol->fan,
                          .before_affection = idol->affection};
        // The centre earns double: if fans is 100, she gets 200 and the others get 100 each.
        const int share = isCentre ? 2 : 1;
        // The gauge stops at its maximum. What goes beyond is lost and isn't counted in
        // awake_gauge_total either.
        card->awakening_gauge = std::min(card->awakening_gauge + gain.stamina * share, card->awakening_gauge_max);
        idol->fan += fans * share;
        idol->affection += gain.portions * share;
        result.after_awake_gauge = card->awakening_gauge;
        result.after_fan = idol->fan;
        result.after_affection = idol->affection;
        result.mst_memorial_id = ReleaseMemorial(player, *idol, session.now);
        reply.awake_gauge_total += result.after_awake_gauge - result.before_awake_gauge;
        reply.result_idol_list.push_back(result);
        reply.card_list.push_back(*card);
        reply.updated_idol_list.push_back(*idol);
    }
    for (ResultIdol& result : reply.result_idol_list) {  // two cards of one idol end with the same numbers
        const IdolStatus& idol = *std::ranges::find(player.idol_list, result.mst_idol_id, &IdolStatus::mst_idol_id);
        // Moves both numbers up by what the idol won later, so each card keeps its own gain.
        // Example: 1000 fans, the centre wins 200 and a second card of the same idol 100. The
        // results 1000 to 1200 and 1200 to 1300 become 1100 to 1300 and 1200 to 1300.
        result.before_fan += idol.fan - std::exchange(result.after_fan, idol.fan);
        result.before_affection += idol.affection - std::exchange(result.after_affection, idol.affection);
    }
}

// The song of the day counts for the day on which the live began, unless the next day's missions have begun since.
void CountClear(const Session& session, const PendingSong& live, DateTime begin, bool isFullCombo) {
    Player& player = session.You();
    auto& counters = player.progress.counters;
    const ChallengeSongStatus& song = player.self.challenge_song;
    // The date of the song of the day must still be the day on which the live began. If the song
    // has been renewed since, the clear doesn't count for it.
    if (live.mst_song_id == song.daily_challenge_mst_song_id && song.update_date == Time(Calendar{begin}.Today())) {
        ++counters["song of the day"];
        // The missions are updated as of the beginning of the live. The copy has its own time, so
        // the caller's session keeps the present one.
        Session atBegin = session;
        atBegin.now = begin;
        UpdateMissions(atBegin);
    }
    // Full combos are counted per course, under a key such as "full/3".
    if (isFullCombo) ++counters[Format("full/{0}", int(live.course))];
}

FinishSongReply FinishSong(Session& session, const FinishSongArgs& args) {
    Player& player = session.You();
    // Comes first, because it raises the error for a live that has already been finished, before
    // anything is rewarded.
    const auto [live, paid] = TakePending(session, false);
    const Gain gain = GainOf(paid.price, paid.times);
    const bool isTicket = paid.live_ticket > 0;
    // These are the numbers from before the live. They must be read now, since NoteScore and the
    // rewards below change them.
    const int points = player.self.lp, songPoints = SongOf(player, live.mst_song_id).lp, money = player.self.money;

    FinishSongReply reply;
    reply.is_ticket = isTicket;
    CountClear(session, live, paid.Date(session.now), args.is_full_combo);
    reply.live_result_reward = NoteScore(session, live, args, reply.is_new_record);
    const DayBonus bonus = BonusOf(session, paid, SongOf(player, live.mst_song_id).idol_type);
    // This is the share of a single member. RewardUnit doubles it for the centre, and the player
    // gets it times SharesOfFans.
    const int fans = FansWon(gain.stamina, args.score_rank) * bonus.fans;
    RewardUnit(session, UnitOf(player, live.unit_num), fans, gain, reply);
    std::vector<int> idols;
    // The drops depend on the idols that RewardUnit has found, so it must have run before.
    for (const ResultIdol& idol : reply.result_idol_list) idols.push_back(idol.mst_idol_id);
    // Good scores bring more.
    if (!isTicket) reply.live_result_drop_reward = Drop(session, idols, 2 + (args.score_rank > 0) + (args.score_rank > 3), gain.stamina);
    // Unlike the normal drops, those of an event come for lives paid with tickets, too.
    DropForEvent(session, paid, bonus, gain, reply.live_result_drop_reward);
    // Tickets bring fans, but neither experience nor money.
    reply.result_user = Earn(session, isTicket ? 0 : gain.exp, isTicket ? 0 : gain.money * bonus.money, fans * SharesOfFans);
    reply.result_user.before_money = money;  // before the drops, which may bring money, too
    reply.result_user.before_live_point = points;
    reply.result_user.after_live_point = player.self.lp;
    reply.result_user.before_song_live_point = songPoints;
    reply.result_user.after_song_live_point = SongOf(player, live.mst_song_id).lp;
    reply.result_gasha_medal = RewardMedal(session, gain.stamina * bonus.medals);
    // A live counts either for the tour or for the running event, not for both.
    if (paid.is_tour) {
        CountForTour(session, {.mst_song_id = live.mst_song_id}, paid, args.score_rank, args.score).Tell(reply);
        reply.is_event_tour = true;
    } else {
        CountForEvent(session, live.mst_song_id, paid, args, reply);
    }
    const ResultUser& user = reply.result_user;
    // A new level refills the stamina, and what was left turns into tickets.
    const int newTickets = user.level_up ? user.before_vitality : 0;
    // Calculated from the number before, as the stored one may already have been cut. With 95
    // tickets, a limit of 100 and 10 stamina left, 105 are beyond the limit.
    reply.over_capacity_info = {player.self.money == player.self.max_money, user.before_live_ticket + newTickets > player.self.max_live_ticket};
    if ((reply.release_mst_main_story_id = ReleaseMainStory(player, session.now))) reply.mst_room_id = FirstRoom;

    // Copied late, so that it holds the new records, ranks and courses.
    reply.song = SongOf(player, live.mst_song_id);
    // The two enumerations start differently: rank 1 becomes 0 here and 1 in the next line, rank 5
    // becomes 4 and 5. The clamps also catch ranks outside of this range, such as 0.
    reply.live_result_rank = LiveResultRank(std::clamp(args.score_rank - 1, 0, 4));
    reply.live_play_rank = LivePlayRank(std::clamp(args.score_rank, 1, 5));
    const CourseRewardStatus& mastery = reply.live_result_reward.course_reward;
    // The rank is the number of thresholds reached: with 10, 50 and 100, a combo of 60 gives 2.
    reply.combo_rank = int(std::ranges::count_if(mastery.combo_reward_item_list, [&](auto& reward) { return args.combo >= reward.threshold; }));
    reply.count_list = args.count_list;
    reply.is_full_combo = args.is_full_combo;
    reply.guest = live.user_summary;
    reply.guest_idol_type = live.guest_idol_type;
    AddNews(player, reply.live_result_drop_reward, reply.card_list, reply.updated_idol_list);
    reply.updated_item_list = ListItems(session);
    return reply;
}

StartRehearsalReply StartRehearsal(Session& session, const StartRehearsalArgs& args) {
    Player& player = session.You();
    UnitOf(player, args.unit_num);
    SongStatus& song = SongOf(player, args.mst_song_id);
    // A tour's song has all courses open.
    if (args.course != LiveCourse::None && !IsTourSong(session, args.mst_song_id)) OpenCourseOf(song, args.course);
    // No course means that the player just watches the video, which is free.
    const bool isVideo = args.course == LiveCourse::None;
    Pay(session, player.live_payment, {.money = isVideo ? 0 : session.world.game_setting.rehearsal_cost});
    // The last value marks this as a rehearsal, so FinishRehearsal accepts it and FinishSong
    // doesn't.
    player.pending_song = {args.unit_num, args.mst_song_id, args.mode, args.course, "", {}, Time(session.now), true, false, true};
    return {args.mst_song_id, args.mode, int(args.course), player.pending_song.start_date, "", args.unit_num};
}

FinishRehearsalReply FinishRehearsal(Session& session, const FinishRehearsalArgs&) {
    Player& player = session.You();
    // TakePending also removes the payment, which isn't needed any more: a finished rehearsal
    // changes no scores and brings no rewards.
    SongStatus& song = SongOf(player, TakePending(session, true).first.mst_song_id);
    song.is_played = true;
    return {song, IsTourSong(session, song.mst_song_id)};
}

// Takes the payment for going on after losing all life. retry_count numbers these payments; a number that is sent again costs nothing.
ContinueSongReply ContinueSong(Session& session, const ContinueSongArgs& args) {
    if (session.You().pending_song.mst_song_id == 0) throw CallError{Error::LiveAlreadyFinished};
    Payment& paid = session.You().live_payment;
    // The client may repeat a call whose reply got lost. After number 1 has been paid, 1 is
    // answered for free, and 2 costs again.
    if (args.retry_count <= paid.continue_count) return {args.retry_count};
    const auto& prices = session.world.game_setting.continue_jewel;
    const int price = prices.empty() ? 0 : prices[0].amount;
    // The jewels are taken before the number is noted. If this raises an error, the same number
    // can be tried again and will be charged then.
    TakeJewels(session.You(), price);
    // The jewels are added to the live's payment, which Break hands to GiveBack. Two payments of
    // 50 make 100.
    paid.jewel += price;
    paid.continue_count = args.retry_count;
    return {args.retry_count};
}

template <class Reply, class Args>
Reply Break(Session& session, const Args& args) {
    Player& player = session.You();
    Reply reply;
    // Has to be read before both objects are emptied at the end.
    reply.is_event_tour = player.live_payment.is_tour || IsTourSong(session, player.pending_song.mst_song_id);
    // A live broken off at 0 seconds hasn't really begun, so the payment is returned. Later it is
    // kept, and the song counts as played.
    if (args.seconds == 0) GiveBack(session, player.live_payment);
    else if (player.pending_song.mst_song_id) SongOf(player, player.pending_song.mst_song_id).is_played = true;
    player.pending_song = {};
    player.live_payment = {};
    return reply;
}

}  // namespace

// GetPendingData belongs to the user service, but is answered here because it reports the live
// that StartSong or StartRehearsal has stored. Both ways of breaking off share the template Break
// and differ just in their types.
void AddLiveCalls(Calls& calls) {
    calls.On(UserService::GetPendingData, [](Session& session, const GetPendingDataArgs&) { return GetPendingDataReply{Pending(session)}; });
    calls.On(LiveService::StartSong, StartSong);
    calls.On(LiveService::FinishSong, FinishSong);
    calls.On(LiveService::ContinueSong, ContinueSong);
    calls.On(LiveService::BreakSong, Break<BreakSongReply, BreakSongArgs>);
    calls.On(LiveService::StartRehearsal, StartRehearsal);
    calls.On(LiveService::FinishRehearsal, FinishRehearsal);
    calls.On(LiveService::BreakRehearsal, Break<BreakRehearsalReply, BreakRehearsalArgs>);
}

}  // namespace StandIn
