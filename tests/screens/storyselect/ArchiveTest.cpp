/*
 * Checks the story archive in two parts. The first passes hand-made status lists to the functions
 * that build the rows of each tab, and writes the result as a short text, so that one line shows
 * order, locks and NEW marks together. The second fills the connection's cache and asks
 * StoryUtility and ConditionOf, which read from there, what is new, what keeps a story closed, and
 * which ticket starts it. Both the cache and the ticket in CommuSettings are shared state, so a
 * fixture sets them up and forgets the story after each test.
 */
#include "catalog/StoryUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "screens/storyselect/StoryEventSelect.h"
#include "screens/storyselect/StoryExtraSelect.h"
#include "screens/storyselect/StoryIdolSelect.h"
#include "screens/storyselect/StoryMainSelect.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "screens/storyselect/StoryTopicSelect.h"
#include "screens/storyselect/UnlockCondition.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "tests/frame/Tables.h"
#include "wire/Account.h"
#include "wire/Cards.h"
#include "wire/Events.h"
#include "wire/Lives.h"
#include "wire/Stories.h"

using namespace Ovra;
using namespace Ovra::Lumeth;
using Connection::Chapter;

// ---- main stories ----

// Makes the stories 1 to `count`. In the stories 1 to `read`, the player has read the chapters Prologue and Live.
static std::vector<Connection::MainStoryStatus> MainStories(int count, int read) {
    // Every story adds three entries. With two stories, index 3 is the Prologue of story 2 and
    // index 4 its Live chapter.
    std::vector<Connection::MainStoryStatus> stories;
    for (int id = 1; id <= count; ++id)
        for (const Chapter chapter : {Chapter::Prologue, Chapter::Live, Chapter::Blog})
            stories.push_back({.mst_main_story_id = id, .number = id, .chapter = chapter, .is_read = id <= read && chapter != Chapter::Blog});
    return stories;
}
// Writes each group as "12-11(11)": its newest and oldest story, and the story whose picture it shows. "*": a note that no newer story exists.
static std::string Groups(int count, int read) {
    // Filled by BuildParameter with the number of stories read. The Blog chapters stay unread
    // here, so a story counts without them.
    int open = 0;
    std::string text;
    for (const auto& group : StoryMainSelect::BuildParameter(MainStories(count, read), open)) {
        const auto& first = group.story.front();
        // The note stands at the front of its group and has no number to show, so the number comes
        // from the entry behind it.
        text += (text.empty() ? "" : " ") + (first.isEnd ? "*" + std::to_string(group.story[1].number) : std::to_string(first.number)) +
                Format("-{0}({1})", group.story.back().number, group.thumbStoryId);
        EXPECT_EQ(group.begin, group.story.back().number);
    }
    EXPECT_EQ(open, read);
    return text;
}

TEST(MainStories, AreGroupedByTens) {
    EXPECT_EQ(Groups(0, 0), "");
    // The picture is that of the newest story read in the group, such as 10 for 11-1. With none
    // read it is that of story 1.
    EXPECT_EQ(Groups(3, 0), "1-1(1)");      // only the next one is listed
    EXPECT_EQ(Groups(11, 10), "11-1(10)");  // the locked story 11 joins the group of 1 to 10
    // Once 11 is read it opens a group of its own, and the locked story 12 joins it.
    EXPECT_EQ(Groups(12, 11), "12-11(11) 10-1(10)");
    EXPECT_EQ(Groups(20, 20), "*20-11(20) 10-1(10)");
}

// ---- events ----

