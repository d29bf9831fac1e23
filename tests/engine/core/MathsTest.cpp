/*
 * Pins down the conventions and edge cases of the engine's maths: axes and order of rotations,
 * blending, vectors, angles, smoothing, colours, matrices and random numbers. Exact cases stand in
 * tables with their expected results, and properties that hold for any input are tried on many
 * random ones. Those tests seed Random first, so a failure can be repeated. Rotations are compared
 * by the angle between them, since different numbers can describe the same rotation.
 */
#include "engine/core/Maths.h"

#include "engine/core/Random.h"

using namespace Maths;

namespace {
// A NaN in either vector fails as well, because a comparison with NaN is false.
void ExpectNear(Vector3 a, Vector3 b, float tolerance = 1e-4f) {
    EXPECT_TRUE(Distance(a, b) <= tolerance) << a.x << ", " << a.y << ", " << a.z << " is not " << b.x << ", " << b.y << ", " << b.z;
}

// Elements in braces are evaluated from left to right, so one seed gives the same rotation with
// any compiler. Plain function arguments would not promise that.
Quaternion AnyRotation() { return Normalize(Quaternion{Random::Float(-1, 1), Random::Float(-1, 1), Random::Float(-1, 1), Random::Float(-1, 1)}); }
Vector3 AnyVector(float size) { return {Random::Float(-size, size), Random::Float(-size, size), Random::Float(-size, size)}; }
}  // namespace

TEST(Maths, AnglesTurnTheAxesAsAgreed) {
    const Vector3 ahead{0, 0, 1}, right{1, 0, 0}, up{0, 1, 0};
    ExpectNear(Euler(0, 90, 0) * ahead, right);
    ExpectNear(Euler(90, 0, 0) * ahead, -up);  // a positive pitch looks down
    ExpectNear(Euler(0, 0, 90) * right, up);
    // The roll about `ahead` is applied first, then the pitch about `right`, and the yaw about
    // `up` last.
    ExpectNear(Euler(20, 30, 40) * Vector3(1, 2, 3), AngleAxis(30, up) * (AngleAxis(20, right) * (AngleAxis(40, ahead) * Vector3(1, 2, 3))));
    // In a product, the left rotation is applied last.
    ExpectNear((AngleAxis(90, up) * AngleAxis(90, right)) * ahead, AngleAxis(90, up) * (AngleAxis(90, right) * ahead));
}

TEST(Maths, AnglesReadBack) {
    // Pitch is read back between -90 and 90 degrees, so {100, 0, 0} returns as {80, 180, 180}.
    // Straight up or down, yaw and roll turn about the same axis and the roll is read as 0: {-90,
    // 30, 10} gives a yaw of 30 + 10 = 40. For -1e-6, adding 360 would round to 360 itself, which
    // lies outside the range.
    const struct {
        Vector3 written, read;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 0}},        {{10, 20, 30}, {10, 20, 30}},  {{-10, -20, -30}, {350, 340, 330}},
        {{0, 180, 0}, {0, 180, 0}},    {{100, 0, 0}, {80, 180, 180}}, {{90, 30, 0}, {90, 30, 0}},
        {{-90, 30, 10}, {270, 40, 0}}, {{0, -1e-6f, 0}, {0, 0, 0}},   {{0, 0, 270}, {0, 0, 270}},
    };
    for (const auto& c : cases) {
        const Vector3 read = EulerAngles(Euler(c.written));
        for (float angle : {read.x, read.y, read.z}) EXPECT_TRUE(angle >= 0 && angle < 360) << angle;
        // DeltaAngle() lets 359.999 count as close to 0.
        EXPECT_NEAR(DeltaAngle(read.x, c.read.x), 0, 0.01f);
        EXPECT_NEAR(DeltaAngle(read.y, c.read.y), 0, 0.01f);
        EXPECT_NEAR(DeltaAngle(read.z, c.read.z), 0, 0.01f);
    }
    Random::Seed(1);
    for (int i = 0; i < 1000; ++i) {
        const Quaternion rotation = AnyRotation();
        EXPECT_LT(Angle(Euler(EulerAngles(rotation)), rotation), 0.05f);
    }
}

