/*
 * Drives the controls with scripted touches and keys and checks their state and events, without
 * looking at pixels. Each test builds its controls under the fixture's root, adds listeners that
 * write to a shared trace, plays a script and compares the trace with the expected words. Reading
 * the trace with Traced also empties it, so each check covers just what happened since the one
 * before, and the order of the checks matters.
 */
#include "engine/toolkit/Button.h"
#include "engine/toolkit/DragSink.h"
#include "engine/toolkit/Dropdown.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/InputField.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "engine/toolkit/ToggleGroup.h"
#include "tests/support/TouchScreen.h"

namespace {

class Controls : public TouchScreen {
protected:
    template <class T>
    T* Make(const char* name, Rect rect) {
        // Place has already put an Element on the object, and the control tints that one.
        T* control = Place(name, root, rect)->template Add<T>();
        control->target = control->Host()->template Get<Element>();
        return control;
    }
    Text* MakeText(SceneObject* parent) {
        SceneObject* object = Place("Text", parent, {0, 0, 400, 40}, false);
        return object->Add<Text>();
    }
};

}  // namespace

TEST_F(Controls, AButtonClicksAndShowsItsState) {
    auto* button = Make<Button>("button", {0, 0, 100, 100});
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    // The colours are read before the first touch and serve as the expected tints below.
    const ControlColors colors = button->Colors();
    FrameTime::SetScale(0);  // as in a paused live, whose buttons still work
    // The tint arrives within ten frames although the time scale is 0, so its fade can't depend on
    // scaled time.
    Play("press 0 50 50; wait 10");
    EXPECT_EQ(button->target->tint, colors.pressed);
    Play("lift 0; wait 10");
    EXPECT_EQ(button->target->tint, colors.normal);
    EXPECT_EQ(clicks, 1);
    // The scale is static and would slow whatever runs next if it stayed at 0.
    FrameTime::SetScale(1);

    button->SetTakesInput(false);
    Play("tap 50 50; wait 10");
    EXPECT_EQ(button->target->tint, colors.disabled);
    EXPECT_EQ(clicks, 1);

    // A drag doesn't click a button that also takes drags.
    button->SetTakesInput(true);
    button->Host()->Add<DragSink>();
    // The finger starts and ends inside the button, so only the drag keeps this from being a
    // click.
    Play("drag 20 50 80 50 4");
    EXPECT_EQ(clicks, 1);
}

TEST_F(Controls, OneToggleOfAGroupIsOnAndOnlyThePlayerRaisesEvents) {
    auto* group = root->Add<ToggleGroup>();
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = Make<Toggle>("toggle", {100.0f * i, 0, 100, 100});
        toggles[i]->SetGroup(group);
        toggles[i]->onChanged.Add([i](bool on) { trace.push_back(std::to_string(i) + (on ? "on" : "off")); });
    }
    toggles[0]->SetOn(true);
    // Turning on the second toggle turns off the first. Neither call raises an event, as the empty
    // trace shows.
    toggles[1]->SetOn(true);
    EXPECT_EQ(group->On(), toggles[1]);
    EXPECT_EQ(Traced(), "");
    // x 250 hits the third toggle. The old one reports off before the new one reports on, and the
    // second tap does nothing because the group must keep one on.
    Play("tap 250 50; wait 1; tap 250 50");
    EXPECT_EQ(Traced(), "1off 2on");
    group->allowsNone = true;
    Play("tap 250 50");
    EXPECT_EQ(Traced(), "2off");
    EXPECT_EQ(group->On(), nullptr);
}

TEST_F(Controls, ASliderFollowsTheFingerInWholeSteps) {
    auto* slider = Make<Slider>("slider", {100, 0, 500, 40});
    slider->handle = Place("handle", slider->Host(), {0, 0, 20, 0}, false);
    slider->SetWhole(true);
    slider->SetRange(0, 10);
    slider->onChanged.Add([](float value) { trace.push_back(std::to_string(int(value))); });
    // Unlike a toggle, a slider does raise its event when code sets the value. 5.2 is rounded to
    // 5, so setting 5 again changes nothing and stays silent.
    slider->SetValue(5.2f);
    slider->SetValue(5);
    EXPECT_EQ(Traced(), "5");
    // Value 5 of 0 to 10 puts the handle's anchor halfway along.
    EXPECT_EQ(slider->handle->place.Rect()->AnchorMin(), Vector2(0.5f, 0));
    // A step is 50 units wide. 255 gives (255 - 100) / 50 = 3.1, so 3; 262 is still 3; 300 gives
    // 4; and 9999 is held at 10.
    Play("press 0 255 20; wait 1; move 0 262 20; move 0 300 20; wait 1; move 0 9999 20; wait 1; lift 0; wait 1");
    EXPECT_EQ(Traced(), "3 4 10");
}

