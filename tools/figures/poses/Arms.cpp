#include "tools/figures/poses/Arms.h"

#include "tools/figures/body/Body.h"
#include "tools/figures/poses/Limb.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

// What the dials tell of a hand, in the figure's space.
struct HandGoal {
    Vector3 hand;  // its position from the middle between the shoulders, as if the chest were upright
    Vector3 palmAt, wrist;
    Vector3 fingers, palm;  // where they point; zero if that isn't told
    float aim;              // 0: the hand follows the arm; 1: it points there
    float pointing;         // how much the fingers' direction counts: 0 if it isn't told
};

// An arm while it is being posed. Each step takes it and returns it corrected.
struct ArmPose {
    Vector3 wrist;
    Vector3 pole;                     // where the elbow points
    Quaternion upper, forearm, hand;  // how the bones are turned: WithBones computes them from wrist and pole
};

class ArmPoser {
public:
    ArmPoser(const Skeleton& skeleton, const PoseValues& dials, int side, const TrunkPose& trunk)
        : skeleton_(skeleton), dials_(dials), side_(side), trunk_(trunk), limb_(Arm, skeleton, BoneOf(Bones::UpperArmL, side)), goal_(Goal()),
          collar_(Maths::Normalize(CollarTurn())), shoulder_(ShoulderPosition()) {}

    ArmTurns Make() const {
        ArmPose arm = Usual();
        arm = TowardFingers(arm);
        arm = BelowPalm(arm);
        arm = OutsideTrunk(arm);
        arm = WithPalm(arm);
        return {collar_, arm.upper, arm.forearm, arm.hand};
    }

private:
    float DialOf(int dial) const { return dials_[side_ + dial]; }
    // How much the arm is corrected for the palm's direction, 0 .. 1. Dances let wrists bend less: there, full corrections would make quick arms
    // restless.
    float PalmCounts() const { return SmoothStep(20, 50, DialOf(WristBend)); }
    // Three dials as a vector in the figure's space.
    Vector3 Told(int first) const { return VectorAt(dials_, side_ + first) * Vector3(SignOf(side_), 1, 1); }

    HandGoal Goal() const {
        HandGoal goal;
        goal.hand = Told(HandOut) * Centimetre;
        const Vector3 middle = trunk_.chestAt + trunk_.chest * (BetweenShoulders(skeleton_) - skeleton_.bones[Bones::Chest].at);
        const float rests = SmoothStep(0.5f, 1, DialOf(Resting));  // a hand comes near her before it lies on her clothes
        const Lying lying = OnClothes(BetweenShoulders(skeleton_) + goal.hand);
        goal.palmAt = goal.wrist = Maths::Lerp(middle + trunk_.chest * goal.hand, lying.at, rests);
        const Quaternion axes = Maths::Slerp(trunk_.chest, lying.turn, rests);
        goal.palm = axes * Told(PalmOut);
        goal.fingers = axes * Told(FingersOut);
        goal.aim = Maths::Clamp01(DialOf(Aim));
        // Between two poses, it can appear or turn around.
        goal.pointing = SmoothStep(0.1f, 0.5f, Maths::Length(goal.fingers));
        if (goal.pointing > 0) {  // the dials give the palm's position, and the wrist is behind it
            goal.fingers = Maths::Normalize(goal.fingers);
            goal.wrist -= goal.fingers * (PalmAway * goal.aim * goal.pointing);
        }
        return goal;
    }

    // Where a palm is that lies on the clothes of her trunk, and how these are turned there. at: its position while she is at rest
    struct Lying {
        Vector3 at;
        Quaternion turn;
    };
    Lying OnClothes(Vector3 at) const {
        constexpr float thickness = 0.031f;  // of clothes and half of a hand
        const float angle = std::atan2(at.x, at.z), radius = TrunkRadius(angle, at.y) + thickness;
        at = {std::sin(angle) * radius, at.y, std::cos(angle) * radius};
        const auto carried = [&](int bone, Vector3 to, const Quaternion& turn) { return to + turn * (at - skeleton_.bones[bone].at); };
        const float share = SmoothStep(0.93f, 1.15f, at.y);  // of the chest; the hips carry the waist
        return {Maths::Lerp(carried(Bones::Base, trunk_.hipsAt, trunk_.hips), carried(Bones::Chest, trunk_.chestAt, trunk_.chest), share),
                Maths::Slerp(trunk_.hips, trunk_.chest, share)};
    }