static std::string EventStories(int count, int released, int read, int today, bool isOver) {
    // A fixed date between the two end dates below, so `isOver` alone decides whether the event
    // has ended. `today` is the id of the event being held, or 0 for none; the stories belong to
    // event 7.
    const DateTime now(2021, 5, 10);
    std::vector<Connection::EventStoryStatus> stories;
    for (int number = 0; number < count; ++number)
        stories.push_back({.mst_event_id = 7,
                           .number = number,
                           .end_date = isOver ? "2021-05-01T00:00:00+0000" : "2021-05-20T00:00:00+0000",
                           .is_released = number < released,
                           .is_read = number < read});
    std::string text;
    for (const auto& event : StoryEventSelect::BuildParameter(stories, today, now)) {
        // A locked story gets an x and a new one an exclamation mark. The numbers run from the
        // newest story down.
        for (const auto& story : event.story) text += std::to_string(story.number) + (story.isLock ? "x " : story.isNew ? "! " : " ");
        text += Format("{0}/{1}", event.openStoryNum, event.totalStoryNum);
    }
    return text;
}

TEST(EventStories, OneMoreThanIsOpenIsListedWhileTheEventIsHeld) {
    EXPECT_EQ(EventStories(8, 4, 2, 7, false), "4x 3! 2! 1 0 4/8");
    // With nothing read, the locked story isn't listed. Compare the next line, where two stories
    // are read and 2x appears on top.
    EXPECT_EQ(EventStories(8, 2, 0, 7, false), "1! 0! 2/8");
    EXPECT_EQ(EventStories(8, 2, 2, 7, false), "2x 1 0 2/8");
    EXPECT_EQ(EventStories(4, 3, 3, 7, false), "2 1 0 3/4");     // the epilogue isn't listed until the event is over
    EXPECT_EQ(EventStories(4, 4, 3, 7, false), "3! 2 1 0 4/4");  // the event is held again: it stays listed
    EXPECT_EQ(EventStories(4, 3, 3, 0, true), "2 1 0 3/4");
    // An event without a released story makes no row at all.
    EXPECT_EQ(EventStories(4, 0, 0, 0, true), "");
}

// ---- specials and topics ----

TEST(SpecialStories, AreListedOnceReleased) {
    using Status = Connection::SpecialStoryStatus;
    const std::vector<Status> stories = {{.mst_special_id = 1, .mst_idol_id_list = {0, 4}, .number = 1, .is_released = true, .is_read = true},
                                         {.mst_special_id = 3, .number = 1},
                                         {.mst_special_id = 2, .number = 1, .is_released = true, .is_read = true},
                                         {.mst_special_id = 1, .mst_idol_id_list = {5}, .number = 2, .is_released = true}};
    const auto extras = StoryExtraSelect::BuildParameter(stories);
    // Special 3 has no released story and is dropped. The other two are sorted by id from the
    // highest down.
    ASSERT_EQ(extras.size(), 2u);
    EXPECT_EQ(extras[0].extraId, 2);
    EXPECT_FALSE(extras[0].isNew);
    // Inside a special the newest story comes first, and one unread story is enough to mark the
    // whole special as new.
    EXPECT_EQ(extras[1].story[0].number, 2);
    EXPECT_TRUE(extras[1].isNew);
    EXPECT_EQ(extras[1].Idols(), std::vector{4});  // the idols of story 1, without the empty id 0
}

TEST(Topics, OnlyWhatARowShowsCanBeNew) {
    using Status = Connection::TopicsStatus;
    using enum Connection::TopicsCategoryType;
    std::vector<Status> topics = {{.topics_category = Tips},
                                  {.topics_category = OneShot, .mst_topics_icon_id = 2},
                                  {.topics_category = Gossip, .topics_type = Connection::TopicsType::Etc, .mst_topics_icon_id = 9}};
    for (int i = 0; i < 9; ++i)
        topics.push_back({.topics_category = Gossip,
                          .topics_type = Connection::TopicsType::Idol,
                          .mst_topics_icon_id = 5,
                          .release_date = Format("2021-05-0{0}T00:00:00+0000", i + 1)});
    using Tab = StoryTopicSelect::TopicType;
    const auto idols = StoryTopicSelect::GroupsOf(topics, Tab::Idol);
    // All nine idol topics share the icon 5, which is also their key, so they form one group.
    ASSERT_EQ(idols.size(), 1u);
    EXPECT_EQ(StoryTopicSelect::GroupsOf(topics, Tab::Lumeth).at(0).key, 9);
    EXPECT_EQ(StoryTopicSelect::GroupsOf(topics, Tab::Hitokoma).at(0).key, 2);
    // The row holds the topics of May 1 to 8. The one of May 8 is later than the 7th, but nothing
    // in the row is later than the 8th, and a topic of the very date last seen isn't new.
    EXPECT_TRUE(StoryTopicSelect::IsNewTab(idols, DateTime(2021, 5, 7)));
    EXPECT_FALSE(StoryTopicSelect::IsNewTab(idols, DateTime(2021, 5, 8)));  // a row shows only eight, so the ninth doesn't count
}

