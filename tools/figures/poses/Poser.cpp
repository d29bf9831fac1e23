#include "tools/figures/poses/Poser.h"

#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

PoseValues Standing() {
    constexpr std::pair<int, float> relaxed[] = {{HandOut, 24}, {HandUp, -37}, {HandAhead, 5},  // so far outward that hands don't touch wide skirts
                                                 {Index, 0.16f}, {Middle, 0.27f}, {Outer, 0.36f}, {Thumb, 0.25f}, {WristBend, 56}, {FootOut, 5.6f}, {Toe, 6}};
    PoseValues dials{};
    for (const int side : Sides)
        for (const auto& [dial, value] : relaxed) dials[side + dial] = value;
    return dials;
}

int MirroredDial(int dial) { return dial < Left ? dial : dial < Right ? dial + PerSide : dial - PerSide; }
bool IsMirroredNegative(int dial) {
    constexpr int all[] = {HipX, HipTurn, HipTilt, ChestTurn, ChestTilt, HeadTurn, HeadTilt, TravelX, TravelTurn};
    return std::ranges::count(all, dial) > 0;
}

PoseValues Mirrored(const PoseValues& dials) {
    PoseValues other;
    for (int i = 0; i < Count; ++i) other[MirroredDial(i)] = IsMirroredNegative(i) ? -dials[i] : dials[i];
    return other;
}

namespace {

constexpr float Centimetre = 0.01f;

// Leans first, then tilts, then turns.
Quaternion Turned(float turn, float tilt, float lean) {
    return Maths::AngleAxis(turn, {0, 1, 0}) * Maths::AngleAxis(-tilt, {0, 0, 1}) * Maths::AngleAxis(lean, {1, 0, 0});
}

Vector3 BetweenShoulders(const Skeleton& skeleton) {
    const Vector3 shoulder = skeleton.bones[Bones::UpperArmL].at;
    return {0, shoulder.y, shoulder.z};
}

struct LimbKind {
    float softFrom, longest;  // shares of its length: where it begins to straighten more slowly, so that it doesn't snap; and its largest reach
    float hinge;              // 1: it bends as elbows do; -1: as knees
};
constexpr LimbKind Arm{0.965f, 0.9985f, 1}, Leg{0.997f, 0.9998f, -1};

struct Limb : LimbKind {
    int upper, lower, end;    // its two long bones, and the hand or the foot
    float upperLength, lowerLength;

    // Returns the position of the elbow or knee, which bends toward `pole`. Moves `to` into the limb's reach.
    Vector3 Bend(Vector3 from, Vector3& to, Vector3 pole) const {
        const float length = upperLength + lowerLength, soft = length * softFrom, most = length * longest;
        const float least = std::abs(upperLength - lowerLength) * 1.05f + 0.02f;
        float distance = Maths::Distance(from, to);
        const Vector3 direction = distance > 1e-4f ? (to - from) / distance : Vector3(0, -1, 0);
        if (distance > soft) distance = soft + (most - soft) * (1 - std::exp(-(distance - soft) / (most - soft)));
        distance = std::max(distance, least);
        to = from + direction * distance;
        const float passed = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);  // from the root to below the joint
        const float height = std::sqrt(std::max(0.0f, upperLength * upperLength - passed * passed));
        return from + direction * passed + UnitVector(pole - direction * Maths::Dot(pole, direction)) * height;
    }
};

class Builder {
public:
    Builder(const Skeleton& skeleton, const PoseValues& dials)
        : skeleton_(skeleton), dials_(dials), pose_(skeleton.Rest()), turns_(skeleton.bones.size()), positions_(skeleton.bones.size()) {}

