/*
 * Builds large seats and scenery out of coloured primitives and adds them to a figure's model.
 * SeatMaker's constructor looks the name up in a table of methods and runs the one it finds, which
 * fills solid_ around an origin just below the hips. For a swing or a bike, HangFrom or SteerWith
 * then fits the result to the posed hands, in the same coordinates. At comes last, since it shifts
 * everything to its final place and gives solid_ away. Methods that build a piece around the
 * origin note Now() first, and let Move shift what was added since.
 */
#include "tools/figures/things/Seats.h"

#include <array>
#include <cmath>
#include <map>
#include <stdexcept>

#include "tools/figures/form/Ornaments.h"
#include "tools/figures/things/PropForms.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Builds a thing around her seat, which is at (0, 0, 0). Her right is at positive x, z points ahead.
class SeatMaker : public PropForms {
public:
    // PropForms is set up first, so the method that runs here can already use own_ and solid_.
    // "none" has no entry and would raise the error too, which is why SetOn returns before it
    // makes a SeatMaker.
    SeatMaker(std::string_view name, const Color& own) : PropForms(own) {
        const auto seat = All.find(name);
        if (seat == All.end()) throw std::runtime_error("there is no seat \"" + std::string(name) + "\"");
        (this->*seat->second)();
    }

    // Ropes at both sides run through these hands.
    void HangFrom(const std::array<Vector3, 2>& hands) {
        // Just above the last point of the ropes, which MakeSwing puts at -0.04 + 44 * 0.05 =
        // 2.16.
        constexpr float top = 2.2f;
        solid_.Each([&](Vertex& vertex) {
            const float up = vertex.at.y, side = vertex.at.x < 0 ? -SwingHalf : SwingHalf;
            // Takes the hand on the vertex's own side of the middle, in whichever order the hands
            // come. This needs one hand on each side.
            const Vector3& hand = hands[(hands[0].x < 0) == (vertex.at.x < 0) ? 0 : 1];
            // The share of the shift grows from 0 at the board to 1 at the hand, and falls back to
            // 0 at the top. With a hand at 0.5, a vertex at 0.25 gets 0.25 / 0.5 = 0.5, and one at
            // 1.35 gets 0.85 / 1.7 = 0.5.
            const float share = up < hand.y ? up / hand.y : (top - up) / (top - hand.y);
            // Without the maximum, vertices above the top would be pushed the other way.
            if (up > 0) vertex.at += Vector3(hand.x - side, 0, hand.z) * std::max(0.0f, share);
        });
    }

    // The handlebar of the bike ends in these hands.
    void SteerWith(const std::array<Vector3, 2>& hands) {
        // Offsets from a hand to the outer and inner end of its grip, for the side of positive x;
        // `side` mirrors them for the other one. A hand at x = 0.3 gets a grip from 0.23 to 0.37.
        const Vector3 wide(0.07f, -0.01f, -0.02f), inner(-0.07f, 0.01f, 0.03f);
        // The bar has to run from positive to negative x without turning back. So the hand at
        // positive x goes before these two points, outer end first, and the other one goes after
        // them, whatever the order of the hands.
        std::vector<Vector3> bar{{0.07f, 0.15f, 0.55f}, {-0.07f, 0.15f, 0.55f}};
        for (const Vector3& hand : hands) {
            const Vector3 side(hand.x < 0 ? -1.0f : 1.0f, 1, 1);
            const Vector3 end = hand + wide * side, start = hand + inner * side;
            Append(Cord({start, end}, 0.018f, {}, Rubber, Plain));
            if (hand.x > 0) bar.insert(bar.begin(), {end, start});
            else bar.insert(bar.end(), {start, end});
        }
        // Thinner than the grips, 0.013 to 0.018, so it disappears inside them.
        Append(Cord(bar, 0.013f, {}, Steel, Glossy, 32, 8));
    }

    // Something large, which stands still while she sits on it or leans on it.
    Solid Standing(Vector3 at) {
        solid_.Each([&](Vertex& vertex) {
            vertex.at += at;
            vertex.normal = {};
            vertex.weights = Bones::Root;
            vertex.color.a = 0.8f;
        });
        return std::move(solid_);
    }

