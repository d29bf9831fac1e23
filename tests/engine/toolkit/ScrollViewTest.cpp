#include "engine/toolkit/ScrollView.h"

#include "engine/toolkit/Button.h"
#include "engine/toolkit/ScrollBar.h"
#include "tests/support/Allocations.h"
#include "tests/support/TouchScreen.h"

namespace {

// Notes its drags.
class NotingView : public ScrollView {
    COMPONENT(NotingView, ScrollView)
protected:
    void BeginDrag(const PointerEvent& event) override {
        trace.push_back("begin");
        ScrollView::BeginDrag(event);
    }
    void EndDrag(const PointerEvent& event) override {
        ScrollView::EndDrag(event);
        trace.push_back("end");
    }
};

// A list 300.3 high that shows 1000.7 units, hung from its top as lists are, with a bar.
class Scrolling : public TouchScreen {
protected:
    void SetUp() override {
        TouchScreen::SetUp();
        SceneObject* window = Place("window", root, {0, 0, 400, 300.3f});
        content = Place("content", window, {}, false);
        Rectangle& rect = *content->place.Rect();
        rect.SetAnchors({0, 1}, {1, 1});
        rect.SetPivot({0.5f, 1});
        rect.SetSizeDelta({0, 1000.7f});
        rect.SetAnchoredPosition({0, 0});
        SceneObject* area = Place("bar", root, {400, 0, 20, 300});
        bar = area->Add<ScrollBar>();
        bar->handle = Place("handle", area, {}, false);
        bar->handle->place.Rect()->SetSizeDelta({0, 0});
        view = window->Add<NotingView>();
        view->content = content;
        view->isHorizontal = false;
        view->verticalBar = bar;
        view->onMoved.Add(nullptr, [this](Vector2 position) {
            EXPECT_EQ(position.y, bar->Value());
            values.push_back(bar->Value());
        });
        Frames(2);
    }
    float Offset() const { return content->place.Rect()->AnchoredPosition().y; }
    int Times(float value) const { return int(std::ranges::count(values, value)); }

    SceneObject* content;
    ScrollView* view;
    ScrollBar* bar;
    std::vector<float> values;
};

}  // namespace
DESCRIBE(NotingView)

TEST_F(Scrolling, FlingsAndPullsComeToRestExactlyOnTheEnds) {
    const float end = 1000.7f - 300.3f;
    EXPECT_TRUE(values.empty());
    Play("drag 200 20 200 280 4");  // a fling far beyond the end
    EXPECT_GT(view->Velocity().y, 1000);
    Frames(120);
    EXPECT_EQ(Offset(), end);
    EXPECT_EQ(bar->Value(), 0);
    EXPECT_EQ(Times(0), 1);
    EXPECT_LT(*std::ranges::min_element(values), 0);

    values.clear();
    Frames(30);
    EXPECT_TRUE(values.empty()) << "no event when still";

    // Pulled past the end: the bar lies outside until it has come to rest, within 0.3 seconds.
    Play("press 0 200 50; wait 1; move 0 200 100; wait 1; move 0 200 215; wait 20; lift 0; wait 1");
    EXPECT_LT(Offset(), end + 75);
    EXPECT_GT(Offset(), end + 30);
    EXPECT_EQ(Times(0), 0);
    Frames(18);
    EXPECT_EQ(Offset(), end);
    EXPECT_EQ(Times(0), 1);

    values.clear();
    view->SetPosition(1, 1);
    Frames(1);
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(values, std::vector<float>{1});
    Play("drag 200 250 200 50 10");
    Frames(60);
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(Times(1), 2);
}

TEST_F(Scrolling, ALockDuringAPullEndsItWithoutAFling) {
    Traced();
    InputScript::Play("press 0 200 280; wait 1; move 0 200 200; wait 1; move 0 200 100; wait 5; move 0 200 20; wait 30; lift 0; wait 5");
    int locks = 0;
    view->onMoved.Add(nullptr, [&](Vector2 position) {
        if (position.y == 1) ++locks;  // the next page is fetched
    });
    Frames(4);
    EXPECT_TRUE(view->IsDragged());
    EXPECT_LT(Offset(), -60);
    group->takesTouches = false;
    Frames(1);
    EXPECT_FALSE(view->IsDragged());
    Frames(20);
    EXPECT_EQ(Offset(), 0);
    group->takesTouches = true;  // still held: it has to be pressed anew
    Frames(20);
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(locks, 1);
    EXPECT_EQ(Traced(), "begin end");
}

TEST_F(Scrolling, MovesByWheelBarAndCodeWithOneEventAFrame) {
    Play("hover 200 100; wheel -1; wait 1");
    EXPECT_EQ(Offset(), 90);
    // The handle is pulled to the lower end.
    Play("press mouse 410 250; wait 1; move mouse 410 0; wait 1; lift mouse; wait 1");
    EXPECT_EQ(bar->Value(), 0);
    EXPECT_EQ(Offset(), 1000.7f - 300.3f);
    EXPECT_EQ(values.size(), 2u);

    // Moved by code in the middle of a drag, the content goes on from there.
    Play("press 0 200 100; wait 1; move 0 200 130; wait 1");
    content->place.Rect()->SetAnchoredPosition({0, 200});
    Play("move 0 200 140; wait 1; wait 20; lift 0; wait 10");
    EXPECT_EQ(Offset(), 210);

    // What fits hides its bar and stays where it is.
    content->place.Rect()->SetSizeDelta({0, 200});
    Frames(30);
    EXPECT_FALSE(bar->Host()->IsActive());
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(view->Position().y, 1);
}

TEST_F(Scrolling, ClampedStopsAtTheEndAndUnrestrictedGoesOn) {
    view->movement = ScrollMovement::Clamped;
    Play("drag 200 250 200 50 3");
    EXPECT_EQ(Offset(), 0);
    EXPECT_TRUE(values.empty());
    view->movement = ScrollMovement::Unrestricted;
    Play("drag 200 250 200 50 10");
    Frames(120);
    EXPECT_LT(Offset(), -185);
    EXPECT_EQ(view->Velocity().y, 0);
}

TEST_F(Scrolling, ATurnedListMovesAlongItsOwnAxis) {
    view->Host()->place.SetLocalEuler({0, 0, 90});  // its up points left, its window lies left of 0
    view->Host()->place.Rect()->SetAnchoredPosition({600, 100});
    Play("press 0 500 200; wait 1; move 0 440 250; wait 1; wait 10");
    EXPECT_NEAR(Offset(), 60 * (1 - 15 / std::hypot(60.0f, 50.0f)), 0.01f);
}

TEST_F(Scrolling, APulledListUnderAMouseAllocatesNothing) {
    for (int i = 0; i < 100; ++i) Place("row", content, {0, 10.0f * i, 400, 9})->Add<Button>();
    TouchSource::Hover(Vector2(200, 250));
    TouchSource::Press(0, {200, 20});
    const auto pull = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            TouchSource::Move(0, {200, 20 + 2.0f * (i % 100)});
            Frames(1);
        }
    };
    values.reserve(1000);
    pull(100);
    const size_t before = AllocationCount();
    pull(100);
    EXPECT_EQ(AllocationCount(), before);
}
