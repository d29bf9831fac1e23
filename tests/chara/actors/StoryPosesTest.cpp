/*
 * Checks the rules that decide which Commu poses a character can show and which bundles and clips
 * they need. The static functions of CharacterManager_Commu answer by category, pose and
 * variation, and an instance reads pose sets from a JSON table. CommuPoseTable joins an idol, a
 * pose set and an optional list of requested poses into entries that are valid or not. Bundles and
 * clips are then derived from those entries.
 */
#include <algorithm>

#include "chara/actors/CommuPoseTable.h"
#include "tests/chara/runtime/CharacterTest.h"

namespace Ovra {
namespace {

using Tables = CharacterManager_Commu;
using Category = CharacterCommuMotionCategory;

std::string Joined(const std::vector<std::string>& all) {
    std::string text;
    for (const std::string& one : all) text += (text.empty() ? "" : " ") + one;
    return text;
}

TEST(StoryPoses, WhoHasWhich) {
    // Combined poses are left out here: a10_p11 is not listed, although it has a variation d as
    // well.
    EXPECT_EQ(Joined(Tables::ListValidPoses(Category::Cute, "d")), "p04 p05 a10 a16");
    EXPECT_EQ(Joined(Tables::ListValidPoses(Category::Cool, "3")), "a19");
    EXPECT_EQ(Joined(Tables::ListValidPoses(Category::None, "a")), "");
    EXPECT_EQ(Joined(Tables::ListValidVariation(Category::Passion, "p22")), "");
    EXPECT_EQ(Joined(Tables::ListValidVariation(Category::Cute, "p22")), "a");
    EXPECT_EQ(Joined(Tables::ListValidVariation(Category::Cute, "a10_p11")), "a b c d");
    // The first pair gives the list its type, and the others in braces follow it. Numbers are
    // matched as text, so "1" without its leading zero finds nothing.
    for (const auto& [number, name] : {std::pair("05", "p05"), {"10_11", "a10_p11"}, {"18_01", "p18_e01"}, {"1", ""}, {"99", ""}})
        EXPECT_EQ(Tables::GetPoseNameFromPoseNumber(number), name);
    // The index counts from 0 while the names count from 1: p18_e02 gives 1, and p18_e00 gives -1
    // like any name that doesn't fit.
    for (const auto& [name, index] : {std::pair("p18_e02", 1), {"p18_a", -1}, {"p18_e00", -1}})
        EXPECT_EQ(Tables::GetPrivateEtcPoseIndex(name), index) << name;
}

TEST(StoryPoses, SetsComeFromATable) {
    Tables tables;
    // "means" names the columns, and each "vals" fills them in the same order. A category may be a
    // name or a number, as "2" for Passion shows.
    tables.SetPoseSets(R"({"sets": {"means": ["SetName", "Category", "p05", "p06", "p99"],
                                    "sets": [{"vals": ["one", "Cool", "", "b", "c"]}, {"vals": ["one", "Cute", "a", "a", "a"]}, {"vals": ["two", "2", "d", "", ""]}]},
                           "assigns": {"means": ["CharacterId", "SetName"],
                                       "assigns": [{"vals": ["001mir", "one"]}, {"vals": ["001mir", "two"]}, {"vals": ["002tov", "two"]}, {"vals": ["003sel", "three"]}]}})");
    const auto first = tables.GetPoseSet("001mir");
    ASSERT_TRUE(first);
    EXPECT_EQ(first->category, Category::Cool);
    // In the first row p05 is empty and p99 is not a pose, which leaves p06 alone.
    EXPECT_EQ(first->variations.size(), 1u);
    EXPECT_EQ(*first->variations.Find("p06"), "b");
    // She has several sets, and asking again gives another one.
    EXPECT_NE(tables.GetPoseSet("001mir"), first);
    EXPECT_EQ(tables.GetPoseSet("002tov")->category, Category::Passion);
    // One is assigned a set that the table doesn't have, the other has no assignment; both give
    // null.
    EXPECT_FALSE(tables.GetPoseSet("003sel") || tables.GetPoseSet("004ayu"));
}