    // Takes the finished thing from the seat's coordinates to the figure's and binds it to Root
    // alone. Call it last, and once for each maker, because it moves solid_ out.
    Solid At(Vector3 at) {
        solid_.Each([&](Vertex& vertex) {
            vertex.at += at;
            vertex.normal = {};
            vertex.weights = Bones::Root;
            vertex.color.a = 0.8f;
        });
        return std::move(solid_);
    }

private:
    void MakeSwing() {
        // Its top is at -0.020 + 0.018 = -0.002. It has to stay below 0, where HangFrom moves
        // nothing.
        Box({0, -0.020f, 0}, {0.30f, 0.018f, 0.13f}, {0.84f, 0.58f, 0.40f});
        for (const float side : {-1.0f, 1.0f}) {
            std::vector<Vector3> rope;
            // 45 points for a straight rope, because HangFrom only moves vertices: with a few of
            // them the rope couldn't bend at the hand.
            for (int i = 0; i <= 44; ++i) rope.push_back({side * SwingHalf, -0.04f + i * 0.05f, 0});
            Rope(rope, std::vector<float>(rope.size(), 0.010f), {0.92f, 0.80f, 0.60f}, 1, Plain);
            for (int i = 0; i < 26; ++i) {
                // Each step turns by 2.1 radians, about 120 degrees, so the leaves wind around the
                // rope as they climb. The last one is at 0.06 + 25 * 0.062 = 1.61.
                const Vector3 at(side * SwingHalf + 0.012f * std::sin(i * 2.1f), 0.06f + i * 0.062f, 0.012f * std::cos(i * 2.1f));
                Leaf(at, i * 137.0f, 0.062f, Green * (i % 2 ? 0.85f : 1.0f));
                if (i % 3 == 0) Append(Flower({at + Vector3(0, 0.01f, 0.028f), {side * -0.3f, 0.1f, 1}, {0, 1, 0}, {}}, i % 2 ? own_ : White, 0.032f, Plain));
            }
        }
    }
    // A crescent, cut from a board, with bulbs along its edge. It hangs on two ropes.
    void MakeMoon() {
        constexpr float within = 0.54f, around = 0.60f;  // the radii of the circles between which it lies
        constexpr Color moon{1, 0.92f, 0.60f}, crater{0.98f, 0.82f, 0.46f};
        // The crescent is what lies inside the circle around `outer` but outside the one around
        // `middle`. The latter's lowest point is at y = 0, the height of the seat.
        const Vector3 middle(0.05f, within, -0.05f), outer = middle + Vector3(-0.12f, -0.28f, 0), between = outer - middle;
        // `to` is how far the line through both tips is from `middle`, towards `outer`. Here far
        // is about 0.305, so it is (0.2916 - 0.36 + 0.0928) / 0.609 = 0.04.
        const float far = Maths::Length(between), to = (within * within - around * around + far * far) / (2 * far);
        // Seen from each center, the tips are this far from the direction `down`: about 86 degrees
        // on the inner circle and 116 on the outer one. to - far is negative, so the outer arc is
        // more than half a circle.
        const float inside = std::acos(to / within), outside = std::acos((to - far) / around),
                    down = std::atan2(between.y, between.x);  // half the angles between its tips
        const auto on = [](Vector3 center, float radius, float angle) { return center + Vector3(std::cos(angle), std::sin(angle), 0) * radius; };
        std::vector<Vector3> path;
        std::vector<float> widths;
        for (int i = 0; i <= 48; ++i) {
            const float t = i / 24.0f - 1;
            // t goes from tip to tip, and both arcs share it, so a and b meet at the tips. The
            // rope follows the middle between them, and its width is half their distance: at t = 0
            // that is (0.305 + 0.60 - 0.54) / 2 = 0.18. The added 0.004 keeps the tips from
            // shrinking to nothing.
            const Vector3 a = on(middle, within, down + inside * t), b = on(outer, around, down + outside * t);
            path.push_back((a + b) / 2), widths.push_back(Maths::Distance(a, b) / 2 + 0.004f);
            if (i % 3 == 0 && std::abs(t) < 0.95f) Round(b + Vector3(0, 0, 0.045f), 0.017f, White, Glossy);
        }
        Rope(path, widths, moon, 0.32f, Plain);
        for (const auto& [place, size] : {std::pair{0.62f, 0.050f}, {0.38f, 0.034f}, {-0.30f, 0.045f}, {-0.55f, 0.030f}, {-0.72f, 0.018f}}) {
            // Turns a place between -1 and 1 into an index of path: 0.62 gives int(38.88) = 38.
            const int i = int(24 + place * 24);
            Disc(path[i] + Vector3(0, -0.02f, widths[i] * 0.31f), {size, size * 0.85f, 0.006f}, crater, Plain);
        }
        // These aren't the outermost points 0 and 48, because there the crescent is only 0.004
        // wide, thinner than the ropes.
        for (const int tip : {3, 45}) Rope({path[tip], path[tip] + Vector3(0, 2, 0)}, {0.007f, 0.007f}, {0.86f, 0.74f, 0.56f}, 1, Plain);
    }
    // Everything is placed from the middle of the box, which is `high` below the seat, so that its
    // top is at 0. Bands, clasps and corners stand out from the leather by different amounts, such
    // as 0.006 and 0.009, which keeps their surfaces from coinciding and flickering.
    void MakeTrunk() {
        const Color leather{0.70f, 0.40f, 0.26f}, dark = leather * 0.62f;
        constexpr float wide = 0.36f, high = 0.20f, deep = 0.19f;
        const Vector3 middle(0, -high, -0.02f);
        Box(middle, {wide, high, deep}, leather);
        for (const float side : {-1.0f, 1.0f}) {
            Box(middle + Vector3(side * wide * 0.58f, 0, 0), {0.026f, high + 0.006f, deep + 0.006f}, dark);
            Box(middle + Vector3(side * wide * 0.58f, 0.05f, deep + 0.010f), {0.018f, 0.030f, 0.006f}, Gold, Glossy);
            for (const float up : {-1.0f, 1.0f})
                Box(middle + Vector3(side * (wide - 0.035f), up * (high - 0.035f), 0), {0.042f, 0.042f, deep + 0.009f}, Gold * 0.94f, Glossy);
        }
        Box(middle + Vector3(0, 0.09f, deep + 0.002f), {wide, 0.007f, 0.004f}, dark);
        Append(Star({middle + Vector3(0.07f, -0.03f, deep), {0, 0, 1}, {0.3f, 1, 0}, {}}, Yellow, 0.065f, Plain));
        Append(Flower({middle + Vector3(-0.07f, -0.05f, deep), {0, 0, 1}, {0, 1, 0}, {}}, own_, 0.050f, Plain));
        Disc(middle + Vector3(0.0f, 0.04f, deep), {0.034f, 0.034f, 0.004f}, White, Plain);
    }
    // A cloth for a picnic
    void MakeBlanket() {
        constexpr int squares = 16;
        constexpr float size = 0.105f;
        for (int row = 0; row < squares; ++row)
            for (int column = 0; column < squares; ++column) {
                // Counts the stripes that cross here, as in woven checks: 0 is white, 1 a mix and
                // 2 red. Row 1, column 1 gives 2.
                const int stripes = row % 2 + column % 2;
                Solid square;
                for (const auto& [x, z] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                    const float aside = (column + x - squares / 2) * size, ahead = (row + z - squares / 2) * size;
                    // The height depends on nothing but aside and ahead, so neighbouring squares
                    // agree along their common edge although each has its own four vertices.
                    // Shared vertices would blend the colours.
                    Vertex vertex({aside, -0.085f + 0.008f * std::sin(aside * 9 + ahead * 5) + 0.006f * std::sin(ahead * 14), ahead + 0.2f});
                    vertex.color = stripes == 2 ? Red : stripes ? Maths::Lerp(Red, White, 0.52f) : White;
                    square.Add(vertex);
                }
                // In this order the first edge goes along z and the second along x, and the cross
                // product of the two points up.
                square.Quad(0, 3, 2, 1);
                Append(square);
            }
    }
    // A round basin of marble and gold, full of honey. She sits on its edge.
    void MakeBasin() {
        constexpr float radius = 1.25f, half = 0.20f;
        constexpr Color marble{0.99f, 0.95f, 0.90f}, wall{0.94f, 0.88f, 0.86f}, honey{0.98f, 0.72f, 0.30f};
        constexpr Color deep{0.72f, 0.42f, 0.30f}, light{1, 0.82f, 0.44f}, glint{1, 0.95f, 0.76f};  // water with ripples, lit by the fountain
        const size_t first = Now();
        // A ring is height, radius and colour. Where two rings have the same height and radius, as
        // at -0.04 and radius - half, only the colour changes, which gives it a hard edge.
        Turned({{-0.9f, radius + 0.16f, wall}, {-0.12f, radius + 0.16f, wall}, {-0.118f, radius + 0.19f, Gold}, {-0.082f, radius + 0.19f, Gold},
                   {-0.080f, radius + half, marble}, {-0.014f, radius + half, marble}, {0, radius + half - 0.014f, marble},
                   {0, radius - half, marble}, {-0.04f, radius - half, wall}, {-0.04f, radius - half, deep}, {-0.04f, 0.99f, honey}, {-0.04f, 0.94f, glint},
                   {-0.04f, 0.92f, honey}, {-0.04f, 0.78f, honey}, {-0.04f, 0.74f, glint}, {-0.04f, 0.715f, honey}, {-0.04f, 0.57f, light},
                       {-0.04f, 0.53f, glint},
                   {-0.04f, 0.50f, light}, {-0.04f, 0.2f, glint}},
            Plain, 90);
        for (int i = -5; i <= 5; ++i) {
            const Vector3 out = Way(i * 14.0f, 0);
            Append(Star({out * (radius + 0.165f) + Vector3(0, -0.26f, 0), out, {0, 1, 0}, {}}, Gold, 0.06f, Glossy));
        }
        // The basin was built around the upright axis through 0. This takes the axis back by 1.23,
        // so that the middle of the rim, whose flat top is at 0, comes under her.
        Move(first, {}, {0, 0, 0.02f - radius});
    }
    // The ridge of a roof, and the tiles below it
    void MakeRidge() {
        const Color tile = Maths::Lerp(own_, {0.62f, 0.38f, 0.56f}, 0.7f);
        const Quaternion slope = Maths::AngleAxis(40, {1, 0, 0});
        for (int row = 0; row < 8; ++row)
            for (int column = -9; column <= 9; ++column) {
                const size_t first = Now();
                // column * 5 goes down to -45, and the 60 keeps the remainder from being negative.
                // The shades go from 0.84 to 1.02 of the tile's colour.
                Box({}, {0.078f, 0.008f, 0.085f}, tile * (0.84f + 0.06f * float((column * 5 + row * 3 + 60) % 4)));
                // Odd rows are shifted by half a tile. Rows are 0.13 apart while a tile is 0.17
                // long, so they overlap; without the extra 4 degrees all of them would lie in one
                // plane.
                Move(first, slope * Maths::AngleAxis(4, {1, 0, 0}),
                    Vector3(0, -0.055f, 0.02f) + slope * Vector3((column + row % 2 * 0.5f) * 0.16f, 0, 0.06f + row * 0.13f));
            }
        // Each is 0.26 long at steps of 0.24, and its narrow end (0.050) goes into the wide end
        // (0.058) of the next.
        for (int i = -6; i <= 6; ++i)  // half pipes, each of which overlaps the next one
            Rope({{i * 0.24f - 0.13f, -0.052f, 0}, {i * 0.24f + 0.13f, -0.052f, 0}}, {0.058f, 0.050f}, tile * (i % 2 ? 1.12f : 1.2f), 1, Plain);
    }
    // A window's lower edge, with flowers before it
    void MakeSill() {
        Box({0, 0.225f, 0.30f}, {1.2f, 0.016f, 0.10f}, White);
        Box({0, 0.19f, 0.33f}, {1.15f, 0.020f, 0.055f}, Maths::Lerp(own_, White, 0.35f));
        Box({0, 0.075f, 0.46f}, {1.1f, 0.070f, 0.055f}, {0.80f, 0.50f, 0.34f});
        for (int i = -20; i <= 20; ++i) {
            // The 20 keeps the remainder at 0, 1 or 2 for a negative i too. Multiples of 3 get 2,
            // for example 20 * 7 % 3 at i = 0, so the yellow flowers below are the highest, at
            // 0.225.
            const float aside = i * 0.054f, high = 0.185f + 0.020f * float((i + 20) * 7 % 3);
            Leaf({aside, 0.135f, 0.46f}, i * 83.0f, 0.105f, Green * (i % 2 ? 0.85f : 1.0f));
            Leaf({aside, 0.145f, 0.47f}, i * 47.0f + 20, 0.080f, Green * 0.75f);
            Append(Flower({{aside, high, 0.51f}, {0, 0.35f, 1}, {0, 1, 0}, {}}, i % 3 ? i % 2 ? own_ : Red : Yellow, 0.036f, Plain));
        }
    }
    // The wheel of a ship, before her
    void MakeWheel() {
        constexpr float radius = 0.25f;
        const Vector3 middle(0, 0.10f, 0.40f);
        const auto on = [&](float angle, float away) { return middle + Vector3(std::cos(angle), std::sin(angle), 0) * away; };
        std::vector<Vector3> ring;
        // 33 points for 32 steps: the last one is where the first is and closes the ring.
        for (int i = 0; i <= 32; ++i) ring.push_back(on(i * Maths::Pi / 16, radius));
        Append(Cord(ring, 0.022f, {}, Brown * 1.15f, Glossy, 64, 10));
        for (int i = 0; i < 8; ++i) {
            // The half step puts the spokes at 22.5 degrees, 67.5 and so on, so that none is
            // upright or level.
            const float angle = (i + 0.5f) * Maths::Pi / 4;
            // Starts inside the hub and ends beyond the ring, so that both joints are hidden. The
            // golden handle then covers its outer end.
            Append(Cord({on(angle, 0.03f), on(angle, radius + 0.05f)}, 0.012f, {}, Brown, Glossy));
            Append(Cord({on(angle, radius + 0.03f), on(angle, radius + 0.07f), on(angle, radius + 0.12f)}, 0.017f, {}, Gold, Glossy));
        }
        Disc(middle, {0.060f, 0.060f, 0.035f}, Gold, Glossy);
        Append(Star({middle + Vector3(0, 0, 0.036f), {0, 0, 1}, {0, 1, 0}, {}}, own_, 0.035f, Glossy));
    }
    void MakeBranch() {
        const Color bark{0.58f, 0.40f, 0.36f};
        // The third point is right under her, 0.065 below the seat with a radius of 0.065, so the
        // bark comes up to 0.
        Rope({{1.5f, -0.30f, -0.15f}, {0.7f, -0.11f, -0.03f}, {0, -0.065f, 0}, {-0.7f, -0.02f, 0.02f}, {-1.5f, 0.16f, 0.05f}},
            {0.12f, 0.085f, 0.065f, 0.05f, 0.03f}, bark, 1,
            Plain);
        for (int i = 0; i < 44; ++i) {
            // i * 7 % 5 goes through 0, 2, 4, 1, 3, so neighbouring leaves are at different
            // distances from the branch, between 0.02 and 0.12. Those with an odd i are above it,
            // the others below.
            const float x = -1.3f + i * 0.06f, high = 0.02f + 0.10f * float(i * 7 % 5) / 4;
            // Keeps the place where she sits free of leaves.
            if (std::abs(x) < 0.34f) continue;
            Leaf({x, -x * 0.09f - 0.03f + (i % 2 ? high : -high), 0.05f * float(i * 5 % 4)}, i * 137.0f, 0.13f, Green * (0.75f + 0.1f * float(i % 4)));
        }
    }
    // A harp that leans on her shoulder
    void MakeHarp() {
        const Vector3 neck[] = {{0.04f, 0.46f, 0.18f}, {-0.12f, 0.40f, 0.24f}, {-0.28f, 0.46f, 0.30f}, {-0.42f, 0.62f, 0.34f}};
        const Vector3 foot(-0.30f, -0.62f, 0.34f);
        const Path curve({std::begin(neck), std::end(neck)});
        Append(Cord({std::begin(neck), std::end(neck)}, 0.022f, {}, Gold, Glossy, 24, 10));
        Append(Cord({neck[3], Maths::Lerp(neck[3], foot, 0.5f) + Vector3(-0.05f, 0, 0), foot}, 0.024f, {}, Gold, Glossy, 16, 10));
        Append(Cord({neck[0], foot}, 0.036f, {}, Brown * 1.1f, Glossy, 12, 10));
        Round(neck[3], 0.040f, Gold, Glossy);
        for (int i = 1; i < 12; ++i) {
            const float share = i / 12.0f;
            // The strings go from the curve of the neck to the straight brown side between neck[0]
            // and foot. They end between 0.13 and 0.89 of its length, away from both corners.
            // Strings 4 and 8 have her colour.
            Append(Cord({curve(share), Maths::Lerp(neck[0], foot, share * 0.92f + 0.05f)}, 0.0022f, {}, i % 4 ? White : own_, Plain, 2, 4));
        }
    }
    // A table before her, with a game of chess
    void MakeTable() {
        const size_t first = Now();
        Turned({{-0.10f, 0.50f, White}, {0.235f, 0.47f, White}, {0.25f, 0.465f, White}, {0.252f, 0.001f, White}}, Plain, 36);
        for (int i = 0; i < 36; ++i) {
            const int row = i / 6, column = i % 6;
            // Steps of 0.07 are twice the size 0.035, so the squares touch. Their top is at 0.256
            // + 0.004 = 0.26, the height at which the pieces are put below.
            Box({(column - 2.5f) * 0.07f, 0.256f, (row - 2.5f) * 0.07f}, {0.035f, 0.004f, 0.035f}, (row + column) % 2 ? own_ * 0.7f : light_);
        }
        // Has to come before the pieces are added: their z already counts from her seat, and this
        // would shift them by another 0.56.
        Move(first, {}, {0, 0, 0.56f});
        for (const auto& [x, z, isOwn] : {std::tuple{-0.17f, 0.63f, false}, {-0.10f, 0.70f, false}, {0.10f, 0.49f, true}, {0.17f, 0.56f, true},
            {0.03f, 0.70f, false}, {0.17f, 0.70f, true}}) {
            const size_t piece = Now();
            const Color color = isOwn ? own_ : White;
            Turned({{0, 0.024f, color}, {0.010f, 0.024f, color}, {0.018f, 0.012f, color}, {0.052f, 0.009f, color}}, Glossy);
            Round({0, 0.064f, 0}, 0.015f, color, Glossy);
            Move(piece, {}, {x, 0.26f, z});
        }
    }
    // A motorcycle from which one sees the handlebar, the lamp and the front wheel
    void MakeBike() {
        const Color paint = Maths::Lerp(own_, Color(0.86f, 0.24f, 0.30f), 0.75f);
        Box({0, -0.04f, -0.06f}, {0.13f, 0.035f, 0.26f}, Rubber);
        Append(Ball({0, 0.02f, 0.40f}, {0.105f, 0.095f, 0.17f}, {}, paint, Glossy, 20));
        const size_t lamp = Now();
        Turned({{-0.10f, 0.03f, paint}, {-0.05f, 0.085f, paint}, {0, 0.100f, paint}, {0.002f, 0.108f, Steel}, {0.016f, 0.108f, Steel},
            {0.018f, 0.092f, Rubber}, {0.019f, 0.088f, {1, 0.97f, 0.78f}},
                   {0.024f, 0.05f, {1, 0.97f, 0.78f}}, {0.026f, 0.001f, White}},
            Glossy, 32);
        // The lamp was turned around the upright axis. A quarter turn lays this axis along z, so
        // that the last rings, the pale ones, face ahead.
        Move(lamp, Maths::AngleAxis(90, {1, 0, 0}), {0, 0.06f, 0.66f});
        for (const float side : {-1.0f, 1.0f}) {
            // The fork's upper ends are close to the two middle points of SteerWith's bar, at
            // 0.07, 0.15, 0.55, and its lower ends are beside the middle of the wheel. Move them
            // together.
            Append(Cord({{side * 0.075f, 0.16f, 0.55f}, {side * 0.075f, -0.42f, 0.80f}}, 0.018f, {}, Steel, Glossy));
            Disc({side * 0.17f, 0.06f, 0.62f}, {0.030f, 0.030f, 0.034f}, {1, 0.66f, 0.24f}, Glossy);
        }
        for (int i = 0; i <= 12; ++i) {  // the fender
            // Goes from -10 to 122 degrees, where 0 is straight ahead and 90 is on top. The
            // distance of 0.35 is more than the tyre's 0.27 + 0.050.
            const float angle = (i * 11 - 10) * Maths::ToRadians;
            Box({0, -0.42f + 0.35f * std::sin(angle), 0.80f + 0.35f * std::cos(angle)}, {0.075f, 0.030f, 0.030f}, paint, Glossy);
        }
        Hoop({0, -0.42f, 0.80f}, 0.27f, 0.050f, Rubber);
    }
    // Dustbins, which are good drums
    void MakeBins() {
        constexpr Color steel{0.74f, 0.78f, 0.88f};
        for (const auto& [x, z, high, color] : {std::tuple{0.33f, 0.34f, 0.06f, steel}, {-0.06f, 0.46f, -0.02f, Yellow}, {-0.42f, 0.32f, 0.10f, Red}}) {
            const size_t first = Now();
            // Every second ring is 0.007 wider and also lighter, which makes ribs. The bin widens
            // upward from 0.150 to 0.2025, which still fits under the lid's 0.215.
            std::vector<Ring> rings;
            for (int i = 0; i < 14; ++i)
                rings.push_back({-0.70f + i * 0.05f, 0.150f + i * 0.0035f + (i % 2 ? 0.007f : 0.0f), color * (i % 2 ? 0.95f : 0.78f)});
            Turned(rings, Plain, 28);
            Turned({{-0.045f, 0.215f, color * 0.8f}, {-0.020f, 0.218f, White}, {-0.012f, 0.218f, White}, {-0.011f, 0.200f, color * 0.85f}}, Plain, 28);
            for (const float radius : {0.200f, 0.140f, 0.075f})
                Turned({{-0.0115f, radius, color * 0.82f}, {0.000f, radius - 0.006f, color}, {0.0005f, 0.001f, color}}, Plain, 28);
            Append(Cord({{-0.06f, 0, 0}, {-0.05f, 0.035f, 0}, {0.05f, 0.035f, 0}, {0.06f, 0, 0}}, 0.010f, {}, steel * 0.8f, Glossy, 16));
            // The lid was built at a height of about 0, so `high` is where one would strike it.
            Move(first, {}, {x, high, z});
        }
    }
    // A stage's floor, to lie on
    void MakeBoards() {
        // A board is 0.194 wide at steps of 0.20, which leaves gaps of 0.006. The 40 keeps the
        // remainder from being negative at i = -8.
        for (int i = -8; i <= 8; ++i)
            Box({i * 0.20f, -0.11f, 0.3f}, {0.097f, 0.02f, 2.2f}, Color(0.80f, 0.54f, 0.40f) * (0.88f + 0.05f * float((i * 5 + 40) % 4)));
    }
    // The window of a cabin, out of which she leans
    void MakeCabin() {
        Box({0, -0.22f, 0.30f}, {0.62f, 0.42f, 0.03f}, own_);
        Box({0, 0.215f, 0.30f}, {0.66f, 0.022f, 0.06f}, Gold, Glossy);
        Box({0, -0.10f, 0.335f}, {0.64f, 0.030f, 0.01f}, White);
        for (const float side : {-1.0f, 1.0f}) Box({side * 0.60f, 0.66f, 0.28f}, {0.035f, 0.46f, 0.035f}, light_);
        for (int i = -4; i <= 4; ++i) {
            // 0.152 wide at steps of 0.15, so neighbours just overlap. A negative odd i has the
            // remainder -1, which counts as true as well.
            Disc({i * 0.15f, 1.02f, 0.34f}, {0.076f, 0.09f, 0.02f}, i % 2 ? White : own_, Plain);
            Round({i * 0.14f, 0.05f, 0.345f}, 0.020f, {1, 0.95f, 0.70f}, Glossy);
        }
        Box({0, 1.10f, 0.20f}, {0.68f, 0.07f, 0.20f}, own_ * 0.85f);
    }
    // An open book, large enough to lie on it
    void MakePages() {
        // The inner function copies `side`, as it is used after the call that received it has
        // ended. The sine is 0 at the spine and at the outer edge, and highest where across is
        // about 0.31, so the page bulges close to the spine.
        const auto page = [](float side) {
            return [side](float across, float along) { return Vector3(side * across * 0.95f,
                -0.09f + 0.10f * std::sin(Maths::Pi * std::pow(across, 0.6f)), along * 1.5f - 0.45f); };
        };
        for (const float side : {-1.0f, 1.0f}) {
            Sheet(10, 4, page(side), [](int, int) { return Color(1, 0.97f, 0.90f); });
            for (int line = 0; line < 15; ++line)  // on the page that she doesn't lie on
                Sheet(8, 1, [&, line](float across, float thick) {
                    return page(side)(0.14f + across * (line % 4 == 3 ? 0.4f : 0.72f), 0.06f + line * 0.06f + thick * 0.012f) + Vector3(0, 0.004f, 0);
                }, [&](int, int) { return Maths::Lerp(own_, Color(0.5f, 0.42f, 0.5f), 0.6f); });
        }
        // Reaches 0.05 beyond the pages on all four sides.
        Box({0, -0.125f, 0.30f}, {1.0f, 0.012f, 0.80f}, own_);
    }

