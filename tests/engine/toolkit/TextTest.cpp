/*
 * Checks how text is measured, broken into lines and marked up, first through TextLayout by itself
 * and then through the Text element in a scene. Many expected numbers rest on two measures: a
 * full-width character is as wide as the font size, and a line is 1.2 times as high. Offsets count
 * the bytes of the whole string, tags included. The random texts come from fixed seeds, so a
 * failure can be repeated.
 */
#include "engine/toolkit/Text.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/core/Scenes.h"
#include "engine/core/Utf8.h"
#include "tests/engine/toolkit/Gallery.h"

namespace {

const char* const Pieces[] = {"a", "AVA", "プロデューサー", " ", "　", "漢字", "、", "「っ」", "\xF0\x9F\x98\x80", "é", "…", "100%"};

// Lays the text out at size 10, so fullWidths counts full-width characters. Each line is cut from
// its own offset to the next line's, so spaces and line breaks stay with the line they end. Seven
// kana at a width of 4 give the offsets 0 and 12, as each takes three bytes.
std::string LinesOf(std::string_view text, float fullWidths) {
    TextLayout layout;
    layout.Set(text, {.size = 10}, fullWidths * 10);
    std::string lines;
    for (size_t i = 0; i < layout.Lines().size(); ++i) {
        const size_t from = layout.Lines()[i].offset;
        const size_t to = i + 1 < layout.Lines().size() ? layout.Lines()[i + 1].offset : text.size();
        lines += (i ? "|" : "") + std::string(text.substr(from, to - from));
    }
    return lines;
}

}  // namespace

TEST(TextLayout, ATextFitsTheWidthMeasuredForItWhateverTagsStandInIt) {
    std::mt19937 random(7);
    for (int round = 0; round < 200; ++round) {
        std::string plain, tagged;
        for (int i = 0; i < 12; ++i) {
            const std::string piece = Pieces[random() % std::size(Pieces)];
            plain += piece;
            tagged += "<color=#FF0000>" + piece + "</color>";
        }
        const float width = TextLayout::WidthOf(plain, {});
        EXPECT_NEAR(TextLayout::WidthOf(tagged, {}), width, 0.01f) << plain;
        TextLayout layout;
        // The width just measured must be enough: if the layout added up more than WidthOf did,
        // the last piece would wrap.
        layout.Set(plain, {}, width);
        EXPECT_NEAR(layout.Width(), width, 0.01f) << plain;
        EXPECT_EQ(layout.Lines().size(), 1u) << plain;
    }
    EXPECT_FLOAT_EQ(TextLayout::WidthOf("あ　", {.size = 20}), 40);
    EXPECT_GT(TextLayout::WidthOf("a ", {}), TextLayout::WidthOf("a", {}));
}

TEST(TextLayout, KernsLettersOfOneStyleButNoDigits) {
    const auto width = [](std::string_view text) { return TextLayout::WidthOf(text, {}); };
    const auto apart = [&](std::string_view text) {
        float sum = 0;
        // Measures one byte at a time, so no pair can be kerned. This works for ASCII text only.
        for (const char& letter : text) sum += width({&letter, 1});
        return sum;
    };
    EXPECT_LT(width("AVATAR"), apart("AVATAR") * 0.95f);
    // Bold type or another size between the letters ends the kerning, so the parts simply add up.
    EXPECT_NEAR(width("A<b>V</b>A"), 2 * width("A") + width("<b>V</b>"), 0.01f);
    EXPECT_NEAR(width("A<size=40>V</size>A"), 2 * width("A") + width("<size=40>V"), 0.01f);
    // Counters keep their width while they run.
    for (const char* number : {"1,177,417.4", "x7/11", "+4:17%"}) EXPECT_NEAR(width(number), apart(number), 0.01f) << number;
    for (char digit = '1'; digit <= '9'; ++digit) EXPECT_EQ(width({&digit, 1}), width("0"));
}

TEST(TextLayout, AccentsJoinTheirLetters) {
    const auto glyphs = [](std::string_view text) {
        TextLayout layout;
        layout.Set(text, {});
        return layout.Glyphs();
    };
    for (const auto& [apart, whole] : {std::pair("e\u0301", "é"), {"か\u3099", "が"}, {"e\u0323\u0302", "ệ"}}) {
        ASSERT_EQ(glyphs(apart).size(), 1u) << whole;
        EXPECT_EQ(glyphs(apart)[0].glyph, glyphs(whole)[0].glyph) << whole;
    }
    // There is no single character for these. The font has a place for the first accent only.
    for (const char* text : {"C\u0300", "X\u0302", "<b>X</b>\u0302"}) {
        const auto pair = glyphs(text);
        ASSERT_EQ(pair.size(), 2u) << text;
        // The accent ends where its letter ends, so the pair is no wider than the letter alone.
        // The negative onLetter.x places the accent back over the letter.
        EXPECT_EQ(pair[1].x + pair[1].advance, pair[0].advance) << text;
        EXPECT_LT(pair[1].onLetter.x, 0) << text;
        EXPECT_GT(pair[1].onLetter.y, 0) << text;
    }
    EXPECT_LT(glyphs("え\u3099っ")[1].onLetter.x, 0) << "the voice mark doesn't stand on the next letter";
}

