// Stories, the contacts of the home that lead to them, and the map.
#include <algorithm>

#include "standin/Goods.h"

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

FinishContactReply FinishContact(Session& session, const FinishContactArgs&) {
    Player& player = session.You();
    constexpr int Gain = 10, Full = 100;
    FinishContactReply reply;
    reply.lumeth.room_list = session.world.room_list;
    reply.before_produce_gauge = player.self.produce_gauge;
    player.self.produce_gauge = (player.self.produce_gauge + Gain) % Full;
    reply.after_produce_gauge = player.self.produce_gauge;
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
    calls.On(LumethService::GetLumeth, +[](Session& session, const GetLumethArgs&) { return GetLumethReply{{session.world.room_list, {}}}; });
    calls.On(LumethService::FinishContact, FinishContact);
    calls.On(OfferService::GetMapLevel, +[](Session& session, const GetMapLevelArgs&) { return session.You().map_level; });
}

}  // namespace StandIn
