#include "tools/figures/poses/Poser.h"

#include "tools/figures/poses/Arms.h"
#include "tools/figures/poses/Limb.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

PoseValues Standing() {
    // HandOut: so far that hands don't touch wide skirts
    constexpr std::pair<int, float> relaxed[] = {
        {HandOut, 23},  {HandUp, -34.5f}, {HandAhead, 5},  {Index, 0.16f},  {Middle, 0.27f},
        {Outer, 0.36f}, {Thumb, 0.25f},   {WristBend, 56}, {FootOut, 5.6f}, {Toe, 6},
    };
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

// Leans first, then tilts, then turns.
Quaternion Turned(float turn, float tilt, float lean) {
    return Maths::AngleAxis(turn, {0, 1, 0}) * Maths::AngleAxis(-tilt, {0, 0, 1}) * Maths::AngleAxis(lean, {1, 0, 0});
}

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
            const ArmTurns arm = PoseArm(skeleton_, dials_, side, {positions_[Bones::Base], positions_[Bones::Chest], turns_[Bones::Base], chest});
            const int collar = BoneOf(Bones::CollarL, side);
            Turn(collar, arm.collar);
            Turn(collar + 1, arm.upper);
            Turn(collar + 2, arm.forearm);
            Turn(collar + 3, arm.hand);
            BendFingers(side);
            PoseLeg(side);
        }
        return std::move(pose_);
    }

private:
    Vector3 RestPositionOf(int left, int side) const { return skeleton_.bones[BoneOf(left, side)].at; }  // at rest
    const Quaternion& RestOf(int bone) const { return skeleton_.bones[bone].turn; }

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

    void BendFingers(int side) {
        const float spread = dials_[side + Spread], index = dials_[side + Index], outer = dials_[side + Outer];
        const auto bend = [&](Bones::Fingers finger, float curl, float towardThumb) {
            constexpr float mostBent[] = {86, 128, 50};          // degrees of its three joints
            const float tight = 10 * SmoothStep(0.8f, 1, curl);  // how much more the first two bend in a fist, through which one mustn't see
            for (int i = 0; i < 3; ++i) {
                const int bone = BoneOf(Bones::FingersL, side) + finger + i;
                const Quaternion sideways = i == 0 ? Maths::AngleAxis(SignOf(side) * towardThumb, {0, 1, 0}) : Quaternion();
                pose_.turns[bone] = skeleton_.LocalTurn(bone) * (sideways * Maths::AngleAxis(curl * mostBent[i] + (i < 2 ? tight : 0), {0, 0, 1}));
            }
        };
        // Bent fingers point toward the root of the thumb.
        bend(Bones::Index, index, 10 * spread - 3 * index);
        bend(Bones::Middle, dials_[side + Middle], 2 * spread);
        bend(Bones::Ring, outer, -5 * spread + 5 * outer);
        bend(Bones::Little, outer * (0.6f + 0.45f * outer), -15 * spread + 11 * outer);  // straighter than the ring finger, but in a fist
        BendThumb(side, dials_[side + Thumb], spread);
    }

    // A straight thumb lies beside the fingers, or is spread with them; a bent one lies across bent fingers.
    void BendThumb(int side, float curl, float spread) {
        // Where its bones point: along the hand, to the thumb's side, out of the palm.
        constexpr Vector3 beside[] = {{0.88f, 0.40f, 0.25f}, {0.96f, 0.20f, 0.17f}, {0.98f, 0.12f, 0.12f}};
        constexpr Vector3 spreadOut[] = {{0.78f, 0.54f, 0.30f}, {0.86f, 0.48f, 0.14f}, {0.93f, 0.36f, 0.06f}};
        constexpr Vector3 bent[] = {{0.90f, 0.21f, 0.38f}, {0.45f, -0.70f, 0.55f}, {0.12f, -0.98f, 0.08f}};
        const int first = BoneOf(Bones::FingersL, side);
        const Quaternion hand = RestOf(BoneOf(Bones::HandL, side));
        const auto inFigure = [&](Vector3 v) { return hand * Vector3(v.x, v.z, 0) + Vector3(0, 0, v.y); };
        Quaternion parent = hand;
        for (int i = 0; i < 3; ++i) {
            const Quaternion rest = RestOf(first + i);
            const Vector3 apart = rest * Vector3(1, 0, 0);
            const Vector3 raised = Maths::Lerp(inFigure(beside[i]), apart, Maths::Clamp01(-4 * curl));
            const Vector3 straight = Maths::Lerp(raised, inFigure(spreadOut[i]), Maths::Clamp01(spread));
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
            const Vector3 hip = RestPositionOf(Bones::ThighL, side), knee = RestPositionOf(Bones::ShinL, side),
                          foot = RestPositionOf(Bones::FootL, side);
            const Vector3 leg = base + hips * (hip - skeleton_.bones[Bones::Base].at) - Ankle(side);
            const float length = (Maths::Distance(hip, knee) + Maths::Distance(knee, foot)) * 0.9985f;
            const float height = std::sqrt(std::max(0.0f, length * length - leg.x * leg.x - leg.z * leg.z));
            const float stands = 1 - Maths::Clamp01(dials_[side + FootUp] / 5);
            missing = std::max(missing, (leg.y - height) * stands);
        }
        return most * (1 - std::exp(-missing / most));
    }

    void PoseLeg(int side) {
        const int thigh = BoneOf(Bones::ThighL, side), foot = thigh + 2;
        const Quaternion heading = Heading(side);
        const Vector3 between = Maths::Normalize(turns_[Bones::Hips] * Vector3(0, 0.15f, 1) + heading * Vector3(0, 0, 1));
        Attach(thigh);
        const Limb::Bones leg = Limb(Leg, skeleton_, thigh)
                                    .Pose(positions_[thigh], Ankle(side), Maths::AngleAxis(SignOf(side) * dials_[side + Knee], {0, 1, 0}) * between);
        Turn(thigh, leg.upper);
        Turn(thigh + 1, leg.lower);
        const float heel = dials_[side + Heel];
        Turn(foot, heading * Maths::AngleAxis(heel, {1, 0, 0}) * RestOf(foot));
        // When only the heel is raised, the toes stay flat.
        const float flat = heel > 0 ? Maths::Clamp01(1 - dials_[side + FootUp] / 6) * heel : 0;
        Turn(foot + 1, heading * Maths::AngleAxis(heel - flat, {1, 0, 0}) * RestOf(foot + 1));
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
