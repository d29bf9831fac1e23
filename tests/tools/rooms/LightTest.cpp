/*
 * Checks direct and reflected light in a small room where each expected value follows from simple
 * geometry. A Scene holds the room and the Light made from it, and the tests ask for the light at
 * single points. Results hold a colour for each kind of light, so [Lamps].x is the red share of
 * the lamps.
 */
#include "tools/rooms/Light.h"

#include <gtest/gtest.h>

#include "tools/shapes/Shapes.h"

using namespace tools::rooms;

namespace {

constexpr Vector3 Up{0, 1, 0};

// A floor under a bulb at a height of 2 m. At x 2 stands a red wall; a board hangs over the floor around x -1.
struct Scene {
    static constexpr int White = 0, Red = 1;
    // The room must be declared before the light, which is built from it and needs all its planes.
    Room room = [] {
        Room room{.paints = {{.color = {1, 1, 1}}, {.color = {1, 0, 0}}},
                  .bulbs = {{Lamps, {0, 2, 0}, 0.05f, 1}},
                  .toSun = Maths::Normalize(Vector3(1, 1, 0))};
        room.form.Flat(White, {-3, 0, -3}, {3, 0, -3}, {3, 0, 3}, {-3, 0, 3}, Up);
        room.form.Flat(Red, {2, 0, -3}, {2, 0, 3}, {2, 3, 3}, {2, 3, -3}, {-1, 0, 0});
        Form board;
        tools::shapes::AddBox(board, White, {0.6f, 0.1f, 0.6f}, 0);
        room.form.Append(board, Maths::Translation({-1, 0.5f, 0}));
        return room;
    }();
    Light light{room, OfRooms};

    // Without a quarter it takes the whole light; the quarters 0 to 3 each take a share of the
    // samples.
    Lit Direct(Vector3 at, Vector3 normal, int quarter = -1) const {
        Lit lit{};
        light.AddDirect(at, normal, lit, {4, quarter});
        return lit;
    }
};

TEST(Light, FallsOnWhatFacesItAndIsFree) {
    const Scene scene;
    const float below = scene.Direct({}, Up)[Lamps].x;
    // The bulb hangs at height 2, so going from the floor to height 1 halves the distance and
    // gives four times the light. The tolerance leaves room for the size of the bulb.
    EXPECT_NEAR(scene.Direct({0, 1, 0}, Up)[Lamps].x / below, 4, 0.1f) << "at half the distance";
    EXPECT_EQ(scene.Direct({0, 1, 0}, Up * -1)[Lamps].x, 0) << "on its back";
    // The way to the bulb slants: from x -1.3 it has come to about x -0.98 at height 0.5, which is
    // under the board.
    EXPECT_EQ(scene.Direct({-1.3f, 0, 0}, Up)[Lamps].x, 0) << "below the board";
    EXPECT_GT(scene.Direct({-1, 0.6f, 0}, Up)[Lamps].x, below) << "on the board";
    // The sun stands at 45 degrees towards the wall. From x 1 its ray meets the wall at height 1;
    // from x -2.5 it gets there at 4.5 and passes over the top at 3.
    EXPECT_EQ(scene.Direct({1, 0, 0}, Up)[Sun].x, 0) << "behind the wall";
    EXPECT_GT(scene.Direct({-2.5f, 0, 0}, Up)[Sun].x, 0.5f);

    float quarters = 0;
    for (int quarter = 0; quarter < 4; ++quarter) quarters += scene.Direct({-1.5f, 0, 0}, Up, quarter)[Lamps].x / 4;
    EXPECT_NEAR(quarters, scene.Direct({-1.5f, 0, 0}, Up)[Lamps].x, 1e-5f);
}

TEST(Light, IsReflectedInTheColourOfThings) {
    const Scene scene;
    Lit besideWall{}, farAway{}, inBoard{};
    EXPECT_TRUE(scene.light.AddReflected({1.8f, 0, 0}, Up, besideWall, 96));
    EXPECT_TRUE(scene.light.AddReflected({-2.8f, 0, 0}, Up, farAway, 96));
    // The bulb is white, so more red than green can only come from the wall, which is 0.2 away
    // here.
    EXPECT_GT(besideWall[Lamps].x, 3 * besideWall[Lamps].y);
    EXPECT_GT(besideWall[Lamps].x, 3 * farAway[Lamps].x);
    // The board reaches from height 0.5 to 0.6, so this point is within it and gets no light.
    EXPECT_FALSE(scene.light.AddReflected({-1, 0.55f, 0}, Up, inBoard, 96));
    EXPECT_TRUE(scene.light.IsInside({-1, 0.55f, 0}, Up));
    EXPECT_FALSE(scene.light.IsInside({0, 0, 0}, Up));
}

}  // namespace
