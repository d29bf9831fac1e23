// The tests move scroll lists as a player does, and compare the rows on the screen with their expected places.
#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "engine/data/Template.h"
#include "tests/support/Allocations.h"
#include "tests/support/TouchScreen.h"
#include "ui/lists/VyxoScroll.h"

using namespace Vyxo;
using namespace Vyxo::CustomGUI;

// Builds a list under a touch screen and reads back where its rows really stand. The refresh
// callback notes which item and page each element was last given, and Visible joins these notes
// with the elements' rectangles. The tests therefore check what a player would see, not what the
// list believes.
struct Scrolling : TouchScreen {
    // Makes a list of 400 x 300 in the middle of the screen.
    VyxoScroll& Make(AxisType axis, ElementStartCornerType corner, Vector2 element = {100, 40}) {
        SceneObject* object = Place("list", root, {440, 210, 400, 300}, false);
        SceneObject* mask = Place("MaskGroup", object, {0, 0, 400, 300});
        auto* view = mask->Add<VyxoScrollRect>();
        view->content = Place("ScrollGroup", mask, {0, 0, 400, 300}, false);
        Place("ElementGroup", object, {0, 0, 400, 300}, false);
        list = object->Add<VyxoScroll>();
        list->ScrollElementObject = Place("Element", object, {0, 0, element.x, element.y}, false);
        list->ScrollElementObject->place.Rect()->SetPivot({0.5f, 0.5f});
        list->ScrollElementObject->SetActive(false);
        list->ElementAxis = axis;
        list->ElementCorner = corner;
        // Elements are used again for other items, so each refresh overwrites the element's entry.
        list->RefreshElementCallback.Add([this](int item, int page, SceneObject* element) {
            items[element] = {item, page};
            ++refreshes;
        });
        return *list;
    }

    struct Seen {
        int item, page;
        float begin, end;  // distances from the window's edge at which the list begins
    };
    std::vector<Seen> Visible() const {
        std::vector<Seen> all;
        const VyxoGUI mask(list->Host(), "MaskGroup");
        const Rect window = mask.GetRootRect();
        for (const auto& element : list->GetManagedElementList()) {
            // An element can be out of sight in two ways: it is inactive itself, or the group
            // above it has an alpha of 0.
            if (!element->IsActive() || element->Parent()->Get<Group>()->alpha == 0) continue;
            const Rect rect = VyxoGUI(element).GetRootRect();
            // The distance from the window's lower or left edge, as y grows upwards here.
            const float low = list->IsVertical() ? rect.y - window.y : rect.x - window.x;
            const float size = list->IsVertical() ? rect.height : rect.width, field = list->IsVertical() ? window.height : window.width;
            // Turns the distance round if the list begins at the top or at the right. A row 40
            // high and 220 above the lower edge of a window of 300 begins at 300 - 220 - 40 = 40
            // from the top.
            const float begin = list->IsFlip() != list->IsVertical() ? field - low - size : low;
            // The lookup throws if an element is in sight without ever having been refreshed,
            // which fails the test.
            const auto [item, page] = items.at(element);
            if (begin < field && begin + size > 0) all.push_back({item, page, begin, begin + size});
        }
        // Cells of one row begin at the same place, so the item number decides their order.
        std::ranges::sort(all, {}, [](const Seen& seen) { return std::pair(seen.begin, seen.item); });
        return all;
    }
    std::vector<int> Items() const {
        std::vector<int> all;
        for (const Seen& seen : Visible()) all.push_back(seen.item);
        return all;
    }

    VyxoScroll* list = nullptr;
    std::map<Ref<SceneObject>, std::pair<int, int>> items;
    int refreshes = 0;
};

