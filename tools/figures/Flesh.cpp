/*
 * Models a body as a field that gives for a place its rough distance from the skin, negative
 * inside. Rods and ellipses of changing size are cut with Within and blended with Joined.
 * AboveTrunk blends trunk, collar, neck and leg, and AboveFlesh adds the arm; both mirror x first,
 * so only the right half is described. WayOut takes the slope of this field, and OnFlesh follows
 * it to the surface.
 */
#include "tools/figures/Flesh.h"

#include "tools/figures/Curve.h"
#include "tools/figures/Skeleton.h"

namespace Figures {

namespace {

// Joins two distances. The seam is filled over a width of about `soft` metres.
float Joined(float a, float b, float soft) {
    // `near` is 0 once the distances differ by `soft` or more, and 1 where they are equal. There
    // the result lies soft / 4 below both: 7.5 mm for a `soft` of 0.03. `soft` must be above 0.
    const float near = std::max(soft - std::abs(a - b), 0.0f) / soft;
    return std::min(a, b) - near * near * soft * 0.25f;
}
// Keeps only what lies in both forms: negating turns the smaller distance into the larger, and
// rounds the edge off.
float Within(float a, float b, float soft) { return -Joined(-a, -b, soft); }

// The distance from an ellipse.
float Around(float x, float z, float width, float depth) {
    const float far = std::hypot(x, z), share = std::hypot(x / width, z / depth);
    // Measured along the ray from the middle: x = 0.2 with a width of 0.1 gives a share of 2 and a
    // distance of 0.1. At the middle the share is 0 and can't divide, so the smaller half axis is
    // used.
    return share > 1e-3f ? far - far / share : -std::min(width, depth);
}

// The distance from a rod with round ends of different thickness.
float Rod(Vector3 at, Vector3 from, Vector3 to, float first, float last) {
    const Vector3 way = to - from;
    // Clamping makes the ends round. `from` and `to` must differ, or this divides by zero.
    const float share = Maths::Clamp01(Maths::Dot(at - from, way) / Maths::Dot(way, way));
    return Maths::Distance(at, from + way * share) - Maths::Lerp(first, last, share);
}

// The outline of a form, seen from the front (outer, inner) and from the side (ahead, behind), by height.
struct Outline {
    Curve outer, inner, ahead, behind;

