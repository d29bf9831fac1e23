/*
 * Checks the lounge screens in two ways. The plain tests call single rules with made-up data:
 * which action a lounge offers, when its master counts as absent, and how conditions and colours
 * are turned into keys and tags. The fixture then runs real lounge screens against the server,
 * jumps to one of them and waits to see where the player ends up.
 */
#include "engine/data/Resources.h"
#include "screens/lounges/LoungeCommonColor.h"
#include "screens/lounges/LoungeConditions.h"
#include "screens/lounges/LoungeDetailInfoView.h"
#include "screens/lounges/LoungeSideMenu.h"
#include "tests/scenes/ServerScene.h"
#include "ui/core/Extensions.h"

using namespace Ovra;
using namespace Ovra::Connection;
using Lumeth::LoungeDetailInfoView;
using From = Lumeth::LoungeDetailArgs::LoungeDetailType;
using Type = LoungeCommonTextContent::PopupType;

// The viewed lounge is "a", and own is the lounge the player belongs to or has applied to. An
// application to "b" doesn't keep her from joining "a", but being a member of "b" does. For her
// own lounge the state decides: an application can be withdrawn, a member can go, and the master
// can break it up.
TEST(Lounges, OfferWhatFitsThePlayer) {
    const auto free = LoungeApprovalType::Free, approval = LoungeApprovalType::Approval;
    const auto none = LoungeUserState::None, applying = LoungeUserState::Applying, accepted = LoungeUserState::Accepted;
    const struct {
        LoungeApprovalType rule;
        const char* own;
        LoungeUserState state;
        bool isMaster;
        Type type;
    } cases[] = {{free, "", none, false, Type::Join},      {approval, "", none, false, Type::Apply},
                 {free, "b", applying, false, Type::Join}, {approval, "b", applying, false, Type::Apply},
                 {free, "b", accepted, false, Type::None}, {free, "a", applying, false, Type::Leave},
                 {free, "a", accepted, false, Type::Out},  {approval, "a", accepted, true, Type::Breakup}};
    for (const auto& item : cases) {
        LoungeStatus lounge;
        lounge.lounge_id = "a";
        lounge.approval_type = item.rule;
        GetSelfLoungeReply self;
        self.lounge.lounge_id = item.own;
        self.lounge_user.lounge_user_state = item.state;
        self.lounge_user.is_master = item.isMaster;
        const auto action = LoungeDetailInfoView::ActionFor(lounge, self, From::SideMenu);
        EXPECT_EQ(action.type, item.type) << item.own << int(item.state);
        EXPECT_EQ(action.isMaster, item.isMaster);
        // Once the lounge is deleted, each of the cases above must offer nothing.
        lounge.is_deleted = true;
        EXPECT_EQ(LoungeDetailInfoView::ActionFor(lounge, self, From::SideMenu).type, Type::None);
    }
}

TEST(Lounges, CanBeTakenOverFromAMasterWhoIsAwayForAWeek) {
    LoungeStatus lounge;
    lounge.master_user_summary.last_login_date = "2026-05-01T12:00:00+0000";
    // The login was on May 1 at 12:00. Seven days are complete on May 8 at 12:00, and that moment
    // already counts.
    EXPECT_FALSE(LoungeSideMenu::IsMasterAbsent(lounge, DateTime(2026, 5, 8, 11, 0, 0)));
    EXPECT_TRUE(LoungeSideMenu::IsMasterAbsent(lounge, DateTime(2026, 5, 8, 12, 0, 0)));
}

TEST(Lounges, UnknownConditionsReadAsNone) {
    EXPECT_STREQ(Lumeth::KeyOf(LoungeMoodType::Rude), "lounge_condition_pu_10");
    // 7 and -1 stand for values the client doesn't know, above and below the known ones. They must
    // not read outside a table.
    EXPECT_STREQ(Lumeth::KeyOf(LoungeApprovalType(7)), "lounge_condition_pu_01");
    EXPECT_STREQ(Lumeth::KeyOf(LoungePlayStyleType(-1)), "lounge_condition_pu_01");
}

TEST(Lounges, PackTheirColours) {
    using Lumeth::LoungeCommonColor;
    // The tag has two hex digits for each channel, the last for opacity, while Color takes
    // fractions of 255.
    EXPECT_EQ(Lumeth::LoungeCommonColorEx::ToColorStartTag(LoungeCommonColor::TextGreen), "<color=#00980BFF>");
    EXPECT_EQ(Lumeth::LoungeCommonColorEx::ToColor(LoungeCommonColor::TextBlue), Color(60 / 255.0f, 60 / 255.0f, 160 / 255.0f, 1));
}

// Five lounge screens are the real ones. All other screens only record their events.
struct LoungeScreens : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        for (const ViewType type :
             {ViewType::LoungeTopCtrl, ViewType::LoungeTop, ViewType::LoungeChatTop, ViewType::LoungeMemberList, ViewType::LoungeDetailInfo})
            assets->blueprints[type] = Resources::Get<SceneObject>("Views/" + TraceView::NameOf(type));
    }
    // Runs until the given screen is current and at rest, so one that is merely passed on the way
    // doesn't count. Returns false after 3000 frames.
    static bool Reaches(ViewType type) {
        for (int i = 0; i < 3000; ++i) {
            Frames(1);
            AnswerPopups();
            const auto view = ViewManager::Instance()->CurrentView();
            // The entry screen just leads on to another, so its alpha is checked in each frame in
            // which it is current.
            if (view && view->ViewType == ViewType::LoungeTopCtrl) EXPECT_EQ(Vyxo::GetGUI(view).GetAlpha(), 0);  // never visible
            if (IsAtRest() && Current() == type) return true;
        }
        return false;
    }
    // The first screen need not stay: the result tells whether the jump ends at the second.
    static bool Leads(ViewType from, ViewType to) {
        ViewManager::Instance()->JumpView(from);
        return Reaches(to);
    }
};

TEST_F(LoungeScreens, LeadBackToTheTopWhenTheLoungeIsGone) {
    // The player has no lounge yet, so the entry leads to the top. With a lounge, the same jump
    // leads to its chat.
    EXPECT_TRUE(Leads(ViewType::LoungeTopCtrl, ViewType::LoungeTop));
    // Sent to the server directly, without the screen for it. The entry has to notice the new
    // lounge by itself.
    Answer<CreateLoungeReply>(Server().CreateLounge({.name = "Test", .approval_type = LoungeApprovalType::Free}));
    EXPECT_TRUE(Leads(ViewType::LoungeTopCtrl, ViewType::LoungeChatTop));
    PressBack();
    EXPECT_TRUE(Reaches(ViewType::Friend));  // skips the entry screen, which would open the lounge again

    // Deleted the same way. Screens that need a lounge must then give way to the top instead of
    // staying open without one.
    Answer<DeleteLoungeReply>(Server().DeleteLounge());
    for (const ViewType type : {ViewType::LoungeChatTop, ViewType::LoungeMemberList, ViewType::LoungeDetailInfo})
        EXPECT_TRUE(Leads(type, ViewType::LoungeTop));
}
