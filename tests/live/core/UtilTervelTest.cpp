/*
 * Pins down the edge cases of helpers in the live code: rough maths, reading values out of texts,
 * searching lists, walking through scene objects and two controls. The first three tests call
 * plain functions with fixed values. Those on LiveControls build objects under the fixture's root
 * and read back what was dumped, visited or reported. The controls answer through callbacks, so
 * their test sets values or taps the screen and then looks at what the callbacks stored.
 */
#include "engine/data/Files.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "live/core/CircleArea.h"
#include "live/core/DebugControls.h"
#include "live/core/DumpTervel.h"
#include "live/core/ListTervel.h"
#include "live/core/TextTervel.h"
#include "tests/support/TouchScreen.h"

namespace Ovra::Live::UtilTervel {

TEST(UtilTervel, NumbersAndAngles) {
    constexpr float Pi = Maths::Pi;
    // One and a half pi is wrapped by a full turn to minus half pi. LerpAngleL then takes the long
    // way round from 0 to half pi, 1.5 pi in the negative direction, so its middle is -0.75 pi;
    // LerpAngleR goes the short way.
    EXPECT_NEAR(RegulateAngle(1.5f * Pi), -Pi / 2, 1e-5f);
    EXPECT_NEAR(LerpAngleL(0.0f, Pi / 2, 0.5f), -0.75f * Pi, 1e-5f);
    EXPECT_NEAR(LerpAngleR(0.0f, Pi / 2, 0.5f), Pi / 4, 1e-5f);
    EXPECT_EQ(BitRotateInt(3, 1), 7);
    EXPECT_EQ(int(DoubleToLong(-41.5)), -42);
    // Products and quotients should be 1, so one tolerance fits both 0.01 and 900. Sqrt may be off
    // by 5 percent, InvSqrt by 0.2.
    for (const double x : {0.01, 2.0, 900.0}) {
        EXPECT_NEAR(InvSqrt(x) * std::sqrt(x), 1, 0.002);
        EXPECT_NEAR(InvSqrt(float(x)) * std::sqrt(x), 1, 0.002);
        EXPECT_NEAR(Sqrt(x) / std::sqrt(x), 1, 0.05);
        EXPECT_NEAR(Sqrt(float(x)) / std::sqrt(x), 1, 0.05);
        EXPECT_NEAR(Cos(x), std::cos(x), 0.002);
    }
    // Alpha is the top byte, then red, green and blue. Half of 255 is 127.5 and is cut to 7F.
    EXPECT_EQ(uint32_t(ToInt(Color(1, 0.5f, 0, 1))), 0xFFFF7F00u);
    EXPECT_EQ(IntToColor32(ToInt(Color32{0x11, 0x22, 0x33, 0x44})), (Color32{0x11, 0x22, 0x33, 0x44}));
    // The rectangle grows about its centre (5, 10), so twice 10 by 20 starts at (-5, -10).
    EXPECT_EQ(GetMagnificated({0, 0, 10, 20}, 2), (Rect{-5, -10, 20, 40}));
    // The new circle spans the old one's far side at -1 and the point at 3: centre 1, radius 2.
    const CircleArea circle = CircleArea{{0, 0}, 1}.GetExpanded(Vector2(3, 0));
    EXPECT_EQ(circle.center, Vector2(1, 0));
    EXPECT_EQ(circle.radius, 2);
}

TEST(UtilTervel, ReadsValuesOutOfTexts) {
    // `taken` is the number of characters read, 0 if there is no number. The exponent counts in
    // "1.5e-3", but reading stops before the letter in "2e5" and "1.5E3".
    const struct {
        std::string_view text;
        size_t taken;
        double value;
    } numbers[] = {
        {"1.5e-3,", 6, 0.0015}, {"2e5", 1, 2}, {"1.5E3", 3, 1.5}, {"7e", 1, 7}, {"-.5", 3, -0.5}, {"+", 0, 0}, {".", 0, 0}, {"3.", 2, 3},
    };
    for (const auto& c : numbers) {
        double value;
        EXPECT_EQ(ParseDouble(c.text, 0, value), c.taken) << c.text;
        EXPECT_DOUBLE_EQ(value, c.value) << c.text;
    }
    int value;
    EXPECT_EQ(ParseInt("x-12y", 1, value), 3u);
    EXPECT_EQ(value, -12);
    // A number too large for int takes nothing, while eight hex digits may fill all 32 bits and so
    // give -1.
    EXPECT_EQ(ParseInt("99999999999", 0, value), 0u);
    EXPECT_EQ(ParseHex("FFFFFFFF", 0, value), 8u);
    EXPECT_EQ(value, -1);
    EXPECT_EQ(ParseHex("-1", 0, value), 0u);

    std::vector<Scanned> list;
    // The result is 9, not 10: the ";" ends the %s but isn't counted. A text that doesn't fit
    // gives 0, as does a lone "%" at the end of the format.
    EXPECT_EQ(ScanFormat("x=12,y=ab;", 0, "x=%d,y=%s;", list), 9u);
    EXPECT_EQ(list, (std::vector<Scanned>{12, "ab"}));
    EXPECT_EQ(ScanFormat("100%", 0, "%d%%", list), 4u);
    EXPECT_EQ(ScanFormat("a", 0, "a%", list), 0u);
    std::string token;
    EXPECT_EQ(GetToken("ab,cd", 0, ",", token), 2u);
    EXPECT_EQ(GetToken("ab", 0, ",", token), 0u);
}

TEST(UtilTervel, LooksThroughLists) {
    const std::vector<int> list{5, 7, 9};
    int looked = 0;
    EXPECT_EQ(Find(list, [&](int x) { return ++looked, x > 5; }), 7);
    // The predicate runs three times although the second value matches, so one with side effects
    // has to allow for that.
    EXPECT_EQ(looked, 3);
    EXPECT_EQ(Find(list, [](int x) { return x > 9; }), 0);
    EXPECT_EQ(FindIndexOrValue(list, [](int x) { return x == 4; }, -2), -2);
    EXPECT_THROW(FindIndex(list, [](int x) { return x == 4; }), std::out_of_range);
    std::string numbered;
    // The counter lives in the object and not in the loop, so the second round goes on at 3.
    auto indexed = Indexing(list);
    for (int round = 0; round < 2; ++round)
        for (const auto& [number, value] : indexed) numbered += std::to_string(number) + ":" + std::to_string(value) + " ";
    EXPECT_EQ(numbered, "0:5 1:7 2:9 3:5 4:7 5:9 ");
    EXPECT_EQ(ToList(Convert(list, [](int x) { return x * 2; })), (std::vector{10, 14, 18}));
    EXPECT_EQ(Expand(list, 5, 1), (std::vector{5, 7, 9, 1, 1}));
    EXPECT_EQ(Shrink(list, 2), (std::vector{5, 7}));
    EXPECT_EQ(SubArray(list, 1, 2), (std::vector{7, 9}));
    // Two values from index 2 would need four in the list.
    EXPECT_THROW(SubArray(list, 2, 2), std::out_of_range);
}

struct LiveControls : TouchScreen {};

TEST_F(LiveControls, TellWhatIsLoaded) {
    CreateImage("seen", *root, {0, 0}, {1, 1}, nullptr);
    ASSERT_TRUE(DumpObject("objects.txt"));
    const std::string lines = Files::Read(Files::Join(Files::PersistentFolder(), "objects.txt")).value();
    EXPECT_THAT(lines, testing::ContainsRegex("class:SceneObject, name:seen, InstanceID:[0-9]+, scene:.*, active:True"));
    EXPECT_THAT(lines, testing::ContainsRegex("class:Image, .*enabled:True, sprite:null"));
    // One byte more than a row of 16, so that a second row with its own offset appears.
    const uint8_t bytes[17] = {0xAB};
    EXPECT_EQ(DumpBuf(bytes), "0000 ab 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00/\n0010 00/\n");
}

TEST_F(LiveControls, WalksEndAtObjectsWithoutTheComponent) {
    SceneObject& top = *CreateImage("a", *root, {0, 0}, {1, 1}, nullptr).Host();
    SceneObject& between = CreateSceneObject("b", top, {0, 0}, {1, 1});
    CreateImage("c", between, {0, 0}, {1, 1}, nullptr);
    const auto names = [&](auto walk) {
        std::string all;
        walk([&](Image& image) { all += image.Host()->Name(); });
        return all;
    };
    // b has no Image. The first walk stops there and never reaches c, while the walk from the
    // bottom passes through b and visits c before a.
    EXPECT_EQ(names([&](auto visit) { DoActionOnAllChildren<Image>(top, visit); }), "a");
    EXPECT_EQ(names([&](auto visit) { DoActionOnAllChildrenFromBottom<Image>(top, visit); }), "ca");
    EXPECT_EQ(names([&](auto visit) { DoActionOnAllChildrenDisActive<Image>(top, visit); }), "c");

    top.place.SetLocalPosition({100, 50, 0});
    top.place.SetLocalScale({2, 2, 2});
    between.place.SetLocalPosition({10, 0, 0});
    // The parent's scale counts for the child's offset: 100 + 2 * 10 = 120.
    EXPECT_EQ(GetPositionInCanvas(between), Vector2(120, 50));
}

TEST_F(LiveControls, StepAndChoose) {
    std::vector<int> told;
    Updown& updown = CreateUpdown("speed", *root, {0, 0.5f}, {0.5f, 0.6f}, [&](int value) { told.push_back(value); });
    updown.SetMaxValue(10);
    updown.SetValue(12);
    updown.SetMaxValue(5);
    Frames(1);
    const Vector2 size = root->place.Rect()->Size();
    const auto tap = [&](float x, float y) { Play("tap " + std::to_string(int(x * size.x)) + " " + std::to_string(int(y * size.y))); };
    tap(0.05f, 0.55f);
    // 12 is cut to the maximum 10, the lower maximum pulls the value to 5, and the tap on the left
    // takes it to 4. The callback hears of each change, also of those made by code.
    EXPECT_EQ(told, (std::vector<int>{10, 5, 4}));
    EXPECT_EQ(updown.Host()->Find("FrameImage/Text")->Get<Text>()->text, "4");

    int chosen = -1;
    Dropdown2& dropdown = CreateDropdown("song", *root, {0.5f, 0.8f}, {1, 0.9f}, {"one", "two", "three"}, [&](int index) { chosen = index; });
    Frames(1);
    // This tap opens the list. The button covers 0.8 to 0.9 in height, so options as tall as it
    // put the second one at 0.6 to 0.7.
    tap(0.75f, 0.85f);
    tap(0.75f, 0.65f);  // the second option below the button
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(dropdown.Host()->Find("Text")->Get<Text>()->text, "two");
    EXPECT_EQ(root->Find("Dropdown List"), nullptr);
    // An index past the three options falls back to the first, and the callback is told so.
    dropdown.SetValue(5);
    EXPECT_EQ(chosen, 0);
}

}  // namespace Ovra::Live::UtilTervel
