// The form of trunk, neck, arms and legs, as distance functions. Body.h declares what others use.
#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// Each form is a signed distance function: how far a place is outside of it, roughly in metres; below 0, it is inside.
namespace {

// Joins two forms. `soft`: how wide the seam is filled, in metres.
float Joined(float a, float b, float soft) {
    const float near = std::max(soft - std::abs(a - b), 0.0f) / soft;
    return std::min(a, b) - near * near * soft * 0.25f;
}
// What two forms have in common
float Within(float a, float b, float soft) { return -Joined(-a, -b, soft); }

// A rod with round ends of different thickness
float Rod(Vector3 at, Vector3 from, Vector3 to, float first, float last) {
    const Vector3 direction = to - from;
    const float share = Maths::Clamp01(Maths::Dot(at - from, direction) / Maths::Dot(direction, direction));
    return Maths::Distance(at, from + direction * share) - Maths::Lerp(first, last, share);
}

// A form that its outlines describe, as seen from the front (outer, inner) and from the side (ahead, behind). Its slices are ellipses.
struct Slice {
    float at, outer, inner, ahead, behind;  // in metres, from the axis
};
class Outline {
public:
    Outline(std::initializer_list<Slice> slices) {
        const auto through = [&](float Slice::* edge) {
            std::vector<Vector2> points;
            for (const Slice& slice : slices) points.emplace_back(slice.at, slice.*edge);
            return Curve(points);
        };
        outer_ = through(&Slice::outer);
        inner_ = through(&Slice::inner);
        ahead_ = through(&Slice::ahead);
        behind_ = through(&Slice::behind);
    }
    float operator()(float along, float out, float forward) const {
        const float outer = outer_(along), inner = inner_(along), ahead = ahead_(along), behind = behind_(along);
        const float width = (outer - inner) / 2, depth = (ahead - behind) / 2, x = out - (outer + inner) / 2, z = forward - (ahead + behind) / 2;
        const float distance = std::hypot(x, z), share = std::hypot(x / width, z / depth);
        return share > 1e-3f ? distance - distance / share : -std::min(width, depth);
    }

private:
    Curve outer_, inner_, ahead_, behind_;
};

// For the following, x must be above 0: the other side is the same.

float LegForm(Vector3 at) {
    static const Outline outline{
        // by height
        {0.060f, 0.0756f, 0.0456f, 0.0110f, -0.0330f},
        {0.085f, 0.0764f, 0.0448f, 0.0050f, -0.0310f},  // ankle
        {0.120f, 0.0752f, 0.0452f, 0.0030f, -0.0306f},
        {0.190f, 0.0800f, 0.0388f, 0.0050f, -0.0405f},
        {0.265f, 0.0906f, 0.0250f, 0.0110f, -0.0625f},
        {0.330f, 0.1008f, 0.0226f, 0.0172f, -0.0735f},  // calf: its inner side is fullest lower than the outer one
        {0.390f, 0.1000f, 0.0290f, 0.0240f, -0.0600f},
        {0.435f, 0.0912f, 0.0322f, 0.0316f, -0.0385f},
        {0.472f, 0.0868f, 0.0286f, 0.0412f, -0.0296f},  // knee
        {0.530f, 0.0965f, 0.0190f, 0.0455f, -0.0372f},
        {0.620f, 0.1152f, 0.0066f, 0.0640f, -0.0570f},
        {0.720f, 0.1280f, 0.0014f, 0.0735f, -0.0745f},
        {0.800f, 0.1300f, 0.0014f, 0.0680f, -0.0885f},  // hip
        {0.880f, 0.1125f, 0.0010f, 0.0560f, -0.0915f},
    };
    return Within(outline(at.y, at.x, at.z), at.y - 0.88f, 0.06f);
}

float TrunkForm(Vector3 at) {
    // clang-format off
    static const Outline outline{  // by height
        {0.800f, 0.0980f, -0.0980f, 0.0600f, -0.0810f},
        {0.860f, 0.1120f, -0.1120f, 0.0672f, -0.1045f},  // seat
        {0.900f, 0.1085f, -0.1085f, 0.0680f, -0.0950f},
        {0.935f, 0.0950f, -0.0950f, 0.0650f, -0.0715f},  // belly
        {0.965f, 0.0780f, -0.0780f, 0.0585f, -0.0475f},
        {1.000f, 0.0670f, -0.0670f, 0.0518f, -0.0352f},  // waist
        {1.040f, 0.0722f, -0.0722f, 0.0495f, -0.0415f},
        {1.080f, 0.0880f, -0.0880f, 0.0525f, -0.0610f},  // lowest ribs
        {1.125f, 0.0962f, -0.0962f, 0.0600f, -0.0805f},
        {1.170f, 0.0945f, -0.0945f, 0.0570f, -0.0855f},  // shoulder blades
        {1.210f, 0.0860f, -0.0860f, 0.0380f, -0.0775f},
        {1.240f, 0.0840f, -0.0840f, 0.0160f, -0.0725f},
    };
    // clang-format on
    const float chest = Within(Within(outline(at.y, at.x, at.z), at.y - 1.232f, 0.03f), 0.795f - at.y, 0.05f);
    const float shoulder = Rod(at, {0, 1.235f, -0.030f}, {0.086f, 1.197f, -0.018f}, 0.023f, 0.026f);
    const float neck = Rod(at, {0, 1.232f, -0.028f}, {0, 1.350f, -0.012f}, 0.0245f, 0.0225f);
    const float nape = Rod(at, {0, 1.360f, -0.014f}, {0, 1.400f, -0.014f}, 0.026f, 0.045f);  // widens into the head
    return Joined(Joined(Joined(Joined(chest, shoulder, 0.025f), neck, 0.030f), nape, 0.010f), LegForm(at), 0.030f);
}

float ArmForm(Vector3 at) {
    static const Bone& shoulder = Skeleton::Standard().bones[Bones::UpperArmR];
    static const Quaternion back = Maths::Inverse(shoulder.turn);
    // clang-format off
    static const Outline outline{  // by the distance from the shoulder
        {-0.030f, -0.0080f, -0.0340f, 0.0250f, -0.0285f},
        {-0.010f, 0.0035f, -0.0350f, 0.0283f, -0.0312f},
        {0.020f, 0.0165f, -0.0355f, 0.0312f, -0.0340f},
        {0.050f, 0.0255f, -0.0330f, 0.0314f, -0.0340f},  // shoulder
        {0.076f, 0.0292f, -0.0302f, 0.0312f, -0.0336f},
        {0.112f, 0.0288f, -0.0278f, 0.0304f, -0.0322f},
        {0.147f, 0.0260f, -0.0256f, 0.0276f, -0.0292f},
        {0.182f, 0.0226f, -0.0222f, 0.0236f, -0.0248f},
        {0.210f, 0.0208f, -0.0203f, 0.0216f, -0.0222f},  // elbow
        {0.238f, 0.0222f, -0.0212f, 0.0236f, -0.0220f},
        {0.266f, 0.0222f, -0.0214f, 0.0238f, -0.0216f},
        {0.302f, 0.0194f, -0.0194f, 0.0208f, -0.0196f},
        {0.340f, 0.0146f, -0.0147f, 0.0164f, -0.0161f},
        {0.373f, 0.0117f, -0.0117f, 0.0137f, -0.0137f},
        {0.396f, 0.0110f, -0.0110f, 0.0134f, -0.0138f},  // wrist
    };
    // clang-format on
    const Vector3 v = back * (at - shoulder.at);
    return Within(outline(v.x, -v.z, v.y), -0.028f - v.x, 0.05f);
}

}  // namespace

