// Act scripts: reading them, who may play their acts, their sounds, and the order of an act's loops.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "chara/acts/ActSequence.h"
#include "chara/acts/Importer.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"

namespace Ovra::CharaLumethActScript {
namespace {

// Each sheet names its columns in "means" and "command_means", and the "vals" of a row follow them
// by position. The rows hold edge cases on purpose: "sneeze" and "fly" are unknown commands,
// "nowhere" is no track, and two acts are named "read". Tests below compare against these texts,
// so a changed row changes their expected values.
constexpr const char* Stored = R"({
  "tracks": {
    "means": ["MotionName", "TrackName"], "command_means": ["Frame", "Command", "Param0", "Param1"],
    "tracks": [
      {"vals": ["read_str", "open book"], "cmds": {"cmds": [{"vals": ["30", "exp", "3"]}, {"vals": ["a90", "s_itm", "book", "lap"]}, {"vals": ["6", "sneeze"]}]}},
      {"vals": ["read_lop", "turn pages"], "cmds": {"cmds": [{"vals": ["0", "p_snd", "AsIs", "room/pages"]}, {"vals": ["0", "p_vic", "Table", "favourites"]}]}}
    ]},
  "touch_reactions": {
    "means": ["ActName"], "command_means": ["Command", "Param0"],
    "acts": [{"vals": ["look up"], "cmds": {"cmds": [{"vals": ["lp", "turn pages"]}, {"vals": ["purpose", "General"]}]}}]},
  "tables": {
    "means": ["001mir", "002tov", "003sel"],
    "sounds": {"tables": [{"name": "favourites", "vals": ["room/a", "room/b"]}]},
    "disable_charas": {"tables": [{"name": "can't read", "vals": [0, 9]}]},
    "enable_charas": {"tables": [{"name": "always", "vals": [2]}]}},
  "acts": {
    "means": ["ActName"], "command_means": ["Command", "Param0", "Param1", "Param2"],
    "acts": [
      {"vals": ["read"], "cmds": {"cmds": [
        {"vals": ["pose", "Sit"]}, {"vals": ["st", "open book"]}, {"vals": ["lp", "turn pages"]}, {"vals": ["lp", "open book"]},
        {"vals": ["ed", "nowhere"]}, {"vals": ["ng", "can't read"]}, {"vals": ["touch", "look up"]}, {"vals": ["fly"]}]},
        "attrs": {"vals": [{"vals": ["v2", "on"]}]}},
      {"vals": ["hers"], "cmds": {"cmds": [{"vals": ["target", "Chara", "002tov"]}, {"vals": ["ok", "always"]}]}},
      {"vals": ["read"], "cmds": {"cmds": [{"vals": ["pose", "Stand"]}]}}
    ]}
})";

// Puts a space after each name, so one string shows number and order of the acts; an empty list
// gives "".
std::string Names(const std::vector<ActPtr>& acts) {
    std::string text;
    for (const ActPtr& act : acts) text += act->name + " ";
    return text;
}

TEST(ActScript, IsReadFromItsLists) {
    const ScriptPtr script = Internal::Importer::Import(Stored);
    ASSERT_TRUE(script);
    const TrackPtr opening = script->FindTrack("open book");
    ASSERT_TRUE(opening);
    EXPECT_EQ(opening->anim_name, "read_str");
    ASSERT_EQ(opening->commands.size(), 3);
    // "30" is a count of frames and time is in seconds at 60 frames each: 30 / 60 = 0.5.
    EXPECT_EQ(opening->commands[0].time, 0.5f);
    // The "a" before the number 90 makes the frame absolute.
    EXPECT_EQ(opening->commands[1].frame_space, TrackFrameSpace::Absolute);
    EXPECT_EQ(opening->commands[1].parameters[1], "lap");
    // An unknown command isn't dropped from the track: it stays at its place with the type None,
    // which is why the size above is 3.
    EXPECT_EQ(opening->commands[2].type, TrackCommandType::None);

    const ActPtr act = script->acts[0];
    EXPECT_EQ(act->pose, Pose::Sit);
    // Compares pointers: the act's start is the same Track object that FindTrack returns.
    EXPECT_EQ(act->start, opening);
    // No track is called "nowhere", so the end stays null and the act is read nevertheless.
    EXPECT_FALSE(act->end);
    ASSERT_EQ(act->loops.size(), 2);
    // Both "lp" rows are kept in their order: "turn pages" is the base loop, "open book" the
    // action.
    EXPECT_EQ(act->loops[0].usage, TrackUsage::BaseLoop);
    EXPECT_EQ(act->loops[1].usage, TrackUsage::Action);
    EXPECT_EQ(act->GetTouchReactionName(), "look up");
    EXPECT_TRUE(act->IsForV2());
    EXPECT_EQ(act->GetCharItemAll(), (std::vector<std::string>{"book", "book"}));  // one in the start, one in the second loop
    // For 001mir both sounds of "turn pages" lie in "room": "room/pages" by name, and "room/a" in
    // her column of the table. The sheet is listed once, whereas the items above are repeated.
    EXPECT_EQ(act->GetSoundCueSheetAll("001mir"), std::vector<std::string>{"room"});
    EXPECT_EQ(script->FindAct("read")->pose, Pose::Stand);  // two acts have this name: the last one counts
}

