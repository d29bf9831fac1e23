// The things that idols hold or sit on in their pictures, and the texts that tell them.
#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "engine/data/Files.h"
#include "tests/support/Failures.h"
#include "tools/figures/things/Things.h"

using namespace tools;
using namespace tools::figures;

namespace {

// Its red is 0.2, so that a red value of 1 can only come from the paint "red".
const Color Own{0.2f, 0.4f, 0.6f};

// Makes the thing "it" of a text that has a red paint.
Solid Made(const std::string& text) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "things");
    Files::CreateFolder(folder);
    EXPECT_TRUE(Files::Replace(folder + "/props.txt", "paint red #FF0000\n" + text) && Files::Replace(folder + "/seats.txt", ""));
    const ThingTexts texts(folder);
    return MakeThing(texts, texts.Of("prop", "it"), Own);
}

}  // namespace

TEST(ThingsTest, EveryThingCanBeMade) {
    const ThingTexts texts("content/figures/things");
    for (const auto& [name, thing] : texts.things) {
        // Parts share the map with the things but are only pieces for their "use" lines.
        if (thing.head.words[0] == "part") continue;
        const Solid solid = MakeThing(texts, thing, Own, {Vector3(-0.3f, 0.4f, 0.2f), {0.3f, 0.4f, 0.2f}});
        EXPECT_FALSE(solid.polygons.empty()) << name;
        // The limit also catches corners that aren't numbers, as no comparison with NaN is true.
        for (const Vertex& vertex : solid.vertices) ASSERT_LT(Maths::Length(vertex.at), 4) << name;
    }
}

TEST(ThingsTest, CopiesTakeTurnsAndStandWhereTheTextSays) {
    // The three copies stand at -1, 0 and 1 times the step. A cube of side 0.2 has its middle 0.1
    // above its foot, so the middles are at heights -0.9, 0.1 and 1.1, written below as -9, 1 and
    // 11. The two paints take turns as red, own, red, and the mirror repeats each cube at x -0.5.
    const Solid solid = Made(
        "part cube\n  box side 0.2,0.2,0.2\n"
        "prop it closed 0.01\n  use cube side=red|side=own at 0.5,0,0 copies 3 from -1 step 0,1,0 mirror x");
    std::set<std::string> cubes;
    // Each cube has 8 corners in a row, and the first and last of them lie opposite each other, so
    // their mean is the middle.
    for (size_t i = 0; i < solid.vertices.size(); i += 8) {
        const Vector3 middle = (solid.vertices[i].at + solid.vertices[i + 7].at) / 2;
        std::ostringstream cube;
        cube << std::round(middle.x * 10) << ',' << std::round(middle.y * 10) << (solid.vertices[i].color.r == 1 ? " red" : " own");
        cubes.insert(cube.str());
    }
    EXPECT_EQ(cubes, (std::set<std::string>{"-5,-9 red", "5,-9 red", "-5,1 own", "5,1 own", "-5,11 red", "5,11 red"}));
}

TEST(ThingsTest, ASlipInAThingsTextNamesItsLine) {
    const auto faultOf = [](const std::string& line) {
        const auto make = [&] { Made("part tip\n  blob red 0.01 turn 5\nprop it closed 0.01\n  " + line + "\npart later\n  blob red 0.01"); };
        return ErrorOf(make, Files::Join(Files::TemporaryFolder(), "things/props.txt"));
    };
    EXPECT_EQ(faultOf("use tip at 0,0.1,0"), "");
    EXPECT_EQ(faultOf("blob red 0.03 sides 1"), "");
    EXPECT_EQ(faultOf("twisted red,red 0.01 -2"), "");
    EXPECT_EQ(faultOf("bxo red 0.1,0.1,0.1"), ":5: there is no shape \"bxo\"; did you mean \"box\"?");
    EXPECT_EQ(faultOf("box rde 0.1,0.1,0.1"), ":5: there is no paint \"rde\"; did you mean \"red\"?");
    EXPECT_EQ(faultOf("box red 0.1,0.1"), ":5: \"0.1,0.1\" should be 3 numbers");
    EXPECT_EQ(faultOf("box red 0.1,0.1,0.1 ta 0,1,0"), ":5: there is no option \"ta\"");
    for (const char* const shape : {"blob red 0.1 sides 10000", "fabric flag red 9000,9000,0"})
        EXPECT_EQ(faultOf(shape), ":5: this has more than a million corners");
    EXPECT_EQ(faultOf("wool red"), ":5: \"red\" should be 2 paints");
    EXPECT_EQ(faultOf("star red at 0,1,0"), ":5: \"star\" needs a paint and its measures before \"at\"");
    EXPECT_EQ(faultOf("use later"), ":5: the part \"later\" must stand above");
    // A part must be complete before its use, which also keeps anything from containing itself.
    EXPECT_EQ(faultOf("use it"), ":5: the part \"it\" must stand above");
    EXPECT_EQ(faultOf("use tip\npart tip"), ":6: there is another \"tip\" above");
    EXPECT_EQ(faultOf("use tip\npaint blue #0000FF\n  use tip"), ":7: \"use\" is unknown here");  // the paint has ended the prop
    EXPECT_EQ(faultOf("use tip\nseat stool closed 0.01"), ":6: there is no option \"closed 0.01\"");
    EXPECT_EQ(faultOf("tip=red"), ":5: there is no shape \"tip=red\"");
    EXPECT_EQ(faultOf("blob red 0.01 gloss=1"), ":5: \"gloss=1\" has no value");
    // Slashes divide points and commas their numbers, so this holds three points where two are
    // needed.
    EXPECT_EQ(faultOf("spike red 0.01 0,0,0/0,1,0/0,2,0"), ":5: \"0,0,0/0,1,0/0,2,0\" should be 2 points");
    EXPECT_EQ(faultOf("use tip mirror x"), ":3: what is turned can't be mirrored");
}
