// Makes eyes, lids, lashes and brows. FaceMaker.h declares these functions, Face.h MakeEyes.
#include "tools/figures/body/FaceMaker.h"
#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

constexpr float EyeMiddle = 0.0366f;
static float EyeHeight(const FaceCut& cut) { return 0.0775f + cut.grown * 0.0062f; }

Vector2 OfEye(const FaceCut& cut, int side, Vector2 at) {
    const float sign = Bones::SignOf(side);
    return {sign * (EyeMiddle * cut.eyeApart + at.x), EyeHeight(cut) + at.y};
}

const std::vector<Named<EyeOutline>> EyeOutlines{
    {"", {}},
    {"round", {.peak = -0.02f, .low = 0, .inner = 0.44f, .outer = 0.46f}},
    {"almond", {.peak = -0.06f, .low = 0.12f, .inner = 0.95f, .outer = 0.92f}},
    {"cat", {.peak = 0, .low = 0.02f, .inner = 1.1f, .outer = 0.74f, .hang = -0.0020f}},
    {"drooping", {.peak = -0.20f, .low = 0.16f, .inner = 0.50f, .outer = 0.86f, .hang = 0.0026f}},
};
const std::vector<Named<Lashes>> LashStyles{
    {"", {}},
    {"short", {.wing = 0.60f, .up = 0.8f}},
    {"wing", {.wing = 1.25f, .up = 1.15f}},
    {"fan", {.wing = 0.9f, .above = 2}},
    {"doll", {.wing = 0.8f, .above = 2, .below = 2}},
};

// An arch between the corners of an eye.
static float RoundLid(const EyeOutline& outline, float s, float power) {
    const float corner = s < 0 ? outline.inner : outline.outer;
    return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), 0.48f + (corner - 0.48f) * s * s);
}
static Vector2 LidAt(const Lids& lids, float s, float open) {
    const auto& [cut, move] = lids;
    // Heavy lids close to flat arcs, round eyes to high ones, and slanting eyes keep some of their slant.
    const float arc = move.bow > 0 ? 0.45f + 0.95f * cut.eyeHeight - 0.6f * cut.lid : 1.3f;
    const float closed = move.line * cut.eyeHeight + move.bow * (1 - s * s) * arc;
    const float tilt = (cut.eyeTilt * 0.0056f * s - cut.eyes.hang * std::max(0.0f, s) * s) * (1 - 0.3f * move.close);
    return {s * 0.0240f * cut.eyeWidth * (1 - 0.04f * move.close), open + (closed - open) * move.close + tilt};
}

Vector2 Lids::Upper(float s) const {
    const float height = 0.0214f * cut.eyeHeight,
                arch = height * (1 + move.upper) * RoundLid(cut.eyes, s - (0.14f * cut.eyeTilt + cut.eyes.peak) * (1 - s * s), 2.2f);
    const float lid = height * (1.30f - 0.55f * cut.lid) * (1 + 2 * std::max(0.0f, move.upper)) + 0.0040f * cut.eyeTilt * cut.lid * s;
    const float open = arch > 0 ? arch / std::pow(1 + std::pow(arch / lid, 6.0f), 1 / 6.0f) : 0;  // the lower one of both, with a soft corner
    return LidAt(*this, s, open + move.tilt * -0.0045f * s);
}
Vector2 Lids::Lower(float s) const {
    const float round = RoundLid(cut.eyes, s + (0.20f * cut.eyeTilt - cut.eyes.low) * (1 - s * s), 2.5f);
    return LidAt(*this, s, -0.0171f * cut.eyeHeight * (1 - move.lower) * (1 - 0.36f * cut.under) * round);
}

// A vector of length 1 that leaves the upper lid upward, at the corners sideways.
static Vector2 AwayFromEye(const Lids& lids, float s) {
    const Vector2 lid = lids.Upper(std::min(s + 0.05f, 1.0f)) - lids.Upper(std::max(s - 0.05f, -1.0f));
    return Maths::Normalize(Vector2(-lid.y, lid.x));
}

static int Put(FaceMaker& face, int side, Vector2 at, float lift, const Color& color) { return face.Put(OfEye(face.cut, side, at), lift, color); }
// Puts a vertex straight behind a place on the skin. The strip between them, the rim of an eye, is hidden from the front. From the side, it looks
// like more of the white of the eye.
static int PutBehind(FaceMaker& face, int side, Vector2 at) {
    const int own = Put(face, side, at, 0, {0.96f, 0.93f, 0.96f});
    face.solid.vertices[own].at.z -= 0.0075f;
    return own;
}
static Color RimColor(const FaceCut& cut) { return Maths::Lerp(cut.skin, Color(0.9f, 0.55f, 0.52f), 0.4f); }

constexpr int LidSteps = 18;
static float AlongLid(int step) { return -std::cos(float(step) / LidSteps * Maths::Pi); }

