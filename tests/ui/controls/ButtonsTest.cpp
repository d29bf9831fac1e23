/*
 * Checks how buttons and toggles answer touches, by building them from template text and playing
 * input scripts on them. Clicks, long presses, group changes and sounds are written to one trace
 * in the order they happen, and Traced returns and empties it. A check for an empty trace
 * therefore covers everything played since the previous check. Looks are compared through the
 * colour and text of the child objects.
 */
#include <gtest/gtest.h>

#include "engine/data/Template.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "tests/support/TouchScreen.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/OvraToggle.h"
#include "ui/controls/VyxoToggleGroup.h"

using namespace Vyxo::CustomGUI;

namespace {

class Listener : public SceneBehaviour, public Ovra::SystemSounds {
    COMPONENT(Listener, SceneBehaviour)
public:
    void OnHold() { trace.push_back("hold"); }
    // The "!" keeps one-shot sounds apart from others: a button gives "Decide!", a toggle
    // "Decide".
    void PlaySE(Ovra::SEType type, bool isOneShot) override {
        trace.push_back(std::string(DescribeEnum(type).NameOf(int(type))) + (isOneShot ? "!" : ""));
    }
    void PlaySE(std::string_view name, bool) override { trace.emplace_back(name); }
};

}  // namespace
DESCRIBE(Listener, HANDLERS(OnHold))

struct Buttons : TouchScreen {
    void SetUp() override {
        TouchScreen::SetUp();
        Frames(150);  // a long press counts only if the previous one was at least two seconds ago
        // The sounds go to the listener on this test's own root, so it is set anew in each SetUp.
        Ovra::SystemSounds::current = root->Add<Listener>();
    }
    // Puts the component's text in as the last member of the object, so it must be a whole member
    // such as "OvraToggle": {}, without a comma. The control covers 100 by 100 from the given
    // point: with the default, its middle is at 150 150. The result is null if that component
    // isn't a T.
    template <class T> T* Make(const std::string& component, Vector2 at = {100, 100}) {
        SceneObject* made = Clone(Template::FromText(R"({ "anchor": "bottom-left", "size": [100, 100], "TouchArea": {}, "Listener": {},
            "children": [ { "name": "Back", "Image": {} }, { "name": "Text", "Text": { "text": "own" } } ], )" +
                                                     component + "}")
                                      .Get(),
                                  root);
        made->place.Rect()->SetAnchoredPosition(at);
        return made->Get<T>();
    }
    // Base and MouseEnter share a colour, so the check after lifting holds whether or not the
    // pointer still counts as being over the button. Press names no TextKey, so the text keeps its
    // words and changes only its colour.
    static constexpr const char* Looks = R"("ImageList": ["Back"], "TextList": ["Text"],
        "ImageSet": { "Base": [{ "Target": "Back", "Color": "#FF0000" }], "MouseEnter": [{ "Target": "Back", "Color": "#FF0000" }],
                      "Press": [{ "Target": "Back", "Color": "#00FF00" }], "Invalid": [{ "Target": "Back", "Color": "#0000FF" }] },
        "TextSet": { "Base": [{ "Target": "Text", "TextKey": "k" }], "Press": [{ "Target": "Text", "Color": "#FF0000" }] })";
};

TEST_F(Buttons, FollowThePointerAndClickOnce) {
    auto* button = Make<Ovra::OvraButton>("\"OvraButton\": {" + std::string(Looks) + "}");
    const auto back = button->Host()->Find("Back")->Get<Image>();
    const auto text = button->Host()->Find("Text")->Get<Text>();
    button->SetOnClickEvent([](const char* what) { trace.push_back(what); }, "click");
    Frames(1);
    EXPECT_EQ(back->color, Color(1, 0, 0));
    EXPECT_EQ(text->text, "<color=green>k</color>");  // without text tables, the key is shown

    // The script ends with the finger still down, which lets the pressed look be checked before
    // "lift 0" continues the same touch.
    InputScript::Play("press 0 150 150; wait 2");
    Frames(2);
    EXPECT_EQ(button->Status(), STATUS_PRESS);
    EXPECT_EQ(back->color, Color(0, 1, 0));
    EXPECT_EQ(text->color, Color(1, 0, 0));
    Play("lift 0");
    // The sound comes before the click event.
    EXPECT_EQ(Traced(), "Decide! click");
    EXPECT_EQ(back->color, Color(1, 0, 0));

    // Coming back before lifting doesn't restore the click.
    Play("press 0 150 150; wait 1; move 0 400 400; wait 1; move 0 150 150; wait 1; lift 0");  // the finger leaves the button in between
    button->IgnoreClick = true;
    Play("tap 150 150");
    button->IgnoreClick = false;
    button->SetEnable(false);
    EXPECT_EQ(back->color, Color(0, 0, 1));
    Play("tap 150 150");
    // One check for three cases: the finger that left, the ignored click and the disabled button
    // make neither a click nor a sound.
    EXPECT_EQ(Traced(), "");
    button->SetEnable(true);
    button->ClickSEType = Ovra::SEType::None;
    // The comma inside the first argument is escaped with a backslash, so that it can't be taken
    // for the one that separates arguments.
    button->SetText("n", "1,2", 3);
    EXPECT_EQ(text->text, "<color=green>k</color>");  // the new text shows only when the button changes its look
    Play("tap 150 150");
    EXPECT_EQ(Traced(), "click");
    EXPECT_EQ(text->text, "<color=green>n(1\\,2,3)</color>");
}