TEST_F(Controls, ASliderInAPageLeavesItItsOwnDrags) {
    SceneObject* window = Place("window", root, {0, 0, 600, 200});
    auto* view = window->Add<ScrollView>();
    view->content = Place("page", window, {0, 0, 600, 800}, false);
    // With the page scrolled to its top, the slider lies at 150 to 190 on the screen, so y 170 is
    // its middle.
    SceneObject* object = Place("slider", view->content, {100, 750, 400, 40});
    auto* slider = object->Add<Slider>();
    view->SetPosition({0, 1});
    Frames(1);
    const auto top = [&] { return view->Position().y; };
    // This drag goes 5 sideways and 130 up, so the page takes it and the slider keeps its value.
    Play("press 0 200 170; wait 1; move 0 205 300; wait 1; lift 0; wait 1");
    EXPECT_LT(top(), 1);
    EXPECT_EQ(slider->Value(), 0);
    view->SetPosition({0, 1});
    Play("tap 300 170");
    // A tap sets the value directly: (300 - 100) / 400 = 0.5.
    EXPECT_FLOAT_EQ(slider->Value(), 0.5f);
    // This drag starts out sideways, so it belongs to the slider for good. The later move upwards
    // doesn't scroll the page, and the value ends at (400 - 100) / 400 = 0.75.
    Play("press 0 300 170; wait 1; move 0 400 180; wait 1; move 0 400 300; wait 1; lift 0; wait 1");
    EXPECT_FLOAT_EQ(slider->Value(), 0.75f);
    EXPECT_EQ(top(), 1);
}

TEST_F(Controls, ADropdownShowsItsOptionsOverEverythingAndTakesOne) {
    auto* dropdown = Make<Dropdown>("dropdown", {100, 400, 200, 40});
    dropdown->caption = MakeText(dropdown->Host());
    SceneObject* list = Place("list", dropdown->Host(), {0, -150, 200, 150});
    auto* view = list->Add<ScrollView>();
    view->content = Place("content", list, {0, 0, 200, 150}, false);
    SceneObject* item = Place("item", view->content, {0, 0, 200, 50});
    item->Add<Toggle>();
    MakeText(item);
    list->SetActive(false);
    dropdown->list = list;
    dropdown->onChanged.Add([](int index) { trace.push_back(std::to_string(index)); });

    // The index is set before there are options and is kept until they arrive, when the caption
    // shows the third.
    dropdown->SetIndex(2);
    dropdown->ReplaceOptions({"one", "two", "three"});
    EXPECT_EQ(dropdown->caption->text, "three");
    Play("tap 200 420");
    EXPECT_TRUE(dropdown->IsOpen());
    Play("tap 200 325");  // the second of three rows of 50 below the dropdown
    EXPECT_EQ(dropdown->caption->text, "two");
    EXPECT_FALSE(dropdown->IsOpen());
    // Only the player's choice is reported. SetIndex and ReplaceOptions above left no trace.
    EXPECT_EQ(Traced(), "1");

    // A tap outside the list closes it without choosing, and clearing the options returns the
    // index to 0 without an event.
    Play("tap 200 420; tap 900 100");
    EXPECT_FALSE(dropdown->IsOpen());
    dropdown->ClearOptions();
    EXPECT_EQ(dropdown->Index(), 0);
    EXPECT_EQ(Traced(), "");
}

TEST_F(Controls, TextIsEditedComposedAndRewritten) {
    auto make = [&](float y) {
        auto* field = Make<InputField>("field", {0, y, 400, 40});
        field->textElement = MakeText(field->Host());
        return field;
    };
    InputField *upper = make(200), *lower = make(100);
    upper->onChanged.Add([&](const std::string& text) {
        // The element already shows the new text when the listener is called.
        EXPECT_EQ(upper->textElement->text, text);
        trace.push_back(text);
        // Rewriting from inside the listener raises no second event, so "yd" never appears in the
        // trace below.
        if (text.find('x') != std::string::npos) upper->SetText("y" + text.substr(text.find('x') + 1));
    });
    upper->onEnded.Add([](const std::string& text) { trace.push_back("end:" + text); });

    upper->SetText("ab");
    EXPECT_EQ(Traced(), "");
    // Two letters typed together make one event. Left then puts the caret before the d, so
    // Backspace removes the c.
    Play("tap 200 220; type cd; wait 1; edit Left; edit Backspace; wait 1");
    EXPECT_EQ(Traced(), "abcd abd");
    // A listener rewrites the text; the caret keeps its place before the last letter.
    Play("type x; wait 1; type z; wait 1");
    EXPECT_EQ(Traced(), "abxd yzd");

    // Text that is being composed is shown in the field, and is entered when another field is pressed.
    Play("edit End; compose 3 か; wait 1; compose 6 かな; wait 1");
    EXPECT_EQ(upper->textElement->text, "yzdかな");
    EXPECT_EQ(upper->Text(), "yzd");
    Play("tap 200 120");
    // The composed text is entered first, as a change, and then the editing ends.
    EXPECT_EQ(Traced(), "yzdかな end:yzdかな");
    EXPECT_TRUE(lower->IsEdited());

    lower->content = InputContent::Digits;
    lower->limit = 4;
    // The a is refused, the full-width 2 becomes a plain one, and the limit of 4 drops the 5 and
    // the 6.
    Play("type 1a２3456; wait 1; keydown D; wait 1");
    EXPECT_EQ(lower->Text(), "1234");
    // While a field is edited, a held key isn't reported to the game.
    EXPECT_FALSE(Keys::IsHeld(Key::D));
    Play("key Tab; key Escape");
    EXPECT_FALSE(lower->IsEdited());
    EXPECT_FALSE(Keys::IsDown(Key::Escape));

    EXPECT_EQ(upper->Next(), lower);
    // Selecting a field by code starts its editing, just as a tap does.
    Pointer::Select(upper->Host());
    EXPECT_TRUE(upper->IsEdited());
}
