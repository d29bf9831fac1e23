// Makes lips, teeth and tongue. FaceMaker.h declares these functions.
#include "tools/figures/body/FaceMaker.h"

namespace tools::figures {

static float MouthHeight(const FaceCut& cut) { return 0.0305f - cut.grown * 0.0012f + cut.mouthUp * 0.0030f; }
Vector2 OfMouth(const FaceCut& cut, Vector2 at) { return {at.x, MouthHeight(cut) + at.y}; }

// An arch between the corners of the mouth, 1 high. power: above 2 it is nearly rectangular
static float LipArch(float s, float power) { return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), 0.62f); }

// The line of a closed mouth: how high it is at `s`, above the mouth's middle. size: her own mouth's
static float LipLine(const MouthMove& move, float s, float size) {
    const float side = move.skew == 0 ? 1 : Maths::Clamp01(0.5f + 0.8f * s * move.skew);  // the share of a smile on one side
    const float wave = move.wave < 0 ? 2 * std::abs(std::sin(s * Maths::Pi)) - 1 : std::cos(s * 3 * Maths::Pi);
    return (move.corners * side * size + 0.0010f) * s * s - 0.0004f * (1 - s * s) + move.wave * wave;
}

// open: how far the lip is from that line
static Vector2 LipAt(const Mouth& mouth, float s, float open) {
    const float size = Maths::Lerp(mouth.cut.mouth, 1.0f, 0.5f * Maths::Clamp01(mouth.Open() / 0.010f));  // small mouths open wide, too
    return {s * 0.0150f * size * mouth.move.width, LipLine(mouth.move, s, size) + open};
}
Vector2 Mouth::Upper(float s) const { return LipAt(*this, s, move.top * LipArch(s, 2)); }
Vector2 Mouth::Lower(float s) const { return LipAt(*this, s, -move.open * LipArch(s, 2 + 2.5f * move.squareness)); }

// From -1 to 1 along the lips, in smaller steps at the corners.
static float Across(float t) { return t - 0.5f - 0.5f * std::cos(t * Maths::Pi); }

constexpr Color LineColor{0.42f, 0.14f, 0.16f}, ToothColor{1, 0.98f, 0.97f};

static void PatchMouth(FaceMaker& face, std::vector<Vector2> outline, float lift, const Color& color, int material = FaceSkin) {
    for (Vector2& at : outline) at = OfMouth(face.cut, at);
    face.Patch(outline, lift, color, material);
}

constexpr int LipSteps = 14;
constexpr Color LipRed{0.86f, 0.34f, 0.40f};

static void AddUpperLip(FaceMaker& face) {
    const auto put = [&](Vector2 at, float lift, const Color& color) { return face.Put(OfMouth(face.cut, at), lift, color); };
    const float open = Maths::Clamp01(face.mouth.Open() / 0.004f);
    std::vector<int> under, over, back, top;
    for (int i = 0; i <= LipSteps; ++i) {
        const float t = float(i) / LipSteps, s = Across(t);
        const Vector2 at = face.mouth.Upper(s);
        const float height = 0.00115f * (0.25f + 0.75f * std::sqrt(std::sin(t * 3.14f))) * (1 - 0.35f * open);
        back.push_back(put(at, -0.0068f, LineColor));
        under.push_back(put(at - Vector2(0, height * (1 - open)), 0.0006f, LineColor));
        over.push_back(put(at + Vector2(0, height), 0.0006f, LineColor));
        if (face.cut.lips > 0)
            top.push_back(put(at + Vector2(0, height + 0.0016f * std::sin(t * Maths::Pi) * (1 - 0.45f * std::exp(-30 * s * s))), 0.0005f,
                              Maths::Lerp(face.cut.skin, LipRed, face.cut.lips)));
    }
    face.Band(back, under);
    face.Line(under, over, false, FaceSkin);
    if (face.cut.lips > 0) face.Band(over, top);
}

// The direction from the edge of the lower lip into an open mouth.
static Vector2 IntoMouth(const Mouth& mouth, float s) {
    const Vector2 lip = mouth.Lower(std::min(s + 0.05f, 1.0f)) - mouth.Lower(std::max(s - 0.05f, -1.0f));
    return Maths::Normalize(Vector2(-lip.y, lip.x));
}

