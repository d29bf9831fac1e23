/*
 * Answers questions about the player's stories from cached server replies, and builds the names
 * under which their texts and pictures are stored. All gives a view of a reply's list, Those
 * copies the matching records, and First shares ownership of the one it finds; the look-ups of
 * lists and single records rest on these three. Titles and pictures are found by formatting ids
 * and numbers into bundle and sprite names. The NEW marks combine the same lists with their read
 * flags, or compare the topics' release dates with a time stored for each tab.
 */
#include "catalog/StoryUtility.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/EventCommon.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Cards.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::StoryUtility {
namespace {

using Connection::Cache;
using Connection::Kept;
using Connection::TopicsCategoryType;
using Connection::TopicsStatus;
using Connection::TopicsType;

auto IdolList() { return Kept(&Cache::getIdolListReply); }
auto EventStoryList() { return Kept(&Cache::getEventStoryListReply); }
auto SpecialStoryList() { return Kept(&Cache::getSpecialStoryListReply); }

// An absent reply gives an empty span, so loops and searches over it need no check of their own.
// The span doesn't own the reply, so code that waits for something should look the list up again
// afterwards.
template <class Reply, class Record>
std::span<Record> All(const std::shared_ptr<Reply>& reply, std::vector<Record> Reply::* list) {
    return reply ? std::span((*reply).*list) : std::span<Record>();
}

template <class Reply, class Record, class Test>
std::shared_ptr<Record> First(const std::shared_ptr<Reply>& reply, std::vector<Record> Reply::* list, Test fits) {
    // Without a reply the result is a fresh record and not null, so a caller's null check means
    // "no such story" and can't tell whether the reply has come.
    if (!reply) return std::make_shared<Record>();
    const auto found = std::ranges::find_if((*reply).*list, fits);
    // The pointer aims at the record inside the vector but shares the reply's reference count, so
    // nothing is copied and holding one record keeps the whole reply alive.
    return found == ((*reply).*list).end() ? nullptr : std::shared_ptr<Record>(reply, &*found);
}

// Copies the matches in their order, so the result stays valid after a refresh, but changing it
// doesn't change the cached reply.
template <class Records, class Test>
auto Those(const Records& records, Test fit) {
    std::vector<std::remove_cvref_t<decltype(records[0])>> found;
    std::ranges::copy_if(records, std::back_inserter(found), fit);
    return found;
}

// A card without a status isn't the player's: the null pointer turns into false.
bool IsOwned(const EpisodeStatus& episode) { return CardUtility::GetStatus(episode.mst_card_id); }
const auto IsUnread = [](const auto& story) { return story.is_released && !story.is_read; };

// Shows a picture whose bundle has the same name.
void Attach(const std::string& name, Image* target) { SpriteAssetManager::Instance()->AttachSprite(name, name, target); }

std::string HitokomaName(int topic) { return Format("hitokoma_{0}", topic); }

}  // namespace

// ---- lists ----

std::span<MainStoryStatus> GetMainStoryStatusList() { return All(Kept(&Cache::getStoryListReply), &Connection::GetStoryListReply::main_story_list); }
std::span<MemorialStatus> GetMemorialStatusList() { return All(IdolList(), &Connection::GetIdolListReply::memorial_list); }
std::vector<MemorialStatus> GetMemorialStatusList(int iIdolId) {
    return Those(GetMemorialStatusList(), [iIdolId](auto& story) { return story.mst_idol_id == iIdolId; });
}
std::vector<EpisodeStatus> GetEpisodeList() { return Those(All(IdolList(), &Connection::GetIdolListReply::episode_list), IsOwned); }
std::vector<EpisodeStatus> GetEpisodelList(int iIdolId) {
    return Those(GetEpisodeList(), [iIdolId](auto& story) { return story.mst_idol_id == iIdolId; });
}
std::span<CostumeAdvStatus> GetBlogStoryList() { return All(IdolList(), &Connection::GetIdolListReply::costume_adv_list); }
std::span<EventStoryStatus> GetEventStoryStatusList() { return All(EventStoryList(), &Connection::GetEventStoryListReply::event_story_status_list); }
std::span<SpecialStoryStatus> GetExtraStoryStatusList() {
    return All(SpecialStoryList(), &Connection::GetSpecialStoryListReply::special_story_status_list);
}