// A lash that stands out from the others.
static void AddSingleLash(FaceMaker& face, int side, Vector2 root, Vector2 tip, float halfWidth, const Color& color) {
    const Vector2 along = tip - root, across = Maths::Normalize(Vector2(-along.y, along.x)) * halfWidth;
    const int a = Put(face, side, root - across, 0.0012f, color), b = Put(face, side, root + across, 0.0012f, color),
              c = Put(face, side, tip, 0.0012f, color);
    face.solid.Triangle(a, side ? c : b, side ? b : c, FaceLines);
}

// From the inner corner (-1) to the outer one (1), and on to the point beyond it.
static Color UpperLashColor(const FaceCut& cut, float s) {
    const Color end = Maths::Lerp(cut.lashColor, Color(0.62f, 0.28f, 0.28f), 0.25f);
    return Maths::Lerp(Maths::Lerp(RimColor(cut), cut.lashColor, SmoothStep(-1.0f, -0.85f, s)), end, SmoothStep(0.75f, 1.2f, s));
}

// How high they stand above the lid: most before the outer corner.
static float LashHeight(const Lids& lids, float s) {
    const float most = 0.0047f - 0.0014f * lids.cut.lid;  // above the flat lids of heavy eyes, they would look like bars
    return (0.0008f + most * SmoothStep(-1.05f, 0.35f, s) * SmoothStep(1.0f, 0.62f, s)) * lids.cut.lash * (1 - 0.2f * lids.move.close);
}

// Those that stand out singly above the outer corner.
static void AddSingleUpperLashes(FaceMaker& face, int side) {
    const Lids& lids = face.eyes[side];
    const float thick = face.cut.lash;
    for (int i = 0; i < face.cut.lashes.above; ++i) {
        const float s = 0.84f - 0.24f * i;
        const Vector2 root = lids.Upper(s) + AwayFromEye(lids, std::min(s, 0.72f)) * (0.0030f * thick);
        const Vector2 tip = root + Vector2(0.0072f - 0.0016f * i, 0.0036f + 0.0012f * i - 0.0060f * lids.move.close) * thick;
        AddSingleLash(face, side, root, tip, 0.0020f, UpperLashColor(face.cut, s));
    }
}

// The point in which they end beyond the outer corner. It leaves the lid in a curve and lifts at its tip.
static void AddWing(FaceMaker& face, int side) {
    const Lids& lids = face.eyes[side];
    const auto& [cut, move] = lids;
    const float fallen = move.close * (move.bow > 0 ? 1.1f : 0.5f);  // laughing eyes end in arcs that go down
    const float lift = (0.0096f * cut.lashes.up + 0.0018f * cut.eyeTilt) * (1 - fallen);
    const Vector2 tip = lids.Upper(1) + Vector2(0.0084f * cut.lashes.wing, lift) * cut.lash;
    const Vector2 low = lids.Upper(0.97f), high = lids.Upper(0.45f) + AwayFromEye(lids, 0.45f) * LashHeight(lids, 0.45f);
    const Vector2 lowBend(Maths::Lerp(low.x, tip.x, 0.5f), Maths::Lerp(low.y, tip.y, 0.25f));
    const Vector2 highBend = lids.Upper(0.84f) + AwayFromEye(lids, 0.80f) * (0.0036f * cut.lash);
    std::vector<int> under, over;
    for (const float t : {0.0f, 0.3f, 0.6f, 0.85f, 1.0f}) {
        const auto bent = [&](Vector2 from, Vector2 bend) { return Maths::Lerp(Maths::Lerp(from, bend, t), Maths::Lerp(bend, tip, t), t); };
        const Color color = UpperLashColor(cut, 0.8f + 0.4f * t);
        under.push_back(Put(face, side, bent(low, lowBend), 0.0010f, color));
        over.push_back(Put(face, side, bent(high, highBend), 0.0013f, color));
    }
    face.Line(under, over, side == 0);
}

// One dark band along the lid.
static void AddUpperLashes(FaceMaker& face, int side) {
    const Lids& lids = face.eyes[side];
    std::vector<int> inner, edge, outer;
    for (int i = 0; i <= LidSteps; ++i) {
        const float s = AlongLid(i);
        const Vector2 at = lids.Upper(s);
        const Color color = UpperLashColor(face.cut, s);
        inner.push_back(PutBehind(face, side, at + Vector2(0, -0.0004f)));
        edge.push_back(Put(face, side, at + Vector2(0, -0.0005f), 0.0009f, color));
        outer.push_back(Put(face, side, at + AwayFromEye(lids, std::min(s, 0.80f)) * LashHeight(lids, s), 0.0013f, color));
    }
    face.Band(inner, edge, side == 0);
    face.Line(edge, outer, side == 0);
    AddWing(face, side);
    AddSingleUpperLashes(face, side);
}

