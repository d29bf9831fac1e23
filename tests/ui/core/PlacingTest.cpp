// Objects are named, cloned, and placed in lines, grids and stacks.
#include <gtest/gtest.h>

#include "engine/toolkit/LayoutGroup.h"
#include "tests/support/TouchScreen.h"
#include "ui/core/VyxoAutoLayouter.h"
#include "ui/core/VyxoGUI.h"
#include "ui/core/VyxoGridLayout.h"
#include "ui/core/VyxoLayoutController.h"

using namespace Vyxo;
namespace Utility = VyxoEngineSceneObjectUtility;

struct Placing : TouchScreen {
    // Makes a piece that has the given pivot. The positions compared below are those of the pivot,
    // so it decides the expected numbers.
    static SceneObject* Piece(const char* name, SceneObject* parent, Vector2 size, Vector2 pivot) {
        SceneObject* piece = Place(name, parent, {0, 0, size.x, size.y}, false);
        piece->place.Rect()->SetPivot(pivot);
        return piece;
    }
    // All pieces start at the same place, so differences between them come from the layout under
    // test.
    ObjectList Pieces(int count, Vector2 size, Vector2 pivot) {
        ObjectList pieces;
        for (int i = 0; i < count; ++i) pieces.emplace_back(Piece("piece", root, size, pivot));
        return pieces;
    }
    static std::vector<Vector2> Places(Objects objects) {
        std::vector<Vector2> places;
        for (const auto& object : objects) places.push_back(object->place.Rect()->AnchoredPosition());
        return places;
    }
    static std::vector<float> Heights(Objects objects) {
        std::vector<float> heights;
        for (const Vector2& place : Places(objects)) heights.push_back(place.y);
        return heights;
    }
};

TEST_F(Placing, NamesCountUp) {
    const ObjectList three = Pieces(3, {10, 10}, {});
    const auto names = [&] { return three[0]->Name() + " " + three[1]->Name() + " " + three[2]->Name(); };
    // The number after "Index:" is where counting starts.
    EXPECT_TRUE(Utility::RenameSceneObjects(three, "Item{Index:3}a"));
    EXPECT_EQ(names(), "Item3a Item4a Item5a");
    // Refused are two counters, an unknown placeholder, a missing number and one too large for an
    // int. A refused format must leave all names as they were, which the check after the loop
    // shows.
    for (const char* format : {"A{Index:1}B{Index:2}", "A{B}", "{Index:}", "{Index:99999999999}"})
        EXPECT_FALSE(Utility::RenameSceneObjects(three, format)) << format;
    EXPECT_EQ(names(), "Item3a Item4a Item5a");
    // Without a counter, all objects get the same name.
    EXPECT_TRUE(Utility::RenameSceneObjects(three, "Row"));
    EXPECT_EQ(names(), "Row Row Row");
}

TEST_F(Placing, LinesKeepToTheirSide) {
    // Three columns take 3 * 90 + 2 * 15 = 300, so no width remains. Two rows take 2 * 40 + 10 =
    // 90, so 10 remain.
    EXPECT_EQ(Utility::GetRemainSpace({300, 100}, {90, 40}, {15, 10}, {3, 2}), Vector2(0, 10));
    // Without elements there is no spacing either, and the whole space remains.
    EXPECT_EQ(Utility::GetRemainSpace({300, 100}, {90, 40}, {15, 10}, {0, 0}), Vector2(300, 100));
    const ObjectList three = Pieces(3, {40, 40}, {0, 0});
    const struct {
        VerticalType alignment;
        // Three elements of 40 with gaps of 10 take 140 of 200. The remaining 60 lie before the
        // line, after it or half on each side. AdsorptionEdge puts the outer elements on the edges
        // and widens the gaps to 40 instead, hence steps of 80.
        std::vector<float> upwards, downwards;
    } cases[] = {{VerticalType::Top, {60, 110, 160}, {0, -50, -100}},
                 {VerticalType::Bottom, {0, 50, 100}, {-60, -110, -160}},
                 {VerticalType::Center, {30, 80, 130}, {-30, -80, -130}},
                 {VerticalType::AdsorptionEdge, {0, 80, 160}, {0, -80, -160}}};
    for (const auto& [alignment, upwards, downwards] : cases) {
        Utility::ReplaceVerticalSceneObjects(three, 40, 200, 10, 0, false, alignment);
        EXPECT_EQ(Heights(three), upwards) << int(alignment);
        Utility::ReplaceVerticalSceneObjects(three, 40, 200, 10, 0, true, alignment);
        EXPECT_EQ(Heights(three), downwards) << int(alignment);
        // Downward lines are anchored to the top edge, so their positions count from there and are
        // zero or negative.
        EXPECT_EQ(three[0]->place.Rect()->AnchorMin().y, 1);
    }
    // The offset of 5 is added to the free space: 60 + 5 = 65.
    Utility::ReplaceHorizontalSceneObjects(three, 40, 200, 10, 5, false, HorizontalType::Right);
    EXPECT_EQ(Places(three)[0].x, 65);
    // The reversed line starts at the right edge and goes left in steps of 40 + 10.
    Utility::ReplaceHorizontalSceneObjects(three, 40, 200, 10, 0, true, HorizontalType::Right);
    EXPECT_EQ(Places(three)[1].x, -50);
}