TEST(Maths, ArcTurnsAnyDirectionToAnyOther) {
    Random::Seed(2);
    // For opposite directions the cross product is zero and gives no axis, so any perpendicular
    // one has to serve. The fourth pair comes close to that case.
    std::vector<std::pair<Vector3, Vector3>> pairs{
        {{0, 0, 1}, {0, 0, -1}}, {{1, 0, 0}, {-1, 0, 0}}, {{0, 1, 0}, {0, -1e-7f, 0}}, {{0, 0, 1}, {1e-4f, 0, -1}}, {{3, 4, 5}, {3, 4, 5}},
    };
    for (int i = 0; i < 1000; ++i) pairs.push_back({AnyVector(1e-6f), AnyVector(1e6f)});
    for (const auto& [from, to] : pairs) {
        const Quaternion arc = Arc(from, to);
        // Divides by the length because Normalize() would turn vectors as short as these, below
        // 1e-5, into zero.
        EXPECT_LT(Angle(arc * (from / Length(from)), to / Length(to)), 0.05f);
        EXPECT_NEAR(Angle(arc, Quaternion()), Angle(from / Length(from), to), 0.05f);  // it is the shortest rotation
    }
    EXPECT_EQ(Arc({}, {0, 1, 0}), Quaternion());
}

TEST(Maths, BlendsOfRotationsGoTheShortWayAndStopAtTheEnds) {
    // `negated` is the same rotation as b with all signs reversed. A blend that ignored this would
    // take the long way round.
    const Quaternion a = Euler(0, 10, 0), b = Euler(0, 70, 0), negated{-b.x, -b.y, -b.z, -b.w};
    for (const Quaternion& end : {b, negated}) {
        // A quarter of the way from 10 to 70 degrees is 10 + 0.25 * 60 = 25. Below, the amounts
        // 1.5 and -1 stop at b and a.
        EXPECT_LT(Angle(Slerp(a, end, 0.25f), Euler(0, 25, 0)), 0.01f);
        EXPECT_LT(Angle(Lerp(a, end, 0.5f), Euler(0, 40, 0)), 0.01f);
        EXPECT_LT(Angle(Slerp(a, end, 1.5f), b), 0.01f);
        EXPECT_LT(Angle(Lerp(a, end, -1), a), 0.01f);
    }
    // For rotations half a degree apart, the sine by which a slerp divides is almost 0, so
    // precision is easily lost here.
    EXPECT_LT(Angle(Slerp(a, Euler(0, 10.5f, 0), 0.5f), Euler(0, 10.25f, 0)), 0.001f);
}

TEST(Maths, LookRotation) {
    Random::Seed(3);
    for (int i = 0; i < 1000; ++i) {
        const Vector3 ahead = AnyVector(5), up = AnyVector(1);
        const Quaternion rotation = LookRotation(ahead, up);
        EXPECT_LT(Angle(rotation * Vector3(0, 0, 1), ahead), 0.1f);
        // `ahead` is met exactly and `up` only as far as possible: the right axis is perpendicular
        // to it, and the upper side must not be turned away from it.
        EXPECT_NEAR(Dot(rotation * Vector3(1, 0, 0), Normalize(up)), 0, 1e-3f);
        EXPECT_GE(Dot(rotation * Vector3(0, 1, 0), up), -1e-3f);
    }
    ExpectNear(LookRotation({0, 2, 0}) * Vector3(0, 0, 1), {0, 1, 0});  // `ahead` and `up` are parallel
    EXPECT_EQ(LookRotation({}), Quaternion());
}