// A fine line from the middle of the lower lid to its outer corner. Some lashes also show below that corner.
static void AddLowerLashes(FaceMaker& face, int side) {
    const Lids& lids = face.eyes[side];
    const float thick = face.cut.lash;
    const Color rim = RimColor(face.cut), soft = Maths::Lerp(face.cut.lashColor, Color(0.72f, 0.36f, 0.34f), 0.45f);
    std::vector<int> back, low, high;
    for (int i = 0; i <= LidSteps; ++i) {
        const float s = AlongLid(i), height = 0.0012f * SmoothStep(0.0f, 0.8f, s) * thick * (1 - lids.move.close);
        const Vector2 at = lids.Lower(s);
        const Color color = Maths::Lerp(rim, soft, SmoothStep(0.1f, 0.5f, s));
        back.push_back(PutBehind(face, side, at));
        high.push_back(Put(face, side, at + Vector2(0, 0.00015f), 0.0005f, Maths::Lerp(rim, color, 0.4f)));
        low.push_back(Put(face, side, at + Vector2(height * s * 0.6f, -height), 0.0006f, color));
    }
    face.Line(low, high, side == 0, FaceSkin);
    face.Band(high, back, side == 0);
    for (int i = 0; i < face.cut.lashes.below; ++i) {
        const float s = 0.72f - 0.24f * i;
        const Vector2 root = lids.Lower(s);
        AddSingleLash(face, side, root, root + Vector2(0.0016f + 0.0022f * s, -0.0034f) * thick, 0.0011f, soft);
    }
}

// The fold above the upper lid.
static void AddFold(FaceMaker& face, int side) {
    const Lids& lids = face.eyes[side];
    const Color color = Maths::Lerp(face.cut.skin, Color(0.62f, 0.32f, 0.30f), 0.75f);
    std::vector<int> under, over;
    for (int i = 0; i <= 8; ++i) {
        const float t = i / 8.0f, s = -0.45f + t * 1.20f, height = 0.00045f * std::sin(t * Maths::Pi);
        const Vector2 at = lids.Upper(s) + Vector2(0, (0.0078f - 0.0014f * t) * (0.7f + 0.3f * face.cut.lash) - 0.0022f * lids.move.close);
        under.push_back(Put(face, side, at - Vector2(0, height), 0.0005f, color));
        over.push_back(Put(face, side, at + Vector2(0, height), 0.0005f, color));
    }
    face.Line(under, over, side == 0, FaceSkin);  // it doesn't show through hair
}

void AddLids(FaceMaker& face, int side) {
    AddUpperLashes(face, side);
    AddLowerLashes(face, side);
    AddFold(face, side);
}

void AddBrow(FaceMaker& face, int side) {
    const auto& [cut, move] = face.eyes[side];
    std::vector<int> under, over;
    constexpr int steps = 12;
    for (int i = 0; i <= steps; ++i) {
        const float t = float(i) / steps, s = t * 2 - 1;
        const float arch = (0.0048f * cut.browArch + move.browBend) * (1 - s * s);
        const float tilt = 0.003f * cut.browTilt * (cut.browTilt > 0 ? t : s);  // a lower inner end would frown
        const Vector2 at{0.0015f + s * 0.0185f * cut.browWide,
                         0.0345f + cut.browUp * 0.003f + arch + tilt + move.browTilt * s + move.browUp - 0.0015f * t};
        const float height = 0.0019f * cut.brow * SmoothStep(-0.06f, 0.18f, t) * (1 - 0.85f * t * t);  // blunt inside, pointed outside
        under.push_back(Put(face, side, at - Vector2(0, height), 0.0010f, cut.browColor));
        over.push_back(Put(face, side, at + Vector2(0, height), 0.0010f, cut.browColor));
    }
    face.Line(under, over, side == 0);
}

Solid MakeEyes(const FaceCut& cut) {
    const HeadShape shape(cut);
    Solid solid;
    constexpr int steps = 5;
    const float height = cut.eyeHeight + 0.5f * std::max(0.0f, cut.eyeWidth - cut.eyeHeight);  // narrow eyes have round irises, too
    for (int side = 1; side >= 0; --side) {
        const float sign = Bones::SignOf(side);
        solid.AddRows(steps + 1, steps + 1, Solid::Open, side ? 0 : 1, [&](int row, int column) {
            // Round and a little larger than the opening: eyes also show through hair, where corners would be seen.
            const float a = 2.0f * column / steps - 1, b = 2.0f * row / steps - 1;
            const float u = 0.5f * a * std::sqrt(1 - b * b * 0.36f), v = 0.47f * b * std::sqrt(1 - a * a * 0.36f);
            const float x = sign * (EyeMiddle * cut.eyeApart - 0.0004f) + u * EyeTexture.x * cut.eyeWidth;
            const float hollow = (1 - a * a) * (1 - b * b);  // from the side, a hollow iris seems to turn toward the viewer
            Vertex vertex(shape.OnFront(x, EyeHeight(cut) + v * EyeTexture.y * height, -0.0024f - 0.0032f * hollow), Bones::Head);
            vertex.normal = {0, 0, 1};
            vertex.uv = {0.5f - u, 0.5f + v};  // the texture's x goes to the viewer's right, which is at -x
            vertex.color.a = 0;
            return vertex;
        });
    }
    return solid;
}

}  // namespace tools::figures
