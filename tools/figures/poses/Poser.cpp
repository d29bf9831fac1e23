#include "tools/figures/poses/Poser.h"

#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

PoseValues Standing() {
    PoseValues d{};
    for (int side : Sides) {
        d[side + HandOut] = 24, d[side + HandUp] = -37, d[side + HandAhead] = 5;  // so far outward that hands don't touch wide skirts
        d[side + Index] = 0.16f, d[side + Middle] = 0.27f, d[side + Outer] = 0.36f, d[side + Thumb] = 0.25f;
        d[side + WristBend] = 56;
        d[side + FootOut] = 5.6f, d[side + Toe] = 6;
    }
    return d;
}

int MirroredDial(int dial) { return dial < Left ? dial : dial < Right ? dial + PerSide : dial - PerSide; }
bool IsMirroredNegative(int dial) {
    constexpr int all[] = {HipX, HipTurn, HipTilt, ChestTurn, ChestTilt, HeadTurn, HeadTilt, TravelX, TravelTurn};
    return std::ranges::count(all, dial) > 0;
}

PoseValues Mirrored(const PoseValues& dials) {
    PoseValues other = dials;
    for (int i = 0; i < Left; ++i)
        if (IsMirroredNegative(i)) other[i] = -dials[i];
    for (int i = 0; i < PerSide; ++i) std::swap(other[Left + i], other[Right + i]);
    return other;
}

namespace {

constexpr float Centimetre = 0.01f;

Quaternion Turned(float turn, float tilt, float lean) {
    // Leans first, then tilts, then turns.
    return Maths::AngleAxis(turn, {0, 1, 0}) * Maths::AngleAxis(-tilt, {0, 0, 1}) * Maths::AngleAxis(lean, {1, 0, 0});
}

// Returns the place of a limb's middle joint, which bends toward the pole. Moves `to` into the reach of the limb.
// From the share `softFrom` of its full length on, the limb straightens more and more slowly, so that joints don't snap. `longest`: the share
// that it reaches.
Vector3 Bend(Vector3 from, Vector3& to, float first, float second, Vector3 pole, float softFrom, float longest) {
    Vector3 way = to - from;
    float distance = std::sqrt(Maths::Dot(way, way));
    const float most = (first + second) * longest, soft = (first + second) * softFrom, least = std::abs(first - second) * 1.05f + 0.02f;
    const Vector3 along = distance > 1e-4f ? way / distance : Vector3(0, -1, 0);
    if (distance > soft) distance = soft + (most - soft) * (1 - std::exp(-(distance - soft) / (most - soft)));
    distance = std::max(distance, least);
    to = from + along * distance;
    const float at = (first * first - second * second + distance * distance) / (2 * distance);
    const float high = std::sqrt(std::max(0.0f, first * first - at * at));
    const Vector3 side = Maths::Normalize((pole - along * Maths::Dot(pole, along)) * 100);
    return from + along * at + side * high;
}

Vector3 BetweenShoulders(const Skeleton& s) { return {0, s.bones[Bones::UpperArmL].at.y, s.bones[Bones::UpperArmL].at.z}; }

class Builder {
public:
    Builder(const Skeleton& skeleton, const PoseValues& dials)
        : s_(skeleton), d_(dials), pose_(skeleton.Rest()), turns_(skeleton.bones.size()), places_(skeleton.bones.size()) {}