    Pose Make() {
        const Quaternion travel = Maths::AngleAxis(dials_[TravelTurn], {0, 1, 0});
        pose_.moves[Bones::Position] = pose_.moves[Bones::Root] = Vector3(dials_[TravelX], 0, dials_[TravelZ]) * Centimetre;
        pose_.turns[Bones::Position] = pose_.turns[Bones::Root] = travel;

        // All other bones are computed as if she hadn't walked or turned.
        const Quaternion hips = Turned(dials_[HipTurn], -dials_[HipTilt], dials_[HipLean]);
        Turn(Bones::Base, hips);
        positions_[Bones::Base] = skeleton_.bones[Bones::Base].at + Vector3(dials_[HipX], dials_[HipY], dials_[HipZ]) * Centimetre;
        positions_[Bones::Base].y -= Sinking(positions_[Bones::Base], hips);
        pose_.moves[Bones::Base] = positions_[Bones::Base];
        AttachAndTurn(Bones::Hips, hips * skeleton_.LocalTurn(Bones::Hips));

        // The bones of the spine share the turn from hips to chest.
        const Quaternion chest = Turned(dials_[ChestTurn], dials_[ChestTilt], dials_[ChestLean]);
        const Quaternion head = chest * Turned(dials_[HeadTurn], dials_[HeadTilt], dials_[HeadNod]);
        AttachAndTurn(Bones::Waist, Maths::Slerp(hips, chest, 0.42f) * RestOf(Bones::Waist));
        AttachAndTurn(Bones::Chest, chest * RestOf(Bones::Chest));
        AttachAndTurn(Bones::Neck, Maths::Slerp(chest, head, 0.4f) * RestOf(Bones::Neck));
        AttachAndTurn(Bones::Head, head * RestOf(Bones::Head));

        for (const int side : Sides) {
            PoseArm(side, chest);
            BendFingers(side);
            PoseLeg(side);
        }
        return std::move(pose_);
    }

private:
    Vector3 RestPositionOf(int left, int side) const { return skeleton_.bones[BoneOf(left, side)].at; }  // at rest
    const Quaternion& RestOf(int bone) const { return skeleton_.bones[bone].turn; }
    // Three dials of a side as a vector in the figure's space.
    Vector3 Told(int side, int first) const { return VectorAt(dials_, side + first) * Vector3(SignOf(side), 1, 1); }

    // Moves a bone to where its parent carries it. The parent must be turned already.
    void Attach(int bone) {
        const int parent = skeleton_.bones[bone].parent;
        positions_[bone] = positions_[parent] + turns_[parent] * skeleton_.LocalAt(bone);
    }
    void Turn(int bone, const Quaternion& world) {
        turns_[bone] = Maths::Normalize(world);
        pose_.turns[bone] = Maths::Normalize(Maths::Inverse(turns_[skeleton_.bones[bone].parent]) * turns_[bone]);
    }
    void AttachAndTurn(int bone, const Quaternion& world) {
        Attach(bone);
        Turn(bone, world);
    }

    Limb LimbOf(int side, int left, const LimbKind& kind) const {
        const Vector3 root = RestPositionOf(left, side), joint = RestPositionOf(left + 1, side), end = RestPositionOf(left + 2, side);
        const int upper = BoneOf(left, side);
        return {kind, upper, upper + 1, upper + 2, Maths::Distance(root, joint), Maths::Distance(joint, end)};
    }

    // What the dials tell of a hand, in the figure's space.
    struct HandGoal {
        Vector3 hand;           // its position from the middle between the shoulders, as if the chest were upright
        Vector3 palmAt, wrist;
        Vector3 fingers, palm;  // where they point; zero if that isn't told
        float aim;              // 0: the hand follows the arm; 1: it points there
        float pointing;         // how much the fingers' direction counts: 0 if it isn't told
    };
    HandGoal GoalOf(int side, const Quaternion& chest) const {
        HandGoal goal;
        goal.hand = Told(side, HandOut) * Centimetre;
        const Vector3 middle = positions_[Bones::Chest] + chest * (BetweenShoulders(skeleton_) - skeleton_.bones[Bones::Chest].at);
        const float rests = SmoothStep(0.5f, 1, dials_[side + Resting]);  // a hand comes near her before it lies on her clothes
        const Lying lying = OnClothes(BetweenShoulders(skeleton_) + goal.hand, chest);
        goal.palmAt = goal.wrist = Maths::Lerp(middle + chest * goal.hand, lying.at, rests);
        const Quaternion axes = Maths::Slerp(chest, lying.turn, rests);
        goal.palm = axes * Told(side, PalmOut);
        goal.fingers = axes * Told(side, FingersOut);
        goal.aim = Maths::Clamp01(dials_[side + Aim]);
        goal.pointing = SmoothStep(0.1f, 0.5f, Maths::Length(goal.fingers));  // between two poses, it can appear or turn around
        if (goal.pointing > 0) {  // the dials give the palm's position, and the wrist is behind it
            goal.fingers = Maths::Normalize(goal.fingers);
            goal.wrist -= goal.fingers * (PalmAway * goal.aim * goal.pointing);
        }
        return goal;
    }

