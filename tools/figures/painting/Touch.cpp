#include "tools/figures/painting/Touch.h"

#include <algorithm>
#include <cmath>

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
    palm = UnitVector(side ? Maths::Cross(thumb, fingers) : Maths::Cross(fingers, thumb));
    middle = Maths::Lerp(wrist, knuckles, 0.6f);
    for (const int finger : {Bones::Thumb, Bones::Index, Bones::Middle, Bones::Ring, Bones::Little}) {
        const Vector3 a = joint(finger), b = joint(finger + 1), c = joint(finger + 2);
        AddBalls(a, b, 0.0055f);
        AddBalls(b, c, 0.0052f);
        AddBalls(c, c + UnitVector(c - b) * 0.016f, 0.0045f);
        if (finger != Bones::Thumb) AddBalls(Maths::Lerp(wrist, a, 0.3f), a, 0.0095f);
    }
}

void HandShape::AddBalls(Vector3 from, Vector3 to, float radius) {
    constexpr int count = 3;
    for (int i = 0; i < count; ++i) balls.push_back({Maths::Lerp(from, to, (i + 0.5f) / count), radius});
}

namespace {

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
    const Vector3 t = from - a, q = Maths::Cross(t, ab);
    const float u = Maths::Dot(t, p) / det, v = Maths::Dot(way, q) / det, along = Maths::Dot(ac, q) / det;
    return u >= 0 && v >= 0 && u + v <= 1 && along > 0.002f && along < 1;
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

Patches Around(const HandShape& hand, const Patches& patches) {
    constexpr float reach = 0.17f;  // from the middle of the palm
    Patches around;
    std::ranges::copy_if(patches, std::back_inserter(around), [&](const Patch* patch) { return Maths::Distance(NearestOn(*patch, hand.middle), hand.middle) < reach; });
    return around;
}

bool IsBetween(const Patches& patches, Vector3 from, Vector3 to) {
    return std::ranges::any_of(patches, [&](const Patch* patch) { return Crosses(*patch, from, to); });
}

bool IsInside(const Patches& patches, Vector3 at, int missing) {
    for (const Vector3 way : {Vector3(1, 0.1f, 0.05f), {-1, 0.06f, 0.1f}, {0.07f, 1, 0.1f}, {0.1f, -1, 0.04f}, {0.05f, 0.1f, 1}, {0.1f, 0.03f, -1}}) {
        int outward = 0;
        for (const Patch* patch : patches)
            if (Crosses(*patch, at, at + way)) outward += Maths::Dot(patch->normal, way) > 0 ? 1 : -1;
        if (outward <= 0 && missing-- == 0) return false;
    }
    return true;
}

namespace {

// How a hand must move: out of her clothes, or down to what its palm hovers above, such as clothes or hair. Fingertips may press clothes in a little.
// others: all but her arm
Vector3 ShiftOf(const HandShape& hand, const Patches& others, bool isResting) {
    constexpr float touching = 0.003f, holding = 0.01f, pressed = 0.008f, farthest = 0.055f;
    const Patches around = Around(hand, others);
    Vector3 out, toward;
    float deepest = 0, nearest = 1;
    for (const HandBall& ball : hand.balls) {
        const Contact contact = NearestTo(around, ball.at);
        if (!contact.patch) continue;
        const bool isThing = contact.patch->owner == Patch::Prop || contact.patch->owner == Patch::Seat;
        if (isThing && std::abs(contact.distance) < ball.radius + holding) return {};
        if (const float gap = contact.distance - ball.radius; gap < nearest) nearest = gap, toward = UnitVector(contact.at - ball.at);
        if (contact.patch->owner != Patch::Trunk || contact.distance > -touching || contact.distance < -farthest || !IsInside(others, ball.at, 1)) continue;
        out += contact.at - ball.at;
        deepest = std::max(deepest, -contact.distance);
    }
    if (deepest > 0) return deepest > pressed ? UnitVector(out) * (deepest - touching) : Vector3();
    const bool isMeant = isResting || Maths::Dot(toward, hand.palm) > 0.4f;
    return isMeant && nearest > touching && nearest < farthest ? toward * nearest : Vector3();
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
