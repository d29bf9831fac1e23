/*
 * Checks the lookups that turn tables into character data. The tables are small JSON texts in
 * which a list of column names, "means", says where each value of a row is found. From such rows
 * come the physique of a character, the asset and bundle names that PartsAssembler puts together
 * from idol and costume, and the motion categories. The last test covers the variants of motion
 * bundles and their table rows.
 */
#include <gtest/gtest.h>

#include "chara/model/CharacterMotionVaries.h"
#include "chara/model/CharacterMotionVariesData.h"
#include "chara/model/PartsAssembler.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "engine/data/Json.h"

using namespace Ovra;
using namespace Ovra::CharaInternal;

namespace {

TEST(TablesTest, APhysiqueHoldsWhatItsRowGives) {
    // The columns are in no special order, one name occurs twice and several values are unusable.
    // Values are found by column name, so none of this may shift the others.
    const auto table = Json::Read<SoulDatas>(R"({"date": "", "means": ["Extra", "BodySize", "CharacterId", "SkinColorR", "SkinColorG", "SkinColorB",
        "CheekReddenColorR", "CheekReddenColorG", "CheekReddenColorB", "BodyScale", "SwayBreastDrag", "BodySize"],
        "characters": [{"values": ["?", "0.25", "001mir", "255", "51", "0", "9", "-1", "9", "NaN", "much", "0.75"]}, {"values": ["?"]}]})");
    const CharacterSoul soul("001mir", table.characters[0], table.means);
    EXPECT_EQ(soul.bodyScale.value(), 1);  // BodyScale counts as 1 if its text is no number
    EXPECT_TRUE(soul.bodyScale.isValid);
    EXPECT_EQ(soul.bodySize.value(), 0.25f);  // two columns have this name: the first counts
    // Colours are stored as 0 to 255 and divided by 255: 51 becomes 0.2.
    EXPECT_EQ(soul.skinColor.value(), Color(1, 0.2f, 0));
    // One bad part, here the -1, makes the whole colour invalid.
    EXPECT_FALSE(soul.cheekReddenColor.isValid);
    // The table has no columns for this colour.
    EXPECT_FALSE(soul.inherentColor.isValid);
    // Unlike BodyScale, this value has no fallback number: "much" leaves it invalid, and it is
    // then shown as dashes.
    EXPECT_FALSE(soul.swayBreastDrag.isValid);
    EXPECT_EQ(soul.swayBreastDrag.ToString(), "-----");
    EXPECT_FALSE(CharacterSoul("x", table.characters[1], table.means).bodySize.isValid);  // the row is too short for this column
}

TEST(TablesTest, RowsAreWrittenWhereTheirColumnsAre) {
    const ColumnNames means = SoulDataCharacter::CreateMeans();
    ASSERT_EQ(means.size(), 17u);
    // The row needs one value for each column, since the setters write to the position of the
    // column's name.
    SoulDataCharacter row(int(means.size()));
    row.SetSkinColor(means, {1, 2, 3});
    row.SetBodyScale(means, 0.5f);
    // No column has the right name here, so nothing is written and the 0.5 from above remains.
    row.SetBodyScale({"None"}, 9);
    EXPECT_EQ(row.GetSkinColor(means), (SoulDataColor3i{1, 2, 3}));
    EXPECT_EQ(row.GetBodyScale(means), 0.5f);
    // The sevens reveal a partial write: "1,x,3" fails after its first number could be read, and r
    // must still be 7.
    SoulDataColor3i color{7, 7, 7};
    EXPECT_FALSE(SoulDataColor3i::TryParse("1,2", color));
    EXPECT_FALSE(SoulDataColor3i::TryParse("1,x,3", color));
    EXPECT_EQ(color.r, 7);
    EXPECT_TRUE(SoulDataColor3i::TryParse("1,2,3", color));
    EXPECT_EQ(color.ToString(), "1,2,3");
}