    Pose Make() {
        const Quaternion travel = Maths::AngleAxis(d_[TravelTurn], {0, 1, 0});
        pose_.moves[Bones::Position] = pose_.moves[Bones::Root] = Vector3(d_[TravelX], 0, d_[TravelZ]) * Centimetre;
        pose_.turns[Bones::Position] = pose_.turns[Bones::Root] = travel;

        // All other bones are computed as if she hadn't walked or turned.
        turns_[Bones::Root] = {};
        places_[Bones::Root] = {};
        const Quaternion hips = Turned(d_[HipTurn], -d_[HipTilt], d_[HipLean]);
        Turn(Bones::Base, hips);
        places_[Bones::Base] = s_.bones[Bones::Base].at + Vector3(d_[HipX], d_[HipY], d_[HipZ]) * Centimetre;
        places_[Bones::Base].y -= Sinking(places_[Bones::Base], hips);
        pose_.moves[Bones::Base] = places_[Bones::Base];
        Turn(Bones::Hips, hips * s_.LocalTurn(Bones::Hips));
        Place(Bones::Hips);

        // The bones of the spine share the turn from hips to chest.
        const Quaternion chest = Turned(d_[ChestTurn], d_[ChestTilt], d_[ChestLean]);
        const auto upright = [&](int bone) { return s_.bones[bone].turn; };
        PlaceAndTurn(Bones::Waist, Maths::Slerp(hips, chest, 0.42f) * upright(Bones::Waist));
        PlaceAndTurn(Bones::Chest, chest * upright(Bones::Chest));
        const Quaternion head = chest * Turned(d_[HeadTurn], d_[HeadTilt], d_[HeadNod]);
        PlaceAndTurn(Bones::Neck, Maths::Slerp(chest, head, 0.4f) * upright(Bones::Neck));
        PlaceAndTurn(Bones::Head, head * upright(Bones::Head));

        for (int side = 0; side < 2; ++side) {
            Arm(side, chest);
            Leg(side);
        }
        return std::move(pose_);
    }

private:
    float At(int side, int dial) const { return d_[(side ? Right : Left) + dial]; }

    // The parent must have its turn and place already.
    void Place(int bone) { places_[bone] = places_[s_.bones[bone].parent] + turns_[s_.bones[bone].parent] * s_.LocalAt(bone); }
    void Turn(int bone, const Quaternion& world) {
        turns_[bone] = Maths::Normalize(world);
        pose_.turns[bone] = Maths::Normalize(Maths::Inverse(turns_[s_.bones[bone].parent]) * turns_[bone]);
    }
    void PlaceAndTurn(int bone, const Quaternion& world) {
        Place(bone);
        Turn(bone, world);
    }