// The callback runs before the wait for the frame's end, with whatever the cache holds; before the
// reply has come, that's an empty span.
Routine RequestEventStoryStatusList(std::function<void(std::span<EventStoryStatus>)> callback) {
    if (callback) callback(GetEventStoryStatusList());
    co_await EndOfFrame();
}

// ---- single records ----

const MainStoryStatus* GetMainStoryStatus(int iMstId, Connection::Chapter iChapter) {
    // The id alone doesn't decide, as the chapter must match too. The returned address lies in the
    // cached reply, not in the temporary span.
    for (const MainStoryStatus& story : GetMainStoryStatusList())
        if (story.mst_main_story_id == iMstId && story.chapter == iChapter) return &story;
    return nullptr;
}
std::shared_ptr<MemorialStatus> GetMemorial(int iId) {
    return First(IdolList(), &Connection::GetIdolListReply::memorial_list, [iId](auto& story) { return story.mst_memorial_id == iId; });
}
// An episode whose card the player lacks gives null, just like an unknown card, which keeps this
// in step with GetEpisodeList.
std::shared_ptr<EpisodeStatus> GetEpisode(int iCardId) {
    return First(IdolList(), &Connection::GetIdolListReply::episode_list,
                 [iCardId](auto& story) { return story.mst_card_id == iCardId && IsOwned(story); });
}
std::shared_ptr<CostumeAdvStatus> GetBlogStory(int iCardId) {
    return First(IdolList(), &Connection::GetIdolListReply::costume_adv_list, [iCardId](auto& story) { return story.mst_card_id == iCardId; });
}
std::shared_ptr<EventStoryStatus> GetEventStory(int iEventId, int iNumber) {
    return First(EventStoryList(), &Connection::GetEventStoryListReply::event_story_status_list,
                 [=](auto& story) { return story.mst_event_id == iEventId && story.number == iNumber; });
}
std::shared_ptr<SpecialStoryStatus> GetExtraStory(int iExtraId, int iNumber) {
    return First(SpecialStoryList(), &Connection::GetSpecialStoryListReply::special_story_status_list,
                 [=](auto& story) { return story.mst_special_id == iExtraId && story.number == iNumber; });
}

// ---- titles ----

std::string GetMainStoryTitleBundleName(int story, Connection::Chapter chapter) {
    using enum Connection::Chapter;
    // Any chapter but Prologue and Blog takes "main_befo_". Story 7 of the prologue is
    // "main_intro_007". The thumbnails below use "main_before_" instead, so the two sets of names
    // can't be merged.
    return Format(chapter == Prologue ? "main_intro_{0:D3}" : chapter == Blog ? "main_blst_{0:D3}" : "main_befo_{0:D3}", story);
}
// Card stories are named by the card's resource id, which is read from the player's own status of
// the card; without a status there's no name to build.
static std::string OfCard(const char* kind, int card) {
    const Connection::CardStatus* status = CardUtility::GetStatus(card);
    return status ? kind + status->resource_id : "";
}
std::string GetEpisodeTitleBundleName(int iCardId) { return OfCard("card_episode_", iCardId); }
std::string GetBlogTitleBundleName(int iCardId) { return OfCard("card_blst_", iCardId); }
std::string GetEventStoryTitleBundleName(int eventId, int number) {
    // Event 12 gives "event_0012_story_intro" for number 0 and "event_0012_story_03" for number 3.
    return Format(number ? "event_{0:D4}_story_{1:D2}" : "event_{0:D4}_story_intro", eventId, number);
}
std::string GetEventStoryTitle(int mstEventId, int number) {
    // A negative number would count as nonzero in the bundle's name, so it's raised to 0 and gives
    // the introduction's title.
    return TextOf(GetEventStoryTitleBundleName(mstEventId, std::max(number, 0)) + "_title");
}
std::string GetEventStoryNumberText(int eventId, int number) {
    // The count includes the introduction, and the numbers are taken to run from 0 without gaps.
    // With numbers 0 to 4 the count is 5, so number 4 is the last (4 + 1 == 5) and number 3 gets
    // the numbered text. Number 0 is tested first, so an event with a single record shows the
    // prologue's text.
    const auto count = std::ranges::count(GetEventStoryStatusList(), eventId, &EventStoryStatus::mst_event_id);
    return number == 0 ? TextOf("story_main_11") : number + 1 == count ? TextOf("story_main_13") : TextOf("story_event_04", number);
}
std::string GetExtraStoryTitleBundleName(int extraId, std::string_view cueName, int number) {
    return Format("special_{0:D3}_{1}_{2:D2}", extraId, cueName, number);
}
std::string GetExtraStoryTitle(int extraId, std::string_view cueName, int number) {
    return TextOf(GetExtraStoryTitleBundleName(extraId, cueName, number) + "_title");
}

