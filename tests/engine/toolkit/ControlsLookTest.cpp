/*
 * Builds one canvas full of working controls, plays scripted touches and typing at it, and checks
 * the colours that end up on the screen. SetUp runs anew for each test: it clears the input state,
 * builds the scene and draws two frames. A test then hands a script to Play, which steps frames
 * until the script has run out, and samples single points. Those points are worked out from the
 * coordinates in Build, so moving a control there means moving the points in the tests too.
 */
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Dropdown.h"
#include "engine/toolkit/InputField.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/ScrollBar.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Toggle.h"
#include "engine/toolkit/Touches.h"
#include "tests/engine/toolkit/Gallery.h"

namespace {

constexpr Color Blue{0.25f, 0.55f, 0.95f}, Paper{1, 1, 1}, Grey{0.85f, 0.87f, 0.92f};

// Every control with a plain look, touched by a script.
class ControlLooks : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        // Input state is static, so a touch or script left over from one test would run on into
        // the next.
        Touches::Reset();
        Pointer::Reset();
        InputScript::Reset();
        // Panel and Control read disc_ and root_, so both are set before Build.
        disc_ = MakeDisc(32);
        root_ = MakeCanvas()->Host();
        MakeArea(root_, {0, 0, 1280, 720}, {0.95f, 0.96f, 0.99f});
        Build();
        Frames(2);
    }
    Image* Panel(SceneObject* parent, Rect at, Color color) {
        auto* image = MakeBox(parent, at, "panel")->Add<Image>();
        image->sprite = disc_;
        image->type = ImageType::Sliced;
        image->color = color;
        return image;
    }
    // The image and the control sit on the same object, and the image becomes the target that the
    // control tints.
    template <class T>
    T* Control(Rect at, Color color) {
        Image* image = Panel(root_, at, color);
        T* control = image->Host()->template Add<T>();
        control->target = image;
        return control;
    }
    void Play(std::string_view script) {
        InputScript::Play(script);
        while (InputScript::IsPlaying()) Frames(1);
        // One more frame draws what the last step of the script changed.
        Frames(1);
    }
    void Build();

    Asset<Sprite> disc_;
    SceneObject* root_;
};

