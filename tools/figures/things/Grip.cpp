// Closes hands around a thing. Props.h declares Grip.
#include "tools/figures/things/Props.h"

#include <algorithm>

#include "tools/figures/poses/Arms.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

constexpr float FingerRadius = 0.0075f;

// A hand: the middle of its palm, and where fingers, palm and thumb point.
struct Hand {
    Vector3 at, fingers, palm, thumb;
};

// The circle that lies in a hand with bent fingers. middle: from the wrist; x along the hand, y out of the palm
struct Hollow {
    Vector2 middle;
    float radius;

    // Through three joints
    Hollow(Vector3 a, Vector3 second, Vector3 third) {
        const Vector3 b = second - a, c = third - a;
        const float twice = 2 * (b.x * c.y - b.y * c.x), bb = b.x * b.x + b.y * b.y, cc = c.x * c.x + c.y * c.y;
        const bool isStraight = std::abs(twice) < 1e-7f;
        const Vector3 toMiddle = isStraight ? Vector3(0, 1, 0) : Vector3(c.y * bb - b.y * cc, b.x * cc - c.x * bb, 0) / twice;
        middle = {a.x + toMiddle.x, a.y + toMiddle.y};
        radius = Maths::Length(toMiddle);
    }
};

class Gripper {
public:
    Gripper(const Model& body, PoseValues& pose, bool isLeft, bool isPair)
        : body_(body), bones_(body.skeleton.bones), pose_(pose), side_(isLeft ? 0 : 1), isPair_(isPair), depth_(PalmDepth()),
          chest_(ChestMove(body.skeleton, Worlds())), shoulders_(Maths::Point(chest_, BetweenShoulders(body.skeleton))) {}

    // Closes the fingers around a thing.
    Held Close(const Grasp& grasp) {
        const float radius = std::max({grasp.closed, grasp.hanging, LeastRadius});
        const bool isThick = radius > ThickRadius;  // then it stands upright in the hand
        if (isThick) TurnPalm(Maths::Cross(Level(HandOn(side_).fingers), Vector3(0, Bones::SignOf(side_), 0)));
        const Vector2 inHand = HollowOf(CurlAround(radius), radius).middle;
        const bool isHelped = IsHelping();  // MakeRoom can move this hand farther away from the other one
        if (isThick && isHelped) MakeRoom(inHand);
        const Hand hand = HandOn(side_);
        OpenFinger(Index, Bones::Index, inHand, radius + FingerRadius);
        OpenFinger(Outer, Bones::Little, inHand, radius + FingerRadius);
        Vector3 middle = MiddleOf(hand, inHand);
        if (isHelped) middle += CloseOther(grasp, isThick, hand, middle, inHand) / 2;
        if (grasp.hanging > 0) return Placed(middle, Maths::Cross({0, 1, 0}, hand.thumb), {0, 1, 0});
        const Vector3 ahead = Maths::Direction(chest_, {0, 0, 1});  // the thing's front looks there, unless its top does
        return Placed(middle, std::abs(Maths::Dot(ahead, hand.thumb)) < 0.8f ? ahead : hand.fingers, hand.thumb);
    }

    // Takes a thing between the tips of thumb and index finger. The other fingers are softly bent.
    Held Pinch(float radius) {
        *DialsOf(side_, Middle) = 0.42f;
        *DialsOf(side_, Outer) = 0.34f;
        *DialsOf(side_, Spread) = 0.3f;
        const float wanted = 2 * (FingerRadius * 0.7f + radius);  // between the bones in both tips, which are soft
        float nearest = 1, bestIndex = 0, bestThumb = 0;
        for (float index = 0.2f; index < 0.75f; index += 0.05f)
            for (float thumb = 0; thumb < 0.95f; thumb += 0.05f) {
                *DialsOf(side_, Index) = index;
                *DialsOf(side_, Thumb) = thumb;
                const float gap = std::abs(Maths::Distance(TipOf(Bones::Index), TipOf(Bones::Thumb)) - wanted);
                if (gap < nearest) nearest = gap, bestIndex = index, bestThumb = thumb;
            }
        *DialsOf(side_, Index) = bestIndex;
        *DialsOf(side_, Thumb) = bestThumb;
        const Hand hand = HandOn(side_);
        return Placed((TipOf(Bones::Index) + TipOf(Bones::Thumb)) / 2, Maths::Direction(chest_, {0, 0, 1}),
                      Maths::Normalize(hand.fingers + hand.thumb * 0.4f));
    }