// ---- idols ----

static std::string Memorials(std::string_view states) {  // a dot: closed; o: open; x: read
    StoryIdolSelect::IdolParameter idol;
    std::vector<Connection::MemorialStatus> all;
    for (const char state : states)
        all.push_back({.mst_memorial_id = 1, .number = int(all.size()) + 1, .is_released = state != '.', .is_read = state == 'x'});
    idol.SetMemorials(all);
    std::string text;
    // An entry with the id 0 is a place without a memorial and is written as a star. It appears
    // below when every memorial is open.
    for (const auto& story : idol.memorialList) text += story.mst_memorial_id ? std::to_string(story.number) : "*";
    return text + Format(" {0}+{1}", idol.openStoryNum, idol.lockStoryNum) + (idol.isMemorialNew ? "!" : "");
}

TEST(IdolStories, MemorialsShowTheNextOneToOpen) {
    // Two are open and three closed, but of the closed ones just number 3 is listed. The mark
    // comes from number 2, which is open and unread.
    EXPECT_EQ(Memorials("xo..."), "321 2+3!");
    EXPECT_EQ(Memorials("xx.x."), "54321 4+1");  // all before the last open one count as open
    EXPECT_EQ(Memorials("xx"), "21* 2+0");
    EXPECT_EQ(Memorials(""), " 0+0");
}

TEST(IdolStories, EpisodesShowClosedOnesFirstThenTheNewest) {
    StoryIdolSelect::IdolParameter idol;
    idol.SetEpisodes({{.mst_card_id = 1, .is_released = true, .is_read = true, .released_date = "2021-01"},
                      {.mst_card_id = 2, .is_released = true, .released_date = "2021-02"},
                      {.mst_card_id = 3},
                      {.mst_card_id = 4, .is_released = true, .is_read = true, .released_date = "2021-01"}});
    std::string order;
    for (const auto& story : idol.episodeList) order += std::to_string(story.mst_card_id);
    // Card 3 is closed and leads. Card 2 has the latest date, and of the two cards with the same
    // date, 4 comes before 1.
    EXPECT_EQ(order, "3241");
    EXPECT_TRUE(idol.isEpisodeNew);
    EXPECT_EQ(idol.openStoryNum, 3);
}

TEST(IdolStories, WhoeverHasNewsComesFirstInBothDirections) {
    using Sort = StoryIdolSelect::IdolSort;
    StoryIdolSelect::IdolParameter a{.idolId = 1, .name = "a", .affection = 3, .fan = 5}, b{.idolId = 2, .name = "b", .affection = 2, .fan = 5};
    // A negative result puts `a` first. With equal fans, as below, the order falls back to a
    // before b, and this tie is turned round as well when the direction is descending.
    EXPECT_LT(StoryIdolSelect::Compare(a, b, Sort::Name, true), 0);
    EXPECT_GT(StoryIdolSelect::Compare(a, b, Sort::Affection, true), 0);
    EXPECT_LT(StoryIdolSelect::Compare(a, b, Sort::Fan, true), 0);
    EXPECT_GT(StoryIdolSelect::Compare(a, b, Sort::Fan, false), 0);
    // News outweighs the chosen order, and the direction isn't applied to it: `b` comes first both
    // ways.
    b.isMemorialNew = true;
    for (const bool isAscending : {true, false}) EXPECT_GT(StoryIdolSelect::Compare(a, b, Sort::Name, isAscending), 0);

    using Filter = StoryIdolSelect::IdolNameFilter;
    // Kana are divided by the syllabary and Latin letters by the alphabet. So hikari falls into
    // the first third and mirea into the second, although まい is in the last. A p-sound belongs to
    // the row of は.
    for (const auto& [reading, filter] : {std::pair("そら", Filter::A2Sa),
                                          {"たま", Filter::Ta2Ha},
                                          {"ぽぷり", Filter::Ta2Ha},
                                          {"まい", Filter::Ma2Wa},
                                          {"hikari", Filter::A2Sa},
                                          {"mirea", Filter::Ta2Ha},
                                          {"tovane", Filter::Ma2Wa}})
        EXPECT_EQ(StoryIdolSelect::NameFilterOf(reading), filter) << reading;
}

