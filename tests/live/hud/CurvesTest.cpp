/*
 * Checks that curves of several kinds start and end at the right points, and that walking along
 * them by a distance gives the matching point and parameter. Known middle points tell whether the
 * inner points or speeds are weighted properly.
 */
#include "live/hud/Curves.h"

#include "engine/core/Maths.h"

using namespace Ovra::Live;

TEST(Curves, LeadFromTheirBeginToTheirEnd) {
    const Vector3 a{1, 2, 3}, b{5, -2, 0}, c{0, 7, 1}, d{4, 4, 4};
    const struct {
        const char* name;
        const IComplement& curve;
        Vector3 middle;
    } cases[] = {
        {"line", LinearComplement::Create(a, b), (a + b) / 2},
        {"quadratic", QuadraticBezier::Create(a, b, c), (a + c * 2 + b) / 4},
        {"cubic", CubicBezier::Create(a, b, c, d), (a + c * 3 + d * 3 + b) / 8},
        {"by speeds", CubicBezier::CreateFromFergusonCoons(a, b, c, d), (a + b) / 2 + (c - d) / 8},
        {"through points", CubicBezier::CreateFromCatmullRom(a, c, d, b), (a + b) / 2 + ((d - a) - (b - c)) / 16},
    };
    for (const auto& one : cases) {
        EXPECT_LT(Maths::Distance(one.curve.Calc(0), a), 1e-5f) << one.name;
        EXPECT_LT(Maths::Distance(one.curve.Calc(1), b), 1e-5f) << one.name;
        EXPECT_LT(Maths::Distance(one.curve.Calc(0.5f), one.middle), 1e-5f) << one.name;
    }
}

TEST(Curves, AreWalkedAlong) {
    float next = 0;
    EXPECT_EQ(LinearComplement::Create({}, {10, 0, 0}).Advance(0, 5, next), Vector3(5, 0, 0));
    EXPECT_EQ(next, 0.5f);

    const CubicBezier bow = CubicBezier::Create({}, {10, 0, 0}, {0, 10, 0}, {10, 10, 0});
    float walked = 0;
    // The loop's first part calls Advance to fill next before copying it into end. Short chords up
    // to there then add up to the length really covered.
    for (float t = 0, end = (bow.Advance(0, 12, next), next); t < end; t += 0.001f) walked += Maths::Distance(bow.Calc(t), bow.Calc(t + 0.001f));
    EXPECT_NEAR(walked, 13, 1.5f);  // Advance goes at least the 12 asked for, but may go up to one step too far
    EXPECT_EQ(bow.Advance(0.3f, 0, next), bow.Calc(0.3f));
    EXPECT_EQ(next, 0.3f);

    const Vector3 point{1, 1, 1};  // curves whose points are all the same have no length, so Advance returns this point
    EXPECT_EQ(CubicBezier::Create(point, point, point, point).Advance(0, 5, next), point);
    EXPECT_EQ(LinearComplement::Create(point, point).Advance(0, 5, next), point);
}