TEST_F(Scrolling, ShowsOnlyWhatIsInView) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft);
    list.CloneManager().LimitColumnRowElementFlg[0] = true;
    list.CloneManager().LimitColumnRowElement.x = 3;
    list.ScrollItemVal = 10;
    Frames(1);
    // Ten items in three columns make 4 rows, 160 high, which fit into 300 and leave nothing to
    // scroll.
    EXPECT_EQ(list.MaxScrollPosition(), 0);
    EXPECT_EQ(refreshes, 10);
    // The list holds 9 rows of 3 cells, although ten items need fewer. That is the most that can
    // touch a view of 300: at position 4000, for example, rows 99 to 107.
    EXPECT_EQ(list.GetManagedElementList().size(), 27u);
    EXPECT_EQ(Items(), (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
    EXPECT_EQ(VyxoGUI(list.GetElement(4)).GetRootRect(), (Rect{540, 430, 100, 40}));
    EXPECT_FALSE(list.GetElement(10)->IsActive());

    list.SetScrollItemVal(1000);
    // 1000 items in three columns need 334 rows, the last of them with a single item.
    EXPECT_EQ(list.MaxScrollPosition(), 334 * 40 - 300);
    list.SetFittingPosition(100, 0, 0);
    EXPECT_EQ(list.GetGroupIndex(), 99);  // row 99 counts, as it touches the edge
    // Visible leaves out rows that merely touch the edge, unlike the list's own index, so the
    // first item here is the first of row 100.
    EXPECT_EQ(Visible()[0].item, 300);
    // The elements now serve other rows, so an item far out of view has none.
    EXPECT_FALSE(list.GetElement(0));
    EXPECT_EQ(list.GetDisplayElementList().size(), 9u);
    list.SetFittingPosition(100, 0.5f, 0.5f);
    // The window covers 210 to 510 in height, and its middle is at 360.
    EXPECT_EQ(VyxoGUI(list.GetElement(300)).GetRootRect().Centre().y, 360);

    refreshes = 0;
    list.ResetDisplay();
    // Each of the 27 cells is refreshed, also the three of the row that only touches the edge.
    EXPECT_EQ(refreshes, 27);
    // A negative count makes an empty list, for which the group index is -1.
    list.SetScrollItemVal(-1);
    EXPECT_EQ(Items(), std::vector<int>());
    EXPECT_EQ(list.GetGroupIndex(), -1);
}

TEST_F(Scrolling, AsManyRowsOfOtherSizesTakeTheirPlaces) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    for (const float size : {40.0f, 90.0f}) {
        const auto rows = std::make_shared<VyxoPlacementItemManager>();
        for (int i = 0; i < 20; ++i) rows->AddItem(size, 0);
        // In the second pass the count is still 20 and only the sizes differ. A list that compared
        // just the counts would keep the rows 40 apart.
        list.SetScrollItemVal(20, rows);
        Frames(1);
        EXPECT_EQ(Visible()[1].begin, size);
        EXPECT_EQ(list.MaxScrollPosition(), 20 * size - 300);
    }
}

TEST_F(Scrolling, FollowsAViewThatChangesItsSize) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    const auto rows = std::make_shared<VyxoPlacementItemManager>();
    for (int i = 0; i < 100; ++i) rows->AddItem(60, 0);
    list.SetScrollItemVal(100, rows);
    Frames(1);
    list.SetScrollPosition(600);
    EXPECT_EQ(Visible().size(), 5u);
    // Both the mask and the group that holds the elements change, so that the window and the field
    // of the list agree.
    for (const char* part : {"MaskGroup", "ElementGroup"}) list.Host()->Find(part)->place.Rect()->SetSize({400, 540});
    Frames(2);
    EXPECT_EQ(list.GetScrollPosition(), 600);
    // The view of 540 now needs 9 rows where 5 were enough, so more elements have to appear
    // without a change of the position.
    EXPECT_EQ(Items(), (std::vector{10, 11, 12, 13, 14, 15, 16, 17, 18}));

    // The end is at 6000 - 540 = 5460. In a view of 300 it is at 5700, and a list that stayed at
    // 5460 would show no row after 95.
    list.SetScrollPosition(list.MaxScrollPosition());
    for (const char* part : {"MaskGroup", "ElementGroup"}) list.Host()->Find(part)->place.Rect()->SetSize({400, 300});
    Frames(2);
    EXPECT_EQ(Items().back(), 99);  // a list that was at its end stays there
}

