// The home's screen: marks for news, notes about what was gained, texts with pictures, banners, music, the room carousel, greetings.
#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TimeUtility.h"
#include "home/screen/BannerJump.h"
#include "home/screen/GreetingTables.h"
#include "home/screen/HomeButtons.h"
#include "home/screen/NotificationBase.h"
#include "home/screen/PictgraphText.h"
#include "home/screen/ProcessReward.h"
#include "home/screen/ProduceGauge.h"
#include "home/screen/RoomCarousel.h"
#include "home/screen/ScrollBannar.h"
#include "screens/gasha/GashaTicketGaugeContent.h"
#include "screens/gasha/GashaUtility.h"
#include "screens/storyselect/StoryExtraSelect.h"
#include "screens/storyselect/StorySelectView.h"
#include "session/GameData.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/SoundManager.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Account.h"
#include "wire/Social.h"
#include "wire/Stories.h"

using namespace Ovra;
using namespace Ovra::Lumeth;
using namespace Ovra::Lumeth::Home;

// Gives each test an empty object inside the view of the loaded screen, to which it adds the part
// under test. screen is null until SetUp has run.
struct HomeScreen : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        LoadContent();
        screen = SceneObject::Create("screen", Scenes::FindObject("/UICanvas/DisplayGroup/View"));
        screen->place.MakeRect();
    }
    SceneObject* screen = nullptr;
};

TEST_F(HomeScreen, MarksWhatIsNewerThanTheLastLook) {
    using Date = Connection::LastUpdateDateType;
    using Stamp = TimeUtility::NewIconTimeStampType;
    const DateTime day(2024, 5, 1);
    // Replaces the whole reply, so the server reports one kind of news at a time. FriendButton
    // looks at several kinds, and this shows which of them caused its mark.
    const auto tell = [&](Date type, DateTime date) {
        const auto reply = std::make_shared<Connection::GetLastUpdateDateListReply>();
        reply->last_update_date_list = {{type, TimeUtility::GetJsonTime(date)}};
        GameData::Instance()->lastUpdateDateListReply = reply;
    };
    // Before the server has answered, nothing is marked.
    GameData::Instance()->lastUpdateDateListReply = nullptr;
    EXPECT_FALSE(InformationButton::IsNew() || FriendButton::IsNew() || PresentButton::IsNew());

    // Pairs each date of the server with the player's time stamp it is compared to, and with the
    // button that must show the mark.
    const struct {
        Date date;
        Stamp stamp;
        bool (*isNew)();
    } marks[] = {
        {Date::Announce, Stamp::Infomation, InformationButton::IsNew},      {Date::Friend, Stamp::Friend, FriendButton::IsNew},
        {Date::FriendRequest, Stamp::FriendRequest, FriendButton::IsNew},   {Date::FriendComment, Stamp::FriendComment, FriendButton::IsNew},
        {Date::FlowerStand, Stamp::FriendFlowerStand, FriendButton::IsNew}, {Date::LoungeInvitation, Stamp::LoungeInvite, FriendButton::IsNew},
        {Date::LoungeApply, Stamp::LoungeRequest, FriendButton::IsNew}};
    for (const auto& [date, stamp, isNew] : marks) {
        tell(date, day);
        EXPECT_TRUE(isNew()) << int(date);  // the player has never looked at this kind of news
        // A look at the very time of the news is enough: the mark needs a later date, as the one
        // second more below shows.
        TimeUtility::SetNewIconTimeStamp(stamp, day);
        EXPECT_FALSE(isNew()) << int(date);
        tell(date, day.AddSeconds(1));
        EXPECT_TRUE(isNew()) << int(date);
        TimeUtility::SetNewIconTimeStamp(stamp, day.AddDays(1));
    }
    tell(Date::Present, day);
    // No stamp was set for presents in this test; the server's date alone brings the mark.
    EXPECT_TRUE(PresentButton::IsNew());
}

// ---- notes about what was gained ----

