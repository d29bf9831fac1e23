// Stories, and the contacts of the home that lead to them.
#include <algorithm>
#include <set>

#include "engine/core/Format.h"
#include "standin/EventRules.h"
#include "standin/LiveRules.h"

namespace StandIn {
namespace {

using namespace Method;

// What is written, in the state that the player has reached.
template <class T, class Key>
void Update(std::vector<T>& own, const std::vector<T>& written, Key keyOf, std::type_identity_t<std::function<bool(const T&)>> isOpen, DateTime now) {
    std::vector<T> stories = written;
    for (T& story : stories) {
        const auto before = std::ranges::find(own, std::invoke(keyOf, story), keyOf);
        const bool wasReleased = before != own.end() && before->is_released;
        story.is_read = before != own.end() && before->is_read;
        story.is_released = wasReleased || story.is_released || isOpen(story);
        if (!story.is_released) continue;
        if constexpr (requires { story.released_date; }) story.released_date = wasReleased ? before->released_date : Time(now);
    }
    own = std::move(stories);
}

// Its rewards come with the first reading.
template <class T>
std::vector<RewardItemStatus> Read(Session& session, T& story) {
    if (std::exchange(story.is_read, true)) return {};
    for (const RewardItemStatus& reward : story.reward_item_list)
        if (reward.mst_item_id) Give(session.world, session.You(), reward.mst_item_id, reward.amount);
    return story.reward_item_list;
}
template <class T, class Key>
std::vector<RewardItemStatus> Read(Session& session, std::vector<T>& stories, Key T::*key, int id, int error = Error::Story) {
    const auto story = std::ranges::find(stories, id, key);
    if (story == stories.end() || !story->is_released) throw CallError{error};
    return Read(session, *story);
}

std::pair<int, Chapter> ChapterOf(const MainStoryStatus& story) { return {story.mst_main_story_id, story.chapter}; }

// Each chapter releases the next one, and the last one perhaps the next story; the song of the live comes with it.
FinishMainStoryReply FinishMainStory(Session& session, const FinishMainStoryArgs& args) {
    Player& player = session.You();
    auto& stories = player.main_story_list;
    const auto story = std::ranges::find(stories, std::pair(args.mst_main_story_id, args.chapter), ChapterOf);
    if (story == stories.end() || !story->is_released) throw CallError{Error::Story};
    FinishMainStoryReply reply;
    const bool isFirst = !story->is_read;
    reply.reward_item_status_list = Read(session, *story);
    if (isFirst && story->chapter == Chapter::Live && story->reward_song_id && !std::ranges::count(player.song_list, story->reward_song_id, &SongStatus::mst_song_id)) {
        reply.reward_mst_song_id = story->reward_song_id;
        reply.song = GiveSong(session.world, player, story->reward_song_id);
    }
    const auto next = std::ranges::find(stories, std::pair(args.mst_main_story_id, Chapter(int(args.chapter) + 1)), ChapterOf);
    if (next == stories.end() && ReleaseMainStory(player, session.now)) {
        reply.is_release_next = true;
        reply.next_mst_main_story_id = args.mst_main_story_id + 1;
        reply.next_chapter = int(Chapter::Prologue);
    }
    if (next == stories.end() || std::exchange(next->is_released, true)) return reply;
    next->released_date = Time(session.now);
    reply.is_release_next = true;
    reply.next_mst_main_story_id = next->mst_main_story_id;
    reply.next_chapter = int(next->chapter);
    return reply;
}

// ---- talks at home: each room has one a day ----

FinishedTalks& TalksOfToday(Session& session) {
    FinishedTalks& talks = session.You().finished_talks;
    const std::string today = Time(Calendar{session.now}.Today());
    if (talks.day != today) talks = {today, {}};
    return talks;
}

constexpr int DressingRoom = 5, Garden = 6;

// An idol has a story to tell, at the place where the room's talk of the day would be. That one waits.
void Offer(std::vector<LumethRoomStatus>& rooms, int mst_room_id, BalloonStatus balloon, int mst_idol_id) {
    auto room = std::ranges::find(rooms, mst_room_id, &LumethRoomStatus::mst_room_id);
    if (room == rooms.end()) room = rooms.insert(room, {.mst_room_id = mst_room_id});
    balloon.room_idol_list = {room->balloon.room_idol_list.empty() ? RoomIdolStatus{0, "null", "null"} : room->balloon.room_idol_list.front()};
    balloon.room_idol_list[0].mst_idol_id = mst_idol_id;
    balloon.room_idol_list[0].reaction_id = "null";
    room->balloon = std::move(balloon);
}

// The first chapter that the player hasn't read.
void OfferStory(const Player& player, std::vector<LumethRoomStatus>& rooms) {
    const auto next = std::ranges::find_if(player.main_story_list, [](const MainStoryStatus& story) { return story.is_released && !story.is_read; });
    if (next == player.main_story_list.end() || next->mst_idol_id_list.empty()) return;
    const bool isBlog = next->chapter == Chapter::Blog;
    BalloonStatus balloon;
    balloon.lumeth_contact_category_type = isBlog ? LumethContactCategoryType::Blog : LumethContactCategoryType::MainStory;
    balloon.resource_id = Format(isBlog ? "main_blst_{0:D3}" : "main_intro_{0:D3}", next->mst_main_story_id);
    (isBlog ? balloon.mst_lumeth_blog_id : balloon.mst_lumeth_main_story_id) = next->mst_main_story_id;
    Offer(rooms, Lounge, std::move(balloon), next->mst_idol_id_list.front());
}

// What an idol wrote about a costume that came with her card.
void OfferCostumeBlog(const Player& player, std::vector<LumethRoomStatus>& rooms) {
    const auto blog = std::ranges::find_if(player.costume_adv_list, [](const CostumeAdvStatus& story) { return story.is_released && !story.is_read; });
    if (blog == player.costume_adv_list.end()) return;
    const auto card = std::ranges::find(player.card_list, blog->mst_card_id, &CardStatus::mst_card_id);
    if (card == player.card_list.end()) return;
    BalloonStatus balloon;
    balloon.lumeth_contact_category_type = LumethContactCategoryType::CostumeBlog;
    balloon.resource_id = "card_blst_" + card->resource_id;
    balloon.mst_lumeth_costume_blog_id = blog->mst_lumeth_costume_blog_id;
    Offer(rooms, DressingRoom, std::move(balloon), blog->mst_idol_id);
}

// How the event that can be played begins, told by one of its idols who isn't busy with the other story.
void OfferOpening(const Session& session, std::vector<LumethRoomStatus>& rooms) {
    const EventMaster* master = EventNow(session);
    if (!master) return;
    for (const EventStoryStatus& story : session.You().event_story_list) {
        if (story.mst_event_id != master->event.mst_event_id || story.number != 0 || story.is_read || story.mst_idol_id_list.empty()) continue;
        BalloonStatus balloon;
        balloon.lumeth_contact_category_type = LumethContactCategoryType::EventStory;
        balloon.resource_id = Format("event_{0:D4}_story_intro", story.mst_event_id);
        balloon.mst_event_id = story.mst_event_id;
        balloon.mst_event_story_id = balloon.mst_lumeth_event_story_id = story.mst_event_story_id;
        const auto isFree = [&](int idol) {
            return std::ranges::none_of(rooms, [=](const LumethRoomStatus& room) { return std::ranges::count(room.balloon.room_idol_list, idol, &RoomIdolStatus::mst_idol_id); });
        };
        const auto teller = std::ranges::find_if(story.mst_idol_id_list, isFree);
        if (teller != story.mst_idol_id_list.end()) Offer(rooms, Garden, std::move(balloon), *teller);
    }
}

LumethStatus Rooms(Session& session) {
    const Player& player = session.You();
    const FinishedTalks& talks = TalksOfToday(session);
    LumethStatus status{session.world.room_list, {}};
    for (LumethRoomStatus& room : status.room_list)
        if (std::ranges::count(talks.contact_list, room.balloon.mst_lumeth_contact_id)) room.balloon = {};
    OfferStory(player, status.room_list);
    OfferCostumeBlog(player, status.room_list);
    OfferOpening(session, status.room_list);

    // Nobody is in two rooms.
    std::set<int> placed;
    for (const LumethRoomStatus& room : status.room_list)
        for (const RoomIdolStatus& idol : room.balloon.room_idol_list) placed.insert(idol.mst_idol_id);
    size_t turn = size_t(Calendar{session.now}.DayNumber()) * 7;
    for (LumethRoomStatus& room : status.room_list)
        for (RoomIdolStatus& idol : room.balloon.room_idol_list) {
            turn += 11;
            for (size_t i = 0; i < player.idol_list.size() && idol.mst_idol_id == 0; ++i)
                if (const int id = player.idol_list[(turn + i) % player.idol_list.size()].mst_idol_id; placed.insert(id).second) idol.mst_idol_id = id;
        }
    return status;
}

FinishContactReply FinishContact(Session& session, const FinishContactArgs& args) {
    constexpr int Gain = 10, Full = 100, Liking = 3;
    Player& player = session.You();
    FinishContactReply reply;
    reply.before_produce_gauge = reply.after_produce_gauge = player.self.produce_gauge;
    const LumethStatus before = Rooms(session);
    const auto talk = std::ranges::find_if(before.room_list, [&](const LumethRoomStatus& room) {
        return args.mst_lumeth_contact_id != 0 && room.balloon.mst_lumeth_contact_id == args.mst_lumeth_contact_id;
    });
    if (talk != before.room_list.end()) {
        TalksOfToday(session).contact_list.push_back(args.mst_lumeth_contact_id);
        for (const RoomIdolStatus& who : talk->balloon.room_idol_list) {
            const auto idol = std::ranges::find(player.idol_list, who.mst_idol_id, &IdolStatus::mst_idol_id);
            if (idol == player.idol_list.end()) continue;
            ResultIdol& result = reply.result_idol_list.emplace_back();
            result.mst_idol_id = idol->mst_idol_id;
            result.before_fan = result.after_fan = idol->fan;
            result.before_affection = idol->affection;
            idol->affection += Liking;
            result.after_affection = idol->affection;
            result.mst_memorial_id = ReleaseMemorial(player, *idol, session.now);
        }
        reply.contact_drop_reward = Drop(session);
        player.self.produce_gauge += Gain;
        if (player.self.produce_gauge >= Full) {
            player.self.produce_gauge -= Full;
            reply.produce_gauge_max_drop_reward = Drop(session);
        }
        reply.after_produce_gauge = player.self.produce_gauge;
    }
    reply.lumeth = Rooms(session);
    return reply;
}

}  // namespace

int ReleaseMainStory(Player& player, DateTime now) {
    for (MainStoryStatus& story : player.main_story_list) {
        if (story.chapter != Chapter::Prologue || story.is_released) continue;
        const auto before = std::ranges::find(player.main_story_list, std::pair(story.mst_main_story_id - 1, Chapter::Live), ChapterOf);
        const auto song = std::ranges::find(player.song_list, story.release_song_id, &SongStatus::mst_song_id);
        if (before == player.main_story_list.end() || !before->is_read) return 0;
        if (player.self.level < story.release_level || song == player.song_list.end() || !song->is_cleared) return 0;
        story.is_released = true;
        story.released_date = Time(now);
        return story.mst_main_story_id;
    }
    return 0;
}

void GiveStories(const World& world, Player& player, DateTime now) {
    const auto never = [](const auto&) { return false; };
    Update(player.main_story_list, world.main_story_list, ChapterOf, never, now);
    Update(player.memorial_list, world.memorial_list, &MemorialStatus::mst_memorial_id, [&](const MemorialStatus& story) {
        const auto idol = std::ranges::find(player.idol_list, story.mst_idol_id, &IdolStatus::mst_idol_id);
        return idol != player.idol_list.end() && idol->affection >= story.release_affection;
    }, now);
    Update(player.episode_list, world.episode_list, &EpisodeStatus::mst_card_id, [&](const EpisodeStatus& story) {
        const auto card = std::ranges::find(player.card_list, story.mst_card_id, &CardStatus::mst_card_id);
        return card != player.card_list.end() && card->is_awakened;
    }, now);
    Update(player.costume_adv_list, world.costume_adv_list, &CostumeAdvStatus::mst_lumeth_costume_blog_id, [&](const CostumeAdvStatus& blog) {
        return std::ranges::count(player.card_list, blog.mst_card_id, &CardStatus::mst_card_id) > 0;
    }, now);
    Update(player.event_story_list, world.event_story_list, &EventStoryStatus::mst_event_story_id, [&](const EventStoryStatus& story) {  // for those who were there
        const bool hasPlayed = std::ranges::count(player.event_record_list, story.mst_event_id, &EventRecord::mst_event_id) > 0;
        return hasPlayed && IsEpilogue(world, story) && DateTime::Parse(story.begin_date).value_or(now) < now;
    }, now);
    Update(player.special_story_list, world.special_story_list, &SpecialStoryStatus::mst_special_story_id, never, now);
}

void AddStoryCalls(Calls& calls) {
    calls.On(StoryService::GetStoryList, +[](Session& session, const GetStoryListArgs&) {
        const Player& player = session.You();
        return GetStoryListReply{player.main_story_list, player.memorial_list, player.episode_list, player.costume_adv_list};
    });
    calls.On(StoryService::GetSpecialStoryList, +[](Session& session, const GetSpecialStoryListArgs&) {
        return GetSpecialStoryListReply{session.You().special_story_list};
    });
    calls.On(StoryService::GetSpecialList, +[](Session& session, const GetSpecialListArgs&) {
        GetSpecialListReply reply;
        for (const SpecialStoryStatus& story : session.You().special_story_list)
            if (!std::ranges::count(reply.special_list, story.mst_special_id, &SpecialStatus::mst_special_id))
                reply.special_list.push_back({story.mst_special_id, story.begin_date, story.end_date});
        return reply;
    });
    calls.On(EventService::GetEventStoryList, +[](Session& session, const GetEventStoryListArgs&) {
        return GetEventStoryListReply{session.You().event_story_list};
    });
    calls.On(StoryService::GetTopicsList, +[](Session& session, const GetTopicsListArgs&) {
        return GetTopicsListReply{Time(session.now), session.world.topics_status_list};
    });
    calls.On(StoryService::FinishMainStory, FinishMainStory);
    calls.On(StoryService::FinishMemorial, +[](Session& session, const FinishMemorialArgs& args) {
        return FinishMemorialReply{Read(session, session.You().memorial_list, &MemorialStatus::mst_memorial_id, args.mst_memorial_id), {}};
    });
    calls.On(StoryService::FinishEpisode, +[](Session& session, const FinishEpisodeArgs& args) {
        return FinishEpisodeReply{Read(session, session.You().episode_list, &EpisodeStatus::mst_card_id, args.mst_card_id)};
    });
    calls.On(StoryService::FinishCostumeAdv, +[](Session& session, const FinishCostumeAdvArgs& args) {
        return FinishCostumeAdvReply{Read(session, session.You().costume_adv_list, &CostumeAdvStatus::mst_lumeth_costume_blog_id,
                                          args.mst_lumeth_costume_blog_id)};
    });
    calls.On(StoryService::FinishSpecialStory, +[](Session& session, const FinishSpecialStoryArgs& args) {
        return FinishSpecialStoryReply{Read(session, session.You().special_story_list, &SpecialStoryStatus::mst_special_story_id,
                                            args.mst_special_story_id, Error::StorySpecialNotAvailable)};
    });
    calls.On(EventService::FinishEventStory, +[](Session& session, const FinishEventStoryArgs& args) {
        FinishEventStoryReply reply{Read(session, session.You().event_story_list, &EventStoryStatus::mst_event_story_id, args.mst_event_story_id)};
        reply.mst_event_id = std::ranges::find(session.You().event_story_list, args.mst_event_story_id, &EventStoryStatus::mst_event_story_id)->mst_event_id;
        return reply;
    });
    calls.On(LumethService::GetLumeth, +[](Session& session, const GetLumethArgs&) { return GetLumethReply{Rooms(session)}; });
    calls.On(LumethService::FinishContact, FinishContact);
}

}  // namespace StandIn
