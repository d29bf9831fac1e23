// Makes hands and nails. Body.h declares these functions.
#include "tools/figures/body/Body.h"

namespace tools::figures {

namespace {

struct Finger {
    int bone;         // the first of its three
    float half, tip;  // half its width, and its length beyond the last joint
    bool isThumb = false;
    int Hand() const { return bone < Bones::FingersR ? Bones::HandL : Bones::HandR; }
};

// From the thumb on
std::array<Finger, 5> FingersOf(int side) {
    const int first = Bones::Side(Bones::FingersL, side);
    return {{{first + Bones::Thumb, 0.0058f, 0.0178f, true},
             {first + Bones::Index, 0.0050f, 0.0178f},
             {first + Bones::Middle, 0.0052f, 0.0186f},
             {first + Bones::Ring, 0.0049f, 0.0180f},
             {first + Bones::Little, 0.0043f, 0.0160f}}};
}

// The directions across a finger and out of its back.
struct FingerAxes {
    Vector3 across, back;
};

// roots: the hand's four corners around the finger. The first two are on the back of the hand, the others on the palm; the first and the last are
// nearer to the thumb. Those of the thumb itself have another order.
FingerAxes AxesOf(const Bone& joint, const std::array<Vector3, 4>& roots) {
    const Vector3 toThumb = roots[0] + roots[3] - roots[1] - roots[2], toBack = roots[0] + roots[1] - roots[2] - roots[3];
    Vector3 back = joint.turn * Vector3(0, 1, 0), across = Maths::Normalize(Maths::Cross(joint.turn * Vector3(1, 0, 0), back));
    if (std::abs(Maths::Dot(across, toThumb)) < std::abs(Maths::Dot(back, toThumb))) std::swap(across, back);
    return {Maths::Dot(across, toThumb) < 0 ? -across : across, Maths::Dot(back, toBack) < 0 ? -back : back};
}

// A ring around a finger: the joint from which it is measured, its distance from there, its width as a share of the finger's.
struct FingerRing {
    int joint;
    float distance, width;
    Weights weights;
};

// begin: the first ring's distance from the finger's root
std::vector<FingerRing> RingsOf(const Finger& finger, float begin) {
    const int hand = finger.Hand(), first = finger.bone, second = first + 1, last = first + 2;
    const float ofHand = finger.isThumb ? 0.3f : 0.25f;
    return {{0, begin, finger.isThumb ? 1.45f : 1.04f, {{hand, ofHand}, {first, 1 - ofHand}}},
            {1, -0.0030f, 1.0f, {{first, 0.80f}, {second, 0.20f}}},
            {1, 0.0030f, 1.0f, {{first, 0.20f}, {second, 0.80f}}},
            {2, 0, 0.94f, {{second, 0.5f}, {last, 0.5f}}},
            {2, finger.tip * 0.50f, 0.87f, last},
            {2, finger.tip * 0.85f, 0.64f, last},
            {2, finger.tip * 1.03f, 0.25f, last}};
}

// Connects two rings of four vertices with quads that face outward.
void AddWall(Solid& body, const std::vector<int>& ring, const std::vector<int>& next) {
    Vector3 middle;
    for (int i = 0; i < 4; ++i) middle += (body.vertices[ring[i]].at + body.vertices[next[i]].at) / 8;
    float outward = 0;
    for (int i = 0; i < 4; ++i) {
        const int n = (i + 1) % 4;
        const Vector3 a = body.vertices[ring[i]].at, b = body.vertices[ring[n]].at, c = body.vertices[next[n]].at, d = body.vertices[next[i]].at;
        outward += Maths::Dot(Maths::Cross(c - a, d - b), (a + b + c + d) * 0.25f - middle);
    }
    if (outward > 0) body.Bridge(ring, next, Solid::Closed);
    else body.Bridge(next, ring, Solid::Closed);
}

// ring: the vertices at the finger's root, in the order that AxesOf explains
void AddFinger(Solid& body, const Finger& finger, std::vector<int> ring) {
    const Bone* const joints = &Skeleton::Standard().bones[finger.bone];
    const Vector3 root = joints->at, direction = joints->turn * Vector3(1, 0, 0);
    std::array<Vector3, 4> roots;
    for (int i = 0; i < 4; ++i) roots[i] = body.vertices[ring[i]].at;
    const auto [across, back] = AxesOf(*joints, roots);
    // Except on the thumb, the first ring lies beyond all corners of the root: walls that run backwards would show their inner side.
    float begin = finger.isThumb ? 0.022f : 0.007f;
    if (!finger.isThumb)
        for (const Vector3& corner : roots) begin = std::max(begin, Maths::Dot(corner - root, direction) + 0.003f);
    for (const FingerRing& each : RingsOf(finger, begin)) {
        const Quaternion bent = joints[each.joint].turn * Maths::Inverse(joints->turn);
        const Vector3 middle = joints[each.joint].at + bent * direction * each.distance;
        const float half = finger.half * each.width * 1.02f, onArm = Knuckles + Maths::Dot(middle - root, direction);
        std::vector<int> next;
        for (const auto& [x, y] : {std::pair{1.0f, 1.0f}, {-1.0f, 1.0f}, {-1.0f, -1.0f}, {1.0f, -1.0f}})
            next.push_back(body.Add(Vertex(middle + bent * (across * (x * half) + back * (y * half * 0.95f)), each.weights, onArm)));
        AddWall(body, ring, next);
        ring = next;
    }
    // The polygon that closes the fingertip must face away from the hand.
    const auto tip = [&](int i) { return body.vertices[ring[i]].at; };
    if (Maths::Dot(Maths::Cross(tip(1) - tip(0), tip(2) - tip(0)), direction) < 0) std::ranges::reverse(ring);
    body.Quad(ring[0], ring[1], ring[2], ring[3]);
}

// A ring around the palm. distance: from the wrist; shift: toward the thumb
struct PalmRing {
    float distance, halfWidth, halfThickness, shift;
    float ball;  // how high the ball of the thumb is. That of the little finger is half as high, and the palm is hollow between them.
};
constexpr PalmRing PalmRings[] = {
    {0.0130f, 0.0150f, 0.0110f, 0.001f, 0.006f},
    {0.0360f, 0.0214f, 0.0104f, 0.001f, 0.007f},
    {0.0605f, 0.0224f, 0.0080f, 0, 0},
};
constexpr int Inside[] = {9, 0, 1, 2, 3}, Outside[] = {8, 7, 6, 5, 4};  // its vertices on the palm and on the back of the hand, from the thumb on

std::vector<int> AddPalmRing(Solid& body, int side, int number) {
    const Skeleton& s = Skeleton::Standard();
    const int hand = Bones::Side(Bones::HandL, side), outer = Bones::Side(Bones::FingersL, side) + Bones::InPalm;
    const Bone& upperArm = s.bones[Bones::Side(Bones::UpperArmL, side)];
    const Vector3 arm = upperArm.turn * Vector3(1, 0, 0), wrist = upperArm.at + arm * Wrist, palm = s.bones[hand].turn * Vector3(0, 1, 0);
    const auto& [distance, halfWidth, halfThickness, shift, ball] = PalmRings[number];
    const bool isFirst = number == 0, isLast = number == 2;
    std::vector<int> ring(10);
    for (int i = 0; i < 5; ++i) {
        const float t = 1 - i * 0.5f;  // 1 beside the thumb .. -1 at the little finger
        // Knuckles lie on an arc.
        const float bow = isLast ? 0.005f * (1 - t * t) - 0.009f * Maths::Clamp01(-t) : 0;
        const Vector3 middle = wrist + arm * (distance + bow) + Vector3(0, 0, t * halfWidth + shift);
        const float pulled = std::max(0.0f, -t * 0.6f);  // by the outer fingers
        const Weights weights =
            isFirst ? Weights{{hand, 0.76f}, {s.Find("TEKUBI" + Bones::SuffixOf(side)), 0.24f}} : Weights{{hand, 1 - pulled}, {outer, pulled}};
        const float half = halfThickness * (1 - 0.35f * t * t * (isLast ? 0.4f : 1));
        const float rise = ball * ((t > 0 ? t : -0.5f * t) - 0.4f);
        ring[Inside[i]] = body.Add(Vertex(middle + palm * (half + rise), weights, Wrist + distance));
        ring[Outside[i]] = body.Add(Vertex(middle - palm * (half * 0.9f), weights, Wrist + distance));
    }
    return ring;
}

Solid Nail(const Finger& finger) {
    const int joint = finger.bone + 2;
    const Bone& bone = Skeleton::Standard().bones[joint];
    Solid nail;
    for (const bool isTip : {false, true})
        for (const float across : {-1.0f, 0.0f, 1.0f}) {
            const float width = finger.half * (isTip ? 0.44f : 0.54f);
            const float height = finger.half * ((isTip ? 0.84f : 0.97f) - std::abs(across) * 0.19f);
            const Vector3 onFinger(finger.tip * (isTip ? 0.75f : 0.42f), -height - 0.0003f, across * width);
            Vertex v(bone.at + bone.turn * onFinger, joint, Wrist + 0.15f);
            v.normal = bone.turn * Vector3(0, -1, across * 0.4f);
            nail.Add(v.Paint(UsualSkin * Color(1, 0.885f, 0.89f), 0));
        }
    nail.Bridge({0, 1, 2}, {3, 4, 5}, Solid::Open);
    return nail;
}

}  // namespace

void AddHand(Solid& body, int side, std::vector<int> ring) {
    std::vector<int> thumb;
    for (int number = 0; number < 3; ++number) {
        const std::vector<int> next = AddPalmRing(body, side, number);
        const size_t wall = body.Bridge(side ? ring : next, side ? next : ring, Solid::Closed);
        if (number == 1) {  // the thumb grows out of the quad between the back of the hand and the palm
            constexpr int back = Outside[0], palm = Inside[0];
            thumb = {ring[back], ring[palm], next[palm], next[back]};
            body.polygons.erase(body.polygons.begin() + ptrdiff_t(wall) + back);
        }
        ring = next;
    }
    const std::array<Finger, 5> fingers = FingersOf(side);
    AddFinger(body, fingers[0], thumb);
    for (int i = 0; i < 4; ++i) AddFinger(body, fingers[i + 1], {ring[Outside[i]], ring[Outside[i + 1]], ring[Inside[i + 1]], ring[Inside[i]]});
}

Solid MakeNails() {
    Solid nails;
    for (const int side : {0, 1})
        for (const Finger& finger : FingersOf(side)) nails.Append(Nail(finger));
    return nails;
}

}  // namespace tools::figures