    void PoseArm(int side, const Quaternion& chest) {
        const Limb arm = LimbOf(side, Bones::UpperArmL, Arm);
        HandGoal goal = GoalOf(side, chest);
        AttachAndTurn(BoneOf(Bones::CollarL, side), CollarTurn(side, chest, goal.hand));
        Attach(arm.upper);
        const Vector3 shoulder = positions_[arm.upper], direction = Maths::Normalize(goal.wrist - shoulder);
        Vector3 pole = chest * ElbowPole(side, goal.hand, Maths::Inverse(chest) * direction);
        pole = Maths::AngleAxis(SignOf(side) * dials_[side + Elbow], direction) * pole;
        if (goal.aim * goal.pointing > 0) {
            const Vector3 elbow = arm.Bend(shoulder, goal.wrist, pole);
            pole = Maths::AngleAxis(ElbowTurn(side, chest, goal, elbow) * goal.aim * goal.pointing, Maths::Normalize(goal.wrist - shoulder)) * pole;
        }
        pole = OutsideTrunk(arm, goal.wrist, pole, chest);
        // The wrist doesn't bend as far as told. It moves until the palm is where it should be nevertheless; not in dances, where that would be restless.
        const float kept = goal.aim > 0 ? goal.pointing * SmoothStep(20, 50, dials_[side + WristBend]) : 0;
        const Vector3 toldWrist = goal.wrist;
        Quaternion forearm = PoseLongBones(arm, goal.wrist, pole), hand = HandTurn(side, goal, forearm);
        for (int correction = 0; correction < 3 && kept > 0; ++correction) {
            goal.wrist = Maths::Lerp(toldWrist, goal.palmAt - hand * Vector3(1, 0, 0) * (PalmAway * goal.aim), kept);
            forearm = PoseLongBones(arm, goal.wrist, pole);
            hand = HandTurn(side, goal, forearm);
        }
        Turn(arm.end, forearm * Untwisted(Maths::Inverse(forearm) * hand, skeleton_.LocalTurn(arm.end)));
    }

    // Moves `end` into the limb's reach. Returns how the lower bone is turned.
    Quaternion PoseLongBones(const Limb& limb, Vector3& end, Vector3 pole) {
        const Vector3 root = positions_[limb.upper], joint = limb.Bend(root, end, pole);
        // Elbows and knees point to their side even when the limb is bent past the pole.
        const Vector3 upper = Maths::Normalize(joint - root), lower = Maths::Normalize(end - joint), hinge = Maths::Cross(end - root, pole) * limb.hinge;
        const Quaternion upperTurn = Frame(upper, Maths::Cross(upper, hinge)), lowerTurn = Frame(lower, Maths::Cross(upperTurn * Vector3(0, 0, 1), lower));
        Turn(limb.upper, upperTurn);
        Turn(limb.lower, lowerTurn);
        positions_[limb.lower] = joint;
        positions_[limb.end] = end;
        return lowerTurn;
    }