    // Lays a thing on the palm.
    Held Carry(float radius) {
        const bool isWide = radius > 0.05f;
        TurnPalm(isWide ? Vector3(0, 1, 0) : Maths::Normalize(Maths::Direction(chest_, {0, 1, 0.3f})));
        const float curl = Maths::Lerp(0.24f, 0.03f, SmoothStep(0.025f, 0.05f, radius));
        Bend(side_, curl, 0.03f);
        const Hand hand = HandOn(side_);
        // On a slanting palm, it stands on its edge. The skin yields a little.
        const float lifted = std::max(0.0f, radius - 0.012f) * Maths::Length(Maths::Cross(hand.palm, {0, 1, 0}));
        Vector3 at = hand.at + hand.palm * (depth_ + lifted) + hand.fingers * (isWide ? -0.015f : 0.008f);  // one sees fingers before a wide thing
        if (IsHelping()) {
            const Vector3 toward = Level(TargetPosition(1 - side_) - hand.at);
            if (isWide) {  // each carries a side
                Put(1 - side_, {hand.at + toward * (radius * 1.5f), Level(HandOn(1 - side_).fingers), {0, 1, 0}});
                at += toward * (radius * 0.75f);
            } else at = Cup(hand, radius);
            Bend(1 - side_, curl, 0.03f);
            if (!isWide)  // from ahead, straight thumbs would look like balls beside the fingers
                for (const int side : {0, 1}) *DialsOf(side, Thumb) = 0.65f;
        }
        return Placed(at, Maths::Cross({0, 1, 0}, hand.fingers) * -Bones::SignOf(side_), {0, 1, 0});  // so that birds look at her
    }

private:
    // Lays both hands beside each other, like a bowl. Returns where a thing of this radius stands in it.
    Vector3 Cup(const Hand& hand, float radius) {
        constexpr float apart = 0.076f, slant = 0.35f;
        const Vector3 right = Maths::Direction(chest_, {1, 0, 0}), ahead = Level(Maths::Direction(chest_, {0, 0, 1})), up(0, 1, 0);
        const Vector3 middle = (hand.at + TargetPosition(1 - side_)) / 2;
        for (const int side : {0, 1}) {
            const Vector3 outward = right * Bones::SignOf(side);
            Put(side, {middle + outward * (apart / 2), ahead, Maths::Normalize(up - outward * slant)});
        }
        return middle + up * (depth_ + radius * slant / 2) + ahead * 0.008f;
    }

    static constexpr float ThickRadius = 0.022f;
    static constexpr float LeastRadius = 0.010f;  // of what bent fingers can surround: thinner things lie in the same hollow

    static Vector3 Level(Vector3 v) { return UnitVector(Vector3(v.x, 0, v.z)); }
    std::vector<Matrix> Worlds() const { return body_.skeleton.ToWorld(MakePose(body_.skeleton, pose_)); }
    int HandOf(int side) const { return Bones::Side(Bones::HandL, side); }

    Hand HandOn(int side) const {
        const Matrix world = Worlds()[HandOf(side)];
        const Vector3 fingers = Maths::Direction(world, {1, 0, 0}), palm = Maths::Direction(world, {0, 1, 0});
        return {Maths::Point(world, {PalmAway, 0, 0}), fingers, palm, side ? Maths::Cross(palm, fingers) : Maths::Cross(fingers, palm)};
    }

    Vector3 TipOf(int finger) const { return Maths::Point(Worlds()[Bones::Side(Bones::FingersL, side_) + finger + 2], {FingerTip, 0, 0}); }