static void AddLowerLip(FaceMaker& face) {
    const auto put = [&](Vector2 at, float lift, const Color& color) { return face.Put(OfMouth(face.cut, at), lift, color); };
    const float open = Maths::Clamp01(face.mouth.Open() / 0.004f);
    const Color soft = Maths::Lerp(Maths::Lerp(face.cut.skin, Color(0.80f, 0.38f, 0.36f), 0.85f), LipRed, face.cut.lips);
    std::vector<int> low, high, deep;
    for (int i = 0; i <= LipSteps; ++i) {
        const float t = float(i) / LipSteps, s = Across(t);
        const Vector2 at = face.mouth.Lower(s);
        const Vector2 inward = IntoMouth(face.mouth, s) * std::sqrt(std::sin(t * 3.14f));
        deep.push_back(put(at, -0.0068f, soft));
        high.push_back(put(at + inward * (0.0015f * open), 0.0006f, soft));
        const float below = 0.0010f * open + (face.cut.lips > 0 ? 0.0026f : 0);
        low.push_back(put(at - inward * below, 0.0005f, Maths::Lerp(face.cut.skin, soft, std::max(face.cut.lips, 0.1f))));
    }
    face.Band(low, high);
    face.Band(high, deep);
    // A small shadow below the lower lip.
    const Color shade = Maths::Lerp(face.cut.skin, Color(0.88f, 0.58f, 0.55f), 0.45f);
    face.Shade(OfMouth(face.cut, face.mouth.Lower(0) - Vector2(0, 0.0056f)), {0.0065f, 0.0022f}, shade);
}

static void AddFang(FaceMaker& face) {
    const float open = Maths::Clamp01(face.mouth.Open() / 0.004f), edge = 0.0007f - 0.0010f * open;  // a closed mouth's fang needs an outline
    const Vector2 at = face.mouth.Upper(0.5f) - Vector2(0, 0.0004f);
    PatchMouth(face, {at - Vector2(0.0014f + edge, 0), at - Vector2(0, 0.0033f + edge), at + Vector2(0.0016f + edge, 0.0003f)}, 0.0008f, LineColor);
    PatchMouth(face, {at - Vector2(0.0014f, 0), at - Vector2(0, 0.0033f), at + Vector2(0.0016f, 0.0003f)}, 0.0011f, ToothColor, FaceLines);
}

// Behind the lips: a dark surface, the tongue and the upper teeth.
static void AddInside(FaceMaker& face) {
    const auto put = [&](Vector2 at, float lift, const Color& color) { return face.Put(OfMouth(face.cut, at), lift, color); };
    const Color tongue{0.93f, 0.50f, 0.50f};
    std::vector<int> top, bottom, toothTop, toothBottom, tongueTop, tongueBottom;
    const float open = face.mouth.Open(), teeth = std::min(0.0032f, open * 0.28f);
    for (int i = 0; i <= LipSteps; ++i) {
        const float t = float(i) / LipSteps, s = Across(t), in = s * 0.97f;
        const Vector2 upper = face.mouth.Upper(in), lower = face.mouth.Lower(in);
        top.push_back(put(upper + Vector2(0, 0.0006f), -0.0070f, MouthColor));
        bottom.push_back(put(lower - Vector2(0, 0.0006f), -0.0070f, MouthColor));
        const float room = upper.y - lower.y;
        // The teeth don't reach the corners of the mouth, nor the upper lip: else they would look like fangs from a distance.
        const Vector2 tooth = face.mouth.Upper(in * 0.74f) - Vector2(0, std::min(0.0012f, open * 0.1f));
        toothTop.push_back(put(tooth, -0.0030f, ToothColor));
        toothBottom.push_back(put(tooth - Vector2(0, teeth * std::sqrt(std::max(0.0f, 1 - in * in))), -0.0030f, ToothColor));
        const float hump = std::min(open * 0.42f, room * 0.8f) * std::sqrt(std::max(0.0f, 1 - in * in * 1.15f));
        tongueBottom.push_back(put(lower * Vector2(0.85f, 1) - Vector2(0, 0.0003f), -0.0034f, tongue));
        tongueTop.push_back(put(lower * Vector2(0.85f, 1) + Vector2(0, hump), -0.0034f, tongue));
    }
    face.Band(bottom, top);
    face.Band(toothBottom, toothTop, false, FaceLines);  // white on all skins
    face.Band(tongueBottom, tongueTop);
}

void AddMouth(FaceMaker& face) {
    AddUpperLip(face);
    AddLowerLip(face);
    if (face.cut.fang) AddFang(face);
    AddInside(face);
}

// The jaw of an open mouth turns down and back. Without that, the lower lip would stand out like a fish's.
void DropJaw(FaceMaker& face) {
    for (Vertex& vertex : face.solid.vertices) {
        const Vector3 at = vertex.at;
        const float below = MouthHeight(face.cut) - (at.y - HeadShape::Chin);
        const float share = SmoothStep(-0.001f, 0.013f, below) * SmoothStep(0.075f, 0.020f, std::abs(at.x)) * SmoothStep(0.0f, 0.04f, at.z);
        vertex.at += Vector3(0, -0.20f, -0.42f) * (face.mouth.Open() * share);
    }
}

}  // namespace tools::figures
