// The idols in the home's rooms. In some rooms they tell a story; each of the others has one talk a day.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Calendar.h"
#include "standin/EventRules.h"
#include "standin/LiveRules.h"
#include "wire/NextStory.h"

namespace StandIn {
namespace {

using namespace Method;
using Category = LumethContactCategoryType;

bool IsIn(const LumethStatus& status, int idol) {
    return std::ranges::any_of(status.room_list, [&](const LumethRoomStatus& room) {
        return std::ranges::count(room.balloon.room_idol_list, idol, &RoomIdolStatus::mst_idol_id) > 0;
    });
}

// The first available idol tells the story; other idols of the story are with her.
void Offer(const World& world, LumethStatus& status, Category category, BalloonStatus story, const std::vector<int>& idols) {
    const auto stage = std::ranges::find_if(world.story_room_list, [&](const LumethRoomStatus& room) {
        return room.balloon.lumeth_contact_category_type == category && room.balloon.mst_event_id == story.mst_event_id &&
               room.balloon.mst_lumeth_main_story_id == story.mst_lumeth_main_story_id;
    });
    if (stage == world.story_room_list.end()) return;
    auto place = stage->balloon.room_idol_list.begin();
    for (const int idol : idols) {
        if (place == stage->balloon.room_idol_list.end()) break;
        if (IsIn(status, idol)) continue;
        story.room_idol_list.push_back(*place++);
        story.room_idol_list.back().mst_idol_id = idol;
    }
    if (story.room_idol_list.empty()) return;
    story.lumeth_contact_category_type = category;
    status.room_list.push_back({stage->mst_room_id, std::move(story)});
}

void OfferMainStory(const Session& session, LumethStatus& status) {
    const MainStoryStatus* next = NextMainStory(session.You().main_story_list);
    if (!next) return;
    BalloonStatus story;
    const bool isBlog = next->chapter == Chapter::Blog;
    story.resource_id = Format(isBlog ? "main_blst_{0:D3}" : "main_intro_{0:D3}", next->mst_main_story_id);
    (isBlog ? story.mst_lumeth_blog_id : story.mst_lumeth_main_story_id) = next->mst_main_story_id;
    Offer(session.world, status, isBlog ? Category::Blog : Category::MainStory, std::move(story), next->mst_idol_id_list);
}

// Offers the first story of the current event.
void OfferEventStory(const Session& session, LumethStatus& status) {
    const EventMaster* event = EventNow(session);
    const auto& stories = session.You().event_story_list;
    const auto next = std::ranges::find_if(stories, [&](const EventStoryStatus& story) {
        return event && story.mst_event_id == event->event.mst_event_id && story.number == 0 && !story.is_read;
    });
    if (next == stories.end()) return;
    BalloonStatus story;
    story.resource_id = Format("event_{0:D4}_story_intro", next->mst_event_id);
    story.mst_event_id = next->mst_event_id;
    story.mst_event_story_id = story.mst_lumeth_event_story_id = next->mst_event_story_id;
    Offer(session.world, status, Category::EventStory, std::move(story), next->mst_idol_id_list);
}

// Offers the story of a costume. The idol who tells it wears the costume. Idols who already appear in another story are passed over.
void OfferCostumeStory(const Session& session, LumethStatus& status) {
    const auto& stories = session.You().costume_adv_list;
    const auto next = std::ranges::find_if(
        stories, [&](const CostumeAdvStatus& story) { return story.is_released && !story.is_read && !IsIn(status, story.mst_idol_id); });
    if (next == stories.end()) return;
    const auto& cards = session.You().card_list;
    const auto card = std::ranges::find(cards, next->mst_card_id, &CardStatus::mst_card_id);
    if (card == cards.end()) return;
    BalloonStatus story;
    story.resource_id = "card_blst_" + card->resource_id;
    story.mst_lumeth_costume_blog_id = next->mst_lumeth_costume_blog_id;
    story.mst_costume_id = card->mst_costume_id;
    Offer(session.world, status, Category::CostumeBlog, std::move(story), {next->mst_idol_id});
}

// Chooses new idols each day. In two of three rooms, the first idol talks about a topic of her own.
void OfferTalks(Session& session, LumethStatus& status) {
    FinishedTalks& talks = session.You().finished_talks;
    if (const std::string today = Time(Calendar{session.now}.Today()); talks.day != today) talks = {today, {}, {}};
    const size_t day = size_t(Calendar{session.now}.DayNumber());
    size_t turn = day * 7;
    for (LumethRoomStatus room : session.world.room_list) {
        turn += 11;
        if (std::ranges::count(status.room_list, room.mst_room_id, &LumethRoomStatus::mst_room_id)) continue;  // a story is told there
        auto& idols = status.room_list.emplace_back(LumethRoomStatus{room.mst_room_id, {}}).balloon.room_idol_list;
        for (RoomIdolStatus& who : room.balloon.room_idol_list) {
            std::vector<int> free;
            for (const IdolStatus& idol : session.You().idol_list)
                if (!IsIn(status, idol.mst_idol_id)) free.push_back(idol.mst_idol_id);
            if (who.mst_idol_id == 0 && !free.empty()) who.mst_idol_id = free[turn % free.size()];
            if (turn % 3 && idols.empty()) who.reaction_id = Format("own_{0:D3}", day % 2 + 1);
            idols.push_back(who);
        }
        room.balloon.room_idol_list = std::move(idols);
        status.room_list.back().balloon = std::move(room.balloon);
    }
    // Where today's talk is over, the client lets idols come by lot, also several who do something together.
    std::erase_if(status.room_list,
                  [&](const LumethRoomStatus& room) { return std::ranges::count(talks.contact_list, room.balloon.mst_lumeth_contact_id) > 0; });
    std::ranges::sort(status.room_list, {}, &LumethRoomStatus::mst_room_id);
    talks.told = status.room_list;
}

LumethStatus Rooms(Session& session) {
    GiveStories(session.world, session.You(), session.now);  // a new card may have opened stories
    LumethStatus status;
    OfferMainStory(session, status);
    OfferEventStory(session, status);
    OfferCostumeStory(session, status);
    OfferTalks(session, status);
    return status;
}

// The client shows only the names of these gifts, not their amounts, so each kind may appear only once.
LiveResultDropReward DropAtTalk(Session& session) {
    constexpr int Items = 3;
    LiveResultDropReward drop;
    auto& told = drop.drop_reward_box_list;
    for (const DropRewardBoxStatus& box : DropItems(session, Items).drop_reward_box_list) {
        const auto same = std::ranges::find(told, box.drop_reward_item.mst_item_id,
                                            [](const DropRewardBoxStatus& one) { return one.drop_reward_item.mst_item_id; });
        if (same == told.end()) told.push_back(box);
        else same->drop_reward_item.amount += box.drop_reward_item.amount;
    }
    return drop;
}

// A talk earns something only if it is in the latest list sent to the client, which may be yesterday's.
FinishContactReply FinishContact(Session& session, const FinishContactArgs& args) {
    constexpr int Gain = 10, Full = 100, Liking = 3;
    constexpr int MedalPoints = 5, FullMedalPoints = 50;
    Player& player = session.You();
    FinishContactReply reply;
    reply.before_produce_gauge = reply.after_produce_gauge = player.self.produce_gauge;
    FinishedTalks& talks = player.finished_talks;
    const auto talk = std::ranges::find_if(talks.told, [&](const LumethRoomStatus& room) {
        return args.mst_lumeth_contact_id != 0 && room.balloon.mst_lumeth_contact_id == args.mst_lumeth_contact_id;
    });
    const bool isTold = talk != talks.told.end();
    session.actionCount = isTold || args.mst_lumeth_contact_id == 0;  // a story counts as a talk, too
    if (isTold) {
        talks.contact_list.push_back(args.mst_lumeth_contact_id);
        const int who = talk->balloon.room_idol_list.empty() ? 0 : talk->balloon.room_idol_list[0].mst_idol_id;
        if (const auto idol = std::ranges::find(player.idol_list, who, &IdolStatus::mst_idol_id); idol != player.idol_list.end()) {
            ResultIdol& result = reply.result_idol_list.emplace_back();
            result.mst_idol_id = idol->mst_idol_id;
            result.before_fan = result.after_fan = idol->fan;
            result.before_affection = idol->affection;
            idol->affection += Liking;
            result.after_affection = idol->affection;
            result.mst_memorial_id = ReleaseMemorial(player, *idol, session.now);
        }
        reply.contact_drop_reward = DropAtTalk(session);
        reply.contact_gasha_medal = RewardMedal(session, MedalPoints);
        reply.after_produce_gauge += Gain;  // reported before the reset, so that the client shows a full gauge
        player.self.produce_gauge = reply.after_produce_gauge % Full;
        if (reply.after_produce_gauge >= Full) {
            ++player.progress.counters["bond"];
            reply.produce_gauge_max_drop_reward = DropAtTalk(session);
            reply.produce_gauge_max_gasha_medal = RewardMedal(session, FullMedalPoints);
        }
    }
    reply.lumeth = Rooms(session);
    return reply;
}

}  // namespace

void AddHomeCalls(Calls& calls) {
    calls.On(LumethService::GetLumeth, [](Session& session, const GetLumethArgs&) { return GetLumethReply{Rooms(session)}; });
    calls.On(LumethService::FinishContact, FinishContact);
}

}  // namespace StandIn
