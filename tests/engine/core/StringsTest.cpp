/*
 * Checks the handling of UTF-8 text: lengths and cuts, UTF-16, trimming and splitting, kana order,
 * regular expressions and the numbers that stand for names. Bad input is part of the checks: stray
 * bytes and lone halves of UTF-16 pairs have to give a defined result. The tests share no data and
 * can run in any order.
 */
#include "engine/core/Strings.h"

#include <gmock/gmock.h>

#include "engine/core/NameId.h"
#include "engine/core/Pattern.h"

using testing::ElementsAre;

TEST(Strings, LengthsAndCutsNeverHalveACharacter) {
    // Lengths count UTF-16 units, not bytes or characters: 1 + 1 + 2 = 4 here, though the text has
    // 8 bytes.
    EXPECT_EQ(Strings::Length("aあ😀"), 4);
    const struct {
        int from, count;
        std::string_view expected;
    } cuts[] = {
        {0, 2, "aあ"}, {0, 3, "aあ"}, {0, 4, "aあ😀"}, {2, 2, "😀"}, {3, 2, "b"}, {1, 99, "あ😀b"}, {9, 1, ""}, {0, 0, ""}, {-3, 1, "a"},
    };
    // The emoji takes units 2 and 3. A cut that would end or begin between them leaves it out: {0,
    // 3} gives "aあ", and {3, 2} gives just the "b" at unit 4. A negative start counts as 0, and a
    // start past the end gives an empty text.
    for (const auto& c : cuts) EXPECT_EQ(Strings::Cut("aあ😀b", c.from, c.count), c.expected) << c.from << "+" << c.count;
    EXPECT_EQ(Strings::Cut("aあ😀b", 2), "😀b");
}

TEST(Strings, Utf16) {
    EXPECT_EQ(Strings::ToUtf16("aあ😀"), u"aあ😀");
    EXPECT_EQ(Strings::FromUtf16(u"aあ😀"), "aあ😀");
    // Halves without a partner are dropped: of these six units, only the x and the pair at places
    // 3 and 4 remain.
    const char16_t halves[] = {0xD83D, 'x', 0xDE00, 0xD83D, 0xDE00, 0xD83D};
    EXPECT_EQ(Strings::FromUtf16({halves, 6}), "x😀");
}

TEST(Strings, BytesThatAreNoCharacterAreReadOneByOne) {
    // The last literal is written in two parts because "\xE3a" would be read as one longer hex
    // escape.
    const std::string_view broken[] = {"\xFF",
                                       "\xC0\x80",
                                       "\xE3\x81",
                                       "\xED\xA0\x80",
                                       "\xF5\x80\x80\x80",
                                       "\xE3"
                                       "a"};
    for (std::string_view text : broken) {
        size_t at = 0;
        EXPECT_EQ(Strings::Next(text, at), 0xFFFDu);
        // Only one byte is skipped, so a good character after a bad byte, such as the "a" in the
        // last text, is still read.
        EXPECT_EQ(at, 1u);
        EXPECT_GT(Strings::Length(text), 0);
    }
}

TEST(Strings, Pieces) {
    EXPECT_EQ(Strings::Trim(" \t\u3000a b\r\n"), "a b");
    EXPECT_EQ(Strings::Trim("\u3000 "), "");
    EXPECT_EQ(Strings::WithoutEnd("wave!", "!"), "wave");
    EXPECT_EQ(Strings::WithoutEnd("wave", "!"), "wave");
    EXPECT_THAT(Strings::Split("a,,b,", ","), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Strings::Split("", ","), ElementsAre(""));
    // Quotes keep spaces and # within a word and allow an empty word. Outside them, # starts a
    // comment only at the beginning of a word, so c#4 stays whole.
    EXPECT_THAT(Strings::Words(" tap text \"a # b\"\t\"\" c#4 # said"), ElementsAre("tap", "text", "a # b", "", "c#4"));
    EXPECT_THAT(Strings::Words("wait \"no end"), ElementsAre("wait", "no end"));
    // Matches are taken from the left and don't overlap: the first two letters become "b", and the
    // third is left.
    EXPECT_EQ(Strings::Replace("aaa", "aa", "b"), "ba");
    EXPECT_EQ(Strings::Upper("aé１ａß"), "AÉ１Ａß");
    EXPECT_TRUE(Strings::EqualIgnoringCase("LiveCourse", "liveCOURSE"));
}