    void Arm(int side, const Quaternion& chest) {
        const float out = side ? 1.0f : -1.0f;
        const auto outward = [&](float x, float y, float z) { return Vector3(out * x, y, z); };
        const int collar = Bones::Side(Bones::CollarL, side), upper = Bones::Side(Bones::UpperArmL, side);
        const int lower = Bones::Side(Bones::ForearmL, side), hand = Bones::Side(Bones::HandL, side);
        const Vector3 middle = places_[Bones::Chest] + chest * (BetweenShoulders(s_) - s_.bones[Bones::Chest].at);
        const Vector3 wanted = outward(At(side, HandOut), At(side, HandUp), At(side, HandAhead)) * Centimetre;
        const float aim = Maths::Clamp01(At(side, Aim)), rests = SmoothStep(0.5f, 1, At(side, Resting));  // it first comes near
        const Lying lying = OnClothes(BetweenShoulders(s_) + wanted, chest);
        Vector3 wrist = Maths::Lerp(middle + chest * wanted, lying.at, rests);
        const Quaternion around = Maths::Slerp(chest, lying.turn, rests);  // what the hand's directions are measured by
        Vector3 fingers = around * outward(At(side, FingersOut), At(side, FingersUp), At(side, FingersAhead));
        const bool isAimed = aim > 0 && Maths::Dot(fingers, fingers) > 0.01f;
        // With aimed fingers, the dials give the palm's place; the wrist is behind it.
        const Vector3 palmAt = wrist;
        if (isAimed) fingers = Maths::Normalize(fingers), wrist -= fingers * (PalmAway * aim);

        PlaceAndTurn(collar, CollarTurn(side, chest, wanted));
        Place(upper);
        const Vector3 shoulder = places_[upper];
        const float first = Maths::Distance(s_.bones[upper].at, s_.bones[lower].at), second = Maths::Distance(s_.bones[lower].at, s_.bones[hand].at);
        Vector3 pole = chest * ElbowWay(side, wanted, Maths::Inverse(chest) * Maths::Normalize(wrist - shoulder));
        if (const float swivel = At(side, Elbow); swivel != 0) pole = Maths::AngleAxis(out * swivel, Maths::Normalize(wrist - shoulder)) * pole;
        const Vector3 palm = around * outward(At(side, PalmOut), At(side, PalmUp), At(side, PalmAhead));
        if (isAimed) {
            const Vector3 usualElbow = Bend(shoulder, wrist, first, second, pole, 0.965f, 0.9985f);
            pole = Maths::AngleAxis(Easing(side, shoulder, wrist, usualElbow, fingers, chest * outward(1, 0, 0)) * aim, Maths::Normalize(wrist - shoulder)) * pole;
        }
        Vector3 elbow;
        Quaternion upperTurn, lowerTurn, turn;
        // The wrist doesn't bend as far as told. It moves until the palm is in its place nevertheless; not in dances, where that would be restless.
        const Vector3 toldWrist = wrist;
        const float kept = SmoothStep(20, 50, At(side, WristBend));
        for (int round = 0; round < (isAimed && kept > 0 ? 4 : 1); ++round) {
            if (round > 0) wrist = Maths::Lerp(toldWrist, palmAt - turn * Vector3(1, 0, 0) * (PalmAway * aim), kept);
            elbow = Bend(shoulder, wrist, first, second, pole, 0.965f, 0.9985f);
            const Vector3 x1 = Maths::Normalize(elbow - shoulder), x2 = Maths::Normalize(wrist - elbow);
            // The elbow points outward even when the arm is bent past the pole.
            upperTurn = Frame(x1, Maths::Cross(x1, Maths::Cross(wrist - shoulder, pole)));
            lowerTurn = Frame(x2, Maths::Cross(upperTurn * Vector3(0, 0, 1), x2));
            turn = lowerTurn * s_.LocalTurn(hand);
            if (aim > 0) turn = Maths::Slerp(turn, Aimed(side, x2, isAimed ? fingers : x2, palm, turn), aim);
        }
        Turn(upper, upperTurn);
        places_[lower] = elbow;
        Turn(lower, lowerTurn);
        places_[hand] = wrist;
        Turn(hand, lowerTurn * Untwisted(Maths::Inverse(lowerTurn) * turn, s_.LocalTurn(hand)));
        Fingers(side);
    }

    // Shoulders follow the hands up, ahead and back. hand: its place, from the middle between the shoulders
    Quaternion CollarTurn(int side, const Quaternion& chest, Vector3 hand) const {
        const float out = side ? 1.0f : -1.0f, spread = SmoothStep(0.1f, 0.45f, out * hand.x) * SmoothStep(-0.3f, 0, hand.y);
        const float lift = 26 * SmoothStep(-0.05f, 0.42f, hand.y) + 4 * spread + At(side, Shoulder);
        const float ahead = 16 * SmoothStep(0.15f, 0.45f, hand.z) - 10 * SmoothStep(0, -0.2f, hand.z) + 10 * SmoothStep(0.05f, -0.15f, out * hand.x);
        const Quaternion& rest = s_.bones[Bones::Side(Bones::CollarL, side)].turn;
        return chest * Maths::AngleAxis(-out * ahead, {0, 1, 0}) * Maths::AngleAxis(out * lift, {0, 0, 1}) * rest;
    }

    // Elbows point outward, down and back: they hang below hands beside the head, and stand out below hands above it. Those of hanging and
    // drawn back arms point back. The elbow of an arm that reaches across the body stays before it. reach: the way from the shoulder to the wrist
    static Vector3 ElbowWay(int side, Vector3 hand, Vector3 reach) {
        const float out = side ? 1.0f : -1.0f, high = SmoothStep(-0.05f, 0.2f, hand.y), above = SmoothStep(0.2f, 0.42f, hand.y);
        const float near = SmoothStep(0.16f, -0.05f, out * hand.x), across = SmoothStep(0.04f, -0.1f, out * hand.x);
        const Vector3 usual(out * (0.55f + 0.55f * above + 0.25f * near), -0.62f - 0.4f * high + 0.65f * above, -0.62f + 0.45f * high + 0.9f * across);
        const float drawn = SmoothStep(0.35f, -0.1f, reach.z) * SmoothStep(0.3f, -0.3f, reach.y);
        return Maths::Lerp(usual, {out * (0.2f + 0.8f * SmoothStep(0, -0.5f, reach.z)), 0.15f, -0.97f}, drawn);
    }