TEST_F(Placing, GridsFillAsTheyAreTold) {
    // One more than the two by two cells hold. The fifth opens a third row when rows are filled
    // first, or a third column when columns are filled first, outside the 20 by 20 area in both
    // cases.
    const ObjectList five = Pieces(5, {10, 10}, {});
    const auto place = [&](AxisType axis) {
        Utility::ReplaceSceneObjects(five, {10, 10}, {2, 2}, {20, 20}, {}, {}, ElementStartCornerType::UpperLeft, axis, VerticalType::Top,
                                     HorizontalType::Left);
        return Places(five);
    };
    EXPECT_EQ(place(AxisType::Horizontal), (std::vector<Vector2>{{0, 0}, {10, 0}, {0, -10}, {10, -10}, {0, -20}}));
    EXPECT_EQ(place(AxisType::Vertical), (std::vector<Vector2>{{0, 0}, {0, -10}, {10, 0}, {10, -10}, {20, 0}}));
}

TEST_F(Placing, ClonesFillTheirParent) {
    SceneObject* parent = Piece("parent", root, {300, 100}, {});
    SceneObject* blueprint = Piece("blueprint", root, {90, 40}, {});
    VyxoCloneSceneObjectManager clones;
    clones.Spacing = {15, 10};
    // Without a parent and a blueprint nothing can be made, so Refresh returns false.
    EXPECT_FALSE(clones.Refresh());
    clones.SetParentObject(parent);
    clones.SetCloneBlueprint(blueprint);
    EXPECT_TRUE(clones.Refresh());
    // Nothing has changed since the last call, so this one returns false as well.
    EXPECT_FALSE(clones.Refresh());
    // The parent fits 3 * 90 + 2 * 15 = 300 across and 2 * 40 + 10 = 90 down. A third row would
    // need 140.
    EXPECT_EQ(clones.ColumnRowElement(), (IntVector2{3, 2}));
    // Clones are named after their index in the list.
    EXPECT_EQ(parent->Find("Element5"), clones.GetElementList()[5]);

    // Flag 1 belongs to y, the rows. The excess adds two rows to the two that fit, and the limit
    // then cuts the sum of four to three.
    clones.ExcessColumnRowElementFlg[1] = true;
    clones.ExcessColumnRowElement.y = 2;
    EXPECT_EQ(clones.GetWithinRangeElementVal(), (IntVector2{3, 4}));
    clones.LimitColumnRowElementFlg[1] = true;
    clones.LimitColumnRowElement.y = 3;
    EXPECT_EQ(clones.GetWithinRangeElementVal(), (IntVector2{3, 3}));
    // Both are switched off again, as the steps below expect plain counts.
    clones.ExcessColumnRowElementFlg[1] = clones.LimitColumnRowElementFlg[1] = false;

    Destroy(clones.GetElementList()[1].Get());
    // Destroy takes effect only with the next frame, and the manager must then notice the gap.
    Frames(1);
    EXPECT_TRUE(clones.Refresh());  // true, as an element was missing
    Frames(1);
    EXPECT_EQ(parent->Children().size(), 6u);

    clones.Spacing = {};
    // A blueprint stretched across the parent gets one column, while the rows are still counted
    // from its height: 100 / 40 gives 2.
    blueprint->place.Rect()->SetAnchors({0, 0}, {1, 0});
    EXPECT_EQ(clones.GetWithinRangeElementVal(), (IntVector2{1, 2}));
    // One stretched both ways gives no cells at all.
    blueprint->place.Rect()->SetAnchors({0, 0}, {1, 1});
    EXPECT_EQ(clones.GetWithinRangeElementVal(), (IntVector2{0, 0}));
    blueprint->place.Rect()->SetAnchors({}, {});
    // 300 / 15 and 100 / 5 give 20 by 20 cells, or 400. Only 256 elements are made, though
    // ColumnRowElement still tells the full grid.
    blueprint->place.Rect()->SetSizeDelta({15, 5});
    EXPECT_TRUE(clones.Refresh());
    EXPECT_EQ(clones.ColumnRowElement(), (IntVector2{20, 20}));
    EXPECT_EQ(clones.ElementVal(), 256);
}

