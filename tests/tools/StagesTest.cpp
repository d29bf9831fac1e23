#include "tools/stages/Stage.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/support/Failures.h"

using namespace tools;

TEST(Stages, FaultsNameTheirPlace) {
    const std::string path = testing::TempDir() + "stage999.stage", whole = "deck disc paint 7\nscreen flat 9,4\nseats 0,0,9 across 5,5 along 4\n";
    for (const auto& [line, fault] : std::initializer_list<std::pair<std::string, std::string>>{
             {"sheet rings", ""},
             {"pillow paint 1,0.3,1 at 2,0,0", ""},
             {"plant bush paint paint 1,1,20 turn 90", ""},
             {"plant bushh paint paint 1,1,20", "5: there is no plant \"bushh\"; did you mean \"bush\"?"},
             {"part p\n  use p\nuse p", "6: there is no part \"p\""},
             {"sheet rigns", "5: there is no film \"rigns\"; did you mean \"rings\"?"},
             {"grain 0", "5: the longest edge is 0.2 at least"},
             {"screen 9,4", "5: write it as RADIUS,HEIGHT,FROM,TO"},
             {"seats 0,0,9 across 5 along x", "5: \"x\" is not a whole number from 1 to 10000"},
             {"seats 0,0,9 stand paint", "5: write how many seats there are \"across\" and \"along\""},
             {"seats 0,0,9 deep 700 across 5 along 4", "5: this is too large, or too far away to be seen"},
             {"grain inf", "5: \"inf\" is not a number"},
             {"deck", "5: the shape is missing"},
             {"part p\n  bxo paint 1,1,1", "6: there is no shape \"bxo\"; did you mean \"box\"?"},
             {"part p\nblock paint 1,1,1\nuse p", "7: the part \"p\" is empty: its lines must be indented"},
             {"block paint 1,0,5,1", "5: \"1,0,5,1\" has too many numbers"},
             {"truss paint 0.3 0,5,0", "5: \"0,5,0\" has too few points"},
             {"place eff_svaon Bubbles stage_parts/Bubbles", "5: there is no group \"eff_svaon\""},
             {"screen flat 9,4 at", "5: \"at\" has no value"},
             {"block paint 1,1,1 mirror y", "5: \"mirror\" can only be x"},
             {"box paint 1,1,1 size 0", "5: \"size\" can't be 0"},
             {"pillow paint 1,1,1,9", "5: this is too large, or too far away to be seen"},
             {"block paint 1,1,1 copies 0", "5: \"0\" is not a whole number from 1 to 10000"},
             {"paint lamps #FFFFFF plays chaes", "5: there is no \"stage_parts/chaes\""},
         }) {
        // Each case overwrites the same file. The stream is a temporary object, so the file is
        // closed before ReadStage opens it.
        std::ofstream(path) << "paint paint #808080\n" << whole << line << "\n";
        // The expected texts start at the line number, so the path and its colon are given to
        // ErrorOf separately.
        EXPECT_EQ(ErrorOf([&] { stages::ReadStage(path); }, path + ":"), fault) << line;
    }
}