    // Where a palm is that lies on the clothes of her trunk, and how these are turned there. at: its place while she is at rest
    struct Lying {
        Vector3 at;
        Quaternion turn;
    };
    Lying OnClothes(Vector3 at, const Quaternion& chest) const {
        constexpr float away = 0.031f;  // clothes and half of a hand
        const float angle = std::atan2(at.x, at.z), radius = TrunkRadius(angle, at.y) + away;
        at = {std::sin(angle) * radius, at.y, std::cos(angle) * radius};
        const auto carried = [&](int bone, const Quaternion& turn) { return places_[bone] + turn * (at - s_.bones[bone].at); };
        const float high = SmoothStep(0.93f, 1.15f, at.y);  // between the hips, which carry the waist, and the chest
        const Quaternion& hips = turns_[Bones::Base];
        return {Maths::Lerp(carried(Bones::Base, hips), carried(Bones::Chest, chest), high), Maths::Slerp(hips, chest, high)};
    }

    // By how many degrees the elbow turns around the line from shoulder to wrist, so that the hand continues the forearm's line more nearly.
    // It doesn't come near the middle of the body.
    float Easing(int side, Vector3 shoulder, Vector3 wrist, Vector3 elbow, Vector3 fingers, Vector3 outward) const {
        const Vector3 line = Maths::Normalize(wrist - shoulder), aside = elbow - shoulder - line * Maths::Dot(elbow - shoulder, line);
        const float bend = std::min(Maths::Angle(wrist - elbow, fingers), At(side, WristBend)), away = Maths::Length(aside);
        if (away < 1e-4f) return 0;
        const float toward = Maths::Dot(line, Maths::Cross(aside / away, fingers * -1)), turn = 30 * std::clamp(toward * 1.5f, -1.0f, 1.0f) * SmoothStep(20, 60, bend);
        const float inward = -turn * Maths::Dot(Maths::Cross(line, aside / away), outward) / 30;
        return turn * (1 - SmoothStep(0, 0.3f, inward) * SmoothStep(0.24f, 0.10f, Maths::Dot(elbow - places_[Bones::Chest], outward)));
    }

    // How a hand is turned whose fingers and palm should point there, as far as the wrist bends. loose: its turn if it only follows the arm
    Quaternion Aimed(int side, Vector3 arm, Vector3 fingers, Vector3 palm, const Quaternion& loose) const {
        const float most = At(side, WristBend), wanted = Maths::Angle(arm, fingers), free = most * 0.5f;
        const float bend = wanted > free ? free + (most - free) * (1 - std::exp((free - wanted) / (most - free))) : wanted;
        const Quaternion turn = Frame(Maths::TurnToward(arm, fingers, bend), Maths::Dot(palm, palm) > 0.01f ? palm : loose * Vector3(0, 1, 0));
        // Toward the thumb or away from it, it bends much less far.
        constexpr float mostAside = 24;
        const float aside = std::asin(std::clamp(Maths::Dot(arm, turn * Vector3(0, 0, 1)), -1.0f, 1.0f)) * Maths::ToDegrees;
        return Maths::AngleAxis(std::clamp(aside, -mostAside, mostAside) - aside, turn * Vector3(0, 1, 0)) * turn;
    }

    // Forearm and wrist together turn a hand by 135 degrees at most.
    static Quaternion Untwisted(const Quaternion& turn, const Quaternion& rest) {
        const Quaternion bent = Maths::Inverse(rest) * turn;
        const float twist = std::remainder(2 * std::atan2(bent.x, bent.w) * Maths::ToDegrees, 360.0f), most = 135;
        return turn * Maths::AngleAxis(std::clamp(twist, -most, most) - twist, {1, 0, 0});
    }