    // MakeSwing puts the ropes this far from the middle, and HangFrom measures its shift from
    // here, so both have to use the same value.
    static constexpr float SwingHalf = 0.272f;
    static constexpr Color Steel{0.84f, 0.87f, 0.94f}, Rubber{0.22f, 0.18f, 0.28f};
    static const std::map<std::string_view, void (SeatMaker::*)()> All;
};

// The constructor finds its method here, so a new seat needs an entry besides the method. The keys
// are views of literals, which live as long as the program.
const std::map<std::string_view, void (SeatMaker::*)()> SeatMaker::All{{"swing", &SeatMaker::MakeSwing},
    {"moon", &SeatMaker::MakeMoon}, {"trunk", &SeatMaker::MakeTrunk}, {"blanket", &SeatMaker::MakeBlanket}, {"basin", &SeatMaker::MakeBasin},
    {"ridge", &SeatMaker::MakeRidge}, {"sill", &SeatMaker::MakeSill}, {"wheel", &SeatMaker::MakeWheel},
    {"branch", &SeatMaker::MakeBranch}, {"harp", &SeatMaker::MakeHarp}, {"table", &SeatMaker::MakeTable}, {"bike", &SeatMaker::MakeBike},
    {"bins", &SeatMaker::MakeBins}, {"boards", &SeatMaker::MakeBoards}, {"cabin", &SeatMaker::MakeCabin}, {"pages", &SeatMaker::MakePages}};

}  // namespace