    // Shoulders follow the hands up, ahead and back.
    Quaternion CollarTurn() const {
        const Vector3 hand = goal_.hand;
        const float sign = SignOf(side_), outward = sign * hand.x, spread = SmoothStep(0.1f, 0.45f, outward) * SmoothStep(-0.3f, 0, hand.y);
        const float lift = 34 * SmoothStep(-0.05f, 0.42f, hand.y) + 4 * spread + DialOf(Shoulder);
        const float ahead = 16 * SmoothStep(0.15f, 0.45f, hand.z) - 10 * SmoothStep(0, -0.2f, hand.z) + 10 * SmoothStep(0.05f, -0.15f, outward);
        return trunk_.chest * Maths::AngleAxis(-sign * ahead, {0, 1, 0}) * Maths::AngleAxis(sign * lift, {0, 0, 1}) *
               skeleton_.bones[BoneOf(Bones::CollarL, side_)].turn;
    }

    Vector3 ShoulderPosition() const {
        const int collar = BoneOf(Bones::CollarL, side_);
        const Quaternion chest = Maths::Normalize(trunk_.chest * skeleton_.bones[Bones::Chest].turn);
        return trunk_.chestAt + chest * skeleton_.LocalAt(collar) + collar_ * skeleton_.LocalAt(collar + 1);
    }

    // The elbow points where it does for such a place of the hand, turned as the dials tell.
    ArmPose Usual() const {
        const Vector3 direction = Maths::Normalize(goal_.wrist - shoulder_);
        const Vector3 pole = trunk_.chest * ElbowPole(goal_.hand, Maths::Inverse(trunk_.chest) * direction);
        return {goal_.wrist, Maths::AngleAxis(SignOf(side_) * DialOf(Elbow), direction) * pole, {}, {}, {}};
    }

    // Where the elbow points, if the chest is upright.
    // hand: its position from the middle between the shoulders; arm: the direction from the shoulder to the wrist
    Vector3 ElbowPole(Vector3 hand, Vector3 arm) const {
        const float outward = SignOf(side_) * hand.x;
        struct Change {
            float share;     // how far the hand is there
            Vector3 toward;  // how the elbow's direction changes then. Of all directions here, x is outward
        };
        const Change changes[] = {
            {SmoothStep(-0.05f, 0.20f, hand.y), {0, -0.40f, 0.45f}},  // at the height of the head: the elbow hangs below it
            {SmoothStep(0.20f, 0.42f, hand.y), {0.55f, 0.65f, 0}},    // above the head: it stands out beside it
            {SmoothStep(0.16f, -0.05f, outward), {-0.12f, 0, 0}},     // before the chest: it is nearer to the trunk
            {SmoothStep(0.04f, -0.10f, outward), {0, 0, 0.90f}},      // beyond the middle: the arm stays before the body
        };
        Vector3 pole{0.55f, -0.62f, -0.62f};
        for (const auto& [share, toward] : changes) pole += toward * share;
        // The elbow of a hanging or drawn back arm points back.
        const Vector3 back{0.2f + 0.8f * SmoothStep(0, -0.5f, arm.z), 0.15f, -0.97f};
        const float drawnBack = SmoothStep(0.35f, -0.1f, arm.z) * SmoothStep(0.3f, -0.3f, arm.y);
        return Maths::Lerp(pole, back, drawnBack) * Vector3(SignOf(side_), 1, 1);
    }

    // Turns the elbow around the line from shoulder to wrist, so that the hand continues the forearm's line more nearly.
    ArmPose TowardFingers(ArmPose arm) const {
        const float share = goal_.aim * goal_.pointing;
        if (share == 0) return arm;
        const auto [elbow, wrist] = limb_.Bend(shoulder_, arm.wrist, arm.pole);
        arm.pole = Maths::AngleAxis(ElbowTurn(wrist, elbow) * share, Maths::Normalize(arm.wrist - shoulder_)) * arm.pole;
        return arm;
    }
    // By how many degrees it turns. It doesn't come near the middle of the body.
    float ElbowTurn(Vector3 wrist, Vector3 elbow) const {
        constexpr float most = 30;
        const Vector3 line = Maths::Normalize(wrist - shoulder_);
        const Vector3 offset = elbow - shoulder_ - line * Maths::Dot(elbow - shoulder_, line);  // of the elbow from that line
        const float distance = Maths::Length(offset);
        if (distance < 1e-4f) return 0;
        const Vector3 away = offset / distance, around = Maths::Cross(line, away);  // around: where a positive turn moves the elbow

        // The elbow turns toward the line on which the fingers lie, and more if the wrist is bent far.
        const float bend = std::min(Maths::Angle(wrist - elbow, goal_.fingers), DialOf(WristBend));
        const float toFingers = Maths::Dot(line, Maths::Cross(away, goal_.fingers * -1));
        const float turn = most * std::clamp(toFingers * 1.5f, -1.0f, 1.0f) * SmoothStep(20, 60, bend);

        const Vector3 outward = trunk_.chest * Vector3(SignOf(side_), 0, 0);
        const float movesInward = SmoothStep(0, 0.3f, -turn * Maths::Dot(around, outward) / most);
        const float isNearMiddle = SmoothStep(0.24f, 0.10f, Maths::Dot(elbow - trunk_.chestAt, outward));
        return turn * (1 - movesInward * isNearMiddle);
    }