    float* DialsOf(int side, int first) { return &pose_[Sides[side] + first]; }
    // Where the pose wants a hand: in centimetres from between the shoulders, and in metres
    Vector3 Target(int side) { return {DialsOf(side, HandOut)[0] * Bones::SignOf(side), DialsOf(side, HandOut)[1], DialsOf(side, HandOut)[2]}; }
    Vector3 TargetPosition(int side) { return shoulders_ + Maths::Direction(chest_, Target(side) * Centimetre); }

    // Turns the palm of the holding hand to this direction, and its fingers as little as possible.
    void TurnPalm(Vector3 palm) {
        const Vector3 fingers = HandOn(side_).fingers;
        Put(side_, {TargetPosition(side_), Maths::Normalize(fingers - palm * Maths::Dot(fingers, palm)), palm});
    }
    // Whether the other hand is near, and holds the thing, too.
    bool IsHelping() { return !isPair_ && Maths::Distance(Target(0), Target(1)) < 20 && *DialsOf(1 - side_, Aim) > 0; }
    // The middle of a thing in a hand
    static Vector3 MiddleOf(const Hand& hand, Vector2 inHand) { return hand.at + hand.fingers * (inHand.x - PalmAway) + hand.palm * inHand.y; }

    // Moves the hand to its side of a thing that both hold, so that their fingers meet, but don't lie over each other.
    void MakeRoom(Vector2 inHand) {
        constexpr float most = 14;  // degrees between its fingers and what is ahead
        const Hand hand = HandOn(side_);
        const Vector3 ahead = Level(Maths::Direction(chest_, {0, 0, 1})), middle = MiddleOf(hand, inHand);
        const float angle = Maths::Angle(hand.fingers, ahead);
        if (angle <= most) return;
        const Quaternion turn = Maths::Slerp({}, Maths::Arc(hand.fingers, ahead), 1 - most / angle);
        Put(side_, {middle + turn * (hand.at - middle), turn * hand.fingers, turn * hand.palm});
    }

    // Closes the other hand around the thing, too. Returns the offset between the hands. middle: of the thing; inHand: the same from the first hand
    Vector3 CloseOther(const Grasp& grasp, bool isThick, const Hand& hand, Vector3 middle, Vector2 inHand) {
        const Vector3 right = Maths::Direction(chest_, {1, 0, 0}), apart = right * (-Bones::SignOf(side_) * grasp.apart);
        Hand other = Opposite(hand, right);
        // On a stick, one hand is above the other: the one that the pose has higher.
        const bool isOnStick = !isThick && grasp.apart <= 0, isBelow = Target(1 - side_).y <= Target(side_).y;
        const float below = isOnStick ? (isBelow ? 0.072f : -0.072f) : 0;
        other.at = middle + apart - hand.thumb * below - other.fingers * (inHand.x - PalmAway) - other.palm * inHand.y;
        if (isThick) other.at += Maths::Direction(chest_, {0, -0.6f, 1}) * (FingerRadius * 2.2f);  // where fingers meet, its are in front
        Put(1 - side_, {other.at, other.fingers, other.palm});
        std::copy_n(DialsOf(side_, Index), Spread - Index + 1, DialsOf(1 - side_, Index));
        return apart;
    }
    // The directions of a hand that holds the same thing from the other side. Its thumb points along the thing, too.
    Hand Opposite(const Hand& hand, Vector3 right) const {
        Hand other{{}, hand.fingers - right * (2 * Maths::Dot(hand.fingers, right)), {}, hand.thumb};
        other.fingers = Maths::Normalize(other.fingers - other.thumb * Maths::Dot(other.fingers, other.thumb));
        other.palm = Bones::PalmOf(side_, other.thumb, other.fingers);
        return other;
    }
    void Put(int side, const HandPlace& hand) { PutHand(pose_, body_.skeleton, chest_, Sides[side], hand); }

    void Bend(int side, float curl, float radius) {
        for (const int finger : {Index, Middle, Outer}) *DialsOf(side, finger) = curl;
        *DialsOf(side, Thumb) = Maths::Lerp(0.66f, 0.1f, SmoothStep(0.006f, 0.036f, radius));
        *DialsOf(side, Spread) = 0;
    }