void SetOn(Model& body, std::string_view name, const PoseValues& pose, const Color& own) {
    if (name.empty() || name == "none") return;
    // The hip dials count in hundredths: a HipY of 5 raises the seat by 0.05.
    const Vector3 hips = body.skeleton.bones[Bones::Base].at + Vector3(pose[Dials::HipX], pose[Dials::HipY], pose[Dials::HipZ]) * 0.01f;
    const Vector3 at = hips - Vector3(0, 0.09f, 0);
    SeatMaker seat(name, own);
    // Only these two have parts that end in her hands, so the bones of the pose are worked out for
    // them alone.
    if (name == "swing" || name == "bike") {
        const std::vector<Matrix> worlds = body.skeleton.ToWorld(MakePose(body.skeleton, pose));
        // Subtracting `at` gives the hand in the maker's coordinates, whose zero is the seat. The
        // fitting therefore has to happen before seat.At.
        const auto within = [&](int hand) { return Maths::Point(worlds[hand], {0.075f, 0.030f, 0}) - at; };
        const std::array hands{within(Bones::TeL), within(Bones::TeR)};
        if (name == "swing") seat.HangFrom(hands);
        else seat.SteerWith(hands);
    }
    PropForms::AddTo(body, seat.At(at));
}

}  // namespace tools::figures
