#include "standin/EventRules.h"

#include <algorithm>
#include <cmath>

namespace StandIn {

namespace {

bool IsWithin(DateTime now, const std::string& begin, const std::string& end) {
    return DateTime::Parse(begin).value_or(now) <= now && now <= DateTime::Parse(end).value_or(now);
}

void SendReward(Session& session, const EventRewardItemStatus& reward) {
    PresentStatus present{.comment = "A reward of the event.", .amount = std::max(reward.amount, 1)};
    present.present_type = reward.mst_card_id ? PresentType::Card : PresentType::Item;
    present.item.mst_item_id = reward.mst_item_id;
    present.card.mst_card_id = reward.mst_card_id;
    SendPresent(session.world, session.You(), std::move(present), session.now);
}

int ReleaseStory(Player& player, const EventRecord& record, DateTime now) {
    for (EventStoryStatus& story : player.event_story_list) {
        if (story.mst_event_id != record.mst_event_id || story.is_released || story.release_event_point > record.point) continue;
        story.is_released = true;
        story.released_date = Time(now);
        return story.mst_event_story_id;
    }
    return 0;
}

}  // namespace

const EventMaster* EventNow(const Session& session, EventType kind) {
    for (const EventMaster& master : session.world.event_master_list)
        if (master.event.event_type == kind && IsWithin(session.now, master.event.begin_date, master.event.end_date)) return &master;
    return nullptr;
}

const EventMaster& EventOf(const Session& session, int mst_event_id) {
    for (const EventMaster& master : session.world.event_master_list)
        if (master.event.mst_event_id == mst_event_id && IsWithin(session.now, master.event.begin_date, master.event.end_date)) return master;
    throw CallError{Error::EventNotFound};
}

EventRecord& RecordOf(Player& player, int mst_event_id) {
    auto& list = player.event_record_list;
    const auto record = std::ranges::find(list, mst_event_id, &EventRecord::mst_event_id);
    return record == list.end() ? list.emplace_back(EventRecord{mst_event_id}) : *record;
}

EventGain GainPoints(Session& session, const EventMaster& master, int points) {
    Player& player = session.You();
    EventRecord& record = RecordOf(player, master.event.mst_event_id);
    EventGain gain{record.mst_event_id, master.event.event_type, {record.mst_event_id, record.point, record.point + points}, {}, 0};
    record.point += points;
    const auto& rewards = master.point_reward_list;
    while (size_t(record.received_count) < rewards.size() && rewards[size_t(record.received_count)].value <= record.point) {
        const MstEventRankingPointRewardStatus& reached = rewards[size_t(record.received_count++)];
        for (const EventRewardItemStatus& reward : reached.event_ranking_point_reward_item_list) SendReward(session, reward);
        gain.event_point_reward_list.push_back(reached);
        gain.event_point_reward_list.back().is_received = true;
    }
    gain.release_mst_event_story_id = ReleaseStory(player, record, session.now);
    return gain;
}

// ---- lives ----

bool IsEventSong(const Session& session, int mst_song_id) {
    const EventMaster* master = EventNow(session);
    return master && master->mst_song_id == mst_song_id;
}

bool IsBoosted(const EventMaster& master, DateTime now) {
    return master.event.boost_begin_date != master.event.boost_end_date && IsWithin(now, master.event.boost_begin_date, master.event.page_end_date);
}

void PayForEventSong(Session& session, int cost, int times) {
    const EventMaster& master = *EventNow(session);
    if (times < 1 || times > 4 || (times > 1 && !IsBoosted(master, session.now))) throw CallError{Error::EventInvalidMacaroonCount};
    EventRecord& record = RecordOf(session.You(), master.event.mst_event_id);
    if (record.macaroon < cost * times) throw CallError{Error::EventNotEnoughMacaroon};
    record.macaroon -= cost * times;
    session.You().macaroon_count = times;
}

int EventPoints(int cost, int score_rank) { return cost * (30 + 4 * std::clamp(score_rank, 0, 5)) / 10; }

void CountForEvent(Session& session, int mst_song_id, int cost, const FinishSongArgs& args, FinishSongReply& reply) {
    Player& player = session.You();
    const int paid = std::exchange(player.macaroon_count, 0);
    const EventMaster* master = EventNow(session);
    if (!master) return;
    EventRecord& record = RecordOf(player, master->event.mst_event_id);
    const bool isOwnSong = master->mst_song_id == mst_song_id;
    const int points = EventPoints(cost, args.score_rank) * (isOwnSong ? std::max(paid, 1) : 1);
    GainPoints(session, *master, points).Tell(reply);
    reply.result_macaroon = {reply.mst_event_id, record.macaroon, record.macaroon + (isOwnSong ? 0 : points)};
    record.macaroon = reply.result_macaroon.after_macaroon;
    if (isOwnSong) record.high_score = std::max(record.high_score, args.score);
}

// ---- ranking ----

// A few are far ahead, and most lie close together.
double RivalScore(const EventMaster& master, RankingType type, int place) {
    if (type == RankingType::Score) return std::floor(master.best_score * std::pow(double(place), -0.16)) - place;
    return std::floor(master.best_point * std::pow(double(place), -0.62)) - place % 7;
}

Ranked RankOf(const EventMaster& master, const EventRecord& record, RankingType type) {
    const int score = type == RankingType::Score ? record.high_score : record.point;
    if (score <= 0) return {0, 0};
    int better = 0;
    while (better < master.rival_count && RivalScore(master, type, better + 1) > score) ++better;
    return {better + 1, double(score)};
}

}  // namespace StandIn