float DistanceToBody(Vector3 at) {
    at.x = std::abs(at.x);
    return Joined(TrunkForm(at), ArmForm(at), 0.028f);
}

// The direction in which DistanceToBody grows. It is about 1 long.
static Vector3 GradientAt(Vector3 at) {
    // Differences between the corners of a small tetrahedron
    constexpr float step = 0.0008f;
    Vector3 sum;
    for (const Vector3 direction : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)})
        sum += direction * DistanceToBody(at + direction * step);
    return sum / (4 * step);
}

Vector3 RayExit(BodyForm form, Vector3 from, Vector3 direction) {
    for (int round = 0; round < 16; ++round) {
        const Vector3 at{std::abs(from.x), from.y, from.z};
        from -= direction * (form == BodyForm::Trunk ? TrunkForm(at) : form == BodyForm::Arm ? ArmForm(at) : LegForm(at));
    }
    return from;
}

Vector3 NearestOnBody(Vector3 at) {
    for (int round = 0; round < 6; ++round) {
        const float distance = DistanceToBody(at);
        if (std::abs(distance) < 0.00005f) break;
        const Vector3 direction = GradientAt(at);
        at -= direction * std::clamp(distance / std::max(Maths::Dot(direction, direction), 0.2f), -0.012f, 0.012f);
    }
    return at;
}

}  // namespace tools::figures