    // Shoulders follow the hands up, ahead and back. hand: its position from the middle between the shoulders
    Quaternion CollarTurn(int side, const Quaternion& chest, Vector3 hand) const {
        const float sign = SignOf(side), outward = sign * hand.x, spread = SmoothStep(0.1f, 0.45f, outward) * SmoothStep(-0.3f, 0, hand.y);
        const float lift = 26 * SmoothStep(-0.05f, 0.42f, hand.y) + 4 * spread + dials_[side + Shoulder];
        const float ahead = 16 * SmoothStep(0.15f, 0.45f, hand.z) - 10 * SmoothStep(0, -0.2f, hand.z) + 10 * SmoothStep(0.05f, -0.15f, outward);
        return chest * Maths::AngleAxis(-sign * ahead, {0, 1, 0}) * Maths::AngleAxis(sign * lift, {0, 0, 1}) * RestOf(BoneOf(Bones::CollarL, side));
    }

    // Where the elbow points, if the chest is upright.
    // hand: as above; arm: the direction from the shoulder to the wrist
    static Vector3 ElbowPole(int side, Vector3 hand, Vector3 arm) {
        const float outward = SignOf(side) * hand.x;
        struct Change {
            float share;     // how far the hand is there
            Vector3 toward;  // how the elbow's direction changes then. Of all directions here, x is outward
        };
        const Change changes[] = {
            {SmoothStep(-0.05f, 0.20f, hand.y), {0, -0.40f, 0.45f}},    // at the height of the head: the elbow hangs below it
            {SmoothStep(0.20f, 0.42f, hand.y), {0.55f, 0.65f, 0}},      // above the head: it stands out beside it
            {SmoothStep(0.16f, -0.05f, outward), {-0.12f, 0, 0}},       // before the chest: it is nearer to the trunk
            {SmoothStep(0.04f, -0.10f, outward), {0, 0, 0.90f}},        // beyond the middle: the arm stays before the body
        };
        Vector3 pole{0.55f, -0.62f, -0.62f};
        for (const auto& [share, toward] : changes) pole += toward * share;
        // The elbow of a hanging or drawn back arm points back.
        const Vector3 back{0.2f + 0.8f * SmoothStep(0, -0.5f, arm.z), 0.15f, -0.97f};
        const float drawnBack = SmoothStep(0.35f, -0.1f, arm.z) * SmoothStep(0.3f, -0.3f, arm.y);
        return Maths::Lerp(pole, back, drawnBack) * Vector3(SignOf(side), 1, 1);
    }

    // Where a palm is that lies on the clothes of her trunk, and how these are turned there. at: its position while she is at rest
    struct Lying {
        Vector3 at;
        Quaternion turn;
    };
    Lying OnClothes(Vector3 at, const Quaternion& chest) const {
        constexpr float thickness = 0.031f;  // of clothes and half of a hand
        const float angle = std::atan2(at.x, at.z), radius = TrunkRadius(angle, at.y) + thickness;
        at = {std::sin(angle) * radius, at.y, std::cos(angle) * radius};
        const auto carried = [&](int bone, const Quaternion& turn) { return positions_[bone] + turn * (at - skeleton_.bones[bone].at); };
        const float share = SmoothStep(0.93f, 1.15f, at.y);  // of the chest; the hips carry the waist
        const Quaternion& hips = turns_[Bones::Base];
        return {Maths::Lerp(carried(Bones::Base, hips), carried(Bones::Chest, chest), share), Maths::Slerp(hips, chest, share)};
    }

