#include "tools/stages/Stage.h"

#include <gtest/gtest.h>

#include <fstream>

using namespace tools;

TEST(Stages, FaultsNameTheirPlace) {
    const std::string path = testing::TempDir() + "stage999.stage", whole = "deck disc paint 7\nscreen flat 9,4\nseats 0,0,9 across 5,5 along 4\n";
    for (const auto& [line, fault] : std::initializer_list<std::pair<std::string, std::string>>{
             {"sheet rings", ""},
             {"sheet rigns", "there is no picture \"rigns\" for screens"},
             {"grain 0", "the longest edge is 0.2 at least"},
             {"screen 9,4", "write it as RADIUS,HEIGHT,FROM,TO"},
             {"seats 0,0,9 across 5 along x", "\"x\" is not a number"},
             {"grain inf", "\"inf\" is not a number"},
             {"deck", "the shape is missing"},
             {"screen flat 9,4 at", "\"at\" has no value"},
             {"box paint 1,1,1 mirror y", "there is no option \"mirror y\""},
             {"box paint 1,1,1 copies 0", "\"0\" is not a whole number of 1 or more"},
             {"paint lamps #FFFFFF plays chaes", "there is no \"stage_parts/chaes\""},
         }) {
        std::ofstream(path) << "paint paint #808080\n" << whole << line << "\n";
        std::string told;
        try {
            stages::Stage stage(path);
        } catch (const std::exception& error) {
            told = error.what();
        }
        EXPECT_EQ(told, fault.empty() ? "" : path + ":5: " + fault) << line;
    }
}