// The numbers in the tables of characters are positions in "means": "can't read" holds 0, which is
// 001mir, and "always" holds 2, which is 003sel. The 9 has no column and shuts out none of those
// asked about here.
TEST(ActScript, WhoMayPlayIt) {
    const ScriptPtr script = Internal::Importer::Import(Stored);
    EXPECT_FALSE(script->acts[0]->IsCharacterPlayable("001mir"));
    EXPECT_TRUE(script->acts[0]->IsCharacterPlayable("002tov"));
    // "hers" has 002tov as its target and falls away. The name "read" finds the last act of that
    // name, which has no "ng", so 001mir may play it although acts[0] is closed to her. The
    // unknown name "none" is skipped.
    EXPECT_EQ(Names(script->GetPlayableActs("001mir", {"hers", "read", "none"})), "read ");
    // The result follows the order of the names asked for; in the script "read" comes first.
    EXPECT_EQ(Names(script->GetPlayableActs("002tov", {"hers", "read"})), "hers read ");
    EXPECT_EQ(Names(script->GetPlayableActs("003sel", {"hers"})), "hers ");  // enabled by the table "always"
    // 902saw is neither the target nor in a column of the tables, so nothing enables the act for
    // her.
    EXPECT_EQ(Names(script->GetPlayableActs("902saw", {"hers"})), "");
}

TEST(ActScript, SoundsHaveNamesOrComeFromTables) {
    const ScriptPtr script = Internal::Importer::Import(Stored);
    // Joins sheet and cue with "|", so one comparison checks both and a sound that wasn't found
    // reads "|".
    const auto sound = [&](const char* naming, const char* name, const char* who = "002tov") {
        const auto [sheet, cue] = script->ResolveSoundName({.type = TrackCommandType::PlaySound, .parameters = {naming, name}}, who);
        return sheet + "|" + cue;
    };
    EXPECT_EQ(sound("AsIs", "room/pages"), "room|pages");
    // Without a slash there is no sheet, and the whole text is the cue.
    EXPECT_EQ(sound("AsIs", "pages"), "|pages");
    // With nothing after the slash the text isn't split either: the slash stays in the cue.
    EXPECT_EQ(sound("AsIs", "room/"), "|room/");
    // The entry is taken by the character's column: 002tov is the second, so she gets "room/b".
    // Unlike a name given with "AsIs", it isn't split at its slash.
    EXPECT_EQ(sound("Table", "favourites"), "|room/b");
    EXPECT_EQ(sound("Table", "favourites", "003sel"), "|");  // the table has no sound for her
    EXPECT_EQ(sound("Table", "nothing"), "|");
    // An unknown way of naming gives two empty strings, even though the name itself could be
    // split.
    EXPECT_EQ(sound("Loudly", "room/pages"), "|");
}

// Base loops come first, so they have the indices 0 to bases - 1 and the actions follow. The
// expected texts below rely on this. One empty track serves all loops, because the tests look at
// usage and index alone.
std::shared_ptr<Act> ActWith(int bases, int actions) {
    auto act = std::make_shared<Act>();
    const auto track = std::make_shared<Track>();
    for (int i = 0; i < bases; ++i) act->loops.push_back({TrackUsage::BaseLoop, track});
    for (int i = 0; i < actions; ++i) act->loops.push_back({TrackUsage::Action, track});
    return act;
}

// Writes each unit as index, "x" and count: "0x2 3x1 " is loop 0 twice, then loop 3 once.
std::string Played(const ActSequence& sequence) {
    std::string text;
    for (const ActSequence::Unit& unit : sequence.units) text += std::to_string(unit.loop_index) + "x" + std::to_string(unit.count) + " ";
    return text;
}

// Text that can't be parsed gives null, while an object without any lists is a valid script with
// no acts.
TEST(ActScript, WhatIsNoScript) {
    EXPECT_FALSE(Internal::Importer::Import("no text of this kind"));
    const ScriptPtr empty = Internal::Importer::Import("{}");
    ASSERT_TRUE(empty);
    EXPECT_TRUE(empty->acts.empty());
    EXPECT_FALSE(empty->FindAct("read"));
}