// Drags, flings, jumps and movements, on lists that begin at each of the corners, with rows of different sizes.
TEST_F(Scrolling, EveryRowStandsWhereItBelongs) {
    // A fixed seed, so that the round and frame in a failure message can be found again with the
    // same library.
    std::mt19937 random(3);
    const auto any = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
    // The bits of the round choose the case: bit 0 the axis, bits 1 and 2 the corner, bit 3 the
    // loop. Round 11, binary 1011, takes axis 1, corner 1 and a loop. Rounds 16 to 31 repeat the
    // cases with other random sizes and margins.
    for (int round = 0; round < 32; ++round) {
        // Each round needs a screen of its own, and the notes about elements of the former list
        // must go with it.
        TouchScreen::SetUp();
        items.clear();
        VyxoScroll& list = Make(AxisType(round & 1), ElementStartCornerType(round >> 1 & 3), round & 1 ? Vector2(60, 300) : Vector2(400, 60));
        list.ScrollLoop = round >> 3 & 1;
        list.HeaderMargin = float(round % 5) * 7;
        list.FooterMargin = 11;
        list.CloneManager().Spacing = {8, 8};
        auto rows = std::make_shared<VyxoPlacementItemManager>();
        // Twelve rows with their spacing are at least 816 long, more than the view, yet short
        // enough for a list to pass from page to page. The 10000 rows reach to about 1.28 million,
        // where neighbouring floats are 0.125 apart, hence the tolerance of 0.2 below.
        const int count = list.ScrollLoop ? 12 : 10000;
        for (int i = 0; i < count; ++i) rows->AddItem(any(60, 180), 8);
        list.SetScrollItemVal(count, rows);
        Frames(1);
        const float field = list.IsVertical() ? 300 : 400;
        // Copies of the rows are this far apart. The margins don't add to it: the header only
        // shifts the rows as a whole.
        const double page = double(rows->GetLastPosition()) + 8;
        float place = list.GetScrollPosition();
        for (int frame = 0; frame < 240; ++frame) {
            // A new action starts each 60 frames: at frames 60 and 180 a drag, at 0 and 120 a
            // movement or a jump. The frames between show how the list runs on.
            if (frame % 60 == 0) {
                // Both points lie at least 20 inside the window, which covers 440 to 840 and 210
                // to 510.
                const auto at = [&] { return std::to_string(int(any(460, 820))) + " " + std::to_string(int(any(230, 490))); };
                if (frame % 120) InputScript::Play("drag " + at() + " " + at() + " 4");
                else if (round % 4 == 1) list.PlayAutoMoveFromTime(any(0, 3000), 0.5f, false, Easing::VyxoEaseOutQuad());
                else list.SetScrollPosition(any(0, rows->GetLastPosition()));
            }
            Frames(1);
            // The place is read from the moved content, so the comparison rests on what is drawn.
            const VyxoGUI content(list.Host(), "MaskGroup/ScrollGroup");
            const float offset = list.IsVertical() ? content.GetPositionY() : content.GetPositionX();
            // The content moves against the direction of scrolling. For a list that begins at the
            // left or at the bottom this is towards negative values, so the sign is turned.
            place = list.IsVertical() == list.IsFlip() ? -offset : offset;  // can lie past an end

            std::vector<Seen> wanted;
            const int reach = list.ScrollLoop ? int(std::abs(place) / page) + 2 : 0;
            // The header margin pushes rows on by up to 28, so rows that end shortly before the
            // place may still be in the window. The search therefore begins 40 earlier, and the
            // test below drops what isn't visible.
            for (int p = -reach; p <= reach; ++p)
                for (int i : rows->GetItemIndexList(float(place - p * page) - 40, float(place + field - p * page))) {
                    const float begin = float(list.HeaderMargin + rows->GetItem(i).mBegin + p * page - place), end = begin + rows->GetItem(i).Size();
                    // Rows that reach less than 0.2 into the window are dropped here and from the
                    // seen ones, so that rounding at an edge doesn't change the count.
                    if (begin < field - 0.2f && end > 0.2f) wanted.push_back({i, p, begin, end});
                }
            std::vector<Seen> seen = Visible();
            std::erase_if(seen, [&](const Seen& one) { return one.begin >= field - 0.2f || one.end <= 0.2f; });
            // The counts must agree before the loop, as it uses one index for both lists.
            ASSERT_EQ(seen.size(), wanted.size()) << "round " << round << ", frame " << frame << ", at " << place;
            for (size_t i = 0; i < seen.size(); ++i) {
                ASSERT_EQ(std::pair(seen[i].item, seen[i].page), std::pair(wanted[i].item, wanted[i].page)) << "round " << round;
                ASSERT_NEAR(seen[i].begin, wanted[i].begin, 0.2f) << "round " << round << ", frame " << frame;
                ASSERT_NEAR(seen[i].end, wanted[i].end, 0.2f);
            }
        }
    }
}

TEST_F(Scrolling, AFlungListOnlyEverSlowsDown) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    list.ScrollItemVal = 1000;
    Frames(1);
    InputScript::Play("drag 640 250 640 450 6");
    Frames(2);
    // The drag moves 200 in 6 frames, about 33 each, so a first step of 40 is an upper bound that
    // a fling faster than the finger would break.
    float position = list.GetScrollPosition(), step = 40;
    for (int i = 0; i < 60; ++i) {
        Frames(1);
        // The exchange hands out the old position and stores the new one, so the difference is the
        // way moved in this frame.
        const float next = list.GetScrollPosition() - std::exchange(position, list.GetScrollPosition());
        EXPECT_LE(next, step + 0.1f) << i;  // the frame of the release is no exception
        // After 60 frames the list must still be gliding, not stopped short.
        EXPECT_GT(next, 0);
        step = next;
    }
}