TEST(IdolStories, AffectionReleasesGreetings) {
    const auto labels = [](int affection) {
        std::set<std::string> all;
        // The label is drawn at random, and 2000 draws are far more than enough to meet each of up
        // to 14 labels. The size of the set is then the number of labels released.
        for (int i = 0; i < 2000; ++i) all.insert(StorySelectView::RandomIdolVoiceCueLabel(affection));
        return all;
    };
    // The limit is inclusive: an affection of 49 gives eight labels, and 50 adds the ninth.
    EXPECT_EQ(labels(49).size(), 8u);
    EXPECT_EQ(labels(50).size(), 9u);
    EXPECT_TRUE(labels(50).contains("greetingsp_001"));
    EXPECT_EQ(labels(5000).size(), 14u);
}

// ---- NEW marks and the way into a story ----

struct Stories : TableTest {
    void SetUp() override {
        TableTest::SetUp();
        connection = Make<Connection::Connection>();
        // `idols` and `events` share the replies with the cache, so what a test adds to them is
        // seen by StoryUtility at once. Replies that aren't made here are left for the test that
        // needs them.
        idols = connection->cache.getIdolListReply = std::make_shared<Connection::GetIdolListReply>();
        events = connection->cache.getEventStoryListReply = std::make_shared<Connection::GetEventStoryListReply>();
        connection->cache.getCardListReply = std::make_shared<Connection::GetCardListReply>();
        connection->cache.getCardListReply->card_list.push_back({.mst_card_id = 11, .resource_id = "001mir0011"});
        connection->cache.getSelfReply = std::make_shared<Connection::GetSelfReply>();
        connection->cache.getSelfReply->name = "Sora";
    }
    void TearDown() override {
        // The ticket is static and would otherwise still be there in the next test.
        CommuSettings::ForgetStory();
        TableTest::TearDown();
    }
    void HoldEvent(int id) {
        // The event runs from yesterday to tomorrow. A second call replaces the whole list, so the
        // event held before is no longer running.
        auto& list = connection->cache.getEventListReply = std::make_shared<Connection::GetEventListReply>();
        list->event_list.push_back({.mst_event_id = id,
                                    .begin_date = TimeUtility::GetJsonTime(TimeUtility::GetNowTime().AddDays(-1)),
                                    .end_date = TimeUtility::GetJsonTime(TimeUtility::GetNowTime().AddDays(1))});
    }

    Connection::Connection* connection = nullptr;
    std::shared_ptr<Connection::GetIdolListReply> idols;
    std::shared_ptr<Connection::GetEventStoryListReply> events;
};