    // A forearm can't turn the palm up while the elbow points outward. So the elbow turns around the line from shoulder to wrist, inward and down,
    // until it is on the side to which the back of the hand looks.
    ArmPose BelowPalm(ArmPose arm) const {
        const Vector3 axis = Maths::Normalize(arm.wrist - shoulder_) * -SignOf(side_);  // around it, a positive turn moves the elbow inward
        const auto acrossAxis = [&](Vector3 v) { return v - axis * Maths::Dot(v, axis); };
        const Vector3 elbow = acrossAxis(limb_.Bend(shoulder_, arm.wrist, arm.pole).joint - shoulder_);
        const Vector3 back = acrossAxis(goal_.palm * -1);  // of the hand
        // From the elbow to the back of the hand, -180 .. 180 degrees
        const float angle = std::atan2(Maths::Dot(Maths::Cross(elbow, back), axis), Maths::Dot(elbow, back)) * Maths::ToDegrees;
        constexpr float most = 48;
        const float turn = std::clamp(angle, 0.0f, most) * SmoothStep(170, 120, angle);  // near 180 degrees, it could as well turn outward

        // Shares of this turn, 0 .. 1. It isn't wanted if the elbow would rise, if the hand is near her middle, above or behind her, or if the palm
        // may look anywhere.
        const Vector3 elbowMoves = Maths::Normalize(Maths::Cross(axis, elbow)), hand = goal_.hand;
        const float movesDown = SmoothStep(0.1f, -0.3f, Maths::Dot(elbowMoves, trunk_.chest * Vector3(0, 1, 0)));
        const float isBesideHer = SmoothStep(0.04f, 0.13f, SignOf(side_) * hand.x) * SmoothStep(0.28f, 0.14f, hand.y) * SmoothStep(0, 0.24f, hand.z);
        const float isTold = SmoothStep(0.2f, 0.6f, Maths::Length(back)) * goal_.aim * goal_.pointing * PalmCounts();
        arm.pole = Maths::AngleAxis(turn * movesDown * isBesideHer * isTold, axis) * arm.pole;
        return arm;
    }

    // Turns the elbow's direction until the upper arm doesn't cut through her trunk.
    ArmPose OutsideTrunk(ArmPose arm) const {
        constexpr float thickness = 0.03f;  // half of the arm's
        const Vector3 line = Maths::Normalize(arm.wrist - shoulder_);
        for (int correction = 0; correction < 8; ++correction) {
            const Vector3 elbow = limb_.Bend(shoulder_, arm.wrist, arm.pole).joint;
            float turn = 0;  // the largest that a part of the arm needs, in radians
            for (const float share : {0.6f, 0.8f, 1.0f}) {
                const Vector3 part = (elbow - shoulder_) * share, offset = part - line * Maths::Dot(part, line);
                // at: where this part would be if she stood upright
                const Vector3 at = Maths::Inverse(trunk_.chest) * (shoulder_ + part - trunk_.chestAt) + skeleton_.bones[Bones::Chest].at;
                const float distance = std::hypot(at.x, at.z), depth = TrunkRadius(std::atan2(at.x, at.z), at.y) + thickness - distance;
                if (depth <= 0 || distance < 0.01f) continue;
                const Vector3 outward = trunk_.chest * Vector3(at.x / distance, 0, at.z / distance);
                const float needed = depth * Maths::Dot(Maths::Cross(line, offset), outward) / std::max(Maths::Dot(offset, offset), 1e-4f);
                if (std::abs(needed) > std::abs(turn)) turn = needed;
            }
            if (turn == 0) break;
            arm.pole = Maths::AngleAxis(turn * Maths::ToDegrees, line) * arm.pole;
        }
        return arm;
    }

