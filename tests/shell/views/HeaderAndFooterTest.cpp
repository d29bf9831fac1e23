/*
 * Checks the strips at the top and bottom of the screen against server replies that the tests
 * write themselves. The fixture puts its own reply objects into the connection's cache and keeps
 * pointers to them, so a test changes a field and calls Refresh to see it in the header. Times are
 * given relative to now, because vitality, tickets and campaigns all depend on the clock. The
 * footer test is one long walk in which each part starts from the screen and the marks that the
 * part before left behind.
 */
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TimeUtility.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "tests/scenes/MainScene.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Items.h"
#include "wire/Missions.h"

using namespace Ovra;
using Vyxo::GetGUI;

struct Strips : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        // Only screens with this flag show the footer, and the footer test passes through them.
        for (ViewType type : {ViewType::Gasha, ViewType::SongSelect, ViewType::Friend, ViewType::IdolAwakening})
            assets->flags[type] = [](ViewBase& view) { view.DisplayFooter = true; };
        Open(ViewType::Friend);
        auto& cache = Connection::Connection::Instance()->cache;
        // The cache and the fixture share the same object, so later changes to self need no new
        // reply.
        self = cache.getSelfReply = std::make_shared<Connection::GetSelfReply>();
        tickets = cache.getGashaMedalReply = std::make_shared<Connection::GetGashaMedalReply>();
        campaigns = cache.getCampaignListReply = std::make_shared<Connection::GetCampaignListReply>();
        self->max_level = 100;
        self->next_exp = 200;
        self->max_vitality = 60;
        self->auto_recover_interval = 300;
        // Vitality is not stored as a number but follows from the time at which it will be full.
        // Now means full.
        self->full_recover_date = In(0);
    }
    static std::string In(double seconds) { return TimeUtility::GetJsonTime(TimeUtility::GetNowTime().AddSeconds(seconds)); }
    static void Refresh() {
        // The header reads the values through UserData, so a changed reply stays invisible without
        // this.
        UserData::Instance()->Refresh();
        Frames(2);
    }
    static std::string Shown(int value) { return UIManager::Instance()->Header->GlobalHeaderTextList.at(value)->text; }
    // The index of the ticket icon that is shown.
    static int Urgency() {
        int shown = -1;
        for (int i = 0; i < 3; ++i)
            if (UIManager::Instance()->Header->GlobalHeaderGashaTicketImageList[i]->IsActive()) shown = i;
        return shown;
    }
    void AddCampaign(int button, double begin) {
        Connection::CampaignStatus& campaign = campaigns->campaign_list.emplace_back();
        // The size after the insertion, so the ids count up from 1 and stay distinct.
        campaign.mst_campain_id = int(campaigns->campaign_list.size());
        campaign.footer_button = {button};
        campaign.start_date = In(begin);
    }
    static Vyxo::VyxoGUI Root(int button) { return UIManager::Instance()->Footer->RootButtonObjectList.at(button).Get(); }

    std::shared_ptr<Connection::GetSelfReply> self;
    std::shared_ptr<Connection::GetGashaMedalReply> tickets;
    std::shared_ptr<Connection::GetCampaignListReply> campaigns;
};

TEST_F(Strips, TheHeaderShowsThePlayersNumbers) {
    self->level = 7;
    self->exp = 50;
    self->money = 1234567;
    // Nine whole intervals of 300 seconds and a part of a tenth are left, so ten points are
    // missing: 50 of 60. The next point comes in 125.5 seconds.
    self->full_recover_date = In(300 * 9 + 125.5);
    tickets->gasha_medal_max = 2;
    tickets->gasha_medal.expire_date_list = {In(86400 * 9)};
    Refresh();
    EXPECT_EQ(Shown(0), "7");
    EXPECT_EQ(Shown(1), "50/200");
    // The last digit is left out, because the countdown goes on while the test runs. It starts
    // near 2:05, so a few seconds do no harm.
    EXPECT_EQ(Shown(2).substr(0, 9), "+1 in 2:0");
    EXPECT_EQ(Shown(3), "50/60");
    EXPECT_EQ(Shown(5), "1,234,567");
    EXPECT_EQ(Shown(6), "1");
    const UIHeader& header = *UIManager::Instance()->Header;
    EXPECT_EQ(GetGUI(header.GlobalHeaderLvBar).Image->share, 0.25f);
    EXPECT_EQ(GetGUI(header.EventHeaderVitalityBar).Image->share, 50 / 60.0f);

    // The level now equals max_level, so the text is MAX and the bar is full, although exp is
    // still 50 of 200.
    self->level = 100;
    self->full_recover_date = In(-1);
    tickets->gasha_medal.expire_date_list.push_back(In(86400 * 9));
    Refresh();
    EXPECT_EQ(Shown(1), "MAX");
    EXPECT_EQ(Shown(2), "MAX");
    EXPECT_EQ(Shown(3), "60/60");
    // The second ticket reaches gasha_medal_max, and a full stock is shown in red.
    EXPECT_EQ(Shown(6), Vyxo::Red("2"));
    EXPECT_EQ(GetGUI(header.GlobalHeaderLvBar).Image->share, 1);
}