    float operator()(Vector3 at) const {
        const float out = outer(at.y), in = inner(at.y), front = ahead(at.y), back = behind(at.y);
        return Around(at.x - (out + in) / 2, at.z - (front + back) / 2, (out - in) / 2, (front - back) / 2);
    }
};

float Trunk(Vector3 at) {
    static const Curve wide{{0.80f, 0.098f}, {0.86f, 0.108f}, {0.90f, 0.107f}, {0.945f, 0.0925f}, {0.975f, 0.0770f}, {1.005f, 0.0715f}, {1.04f, 0.0760f}, {1.08f, 0.0860f}, {1.13f, 0.0955f}, {1.17f, 0.0980f}, {1.22f, 0.088f}};
    static const Outline outline{wide, {}, {{0.80f, 0.060f}, {0.87f, 0.070f}, {0.93f, 0.064f}, {1.00f, 0.053f}, {1.06f, 0.055f}, {1.12f, 0.060f}, {1.17f, 0.056f}, {1.21f, 0.038f}, {1.24f, 0.016f}},
                                 {{0.80f, -0.080f}, {0.87f, -0.096f}, {0.93f, -0.076f}, {0.965f, -0.055f}, {1.0f, -0.047f}, {1.06f, -0.060f}, {1.13f, -0.080f}, {1.18f, -0.083f}, {1.22f, -0.072f}}};
    const float front = outline.ahead(at.y), back = outline.behind(at.y);
    // The trunk is symmetric about x = 0, so `wide` is its half width, and the outline's empty
    // `inner` is never asked.
    const float round = Around(at.x, at.z - (front + back) / 2, wide(at.y), (front - back) / 2);
    return Within(Within(round, at.y - 1.232f, 0.03f), 0.795f - at.y, 0.05f);
}

float LegAt(Vector3 at) {
    static const Outline outline{
        {{0.06f, 0.0770f}, {0.085f, 0.0790f}, {0.12f, 0.0765f}, {0.19f, 0.0805f}, {0.27f, 0.0925f}, {0.34f, 0.0985f}, {0.40f, 0.0955f}, {0.44f, 0.0905f}, {0.475f, 0.0900f}, {0.53f, 0.0960f}, {0.62f, 0.1090f}, {0.72f, 0.1195f}, {0.80f, 0.1235f}, {0.88f, 0.1080f}},
        {{0.06f, 0.0440f}, {0.085f, 0.0420f}, {0.12f, 0.0445f}, {0.19f, 0.0400f}, {0.26f, 0.0305f}, {0.31f, 0.0280f}, {0.38f, 0.0305f}, {0.43f, 0.0335f}, {0.475f, 0.0290f}, {0.53f, 0.0240f}, {0.62f, 0.0105f}, {0.72f, 0.0020f}, {0.80f, 0.0010f}},
        {{0.06f, 0.012f}, {0.10f, 0.004f}, {0.20f, 0.010f}, {0.32f, 0.023f}, {0.41f, 0.029f}, {0.44f, 0.033f}, {0.475f, 0.041f}, {0.52f, 0.042f}, {0.60f, 0.056f}, {0.70f, 0.066f}, {0.80f, 0.064f}, {0.88f, 0.056f}},
        {{0.06f, -0.034f}, {0.11f, -0.032f}, {0.20f, -0.039f}, {0.28f, -0.054f}, {0.34f, -0.058f}, {0.42f, -0.038f}, {0.46f, -0.031f}, {0.53f, -0.036f}, {0.66f, -0.058f}, {0.78f, -0.076f}, {0.85f, -0.088f}, {0.90f, -0.082f}}};
    return Within(outline(at), at.y - 0.880f, 0.06f);
}

float ArmAt(Vector3 at) {  // the right one
    static const Bone& shoulder = Skeleton::Standard().bones[Bones::KataR];
    // Worked out once, at the first call; a later change of the bone's turn would not arrive here.
    static const Quaternion back = Maths::Inverse(shoulder.turn);
    const Vector3 v = back * (at - shoulder.at);  // x: along the arm, y: ahead, z: toward the body
    static const Curve ahead{{-0.03f, 0.026f}, {0.02f, 0.0320f}, {0.07f, 0.0278f}, {0.12f, 0.0245f}, {0.19f, 0.0188f}, {0.232f, 0.0180f}, {0.275f, 0.0205f}, {0.33f, 0.0172f}, {0.39f, 0.0142f}, {0.43f, 0.0138f}};
    static const Curve behind{{-0.03f, 0.030f}, {0.02f, 0.0345f}, {0.07f, 0.0300f}, {0.12f, 0.0248f}, {0.19f, 0.0198f}, {0.232f, 0.0200f}, {0.275f, 0.0186f}, {0.33f, 0.0163f}, {0.39f, 0.0144f}, {0.43f, 0.0142f}};
    static const Curve inward{{-0.03f, 0.031f}, {0.02f, 0.0315f}, {0.07f, 0.0260f}, {0.12f, 0.0215f}, {0.19f, 0.0182f}, {0.232f, 0.0178f}, {0.275f, 0.0192f}, {0.33f, 0.0158f}, {0.39f, 0.0122f}, {0.43f, 0.0114f}};
    static const Curve outward{{-0.03f, 0.002f}, {-0.01f, 0.013f}, {0.02f, 0.0240f}, {0.05f, 0.0275f}, {0.09f, 0.0250f}, {0.13f, 0.0214f}, {0.19f, 0.0184f}, {0.232f, 0.0178f}, {0.275f, 0.0190f}, {0.33f, 0.0158f}, {0.39f, 0.0122f}, {0.43f, 0.0114f}};
    const float front = ahead(v.x), rear = -behind(v.x), in = inward(v.x), out = -outward(v.x);
    // The cut lies 28 mm before the joint, so that the arm starts inside the shoulder and can
    // blend with the trunk.
    return Within(Around(v.y - (front + rear) / 2, v.z - (in + out) / 2, (front - rear) / 2, (in - out) / 2), -0.028f - v.x, 0.05f);
}

}  // namespace

float AboveTrunk(Vector3 at) {
    at.x = std::abs(at.x);
    const float neck = Rod(at, {0, 1.24f, -0.028f}, {0, 1.36f, -0.010f}, 0.0275f, 0.0262f);
    const float collar = Rod(at, {0, 1.243f, -0.030f}, {0.090f, 1.210f, -0.018f}, 0.024f, 0.026f);
    return Joined(Joined(Joined(Trunk(at), collar, 0.025f), neck, 0.022f), LegAt(at), 0.030f);
}

float AboveFlesh(Vector3 at) {
    at.x = std::abs(at.x);
    return Joined(AboveTrunk(at), ArmAt(at), 0.028f);
}

Vector3 WayOut(Vector3 at) {
    // Differences to the corners of a small tetrahedron.
    constexpr float step = 0.0008f;
    Vector3 sum;
    // The four directions add up to zero, so the field's own value cancels and 4 * step times its
    // slope remains. The result isn't normalized: OnFlesh needs its length.
    for (const Vector3 way : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)}) sum += way * AboveFlesh(at + way * step);
    return sum / (4 * step);
}

Vector3 OnFlesh(Vector3 at) {
    for (int round = 0; round < 6; ++round) {
        const float far = AboveFlesh(at);
        if (std::abs(far) < 0.00005f) break;
        const Vector3 way = WayOut(at);
        // Newton's step: distance over squared slope. The floor of 0.2 tames it where the field is
        // flat, the clamp where the place is far off. With a slope of 1, a start 0.03 outside
        // moves by 0.012, 0.012 and 0.006. Six rounds cover about 7 cm then; from further away,
        // the result stays off the surface.
        at -= way * std::clamp(far / std::max(Maths::Dot(way, way), 0.2f), -0.012f, 0.012f);
    }
    return at;
}

}  // namespace Figures