    // Moves the wrist until the palm is where it should be, as the wrist doesn't bend as far as told.
    ArmPose WithPalm(ArmPose arm) const {
        const float share = goal_.aim > 0 ? goal_.pointing * PalmCounts() : 0;
        const Vector3 told = arm.wrist;
        arm = WithBones(arm);
        for (int correction = 0; correction < 3 && share > 0; ++correction) {
            arm.wrist = Maths::Lerp(told, goal_.palmAt - arm.hand * Vector3(1, 0, 0) * (PalmAway * goal_.aim), share);
            arm = WithBones(arm);
        }
        return arm;
    }
    ArmPose WithBones(ArmPose arm) const {
        const Limb::Bones bones = limb_.Pose(shoulder_, arm.wrist, arm.pole);
        return {bones.end, arm.pole, bones.upper, bones.lower, HandTurn(bones)};
    }

    // How a hand is turned whose fingers and palm point where they should, as far as the wrist bends.
    Quaternion HandTurn(const Limb::Bones& bones) const {
        const Quaternion loose = bones.lower * skeleton_.LocalTurn(BoneOf(Bones::HandL, side_));
        if (goal_.aim == 0) return loose;
        const Vector3 arm = Maths::Normalize(bones.end - bones.joint), fingers = Maths::Lerp(goal_.fingers, arm, 1 - goal_.pointing);
        const float most = DialOf(WristBend), wanted = Maths::Angle(arm, fingers), free = most * 0.5f;
        const float bend = wanted > free ? free + (most - free) * (1 - std::exp((free - wanted) / (most - free))) : wanted;
        const Vector3 palm = Maths::Dot(goal_.palm, goal_.palm) > 0.01f ? goal_.palm : loose * Vector3(0, 1, 0);
        const Quaternion turn = Untwisted(Frame(Maths::TurnToward(arm, fingers, bend), palm), loose);
        // Toward the thumb or away from it, it bends much less far.
        constexpr float mostSideways = 24;
        const float sideways = std::asin(std::clamp(Maths::Dot(arm, turn * Vector3(0, 0, 1)), -1.0f, 1.0f)) * Maths::ToDegrees;
        const float correction = std::clamp(sideways, -mostSideways, mostSideways) - sideways;
        return Maths::Slerp(loose, Maths::AngleAxis(correction, turn * Vector3(0, 1, 0)) * turn, goal_.aim);
    }

    // Forearm and wrist together turn a hand by 135 degrees at most around itself. loose: how it is turned if it follows the forearm
    static Quaternion Untwisted(const Quaternion& hand, const Quaternion& loose) {
        constexpr float most = 135;
        const Quaternion bent = Maths::Inverse(loose) * hand;
        const float twist = std::remainder(2 * std::atan2(bent.x, bent.w) * Maths::ToDegrees, 360.0f);
        return hand * Maths::AngleAxis(std::clamp(twist, -most, most) - twist, {1, 0, 0});
    }

    const Skeleton& skeleton_;
    const PoseValues& dials_;
    const int side_;
    const TrunkPose& trunk_;
    const Limb limb_;
    const HandGoal goal_;
    const Quaternion collar_;
    const Vector3 shoulder_;
};

}  // namespace

ArmTurns PoseArm(const Skeleton& skeleton, const PoseValues& dials, int side, const TrunkPose& trunk) {
    return ArmPoser(skeleton, dials, side, trunk).Make();
}

Matrix ChestMove(const Skeleton& skeleton, const std::vector<Matrix>& worlds) {
    const Bone& rest = skeleton.bones[Bones::Chest];
    return worlds[Bones::Chest] * Maths::Inverse(Maths::Transform(rest.at, rest.turn, {1, 1, 1}));
}

void PutHand(PoseValues& dials, const Skeleton& skeleton, const Matrix& chestMove, int side, const HandPlace& hand) {
    const Matrix back = Maths::Inverse(chestMove);
    const auto tell = [&](int first, Vector3 value) {
        std::ranges::copy(std::array{value.x * SignOf(side), value.y, value.z}, &dials[side + first]);
    };
    tell(HandOut, (Maths::Point(back, hand.at) - BetweenShoulders(skeleton)) / Centimetre);
    tell(FingersOut, Maths::Direction(back, hand.fingers));
    tell(PalmOut, Maths::Direction(back, hand.palm));
    dials[side + Aim] = 1;
}

}  // namespace tools::figures