class AssemblerTest : public testing::Test {
protected:
    void SetUp() override {
        // Each row stands for one way to choose the head: "cos" takes that of the costume, "imp"
        // that of a named other costume, and "def" the default one. The second costume has a
        // number that can't be read and must not disturb the first.
        parts_.SetCostumes(Json::Read<PartsSetDatas>(R"({"costumes": [
            {"category": "sr", "number": "001", "dir_post": "abc", "characters": {
                "means": ["CharacterId", "BodyVariation", "HeadModelType", "HeadCategory", "HeadNumber"],
                "characters": [{"values": ["002tov", "a", "cos", "", ""]}, {"values": ["003sel", "b", "imp", "ss", "12"]},
                               {"values": ["004ayu", "c", "imp", "ss", ""]}, {"values": ["005rin", "c", "def", "", ""]}]}},
            {"category": "ex", "number": "many"}]})"));
        // The two idols differ on purpose: one has both categories, the other has an empty one.
        parts_.SetMotions(Json::Read<MotionAttributeDatas>(R"({"means": ["LumethWalkCategory", "CharacterId", "CommuCategory"],
            "characters": [{"values": ["pas", "002tov", "col"]}, {"values": ["CUT", "003sel", ""]}]})"));
    }
    PartsAssembleInfo Info(std::string id, std::string costume, int number, int color, bool adds) {
        // The descriptor is a member because GetInfo also writes to it; a test can look up the
        // chosen variation afterwards.
        desc_ = CharacterDescriptor();
        desc_.id = std::move(id);
        desc_.costumeName = std::move(costume);
        desc_.costumeNumber = number;
        desc_.costumeColor = color;
        return parts_.GetInfo(desc_, adds);
    }
    PartsAssembler parts_;
    CharacterDescriptor desc_;
};

TEST_F(AssemblerTest, ModelsAreNamedByIdolAndCostume) {
    struct Case {
        const char *id, *costume;
        int number, color;
        const char *head, *body;
    };
    // A colour above 1 adds a hundred for each step: number 2 in colour 3 becomes 2 + 2 * 100 =
    // 202, while colours 0 and 1 leave the number alone. The head keeps "_v2" and the body drops
    // it. The costume "ex" has no idol in its body name, and without a table row its variation
    // stays empty. An empty head number turns into -001.
    for (const Case& c : {
             Case{"001mir", "pr", 1, 1, "Chara/head/ch_pr001_001mir/ch_pr001_001mir", "Chara/body/cb_pr001_001mir/cb_pr001_001mir"},
             Case{"024elo_v2", "ss", 2, 0, "Chara/head/ch_ss002_024elo_v2/ch_ss002_024elo_v2", "Chara/body/cb_ss002_024elo/cb_ss002_024elo"},
             Case{"001mir", "ex", 2, 3, "Chara/head/ch_ex202_001mir/ch_ex202_001mir", "Chara/body/cb_ex202/cb_ex202_"},
             Case{"002tov", "sr", 1, 1, "Chara/head/ch_sr001_002tov/ch_sr001_002tov", "Chara/body/cb_sr001_abc/cb_sr001_a"},
             Case{"003sel", "sr", 1, 1, "Chara/head/ch_ss012_003sel/ch_ss012_003sel", "Chara/body/cb_sr001_abc/cb_sr001_b"},
             Case{"004ayu", "sr", 1, 1, "Chara/head/ch_ss-001_004ayu/ch_ss-001_004ayu", "Chara/body/cb_sr001_abc/cb_sr001_c"},
             Case{"005rin", "sr", 1, 1, "Chara/head/ch_pr001_005rin/ch_pr001_005rin", "Chara/body/cb_sr001_abc/cb_sr001_c"},
         }) {
        const PartsAssembleInfo info = Info(c.id, c.costume, c.number, c.color, false);
        EXPECT_EQ(info.head_asset_name, c.head);
        EXPECT_EQ(info.body_asset_name, c.body);
        EXPECT_TRUE(info.head_additional_asset_names.empty());
    }
    // Number 101 is costume 1 in its second colour, so it still finds the directory ending "abc"
    // of costume 001.
    EXPECT_EQ(parts_.CreateBodyName("002tov", "sr", 101, "a"), "Chara/body/cb_sr101_abc/cb_sr101_a");
    // The folders, with either kind of slash, and the last extension are cut off. Earlier dots
    // stay.
    EXPECT_EQ(PartsAssembler::asset_name_to_bundle_name("a/b\\c.d.e"), "c.d");
}