TEST_F(Placing, AGridLayoutSpreadsItsElements) {
    SceneObject* object = Piece("grid", root, {300, 100}, {});
    SceneObject* layout = Piece("Layout", object, {300, 100}, {});
    auto* grid = object->Add<CustomGUI::VyxoGridLayout>();
    grid->GridElementObject = Piece("Element", root, {90, 40}, {0.5f, 0.5f});
    grid->ElementLayoutObject = Piece("Area", object, {300, 100}, {});
    grid->ElementAxis = AxisType::Horizontal;
    grid->GetCloneManager().Spacing = {15, 10};
    int refreshes = 0;
    grid->RefreshEvent.Add([&](CustomGUI::VyxoGridLayout* refreshed) { refreshes += refreshed == grid; });
    // The first frame builds the grid and raises the event once.
    Frames(1);
    EXPECT_EQ(refreshes, 1);
    // With the pivot in the middle, the first element lies at half its size, 45 and -20. The
    // others follow in steps of 90 + 15 and 40 + 10.
    EXPECT_EQ(Places(grid->GetCloneManager().GetElementList()),
              (std::vector<Vector2>{{45, -20}, {150, -20}, {255, -20}, {45, -70}, {150, -70}, {255, -70}}));
    // An index below zero or past the last of the six elements gives null instead of failing.
    EXPECT_FALSE(grid->GetElement(-1));
    EXPECT_FALSE(grid->GetElement(6));

    Ref<SceneObject> first = grid->GetElement(0);
    // The extra 20 of width hold no fourth column, so the elements are kept and only move.
    // Centred, they shift by half of the 20: 10 + 45 = 55.
    object->place.Rect()->SetSizeDelta({320, 100});
    grid->HorizontalAlignment = HorizontalType::Center;
    grid->RefreshElement(false);
    EXPECT_EQ(refreshes, 2);
    EXPECT_EQ(grid->GetElement(0), first);
    EXPECT_EQ(first->place.Rect()->AnchoredPosition(), Vector2(55, -20));

    // The count follows the size of ElementLayoutObject: 195 holds 2 * 90 + 15, so two columns and
    // two rows remain. A changed count replaces the clones, which is why even the first one goes.
    grid->ElementLayoutObject->place.Rect()->SetSizeDelta({195, 100});
    grid->RefreshElement(false);
    Frames(1);
    EXPECT_FALSE(first);  // removed, though it has another parent by now
    EXPECT_EQ(layout->Children().size(), 4u);
}

TEST_F(Placing, StacksGrowWithTheirElements) {
    SceneObject* outer = Piece("outer", root, {200, 0}, {0, 1});
    SceneObject* inner = Piece("inner", outer, {200, 0}, {0, 1});
    auto* stack = inner->Add<Components::VyxoAutoLayouter>();
    stack->Spacing = 10;
    stack->HeaderMargin = stack->FooterMargin = 5;
    outer->Add<Components::VyxoAutoLayouter>();
    ObjectList pieces;
    // Pivots in the middle of the height make each piece lie half its height further in: 5 + 20 =
    // 25, then 5 + 40 + 10 + 30 = 85.
    for (float height : {40, 60, 20}) pieces.emplace_back(Piece("piece", inner, {200, height}, {0, 0.5f}));
    // This inactive piece and the next one, which carries the ignoring component, must add nothing
    // to the height.
    Piece("off", inner, {200, 99}, {})->SetActive(false);
    Piece("free", inner, {200, 99}, {})->Add<Components::VyxoAutoLayouterIgnoreElement>();
    Frames(1);
    EXPECT_EQ(Heights(pieces), (std::vector<float>{-25, -85, -135}));
    // Margins of 5 and 5, heights of 120 and two gaps of 10 make 150. The outer stack has no
    // margins set and takes the height of its only child.
    EXPECT_EQ(inner->place.Rect()->Height(), 150);
    EXPECT_EQ(outer->place.Rect()->Height(), 150);
    // Flipped, the stack builds from the bottom up. With the first piece now 50 high, it lies at 5
    // + 25 = 30 and the next at 55 + 10 + 30 = 95.
    stack->FlipFlg = true;
    pieces[0]->place.Rect()->SetSizeDelta({200, 50});
    stack->Refresh();
    EXPECT_EQ(Heights(pieces), (std::vector<float>{30, 95, 145}));
    EXPECT_EQ(outer->place.Rect()->Height(), 160);  // the outer stack follows within the call

    for (const auto& piece : pieces) piece->SetActive(false);
    Frames(1);
    // An empty stack keeps its two margins and has no gaps.
    EXPECT_EQ(inner->place.Rect()->Height(), 10);

    stack->AxisType = AxisType::Horizontal;
    stack->FlipFlg = false;
    // Only this piece takes part. Its pivot is at its left edge, so it lies at the margin of 5,
    // and the width becomes 5 + 200 + 5 = 210.
    pieces[1]->SetActive(true);
    stack->Refresh();
    EXPECT_EQ(pieces[1]->place.Rect()->AnchoredPosition().x, 5);
    EXPECT_EQ(inner->place.Rect()->Width(), 210);
}

TEST_F(Placing, LayoutRequestsBecomeOneEvent) {
    SceneObject* object = Piece("layout", root, {100, 100}, {});
    int events = 0;
    object->Add<Components::VyxoLayoutController>()->ChangeLayoutEvent.Add([&] { ++events; });
    // Two layout runs in the same frame are reported once, and the frames after that must not
    // repeat the event.
    Layouts::RunNow(*root);
    Layouts::RunNow(*root);
    Frames(3);
    EXPECT_EQ(events, 1);
}
