#include "tools/figures/painting/Touch.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "tools/figures/poses/Arms.h"

namespace tools::figures {

HandShape::HandShape(const PosedFigure& figure, int side) {
    const auto at = [&](int left) { return figure.PositionOf(Bones::Side(left, side)); };
    shoulder = at(Bones::UpperArmL);
    elbow = at(Bones::ForearmL);
    wrist = at(Bones::HandL);
    const auto joint = [&](int number) { return at(Bones::FingersL + number); };
    const Vector3 knuckles = joint(Bones::Middle), across = joint(Bones::Index) - joint(Bones::Little);
    fingers = UnitVector(knuckles - wrist);
    thumb = UnitVector(across - fingers * Maths::Dot(across, fingers));
    palm = UnitVector(Bones::PalmOf(side, thumb, fingers));
    middle = Maths::Lerp(wrist, knuckles, 0.6f);
    for (const int finger : {Bones::Thumb, Bones::Index, Bones::Middle, Bones::Ring, Bones::Little}) {
        const Vector3 a = joint(finger), b = joint(finger + 1), c = joint(finger + 2);
        AddBalls(a, b, FingerRadii[0]);
        AddBalls(b, c, FingerRadii[1]);
        AddBalls(c, c + UnitVector(c - b) * FingerTip, FingerRadii[2]);
        if (finger != Bones::Thumb) AddBalls(Maths::Lerp(wrist, a, 0.3f), a, 0.0095f);
    }
}

void HandShape::AddBalls(Vector3 from, Vector3 to, float radius) {
    constexpr int count = 3;
    for (int i = 0; i < count; ++i) balls.push_back({Maths::Lerp(from, to, (i + 0.5f) / count), radius});
}

namespace {

constexpr float HandReach = 0.17f;  // a hand and what it can touch are no farther from the middle of its palm

Vector3 NearestOn(const Patch& patch, Vector3 at) {
    const auto& [a, b, c] = patch.corners;
    const Vector3 ab = b - a, ac = c - a, fromA = at - a, fromB = at - b, fromC = at - c;
    const float abA = Maths::Dot(ab, fromA), acA = Maths::Dot(ac, fromA), abB = Maths::Dot(ab, fromB), acB = Maths::Dot(ac, fromB),
                abC = Maths::Dot(ab, fromC), acC = Maths::Dot(ac, fromC);
    if (abA <= 0 && acA <= 0) return a;
    if (abB >= 0 && acB <= abB) return b;
    if (acC >= 0 && abC <= acC) return c;
    // The shares of the corners a, b and c, times the same number. One below 0 means that the place lies beyond the opposite edge.
    const float shareA = abB * acC - abC * acB, shareB = abC * acA - abA * acC, shareC = abA * acB - abB * acA;
    if (shareC <= 0 && abA >= 0 && abB <= 0) return a + ab * (abA / (abA - abB));
    if (shareB <= 0 && acA >= 0 && acC <= 0) return a + ac * (acA / (acA - acC));
    if (shareA <= 0 && acB >= abB && abC >= acC) return b + (c - b) * ((acB - abB) / ((acB - abB) + (abC - acC)));
    const float whole = shareA + shareB + shareC;
    return whole > 0 ? a + ab * (shareB / whole) + ac * (shareC / whole) : a;
}

// Whether the line between two places crosses a triangle.
bool Crosses(const Patch& patch, Vector3 from, Vector3 to) {
    const auto& [a, b, c] = patch.corners;
    const Vector3 way = to - from, ab = b - a, ac = c - a, p = Maths::Cross(way, ac);
    const float det = Maths::Dot(ab, p);
    if (std::abs(det) < 1e-12f) return false;
    const Vector3 t = from - a;
    const float u = Maths::Dot(t, p) / det;
    if (u < 0 || u > 1) return false;  // true for most, so this saves time
    const Vector3 q = Maths::Cross(t, ab);
    const float v = Maths::Dot(way, q) / det, along = Maths::Dot(ac, q) / det;
    return v >= 0 && u + v <= 1 && along > 0.002f && along < 1;
}

}  // namespace

Contact NearestTo(const Patches& patches, Vector3 at) {
    Contact nearest;
    float least = 1;
    for (const Patch* patch : patches) {
        const Vector3 on = NearestOn(*patch, at), offset = at - on;
        const float distance = Maths::Length(offset), signedOne = Maths::Dot(offset, patch->normal) < 0 ? -distance : distance;
        // At an edge, several triangles are equally near: the one that the place lies above or below most tells its side.
        const float slant = distance > 1e-5f ? std::abs(Maths::Dot(offset, patch->normal)) / distance : 1;
        if (const float judged = distance + (1 - slant) * 1e-4f; judged < least) least = judged, nearest = {signedOne, patch, on};
    }
    return nearest;
}

Patches Near(Vector3 at, float reach, const Patches& patches) {
    Patches near;
    std::ranges::copy_if(patches, std::back_inserter(near), [=](const Patch* patch) { return Maths::Distance(NearestOn(*patch, at), at) < reach; });
    return near;
}

Patches Around(const HandShape& hand, const Patches& patches) { return Near(hand.middle, HandReach, patches); }

bool IsBetween(const Patches& patches, Vector3 from, Vector3 to) {
    return std::ranges::any_of(patches, [&](const Patch* patch) { return Crosses(*patch, from, to); });
}

// Lines from a place to its six sides. They slant a little, so that they rarely run along an edge between triangles.
constexpr Vector3 ToSides[] = {{1, 0.1f, 0.05f}, {-1, 0.06f, 0.1f}, {0.07f, 1, 0.1f}, {0.1f, -1, 0.04f}, {0.05f, 0.1f, 1}, {0.1f, 0.03f, -1}};

Enclosure::Enclosure(const HandShape& hand, const Patches& patches) {
    for (size_t i = 0; i < crossed_.size(); ++i)
        std::ranges::copy_if(patches, std::back_inserter(crossed_[i]), [&](const Patch* patch) {
            return std::ranges::all_of(std::array{&Vector3::x, &Vector3::y, &Vector3::z}, [&](float Vector3::* axis) {
                const auto [least, most] = std::minmax({patch->corners[0].*axis, patch->corners[1].*axis, patch->corners[2].*axis});
                const float from = hand.middle.*axis, to = from + ToSides[i].*axis;
                return most > std::min(from, to) - HandReach && least < std::max(from, to) + HandReach;
            });
        });
}

bool Enclosure::IsAround(Vector3 at, int missing) const {
    for (size_t i = 0; i < crossed_.size(); ++i) {
        int outward = 0;
        for (const Patch* patch : crossed_[i])
            if (Crosses(*patch, at, at + ToSides[i])) outward += Maths::Dot(patch->normal, ToSides[i]) > 0 ? 1 : -1;
        if (outward <= 0 && missing-- == 0) return false;
    }
    return true;
}

namespace {

// A part of a hand, and what is nearest to it.
struct Touch {
    HandBall ball;
    Contact contact;

