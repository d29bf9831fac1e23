/*
 * Checks the VyxoGUI handle on a small tree of objects: lookups by path, positions and hit areas,
 * texts, clicks and animations. Further tests cover line breaking, the short helper functions and
 * the singleton lookup. A failed lookup gives an empty handle that can be tested, and using it
 * throws NoneError. Input and animations take effect while frames run, so those tests play a tap
 * or advance frames before they look at the result.
 */
#include "ui/core/VyxoGUI.h"

#include <gmock/gmock.h>

#include "engine/core/Strings.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Text.h"
#include "tests/support/TouchScreen.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/core/Extensions.h"
#include "ui/core/LineBreaks.h"
#include "ui/core/SceneBehaviourSingleton.h"

using namespace Vyxo;
using testing::StartsWith, testing::ThrowsMessage;

// The tree is root/box with the children "first" and "second", each holding a "leaf". "first" is
// switched off, so the lookups below also show what happens with inactive objects.
struct Wrapper : TouchScreen {
    void SetUp() override {
        TouchScreen::SetUp();
        box = Place("box", root, {100, 50, 400, 200});
        for (const char* name : {"first", "second"}) Place("leaf", Place(name, box, {0, 0, 100, 40}), {0, 0, 10, 10});
        box->Child(0)->SetActive(false);
    }
    SceneObject* box = nullptr;
};

TEST_F(Wrapper, FindsObjectsAndStaysEmptyWithoutThem) {
    const VyxoGUI gui = GetGUI(box);
    EXPECT_EQ(gui.GetGUI("{0}/leaf", "second").GO, box->Child(1)->Child(0));
    EXPECT_EQ(GetGUI(root->Get<Canvas>(), "box/first").GO, box->Child(0));
    // The search takes the leaf of "first" although that branch is inactive.
    EXPECT_EQ(gui.GetGUIDeep("leaf").GO, box->Child(0)->Child(0));
    EXPECT_FALSE(gui.GetGUIDeep("box"));  // doesn't find the object itself

    const VyxoGUI none = gui.GetGUI("third");
    EXPECT_FALSE(none);
    // The error appears when the empty handle is used, but it names the parent, the missing child
    // and the file that asked for it. The match stops before the line number, so edits above don't
    // break it.
    EXPECT_THAT([&] { none.SetAlpha(1); },
                ThrowsMessage<NoneError>(StartsWith("\"root/box\" has no \"third\", which tests/ui/core/VyxoGUITest.cpp:")));
    EXPECT_THROW(gui.SetText("no label here"), NoneError);

    EXPECT_EQ(gui.GetChildren(false, false).size(), 2u);  // without inLeafChild, inactive children are always included
    EXPECT_EQ(gui.GetChildren(true, false).size(), 2u);
    // Both children and both leaves make 4. With the second flag off, "first" and its leaf drop
    // out, which leaves 2.
    EXPECT_EQ(gui.GetChildren(true, true).size(), 4u);
    EXPECT_EQ(gui.GetGUI("second/leaf").GetHierarcyPath(), "root/box/second/leaf");
}

TEST_F(Wrapper, MeasuresFromPivotsAndEdges) {
    const VyxoGUI gui = GetGUI(box, "second");
    gui.RTF()->SetPivot({0.5f, 0.5f});
    // The last two arguments measure from the edges instead of the pivot. With the edges at 0, the
    // central pivot of a 100 x 40 object lies at (50, 20).
    gui.SetPosition(0, 0, true, true);
    EXPECT_EQ(gui.GetPosition(), Vector2(50, 20));
    EXPECT_EQ(gui.GetRect(), (Rect{0, 0, 100, 40}));
    gui.SetPositionX(10);
    gui.AddPosition(5, 5);
    EXPECT_EQ(gui.GetPosition(), Vector2(15, 25));
    // The pivot is at (15, 25) inside the box at (100, 50), so the left edge is 100 + 15 - 50 = 65
    // and the top is 50 + 25 - 20 = 55.
    EXPECT_EQ(gui.GetRootRect(), (Rect{65, 55, 100, 40}));

    EXPECT_TRUE(gui.HitTest({165, 95}));  // on its edge
    EXPECT_FALSE(gui.HitTest({166, 95}));
    const VyxoGUI beside = Place("beside", root, {165, 55, 10, 10});
    EXPECT_TRUE(gui.HitTest(beside));
    gui.SetScale({0.5f, 0.5f});  // the shown size counts
    // Half the width around the pivot at x = 115 ends at 140, short of the neighbour's left edge
    // at 165.
    EXPECT_FALSE(gui.HitTest(beside));
    EXPECT_EQ(gui.TF().LocalScale().z, 1);

    EXPECT_EQ(gui.GetHorizontalAnchorType(), HorizontalAnchorType::Left);
    gui.RTF()->SetAnchors({0, 0.5f}, {1, 0.5f});
    // Different anchors on an axis mean that it stretches; equal ones, as on the y axis, name a
    // place.
    EXPECT_EQ(gui.GetHorizontalAnchorType(), HorizontalAnchorType::Stretch);
    EXPECT_EQ(gui.GetVerticalAnchorType(), VerticalAnchorType::Center);
}