struct Rewards : HomeScreen {
    void SetUp() override {
        HomeScreen::SetUp();
        Clone(Resources::Get<SceneObject>("Home/NotificationBase").Get(), screen);
        process = screen->Add<ProcessReward>();
    }
    // The reply to a mail from one idol. With a memorial other than 0 it also unlocks a memory,
    // which gets a note of its own.
    static GameData::RewardData Mail(int idol, int affection, int memorial = 0) {
        const auto reply = std::make_shared<Connection::ReadMailReply>();
        reply->result_idol = {.mst_idol_id = idol, .after_affection = affection, .mst_memorial_id = memorial};
        return {.readMailReply = reply};
    }
    // The reply to a talk: pairs of idol and affection, and one item that was dropped.
    static GameData::RewardData Contact(std::vector<std::pair<int, int>> affection, int item) {
        const auto reply = std::make_shared<Connection::FinishContactReply>();
        for (const auto& [idol, rise] : affection) reply->result_idol_list.push_back({.mst_idol_id = idol, .after_affection = rise});
        reply->contact_drop_reward.drop_reward_box_list.push_back({.drop_reward_item = {.mst_item_id = item}});
        return {.contactReply = reply};
    }
    // Waits, and returns the first line of each new note's text, without its title.
    std::string Notes(int seconds) {
        std::string told;
        // Runs through the full time at 60 frames a second, even if notes have come, so an empty
        // result means that none appeared in all these seconds.
        for (int i = 0; i < seconds * 60; ++i) {
            Frames(1);
            for (NotificationNode* node : Scenes::FindAll<NotificationNode>()) {
                // seen lives on between calls, so a note that is still on show isn't told again by
                // the next call.
                if (std::ranges::count(seen, Ref(node))) continue;
                seen.push_back(node);
                // A note has two panels, and the active one holds its text.
                const char* text = node->Host()->Find("Body/Panel0")->IsActive() ? "Body/Panel0/Text" : "Body/Panel1/Text";
                const std::string words = node->Host()->Find(text)->Get<Text>()->text;
                told += words.substr(0, words.find('\n')) + "; ";
            }
        }
        return told;
    }
    ProcessReward* process = nullptr;
    std::vector<Ref<NotificationNode>> seen;
};

TEST_F(Rewards, AreShownOneAfterTheOther) {
    // A reference to the game's own list: the test fills it, and the process takes out what has
    // been shown.
    auto& rewards = GameData::Instance()->rewardList;
    // Idol 5 is Rinko, 1 is Mirea, 2 is Tovane. Idol 3 gained 0 and gets no note.
    rewards = {Mail(5, 3, 8), Contact({{1, 4}, {2, 1}, {3, 0}}, 11)};
    EXPECT_EQ(Notes(2), "");  // not before StartUpdate
    process->StartUpdate();
    EXPECT_EQ(Notes(2), "Rinko; ");
    // The order is fixed: the mail's memory follows the thanks, then come the talk's items and
    // last the affection, idol by idol.
    EXPECT_EQ(Notes(20), "A new memory can be read under \"Stories\"!; Small spark drink; Mirea; Tovane; ");
    EXPECT_TRUE(rewards.empty());
    EXPECT_FALSE(process->IsExecuting());

    // Popups come first. If the player leaves, the remaining notes come at the next visit.
    const auto popup = PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "", "");
    rewards = {Mail(5, 3), Mail(1, 2), Mail(2, 3, 8)};  // one note thanks for all mails
    // The open popup holds all notes back, although the process is running.
    EXPECT_EQ(Notes(3), "");
    popup->Hidden(PopupAnswer::Cancel);
    EXPECT_EQ(Notes(3), "Rinko  ♥ Affection +3; ");
    process->Cancel();
    EXPECT_EQ(Notes(3), "");
    process->StartUpdate();
    // The thanks were shown before Cancel and aren't repeated; the memory of the third mail is
    // still due.
    EXPECT_EQ(Notes(20), "A new memory can be read under \"Stories\"!; ");
    rewards = {Contact({{1, 4}, {2, 1}}, 11)};
    // Three seconds are enough for the note about the item, but not for those about affection.
    EXPECT_EQ(Notes(3), "Small spark drink; ");
    process->Cancel();
    process->StartUpdate();
    EXPECT_EQ(Notes(20), "Mirea; Tovane; ");
    EXPECT_TRUE(rewards.empty());

    // The gasha points of a talk are shown after the note about its items. If the player has left before, they come first at her next visit.
    rewards = {Contact({}, 11)};
    rewards[0].contactReply->contact_gasha_medal.get_point = 15;
    EXPECT_EQ(Notes(3), "Small spark drink; ");
    process->Cancel();
    process->StartUpdate();
    // Uses Frames, not Notes, because the points appear in a GashaTicketGaugeContent, which Notes
    // doesn't look for.
    Frames(90);
    EXPECT_TRUE(Scenes::FindFirst<GashaTicketGaugeContent>());
    // The item's note was shown at the last visit and must not come back.
    EXPECT_EQ(Notes(10), "");
    EXPECT_TRUE(rewards.empty());

    // Missions also stay for the next visit if the player leaves while their popup waits for another popup to close.
    rewards = {Mail(5, 3)};
    rewards[0].readMailReply->mission_list = {{.mst_mission_id = 1}};
    // Lets the process begin with this mail before the other popup opens.
    Frames(30);
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, "", "");
    EXPECT_EQ(Notes(3), "");
    EXPECT_TRUE(process->IsExecuting());
    process->Cancel();
    // The list of missions must still be full after Cancel, as it is what the next visit shows.
    EXPECT_EQ(rewards[0].readMailReply->mission_list.size(), 1u);
}