// ---- pictures ----

namespace {
constexpr const char* mainStoryThumbSpritePathFormat_[] = {"", "main_intro_{0:D3}", "main_before_{0:D3}", "main_blst_{0:D3}"};  // index: Chapter
std::string MainStoryBundle(int story) { return Format("main_{0:D3}", story); }
// Chapters reach the thumbnail functions as plain ints, so they must pass this check before they
// index the table.
bool HasMainStoryThumb(int chapter) { return chapter >= 0 && chapter < int(std::size(mainStoryThumbSpritePathFormat_)); }
}  // namespace

// The bundle depends on the story alone, the sprite on the chapter too: story 7 with chapter 1 is
// the sprite "main_intro_007" in the bundle "main_007". A chapter outside the table leaves the
// image untouched.
void AttachMainStoryThumbSprite(int iStoryId, int iChapter, Image* iTarget) {
    if (HasMainStoryThumb(iChapter))
        SpriteAssetManager::Instance()->AttachSprite(MainStoryBundle(iStoryId), Format(mainStoryThumbSpritePathFormat_[iChapter], iStoryId), iTarget);
}
SpriteAssetManager::SharedData GetMainStoryThumbSpriteData(int iStoryId, int iChapter) {
    if (!HasMainStoryThumb(iChapter)) return nullptr;
    return SpriteAssetManager::Instance()->GetFromCacheOrLoad(MainStoryBundle(iStoryId), Format(mainStoryThumbSpritePathFormat_[iChapter], iStoryId));
}
void AttachEventStoryTitleThumbSprite(int iEventId, Image* iTarget) { Attach(Format("event_{0:D4}_title", iEventId), iTarget); }
void AttachEventStoryThumbSprite(int iEventId, int storyNumber, Image* iTarget) {
    Attach(Format("event_{0:D4}_{1:D2}", iEventId, storyNumber), iTarget);
}
void AttachExtraStoryTitleThumbSprite(int iExtraId, Image* iTarget) { Attach(Format("special_{0:D3}_title", iExtraId), iTarget); }
void AttachExtraStoryThumbSprite(int iExtraId, int storyNumber, Image* iTarget) {
    Attach(Format("special_{0:D3}_{1:D2}", iExtraId, storyNumber), iTarget);
}

