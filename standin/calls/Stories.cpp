// Stories: which of them are open, and what reading them brings.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/LiveRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Replaces the player's stories by the game's current ones, and keeps her progress.
template <class T, class Key>
void Update(std::vector<T>& own, const std::vector<T>& written, Key keyOf, std::type_identity_t<std::function<bool(const T&)>> isOpen, DateTime now) {
    // The new list is built aside, and the old one stays intact until the move at the end.
    // Predicates may therefore still look into the player's old list, as the one for event stories
    // does. Stories that are no longer in the written list are dropped.
    std::vector<T> stories = written;
    for (T& story : stories) {
        // The key may be a member pointer or a function such as ChapterOf; std::invoke and the
        // projection accept both.
        const auto before = std::ranges::find(own, std::invoke(keyOf, story), keyOf);
        const bool wasReleased = before != own.end() && before->is_released;
        story.is_read = before != own.end() && before->is_read;
        // A story once released never closes again, even if its condition no longer holds. The
        // predicate is asked only when neither the old entry nor the written one is released.
        story.is_released = wasReleased || story.is_released || isOpen(story);
        if (!story.is_released) continue;
        // Not all story types have a release date, hence the compile-time check. An earlier
        // release keeps its date, and only a new one gets the current time. Reading from the old
        // entry is valid here, because wasReleased implies that it was found.
        if constexpr (requires { story.released_date; }) story.released_date = wasReleased ? before->released_date : Time(now);
    }
    own = std::move(stories);
}

// Rewards come only with the first reading.
template <class T>
std::vector<RewardItemStatus> Read(Session& session, T& story) {
    // The exchange marks the story as read and returns the old state. The first reading thus sets
    // actionCount to 1, a repeated one to 0.
    session.actionCount = !std::exchange(story.is_read, true);
    if (!session.actionCount) return {};
    // Entries without an item id are not given to the player, but they remain in the returned
    // list.
    for (const RewardItemStatus& reward : story.reward_item_list)
        if (reward.mst_item_id) Give(session.world, session.You(), reward.mst_item_id, reward.amount);
    return story.reward_item_list;
}
template <class T, class Key>
std::vector<RewardItemStatus> Read(Session& session, std::vector<T>& stories, Key T::* key, int id, int error = Error::Story) {
    // An unknown id and a story that is still closed end in the same error, before anything is
    // changed.
    const auto story = std::ranges::find(stories, id, key);
    if (story == stories.end() || !story->is_released) throw CallError{error};
    return Read(session, *story);
}

// The beginning of a day; day 0 is the player's first one.
DateTime DayOf(const Player& player, int day, DateTime now) {
    // With a first login on 10 May at 15:00, day 2 is the beginning of 12 May. If the stored date
    // can't be parsed, the current day counts as day 0.
    return Calendar{DateTime::Parse(player.self.first_time_date).value_or(now)}.Today().AddDays(day);
}

// The chapters of a story share its id, so only id and chapter together identify an entry. Serves
// as the key for searches and for Update.
std::pair<int, Chapter> ChapterOf(const MainStoryStatus& story) { return {story.mst_main_story_id, story.chapter}; }

// Reading a chapter opens the next one of its story. The chapter "Live" also gives its song, and may open the next story.
FinishMainStoryReply FinishMainStory(Session& session, const FinishMainStoryArgs& args) {
    Player& player = session.You();
    auto& stories = player.main_story_list;
    const auto story = std::ranges::find(stories, std::pair(args.mst_main_story_id, args.chapter), ChapterOf);
    if (story == stories.end() || !story->is_released) throw CallError{Error::Story};
    FinishMainStoryReply reply;
    // Must be taken before Read, which sets is_read. Without it, each repeated reading would pay
    // the song's price back again.
    const bool isFirst = !story->is_read;
    reply.reward_item_status_list = Read(session, *story);
    if (isFirst && story->chapter == Chapter::Live && story->reward_song_id) {
        if (!std::ranges::count(player.song_list, story->reward_song_id, &SongStatus::mst_song_id)) {
            reply.reward_mst_song_id = story->reward_song_id;
            reply.song = GiveSong(session.world, player, story->reward_song_id);
            // The player has already bought the song: she gets its price back.
        } else if (const int price = PriceOf(session.world, story->reward_song_id)) {
            // The refund is both booked and added to the reply, next to the story's own rewards. A
            // price of 0 never gets here.
            Give(session.world, player, JewelItem, price);
            reply.reward_item_status_list.push_back(
                {.reward_type = RewardType::Item, .mst_item_id = JewelItem, .item_type = ItemType::Jewel, .amount = price});
        }
    }
    // Has to follow Read, because the next prologue requires this story's chapter "Live" to be
    // read. It changes entries in place, so the iterator to the story stays valid.
    ReleaseMainStory(player, session.now);
    // Relies on the order of the list: the chapters of a story follow one another, and then comes
    // the prologue of the next story.
    const auto next = std::next(story);
    if (!isFirst || next == stories.end()) return reply;
    // A prologue is never opened here, only by ReleaseMainStory with its conditions. The order of
    // the operands matters, since the exchange would open the prologue if it ran first. A chapter
    // that is already open keeps its date.
    if (next->chapter != Chapter::Prologue && !std::exchange(next->is_released, true)) next->released_date = Time(session.now);
    // Reached with a closed prologue, for instance when the player's level is too low for the next
    // story. The reply then names no next chapter.
    if (!next->is_released) return reply;
    reply.is_release_next = true;
    reply.next_mst_main_story_id = next->mst_main_story_id;
    reply.next_chapter = int(next->chapter);
    return reply;
}

}  // namespace