TEST(StoryPoses, WhatAnIdolCanShow) {
    const CommuPoseSet cute = MakePoseSet(Category::Cute, {{"p02", "c"}, {"p05", "a"}, {"p06", "a"}, {"a10", "b"}, {"a19", "3"}});
    const CommuPoseTable all("001mir", cute, std::nullopt);
    std::string valid;
    for (const auto& [name, pose] : all) valid += pose.is_valid ? name + " " : "";
    // p01 and the p18 poses are valid without an entry in the set, and p11 and a10_p11 come with
    // a10.
    EXPECT_EQ(valid, "p01 p02 p06 a10 p11 a10_p11 a19 p18_a p18_p p18_s ");  // p05 has no variation a for her type
    EXPECT_EQ(Joined(all.RequiredBundles()),
              "chr_anim_com_cut_z.engine3d chr_anim_com_cut_c_02.engine3d chr_anim_com_cut_a_06.engine3d "
              "chr_anim_com_cut_b_10.engine3d chr_anim_com_cut_193.engine3d chr_anim_com_001mir.engine3d");
    const auto clips = [&](const char* name) {
        std::string text;
        for (const auto& [standIn, clip] : all.ClipsOf(*all.Find(name))) text += Format("{0}={1} ", standIn.substr(8), clip.substr(4));
        return text;
    };
    EXPECT_EQ(clips("p02"), "p02_action=cut_02c_act ");
    EXPECT_EQ(clips("p06"), "p06_start=cut_06a_str p06_end=cut_06a_end p06_loop=cut_06a_lop p06_yes=cut_06a_yes p06_no=cut_06a_noo ");
    EXPECT_EQ(clips("a10_p11"), "p11_switch=cut_10b_swt ");
    EXPECT_EQ(clips("p18_s"), "priv00_switch=001mir_18y_swt ");

    const CommuPoseTable one("001mir", cute, CommuPoseTable::Poses({"a10_p11"}));
    EXPECT_EQ(Joined(one.RequiredBundles()), "chr_anim_com_cut_z.engine3d chr_anim_com_cut_b_10.engine3d");
    // Find still returns an entry for a pose that was not requested; it is merely not valid.
    EXPECT_FALSE(one.Find("p11")->is_valid);
    // A pose that leads into another brings its target along, placed right after it: a12_p13 adds
    // p13, and p18_s adds p18_p. p05 adds nothing.
    EXPECT_EQ(Joined(*CommuPoseTable::WithTargets({{"a12_p13", "p18_s", "p05"}})), "a12_p13 p13 p18_s p18_p p05");

    // Poses with something in the hand are the same for all idols, and are loaded only if requested.
    const CommuPoseTable holding("001mir", cute, CommuPoseTable::Poses({"hold_cup"}));
    EXPECT_EQ(Joined(holding.RequiredBundles()), "chr_anim_com_cut_z.engine3d chr_anim_com_cut_hold_cup.engine3d");
    EXPECT_EQ(holding.ClipsOf(*holding.Find("hold_cup"))[0], std::pair(std::string("dmy_com_hold_cup_start"), std::string("com_cut_hold_cup_str")));

    const auto sets = Tables::GetDefaultPoseSets(Category::Cool);
    ASSERT_EQ(sets.size(), 6u);
    EXPECT_TRUE(CommuPoseTable("002tov", sets[1], std::nullopt).Find("a16_p17")->is_valid);
    EXPECT_FALSE(CommuPoseTable("002tov", sets[1], std::nullopt).Find("p05")->is_valid);
    EXPECT_EQ(*sets[5].variations.Find("a19"), "6");

    const CommuPoseTable passion("901kei", MakePoseSet(Category::Passion, {{"a21", "a"}}), std::nullopt);
    EXPECT_TRUE(passion.Find("a21")->is_valid);
    // Passion has no variation of p22, as ListValidVariation says above, and the way into it from
    // a21 is not valid either.
    EXPECT_FALSE(passion.Find("p22")->is_valid || passion.Find("a21_p22")->is_valid);
}

}  // namespace
}  // namespace Ovra
