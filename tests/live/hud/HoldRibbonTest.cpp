/*
 * Builds the meshes of held notes from courses of nodes and checks their vertices and triangles
 * without drawing them. UseLanes has to lay out the lanes first, because Build reads them through
 * the ribbon's reference; each Build replaces the mesh of the one before. A node is a lane and a
 * time that counts downwards, so the part at -0.5 reaches the target line at t = 0.5. The second
 * argument of Build is the moment, the third tells how far the ribbon may reach past the target
 * line: 0 while it is held.
 */
#include "live/hud/HoldRibbon.h"

#include "engine/core/Maths.h"
#include "live/core/LaneGeometry.h"
#include "live/hud/NoteMesh.h"

using namespace Ovra::Live;

struct HoldRibbonTest : ::testing::Test {
    static constexpr float TargetY = -222;
    static constexpr float LaneWidth = 200;

    void UseLanes(int count) {
        // X reads maxLane, so the count must be set before the points are made.
        lanes.maxLane = count;
        std::vector<LaneGeometry::LanePoints> points;
        for (int i = 0; i < count; ++i) points.push_back({{X(i) / 2, 380, 1}, {X(i), TargetY}});
        lanes.SetPosInfo(points, 1, false);
    }
    // Lanes lie around 0: four of them at -300, -100, 100 and 300. The lane may be a fraction, for
    // a course between two lanes.
    float X(double lane) const { return float(lane - (lanes.maxLane - 1) / 2.0) * LaneWidth; }
    // Gives 1000 for a ribbon without vertices, far above the heights expected near the target
    // line.
    float Lowest() const {
        float lowest = 1000;
        for (const BatchVertex& vertex : ribbon.Vertices()) lowest = std::min(lowest, vertex.position.y);
        return lowest;
    }

    // Must be declared before the ribbon, which takes it when it is constructed.
    LaneGeometry lanes;
    HoldRibbon ribbon{lanes};
};

TEST_F(HoldRibbonTest, StaysWholeThroughoutItsWay) {
    using Nodes = std::vector<HoldCourse::Node>;
    const struct {
        const char* name;
        Nodes nodes;
        float start, headRadius;
    } holds[] = {
        {"straight", {{1, 0}, {1, -0.7}}, 1, 0},
        {"winding", {{0, 0}, {3, -0.3}, {0, -0.6}, {3, -0.9}, {3, -1.2}}, 0, 0},
        {"sharp turns", {{0, 0}, {1, -0.02}, {0, -0.04}, {1, -0.06}}, 0, 0},
        {"steps aside", {{0, 0}, {0, -0.4}, {2, -0.4}, {2, -0.8}}, 0, 0},
        {"points on points", {{1, 0}, {1, 0}, {2, -0.5}, {2, -0.5}}, 1, 0},
        {"from outside", {{0, 0}, {0.5, -0.5}}, -2, 50.6f},
    };
    for (int count : {2, 4, 6}) {
        UseLanes(count);
        for (auto hold : holds) {
            // The hold is a copy, so the shared list keeps its lanes for the next count. With two
            // lanes, a node in lane 3 moves to lane 1.
            for (HoldCourse::Node& node : hold.nodes) node.lane = std::min(node.lane, count - 1.0);
            bool wasSeen = false;
            // The moments run from before the ribbon comes into view until after the longest
            // course, which ends at 1.2.
            for (double t = -1.1; t < 1.8; t += 0.0171)
                for (double cut : {0.0, 0.5}) {
                    ribbon.Build({hold.nodes, hold.start, float(hold.nodes[0].lane), 44, hold.headRadius}, t, cut);
                    // The checks below also pass for an empty mesh, so the ribbon must have been
                    // seen at least once.
                    wasSeen = wasSeen || !ribbon.Vertices().empty();
                    for (const BatchVertex& vertex : ribbon.Vertices()) {
                        ASSERT_LT(std::abs(vertex.position.x), 1000) << hold.name << " at " << t;  // fails for NaN, too
                        ASSERT_LT(std::abs(vertex.position.y), 800) << hold.name << " at " << t;
                        ASSERT_TRUE(vertex.coordinate.x >= 0 && vertex.coordinate.x <= 1 && vertex.coordinate.y >= 0 && vertex.coordinate.y <= 1)
                            << hold.name;
                    }
                    for (uint32_t index : ribbon.Triangles()) ASSERT_LT(index, ribbon.Vertices().size()) << hold.name << " at " << t;
                }
            EXPECT_TRUE(wasSeen) << hold.name;
        }
    }
}