    Vector3 Way() const { return contact.at - ball.at; }
    float Gap() const { return contact.distance - ball.radius; }
};

std::vector<Touch> TouchesOf(const HandShape& hand, const Patches& others) {
    const Patches around = Around(hand, others);
    std::vector<Touch> touches;
    for (const HandBall& ball : hand.balls)
        if (const Contact contact = NearestTo(around, ball.at); contact.patch) touches.push_back({ball, contact});
    return touches;
}

constexpr float Touching = 0.003f;  // how far from what it lies on a hand may be, or how deep in soft cloth
constexpr float Farthest = 0.055f;  // what is farther away has nothing to do with the hand

// Whether it lies at what she holds or sits on: there it is where it belongs.
bool IsOnThing(const Touch& touch) {
    constexpr float holding = 0.01f;
    const Patch::Owner owner = touch.contact.patch->owner;
    return (owner == Patch::Prop || owner == Patch::Seat) && std::abs(touch.contact.distance) < touch.ball.radius + holding;
}

// How a hand that is in her clothes must move to lie on them. Fingertips may press them in a little.
std::optional<Vector3> OutOfClothes(const HandShape& hand, const std::vector<Touch>& touches, const Patches& others) {
    constexpr float pressed = 0.008f;
    const auto isIn = [](const Touch& touch) {
        const float depth = -touch.contact.distance;
        return touch.contact.patch->owner == Patch::Trunk && depth >= Touching && depth <= Farthest;
    };
    if (std::ranges::none_of(touches, isIn)) return {};
    const Enclosure clothes(hand, others);
    Vector3 out;
    float deepest = 0;
    for (const Touch& touch : touches) {
        if (!isIn(touch) || !clothes.IsAround(touch.ball.at, 1)) continue;  // clothes are open below
        out += touch.Way();
        deepest = std::max(deepest, -touch.contact.distance);
    }
    if (deepest == 0) return {};
    return deepest > pressed ? UnitVector(out) * (deepest - Touching) : Vector3();
}

// How a hand must move to lie on what its palm hovers above, such as clothes or hair.
Vector3 DownToSurface(const HandShape& hand, const std::vector<Touch>& touches, bool isResting) {
    const auto nearest = std::ranges::min_element(touches, {}, &Touch::Gap);
    if (nearest == touches.end() || nearest->Gap() <= Touching || nearest->Gap() >= Farthest) return {};
    const Vector3 toward = UnitVector(nearest->Way());
    return isResting || Maths::Dot(toward, hand.palm) > 0.4f ? toward * nearest->Gap() : Vector3();
}

// How a free hand must move. others: all but her arm
Vector3 ShiftOf(const HandShape& hand, const Patches& others, bool isResting) {
    const std::vector<Touch> touches = TouchesOf(hand, others);
    if (std::ranges::any_of(touches, IsOnThing)) return {};
    const std::optional<Vector3> out = OutOfClothes(hand, touches, others);
    return out ? *out : DownToSurface(hand, touches, isResting);
}

// Moves a hand, which stays turned as it is.
void Move(PoseValues& dials, const Skeleton& skeleton, int side, Vector3 by) {
    const std::vector<Matrix> worlds = skeleton.ToWorld(MakePose(skeleton, dials));
    const Matrix& hand = worlds[Dials::BoneOf(Bones::HandL, side)];
    PutHand(dials, skeleton, ChestMove(skeleton, worlds), side,
            {Maths::Point(hand, {PalmAway, 0, 0}) + by, Maths::Direction(hand, {1, 0, 0}), Maths::Direction(hand, {0, 1, 0})});
    dials[side + Dials::Resting] = 0;
}

}  // namespace

PoseValues Settled(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& told) {
    constexpr int rounds = 4;
    constexpr float falling = 0.1f;  // seconds in which her hair and her skirt hang down
    PoseValues dials = told;
    for (int round = 0; round < rounds; ++round) {
        figure.SetPose(dials, falling);
        const std::vector<Patch> patches = figure.Patches();
        bool isSettled = true;
        for (const int side : Dials::Sides) {
            const bool isRight = side == Dials::Right;
            Patches others;
            for (const Patch& patch : patches)
                if (patch.owner != (isRight ? Patch::RightArm : Patch::LeftArm)) others.push_back(&patch);
            const Vector3 by = ShiftOf({figure, isRight}, others, told[side + Dials::Resting] > 0.5f);
            if (by == Vector3()) continue;
            Move(dials, skeleton, side, by);
            isSettled = false;
        }
        if (isSettled) break;
    }
    return dials;
}

}  // namespace tools::figures