TEST_F(Rewards, AFullGaugeBeginsAnew) {
    SceneObject* object = Clone(Resources::Get<SceneObject>("Home/ProduceGauge").Get(), screen);
    Frames(2);
    const auto gauge = object->Get<ProduceGauge>();
    // Runs AddPoint to its end, at most 1200 frames, and returns the highest number shown on the
    // way and the last one. The highest shows whether the gauge was seen full.
    const auto add = [&](int from, int to, Connection::LiveResultDropReward reward = {}) {
        const RoutineHandle run = gauge->StartRoutine(gauge->AddPoint({from, to, reward, {}}));
        // Begins with a 0, so back() has a value to compare with in the first frame.
        std::vector<int> highest{0};
        for (int i = 0; i < 1200 && run.IsRunning(); ++i) {
            Frames(1);
            highest.push_back(std::max(highest.back(), gauge->CurrentProducePoint()));
        }
        return std::pair(highest.back(), gauge->CurrentProducePoint());
    };
    EXPECT_EQ(add(40, 70), std::pair(70, 70));
    // 130 fills the gauge at 100 and leaves 30.
    EXPECT_EQ(add(90, 130), std::pair(100, 30));
    // A gauge that becomes exactly full doesn't stay at 100; it ends at 0.
    EXPECT_EQ(add(80, 100), std::pair(100, 0));
    // 250 passes 100 twice and leaves 50.
    EXPECT_EQ(add(50, 250), std::pair(100, 50));
    EXPECT_EQ(add(80, 100), std::pair(100, 0));
    EXPECT_EQ(object->Find("ProducePt/Value")->Get<Text>()->text, "0/100");

    // If the player leaves while the gauge fills, she sees its reward at her next visit.
    auto& rewards = GameData::Instance()->rewardList;
    rewards = {Contact({}, 11)};
    // Refers into the reply that the list's entry holds. Everything is set before StartUpdate,
    // because the process removes entries when they are done.
    Connection::FinishContactReply& talk = *rewards[0].contactReply;
    talk.before_produce_gauge = 90;
    talk.after_produce_gauge = 105;
    // The gauge's reward is the same item as the talk's, so both notes have the same words. The
    // first below is for the talk, the second for the gauge.
    talk.produce_gauge_max_drop_reward = talk.contact_drop_reward;
    process->StartUpdate();
    EXPECT_EQ(Notes(6), "Small spark drink; ");
    // The gauge has left 90, so Cancel comes while it is moving.
    EXPECT_GT(gauge->CurrentProducePoint(), 90);
    process->Cancel();
    process->StartUpdate();
    EXPECT_EQ(Notes(20), "Small spark drink; ");
    // 105 fills the gauge once and leaves 5; the second visit completes this although the first
    // was broken off.
    EXPECT_EQ(gauge->CurrentProducePoint(), 5);
}

// ---- texts with pictures ----