TEST(ActScript, LoopsComeInTurnWithActionsBetweenThem) {
    // Without loops there is still one unit, loop 0 with the count -1.
    EXPECT_EQ(Played(ActSequence(*ActWith(0, 0))), "0x-1 ");
    EXPECT_EQ(Played(ActSequence(*ActWith(2, 0))), "0x2 1x2 ");
    // Actions without a base loop are played as base loops are, twice each.
    EXPECT_EQ(Played(ActSequence(*ActWith(0, 2))), "0x2 1x2 ");
    // The one base loop returns before each action: 0 twice, action 1 once, 0 twice, action 2
    // once.
    EXPECT_EQ(Played(ActSequence(*ActWith(1, 2))), "0x2 1x1 0x2 2x1 ");
    // The place of the action is random, so one pass could miss a wrong result; fifty passes make
    // that unlikely.
    for (int i = 0; i < 50; ++i) {
        const std::string played = Played(ActSequence(*ActWith(3, 1)));  // the action is played at one of three places
        EXPECT_TRUE(played == "0x2 3x1 1x2 2x2 " || played == "0x2 1x2 3x1 2x2 " || played == "0x2 1x2 2x2 3x1 ") << played;
        // Asks for 4 of the 5 numbers from 0 to 4: they must differ, ascend and stay in that
        // range.
        const auto numbers = ActSequence::make_unique_randoms(5, 4);
        EXPECT_EQ(std::set<int>(numbers.begin(), numbers.end()).size(), 4);
        EXPECT_TRUE(std::is_sorted(numbers.begin(), numbers.end()));
        EXPECT_GE(numbers.front(), 0);
        EXPECT_LT(numbers.back(), 5);
    }
}

TEST(ActScript, ThePlayerWalksThroughIt) {
    auto sequence = std::make_shared<ActSequence>();
    // Units are {loop, count}. The six passes give 0, then 1 and 3, then the sequence begins again
    // with its first unit, this time as loop 4 and twice, and goes on to 1.
    sequence->units = {{4, 2}, {1, 1}, {3, 1}};
    ActPlayer player;
    EXPECT_FALSE(player.IsValid());
    player.Start(sequence);
    std::string heard;
    for (int pass = 0; pass < 6; ++pass) {
        player.Progress();
        heard += std::to_string(player.GetLoopIndex());
    }
    EXPECT_EQ(heard, "013441");  // ActPlayer begins with loop 0, whatever the sequence's first unit says
    // A sequence without units must not lead Progress to read a unit; the index stays 0.
    player.Start(std::make_shared<ActSequence>());
    for (int pass = 0; pass < 5; ++pass) player.Progress();
    EXPECT_EQ(player.GetLoopIndex(), 0);
}

// The clips that the program's own scripts play exist.
TEST(ActScript, AllMotionsAreThere) {
    const std::string folder = Files::Join(Files::BuiltInFolder(), "bundles");
    std::set<std::string, std::less<>> clips;
    // Scripts are collected first and read after this loop, since their clips may lie in bundles
    // that come later in the list.
    std::vector<std::string> scripts;
    for (const std::string& file : Files::List(folder)) {
        // The listed paths begin with the folder; the 1 more cuts off the separator.
        const std::string name = file.substr(folder.size() + 1);
        if (name.starts_with("zoq_act_") && name != "zoq_act_gasha.engine3d") scripts.push_back(file);  // the gasha's idols use the poses of stories
        if (!name.starts_with("chr_anim_zoq")) continue;
        // A clip is known by its asset path without the extension: "read_str.anim" would become
        // "read_str". A path without a dot is kept whole.
        for (const std::string& path : Bundle::Open(file)->AssetPaths()) clips.insert(path.substr(0, path.rfind('.')));
    }
    // With a missing or empty folder the loop below would check nothing and the test would pass.
    EXPECT_GT(scripts.size(), 5u);
    for (const std::string& file : scripts) {
        const auto bundle = Bundle::Open(file);
        // The script is the bundle's first asset; at(0) throws if the bundle has none.
        const ScriptPtr script = Internal::Importer::Import(*bundle->GetBytes(bundle->AssetPaths().at(0)));
        ASSERT_TRUE(script) << file;
        // A track may have no motion at all; one that names a motion needs a clip with exactly
        // that name.
        for (const TrackPtr& track : script->tracks)
            EXPECT_TRUE(track->anim_name.empty() || clips.contains(track->anim_name)) << file << ": " << track->anim_name;
    }
}

}  // namespace
}  // namespace Ovra::CharaLumethActScript
