/*
 * Feeds small room and act files to the tools and compares the messages they throw. The first test
 * appends lines to a room that is correct in itself, so a refusal comes from the added lines. The
 * second writes a whole folder of act files, and later replaces single files in it, so there the
 * order of the checks matters. An empty string stands for input that was accepted.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/acts/Acts.h"
#include "tools/rooms/Room.h"

using namespace tools;

namespace {

std::string Refusal(const std::string& places) {
    const std::string path = testing::TempDir() + "room999.room";
    std::ofstream(path) << "size 8,3,8\npaint wood #CC9966\nlight day sky #FFFFFF,1 sun #FFFFFF,1 ceiling #FFFFFF,1 lamps #FFFFFF,1\n"
                           "box wood 0.6,0.7,0.6 at 0,0,0\n"
                           "point door door 3,0,0 -90\npoint tea stand -2,0,2 180\n" << places;
    try {
        rooms::Room room(path);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

TEST(Rooms, NobodyWalksOrStandsInOthersOrInThings) {
    using testing::HasSubstr;
    // The box stands at 0,0, straight between the door and the tea. The way is free only because
    // it turns at 1,1.5.
    EXPECT_EQ(Refusal("way door tea 1,1.5\n"), "");
    EXPECT_EQ(Refusal("point shelf stand 2,0,2 0\nway tea shelf 0,2\n"), "");
    EXPECT_THAT(Refusal("way door tea 0,0\n"), HasSubstr("something stands in the way"));
    // The plant itself is far enough from the tea, a full 1.0 away. But the last stretch, from
    // -1,2.1 to -3,2.1, passes the tea at -2,2 with a distance of only 0.1.
    EXPECT_THAT(Refusal("point plant stand -3,0,2.1 90\nway door plant 1,1.8 -1,2.1\n"), HasSubstr("room999.room:8: the way passes too close to \"tea\""));
    EXPECT_THAT(Refusal("point plant stand -2.4,0,2.2 90\n"), HasSubstr("too close"));
    // Seats may be closer together than places to stand: 0.5 is enough here, while the plant above
    // is refused at about 0.45. The next check shows that 0.1 is too close for seats as well.
    EXPECT_EQ(Refusal("point sofa_l sit 2,0,2 90\npoint sofa_r sit 2,0,2.5 90\n"), "") << "seats are beside each other";
    EXPECT_THAT(Refusal("point sofa_l sit 2,0,2 90\npoint sofa_r sit 2,0,2.1 90\n"), HasSubstr("too close"));
    EXPECT_THAT(Refusal("point box stand 0.2,0,0 90\nway door box 1,0\n"), HasSubstr("room999.room:7: something stands there already"));
    EXPECT_THAT(Refusal("unseen\n"), HasSubstr("room999.room:7: the shape is missing"));
    EXPECT_THAT(Refusal("light dya\n"), HasSubstr("room999.room:7: a light must be \"day\", \"evening\" or \"night\""));
    EXPECT_THAT(Refusal("paint sofa #FFFFFF pattern wodo\n"), HasSubstr("room999.room:7: there is no pattern \"wodo\""));
    EXPECT_THAT(Refusal("backdrop cafe noon 0,1,-3 0,1,3 35\n"), HasSubstr("room999.room:7: there is no light \"noon\""));
    EXPECT_THAT(Refusal("backdrop cafe day 0,1,-3 0,1,3 35 shrap\n"), HasSubstr("room999.room:7: \"shrap\" is unknown here"));
}

TEST(Rooms, ActsAreRefusedWhereTheyAreWritten) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "acts");
    const auto refusal = [&](const std::string& act, const std::string& row = "") -> std::string {
        for (const auto& [name, text] : std::initializer_list<std::pair<std::string, std::string>>{
                 {"acts.txt", "act rest stand look\n" + act}, {"room001.acts", row}, {"room001.room", ""}, {"lines.txt", ""}, {"likes.txt", ""}, {"idols.json", "{}"}})
            EXPECT_TRUE(Files::Replace(Files::Join(folder, name), text));
        try {
            rooms::WriteActs(folder, folder + "/idols.json", folder);
        } catch (const std::exception& error) {
            // The message begins with the folder and a slash. Both are cut off, so that the
            // expected texts don't depend on the temporary folder.
            return std::string(error.what()).substr(folder.size() + 1);
        }
        return "";
    };
    Files::CreateFolder(folder);
    EXPECT_EQ(refusal("  face 28"), "");
    EXPECT_EQ(refusal("  face 140"), "acts.txt:2: an expression is a whole number from 1 to 28");
    EXPECT_EQ(refusal("  kind Odd"), "acts.txt:2: \"kind Odd\" is unknown here");
    EXPECT_EQ(refusal("  eyes wink at 2"), "acts.txt:2: \"eyes wink\" is unknown here");
    EXPECT_EQ(refusal("  eyes close 2"), "acts.txt:2: \"2\" is unknown here");
    EXPECT_EQ(refusal("  look camera"), "acts.txt:2: \"look camera\" is unknown here");
    EXPECT_EQ(refusal("  never 999any"), "acts.txt:2: there is no idol \"999any\"");
    EXPECT_EQ(refusal("touched hi lie down"), "acts.txt:2: the pose must be \"stand\" or \"sit\"");
    EXPECT_EQ(refusal("", "rest door 1 love x"), "room001.acts:1: \"x\" is not a number");

    // Each idol needs a voice line, as otherwise her lips move in silence. If several lines alternate, one of them is enough.
    EXPECT_TRUE(Files::Replace(folder + "/idols.json", R"({"idols": [{"id": "001mir", "manner": "cute"}, {"id": "002tov", "manner": "cool"}, {"id": "901kei", "manner": "cool"}]})"));
    // Replaces just one file. The others stay as the calls before left them, so these checks can't
    // be reordered freely.
    const auto fault = [&](const char* file, const char* text) -> std::string {
        EXPECT_TRUE(Files::Replace(Files::Join(folder, file), text));
        try {
            rooms::WriteActs(folder, folder + "/idols.json", folder);
        } catch (const std::exception& error) {
            // One message can hold several lines, each with its own path, so the folder is removed
            // everywhere and not only at the beginning.
            return Strings::Replace(error.what(), folder + "/", "");
        }
        return "";
    };
    EXPECT_TRUE(Files::Replace(folder + "/room001.acts", ""));
    // The lines are for "cute" idols, which covers 001mir but not 002tov, who is "cool". 901kei is
    // "cool" too, yet the message doesn't ask for her.
    EXPECT_EQ(fault("lines.txt", "line room/own_1\n  cute Hi\nline room/bye\n  cute Bye"), "lines.txt:1: write what 002tov says here\nlines.txt:3: write what 002tov says here");
    EXPECT_EQ(fault("lines.txt", "line room/own_1\n  all Hi\nline room/own_2\n  001mir Hello"), "");
    EXPECT_TRUE(Files::Replace(folder + "/acts.txt", "act rest stand look\nact play stand look\n  who 001mir\n  say room/piano"));
    // Only 001mir can play this act, so a line for her alone is enough.
    EXPECT_EQ(fault("lines.txt", "line room/piano\n  001mir La"), "");

    EXPECT_TRUE(Files::Replace(folder + "/room001.room", "point sofa stand 0,0,0 0\nway door sofa"));
    EXPECT_EQ(fault("room001.acts", "rest sofa 1 fix"), "room001.acts:1: after the room has opened, nobody would walk to \"sofa\": add an act there without \"fix\"");
    // The act "together" also uses the sofa and isn't marked "fix", so now somebody has a reason
    // to walk there.
    EXPECT_EQ(fault("room001.acts", "rest sofa 1 fix\ntogether 1 rest:sofa"), "");
}

}  // namespace