    // Bends the fingers, and returns the circle through the joints of the middle one. A thing of this radius lies on the palm, not in it.
    Hollow HollowOf(float curl, float radius) {
        Bend(side_, curl, radius);
        const std::vector<Matrix> worlds = Worlds();
        const Matrix back = Maths::Inverse(worlds[HandOf(side_)]);
        const int finger = Bones::Side(Bones::FingersL, side_) + Bones::Middle;
        const auto joint = [&](int i) { return Maths::Point(back, Maths::Point(worlds[finger + i], {})); };
        Hollow hollow(joint(0), joint(1), joint(2));
        hollow.middle.y = std::max(hollow.middle.y, depth_ + radius);
        return hollow;
    }
    // How far fingers bend around something of this radius
    float CurlAround(float radius) {
        float least = 0.05f, most = 0.95f;
        for (int i = 0; i < 8; ++i) {
            const float curl = (least + most) / 2;
            const bool isTooWide = HollowOf(curl, radius).radius - FingerRadius > radius;
            (isTooWide ? least : most) = curl;
        }
        return least;
    }

    // Opens a finger that is shorter than the middle one until its end is at this distance from the middle of what she holds. It opens only a
    // little: otherwise she would seem to hold nothing.
    void OpenFinger(int dial, int finger, Vector2 middle, float distance) {
        float most = *DialsOf(side_, dial), least = most * 0.8f;
        for (int i = 0; i < 7; ++i) {
            const float curl = *DialsOf(side_, dial) = (least + most) / 2;
            const std::vector<Matrix> worlds = Worlds();
            const int bone = Bones::Side(Bones::FingersL + finger + 2, side_);
            const Vector3 end = Maths::Point(Maths::Inverse(worlds[HandOf(side_)]), Maths::Point(worlds[bone], {}));
            const bool isAway = std::hypot(end.x - middle.x, end.y - middle.y) > distance;
            (isAway ? least : most) = curl;
        }
    }

    float PalmDepth() const {
        const Matrix back = Maths::Inverse(Maths::Transform(bones_[HandOf(side_)].at, bones_[HandOf(side_)].turn, {1, 1, 1}));
        float depth = 0;
        for (const Part& part : body_.parts)
            for (const Vertex& vertex : part.solid.vertices) {
                if (vertex.weights.bones[0] != HandOf(side_)) continue;
                const Vector3 at = Maths::Point(back, vertex.at);
                if (at.x > 0.035f && at.x < 0.062f && std::abs(at.z) < 0.014f && at.y < 0.03f) depth = std::max(depth, at.y);
            }
        return depth;
    }

    // A thing's position in the figure at rest
    Held Placed(Vector3 at, Vector3 side, Vector3 up) const {
        const int hand = HandOf(side_);
        const Matrix rest = Maths::Transform(bones_[hand].at, bones_[hand].turn, {1, 1, 1}) * Maths::Inverse(Worlds()[hand]);
        const Vector3 across = Maths::Normalize(side - up * Maths::Dot(side, up));
        return {Maths::Point(rest, at), Maths::Direction(rest, across), Maths::Direction(rest, up), Maths::Direction(rest, Maths::Cross(across, up)),
                hand};
    }

    const Model& body_;
    const std::vector<figures::Bone>& bones_;
    PoseValues& pose_;
    const int side_;           // of the hand that holds: 0 left, 1 right
    const bool isPair_;        // the other hand holds another thing
    const float depth_;        // of its palm
    const Matrix chest_;       // as it is turned
    const Vector3 shoulders_;  // the point between them, from which poses measure hands
};

}  // namespace

Held Grip(const Model& body, PoseValues& pose, const Grasp& grasp, bool isLeft) {
    Gripper gripper(body, pose, isLeft, grasp.isPair);
    if (grasp.pinched > 0) return gripper.Pinch(grasp.pinched);
    return grasp.standing > 0 ? gripper.Carry(grasp.standing) : gripper.Close(grasp);
}

}  // namespace tools::figures
