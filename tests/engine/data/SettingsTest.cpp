/*
 * Reads settings from a file in the content folder and from the program's arguments, and checks
 * which source wins.
 */
#include "engine/data/Settings.h"

#include <gtest/gtest.h>

#include "engine/data/Files.h"

TEST(Settings, OptionsWinOverTheFileAndTheFileOverFallbacks) {
    std::string content = Files::Join(Files::TemporaryFolder(), "content");
    Files::CreateFolder(content);
    Files::Replace(content + "/settings.txt", "# comment\n\n Server = https://a/?b=c \r\nSeed=5\nLimit = 1.5\nBad = x5");
    std::string folder = "--ContentFolder=" + content;
    // Seed is 5 in the file and 7 here, so 7 counts. Arguments without "--" are returned, except
    // the program's name.
    const char* arguments[] = {"program", folder.c_str(), "--Seed=7", "script.txt", "--Silent"};
    EXPECT_EQ(Settings::Read(5, const_cast<char**>(arguments)), std::vector<std::string>{"script.txt"});
    // Only the first "=" ends the key.
    EXPECT_EQ(Settings::Text("Server"), "https://a/?b=c");
    EXPECT_EQ(Settings::Int("Seed"), 7);
    EXPECT_EQ(Settings::Number("Limit"), 1.5);
    EXPECT_EQ(Settings::Int("Bad", 3), 3);
    EXPECT_TRUE(Settings::Flag("Silent"));
    EXPECT_EQ(Settings::Text("Other", "fallback"), "fallback");
}