    // By how many degrees the elbow turns around the line from shoulder to wrist, so that the hand continues the forearm's line more nearly.
    // It doesn't come near the middle of the body.
    float ElbowTurn(int side, const Quaternion& chest, const HandGoal& goal, Vector3 elbow) const {
        constexpr float most = 30;
        const Vector3 shoulder = positions_[BoneOf(Bones::UpperArmL, side)], line = Maths::Normalize(goal.wrist - shoulder);
        const Vector3 offset = elbow - shoulder - line * Maths::Dot(elbow - shoulder, line);  // of the elbow from that line
        const float distance = Maths::Length(offset);
        if (distance < 1e-4f) return 0;
        const Vector3 away = offset / distance, around = Maths::Cross(line, away);  // around: where a positive turn moves the elbow

        // The elbow turns toward the line on which the fingers lie, and more if the wrist is bent far.
        const float bend = std::min(Maths::Angle(goal.wrist - elbow, goal.fingers), dials_[side + WristBend]);
        const float toFingers = Maths::Dot(line, Maths::Cross(away, goal.fingers * -1));
        const float turn = most * std::clamp(toFingers * 1.5f, -1.0f, 1.0f) * SmoothStep(20, 60, bend);

        const Vector3 outward = chest * Vector3(SignOf(side), 0, 0);
        const float movesInward = SmoothStep(0, 0.3f, -turn * Maths::Dot(around, outward) / most);
        const float isNearMiddle = SmoothStep(0.24f, 0.10f, Maths::Dot(elbow - positions_[Bones::Chest], outward));
        return turn * (1 - movesInward * isNearMiddle);
    }

    // Turns the elbow's direction until the upper arm doesn't cut through her trunk.
    Vector3 OutsideTrunk(const Limb& arm, Vector3 wrist, Vector3 pole, const Quaternion& chest) const {
        constexpr float thickness = 0.03f;  // half of the arm's
        const Vector3 shoulder = positions_[arm.upper], line = Maths::Normalize(wrist - shoulder);
        for (int correction = 0; correction < 8; ++correction) {
            const Vector3 elbow = arm.Bend(shoulder, wrist, pole);
            float turn = 0;  // the largest that a part of the arm needs, in radians
            for (const float share : {0.6f, 0.8f, 1.0f}) {
                const Vector3 part = (elbow - shoulder) * share, offset = part - line * Maths::Dot(part, line);
                const Vector3 at = Maths::Inverse(chest) * (shoulder + part - positions_[Bones::Chest]) + skeleton_.bones[Bones::Chest].at;  // if she stood upright
                const float distance = std::hypot(at.x, at.z), depth = TrunkRadius(std::atan2(at.x, at.z), at.y) + thickness - distance;
                if (depth <= 0 || distance < 0.01f) continue;
                const Vector3 outward = chest * Vector3(at.x / distance, 0, at.z / distance);
                const float needed = depth * Maths::Dot(Maths::Cross(line, offset), outward) / std::max(Maths::Dot(offset, offset), 1e-4f);
                if (std::abs(needed) > std::abs(turn)) turn = needed;
            }
            if (turn == 0) break;
            pole = Maths::AngleAxis(turn * Maths::ToDegrees, line) * pole;
        }
        return pole;
    }

    // How a hand is turned whose fingers and palm point where they should, as far as the wrist bends.
    Quaternion HandTurn(int side, const HandGoal& goal, const Quaternion& forearm) const {
        const int hand = BoneOf(Bones::HandL, side);
        const Quaternion loose = forearm * skeleton_.LocalTurn(hand);
        if (goal.aim == 0) return loose;
        const Vector3 arm = Maths::Normalize(positions_[hand] - positions_[BoneOf(Bones::ForearmL, side)]), fingers = Maths::Lerp(goal.fingers, arm, 1 - goal.pointing);
        const float most = dials_[side + WristBend], wanted = Maths::Angle(arm, fingers), free = most * 0.5f;
        const float bend = wanted > free ? free + (most - free) * (1 - std::exp((free - wanted) / (most - free))) : wanted;
        const Vector3 palm = Maths::Dot(goal.palm, goal.palm) > 0.01f ? goal.palm : loose * Vector3(0, 1, 0);
        const Quaternion turn = Frame(Maths::TurnToward(arm, fingers, bend), palm);
        // Toward the thumb or away from it, it bends much less far.
        constexpr float mostSideways = 24;
        const float sideways = std::asin(std::clamp(Maths::Dot(arm, turn * Vector3(0, 0, 1)), -1.0f, 1.0f)) * Maths::ToDegrees;
        const float correction = std::clamp(sideways, -mostSideways, mostSideways) - sideways;
        return Maths::Slerp(loose, Maths::AngleAxis(correction, turn * Vector3(0, 1, 0)) * turn, goal.aim);
    }

