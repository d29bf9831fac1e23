// Tests which rows of a list are in view. One test compares the result with a check of every row.
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <random>

#include "ui/lists/VyxoDisplayElementManager.h"

using namespace Vyxo::CustomGUI;

namespace {

std::shared_ptr<VyxoPlacementItemManager> Rows(const std::vector<float>& sizes, float spacing) {
    auto rows = std::make_shared<VyxoPlacementItemManager>();
    rows->AddItem(sizes, spacing);
    return rows;
}

// Comparison is exact, floats included, so tests that compare whole lists of Shown use sizes and
// positions that a float holds without rounding.
struct Shown {
    int row, page;
    float position, size;
    bool operator==(const Shown&) const = default;
};

// Records what the display reports. The two callbacks keep a map of the ids in view, and each call
// checks the contract: an id may not come in twice, and an id that leaves must be there. Within
// one update the leavers must be reported before the newcomers.
struct Display : ::testing::Test {
    void Use(std::shared_ptr<VyxoPlacementItemManager> rows, float field, bool loops = false, float loopSpacing = 0, float offset = 0) {
        display.Reset();
        // An id left over from the former list would make the emplace below fail for the new one.
        shown.clear();
        display.Initialize(std::move(rows));
        display.DisplayFieldSize = field;
        display.LoopFlg = loops;
        display.LoopSpacing = loopSpacing;
        display.Offset = offset;
        display.DisplayInGroupCallback = [this](int id, int row, int page, float position, float size) {
            EXPECT_TRUE(shown.emplace(id, Shown{row, page, position, size}).second);
            hasShown = true;
        };
        display.DisplayOutGroupCallback = [this](int id) {
            EXPECT_EQ(shown.erase(id), 1u);
            EXPECT_FALSE(hasShown) << "what leaves makes room for what comes";
        };
    }
    void Update(float position) {
        // Reset before each update, since the rule that leavers go first holds within one update
        // and not across two.
        hasShown = false;
        display.Update(position);
    }
    std::vector<Shown> Sorted() const {
        std::vector<Shown> all;
        for (const auto& [id, one] : shown) all.push_back(one);
        // The map is ordered by id, and ids need not follow the order of the rows, so the result
        // is sorted by position to compare it with a fixed list.
        std::ranges::sort(all, {}, &Shown::position);
        return all;
    }

    VyxoDisplayElementManager display;
    std::map<int, Shown> shown;
    bool hasShown = false;
};

}  // namespace

TEST_F(Display, RowsFollowOneAnother) {
    VyxoPlacementItemManager rows;
    for (float size : {50, 50, 50}) rows.AddItem(size, 10);
    // Spacing lies between rows, not after the last: the rows cover 0 to 50, 60 to 110 and 120 to
    // 170, and the last position is 170, not 180.
    EXPECT_EQ(rows.GetItem(2).mBegin, 120);
    EXPECT_EQ(rows.GetLastPosition(), 170);
    const auto between = [&](float begin, float end) {
        std::vector<int> found;
        for (int i : rows.GetItemIndexList(begin, end)) found.push_back(i);
        return found;
    };
    EXPECT_EQ(between(50, 60), (std::vector{0, 1}));  // edges count
    // The range 51 to 59 lies in the gap between rows 0 and 1. The two checks after it cover a
    // range before the first row and one whose end lies before its begin.
    EXPECT_EQ(between(51, 59), std::vector<int>());
    EXPECT_EQ(between(-20, -1), std::vector<int>());
    EXPECT_EQ(between(10, 5), std::vector<int>());
    // Negative sizes and spacings count as 0, so this row begins and ends at 170. Otherwise
    // positions could run backwards.
    rows.AddItem(-5, -5);
    EXPECT_EQ(rows.GetItem(3).mBegin, 170);
    EXPECT_EQ(rows.GetItem(3).mEnd, 170);
}

TEST_F(Display, ListsThatEndShowWhatLiesInTheField) {
    Use(Rows({50, 50, 50}, 10), 100);
    // The field covers -30 to 70 and so meets rows 0 and 1. Reported positions are places in the
    // list, not distances from the field's edge: row 1 is at 60, not at 90.
    Update(-30);
    EXPECT_EQ(Sorted(), (std::vector<Shown>{{0, 0, 0, 50}, {1, 0, 60, 50}}));
    EXPECT_EQ(display.GetMinDisplayID(), 0);
    Update(130);
    EXPECT_EQ(Sorted(), (std::vector<Shown>{{2, 0, 120, 50}}));
    EXPECT_EQ(display.GetMinDisplayID(), 2);
    Update(500);
    EXPECT_EQ(display.GetMinDisplayID(), -1);
}

TEST_F(Display, PagesRepeatOnBothSides) {
    Use(Rows({50, 50, 50}, 10), 100, true, 10);
    // A page is 170 long plus a loop spacing of 10, so page 1 begins at 180. The field from 150 to
    // 250 meets the end of row 2 on page 0 and the first two rows of page 1.
    Update(150);
    EXPECT_EQ(Sorted(), (std::vector<Shown>{{2, 0, 120, 50}, {0, 1, 180, 50}, {1, 1, 240, 50}}));
    Use(Rows({100}, 0), 20, true);
    Update(-100);  // at a negative position, the border between two pages belongs to the page with the lower number
    EXPECT_EQ(Sorted(), (std::vector<Shown>{{0, -2, -200, 100}, {0, -1, -100, 100}}));
    // With a page of only 0.5, 200 copies would fit in the field. The display has to show nothing
    // instead of flooding the callback.
    Use(Rows({0.5f}, 0), 100, true);
    Update(3);
    EXPECT_EQ(shown.size(), 0u);
}

