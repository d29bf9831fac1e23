/*
 * Tests two helpers for text input: the filter that replaces characters which can't be shown, and
 * the Tab key that moves between fields.
 */
#include "engine/toolkit/InputField.h"
#include "shell/views/Effect2dGenerator.h"
#include "shell/views/InputNavigator.h"
#include "tests/frame/Tables.h"
#include "tests/support/TouchScreen.h"
#include "ui/controls/InputUtility.h"

struct InputUtilityTest : TableTest {};

TEST_F(InputUtilityTest, ReplacesWhatCantBeShown) {
    MakeTexts("common_square^□");
    const struct {
        const char *typed, *kept;
    } cases[] = {
        {"ひらカタｶﾅ漢字 ＡｂＣ１2\u3000\t", "ひらカタｶﾅ漢字 ＡｂＣ１2\u3000\t"},
        {"①Ж🎤", "□□□□"},
        {"Zoë Jose\u0301 Tie\u0302\u0301n q\u0301", "Zoë José Tiến q□"},
        {"~!♪々〆ヶ", "~!♪々〆ヶ"},
        {"<b>", "□b□"},
        {"1<2", "1<2"},
        {"><", "><"},
        {"<\n>", "<\n>"},
        {"<\n><a>", "□\n□□a□"},
        {"", ""},
    };
    // A combining accent joins its letter if a single character exists for both, so only the
    // accent on q becomes a square. Angle brackets stay in "1<2" and "<\n>", but once a text
    // contains something like "<a>", all its brackets are replaced, even those that would stay
    // alone.
    for (const auto& [typed, kept] : cases) EXPECT_EQ(Ovra::InputUtility::CheckInputText(typed), kept);
}

struct InputTest : TouchScreen {};

TEST_F(InputTest, TabLeadsDownwardsAndBackToTheFirst) {
    root->Add<InputNavigator>();
    InputField* fields[3];
    // Each field lies 100 below the one before, as the navigator is to go by position from top to
    // bottom.
    for (int i = 0; i < 3; ++i) fields[i] = Place("field", root, {100, 500.0f - 100 * i, 200, 50})->Add<InputField>();
    Play("key Tab");
    // While no field is selected, Tab must not pick one.
    EXPECT_FALSE(Pointer::Selected());
    fields[0]->BeginEdit();
    // Starting from field 0, the third press wraps round from the lowest field to the top.
    for (int expected : {1, 2, 0}) {
        Play("key Tab");
        EXPECT_EQ(Pointer::Selected(), fields[expected]->Host()) << expected;
        EXPECT_TRUE(fields[expected]->IsEdited()) << expected;
    }
}