TEST(Maths, Vectors) {
    // A length of 1e-5 still counts as zero, while 2e-5 is normalised.
    EXPECT_EQ(Normalize(Vector3(0, 1e-5f, 0)), Vector3());
    EXPECT_EQ(Normalize(Vector2(0, -2e-5f)), Vector2(0, -1));
    EXPECT_EQ(Angle(Vector3(), Vector3(0, 1, 0)), 0);
    EXPECT_NEAR(Angle(Vector3(2, 0, 0), Vector3(0, 0, 9)), 90, 1e-4f);
    ExpectNear(TurnToward({0, 0, 2}, {1, 0, 0}, 30), Euler(0, 30, 0) * Vector3(0, 0, 2));
    // 300 degrees is more than the 90 between them, so the turn stops at the target's direction.
    // The length of 2 is kept.
    ExpectNear(TurnToward({0, 0, 2}, {1, 0, 0}, 300), {2, 0, 0});
    // Toward the opposite direction any axis will do, so just the angle is checked.
    EXPECT_NEAR(Angle(TurnToward({0, 0, 2}, {0, 0, -1}, 30), {0, 0, 2}), 30, 0.01f);
    Random::Seed(4);
    for (int i = 0; i < 1000; ++i) EXPECT_LE(Length(Random::InCircle()), 1.000001f);
}

TEST(Maths, Numbers) {
    EXPECT_EQ(Lerp(2.0f, 4.0f, 7), 4);
    EXPECT_EQ(InverseLerp(2, 4, 2.5f), 0.25f);
    // An empty range gives 0 instead of a division by zero.
    EXPECT_EQ(InverseLerp(2, 2, 5), 0);
    const struct {
        // Results lie from 0 up to but not including the length: 6 wraps to 0, and -1 to 5.
        float value, length, wrapped;
    } wraps[] = {{7, 6, 1}, {-1, 6, 5}, {6, 6, 0}, {-12, 6, 0}, {0.5f, 0.9999f, 0.5f}};
    for (const auto& c : wraps) EXPECT_FLOAT_EQ(Wrap(c.value, c.length), c.wrapped) << c.value;
    const struct {
        float from, to, way;
    } ways[] = {{350, 10, 20}, {10, 350, -20}, {0, 180, 180}, {0, 540, 180}, {-90, 100, -170}, {720, 0, 0}};
    for (const auto& c : ways) EXPECT_FLOAT_EQ(DeltaAngle(c.from, c.to), c.way) << c.from << " to " << c.to;
    EXPECT_FLOAT_EQ(LerpAngle(350, 10, 0.25f), 355);
    const struct {
        float value, rounded;
    } halves[] = {{0.5f, 0}, {1.5f, 2}, {2.5f, 2}, {-0.5f, 0}, {-1.5f, -2}, {2.51f, 3}};
    for (const auto& c : halves) EXPECT_EQ(Round(c.value), c.rounded) << c.value;
}

TEST(Maths, DampedSmoothingArrivesWithoutOvershootAtAnyFrameRate) {
    float reached[2];
    for (int run = 0; run < 2; ++run) {
        const int frames = run ? 30 : 120;
        float value = 0, speed = 0;
        // One second in 120 or 30 frames. `speed` is passed by reference and carries the motion
        // from call to call, so each run needs its own.
        for (int i = 0; i < frames; ++i) value = SmoothDamp(value, 10, speed, 0.5f, 1.0f / frames);
        reached[run] = value;
        for (int i = 0; i < 10 * frames; ++i) {
            value = SmoothDamp(value, 10, speed, 0.5f, 1.0f / frames);
            EXPECT_LE(value, 10);
        }
        EXPECT_NEAR(value, 10, 1e-3f);
        // A frame of no duration must return the value unchanged, without dividing by the time.
        EXPECT_EQ(SmoothDamp(3, 10, speed, 0.5f, 0), 3);
    }
    EXPECT_GT(reached[0], 8);
    EXPECT_NEAR(reached[0], reached[1], 1e-3f);
}

TEST(Maths, Colours) {
    const struct {
        float hue;
        Color colour;
    } hues[] = {
        {0, {1, 0, 0}}, {1 / 6.0f, {1, 1, 0}}, {1 / 3.0f, {0, 1, 0}}, {0.5f, {0, 1, 1}}, {2 / 3.0f, {0, 0, 1}}, {5 / 6.0f, {1, 0, 1}}, {1, {1, 0, 0}},
    };
    for (const auto& c : hues) {
        const Color colour = HueToRgb(c.hue, 1, 1);
        ExpectNear({colour.r, colour.g, colour.b}, {c.colour.r, c.colour.g, c.colour.b}, 1e-5f);
    }
    // Without saturation the hue has no effect, and the brightness alone gives the grey.
    EXPECT_EQ(HueToRgb(0.3f, 0, 0.5f), Color(0.5f, 0.5f, 0.5f));
    // Channels are clamped to 0 and 1 first; 0.5 * 255 = 127.5 then rounds to 128.
    EXPECT_EQ(ToColor32({2, -1, 0.5f, 1}), (Color32{255, 0, 128, 255}));
    EXPECT_EQ(Lerp(Color(0, 0, 0, 0), Color(4, 2, -2, 1), 0.5f), Color(2, 1, -1, 0.5f));  // values below 0 and above 1 are kept
}

