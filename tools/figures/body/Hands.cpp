#include "tools/figures/body/Body.h"

namespace tools::figures {

constexpr float ThumbWidth = 0.0055f, FingerWidths[] = {0.0047f, 0.0049f, 0.0046f, 0.0041f};  // halves

// Connects two rings with quads that face outward.
static void AddWall(Solid& body, const std::vector<int>& ring, const std::vector<int>& next) {
    Vector3 middle;
    for (int i = 0; i < 4; ++i) middle += (body.vertices[ring[i]].at + body.vertices[next[i]].at) / 8;
    float sum = 0;
    for (int i = 0; i < 4; ++i) {
        const int n = (i + 1) % 4;
        const Vector3 a = body.vertices[ring[i]].at, b = body.vertices[ring[n]].at, c = body.vertices[next[n]].at, d = body.vertices[next[i]].at;
        sum += Maths::Dot(Maths::Cross(c - a, d - b), (a + b + c + d) * 0.25f - middle);
    }
    for (int i = 0; i < 4; ++i) {
        const int n = (i + 1) % 4;
        sum > 0 ? body.Quad(ring[i], ring[n], next[n], next[i]) : body.Quad(next[i], next[n], ring[n], ring[i]);
    }
}

// `ring`: the hand's four vertices around the finger's root. Except for the thumb, the first two are on the back of the hand, the
// others on the palm, and the first and the last are nearer to the thumb.
static void AddFinger(Solid& body, std::vector<int> ring, int bone, float width, float tip, bool isThumb, int hand) {
    const Skeleton& s = Skeleton::Standard();
    const Vector3 root = s.bones[bone].at, direction = s.bones[bone].turn * Vector3(1, 0, 0), bend = s.bones[bone].turn * Vector3(0, 1, 0);
    Vector3 across = Maths::Normalize(Maths::Cross(direction, bend)), out = bend;
    const auto corner = [&](int i) { return body.vertices[ring[i]].at; };
    const Vector3 sideways = corner(0) + corner(3) - corner(1) - corner(2), outward = corner(0) + corner(1) - corner(2) - corner(3);
    if (std::abs(Maths::Dot(across, sideways)) < std::abs(Maths::Dot(out, sideways))) std::swap(across, out);
    if (Maths::Dot(across, sideways) < 0) across = -across;
    if (Maths::Dot(out, outward) < 0) out = -out;
    struct Row {
        int joint;
        float along, width;
        Weights weights;
    };
    // Except on the thumb, the first ring lies beyond all corners of the root: walls that run backwards would show their inner side.
    float begin = isThumb ? 0.013f : 0.007f;
    if (!isThumb)
        for (int i = 0; i < 4; ++i) begin = std::max(begin, Maths::Dot(corner(i) - root, direction) + 0.003f);
    const Row rows[] = {
        {0, begin, isThumb ? 1.3f : 1.04f, isThumb ? Weights{{hand, 0.3f}, {bone, 0.7f}} : Weights{{hand, 0.25f}, {bone, 0.75f}}},
        {1, -0.0030f, 1.0f, {{bone, 0.80f}, {bone + 1, 0.20f}}},
        {1, 0.0030f, 0.98f, {{bone, 0.20f}, {bone + 1, 0.80f}}},
        {2, 0, 0.88f, {{bone + 1, 0.5f}, {bone + 2, 0.5f}}},
        {2, tip * 0.50f, 0.78f, bone + 2},
        {2, tip * 0.87f, 0.52f, bone + 2},
        {2, tip * 1.05f, 0.18f, bone + 2},
    };
    for (const Row& row : rows) {
        std::vector<int> next;
        const Bone& joint = s.bones[bone + row.joint];
        const Quaternion bent = joint.turn * Maths::Inverse(s.bones[bone].turn);
        const Vector3 middle = joint.at + bent * direction * row.along;
        const float w = width * row.width * 1.02f;
        for (int i = 0; i < 4; ++i) {
            const float a = i == 0 || i == 3 ? 1 : -1, b = i < 2 ? 1 : -1;
            next.push_back(body.Add(Vertex(middle + bent * (across * (a * w) + out * (b * w * 0.95f)), row.weights, Wrist + 0.1f + Maths::Dot(middle - root, direction))));
        }
        AddWall(body, ring, next);
        ring = next;
    }
    // The polygon that closes the fingertip must face away from the hand.
    const Vector3 normal = Maths::Cross(corner(1) - corner(0), corner(2) - corner(0));
    Maths::Dot(normal, direction) > 0 ? body.Quad(ring[0], ring[1], ring[2], ring[3]) : body.Quad(ring[3], ring[2], ring[1], ring[0]);
}

void AddHand(Solid& body, int side, std::vector<int> ring) {
    const Skeleton& s = Skeleton::Standard();
    const int hand = Bones::Side(Bones::HandL, side), forearm = s.Find("TEKUBI" + Bones::SuffixOf(side));
    const int fingers = side ? Bones::FingersR : Bones::FingersL, outer = fingers + 9;
    const Bone& upperArm = s.bones[Bones::Side(Bones::UpperArmL, side)];
    const Vector3 x = upperArm.turn * Vector3(1, 0, 0), wrist = upperArm.at + x * Wrist;
    const Vector3 palm = s.bones[hand].turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    const int count = int(ring.size());
    std::vector<int> thumb;
    constexpr int inside[] = {9, 0, 1, 2, 3}, outside[] = {8, 7, 6, 5, 4};  // vertices on the palm and on the back of the hand, the thumb's side first
    struct Row {
        float along, spread, thick, shift;
    };
    constexpr Row rowsOfPalm[] = {{0.013f, 0.0150f, 0.0112f, 0.001f}, {0.036f, 0.0208f, 0.0108f, 0.001f}, {0.0615f, 0.0212f, 0.0080f, 0}};
    for (int row = 0; row < 3; ++row) {
        const Row& r = rowsOfPalm[row];
        std::vector<int> next(count);
        for (int j = 0; j < 5; ++j) {
            const float t = 1 - j * 0.5f;
            const float bow = row == 2 ? 0.005f * (1 - t * t) - 0.009f * Maths::Clamp01(-t) : 0;  // knuckles lie on an arc
            const float edge = 1 - 0.35f * t * t * (row == 2 ? 0.4f : 1);
            const Vector3 middle = wrist + x * (r.along + bow) + ahead * (t * r.spread + r.shift);
            const float pulled = row == 0 ? 0 : std::max(0.0f, -t * 0.6f);  // by the outer fingers
            const Weights weights = row == 0 ? Weights{{hand, 0.76f}, {forearm, 0.24f}} : Weights{{hand, 1 - pulled}, {outer, pulled}};
            next[inside[j]] = body.Add(Vertex(middle + palm * (r.thick * edge), weights, Wrist + r.along));
            next[outside[j]] = body.Add(Vertex(middle - palm * (r.thick * edge * 0.9f), weights, Wrist + r.along));
        }
        for (int i = 0; i < count; ++i) {
            const int n = (i + 1) % count;
            const bool isThumb = row == 1 && i == 8;  // this quad lies between the first vertices of `outside` and `inside`
            if (isThumb) thumb = {ring[i], ring[n], next[n], next[i]};
            else side ? body.Quad(ring[i], ring[n], next[n], next[i]) : body.Quad(next[i], next[n], ring[n], ring[i]);
        }
        ring = next;
    }
    AddFinger(body, thumb, fingers, ThumbWidth, 0.0185f, true, hand);
    constexpr int bones[] = {3, 6, 10, 13};
    for (int j = 0; j < 4; ++j)
        AddFinger(body, {ring[outside[j]], ring[outside[j + 1]], ring[inside[j + 1]], ring[inside[j]]},
                  fingers + bones[j], FingerWidths[j], 0.0190f, false, hand);
}

// The nail of the finger whose last joint this is.
static Solid Nail(int joint, float finger) {
    const Bone& bone = Skeleton::Standard().bones[joint];
    Solid nail;
    for (const float along : {0.0080f, 0.0142f})
        for (const float across : {-1.0f, 0.0f, 1.0f}) {
            const float width = finger * (along > 0.01f ? 0.44f : 0.54f), height = finger * (along > 0.01f ? 0.84f : 0.97f) - std::abs(across) * finger * 0.19f;
            Vertex v(bone.at + bone.turn * Vector3(along, -height - 0.0003f, across * width), joint);
            v.normal = bone.turn * Vector3(0, -1, across * 0.4f);
            v.onBody = Wrist + 0.15f;
            v.Paint(UsualSkin * Color(1, 0.885f, 0.89f), 0);
            nail.Add(v);
        }
    nail.Quad(0, 1, 4, 3), nail.Quad(1, 2, 5, 4);
    return nail;
}

Solid MakeNails() {
    Solid nails;
    for (const int hand : {int(Bones::FingersL), int(Bones::FingersR)})
        for (const auto& [joint, width] : {std::pair(2, ThumbWidth), {5, FingerWidths[0]}, {8, FingerWidths[1]}, {12, FingerWidths[2]}, {15, FingerWidths[3]}})
            nails.Append(Nail(hand + joint, width));
    return nails;
}

}  // namespace tools::figures