    // Forearm and wrist together turn a hand by 135 degrees at most.
    static Quaternion Untwisted(const Quaternion& turn, const Quaternion& rest) {
        constexpr float most = 135;
        const Quaternion bent = Maths::Inverse(rest) * turn;
        const float twist = std::remainder(2 * std::atan2(bent.x, bent.w) * Maths::ToDegrees, 360.0f);
        return turn * Maths::AngleAxis(std::clamp(twist, -most, most) - twist, {1, 0, 0});
    }

    void BendFingers(int side) {
        const float spread = dials_[side + Spread], index = dials_[side + Index], outer = dials_[side + Outer];
        const auto bend = [&](Bones::Fingers finger, float curl, float towardThumb) {
            constexpr float mostBent[] = {86, 128, 50};  // degrees of its three joints
            const float tight = 10 * SmoothStep(0.8f, 1, curl);  // how much more the first two bend in a fist, through which one mustn't see
            for (int i = 0; i < 3; ++i) {
                const int bone = BoneOf(Bones::FingersL, side) + finger + i;
                const Quaternion sideways = i == 0 ? Maths::AngleAxis(SignOf(side) * towardThumb, {0, 1, 0}) : Quaternion();
                pose_.turns[bone] = skeleton_.LocalTurn(bone) * (sideways * Maths::AngleAxis(curl * mostBent[i] + (i < 2 ? tight : 0), {0, 0, 1}));
            }
        };
        // Bent fingers point toward the root of the thumb.
        bend(Bones::Index, index, 9 * spread - 3 * index);
        bend(Bones::Middle, dials_[side + Middle], 2 * spread);
        bend(Bones::Ring, outer, -5 * spread + 5 * outer);
        bend(Bones::Little, outer * 1.05f, -12 * spread + 11 * outer);
        BendThumb(side, dials_[side + Thumb], spread);
    }

    // A straight thumb lies beside the fingers, or is spread with them; a bent one lies across bent fingers.
    void BendThumb(int side, float curl, float spread) {
        // Where its bones point: along the hand, to the thumb's side, out of the palm.
        constexpr Vector3 beside[] = {{0.88f, 0.40f, 0.25f}, {0.96f, 0.20f, 0.17f}, {0.98f, 0.12f, 0.12f}};
        constexpr Vector3 bent[] = {{0.90f, 0.21f, 0.38f}, {0.45f, -0.70f, 0.55f}, {0.12f, -0.98f, 0.08f}};
        const int first = BoneOf(Bones::FingersL, side);
        const Quaternion hand = RestOf(BoneOf(Bones::HandL, side));
        const auto inFigure = [&](Vector3 v) { return hand * Vector3(v.x, v.z, 0) + Vector3(0, 0, v.y); };
        Quaternion parent = hand;
        for (int i = 0; i < 3; ++i) {
            const Quaternion rest = RestOf(first + i);
            const Vector3 apart = rest * Vector3(1, 0, 0);
            const Vector3 straight = Maths::Lerp(inFigure(beside[i]), apart, Maths::Clamp01(std::max(0.45f * spread, -4 * curl)));
            const Quaternion turn = Maths::Arc(apart, straight + (inFigure(bent[i]) - straight) * curl) * rest;
            pose_.turns[first + i] = Maths::Normalize(Maths::Inverse(parent) * turn);
            parent = turn;
        }
    }

    Vector3 Ankle(int side) const {
        const float heel = dials_[side + Heel];
        const Vector3 rest = RestPositionOf(Bones::FootL, side), ball = RestPositionOf(Bones::ToesL, side);
        // When the heel is raised, the foot turns about its ball; when the toes are raised, about the heel.
        const Vector3 pivot(0, 0, heel > 0 ? ball.z : rest.z - 0.03f);
        const Vector3 inFoot = Maths::AngleAxis(heel, {1, 0, 0}) * (Vector3(0, rest.y, rest.z) - pivot) + pivot;
        const Vector3 foot(SignOf(side) * dials_[side + FootOut], dials_[side + FootUp], dials_[side + FootAhead]);
        return foot * Centimetre + Heading(side) * inFoot;
    }
    Quaternion Heading(int side) const { return Maths::AngleAxis(SignOf(side) * dials_[side + Toe], {0, 1, 0}); }  // the foot's turn on the floor

