// Names from paths, texts cut to a width, column tables, and geometry.
#include <gtest/gtest.h>

#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/MathUtility.h"
#include "frame/data/StringUtility.h"
#include "frame/data/Utility.h"
#include "tests/frame/Tables.h"
#include "ui/core/VyxoGUI.h"

namespace {
// Missing is a column that has a name in the test below but no value in the row.
enum class Item { ItemId, Position, Missing };
ENUM_NAMES(Item)
DESCRIBE_ENUM(Item, ItemId, Position, Missing)
}  // namespace

TEST(StringUtility, CutsNamesOutOfPaths) {
    using namespace StringUtility;
    EXPECT_EQ(RemovePath("folder/sub\\name.ext"), "name.ext");
    EXPECT_EQ(RemovePath("a\\b/name"), "name");
    // The dot is sought in the whole path, so a dot in a folder's name cuts off the file's name as
    // well.
    EXPECT_EQ(RemoveExtension("v1.2/name"), "v1");
    // The two results are "a/b", without its last slash, and "c.png", since a text without a slash
    // comes back whole.
    EXPECT_EQ(OnlyPath("a/b/c.png") + OnlyPath("c.png"), "a/bc.png");
    // The last Resources folder counts, and only the last extension goes.
    EXPECT_EQ(FileNameToResourceName("Assets/Resources/x/Resources/Chara/body.model.asset"), "Chara/body.model");
    EXPECT_EQ(FileNameToAssetImportName("/home/Assets/old/Assets/a.png"), "Assets/a.png");
}

TEST_F(TableTest, WhatPlayersWriteIsCutToItsPlaceAndKeepsItsTags) {
    MakeTexts("common_string_size_over^{0}…");
    SceneObject* object = SceneObject::Create("text");
    auto* text = object->Add<Text>();
    // Makes the rectangle just wide enough for place, then returns what is left of words. The
    // added 0.01 keeps rounding from cutting a text that fits exactly.
    const auto shown = [&](std::string_view words, std::string_view place) {
        object->place.MakeRect().SetSizeDelta({TextLayout::WidthOf(place, {.size = text->size, .hasMarkup = false}) + 0.01f, 40});
        Ovra::GeneralUtility::SetTextRestrictByWidth(object, words);
        return text->text;
    };
    // The tag is measured and shown as plain characters, so it takes up room like any other
    // letters and changes no size.
    EXPECT_EQ(shown("<size=99>ÄÄ", "<size=99>ÄÄ"), "<size=99>ÄÄ");
    EXPECT_EQ(shown("<size=99>ÄÄÄÄ", "<size=99>Ä…"), "<size=99>Ä…");
    // Where no letter fits, the mark alone remains.
    EXPECT_EQ(shown("WWW", "i"), "…");
    EXPECT_EQ(shown(std::string(20000, 'i'), "iii…"), "iii…");
    EXPECT_FALSE(text->hasMarkup);
}

TEST(ColumnTable, IsReadByTheNamesOfItsColumns) {
    using namespace Ovra::Utility;
    // Names must match in case, and the first match counts: ItemId leads to "7", neither to the
    // "0" of itemid nor to the "8" of the second ItemId.
    const Columns means{"itemid", "ItemId", "Position", "ItemId", "Missing"};
    Columns values{"0", "7", "far", "8"};
    EXPECT_EQ(get_string_value(means, values, Item::ItemId, "none"), "7");
    EXPECT_EQ(get_string_value(means, values, Item::Missing, "none"), "none");  // a column without a value
    // "far" is no number, so the default comes back.
    EXPECT_EQ(get_float_value(means, values, Item::Position, 2.5f), 2.5f);
    set_float_value(means, values, Item::Position, -0.25f);
    // The row has four values and Missing is the fifth column, so this changes nothing and the row
    // doesn't grow.
    set_string_value(means, values, Item::Missing, "lost");
    EXPECT_EQ(get_float_value(means, values, Item::Position, 0), -0.25f);
    EXPECT_EQ(values, (Columns{"0", "7", "-0.25", "8"}));
}

TEST(MathUtility, AnglesFoldOnce) {
    using namespace Ovra::MathUtility;
    EXPECT_EQ(snormDegree(540), 180);
    // -10 becomes 350, but 360 stays 360 and isn't folded to 0, which makes 710.
    EXPECT_EQ(unormDegree(-10) + unormDegree(360), 710);
    // The way from the first point to the second is (-1, -5, 0). Its height doesn't count, and
    // atan2(-1, 0) is -90 degrees.
    EXPECT_NEAR(calcDirection({1, 5, 1}, {0, 0, 1}), -90, 1e-4);
    EXPECT_NEAR(calcPinch({0, 0, 1}, {1, 0, 0}, {0, 1, 0}), 90, 1e-4);
    EXPECT_NEAR(calcPinch({0, 0, 1}, {1, 0, 0}, {0, -1, 0}), -90, 1e-4);
    // 25 lies beyond the range 10 to 20, so the result stops at 1 instead of reaching 1.5.
    EXPECT_EQ(remap(10, 20, 25, 0, 1), 1);

    // The short way from 170 to -170 is 20 degrees across the seam, and half of it leads to 180.
    EXPECT_EQ(lerpDegreeAsymptotic(170, -170, 0.5f, 1), 180);
    // A tenth of the way would be 0.4, which is raised to the smallest step, 1.
    EXPECT_EQ(lerpDegreeAsymptotic(0, 4, 0.1f, 1), 1);
    EXPECT_EQ(lerpDegreeAsymptotic(0, -0.5f, 0.5f, 1), 0);
}

TEST(MathUtility, LinesMeetUnlessTheyAreParallel) {
    using namespace Ovra::MathUtility;
    Line bridge;
    std::array<float, 2> param;
    ASSERT_TRUE(calcBridgeOfTwoLines(bridge, param, Line{Vector3(0, 0, 0), Vector3(2, 0, 0)}, Line{Vector3(1, 3, -1), Vector3(1, 3, 1)}));
    EXPECT_EQ(bridge[0], Vector3(1, 0, 0));
    EXPECT_EQ(bridge[1], Vector3(1, 3, 0));
    EXPECT_FALSE(calcBridgeOfTwoLines(bridge, param, Line{Vector3(0, 0, 0), Vector3(1, 0, 0)}, Line{Vector3(0, 0, 0), Vector3(2, 0, 0)}));
    EXPECT_FALSE(calcBridgeOfTwoLines(bridge, param, Line{Vector3(0, 0, 0), Vector3(1, 0, 0)}, Line{Vector3(0, 1, 0), Vector3(2, 1, 0)}));
    // A failed call also clears the bridge that the first call had found.
    EXPECT_EQ(bridge[0], Vector3());

    Vector3 foot;
    float t;
    // The line is a point and a direction, and t counts in lengths of that direction: 1 + 1 * 2 =
    // 3. A direction of zero length fails.
    ASSERT_TRUE(calcPerpendicularToVector(foot, t, {3, 4, 0}, {1, 0, 0}, {2, 0, 0}));
    EXPECT_EQ(foot, Vector3(3, 0, 0));
    EXPECT_EQ(t, 1);
    EXPECT_FALSE(calcPerpendicularToVector(foot, t, {1, 0, 0}, {1, 0, 0}, {}));
}