TEST_F(Buttons, ToldInTheTemplateALongPressTakesTheClicksPlace) {
    // A listener named in the template replaces the click, so a long hold gives only "hold". One
    // added by SetOnLongPressEvent doesn't: it gives "long" and then "click".
    auto* told = Make<VyxoButton>(R"("VyxoButton": { "OnLongPress": [["", "Listener.OnHold"]] })");
    auto* added = Make<VyxoButton>(R"("VyxoButton": {})", {300, 100});
    for (VyxoButton* button : {told, added}) button->OnClick.Add([] { trace.push_back("click"); });
    added->SetOnLongPressEvent([] { trace.push_back("long"); });

    // 18 frames are too short for a long press, 42 are enough.
    Play("hold 150 150 18");
    EXPECT_EQ(Traced(), "click");
    Play("hold 150 150 42");
    EXPECT_EQ(Traced(), "hold");
    Play("hold 350 150 42");  // too soon after the previous long press
    EXPECT_EQ(Traced(), "click");
    // Lets the two seconds since the last long press go by.
    Frames(120);
    Play("hold 350 150 42");
    EXPECT_EQ(Traced(), "long click");

    // A slow press on a button without a listener for long presses doesn't count as one, so the next long press needn't wait.
    Make<VyxoButton>(R"("VyxoButton": {})", {500, 100});
    Frames(120);
    Play("hold 550 150 42");
    Play("hold 350 150 42");
    EXPECT_EQ(Traced(), "long click");
}

TEST_F(Buttons, AGroupKeepsOneToggleOn) {
    VyxoToggle* toggles[3];
    auto* group = root->Add<VyxoToggleGroup>();
    for (int i = 0; i < 3; ++i) {
        // The toggles start at x 100, 220 and 340, with gaps of 20 between them, so a tap at 270
        // hits the middle of the second.
        toggles[i] = Make<Ovra::OvraToggle>("\"OvraToggle\": {}", {100 + 120.0f * float(i), 100});
        toggles[i]->ToggleID = i;
        // These listeners are added before the group has run. "dropped" appears in none of the
        // traces below, so the group must have taken their place.
        toggles[i]->OnChangeToggle.Add([](int, bool) { trace.push_back("dropped"); });
        group->ToggleList.push_back(toggles[i]);
    }
    group->SelectToggleID = 0;
    group->OnChangeToggle.Add([](int now, int before) { trace.push_back(std::to_string(before) + ">" + std::to_string(now)); });
    // The group applies SelectToggleID in its first frame.
    Frames(1);
    const auto on = [&] {
        std::string all;
        for (VyxoToggle* toggle : toggles) all += toggle->IsOn ? '1' : '0';
        return all;
    };
    EXPECT_EQ(on(), "100");
    Play("tap 270 150");
    EXPECT_EQ(on(), "010");
    // Tapping the toggle that is already on changes nothing and makes no sound, so the trace holds
    // a single change.
    Play("tap 270 150");
    EXPECT_EQ(Traced(), "Decide 0>1");
    group->EnableUnselected = true;
    group->Refresh();
    Play("tap 270 150");
    EXPECT_EQ(on(), "000");
    // With EnableUnselected, a tap can turn the last toggle off, and the group then reports -1 as
    // the new selection.
    EXPECT_EQ(Traced(), "Decide 1>-1");
    // Writing the field alone moves no toggle: Refresh must follow.
    group->SelectToggleID = 2;
    EXPECT_EQ(on(), "000");
    group->Refresh();
    EXPECT_EQ(on(), "001");
}
