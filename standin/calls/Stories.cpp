// Stories, the contacts of the home that lead to them, and the map.
#include <algorithm>

#include "standin/LiveRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Marks a story as read. Its rewards come with the first reading.
template <class T, class Key>
std::vector<RewardItemStatus> Read(Session& session, std::vector<T>& stories, Key T::*key, int id) {
    const auto story = std::ranges::find(stories, id, key);
    if (story == stories.end()) throw CallError{Error::Story};
    if (std::exchange(story->is_read, true)) return {};
    for (const RewardItemStatus& reward : story->reward_item_list)
        if (reward.mst_item_id) Give(session.world, session.You(), reward.mst_item_id, reward.amount);
    return story->reward_item_list;
}

// A main story is told in chapters; the last one releases the next story.
FinishMainStoryReply FinishMainStory(Session& session, const FinishMainStoryArgs& args) {
    Player& player = session.You();
    FinishMainStoryReply reply;
    const auto story = std::ranges::find(player.main_story_list, args.mst_main_story_id, &MainStoryStatus::mst_main_story_id);
    if (story == player.main_story_list.end()) throw CallError{Error::Story};
    if (args.chapter < Chapter::Blog) {
        story->chapter = Chapter(int(args.chapter) + 1);
        reply.is_release_next = true;
        reply.next_mst_main_story_id = args.mst_main_story_id;
        reply.next_chapter = int(story->chapter);
        return reply;
    }
    reply.reward_item_status_list = Read(session, player.main_story_list, &MainStoryStatus::mst_main_story_id, args.mst_main_story_id);
    if (const auto next = std::next(story); next != player.main_story_list.end() && !next->is_released) {
        next->is_released = true;
        next->released_date = Time(session.now);
        reply.is_release_next = true;
        reply.next_mst_main_story_id = next->mst_main_story_id;
        reply.next_chapter = int(Chapter::Prologue);
    }
    return reply;
}

// ---- talks at home: each room has one a day ----

FinishedTalks& TalksOfToday(Session& session) {
    FinishedTalks& talks = session.You().finished_talks;
    const std::string today = session.now.Text("yyyy-MM-dd");
    if (talks.day != today) talks = {today, {}};
    return talks;
}

LumethStatus Rooms(Session& session) {
    const Player& player = session.You();
    const FinishedTalks& talks = TalksOfToday(session);
    LumethStatus status{session.world.room_list, {}};
    size_t turn = size_t(session.now.Ticks() / TimeSpan::Day) * 7;
    for (LumethRoomStatus& room : status.room_list) {
        for (RoomIdolStatus& idol : room.balloon.room_idol_list) {
            turn += 11;
            if (idol.mst_idol_id == 0 && !player.idol_list.empty()) idol.mst_idol_id = player.idol_list[turn % player.idol_list.size()].mst_idol_id;
        }
        if (std::ranges::count(talks.contact_list, room.balloon.mst_lumeth_contact_id)) room.balloon = {};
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

void AddStoryCalls(Calls& calls) {
    calls.On(StoryService::GetStoryList, +[](Session& session, const GetStoryListArgs&) {
        const Player& player = session.You();
        return GetStoryListReply{player.main_story_list, player.memorial_list, player.episode_list, player.costume_adv_list};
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
    calls.On(LumethService::GetLumeth, +[](Session& session, const GetLumethArgs&) { return GetLumethReply{Rooms(session)}; });
    calls.On(LumethService::FinishContact, FinishContact);
    calls.On(OfferService::GetMapLevel, +[](Session& session, const GetMapLevelArgs&) { return session.You().map_level; });
}

}  // namespace StandIn