// Counts stories by their read flag, so repeated readings add nothing. A new kind of story with
// its own list must be added to the sum.
int StoriesRead(const Player& player) {
    return ReadCount(player.main_story_list) + ReadCount(player.memorial_list) + ReadCount(player.episode_list) + ReadCount(player.costume_adv_list) +
           ReadCount(player.event_story_list) + ReadCount(player.special_story_list);
}

// Opens at most one story per call, the first in the list whose prologue is closed, and returns
// its id, or 0 if none was opened. If that one fails a condition, later ones aren't tried, so
// stories can't be skipped.
int ReleaseMainStory(Player& player, DateTime now) {
    for (MainStoryStatus& story : player.main_story_list) {
        if (story.chapter != Chapter::Prologue || story.is_released) continue;
        // Story 5 needs the chapter "Live" of story 4 to be read. A story without a predecessor
        // can't be opened here and must already be released in the master data.
        const auto before = std::ranges::find(player.main_story_list, std::pair(story.mst_main_story_id - 1, Chapter::Live), ChapterOf);
        const auto song = std::ranges::find(player.song_list, story.release_song_id, &SongStatus::mst_song_id);
        if (before == player.main_story_list.end() || !before->is_read) return 0;
        // The required level itself is enough: with a release_level of 10, level 9 is refused and
        // level 10 passes. The song must be both owned and cleared.
        if (player.self.level < story.release_level || song == player.song_list.end() || !song->is_cleared) return 0;
        story.is_released = true;
        story.released_date = Time(now);
        return story.mst_main_story_id;
    }
    return 0;
}

// Brings all the player's story lists up to date. The idols, cards and levels it reads should be
// current before the call, since they decide what opens.
void GiveStories(const World& world, Player& player, DateTime now) {
    // For lists whose release is decided elsewhere: main stories by ReleaseMainStory and
    // FinishMainStory, special ones in the loop below. The generic parameter lets it serve both
    // types.
    const auto never = [](const auto&) { return false; };
    Update(player.main_story_list, world.main_story_list, ChapterOf, never, now);
    // Must come after the update, since it searches the player's own list, where newly written
    // stories have just been added.
    ReleaseMainStory(player, now);
    Update(
        player.memorial_list, world.memorial_list, &MemorialStatus::mst_memorial_id,
        [&](const MemorialStatus& story) {
            const auto idol = std::ranges::find(player.idol_list, story.mst_idol_id, &IdolStatus::mst_idol_id);
            // The threshold is inclusive: a release_affection of 5 opens the story at 5.
            return idol != player.idol_list.end() && idol->affection >= story.release_affection;
        },
        now);
    Update(
        player.episode_list, world.episode_list, &EpisodeStatus::mst_card_id,
        [&](const EpisodeStatus& story) {
            // An episode is identified by its card, and owning the card isn't enough: it must be
            // awakened.
            const auto card = std::ranges::find(player.card_list, story.mst_card_id, &CardStatus::mst_card_id);
            return card != player.card_list.end() && card->is_awakened;
        },
        now);
    Update(
        player.costume_adv_list, world.costume_adv_list, &CostumeAdvStatus::mst_lumeth_costume_blog_id,
        [&](const CostumeAdvStatus& blog) { return std::ranges::count(player.card_list, blog.mst_card_id, &CardStatus::mst_card_id) > 0; }, now);
    // Opens only the epilogue, for players who were online during the event.
    Update(
        player.event_story_list, world.event_story_list, &EventStoryStatus::mst_event_story_id,
        [&](const EventStoryStatus& story) {
            // Update still holds the old list at this point, so this asks whether any story of the
            // same event was open before the renewal.
            const bool hasPlayed = std::ranges::any_of(
                player.event_story_list, [&](const EventStoryStatus& own) { return own.mst_event_id == story.mst_event_id && own.is_released; });
            // A begin date that can't be parsed falls back to now, which is not earlier than now,
            // so the epilogue stays closed.
            return hasPlayed && IsEpilogue(world, story) && DateTime::Parse(story.begin_date).value_or(now) < now;
        },
        now);
    std::vector<SpecialStoryStatus> specials;
    for (SpecialStoryMaster story : world.special_story_list) {
        // Both must hold: the player's own day has come, and the date lies within the story's
        // period. This replaces the released flag from the master data. When the period is over
        // the flag turns false, but Update keeps the story open for players who already had it.
        story.is_released = DayOf(player, story.day, now) <= now && Calendar{now}.IsWithin(story.begin_date, story.end_date);
        specials.push_back(std::move(story));
    }
    Update(player.special_story_list, specials, &SpecialStoryStatus::mst_special_story_id, never, now);
}

