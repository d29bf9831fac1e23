/*
 * Runs the script cmake/recheck in a folder that imitates a build, then checks which step lists
 * are left. A list may stay only if the files it names are there and not empty, and if the
 * searches in its .sought file would end as before: "+" marks a file that was found, "-" one that
 * was not.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/data/Files.h"
#include "tools/shared/WriteFile.h"

namespace fs = std::filesystem;

// The build runs the steps whose lists are gone.
TEST(RecheckTest, StepsRunAgainForReasonsThatNinjaCannotSee) {
    const fs::path folder = fs::path(Files::TemporaryFolder()) / "recheck";
    // The path must be absolute, because run() changes into the folder before it starts the
    // script.
    const std::string recheck = fs::absolute("cmake/recheck");
    const auto write = [&](const std::string& name, const std::string& text) { tools::WriteFile(folder / name, text); };
    const auto lists = [&](const std::string& name) { return (folder / name).string() + "\n"; };
    write("picture.png", "PNG");
    write("damaged.png", "");  // by a power cut
    for (const std::string step : {"sound", "finds", "misses"}) write("made/" + step + ".list", lists("picture.png"));
    write("made/lost.list", lists("picture.png") + lists("deleted.png"));
    write("made/broken.list", lists("damaged.png"));
    write("made/sound.sought", "\n+ picture.png\n- deleted.png\n");
    write("made/finds.sought", "\n- picture.png\n");
    write("made/misses.sought", "\n+ deleted.png\n");
    const auto run = [&] { return std::system(("cd '" + folder.string() + "' && '" + recheck + "'").c_str()); };
    // Without build.ninja the script must fail and delete nothing.
    EXPECT_NE(run(), 0);  // this isn't the folder of a build yet
    EXPECT_TRUE(fs::exists(folder / "damaged.png"));
    write("build.ninja", "rules");
    ASSERT_EQ(run(), 0);
    std::string left;
    for (const std::string& file : Files::List(folder / "made"))
        if (file.ends_with(".list")) left += fs::path(file).stem().string() + " ";
    EXPECT_EQ(left, "sound ");
}