// Fractional sizes, headers, pages longer and shorter than the field, moves near and far.
TEST_F(Display, ShowsWhatALookAtEveryRowFinds) {
    // The fixed seed repeats the same rounds with the same standard library, so a failing round
    // can be run again.
    std::mt19937 random(7);
    const auto any = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
    for (int round = 0; round < 300; ++round) {
        std::vector<float> sizes(size_t(any(1, 30)));
        for (float& size : sizes) size = any(5, 60);
        const float spacing = round % 3 ? any(0, 12) : 0, field = any(20, 400), offset = round % 2 ? any(0, 50) : 0;
        const bool loops = round % 2;
        const auto rows = Rows(sizes, spacing);
        Use(rows, field, loops, loops ? spacing : 0, offset);
        // A looping page ends with one more spacing, which separates its last row from the first
        // row of the next page. Without loops the page is 0 throughout and the length has no
        // effect.
        const double pageLength = double(rows->GetLastPosition()) + (loops ? spacing : 0);
        float position = 0;
        for (int move = 0; move < 40; ++move) {
            // Each eighth move, the first included, may jump up to 1500, which usually leaves no
            // row of the former view in place. The others go at most 40, so most rows stay and
            // only the edges change.
            position += move % 8 ? any(-40, 40) : any(-1500, 1500);
            if (!loops) position = std::clamp(position, -30.0f, rows->GetLastPosition() + 30);
            Update(position);
            std::map<std::pair<int, int>, Shown> byRow;
            for (const auto& [id, one] : shown) EXPECT_TRUE(byRow.emplace(std::pair(one.page, one.row), one).second) << "twice";
            // The number of pages to check on either side. For position 700, a page of 300 and a
            // field of 400 it is 2 + 1 + 3 = 6. Without loops only page 0 exists.
            const int reach = loops ? int(std::abs(position) / pageLength) + int(field / pageLength) + 3 : 0;
            for (int page = -reach; page <= reach; ++page) {
                for (int row = 0; row < rows->GetItemVal(); ++row) {
                    const double begin = offset + rows->GetItem(row).mBegin + page * pageLength, end = begin + rows->GetItem(row).Size();
                    const auto found = byRow.find({page, row});
                    // Two flags instead of one leave a band of 0.01 around each edge where both
                    // are false. There either answer passes, since the display's floats and the
                    // doubles here may round to different sides.
                    const bool isIn = begin < position + field - 0.01 && end > position + 0.01;
                    const bool isOut = begin > position + field + 0.01 || end < position - 0.01;
                    ASSERT_TRUE(found == byRow.end() ? !isIn : !isOut) << "row " << row << " of page " << page << " at " << position;
                    if (found == byRow.end()) continue;
                    ASSERT_NEAR(found->second.position, begin, 0.01);
                    ASSERT_FLOAT_EQ(found->second.size, rows->GetItem(row).Size());
                    // What has been matched is removed, so whatever remains after the loops is a
                    // row that the display shows without reason.
                    byRow.erase(found);
                }
            }
            ASSERT_TRUE(byRow.empty());
        }
    }
}

TEST_F(Display, ACallbackMayScrollOn) {
    Use(Rows({50, 50, 50, 50}, 0), 90);
    // The copy keeps the recording callback, which the next line replaces. It has to run before
    // the nested update, because that update takes row 0 out again and expects to find it.
    const auto show = display.DisplayInGroupCallback;
    display.DisplayInGroupCallback = [&](int id, int row, int page, float position, float size) {
        show(id, row, page, position, size);
        if (row == 0) Update(110);
    };
    Update(0);
    // The nested update moves the field to 110 to 200. The outer one must then stop: if it went on
    // with its old plan, row 1, which ends at 100, would be shown as well.
    EXPECT_EQ(Sorted(), (std::vector<Shown>{{2, 0, 100, 50}, {3, 0, 150, 50}}));
}

TEST_F(Display, FindsTheNearestCopyOfARow) {
    Use(Rows({50, 50, 50}, 10), 100, false, 0, 20);
    // The middle of row 1 is at 20 + 60 + 25 = 105, and half the field is 50, which gives 55. The
    // position 900 plays no part without loops. A row that doesn't exist gives 0.
    EXPECT_EQ(display.GetFittingPosition(1, 0.5f, 0.5f, 900, false), 55);
    EXPECT_EQ(display.GetFittingPosition(3, 0.5f, 0.5f, 900, false), 0);
    auto near = display.GetNearElementIndex(0.5f, 0.5f, 62, false);  // the field's middle is at 92 without the offset, that of row 1 at 85
    EXPECT_EQ(near.Group, 1);
    // The length is signed, from the present place to the row: 85 - 92 = -7.
    EXPECT_EQ(near.Length, -7);

    Use(Rows({50, 50, 50}, 10), 100, true, 10);
    EXPECT_EQ(display.GetFittingPosition(0, 0, 0, 170, true), 180);  // the position of the row on the next page
    EXPECT_EQ(display.GetFittingPosition(0, 0, 0, 20, true), 0);
    // Row 2 has copies at -60 and at -240. From -170 they are 110 and 70 away, so the one on page
    // -2 wins.
    EXPECT_EQ(display.GetFittingPosition(2, 0, 0, -170, true), -240 + 0);
    near = display.GetNearElementIndex(0, 0, 178, true);
    EXPECT_EQ(near.Group, 0);
    EXPECT_EQ(near.Length, 2);
}