TEST(Strings, ReadingsSortByTheSyllabary) {
    std::vector<std::string> names{"まみ", "ハルカ", "いお", "きょうこ", "きようか", "あずさ", "ぁい", "はる"};
    std::sort(names.begin(), names.end(), [](auto& a, auto& b) { return Strings::CompareKana(a, b) < 0; });
    // Small kana compare like large ones and katakana like hiragana. So きようか and きょうこ are equal up
    // to their last character, where か comes before こ.
    EXPECT_THAT(names, ElementsAre("ぁい", "あずさ", "いお", "きようか", "きょうこ", "はる", "ハルカ", "まみ"));
    EXPECT_EQ(Strings::CompareKana("はる", "はる"), 0);
    EXPECT_EQ(Strings::CompareKana("ハル", "はる"), -Strings::CompareKana("はる", "ハル"));
}

TEST(Pattern, FindsAndNames) {
    // The groups are nested: resource, the outer one, is group 1 and spans idol and number
    // together.
    const Pattern card("card_\\w+_(?<resource>(?<idol>\\d{3}\\w{3})(?<number>\\d+))");
    const auto match = card.Find("x card_list_001har0042.png");
    ASSERT_TRUE(match);
    EXPECT_EQ(match->Text(), "card_list_001har0042");
    EXPECT_EQ(match->Group("idol"), "001har");
    EXPECT_EQ(match->Group("number"), "0042");
    EXPECT_EQ(match->Group(1), "001har0042");
    EXPECT_EQ(match->Group("other"), "");
    EXPECT_FALSE(card.Find("card_list"));

    EXPECT_TRUE(Pattern("live", Pattern::Case::Ignored).IsIn("MainLIVE2"));
    EXPECT_FALSE(Pattern("live").IsIn("MainLIVE2"));
    EXPECT_TRUE(Pattern("^\\w+$").IsIn("はるか"));
    // A dot doesn't match a line break, so the last "<" finds no ">" and stays.
    EXPECT_EQ(Pattern("<.*?>").Replace("<b>a</b> < b\n>", ""), "a < b\n>");
    EXPECT_THAT(Pattern("\\W+").Split("3, 5 3"), ElementsAre("3", "5", "3"));
    // x* matches the empty text before あ, between the two letters and at the end. The search has
    // to step over all three bytes of あ, or a "-" would land inside it.
    EXPECT_EQ(Pattern("x*").Replace("あb", "-"), "-あ-b-");
    EXPECT_FALSE(Pattern("b").IsIn("a\xFF"));
    EXPECT_THROW(Pattern("(a"), std::invalid_argument);
}

TEST(NameId, IsOneNumberANameOnEveryThread) {
    std::array<int, 4> seen{};
    std::vector<std::thread> threads;
    for (int& id : seen)
        threads.emplace_back([&id] {
            // All four threads ask for the same new names at once, so they compete to be the first
            // to number each one.
            for (int i = 0; i < 100; ++i) NameId("NameIdTest" + std::to_string(i));
            id = NameId("NameIdTest50");
        });
    for (auto& thread : threads) thread.join();
    EXPECT_GT(seen[0], 0);
    for (int id : seen) EXPECT_EQ(id, seen[0]);
    EXPECT_NE(NameId("NameIdTest51"), seen[0]);
    EXPECT_EQ(NameId(seen[0]).Name(), "NameIdTest50");
    EXPECT_EQ(NameId(""), 0);
}