void AddStoryCalls(Calls& calls) {
    calls.On(StoryService::GetStoryList, [](Session& session, const GetStoryListArgs&) {
        const Player& player = session.You();
        return GetStoryListReply{player.main_story_list, player.memorial_list, player.episode_list, player.costume_adv_list};
    });
    calls.On(StoryService::GetSpecialStoryList,
             [](Session& session, const GetSpecialStoryListArgs&) { return GetSpecialStoryListReply{session.You().special_story_list}; });
    calls.On(StoryService::GetSpecialList, [](Session& session, const GetSpecialListArgs&) {
        GetSpecialListReply reply;
        // Collapses the stories into one entry per special: ids 7, 7, 8 give two entries. The
        // dates are those of the first story with that id, and closed stories count too.
        for (const SpecialStoryStatus& story : session.You().special_story_list)
            if (!std::ranges::count(reply.special_list, story.mst_special_id, &SpecialStatus::mst_special_id))
                reply.special_list.push_back({story.mst_special_id, story.begin_date, story.end_date});
        return reply;
    });
    calls.On(EventService::GetEventStoryList,
             [](Session& session, const GetEventStoryListArgs&) { return GetEventStoryListReply{session.You().event_story_list}; });
    calls.On(StoryService::GetTopicsList, [](Session& session, const GetTopicsListArgs&) {
        GetTopicsListReply reply{Time(session.now), {}};
        // Taken by value, because the release date is written for this player and must not reach
        // the world's shared list.
        for (TopicsMaster topic : session.world.topics_status_list) {
            const DateTime release = DayOf(session.You(), topic.day, session.now);
            topic.release_date = Time(release);
            // Topics appear day by day, counted from the player's first one. A topic of day 3 is
            // left out until that day begins.
            if (release <= session.now) reply.topics_status_list.push_back(topic);
        }
        return reply;
    });
    calls.On(StoryService::FinishMainStory, FinishMainStory);
    calls.On(StoryService::FinishMemorial, [](Session& session, const FinishMemorialArgs& args) {
        return FinishMemorialReply{Read(session, session.You().memorial_list, &MemorialStatus::mst_memorial_id, args.mst_memorial_id), {}};
    });
    calls.On(StoryService::FinishEpisode, [](Session& session, const FinishEpisodeArgs& args) {
        return FinishEpisodeReply{Read(session, session.You().episode_list, &EpisodeStatus::mst_card_id, args.mst_card_id)};
    });
    calls.On(StoryService::FinishCostumeAdv, [](Session& session, const FinishCostumeAdvArgs& args) {
        return FinishCostumeAdvReply{
            Read(session, session.You().costume_adv_list, &CostumeAdvStatus::mst_lumeth_costume_blog_id, args.mst_lumeth_costume_blog_id)};
    });
    calls.On(StoryService::FinishSpecialStory, [](Session& session, const FinishSpecialStoryArgs& args) {
        // Passes its own error, which replaces the general story error for an unknown or closed
        // story.
        return FinishSpecialStoryReply{Read(session, session.You().special_story_list, &SpecialStoryStatus::mst_special_story_id,
                                            args.mst_special_story_id, Error::StorySpecialNotAvailable)};
    });
    calls.On(EventService::FinishEventStory, [](Session& session, const FinishEventStoryArgs& args) {
        // Read throws for an unknown id, so the search below always finds the story and its result
        // can be used unchecked.
        FinishEventStoryReply reply{Read(session, session.You().event_story_list, &EventStoryStatus::mst_event_story_id, args.mst_event_story_id)};
        reply.mst_event_id =
            std::ranges::find(session.You().event_story_list, args.mst_event_story_id, &EventStoryStatus::mst_event_story_id)->mst_event_id;
        return reply;
    });
}

}  // namespace StandIn