TEST_F(HomeScreen, PicturesStandInTheLines) {
    const auto text = Clone(Resources::Get<SceneObject>("UI/PictgraphText/PictgraphText").Get(), screen)->Get<PictgraphText>();
    // Sets the text, lays it out at once and returns the height of all lines together.
    const auto lay = [&](const char* words) {
        text->Text = words;
        text->Refresh();
        return text->FieldHeight();
    };
    text->FontSize = 25;
    text->LineSpacing = 4;
    // An empty text is still one line high, which gives the measure for the rest.
    const float line = lay("");
    EXPECT_GT(line, 20);
    EXPECT_FLOAT_EQ(lay("one"), line);
    // LineSpacing lies between lines and not after the last: two lines have one gap of 4.
    EXPECT_FLOAT_EQ(lay("one\ntwo"), 2 * line + 4);
    EXPECT_FLOAT_EQ(lay("one\n\n\n\ntwo"), 5 * line + 4 * 4);  // three empty lines, which become one object
    // One object each for "one", the empty lines together and "two".
    EXPECT_EQ(text->Host()->Find("LineField")->Children().size(), 3u);

    lay("[r]ab \\heart\\ c \\m/ \\m/ d \\star\\");  // "\m/ \m/" is a player's name
    const SceneObject* first = text->Host()->Find("LineField/Line0");
    // The mark "[r]" is taken out. Each known picture leaves a wide space, over which it is laid.
    // "\m/" names no picture, so its backslashes must stay as text.
    EXPECT_EQ(first->Get<Text>()->text, "ab \u3000 c \\m/ \\m/ d \u3000");
    // "[r]" sets the line to the right, hence the pivot at the right edge.
    EXPECT_EQ(first->place.Rect()->Pivot(), Vector2(1, 1));
    const SceneObject *heart = first->Child(0), *star = first->Child(1);
    EXPECT_EQ(heart->Name(), "Pictgraph0");
    // Measures "ab " with the same size and without wrapping: the heart has to begin where these
    // letters end.
    Text& measure = *screen->Add<Text>();
    measure.size = 25;
    measure.wraps = false;
    measure.text = "ab ";
    EXPECT_NEAR(heart->place.Rect()->AnchoredPosition().x, measure.PreferredWidth(), 0.5f);
    // The picture is scaled, so its height on the screen is its own height times the scale, and
    // that equals a line.
    EXPECT_NEAR(heart->place.Rect()->Height() * heart->place.LocalScale().y, line, 0.01f);
    EXPECT_GT(star->place.Rect()->AnchoredPosition().x, heart->place.Rect()->AnchoredPosition().x + line / 2);
}

// Two panels take turns. From the third slide on, they repeat their movements, which must be visible each time.
TEST_F(HomeScreen, BannersSlideEachTime) {
    // Starts at "first", so the fourth drag also covers the step from the last slide back to the
    // beginning.
    SceneObject* object = ScrollBannar::Create({{"first"}, {"second"}, {"third"}}, false);
    object->SetParent(screen, false);
    const auto banner = object->Get<ScrollBannar>();
    Frames(2);
    for (const char* next : {"second", "third", "first", "second"}) {
        // A movement to the left, with a negative x, brings the next slide.
        banner->OnBeginDrag({.movement = {-9, 0}});
        Frames(14);
        EXPECT_EQ(object->Name(), next);
        // After 14 frames both panels must be on their way, between 105 and 225 from the middle. A
        // panel that had jumped to its end in the middle would be at 0 and fail.
        for (const auto& panel : banner->irPanels_) EXPECT_NEAR(std::abs(panel->place.LocalPosition().x), 165, 60) << next;
        // Lets the slide end before the next drag begins.
        Frames(30);
    }
}

// If EventC starts no music, the home's theme goes on there. Leaving EventC stops the theme, and the next screen starts it again.
TEST_F(HomeScreen, TheThemeIsHeardAgainBehindAnEvent) {
    const auto sounds = Sonex::SoundManager::Instance();
    // The theme can't be played before the general sounds are loaded.
    Finish(sounds->GeneralSoundLoader->LoadAndAddAll());
    GameData::Instance()->timeOfDay = TimeOfDay::Daytime;
    for (const ViewType next : {ViewType::Profile, ViewType::EventC, ViewType::Profile}) {
        ViewManager::Instance()->JumpView(next);
        Settle();
        EXPECT_TRUE(sounds->isPlayBGM()) << int(next);
    }
}

// ---- banners, the room carousel, greetings ----