TEST_F(Stories, TellWhatStillKeepsThemClosed) {
    MakeTexts("story_main_20^both|story_main_22^level|story_main_23^song|story_main_28^home");
    auto& self = *connection->cache.getSelfReply;
    // A reference to the cached list, not to a copy, so the changes to `stories` below reach
    // ConditionOf.
    auto& stories = (connection->cache.getStoryListReply = std::make_shared<Connection::GetStoryListReply>())->main_story_list = MainStories(2, 1);
    auto& songs = (connection->cache.getSongListReply = std::make_shared<Connection::GetSongListReply>())->song_list;
    songs.push_back({.mst_song_id = 7});
    for (auto& story : stories) story.release_level = 3, story.release_song_id = 7;
    const auto tell = [&] {
        // This is the Live chapter of story 2, whose Prologue is the entry before it.
        const UnlockCondition condition = ConditionOf(stories[4]);
        return Format("{0} {1} {2}", condition.row, int(condition.way == ViewType::SongSelect), condition.song);
    };
    EXPECT_EQ(tell(), "both 1 7");
    self.level = 3;
    // Reaching the level is enough, 3 of 3, which leaves the song as the condition.
    EXPECT_EQ(tell(), "song 1 7");
    self.level = 2;
    songs[0].is_cleared = true;
    // With the song cleared there is no song to name, so its id is 0, but the way still leads to
    // the song select screen.
    EXPECT_EQ(tell(), "level 1 0");
    // Releasing the Prologue of story 2 changes the answer: the level, still 2, is no longer
    // named, and the way leads elsewhere.
    stories[3].is_released = true;
    EXPECT_EQ(tell(), "home 0 0");
}

TEST_F(Stories, AreNewOnceReleasedUntilTheyAreRead) {
    EXPECT_FALSE(StoryUtility::IsNewIdol());
    // SetUp gives the player card 11 alone, so this released episode must neither count as new nor
    // be found.
    idols->episode_list.push_back({.mst_card_id = 12, .is_released = true});  // the player doesn't have this card
    EXPECT_FALSE(StoryUtility::IsNewIdol());
    EXPECT_EQ(StoryUtility::GetEpisode(12), nullptr);
    idols->memorial_list.push_back({.mst_memorial_id = 5, .is_released = true});
    EXPECT_TRUE(StoryUtility::IsNewIdol());
    // The pointer leads into the cached list, so reading the memorial takes effect on the next
    // question.
    StoryUtility::GetMemorial(5)->is_read = true;
    EXPECT_FALSE(StoryUtility::IsNewIdol());
    connection->cache.getIdolListReply = nullptr;
    // Without a reply there is still something to point to, and it counts as not released.
    EXPECT_FALSE(StoryUtility::GetMemorial(5)->is_released);
}

TEST_F(Stories, ARunningEventIsNewOnlyOnceItsStoriesAreOnTheirWay) {
    // Stories 0 and 1 of five are released. While no event runs, unread ones among them count as
    // new.
    for (int number = 0; number < 5; ++number)
        events->event_story_status_list.push_back({.mst_event_id = 3, .number = number, .is_released = number < 2});
    EXPECT_TRUE(StoryUtility::IsNewEvent());
    HoldEvent(3);
    // Event 3 is running and nothing of it has been read, so it isn't new yet. Reading story 0
    // changes that, since story 1 is released and unread.
    EXPECT_FALSE(StoryUtility::IsNewEvent());
    events->event_story_status_list[0].is_read = true;
    EXPECT_TRUE(StoryUtility::IsNewEvent());
    // Now another event runs, and event 3 is judged by its unread stories alone.
    HoldEvent(4);
    EXPECT_TRUE(StoryUtility::IsNewEvent());
    for (auto& story : events->event_story_status_list) story.is_read = true;
    EXPECT_FALSE(StoryUtility::IsNewEvent());
}