TEST(TextLayout, BreaksLinesWhereTheyMayBeBroken) {
    // clang-format off
    const std::pair<const char*, const char*> cases[] = {
        {"あいうえおかき", "あいうえ|おかき"},
        {"あいう、えお", "あいう、|えお"},
        {"あいうえ。お", "あいう|え。お"},          // no line begins with a full stop
        {"あいうえっお", "あいう|えっお"},
        {"あいう「えお", "あいう|「えお"},          // no line ends with an opening bracket
        {"あいうえ 　おか", "あいうえ 　|おか"},    // spaces at a line's end may exceed the width
        {"ab cd\r\nef\n", "ab cd\r\n|ef\n|"},
        {"", ""},
        {"<b>あい</b>うえお", "<b>あい</b>うえ|お"},
    };
    // clang-format on
    for (const auto& [text, lines] : cases) EXPECT_EQ(LinesOf(text, 4), lines);
    // Words stay whole if they fit a line of their own.
    EXPECT_EQ(LinesOf("Long words stay", 4), "Long |words |stay");
    EXPECT_EQ(LinesOf("The idol’s", 4), "The |idol’s");
    EXPECT_EQ(LinesOf("iiiiiiii", 1), "iii|iii|ii");
    // After "i ", the fifth letter is too much; without it, too.
    EXPECT_EQ(LinesOf("i mmmmm", TextLayout::WidthOf("i mmmm", {.size = 10}) / 10), "i |mmmm|m");
    EXPECT_FLOAT_EQ(TextLayout::HeightOf("", {.size = 10}), 12);
    // The factor stretches only the step to the second line, 12 * 1.5 = 18. The two characters of
    // the line break count as one break.
    EXPECT_FLOAT_EQ(TextLayout::HeightOf("a\r\nb", {.size = 10, .lineFactor = 1.5f}), 12 + 18);
}

TEST(TextLayout, TagsNestAndWhatIsNoTagStays) {
    TextLayout layout;
    // The bold tag closes while red is still open, so tags may overlap and e stays red. When the
    // inner colour ends, d is red again and not without colour.
    layout.Set("<b>a<color=red>b<color=#00FF0080>c</color>d</b>e</color>f<size=50>g", {.size = 10});
    std::string seen;
    for (const TextGlyph& glyph : layout.Glyphs()) {
        seen += glyph.hasColor ? glyph.color.r ? 'r' : 'g' : '-';
        seen += glyph.size > 10 ? 'L' : '.';
    }
    EXPECT_EQ(seen, "-.r.g.r.r.-.-L");
    for (const char* text : {"<u>x</u>", "a < b > c", "</b>", "<color=nonsense>", "<size=-1>", "<size=>", "<b", "<", "<b=1>"}) {
        layout.Set(text, {});
        EXPECT_EQ(layout.Glyphs().size(), Utf8::Count(text)) << text;
    }
    layout.Set("<b>x</b>", {.hasMarkup = false});
    EXPECT_EQ(layout.Glyphs().size(), 8u);
}

TEST(TextLayout, NoInputFails) {
    std::mt19937 random(11);
    const char* const soup[] = {"<",  ">",    "</",       "<b>", "</b>", "<size=", "<size=30>",   "</size>",  "<color=#", "FF00FF>", "=",
                                "\"", "\xFF", "\xE3\x81", "\n",  "\r",   "あ",     "<color=red>", "</color>", "</i>",     "<i>"};
    TextLayout layout;
    // A round joins 0 to 19 pieces, so a text may be empty or end within a tag or a character, and
    // must still have a line.
    for (int round = 0; round < 2000; ++round) {
        std::string text;
        for (int i = 0, count = int(random() % 20); i < count; ++i) text += soup[random() % std::size(soup)];
        layout.Set(text, {}, float(random() % 100));
        ASSERT_GE(layout.Lines().size(), 1u);
        for (const TextGlyph& glyph : layout.Glyphs()) ASSERT_LT(glyph.offset, text.size());
        EXPECT_GE(TextLayout::WidthOf(text, {}), 0);
    }
}

class TextElement : public World0 {};