TEST(BannerJump, ReadsScreensAndWhatTheyShow) {
    const auto read = [](const char* text) { return BannerJump::Read(text); };
    // Nothing is returned for an empty text, an unknown screen or number, a gasha without its kind
    // or with an unknown one, and a navigator with an unknown target.
    for (const char* nowhere : {"", "Nowhere", "79", "Gasha", "Gasha,Cheap", "Navi,Nowhere"}) EXPECT_FALSE(read(nowhere)) << nowhere;
    EXPECT_EQ(std::any_cast<GashaType>(read("Gasha,Ticket")->parameter), GashaType::Ticket);
    // Screens and kinds may be given as numbers too: 31 is the gasha, 1 the kind Medal.
    EXPECT_EQ(std::any_cast<GashaType>(read("31,1")->parameter), GashaType::Medal);
    EXPECT_EQ(std::any_cast<StoryExtraSelect::StoryJumpParam>(read("StorySelect,ExtraStorySelect,12")->parameter).specialId, 12);
    // 9 stands for ExtraStorySelect here. "x" isn't a number, so the id falls back to 1.
    EXPECT_EQ(std::any_cast<StoryExtraSelect::StoryJumpParam>(read("StorySelect,9,x")->parameter).specialId, 1);
    EXPECT_EQ(std::any_cast<StorySelectView::Category>(read("StorySelect,EventSelect")->parameter), StorySelectView::Category::EventSelect);
    // Without a second word the screen opens with the category None, whereas a gasha without its
    // kind isn't accepted.
    EXPECT_EQ(std::any_cast<StorySelectView::Category>(read("StorySelect")->parameter), StorySelectView::Category::None);
    EXPECT_EQ(std::any_cast<ViewType>(read("Navi,Shop")->parameter), ViewType::Shop);
    // The screen is known, so there is a result, but it is marked as one that no longer leads
    // anywhere.
    EXPECT_TRUE(read("CampaignGasha")->isDead);
    // A screen that takes no parameter ignores what follows the comma.
    EXPECT_FALSE(read("JobSelect,1")->parameter.has_value());
}

TEST(RoomCarousel, TurnsTheShorterWay) {
    // Places on the ring are parts of one turn and are brought into the range from 0 to below 1.
    EXPECT_FLOAT_EQ(Ring::Normalized(-0.4f), 0.6f);
    EXPECT_FLOAT_EQ(Ring::Normalized(1.2f), 0.2f);
    // Measures from the front in the range from -0.5 to below 0.5, so 0.8 lies 0.2 before it, and
    // exactly opposite counts as -0.5.
    EXPECT_FLOAT_EQ(Ring::FromFront(0.8f), -0.2f);
    EXPECT_FLOAT_EQ(Ring::FromFront(0.5f), -0.5f);
    // From 0.9 to 0.1 the way leads over the ring's end: 0.2 forward instead of 0.8 back.
    EXPECT_NEAR(Ring::Way(0.9f, 0.1f), 0.2f, 1e-5f);
    EXPECT_NEAR(Ring::Way(0.1f, 0.9f), -0.2f, 1e-5f);
    // At exactly half a turn both ways are equally long; the negative one is taken in both
    // directions, so the result doesn't depend on the sign of the difference.
    EXPECT_LT(Ring::Way(0.1f, 0.6f), 0);
    EXPECT_LT(Ring::Way(0.6f, 0.1f), 0);
    // What stands in front is drawn larger than what lies to the side.
    EXPECT_GT(Ring::Scale(0), Ring::Scale(0.2f));
}

TEST(GreetingScript, TimesGoOn) {
    using Script = Greeting::GreetingMotionScript;
    Script script;
    // Rows begin with their time, followed by a command and its argument. A row without a command
    // is valid, and two rows may have the same time.
    script.sheets = {{"motion_001", {{0, "ACTION", "wave", 0}, {1, "", "", 0}, {1, "ACTION", "clap", 0}, {2, "ACTION", "wave", 0}}}};
    EXPECT_TRUE(script.ValidCheck());
    // Find turns 1 into the sheet "motion_001". Acts lists each act once, in the order of its
    // first use, so the second "wave" adds nothing.
    EXPECT_EQ(script.Find(1)->Acts(), (std::vector<std::string>{"wave", "clap"}));
    EXPECT_FALSE(script.Find(2));
    // The times are now 0, 3, 1, 2: the third row goes back, which makes the script invalid.
    script.sheets[0].list[1].time = 3;
    EXPECT_FALSE(script.ValidCheck());
    // "JUMP" is no command that the script knows, and one such row is enough to refuse it.
    script.sheets = {{"motion_001", {{0, "JUMP", "", 0}}}};
    EXPECT_FALSE(script.ValidCheck());
}