TEST_F(Stories, ATopicIsNewSinceItsTabWasSeen) {
    using enum TimeUtility::NewIconTimeStampType;
    EXPECT_FALSE(StoryUtility::IsNewTopic());
    auto& topics = connection->cache.getTopicsListReply = std::make_shared<Connection::GetTopicsListReply>();
    for (const auto type : {Connection::TopicsType::Idol, Connection::TopicsType::NonIdol})
        topics->topics_status_list.push_back(
            {.topics_category = Connection::TopicsCategoryType::Gossip, .topics_type = type, .release_date = "2021-05-05T00:00:00+0000"});
    // This makes one topic for each of the three tabs, all with the same date.
    topics->topics_status_list.push_back({.topics_category = Connection::TopicsCategoryType::OneShot, .release_date = "2021-05-05T00:00:00+0000"});
    for (const auto tab : {StoryTopicTabIdol, StoryTopicTabLumeth, StoryTopicTabHitokoma}) {
        EXPECT_TRUE(StoryUtility::IsNewTopic());
        // The stamp equals the release date, which is enough to end the mark of that tab. The
        // question stays true until the last of the three tabs has been seen.
        TimeUtility::SetNewIconTimeStamp(tab, DateTime(2021, 5, 5));
    }
    EXPECT_FALSE(StoryUtility::IsNewTopic());
}

TEST_F(Stories, TheTicketNamesTheStory) {
    const auto ticketOf = [](Routine way) {
        CommuSettings::ForgetStory();
        // Steps the routine until the ticket exists and no further. A ticket left from the call
        // before would end the loop at once, so it is forgotten first. A routine that ends without
        // a ticket gives "none".
        while (!CommuSettings::lumethAdvScenario && way.Step()) {}
        const auto& ticket = CommuSettings::lumethAdvScenario;
        if (!ticket) return std::string("none");
        EXPECT_EQ(ticket->ProducerNameWithoutP, "Sora");
        EXPECT_EQ(CommuSettings::commuType, CommuType::archive_story);
        // The ids are added up because a ticket fills those of its own kind of story. Event 42
        // with story 3 gives 423, and special 5 with story 2 gives 52.
        return Format("{0} {1} {2}", ticket->scenarioFileName, int(ticket->ScenarioType),
                      ticket->maimStoryId + ticket->memorialId + ticket->cardId + ticket->eventId * 10 + ticket->eventStoryNumber +
                          ticket->specialId * 10 + ticket->specialStoryNumber);
    };
    using namespace StoryUtility;
    EXPECT_EQ(ticketOf(PlayMainStory({.mst_main_story_id = 7, .number = 7, .chapter = Chapter::Prologue}, true)), "main_intro_007 5 7");
    // The last argument of each Play function arrives in the ticket as the wish for voices.
    EXPECT_TRUE(CommuSettings::lumethAdvScenario->wantsVoices);
    EXPECT_EQ(ticketOf(PlayMainStory({.mst_main_story_id = 7, .number = 7, .chapter = Chapter::Blog}, false)), "main_blst_007 5 7");
    EXPECT_FALSE(CommuSettings::lumethAdvScenario->wantsVoices);
    EXPECT_EQ(ticketOf(PlayMemorialStory({.mst_memorial_id = 3, .scenario_id = "any"}, true)), "any 0 3");
    EXPECT_EQ(ticketOf(PlayEpisodeStory({.mst_card_id = 11}, true)), "card_episode_001mir0011 3 11");
    EXPECT_EQ(ticketOf(PlayBlogStory({.mst_card_id = 11}, true)), "card_blst_001mir0011 4 11");
    // The file name needs the card's resource id, and card 12 isn't in the player's list, so no
    // ticket is made.
    EXPECT_EQ(ticketOf(PlayBlogStory({.mst_card_id = 12}, true)), "none");
    // Story 0 of an event is named intro, and the others carry their number with two digits.
    EXPECT_EQ(ticketOf(PlayEventStory(42, 0, true)), "event_0042_story_intro 7 420");
    EXPECT_EQ(ticketOf(PlayEventStory(42, 3, true)), "event_0042_story_03 7 423");
    EXPECT_EQ(ticketOf(PlayExtraStory(5, 2, "abc", true)), "special_005_abc_02 8 52");
    // The tickets above were made without a GameData. Once there is one, the main story's id is
    // noted in it as well.
    auto* data = Make<GameData>();
    EXPECT_EQ(ticketOf(PlayMainStory({.mst_main_story_id = 7, .number = 7, .chapter = Chapter::Live}, true)), "main_befo_007 5 7");
    EXPECT_EQ(data->playMainStoryId, 7);
}