TEST_F(Wrapper, TextsAreFormatsOnlyWithValues) {
    box->Add<Text>();
    const VyxoGUI gui = box;
    // Without values the text is not treated as a format, so braces in it survive.
    gui.SetText("{0} pt");
    EXPECT_EQ(gui.GetText(), "{0} pt");
    gui.SetText("{0} pt", 3);
    EXPECT_EQ(gui.GetText(), "3 pt");
}

TEST_F(Wrapper, OneClickHandlerAtATime) {
    auto* button = box->Add<Button>();
    int sum = 0;
    button->onClick.Add([&] { sum += 100; });
    const VyxoGUI gui = box;
    gui.SetOnClickEvent([&] { sum += 10; });
    // The last argument is handed to the handler. Each call replaces what was there, even the
    // handler added directly to the button: if all three ran, the sum would be 111.
    gui.SetOnClickEvent([&](int by) { sum += by; }, 1);
    Play("tap 300 150");
    EXPECT_EQ(sum, 1);
}

TEST_F(Wrapper, AnimationsEndAndGo) {
    const VyxoGUI gui = box;
    int ended = 0;
    gui.AnimMoveXTo(200, 0.5f, 0, Easing::VyxoEaseOutQuad(), [&] { ++ended; });
    gui.SetPositionX(0);  // the animation begins from this position
    EXPECT_TRUE(gui.IsAnimation());
    bool waited = false;
    // The handle and the pointer are parameters because a coroutine copies these into its own
    // frame, while captures would stay in the lambda object.
    const auto wait = [](VyxoGUI gui, bool* waited) -> Routine {
        co_await gui.WaitAnimation();
        *waited = true;
    };
    canvas->StartRoutine(wait(gui, &waited));
    Frames(16);
    // After 16 of 30 frames the time is 0.533, and easing out gives 200 * (1 - 0.467 * 0.467),
    // about 156.
    EXPECT_NEAR(gui.GetPositionX(), 156, 1);
    EXPECT_FALSE(waited);
    Frames(20);
    EXPECT_EQ(gui.GetPositionX(), 200);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(waited);
    EXPECT_FALSE(gui.HasComponent<Components::VyxoGUIAnimationController>());

    EXPECT_TRUE(gui.CreateAnimationController("open"));
    EXPECT_FALSE(gui.CreateAnimationController("open"));
    EXPECT_FALSE(gui.GetAnimationController(""));
}

// ---- lines ----

TEST(LineBreaks, KeepWordsAndClosingMarksTogether) {
    const TextFormat format{.size = 20};
    const auto wrap = [&](std::string_view text, float width) {
        std::string all;
        // The bar marks the end of each returned line, so a line feed inside a line stays visible.
        for (const std::string& line : LineBreaks::Wrap(text, format, width)) all += line + "|";
        return all;
    };
    const float kana = TextLayout::WidthOf("あ", format);
    // Widths are counted in kana. Closing marks, small kana and the long mark may hang over the
    // edge instead of starting a line, an opening bracket moves down with its text, and a space at
    // the break disappears. After a line feed the width counts from zero again, and no new entry
    // is made for it.
    const struct {
        const char *text, *lines;
        float characters;
        // clang-format off
    } cases[] = {
        {"あいうえお", "あいう|えお|", 3},
        {"あいう。え", "あいう。|え|", 3},
        {"あいうっー、え", "あいうっー、|え|", 3},
        {"あい「う", "あい|「う|", 3},
        {"あいう えお", "あいう|えお|", 3},
        {"あい\nうえお", "あい\nうえお|", 3},
    };
    // clang-format on
    for (const auto& c : cases) EXPECT_EQ(wrap(c.text, kana * c.characters + 0.5f), c.lines) << c.text;

    const float word = TextLayout::WidthOf("ab cdef", format);
    EXPECT_EQ(wrap("ab cdef", word - 1), "ab |cdef|");
    // Three digits would still fit, but a number moves down whole. A word wider than the line, as
    // in the next case, is cut.
    EXPECT_EQ(wrap("あ1234", kana + TextLayout::WidthOf("123", format) + 0.5f), "あ|1234|");
    EXPECT_EQ(wrap("aaaaaa", TextLayout::WidthOf("aaa", format) + 0.5f), "aaa|aaa|");
    // Tags take up no width.
    EXPECT_EQ(wrap("<color=red>あい</color>うえ", kana * 3 + 0.5f), "<color=red>あい</color>う|え|");
}