    // How far the hips come down so that both legs reach the floor, by 5 centimetres at most.
    float Sinking(Vector3 base, const Quaternion& hips) const {
        constexpr float most = 0.05f;
        float missing = 0;
        for (const int side : Sides) {
            const Vector3 hip = RestPositionOf(Bones::ThighL, side), knee = RestPositionOf(Bones::ShinL, side), foot = RestPositionOf(Bones::FootL, side);
            const Vector3 leg = base + hips * (hip - skeleton_.bones[Bones::Base].at) - Ankle(side);
            const float length = (Maths::Distance(hip, knee) + Maths::Distance(knee, foot)) * 0.9985f;
            const float height = std::sqrt(std::max(0.0f, length * length - leg.x * leg.x - leg.z * leg.z));
            const float stands = 1 - Maths::Clamp01(dials_[side + FootUp] / 5);
            missing = std::max(missing, (leg.y - height) * stands);
        }
        return most * (1 - std::exp(-missing / most));
    }

    void PoseLeg(int side) {
        const Limb leg = LimbOf(side, Bones::ThighL, Leg);
        const Quaternion heading = Heading(side);
        const Vector3 between = Maths::Normalize(turns_[Bones::Hips] * Vector3(0, 0.15f, 1) + heading * Vector3(0, 0, 1));
        Vector3 ankle = Ankle(side);
        Attach(leg.upper);
        PoseLongBones(leg, ankle, Maths::AngleAxis(SignOf(side) * dials_[side + Knee], {0, 1, 0}) * between);
        const float heel = dials_[side + Heel];
        Turn(leg.end, heading * Maths::AngleAxis(heel, {1, 0, 0}) * RestOf(leg.end));
        // When only the heel is raised, the toes stay flat.
        const float flat = heel > 0 ? Maths::Clamp01(1 - dials_[side + FootUp] / 6) * heel : 0;
        const int toes = BoneOf(Bones::ToesL, side);
        Turn(toes, heading * Maths::AngleAxis(heel - flat, {1, 0, 0}) * RestOf(toes));
    }

    const Skeleton& skeleton_;
    const PoseValues& dials_;
    Pose pose_;
    std::vector<Quaternion> turns_;  // in the figure's space, like positions_
    std::vector<Vector3> positions_;
};

// The middle of her head, in the same coordinates as her right hand.
Vector3 HeadPosition(const PoseValues& dials) {
    const Skeleton& skeleton = Skeleton::Standard();
    const Vector3 neck = skeleton.bones[Bones::Neck].at, skull = skeleton.bones[Bones::Head].at - Vector3(0, Heights::Sunk, 0);
    const Quaternion head = Turned(dials[HeadTurn], dials[HeadTilt], dials[HeadNod]);
    return (neck - BetweenShoulders(skeleton) + Maths::Slerp({}, head, 0.4f) * (skull - neck) + head * Vector3(0, 0.094f, -0.002f)) / Centimetre;
}

}  // namespace

float BesideHead(const PoseValues& dials, int side, float size) {
    const Vector3 head = HeadPosition(dials) * Vector3(SignOf(side), 1, 1), from = (VectorAt(dials, side + HandOut) - head) / size;
    const float up = from.y / 15, ahead = from.z / (from.z > 0 ? 20 : 14), rest = 1 - up * up - ahead * ahead;  // the head is an ellipsoid
    return rest > 0 ? std::max(0.0f, 13.5f * std::sqrt(rest) - from.x) * size : 0;
}

Pose MakePose(const Skeleton& skeleton, const PoseValues& dials) { return Builder(skeleton, dials).Make(); }

}  // namespace tools::figures
