#include "engine/toolkit/ScrollView.h"

#include "engine/toolkit/Button.h"
#include "engine/toolkit/ScrollBar.h"
#include "tests/support/Allocations.h"
#include "tests/support/TouchScreen.h"

namespace {

// Records its drags.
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

// A list 300.3 high with a scroll bar. Its content is 1000.7 high and anchored to the top.
class Scrolling : public TouchScreen {
protected:
    void SetUp() override {
        TouchScreen::SetUp();
        SceneObject* window = Place("window", root, {0, 0, 400, 300.3f});
        content_ = Place("content", window, {}, false);
        Rectangle& rect = *content_->place.Rect();
        rect.SetAnchors({0, 1}, {1, 1});
        rect.SetPivot({0.5f, 1});
        rect.SetSizeDelta({0, 1000.7f});
        rect.SetAnchoredPosition({0, 0});
        SceneObject* area = Place("bar", root, {400, 0, 20, 300});
        bar_ = area->Add<ScrollBar>();
        bar_->handle = Place("handle", area, {}, false);
        bar_->handle->place.Rect()->SetSizeDelta({0, 0});
        view_ = window->Add<NotingView>();
        view_->content = content_;
        view_->isHorizontal = false;
        view_->verticalBar = bar_;
        view_->onMoved.Add(nullptr, [this](Vector2 position) {
            EXPECT_EQ(position.y, bar_->Value());
            values_.push_back(bar_->Value());
        });
        Frames(2);
    }
    float Offset() const { return content_->place.Rect()->AnchoredPosition().y; }
    int Times(float value) const { return int(std::ranges::count(values_, value)); }

    SceneObject* content_;
    ScrollView* view_;
    ScrollBar* bar_;
    std::vector<float> values_;
};

}  // namespace
DESCRIBE(NotingView)

TEST_F(Scrolling, FlingsAndPullsComeToRestExactlyOnTheEnds) {
    const float end = 1000.7f - 300.3f;
    EXPECT_TRUE(values_.empty());
    Play("drag 200 20 200 280 4");  // a fling far beyond the end
    EXPECT_GT(view_->Velocity().y, 1000);
    Frames(120);
    EXPECT_EQ(Offset(), end);
    EXPECT_EQ(bar_->Value(), 0);
    EXPECT_EQ(Times(0), 1);
    EXPECT_LT(*std::ranges::min_element(values_), 0);

    values_.clear();
    Frames(30);
    EXPECT_TRUE(values_.empty()) << "no event when still";

    // A list that was pulled past its end returns within 0.3 seconds. Until then, the bar's value is below 0.
    Play("press 0 200 50; wait 1; move 0 200 100; wait 1; move 0 200 215; wait 20; lift 0; wait 1");
    EXPECT_LT(Offset(), end + 75);
    EXPECT_GT(Offset(), end + 30);
    EXPECT_EQ(Times(0), 0);
    Frames(18);
    EXPECT_EQ(Offset(), end);
    EXPECT_EQ(Times(0), 1);

    values_.clear();
    view_->SetPosition(1, 1);
    Frames(1);
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(values_, std::vector<float>{1});
    Play("drag 200 250 200 50 10");
    Frames(60);
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(Times(1), 2);
}

TEST_F(Scrolling, ALockDuringAPullEndsItWithoutAFling) {
    Traced();
    InputScript::Play("press 0 200 280; wait 1; move 0 200 200; wait 1; move 0 200 100; wait 5; move 0 200 20; wait 30; lift 0; wait 5");
    int locks = 0;
    view_->onMoved.Add(nullptr, [&](Vector2 position) {
        if (position.y == 1) ++locks;  // the list has returned to its start
    });
    Frames(4);
    EXPECT_TRUE(view_->IsDragged());
    EXPECT_LT(Offset(), -60);
    group->takesTouches = false;
    Frames(1);
    EXPECT_FALSE(view_->IsDragged());
    Frames(20);
    EXPECT_EQ(Offset(), 0);
    group->takesTouches = true;  // the finger is still down, but only a new press moves the list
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
    EXPECT_EQ(bar_->Value(), 0);
    EXPECT_EQ(Offset(), 1000.7f - 300.3f);
    EXPECT_EQ(values_.size(), 2u);

    // If code moves the content during a drag, the drag goes on from there.
    Play("press 0 200 100; wait 1; move 0 200 130; wait 1");
    content_->place.Rect()->SetAnchoredPosition({0, 200});
    Play("move 0 200 140; wait 1; wait 20; lift 0; wait 10");
    EXPECT_EQ(Offset(), 210);

    // If the content fits, the bar is hidden and the content returns to its start.
    content_->place.Rect()->SetSizeDelta({0, 200});
    Frames(30);
    EXPECT_FALSE(bar_->Host()->IsActive());
    EXPECT_EQ(Offset(), 0);
    EXPECT_EQ(view_->Position().y, 1);
}

TEST_F(Scrolling, ClampedStopsAtTheEndAndUnrestrictedGoesOn) {
    view_->movement = ScrollMovement::Clamped;
    Play("drag 200 250 200 50 3");
    EXPECT_EQ(Offset(), 0);
    EXPECT_TRUE(values_.empty());
    view_->movement = ScrollMovement::Unrestricted;
    Play("drag 200 250 200 50 10");
    Frames(120);
    EXPECT_LT(Offset(), -185);
    EXPECT_EQ(view_->Velocity().y, 0);
}

TEST_F(Scrolling, ATurnedListMovesAlongItsOwnAxis) {
    view_->Host()->place.SetLocalEuler({0, 0, 90});  // turned by 90 degrees, the list lies to the left of its position
    view_->Host()->place.Rect()->SetAnchoredPosition({600, 100});
    Play("press 0 500 200; wait 1; move 0 440 250; wait 1; wait 10");
    EXPECT_NEAR(Offset(), 60 * (1 - 15 / std::hypot(60.0f, 50.0f)), 0.01f);
}

TEST_F(Scrolling, APulledListUnderAMouseAllocatesNothing) {
    for (int i = 0; i < 100; ++i) Place("row", content_, {0, 10.0f * i, 400, 9})->Add<Button>();
    TouchSource::Hover(Vector2(200, 250));
    TouchSource::Press(0, {200, 20});
    const auto pull = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            TouchSource::Move(0, {200, 20 + 2.0f * (i % 100)});
            Frames(1);
        }
    };
    values_.reserve(1000);
    pull(100);
    const size_t before = AllocationCount();
    pull(100);
    EXPECT_EQ(AllocationCount(), before);
}