TEST_F(Strips, TicketsThatEndSoonStandOut) {
    // The values lie just beside the limits of one day and four days: 23 and 25 hours, 95 and 97
    // hours. A ticket that has already run out counts as most urgent.
    const struct {
        double hours;
        int urgency;
    } cases[] = {{-5, 2}, {23, 2}, {25, 1}, {95, 1}, {97, 0}};
    for (const auto& [hours, urgency] : cases) {
        // The later date comes first, so the test fails if only the first entry of the list is
        // looked at.
        tickets->gasha_medal.expire_date_list = {In(86400 * 30), In(3600 * hours)};
        Refresh();
        EXPECT_EQ(Urgency(), urgency) << hours;
    }
    tickets->gasha_medal.expire_date_list.clear();
    Refresh();
    // No tickets at all look the same as tickets with plenty of time.
    EXPECT_EQ(Urgency(), 0);
}

TEST_F(Strips, TheFooterMarksWhereThePlayerIsAndWhatGoesOn) {
    EXPECT_EQ(Root(1).GetGUI("NewIcon/Text").GetText(), "NEW");  // written in the template, without a key
    AddCampaign(40, -10);
    AddCampaign(60, 1000);  // still to come
    AddCampaign(60, -10);   // a button shows only its first campaign
    AddCampaign(22, -500);
    AddCampaign(24, -100);
    UIFooter& footer = *UIManager::Instance()->Footer;
    footer.OnClickButton(3);
    Settle();
    const auto isSelected = [](int button) { return Root(button).GetGUI("Active").Active(); };
    EXPECT_TRUE(isSelected(3));
    EXPECT_FALSE(isSelected(0));
    // The button of the current screen can't be pressed again.
    EXPECT_FALSE(Root(3).GetGUI("Active").VyxoButton->Enable());
    EXPECT_TRUE(Root(4).GetGUI("Invalid").Active());  // a beginner has no jobs yet

    // A group closes when the other one opens, or when one of its buttons opens a screen.
    footer.OnClickButton(1);
    // No frames pass between the two clicks, so the second group opens while the first has only
    // just begun to.
    footer.OnClickButton(2);
    Frames(30);
    EXPECT_FALSE(footer.ButtonGroupList[1]->Host()->IsActive());
    EXPECT_TRUE(footer.ButtonGroupList[2]->Host()->IsActive());
    footer.OnClickButton(1);
    Frames(30);
    footer.ButtonGroupList[1]->OnClickButton(3);
    Settle();
    EXPECT_EQ(Current(), ViewType::IdolAwakening);
    EXPECT_FALSE(footer.IsShowSubButton());
    // The mark moves from button 3 to button 1, because the screen was opened from that button's
    // group.
    EXPECT_TRUE(isSelected(1));
    EXPECT_FALSE(isSelected(3));

    // From a screen opened by the footer, back leads home. An open group closes with its screen.
    ViewManager::Instance()->JumpView(ViewType::Friend);
    Settle();
    EXPECT_TRUE(isSelected(1));
    // Opens a group over the current screen. The first press of back below must both leave the
    // screen and close the group.
    footer.OnClickButton(2);
    Frames(30);
    // The way back ends at the transition screen, not directly at Home, since that is the screen
    // that leads home.
    for (const ViewType expected : {ViewType::IdolAwakening, ViewType::SceneTransition}) {
        PressBack();
        Settle();
        EXPECT_EQ(Current(), expected);
        EXPECT_FALSE(footer.ButtonGroupList[2]->Host()->IsActive());
    }

    // It also marks the way of a player who came to the group's screen by another button.
    for (const ViewType next : {ViewType::IdolAwakening, ViewType::Friend}) {
        ViewManager::Instance()->JumpView(next);
        Settle();
        EXPECT_TRUE(isSelected(1));
    }
}