TEST_F(Scrolling, AFlungListComesToRestOnALine) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    // One line, at the middle of the view, on which the middle of a row comes to rest.
    list.AdhesionLineList = {{0.5f, 0.5f}};
    list.ScrollItemVal = 100;
    list.FinishAdhesionCallbackt.Add([](int row, int page) { trace.push_back(std::to_string(row) + "/" + std::to_string(page)); });
    Frames(1);
    EXPECT_EQ(list.GetScrollPosition(), 0);  // a row would lie on the line at position -10, but the list can't move there
    Play("drag 640 300 640 420 4");
    // The list is still gliding after the release, and the callback must wait until it rests.
    EXPECT_EQ(Traced(), "");
    Frames(240);
    const std::string rested = Traced();
    // The trace reads like "12/0", and the conversion stops at the slash. If nothing was reported
    // it throws, and the test fails.
    const int row = std::stoi(rested);
    EXPECT_GT(row, 5);
    // The middle of the row minus half the view. Row 10, for instance, rests at 400 + 20 - 150 =
    // 270.
    EXPECT_EQ(list.GetScrollPosition(), float(row) * 40 + 20 - 150);
    EXPECT_FALSE(list.IsAutoScroll());

    Play("tap 640 300");
    Frames(30);
    EXPECT_EQ(Traced(), "");  // the row was on the line already
    // Only 4 off the line, much less than a row, so the same row must be chosen and reported
    // again.
    list.SetScrollPosition(list.GetScrollPosition() + 4);
    Play("tap 640 300");
    EXPECT_EQ(Traced(), rested);  // so near that it jumps to the line
}

TEST_F(Scrolling, MovementsEndAtTheirTargetOrUnderAFinger) {
    VyxoScroll& list = Make(AxisType::Horizontal, ElementStartCornerType::UpperLeft, {40, 300});
    list.ScrollItemVal = 100;
    list.FinishAnimationCallback.Add([](bool value) { trace.push_back(value ? "true" : "false"); });
    Frames(1);
    list.PlayAutoMoveFromSpeed(600, 1200, false, -1);
    Frames(15);
    // A speed of 1200 covers 300 in a quarter of a second, which is 15 frames at 60 per second.
    // The tolerance allows for about one frame more or less.
    EXPECT_NEAR(list.GetScrollPosition(), 300, 30);
    Frames(20);
    EXPECT_EQ(list.GetScrollPosition(), 600);
    EXPECT_EQ(Traced(), "false");

    list.PlayAutoMoveFromTime(1200, 1, false);
    Frames(10);
    Play("tap 640 360");
    EXPECT_FALSE(list.IsAutoScroll());
    EXPECT_LT(list.GetScrollPosition(), 800);
    // A movement that a finger has stopped doesn't report an end. The tap can stop it because the
    // third argument was false.
    EXPECT_EQ(Traced(), "");

    list.PlayAutoMoveFromTime(1200, 0.5f, true);
    // With true as the third argument the drag has no effect: the list arrives exactly at the
    // target and reports it.
    Play("drag 640 360 740 360 4");
    Frames(30);
    EXPECT_EQ(list.GetScrollPosition(), 1200);
    EXPECT_EQ(Traced(), "false");
    // The target is cut to the end, 4000 - 400 = 3600. No frame passes before the check, so with 0
    // as the last argument the movement ends within the call, even at speed 1.
    list.PlayAutoMoveFromSpeed(99999, 1, false, 0);
    EXPECT_EQ(list.GetScrollPosition(), 3600);
}

TEST_F(Scrolling, ListenersMayRebuildTheList) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    list.ScrollItemVal = 100;
    Frames(1);
    bool isFirst = true;
    list.RefreshElementCallback.Add([&](int, int, SceneObject*) {
        // The rebuilt list refreshes its rows too. Without this guard the listener would reset the
        // list again from within its own work.
        if (!std::exchange(isFirst, false)) return;
        list.ResetScroll();
        list.SetScrollItemVal(5);
    });
    list.SetScrollPosition(400);
    Frames(2);
    // Five rows fill 200 of 300, so the list is back at its start. Rows near position 400, which
    // the interrupted refresh was placing, must not remain.
    EXPECT_EQ(Items(), (std::vector{0, 1, 2, 3, 4}));
}

TEST_F(Scrolling, AFlungListTakesNothingFromTheHeap) {
    VyxoScroll& list = Make(AxisType::Vertical, ElementStartCornerType::UpperLeft, {400, 40});
    // The listener from Make writes into a map, which takes memory for each new element. It would
    // be counted as if the list had done it.
    list.RefreshElementCallback = {};
    list.RefreshElementCallback.Add([this](int, int, SceneObject*) { ++refreshes; });
    list.ScrollItemVal = 10000;
    Frames(1);
    Play("drag 640 250 640 480 3");
    refreshes = 0;
    // Counted after the drag, so that memory for building the list and for playing the input
    // doesn't matter.
    const size_t before = AllocationCount();
    Frames(60);
    EXPECT_EQ(AllocationCount(), before);
    // Proves that rows really changed during the count. A list at rest would pass the check above
    // without showing anything.
    EXPECT_GT(refreshes, 10);
}