void ControlLooks::Build() {
    const char* states[] = {"通常", "押下中", "無効"};
    for (int i = 0; i < 3; ++i) {
        auto* button = Control<Button>({40.0f + 200 * i, 620, 180, 60}, Blue);
        MakeText(button->Host(), {0, 0, 180, 60}, states[i], 26, TextAnchor::MiddleCentre)->color = Paper;
        if (i == 2) button->SetTakesInput(false);
    }
    for (int i = 0; i < 2; ++i) {
        auto* toggle = Control<Toggle>({40.0f + 80 * i, 540, 50, 50}, Grey);
        toggle->checkMark = Panel(toggle->Host(), {10, 10, 30, 30}, Blue);
        toggle->SetOn(i);
    }
    auto* slider = Control<Slider>({260, 555, 340, 20}, Grey);
    slider->fill = Panel(slider->Host(), {0, 0, 340, 20}, Blue);
    // The handle starts with an empty rectangle because the slider places it by its anchors.
    slider->handle = Panel(slider->Host(), {}, Paper)->Host();
    slider->handle->place.Rect()->SetSizeDelta({32, 12});
    slider->SetValue(0.3f);

    InputField* fields[3];
    for (int i = 0; i < 3; ++i) {
        fields[i] = Control<InputField>({40, 460.0f - 70 * i, 400, 50}, Paper);
        SceneObject* window = MakeBox(fields[i]->Host(), {15, 5, 370, 40});
        window->Add<ClipBox>();
        fields[i]->textElement = MakeText(window, {0, 0, 370, 40}, "", 26, TextAnchor::MiddleLeft);
        // Unwrapped text stays on one line, and the window cuts off what passes its 370 units.
        fields[i]->textElement->wraps = false;
        Text* hint = MakeText(fields[i]->Host(), {15, 5, 370, 40}, "名前を入力", 26, TextAnchor::MiddleLeft);
        hint->color = Grey;
        fields[i]->placeholder = hint;
    }
    fields[1]->SetText("長い文章は、カーソルが見えるように横へ動きます。");

    auto* dropdown = Control<Dropdown>({480, 460, 300, 50}, Paper);
    dropdown->caption = MakeText(dropdown->Host(), {15, 0, 270, 50}, "", 26, TextAnchor::MiddleLeft);
    SceneObject* list = Panel(dropdown->Host(), {0, -155, 300, 150}, Paper)->Host();
    list->Add<ClipBox>();
    auto* options = list->Add<ScrollView>();
    options->content = MakeBox(list, {0, 0, 300, 150});
    // This one item is the pattern for the row of each option. Five rows of 50 are taller than the
    // list's 150, so the list can scroll.
    Image* item = MakeArea(options->content, {0, 0, 300, 50}, Grey);
    auto* choice = item->Host()->Add<Toggle>();
    choice->checkMark = Panel(item->Host(), {10, 15, 20, 20}, Blue);
    MakeText(item->Host(), {40, 0, 250, 50}, "", 24, TextAnchor::MiddleLeft);
    list->SetActive(false);
    dropdown->list = list;
    dropdown->ReplaceOptions({"一月", "二月", "三月", "四月", "五月"});
    dropdown->SetIndex(1);
    Control<Button>({480, 390, 300, 50}, Blue);  // lies behind the open list

    SceneObject* window = MakeArea(root_, {840, 80, 380, 600}, Paper)->Host();
    window->Add<ClipBox>();
    SceneObject* rows = MakeBox(window, {0, 0, 380, 2000}, "rows");
    // MakeBox measured from the lower left corner to the centre. Anchors and pivot now both stand
    // at the upper left, so position 0 puts the top of the rows at the top of the window.
    rows->place.Rect()->SetAnchors({0, 1}, {0, 1});
    rows->place.Rect()->SetPivot({0, 1});
    rows->place.Rect()->SetAnchoredPosition({0, 0});
    for (int i = 0; i < 25; ++i) {
        // Rows are 80 apart and 70 high. The first spans 1925 to 1995, which is 605 to 675 on the
        // screen before scrolling.
        MakeArea(rows, {10, 2000 - 80.0f * (i + 1) + 5, 340, 70}, Grey);
        MakeText(rows, {30, 2000 - 80.0f * (i + 1) + 5, 300, 70}, "第" + std::to_string(i + 1) + "話", 26, TextAnchor::MiddleLeft);
    }
    auto* view = window->Add<ScrollView>();
    view->content = rows;
    view->isHorizontal = false;
    auto* bar = Control<ScrollBar>({1225, 80, 12, 600}, Grey);
    bar->handle = Panel(bar->Host(), {}, Blue)->Host();
    bar->handle->place.Rect()->SetSizeDelta({0, 0});
    view->verticalBar = bar;
}

}  // namespace

TEST_F(ControlLooks, AButtonIsHeldWhileAListIsPulledPastItsEnd) {
    // Finger 3 holds the second button while finger 0 pulls the list down. At rest the first row
    // covers y 650, so seeing paper there means the rows have moved down by more than 25.
    Play("press 3 330 650; press 0 1000 600; wait 1; move 0 1000 400; wait 10");
    EXPECT_TRUE(IsColor(Shown(60, 650), Blue));
    EXPECT_TRUE(IsColor(Shown(260, 650), Color{Blue.r * 0.78f, Blue.g * 0.78f, Blue.b * 0.78f}));
    EXPECT_TRUE(IsColor(Shown(860, 650), Paper));  // above the first row
    EXPECT_TRUE(IsColor(Shown(860, 500), Grey));
}

TEST_F(ControlLooks, ACompositionIsUnderlinedAtTheCaret) {
    Play("tap 200 485; type あいう; wait 1; edit Left; compose 6 かな漢字; wait 1");
    // The caret stands after two letters of 26, at about x 107. So 120 lies under the composed
    // text and 90 under text already entered, which has no line.
    EXPECT_LT(Shown(120, 470).r, 100);
    EXPECT_GT(Shown(90, 470).r, 240);
}

TEST_F(ControlLooks, ALongTextMovesToItsCaretAndShowsWhatIsSelected) {
    Play("tap 200 415; edit End; wait 1; press 0 420 415; wait 1; move 0 300 415; wait 1");
    // The finger went from 420 to 300, so 350 is inside the selection and bluish, while 200 is
    // outside it and neutral.
    EXPECT_GT(Shown(350, 400).b - Shown(350, 400).r, 40);
    EXPECT_EQ(Shown(200, 400).b, Shown(200, 400).r);
}

TEST_F(ControlLooks, AnOpenDropdownLiesOverItsNeighbours) {
    Play("tap 600 485; wait 2");
    // This point is in the list's first row, 405 to 455, and also over the blue button behind it.
    EXPECT_TRUE(IsColor(Shown(700, 415), Grey));
    EXPECT_TRUE(IsColor(Shown(500, 380), Blue));  // the mark of the selected option
}