// ---- short forms ----

TEST(Extensions, NumbersAndColours) {
    const struct {
        int value, min, max;
        bool over;
        int result;
    } loops[] = {{5, 0, 3, true, 1}, {-1, 0, 3, true, 3}, {5, 0, 3, false, 0}, {-1, 0, 3, false, 3}, {9, 0, 3, true, 5}, {2, 0, 3, true, 2}};
    // With `over`, the length of the range, 4 for 0 to 3, is added or subtracted once: 5 becomes 1
    // and 9 becomes 5. Without it, the value jumps to the opposite end.
    for (const auto& l : loops) EXPECT_EQ(Loop(l.value, l.min, l.max, l.over), l.result) << l.value;
    EXPECT_EQ(ToColor(0xFF0098), Color(1, 0, 152 / 255.0f, 1));
    EXPECT_EQ(ToColor(-1), Color(1, 1, 1, 1));
    // A value above 0xFFFFFF carries its alpha in the lowest byte, here 0x40 = 64; a shorter one
    // is opaque.
    EXPECT_EQ(ToColor(0x10203040).a, 64 / 255.0f);
    EXPECT_EQ(NumberFormat(1234567) + NumberFormat(-1000) + NumberFormat(0), "1,234,567-1,0000");
    EXPECT_EQ(Red("abc"), "<color=red>abc</color>");
    const std::vector<std::pair<int, char>> keyed = {{3, 'a'}, {7, 'b'}, {7, 'c'}, {1, 'd'}, {1, 'e'}};
    const auto key = [](auto& pair) { return pair.first; };
    // Among equal keys the first one wins, for the maximum as well as the minimum.
    EXPECT_EQ(FindMax(keyed, key).second, 'b');
    EXPECT_EQ(FindMin(keyed, key).second, 'd');
}

// ---- singletons ----

namespace {
class Manager : public SceneBehaviourSingleton<Manager> {
    COMPONENT(Manager, SceneBehaviour)
};
// Asks for the manager during its own wake-up and keeps the answer in a static, where the test can
// read it.
class Early : public SceneBehaviour {
    COMPONENT(Early, SceneBehaviour)
public:
    void OnWake() override { found = bool(Manager::Instance()); }
    static inline bool found = false;
};
}  // namespace
DESCRIBE(Manager)
DESCRIBE(Early)

struct Singletons : World0 {};

TEST_F(Singletons, AreFoundWhileTheyLive) {
    EXPECT_FALSE(Manager::Instance());
    EXPECT_THROW(Manager::Instance()->Host(), NoneError);
    SceneObject* object = SceneObject::Create("manager");
    object->SetActive(false);
    auto* first = object->Add<Manager>();
    EXPECT_FALSE(Manager::Instance());
    object->SetActive(true);
    EXPECT_EQ(Manager::Instance(), first);
    object->SetActive(false);
    EXPECT_EQ(Manager::Instance(), first);  // Instance() keeps the object that it has found, even if that is off now
    auto* second = SceneObject::Create("other")->Add<Manager>();
    // Forgetting the first one forces a new search, which passes over it because its object is
    // off.
    Manager::ResetInstance();
    EXPECT_EQ(Manager::Instance(), second);
    DestroyNow(second->Host());
    EXPECT_FALSE(Manager::Instance());
}

TEST_F(Singletons, AreFoundByThoseThatWakeBefore) {
    SceneObject* scene = SceneObject::Create("scene");
    // The parent stays off until both components are in place, so they wake together. Instance()
    // has to search the scene, as the manager has not woken yet when Early asks.
    scene->SetActive(false);
    SceneObject::Create("early", scene)->Add<Early>();
    SceneObject::Create("manager", scene)->Add<Manager>();
    scene->SetActive(true);
    EXPECT_TRUE(Early::found);
}