TEST_F(HoldRibbonTest, ComesIntoViewAtOnePointOrWide) {
    UseLanes(4);
    const std::vector<HoldCourse::Node> nodes{{0, 0}, {3, -1}};
    for (const bool isWide : {false, true}) {
        ribbon.Build({nodes, 0, 0, 44, 0, isWide}, 0, 0);
        const Vector3 top = std::ranges::max_element(ribbon.Vertices(), {}, [](auto& vertex) { return vertex.position.y; })->position;
        // Where notes appear, the lanes have half their distance: lane 0 is at -150 and lane 3 at
        // 150. The ribbon enters at its start, or at its end lane if it is wide.
        EXPECT_NEAR(top.x, X(isWide ? 3 : 0) / 2, 44) << isWide;
    }
}

TEST_F(HoldRibbonTest, ReachesFromItsEndToTheCut) {
    UseLanes(4);
    const std::vector<HoldCourse::Node> nodes{{1, 0}, {1, -0.5}};
    const HoldRibbon::Hold hold{nodes, 1, 1, 44};
    const auto build = [&](double t, double cut) { return ribbon.Build(hold, t, cut), Lowest(); };

    EXPECT_NEAR(build(0.2, 0), TargetY - 44, 1);  // while held, it reaches to the target line, plus its round end
    const float free = build(0.2, 0.5);
    EXPECT_LT(free, TargetY - 100);                                          // nobody touches it
    EXPECT_GT(build(0.2, 0.1), free);                                        // the finger was lifted a moment ago
    // Ten rows, for example, have 20 vertices and 9 * 6 = 54 indices, and 20 * 3 = 54 + 6.
    EXPECT_EQ(ribbon.Vertices().size() * 3, ribbon.Triangles().size() + 6);  // a row has two vertices, and two triangles join it to the next row

    for (double t : {-1.2, -1.0, 1.1}) {  // not yet in view, or no longer
        ribbon.Build(hold, t, 0.5);
        EXPECT_TRUE(ribbon.Vertices().empty()) << t;
    }
}

TEST_F(HoldRibbonTest, IsAsWideAsItsHeads) {
    UseLanes(4);
    const std::vector<HoldCourse::Node> nodes{{0, 0}, {0, -0.9}};
    // Vertices 0 and 1 are the two edges of the far end. At -0.05 that end, 0.9 behind the head,
    // is at -0.95, so it has gone 0.05 of its way; the width grows from 0.5 to 1, which makes
    // 0.525 here.
    const auto widthAtTop = [&](float start, float headRadius) {
        ribbon.Build({nodes, start, 0, 62, headRadius}, -0.05, 0.5);
        return Maths::Distance(Vector2(ribbon.Vertices()[0].position), Vector2(ribbon.Vertices()[1].position)) / 2;
    };
    EXPECT_NEAR(widthAtTop(0, 0), 62 * 0.525, 1);    // half as wide where notes appear
    EXPECT_NEAR(widthAtTop(-1, 20), 20 * 0.525, 1);  // a hold from outside the lanes is as wide as its head
}

TEST_F(HoldRibbonTest, EndsUnderItsLastHead) {
    UseLanes(6);
    const std::vector<HoldCourse::Node> nodes{{0, 0}, {5, -0.3}};
    NoteMesh::Way way{EventNoteData()};
    way.target = 5;
    NoteMesh head;
    head.Begin(way, true, lanes);
    ribbon.Build({nodes, 0, 0, 44}, -0.2, 0.5);
    const Vector2 left(ribbon.Vertices()[2].position), right(ribbon.Vertices()[3].position);  // the first vertices after its round end
    // At t = -0.2 the node at -0.3 is at -0.5 of its way, which is the moment asked of the head.
    // Both must meet in lane 5, although the ribbon starts in lane 0.
    EXPECT_LT(Maths::Distance(head.GetHeadPos(-0.5), (left + right) / 2), 5);
}