TEST_F(AssemblerTest, AnotherColourAddsToTheUsualModels) {
    // With the last argument true, the usual models keep the plain number and the colour comes as
    // additional bundles. In the cases above the colour changed the main names instead.
    const PartsAssembleInfo info = Info("002tov", "sr", 1, 3, true);
    EXPECT_EQ(info.head_bundle_name, "ch_sr001_002tov");
    EXPECT_EQ(info.body_bundle_name, "cb_sr001_a");
    EXPECT_EQ(desc_.costumeVariation, "a");
    // The head of 001mir is added for other idols, too. For herself it must not appear twice, as
    // the check of her list below shows.
    EXPECT_EQ(info.head_additional_bundle_names, (std::vector<std::string>{"ch_sr201_002tov", "ch_sr201_001mir"}));
    EXPECT_EQ(info.body_additional_bundle_names, std::vector<std::string>{"cb_sr201_a"});
    EXPECT_EQ(Info("001mir", "sr", 1, 2, true).head_additional_bundle_names, std::vector<std::string>{"ch_sr101_001mir"});
    // Colour 1 is the usual one, so there is nothing to add.
    EXPECT_TRUE(Info("002tov", "sr", 1, 1, true).body_additional_bundle_names.empty());
}

TEST_F(AssemblerTest, WhoeverIsUnknownMovesCutely) {
    using enum CharacterCommuMotionCategory;
    EXPECT_EQ(parts_.GetCommuMotionCategory("002tov"), Cool);
    EXPECT_EQ(parts_.GetLumethWalkMotionCategory("002tov"), Passion);
    // Her category is empty in the table, which counts as unknown.
    EXPECT_EQ(parts_.GetCommuMotionCategory("003sel"), Cute);
    EXPECT_EQ(parts_.GetLumethWalkMotionCategory("003sel"), Cute);
    // An assembler that was given no tables must answer as well.
    EXPECT_EQ(PartsAssembler().GetCommuMotionCategory("002tov"), Cute);
    const CharacterSoul soul = parts_.GetSoul("002tov");
    // There is no table of physiques here, so the soul holds the id and its other values stay
    // invalid.
    EXPECT_EQ(soul.characterId.value(), "002tov");
    EXPECT_FALSE(soul.bodyScale.isValid);
}

TEST(TablesTest, VariationsOfMotions) {
    CharacterMotionVaries varies;
    // A new bundle has the normal variant from the start. Adding the same name again returns the
    // same object, so this reference stays usable.
    CharacterMotionVarieBundle& bundle = varies.GetCategory(AnimBundleCategory::Lumeth).AddBundle("walk");
    EXPECT_TRUE(bundle.HasVarie(AnimBundleVarie::Normal));
    EXPECT_FALSE(bundle.HasVarie(AnimBundleVarie::Reduction));
    EXPECT_EQ(&varies.GetCategory(AnimBundleCategory::Lumeth).AddBundle("walk"), &bundle);
    // Each category has its own bundles, and one that isn't found gives null.
    EXPECT_FALSE(varies.GetCategory(AnimBundleCategory::Commu).FindBundle("walk"));

    // The order of the columns is reversed on purpose, so that the name has to go to the second
    // value.
    CharacterMotionVarieBundleData row({"Normal", "BundleName"}, 2);
    row.SetBundleName("walk");
    row.SetHasVarie(AnimBundleVarie::Normal, true);
    row.SetHasVarie(AnimBundleVarie::Reduction, true);  // this variant has no column
    EXPECT_EQ(row.vals, (std::vector<std::string>{"o", "walk"}));
    // The second argument is the answer for a variant without a column. If there is a column, its
    // value decides, as the last check of this row shows.
    EXPECT_TRUE(row.HasVarie(AnimBundleVarie::Reduction, true));
    EXPECT_FALSE(row.HasVarie(AnimBundleVarie::Reduction, false));
    row.SetHasVarie(AnimBundleVarie::Normal, false);
    EXPECT_FALSE(row.HasVarie(AnimBundleVarie::Normal, true));
    EXPECT_EQ(CharacterMotionVarieCategoryData(AnimBundleCategory::Pose2D).category, "Pose2D");
}

}  // namespace
