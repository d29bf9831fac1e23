/*
 * Checks how values become text and how text becomes numbers. Formatting leaves a placeholder as
 * written if it can't be filled, whereas the parsers return nothing unless the whole text is a
 * number. Tables of cases hold the expected results, so a new rule is best added as a row.
 */
#include "engine/core/Format.h"

#include "engine/core/Numbers.h"

TEST(Format, Forms) {
    const struct {
        std::string_view text;
        FormatValue value;
        std::string_view expected;
    } cases[] = {
        {"{0}", 12, "12"},
        {"{0:D3}", 7, "007"},
        {"{0:D2}", -7, "-07"},
        {"{0:D3}", 12345, "12345"},
        {"{0:D4}", 0, "0000"},
        {"{0,3:D2}|", 7, " 07|"},
        {"{0,-4}|", "ab", "ab  |"},
        {"{0,4}", "語", "   語"},
        {"{0:x4}", 255, "00ff"},
        {"{0,4:x2}", 10, "  0a"},
        {"{0:x}", -1, "ffffffff"},
        {"{0:000}", 1, "001"},
        {"{0:000}", -1, "-001"},
        {"{0:000}", "7ab", "7ab"},  // number formats don't change texts
        {"{0:0000}", 12345, "12345"},
        {"{0:#,0}", 0, "0"},
        {"{0:#,0}", 999, "999"},
        {"{0:#,0}", 1234567, "1,234,567"},
        {"{0:#,0}", int64_t(9'000'000'000), "9,000,000,000"},
        {"{0:0.000}", 12.3456, "12.346"},
        {"{0:0.000}", 100, "100.000"},
        {"{0:0.0#}", 2.5f, "2.5"},
        {"{0:0.0}", 0.04f, "0.0"},
        {"{0:F1}", 59.96f, "60.0"},
        {"{0:F0}", 0.5f, "1"},
        {"{0:F0}", 0.4f, "0"},
        {"{0:F2}", 2.675, "2.68"},  // rounds the decimal number, not the stored binary one
        {"{0:f2}", 3, "3.00"},
        {"{0:F3}", -0.0001f, "0.000"},
        {"{0:F3}", -0.0015f, "-0.002"},
        {"{0:P1}", 1 / 3.0, "33.3 %"},
        {"{0:P1}", 0.0f, "0.0 %"},
        {"{0:P1}", 1.0f, "100.0 %"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 16777216.0f, "16777216"},
        {"{0}", 1.0, "1"},
        {"{0}", 1e20, "1e+20"},
    };
    // Width counts characters, not bytes: "語" gets three spaces to fill four places. The minus
    // sign isn't part of the digit count, so D2 turns -7 into "-07". Halves round away from zero,
    // and a result that rounds to zero loses its sign.
    for (const auto& c : cases) EXPECT_EQ(FormatList(c.text, {&c.value, 1}), c.expected) << c.text;
}

TEST(Format, WhatIsNoPlaceStaysAsWritten) {
    EXPECT_EQ(Format("{1}-{0}-{1}", 1, "b"), "b-1-b");
    // Doubled braces stand for one brace. In the triple ones, the outer pairs do so and the inner
    // {0} is still filled.
    EXPECT_EQ(Format("{{0}} {{{0}}}", 1), "{0} {1}");
    EXPECT_EQ(Format("{1} {$P$} {} {0", 1), "{1} {$P$} {} {0");
    EXPECT_EQ(Format("a } b { {0}", 1), "a } b { 1");
    // A negative index, one too large for an int and a width that is no number all leave the
    // placeholder untouched.
    EXPECT_EQ(Format("{-1}{99999999999}{0,x}", 1), "{-1}{99999999999}{0,x}");
    EXPECT_EQ(Format("{0}"), "{0}");
    EXPECT_EQ(Format("{0}", "{1}", 2), "{1}");  // placeholders in values aren't replaced
}

TEST(Numbers, ReadTheWholeTextOrNothing) {
    const struct {
        std::string_view text;
        std::optional<int> whole;
        std::optional<float> broken;
    } cases[] = {
        {"12", 12, 12.0f}, {"-7", -7, -7.0f},   {"+5", 5, 5.0f},  {" 3\r\n", 3, 3.0f},
        {"007", 7, 7.0f},  {"1.5", {}, 1.5f},   {".5", {}, 0.5f}, {"1e3", {}, 1000.0f},
        {"", {}, {}},      {"-", {}, {}},       {"+-1", {}, {}},  {"12a", {}, {}},
        {"1 2", {}, {}},   {"0x10", {}, {}},    {"1,5", {}, {}},  {"2147483648", {}, 2147483648.0f},
        {"1e99", {}, {}},  {"1e-99", {}, 0.0f}, {"nan", {}, {}},  {"inf", {}, {}},
    };
    // Spaces and line ends around a number are allowed, but not within it. 2147483648 is one too
    // many for an int, yet fine as a float. Too large a float gives nothing, while too small a one
    // gives 0.
    for (const auto& c : cases) {
        EXPECT_EQ(Numbers::ParseInt(c.text), c.whole) << c.text;
        EXPECT_EQ(Numbers::ParseFloat(c.text), c.broken) << c.text;
    }
    EXPECT_EQ(Numbers::ParseLong("9000000000"), 9'000'000'000);
    EXPECT_EQ(Numbers::ParseHex("00fF"), 255u);
    EXPECT_EQ(Numbers::ParseHex("fg"), std::nullopt);
    // This text is shorter than the float needs: read back, 0.3333333 gives the neighbouring
    // value.
    EXPECT_EQ(Numbers::General(1 / 3.0f), "0.3333333");
    EXPECT_EQ(Numbers::General(-2), "-2");
}