TEST(Maths, Matrices) {
    Random::Seed(5);
    for (int i = 0; i < 200; ++i) {
        // The negative y scale includes mirrored transforms. Factors stay at least 0.1 away from
        // 0, so the matrix can be inverted, but undoing them magnifies rounding errors; hence the
        // wider tolerance for the inverse below.
        const Vector3 position = AnyVector(10), scale{Random::Float(0.1f, 3), Random::Float(-3, -0.1f), Random::Float(0.1f, 3)};
        const Quaternion rotation = AnyRotation();
        const Matrix matrix = Transform(position, rotation, scale);
        const Vector3 point = AnyVector(10);
        ExpectNear(Point(matrix, point), position + rotation * (scale * point));
        ExpectNear(Direction(matrix, point), rotation * (scale * point));
        ExpectNear(Point(Inverse(matrix), Point(matrix, point)), point, 2e-3f);
        ExpectNear(Point(Translation(position) * Rotation(rotation) * Scaling(scale), point), Point(matrix, point));
    }
    const Matrix camera = Perspective(60, 2, 0.5f, 100);
    ExpectNear(Project(Inverse(camera), Project(camera, {1, 2, 3})), {1, 2, 3}, 1e-3f);
    // A matrix that flattens y has no inverse; the result holds 0 rather than infinity.
    EXPECT_EQ(Inverse(Scaling({1, 0, 1})).At(0, 0), 0);
}

TEST(Maths, ProjectionsPutTheirVolumeIntoTheClipCube) {
    // The 60 degrees span the full height, so half the height at distance z is tan(30) * z. The
    // width is twice that, from the aspect of 2. The near plane maps to -1 and the far plane to 1.
    const float slope = std::tan(30 * ToRadians);
    const Matrix perspective = Perspective(60, 2, 0.5f, 100);
    ExpectNear(Project(perspective, {2 * slope * 0.5f, slope * 0.5f, 0.5f}), {1, 1, -1});
    ExpectNear(Project(perspective, {-2 * slope * 100, -slope * 100, 100}), {-1, -1, 1});
    const Matrix flat = Orthographic(0, 1280, 0, 720, -1, 3);
    ExpectNear(Project(flat, {0, 0, -1}), {-1, -1, -1});
    ExpectNear(Project(flat, {1280, 720, 3}), {1, 1, 1});
}

TEST(Random, KeepsItsBoundsAndRepeatsFromASeed) {
    Random::Seed(7);
    // Both start outside the possible range, so the first number replaces them.
    int least = 9, most = 0;
    std::vector<int> first;
    for (int i = 0; i < 1000; ++i) {
        first.push_back(Random::Int(2, 5));
        least = std::min(least, first.back());
        most = std::max(most, first.back());
    }
    EXPECT_EQ(least, 2);
    // The upper bound of Int() is excluded: Int(2, 5) gives 2, 3 or 4. An empty range such as
    // Int(3, 3) returns its lower bound.
    EXPECT_EQ(most, 4);
    EXPECT_EQ(Random::Int(3, 3), 3);
    for (int i = 0; i < 1000; ++i) {
        const float value = Random::Float(-2, 3);
        EXPECT_TRUE(value >= -2 && value <= 3);
    }
    Random::Seed(7);
    for (int value : first) EXPECT_EQ(Random::Int(2, 5), value);

    std::array<uint8_t, 32> a{}, b{};
    Random::StrongBytes(a);
    Random::Seed(7);
    Random::StrongBytes(b);
    EXPECT_NE(a, b);
}
