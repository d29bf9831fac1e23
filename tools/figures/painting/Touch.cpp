#include "tools/figures/painting/Touch.h"

#include <algorithm>
#include <cmath>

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

Vector3 NearestOn(const Patch& patch, Vector3 p) {
    const auto& [a, b, c] = patch.corners;
    const Vector3 ab = b - a, ac = c - a, ap = p - a;
    const float d1 = Maths::Dot(ab, ap), d2 = Maths::Dot(ac, ap);
    if (d1 <= 0 && d2 <= 0) return a;
    const Vector3 bp = p - b;
    const float d3 = Maths::Dot(ab, bp), d4 = Maths::Dot(ac, bp);
    if (d3 >= 0 && d4 <= d3) return b;
    if (const float vc = d1 * d4 - d3 * d2; vc <= 0 && d1 >= 0 && d3 <= 0) return a + ab * (d1 / (d1 - d3));
    const Vector3 cp = p - c;
    const float d5 = Maths::Dot(ab, cp), d6 = Maths::Dot(ac, cp);
    if (d6 >= 0 && d5 <= d6) return c;
    const float vb = d5 * d2 - d1 * d6, va = d3 * d6 - d5 * d4;
    if (vb <= 0 && d2 >= 0 && d6 <= 0) return a + ac * (d2 / (d2 - d6));
    if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return b + (c - b) * ((d4 - d3) / ((d4 - d3) + (d5 - d6)));
    const float whole = va + vb + (d1 * d4 - d3 * d2);
    return whole > 0 ? a + ab * (vb / whole) + ac * ((d1 * d4 - d3 * d2) / whole) : a;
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

bool IsBetween(const Patches& patches, Vector3 from, Vector3 to) {
    return std::ranges::any_of(patches, [&](const Patch* patch) { return Crosses(*patch, from, to); });
}

// Whether a place is inside something closed. Leaves and petals, which are open, are never around it on all sides. missing: how many sides may be open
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

// How a hand must move so that it lies on her clothes: out of them, or down to what its palm hovers above. Fingertips may press them in a little.
// others: all but her arm
Vector3 ShiftOf(const HandShape& hand, const Patches& others, bool isResting) {
    constexpr float reach = 0.2f, touching = 0.003f, holding = 0.01f, pressed = 0.008f, farthest = 0.055f;
    Patches around;
    for (const Patch* patch : others)
        if (Maths::Distance(patch->corners[0], hand.middle) < reach) around.push_back(patch);
    Vector3 out, toward;
    float deepest = 0, nearest = 1;
    for (const HandBall& ball : hand.balls) {
        const Contact contact = NearestTo(around, ball.at);
        if (!contact.patch) continue;
        if (contact.patch->owner >= Patch::Prop && std::abs(contact.distance) < ball.radius + holding) return {};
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
    const Bone &rest = skeleton.bones[Bones::Chest], &shoulder = skeleton.bones[Bones::UpperArmL];
    const Matrix chest = worlds[Bones::Chest] * Maths::Inverse(Maths::Transform(rest.at, rest.turn, {1, 1, 1})), inChest = Maths::Inverse(chest);
    const Matrix& hand = worlds[Dials::BoneOf(Bones::HandL, side)];
    const auto set = [&](int first, Vector3 value) {
        dials[side + first] = value.x * Dials::SignOf(side);
        dials[side + first + 1] = value.y;
        dials[side + first + 2] = value.z;
    };
    const Vector3 at = Maths::Point(inChest, Maths::Point(hand, {PalmAway, 0, 0}) + by) - Vector3(0, shoulder.at.y, shoulder.at.z);
    set(Dials::HandOut, at * 100);
    set(Dials::PalmOut, Maths::Direction(inChest, Maths::Direction(hand, {0, 1, 0})));
    set(Dials::FingersOut, Maths::Direction(inChest, Maths::Direction(hand, {1, 0, 0})));
    dials[side + Dials::Aim] = 1;
    dials[side + Dials::Resting] = 0;
}

}  // namespace

PoseValues Settled(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& told) {
    constexpr int rounds = 4;
    PoseValues dials = told;
    for (int round = 0; round < rounds; ++round) {
        figure.SetPose(dials, 0.1f);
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
