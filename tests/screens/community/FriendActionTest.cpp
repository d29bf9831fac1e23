/*
 * Runs friend requests and the name popup in a live scene with the server of ServerScene. Act
 * starts an action, presses one chosen button, confirms what follows and hands back the reported
 * result with the number of reports. The server remembers what earlier steps did, so the order of
 * the calls within a test matters.
 */
#include "screens/community/FriendCommonContent.h"
#include "screens/community/NameSettingContent.h"
#include "tests/scenes/ServerScene.h"
#include "ui/controls/InputFieldWrap.h"

using namespace Ovra;

namespace {

struct FriendActions : ServerScene {
    using Type = FriendCommonContent::PopupType;
    // Counts the reports, since a result alone wouldn't show that the callback ran twice or not at
    // all.
    struct Told : FriendActionResult {
        int times = 0;
    };
    // Begins this action, presses the given button of the first popup, and confirms all others.
    Told Act(Type type, const char* who, PopupAnswer button) {
        Told told;
        Lumeth::FriendParameter param;
        param.user_id = who;
        FriendCommonContent::Start(type, param, [&](const FriendActionResult& result) { told = {result, told.times + 1}; });
        for (int i = 0; i < 3000 && told.times == 0; ++i) {
            Frames(1);
            const auto questions = Scenes::FindAll<FriendCommonContent>();
            // The exchange leaves None behind, so the chosen button is pressed just once, and from
            // the next frame on AnswerPopups deals with the rest. If no report comes within 3000
            // frames, `times` stays 0.
            if (button == PopupAnswer::None) AnswerPopups();
            else if (!questions.empty() && questions[0]->Window->IsInFront()) questions[0]->OnClickButton(std::exchange(button, PopupAnswer::None));
        }
        // Gives a second, unwanted report the time to arrive and be counted.
        Frames(60);
        return told;
    }
};

}  // namespace

TEST_F(FriendActions, TellTheirOutcomeOnceAllPopupsHaveGone) {
    using Connection::FriendState;
    const Told cancelled = Act(Type::Apply, "other-01", PopupAnswer::Cancel);
    EXPECT_EQ(cancelled.times, 1);
    // The player has backed out at the question, so no transmission has ended.
    EXPECT_FALSE(cancelled.endTransmission);

    const Told asked = Act(Type::Apply, "other-01", PopupAnswer::Ok);
    EXPECT_EQ(asked.times, 1);
    EXPECT_TRUE(asked.Success);
    EXPECT_EQ(asked.endFriendType, FriendState::Sent);

    EXPECT_TRUE(Act(Type::Apply, "other-01", PopupAnswer::Ok).Success);  // the request is there already, so nothing is left to do

    EXPECT_EQ(Act(Type::Apply, "other-13", PopupAnswer::Ok).endFriendType, FriendState::Accepted);  // this producer has asked first
    // Both are friends since the line above, so the server turns down a further request: the
    // transmission ends, but without success.
    const Told refused = Act(Type::Apply, "other-13", PopupAnswer::Ok);
    EXPECT_TRUE(refused.endTransmission);
    EXPECT_FALSE(refused.Success);
    EXPECT_EQ(Act(Type::Cancel, "other-13", PopupAnswer::Ok).endFriendType, FriendState::Accepted);  // isn't removed

    EXPECT_TRUE(Act(Type::Remove, "other-02", PopupAnswer::Ok).Success);
    EXPECT_TRUE(Act(Type::Remove, "other-02", PopupAnswer::Ok).Success);  // no longer a friend, so nothing is left to do

    // Button 3 accepts; by the time the second question appears, the chosen button is used up and
    // AnswerPopups confirms it.
    const Told accepted = Act(Type::Pending, "other-07", PopupAnswer{3});  // accepting asks another question
    EXPECT_EQ(accepted.times, 1);
    EXPECT_TRUE(accepted.Success);
    EXPECT_EQ(accepted.endFriendType, FriendState::Accepted);
}

TEST_F(FriendActions, TellNothingToAScreenThatIsLeftMeanwhile) {
    bool isTold = false;
    Lumeth::FriendParameter param;
    param.user_id = "other-01";
    FriendCommonContent::Start(Type::Apply, param, [&](const FriendActionResult&) { isTold = true; });
    Frames(120);
    Scenes::FindAll<FriendCommonContent>().at(0)->OnClickButton(PopupAnswer::Ok);
    // Leaves while the action is still under way; a longer wait could let it report before the
    // jump.
    Frames(2);
    ViewManager::Instance()->JumpView(ViewType::Navi);
    // Keeps running long after the jump, so that a late reply would have its chance to call back.
    for (int i = 0; i < 600; ++i) {
        Frames(1);
        AnswerPopups();
    }
    EXPECT_EQ(Current(), ViewType::Navi);
    EXPECT_FALSE(isTold);
}

TEST_F(FriendActions, NamesAreShortAndWritten) {
    const auto content = PopupManager::Instance()->ShowContent<Lumeth::NameSettingContent>("Navi/Profile/NameSettingContent");
    content->InputName = "Rita";
    for (int i = 0; i < 600 && !content->Window->IsInFront(); ++i) Frames(1);
    InputField& field = content->nameField->inputField();
    EXPECT_EQ(field.Text(), "Rita");
    field.BeginEdit();
    // Everything is selected first, so the typed text replaces the old one instead of being added
    // to it.
    const auto type = [&field](std::string_view text) {
        field.OnEditKey(EditKey::SelectAll, false);
        field.OnTyped(text);
    };
    type("ABCDEFGHIJKLMN");
    // Of the 14 letters, the field keeps the first 10.
    EXPECT_EQ(field.Text(), "ABCDEFGHIJ");
    type("");
    EXPECT_FALSE(content->Window->GetButton(1)->Enable());
    type("   ");
    content->OnClickButton(PopupAnswer::Ok);
    Frames(120);
    ASSERT_TRUE(content);  // a name of blanks alone is refused
    EXPECT_FALSE(content->Window->IsInFront());
    // The blanks stay in the field and are not taken over as the name.
    EXPECT_EQ(content->InputName, "Rita");
}