    void Fingers(int side) {
        const int first = side ? Bones::FingersR : Bones::FingersL;
        const float spread = At(side, Spread);
        const auto bend = [&](int bone, float curl, float aside) {
            constexpr float amounts[] = {86, 128, 50};
            for (int i = 0; i < 3; ++i) {
                const Quaternion curled = Maths::AngleAxis(curl * amounts[i], {0, 0, 1});
                pose_.turns[first + bone + i] = s_.LocalTurn(first + bone + i) * (i == 0 ? Maths::AngleAxis(aside, {0, 1, 0}) * curled : curled);
            }
        };
        const float way = side ? 1.0f : -1.0f;  // sign of a turn toward the thumb
        const float outer = At(side, Outer);  // bent fingers point toward the root of the thumb
        bend(3, At(side, Index), way * (9 * spread - 3 * At(side, Index)));
        bend(6, At(side, Middle), way * 2 * spread);
        bend(10, outer, way * (-5 * spread + 5 * outer));
        bend(13, outer * 1.05f, way * (-12 * spread + 11 * outer));
        BendThumb(side, At(side, Thumb), spread);
    }

    // A straight thumb lies beside the fingers, or is spread with them; a bent one lies across bent fingers.
    void BendThumb(int side, float curl, float spread) {
        // Where its bones point: along the hand, to the thumb's side, out of the palm.
        constexpr Vector3 beside[] = {{0.88f, 0.40f, 0.25f}, {0.96f, 0.20f, 0.17f}, {0.98f, 0.12f, 0.12f}};
        constexpr Vector3 bent[] = {{0.82f, 0.20f, 0.53f}, {0.49f, -0.75f, 0.44f}, {0.12f, -0.98f, 0.08f}};
        const int first = side ? Bones::FingersR : Bones::FingersL;
        const Quaternion hand = s_.bones[Bones::Side(Bones::HandL, side)].turn;
        const auto way = [&](Vector3 v) { return hand * Vector3(v.x, v.z, 0) + Vector3(0, 0, v.y); };
        Quaternion parent = hand;
        for (int i = 0; i < 3; ++i) {
            const Quaternion rest = s_.bones[first + i].turn;
            const Vector3 apart = rest * Vector3(1, 0, 0), straight = Maths::Lerp(way(beside[i]), apart, Maths::Clamp01(std::max(0.45f * spread, -4 * curl)));
            const Quaternion turn = Maths::Arc(apart, straight + (way(bent[i]) - straight) * curl) * rest;
            pose_.turns[first + i] = Maths::Normalize(Maths::Inverse(parent) * turn);
            parent = turn;
        }
    }

    Vector3 Ankle(int side) const {
        const float out = side ? 1.0f : -1.0f, heel = At(side, Heel);
        const Vector3 rest = s_.bones[Bones::Side(Bones::FootL, side)].at, ball = s_.bones[Bones::Side(Bones::ToesL, side)].at;
        // When the heel is raised, the foot turns about its ball; when the toes are raised, about the heel.
        const Vector3 pivot = heel > 0 ? Vector3(0, 0, ball.z) : Vector3(0, 0, rest.z - 0.03f);
        const Vector3 inFoot = Maths::AngleAxis(heel, {1, 0, 0}) * (Vector3(0, rest.y, rest.z) - pivot) + pivot;
        return Vector3(out * At(side, FootOut), At(side, FootUp), At(side, FootAhead)) * Centimetre + Maths::AngleAxis(out * At(side, Toe), {0, 1, 0}) * inFoot;
    }

    // How far the hips come down so that both legs reach the floor, by 5 centimetres at most.
    float Sinking(Vector3 base, const Quaternion& hips) const {
        float most = 0;
        for (int side = 0; side < 2; ++side) {
            const auto at = [&](int left) { return s_.bones[Bones::Side(left, side)].at; };
            const Vector3 hip = at(Bones::ThighL), knee = at(Bones::ShinL), foot = at(Bones::FootL);
            const Vector3 way = base + hips * (hip - s_.bones[Bones::Base].at) - Ankle(side);
            const float leg = (Maths::Distance(hip, knee) + Maths::Distance(knee, foot)) * 0.9985f;
            const float high = std::sqrt(std::max(0.0f, leg * leg - way.x * way.x - way.z * way.z));
            const float stands = 1 - Maths::Clamp01(At(side, FootUp) / 5);
            most = std::max(most, (way.y - high) * stands);
        }
        return 0.05f * (1 - std::exp(-most / 0.05f));
    }

