/*
 * Compares the search in Obstacles with a plain walk over all triangles. For sets of several sizes
 * it sends out random rays; First must give the same distance, and Any the same yes or no, as the
 * smallest WayTo. The seed is fixed, so a failure comes back on the next run.
 */
#include "tools/shapes/Obstacles.h"

#include <gtest/gtest.h>

#include <random>

using namespace tools;

namespace {

using shapes::Triangle;

// The distance along a ray to one triangle, or infinity if the ray misses it, by the textbook formula.
float WayTo(const Triangle& t, Vector3 from, Vector3 along) {
    const Vector3 normal = Maths::Cross(t.ab, t.ac);
    const float way = Maths::Dot(normal, t.a - from) / Maths::Dot(normal, along);
    const Vector3 at = from + along * way - t.a;
    const float size = Maths::Dot(normal, normal), u = Maths::Dot(Maths::Cross(at, t.ac), normal) / size,
                v = Maths::Dot(Maths::Cross(t.ab, at), normal) / size;
    // A ray parallel to the triangle can bring NaN here, which fails the comparisons and so counts
    // as a miss.
    return u >= 0 && v >= 0 && u + v <= 1 && way > 0 ? way : INFINITY;
}

TEST(Obstacles, FindWhatStandsInTheWay) {
    std::mt19937 chance(7);
    std::uniform_real_distribution<float> spread(-1, 1);
    const auto random = [&] { return Vector3(spread(chance), spread(chance), spread(chance)); };
    for (const int count : {0, 1, 8, 9, 700}) {
        std::vector<Triangle> triangles;
        for (int i = 0; i < count; ++i) triangles.push_back({random() * 5, random(), random()});
        // 700 / 20 gives 35 equal triangles, which no split by position can part; the smaller
        // counts give none.
        for (int i = 0; i < count / 20; ++i) triangles.push_back({{1, 1, 1}, {0.1f, 0, 0}, {0, 0.1f, 0}});  // all in one place
        const shapes::Obstacles obstacles(triangles);
        int met = 0;
        for (int i = 0; i < 2000; ++i) {
            // Every tenth ray goes straight up, with two components of exactly zero.
            const Vector3 from = random() * 5, along = i % 10 ? Maths::Normalize(random()) : Vector3(0, 1, 0);
            constexpr float Longest = 4;
            float nearest = Longest;
            for (const Triangle& triangle : triangles) nearest = std::min(nearest, WayTo(triangle, from, along));
            const auto hit = obstacles.First(from, along, Longest);
            ASSERT_NEAR(hit.distance, nearest, 0.001f) << count;
            ASSERT_EQ(hit.triangle >= 0, nearest < Longest);
            ASSERT_EQ(obstacles.Any(from, along, Longest), nearest < Longest);
            if (hit.triangle < 0) continue;
            // Equal triangles tie, so the one found is judged by its distance, not its index.
            ASSERT_NEAR(WayTo(triangles[size_t(hit.triangle)], from, along), nearest, 0.001f);
            ++met;
        }
        if (count == 700) EXPECT_GT(met, 200);
    }
}

}  // namespace
