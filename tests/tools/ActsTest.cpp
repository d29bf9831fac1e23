/*
 * Feeds small, mostly faulty texts to WriteActs and compares the complete error, with file and
 * line, to the expected one. The first half rewrites all input files for each case. The second
 * half changes one file at a time and builds on what the earlier cases left in the folder, so the
 * order of its checks matters.
 */
#include "tools/acts/Acts.h"

#include <gtest/gtest.h>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tests/support/Failures.h"

using namespace tools;

namespace {

TEST(Acts, MistakesAreReportedWhereTheyAreWritten) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "acts");
    const auto write = [&] { acts::WriteActs(folder, folder + "/idols.json", folder); };
    const auto refusal = [&](const std::string& act, const std::string& row = "") {
        for (const auto& [name, text] : std::initializer_list<std::pair<std::string, std::string>>{{"acts.txt", "act rest stand look\n" + act},
                                                                                                   {"room001.acts", row},
                                                                                                   {"room001.room", ""},
                                                                                                   {"lines.txt", ""},
                                                                                                   {"likes.txt", ""},
                                                                                                   {"idols.json", "{}"}})
            EXPECT_TRUE(Files::Replace(Files::Join(folder, name), text));
        return ErrorOf(write, folder + "/");
    };
    Files::CreateFolder(folder);
    EXPECT_EQ(refusal("  face smile at 2"), "");
    EXPECT_EQ(refusal("  face smlie"), "acts.txt:2: there is no face \"smlie\"; did you mean \"smile\"?");
    EXPECT_EQ(refusal("  kind Odd"), "acts.txt:2: \"kind Odd\" is unknown here");
    EXPECT_EQ(refusal("  eyes wink at 2"), "acts.txt:2: \"eyes wink\" is unknown here");
    EXPECT_EQ(refusal("  eyes close 2"), "acts.txt:2: \"2\" is unknown here");
    EXPECT_EQ(refusal("  look camera"), "acts.txt:2: \"look camera\" is unknown here");
    EXPECT_EQ(refusal("  never 999any"), "acts.txt:2: there is no idol \"999any\"");
    EXPECT_EQ(refusal("  touch hey glad"), "acts.txt:2: write one reaction, or one for each category");
    EXPECT_EQ(refusal("  loop look look"), "acts.txt:2: \"look\" is unknown here");
    EXPECT_EQ(refusal("act rest sit look"), "acts.txt:2: \"rest\" is already described in line 1");
    EXPECT_EQ(refusal("touched hi lie down"), "acts.txt:2: the pose must be \"stand\" or \"sit\"");
    EXPECT_EQ(refusal("", "rest door x"), "room001.acts:1: \"x\" is not a number");

    // Each idol needs a voice line, as otherwise her lips move in silence. If several lines alternate, one of them is enough.
    EXPECT_TRUE(
        Files::Replace(folder + "/idols.json",
                       R"({"idols": [{"id": "001mir", "manner": "cute"}, {"id": "002tov", "manner": "cool"}, {"id": "901kei", "manner": "cool"}]})"));
    // Unlike refusal, this replaces a single file and keeps the others, so a check that needs
    // different acts or rows has to write them first.
    const auto fault = [&](const char* file, const char* text) {
        EXPECT_TRUE(Files::Replace(Files::Join(folder, file), text));
        return ErrorOf(write, folder + "/");
    };
    // The last refusal left "rest door x" here, which would be reported again in the checks below.
    EXPECT_TRUE(Files::Replace(folder + "/room001.acts", ""));
    EXPECT_EQ(fault("lines.txt", "line room/own_1\n  cute Hi\nline room/bye\n  cute Bye"),
              "lines.txt:1: write what 002tov says here\nlines.txt:3: write what 002tov says here");
    // Lines that differ only in their number alternate: 002tov has no text in own_2, but "all" in
    // own_1 covers her.
    EXPECT_EQ(fault("lines.txt", "line room/own_1\n  all Hi\nline room/own_2\n  001mir Hello"), "");
    EXPECT_EQ(fault("lines.txt", "line room/bye\n  all Hi\nline room/bye\n  all Bye"), "lines.txt:3: there is another line \"room/bye\"");
    EXPECT_EQ(fault("lines.txt", "lien room/bye\n  all Bye"), "lines.txt:1: write it as: line SHEET/LABEL");
    // Only 001mir plays, so a line for her alone is enough, although the other two idols have
    // none.
    EXPECT_TRUE(Files::Replace(folder + "/acts.txt", "act rest stand look\nact play stand look\n  who 001mir\n  say room/piano"));
    EXPECT_EQ(fault("lines.txt", "line room/piano\n  001mir La"), "");

    EXPECT_TRUE(Files::Replace(folder + "/room001.room", "point sofa stand 0,0,0 0\nway door sofa"));
    EXPECT_EQ(fault("room001.acts", "rest sofa 1 fix"),
              "room001.acts:1: after the room has opened, nobody would walk to \"sofa\": add an act there without \"fix\"");
    // The act "together" gives somebody a reason to walk to the sofa, so the fixed rest alone is
    // no longer a fault.
    EXPECT_EQ(fault("room001.acts", "rest sofa 1 fix\ntogether 1 rest:sofa"), "");
    EXPECT_EQ(fault("room001.acts", "rest sofa -1"), "room001.acts:1: how often is 0 at least");
}

}  // namespace