    void Leg(int side) {
        const float out = side ? 1.0f : -1.0f;
        const int upper = Bones::Side(Bones::ThighL, side), lower = Bones::Side(Bones::ShinL, side);
        const int foot = Bones::Side(Bones::FootL, side), toes = Bones::Side(Bones::ToesL, side);
        const float heel = At(side, Heel);
        const Quaternion around = Maths::AngleAxis(out * At(side, Toe), {0, 1, 0}), raised = Maths::AngleAxis(heel, {1, 0, 0});
        Vector3 ankle = Ankle(side);

        Place(upper);
        const Vector3 hip = places_[upper];
        const float first = Maths::Distance(s_.bones[upper].at, s_.bones[lower].at), second = Maths::Distance(s_.bones[lower].at, s_.bones[foot].at);
        const Quaternion hips = turns_[Bones::Hips];
        Vector3 pole = Maths::Normalize(hips * Vector3(0, 0.15f, 1) + around * Vector3(0, 0, 1));
        if (const float swivel = At(side, Knee); swivel != 0) pole = Maths::AngleAxis(out * swivel, {0, 1, 0}) * pole;
        const Vector3 knee = Bend(hip, ankle, first, second, pole, 0.997f, 0.9998f);
        const Vector3 x1 = Maths::Normalize(knee - hip), x2 = Maths::Normalize(ankle - knee);
        // The knee faces forward even when the thigh rises past the pole.
        const Quaternion upperTurn = Frame(x1, Maths::Cross(Maths::Cross(ankle - hip, pole), x1));
        Turn(upper, upperTurn);
        places_[lower] = knee;
        Turn(lower, Frame(x2, Maths::Cross(upperTurn * Vector3(0, 0, 1), x2)));
        places_[foot] = ankle;
        Turn(foot, around * raised * s_.bones[foot].turn);
        // When only the heel is raised, the toes stay flat.
        const float flat = heel > 0 ? Maths::Clamp01(1 - At(side, FootUp) / 6) * heel : 0;
        Turn(toes, around * Maths::AngleAxis(heel - flat, {1, 0, 0}) * s_.bones[toes].turn);
    }

    const Skeleton& s_;
    const PoseValues& d_;
    Pose pose_;
    std::vector<Quaternion> turns_;  // in the figure's space
    std::vector<Vector3> places_;
};

// The middle of her head, in the same coordinates as her right hand.
Vector3 HeadPlace(const PoseValues& dials) {
    const Skeleton& s = Skeleton::Standard();
    const Vector3 neck = s.bones[Bones::Neck].at, skull = s.bones[Bones::Head].at - Vector3(0, Heights::Sunk, 0), shoulders = BetweenShoulders(s);
    const Quaternion head = Turned(dials[HeadTurn], dials[HeadTilt], dials[HeadNod]);
    return (neck - shoulders + Maths::Slerp({}, head, 0.4f) * (skull - neck) + head * Vector3(0, 0.094f, -0.002f)) / Centimetre;
}

}  // namespace

float BesideHead(const PoseValues& dials, int side, float size) {
    Vector3 head = HeadPlace(dials);
    if (side == Left) head.x = -head.x;
    const Vector3 from = (Vector3(dials[side + HandOut], dials[side + HandUp], dials[side + HandAhead]) - head) / size;
    const float up = from.y / 15, ahead = from.z / (from.z > 0 ? 20 : 14), wide = 1 - up * up - ahead * ahead;
    return wide > 0 ? std::max(0.0f, 13.5f * std::sqrt(wide) - from.x) * size : 0;
}

Pose MakePose(const Skeleton& skeleton, const PoseValues& dials) { return Builder(skeleton, dials).Make(); }

}  // namespace tools::figures
