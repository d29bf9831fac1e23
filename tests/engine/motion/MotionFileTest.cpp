/*
 * Checks that clips survive the way from text to packed bytes and back, and that a controller
 * finds its clips inside a bundle. Text and packed bytes go into the same Read call, which reports
 * faults through a callback with their place. The exact packing must give equal bytes again, while
 * the small one is only held to the same turns within a tolerance. The controller test packs the
 * same clip text beside a controller and reads both through the bundle.
 */
#include "engine/core/Log.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Bundle.h"
#include "engine/motion/ClipFile.h"
#include "tests/engine/motion/Figure.h"

namespace {

// The rotation tracks differ in the numbers after the time: three are angles, four a quaternion.
// The events aren't in order of time, and reading sorts them, so Heard at 0.1 comes first.
constexpr std::string_view clipText = R"({"length": 0.4, "loop": true, "tracks": [
    {"node": "A/B", "drives": "position", "shape": "smooth", "keys": [[0, 1, 2, 3], [0.4, 4, 5, 6]]},
    {"node": "A", "drives": "rotation", "keys": [[0, 0, 90, 0]]},
    {"node": "A", "drives": "rotation", "keys": [[0, 0, 0, 0, 1]]},
    {"drives": "StateController.speed", "shape": "stepped", "keys": [[0, 2]]}],
    "events": [[0.4, "Ended"], [0.1, "Heard"]]})";

TEST(ClipFiles, TextAndPackedFormGiveTheSameClip) {
    std::vector<std::string> faults;
    const auto fault = [&](std::string_view what, const JsonValue& place) {
        faults.push_back(std::to_string(place.Line()) + " " + std::string(what));
    };
    const Asset<Clip> clip = ClipFile::Read(clipText, "Wave", fault);
    const std::string packed = ClipFile::Pack(*clip);
    const Asset<Clip> again = ClipFile::Read(packed, "Wave", fault);
    ASSERT_TRUE(again);
    // Equal bytes can't show what the first reading or Pack itself loses, so the checks below
    // compare with the text.
    EXPECT_EQ(ClipFile::Pack(*again), packed);
    EXPECT_EQ(again->Length(), 0.4f);
    EXPECT_TRUE(again->Loops());
    ASSERT_EQ(again->Tracks().size(), 4u);
    EXPECT_EQ(again->Tracks()[0].keys, (std::vector<float>{0, 1, 2, 3, 0.4f, 4, 5, 6}));
    EXPECT_EQ(again->Tracks()[1].drive, Clip::Drive::Angles);
    EXPECT_EQ(again->Tracks()[2].drive, Clip::Drive::Rotation);
    EXPECT_EQ(again->Tracks()[3].field, "speed");
    EXPECT_EQ(again->Events()[0].handler.Name(), "Heard");
    EXPECT_TRUE(faults.empty());

    // A truncated file is refused, and an altered one does no harm.
    for (size_t size = 0; size < packed.size(); ++size) EXPECT_FALSE(ClipFile::Read(packed.substr(0, size), "Cut", fault)) << size;
    Log::SetSilent(true);
    // The first four bytes stay as packed. Each pass alters one later byte and ignores the result,
    // since reading only has to come back.
    for (size_t i = 4; i < packed.size(); ++i) {
        std::string flipped = packed;
        flipped[i] ^= 0x15;
        ClipFile::Read(flipped, "Flipped", fault);
    }

    faults.clear();
    // Reading goes on after a fault, so one call reports all four, in the order of their lines.
    ClipFile::Read(R"({"length": 1, "speed": 2, "tracks": [
        {"drives": "position", "keys": [[0, 1]]},
        {"drives": "Nobody.field", "keys": [[0, 1]]},
        {"drives": "alpha", "keys": [[1, 1], [0, 1]]}]})",
                   "Faulty", fault);
    Log::SetSilent(false);
    EXPECT_EQ(faults, (std::vector<std::string>{"1 a clip has no \"speed\"", "2 this must be a time and 3 numbers",
                                                "3 there is no field \"Nobody.field\"", "4 keys must be in order of time"}));
}

TEST(ClipFiles, SmallOnesKeepWhatCanBeSeen) {
    const Asset<Clip> clip = Clip::Make("Bow", 2);
    clip->AddTrack(
        {"A", Clip::Drive::Rotation, {}, {}, Clip::Shape::Linear, {0, 0, 0, 0, 1, 0.5f, 0.6f, -0.48f, 0.64f, 0, 1.5f, -0.1f, 0.1f, 0.1f, -0.98489f}});
    clip->AddTrack({"A", Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {0, 1, 2, 3, 2, 4, 5, 6}});
    const std::string small = ClipFile::PackSmall(*clip, 1 / 30.0f);
    const auto ignore = [](std::string_view, const JsonValue&) {};
    const Asset<Clip> read = ClipFile::Read(small, "Bow", ignore);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Tracks()[1].keys, clip->Tracks()[1].keys);
    const std::vector<float>&turns = clip->Tracks()[0].keys, &again = read->Tracks()[0].keys;
    ASSERT_EQ(again.size(), turns.size());
    for (size_t key = 0; key < turns.size(); key += 5) {
        EXPECT_NEAR(again[key], turns[key], 1e-5f);
        // The product of two unit quaternions is 1 or -1 when they are the same turn. The key at
        // 1.5 has a negative w and may come back with all signs changed, which gives -1. The
        // tolerance allows about half a degree.
        float same = 0;
        for (size_t i = 1; i < 5; ++i) same += again[key + i] * turns[key + i];
        EXPECT_NEAR(std::abs(same), 1, 1e-5f) << "the same turn, whatever its sign";
    }
    for (size_t length = 4; length < small.size(); length += 23) EXPECT_FALSE(ClipFile::Read(small.substr(0, length), "cut", ignore));
}

TEST(ControllerFiles, NameStatesClipsAndMoves) {
    AssetStore::Index index{"test.engine3d", {{"Motions/Wave.clip"}, {"Idol.controller"}}};
    const std::string_view controller = R"({"layer": "Layer", "start": "idle", "switches": ["seen"], "triggers": ["go"],
        "states": [["wave", "Motions/Wave"], ["idle", "dmy_idle"], ["other", "dmy_idle"]],
        "moves": [{"from": "wave", "to": "idle"}, {"from": "idle", "to": "wave", "on": "go", "blend": 0.1},
                  {"from": "idle", "to": "other", "on": "!seen"}]})";
    // The contents go by position: the clip text belongs to the first name in the index, the
    // controller to the second.
    const Asset<Bundle> bundle = Bundle::FromBytes(AssetStore::Pack(index, {clipText, controller}));
    const Asset<Controller> idol = bundle->Get<Controller>("Idol");
    ASSERT_TRUE(idol);
    EXPECT_EQ(idol->StateList(), "wave Wave\nidle dmy_idle\nother dmy_idle\n");
    EXPECT_EQ(idol->Clips().size(), 2u);
    EXPECT_EQ(idol->States().start, 1);
    EXPECT_EQ(idol->Find("Layer.other"), 2);
    ASSERT_EQ(idol->States().moves.size(), 3u);
    // A move without "on" waits for its state's end. Otherwise the lists decide: "go" is a
    // trigger, and "!seen" means that the switch is off.
    EXPECT_EQ(idol->States().moves[0].when, Controller::Move::When::End);
    EXPECT_EQ(idol->States().moves[1].when, Controller::Move::When::Trigger);
    EXPECT_EQ(idol->States().moves[2].when, Controller::Move::When::Off);
}

}  // namespace