// The comics share the bundle "hitokoma"; topic 12 is the sprite "hitokoma_12" in it.
void AttachHitokomaSprite(int iTopicId, Image* iTarget) { SpriteAssetManager::Instance()->AttachSprite("hitokoma", HitokomaName(iTopicId), iTarget); }
Asset<Sprite> GetHitokomaSprite(int iTopicId) { return SpriteAssetManager::Instance()->GetSpriteFromCache(HitokomaName(iTopicId)); }
// Every comic is requested before the wait, so the routine waits for them together and not one
// after another. The list is taken by value so that the routine has its own copy, even when the
// caller passes a temporary as LoadHitokomaSprite does.
Routine LoadCardSprites(std::vector<int> iList) {
    std::vector<SpriteAssetManager::SharedData> comics;
    for (const int topic : iList) comics.push_back(SpriteAssetManager::Instance()->GetFromCacheOrLoad("hitokoma", HitokomaName(topic)));
    co_await SpriteAssetManager::WaitFor(std::move(comics));
}

// ---- NEW marks ----

bool IsIdolTopic(const TopicsStatus& topic) { return topic.topics_category == TopicsCategoryType::Gossip && topic.topics_type == TopicsType::Idol; }
bool IsLumethTopic(const TopicsStatus& topic) {
    return topic.topics_category == TopicsCategoryType::Gossip && (topic.topics_type == TopicsType::NonIdol || topic.topics_type == TopicsType::Etc);
}
bool IsHitokoma(const TopicsStatus& topic) { return topic.topics_category == TopicsCategoryType::OneShot; }

bool IsNewIdol() { return std::ranges::any_of(GetMemorialStatusList(), IsUnread) || std::ranges::any_of(GetEpisodeList(), IsUnread); }
bool IsNewExtra() { return std::ranges::any_of(GetExtraStoryStatusList(), IsUnread); }

bool IsNewTopic() {
    using enum TimeUtility::NewIconTimeStampType;
    const auto reply = Kept(&Cache::getTopicsListReply);
    if (!reply) return false;
    const auto hasNews = [&](auto isOfTab, TimeUtility::NewIconTimeStampType tab) {
        // The newest date is found by comparing text, so release_date needs a format that sorts in
        // order of time.
        std::string newest;
        for (const TopicsStatus& topic : reply->topics_status_list)
            if (isOfTab(topic)) newest = std::max(newest, topic.release_date);
        // A tab is new if its newest topic came out after the stored time: stored 10:00 and
        // released 12:00 gives true, equal times give false.
        return TimeUtility::GetNewIconTimeStamp(tab) < TimeUtility::GetDateTime(newest);
    };
    return hasNews(IsIdolTopic, StoryTopicTabIdol) || hasNews(IsLumethTopic, StoryTopicTabLumeth) || hasNews(IsHitokoma, StoryTopicTabHitokoma);
}

bool IsNewEvent() {
    const auto all = GetEventStoryStatusList();
    // The first unread story in the list's order chooses the event to examine.
    const auto unread = std::ranges::find_if(all, IsUnread);
    if (unread == all.end()) return false;
    const auto today = Lumeth::EventCommon::GetTodayStatus();
    // The rule below is only for the running event; an unread story of another event counts at
    // once.
    if (!today || today->mst_event_id != unread->mst_event_id) return true;

    // While an event runs, its stories count as new only after story 2 has been released or one of them has been read.
    int count = 0, lastReleased = -1, lastRead = -1, first = INT32_MAX;
    // lastReleased and lastRead start at -1 because 0 is a real story number, the introduction's.
    for (const EventStoryStatus& story : all) {
        if (story.mst_event_id != unread->mst_event_id) continue;
        ++count;
        first = std::min(first, story.number);
        if (story.is_released) lastReleased = std::max(lastReleased, story.number);
        if (story.is_read) lastRead = std::max(lastRead, story.number);
    }
    // With stories 0 and 1 released and none read, lastReleased is 1 and lastRead is -1, so
    // there's no mark. Once story 0 has been read, lastRead is 0 and this test no longer stops it.
    if (lastReleased < 2 && lastRead < 0) return false;
    return first <= std::min((lastReleased >= 2 ? lastReleased : lastRead) + 1, count - 1);
}

}  // namespace Ovra::StoryUtility