TEST_F(TextElement, MeasuresAtOnceInAnyState) {
    SceneObject* parent = SceneObject::Create("parent");
    // No frame runs in this test and the parent is inactive, so each value must be worked out when
    // it is asked for, from the fields as they are then.
    parent->SetActive(false);
    Text* text = MakeText(parent, {0, 0, 100, 50}, "あいうえおか", 20);
    EXPECT_FLOAT_EQ(text->PreferredWidth(), 120);
    EXPECT_FLOAT_EQ(text->PreferredHeight(), 48);
    text->wraps = false;
    EXPECT_FLOAT_EQ(text->PreferredHeight(), 24);
    text->text = "あ";
    text->size = 30;
    EXPECT_FLOAT_EQ(text->PreferredWidth(), 30);
    text->text = "ああああああああああ";
    text->shrinks = true;
    // Ten letters share a width of 100, so the size falls from 30 to 10. Five letters get 20, and
    // 15 once the width is 75.
    EXPECT_FLOAT_EQ(text->ShownSize(), 10);
    text->text = "あああああ";
    EXPECT_FLOAT_EQ(text->ShownSize(), 20);
    text->Place().Rect()->SetWidth(75);
    EXPECT_FLOAT_EQ(text->ShownSize(), 15);
    text->Place().Rect()->SetWidth(100);
    text->text = std::string(5000, 'a');
    const auto end = [&] { return text->CaretAt(text->text.size()).x; };
    EXPECT_TRUE(end() > 40 && end() <= 50) << end();  // cut short so that it just fits
}

TEST_F(TextElement, BreaksCentredLinesEvenly) {
    Text* text = MakeText(nullptr, {0, 0, 300, 200}, "", 20);
    // Looks for the first byte whose caret has another height than the text's first caret, and
    // returns the text from there. The words must therefore fill more than one line.
    const auto secondLine = [&](const char* words) {
        text->text = words;
        size_t byte = 1;
        while (text->CaretAt(byte).y == text->CaretAt(0).y) ++byte;
        return text->text.substr(byte);
    };
    const char* const words = "The curtain rises in a few minutes";
    EXPECT_EQ(secondLine(words), "minutes");
    text->anchor = TextAnchor::MiddleCentre;
    // Centred text breaks earlier to even out its lines, but it gets no third line by that.
    EXPECT_EQ(secondLine(words), "in a few minutes");
    EXPECT_EQ(text->LineCount(), 2);
    EXPECT_EQ(secondLine("Rehearsalrehearsalrehearsal and"), "and");  // a long word stays whole
}

TEST_F(TextElement, TellsWhereCharactersStand) {
    Text* text = MakeText(nullptr, {0, 0, 100, 100}, "あい\nう<b>え</b>", 20);
    const auto at = [&](size_t byte) { return text->CaretAt(byte); };
    // The box is 100 wide with x = 0 in its middle, and each letter is 20 wide and three bytes
    // long. Byte 7 begins the second line. At the text's end the tags add no width: -50 + 2 * 20 =
    // -10.
    EXPECT_EQ(at(0).x, -50);
    EXPECT_EQ(at(3).x, -30);
    EXPECT_EQ(at(6).x, -10);
    EXPECT_EQ(at(7).x, -50);
    EXPECT_FLOAT_EQ(at(0).y - at(7).y, 24);
    EXPECT_EQ(at(text->text.size()).x, -10);
    EXPECT_EQ(text->ByteAt({-45, 45}), 0u);
    // The first letter spans -50 to -30. Left of its middle the nearest caret is byte 0, right of
    // it byte 3.
    EXPECT_EQ(text->ByteAt({-35, 45}), 3u);
    EXPECT_EQ(text->ByteAt({49, 45}), 6u);  // byte 6 is the line break
    EXPECT_EQ(text->ByteAt({-49, 10}), 7u);
    EXPECT_EQ(text->ByteAt({49, -40}), text->text.size());

    text->text = "あいうえおかき";  // wrapped between two letters
    // Five letters, or 15 bytes, fill the first line. Bytes 3 to 15 are four letters, 80 wide;
    // bytes 15 to 18 are one letter on the second line.
    const auto lines = text->LinesBetween(3, 18);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].begin.x, -30);
    EXPECT_EQ(lines[0].width, 80);
    EXPECT_EQ(lines[1].begin.x, -50);
    EXPECT_EQ(lines[1].width, 20);
}

TEST_F(TextElement, CaretsStandBetweenKernedLetters) {
    Text* text = MakeText(nullptr, {0, 0, 400, 100}, "AVATAR", 40);
    for (size_t byte = 0; byte <= text->text.size(); ++byte) EXPECT_EQ(text->ByteAt(text->CaretAt(byte)), byte);
    // Measuring "AVA" would miss the kerning between A and T, so the width of T is taken from that
    // of "AVAT".
    const float beforeT = TextLayout::WidthOf("AVAT", {.size = 40}) - TextLayout::WidthOf("T", {.size = 40});
    EXPECT_NEAR(text->CaretAt(3).x - text->CaretAt(0).x, beforeT, 0.01f);
}
