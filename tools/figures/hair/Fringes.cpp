// Makes fringes, partings and the locks beside the face. HairParts.h declares these functions.
#include "tools/figures/hair/HairParts.h"

namespace tools::figures {

// clang-format off
const std::vector<Fringe> Fringes{
    {"straight", {}, {{72, 82, 54, 34}, {-70, -82, 52, 34}, {55, 70, 82, 38}, {-52, -71, 84, 38}, {29, 42, 104, 42}, {-32, -44, 106, 40},
                      {0, -6, 93, 44}, {17, 22, 110, 17}}},
    {"parted", 12, {{72, 82, 50, 34}, {-70, -82, 50, 34}, {56, 74, 80, 38}, {-46, -72, 82, 42}, {36, 58, 104, 40}, {-22, -50, 104, 46},
                    {16, 27, 112, 26}, {2, -18, 104, 30}}},
    {"swept", 24, {{72, 80, 52, 32}, {-68, -82, 44, 36}, {58, 70, 86, 34}, {-48, -74, 74, 42}, {44, 50, 108, 34}, {-22, -54, 100, 50},
                   {30, 16, 108, 34}, {10, -18, 98, 46}}},
    {"veil", 34, {{72, 81, 48, 34}, {-68, -82, 40, 38}, {58, 73, 82, 36}, {-50, -76, 60, 46}, {46, 56, 104, 36}, {-26, -62, 74, 54},
                  {34, 20, 106, 34}, {2, -38, 82, 54}, {20, -8, 100, 40}}},
    {"short", {}, {{72, 82, 70, 32}, {-72, -82, 72, 32}, {54, 74, 94, 36}, {-54, -72, 92, 38}, {30, 48, 108, 38}, {-32, -48, 104, 40},
                   {4, 16, 98, 44}, {-14, -18, 112, 24}}, Fringe::Wild},
    {"choppy", {}, {{72, 82, 60, 34}, {-72, -82, 64, 34}, {56, 72, 90, 36}, {-55, -73, 86, 34}, {36, 41, 107, 34}, {-38, -42, 103, 36},
                    {17, 19, 99, 32}, {-18, -20, 108, 32}, {0, -2, 103, 30}}},
    {"center", 0, {{70, 82, 50, 34}, {-70, -82, 50, 34}, {52, 74, 80, 38}, {-52, -74, 80, 38}, {30, 56, 104, 42}, {-30, -56, 104, 42},
                   {12, 32, 114, 28}, {-12, -32, 114, 28}, {0, 3, 84, 26}}},
    {"curtain", 0, {{70, 84, 26, 34}, {-70, -84, 26, 34}, {48, 82, 52, 40, 1}, {-48, -82, 52, 40, 1}, {26, 73, 78, 42, 0.85f},
                    {-26, -73, 78, 42, 0.85f}, {8, 52, 99, 32, 0.8f}, {-8, -52, 99, 32, 0.8f}, {2, 22, 106, 13, 1}}},
    {"wings", 0, {{70, 88, 58, 36, 1.2f}, {-70, -88, 58, 36, 1.2f}, {46, 88, 84, 42, 1.1f}, {-46, -88, 84, 42, 1.1f}, {20, 72, 101, 44, 1},
                  {-20, -72, 101, 44, 1}, {4, 44, 114, 34, 0.9f}, {-4, -44, 114, 34, 0.9f}, {3, -6, 108, 14}}},
    {"gap", {}, {{72, 79, 54, 34, 1}, {-70, -79, 52, 34, 1}, {56, 67, 80, 38, 1}, {-54, -66, 84, 38, 1}, {36, 49, 101, 42, 1},
                 {-38, -50, 99, 42, 1}, {16, 31, 104, 38, 1.3f}, {-17, -30, 109, 34, 1.3f}}},
    {"crossed", {}, {{72, 79, 54, 34, 1}, {-70, -79, 52, 34, 1}, {54, 66, 82, 38, 1}, {-52, -65, 86, 38, 1}, {32, 43, 102, 40, 1.2f},
                     {-32, -45, 104, 40, 1.2f}, {-7, 15, 95, 40, 1.1f}, {8, -15, 103, 36, 1.1f}}},
    {"blunt", {}, {{-68, -68, 99.4f, 21}, {-51, -51, 103.6f, 24}, {-34, -34, 106.6f, 21}, {-17, -17, 108.4f, 24}, {0, 0, 109, 21},
                   {17, 17, 108.4f, 24}, {34, 34, 106.6f, 21}, {51, 51, 103.6f, 24}, {68, 68, 99.4f, 21}}, Fringe::Blunt},
};
// clang-format on

constexpr float HairLine = 162;  // millimetres above the chin
static const Curve StrandWidth{{0, 0.4f}, {0.25f, 0.85f}, {0.48f, 1}, {0.64f, 0.86f}, {0.8f, 0.52f}, {0.92f, 0.2f}, {1, 0}};

// How far above the chin the fringe ends. x: where, from the middle to her right. Both are in millimetres.
static float FringeEnd(const Fringe& fringe, float x) {
    float end = HairLine;
    for (const Strand& s : fringe.strands)
        for (float t = 0; t <= 1; t += 0.05f) {
            const float middle = s.from + (s.x - s.from) * std::pow(t, s.late);
            const float wide = s.width * (fringe.ends == Fringe::Blunt ? 1 : StrandWidth(0.5f + 0.5f * t));
            if (std::abs(middle - x) < 0.55f * wide) end = std::min(end, HairLine + (s.height - HairLine) * t);
        }
    return end;
}

// The face has too few corners for the shadows of single tips, which would look like streaks. So the fringe's end is averaged.
HairEdge FringeShadow(const HairStyle& style) {
    HairEdge shadow;
    const int count = int(shadow.size());
    for (int i = 0; i < count; ++i) {
        const float x = (i - count / 2) * (style.isMirrored ? -10.0f : 10.0f);
        float sum = 0;
        for (const float aside : {-24.0f, -12.0f, 0.0f, 12.0f, 24.0f}) sum += FringeEnd(*style.fringe, x + aside);
        shadow[i] = sum / 5 * 0.001f - 0.012f;  // it reaches below the hair
    }
    return shadow;
}

// A thin dark line where the hair is parted, from the whorl to the fringe.
static void AddParting(HairMaker& hair) {
    const std::optional<float> parting = hair.shape.Parting();
    if (!parting) return;
    Lock line{.width = 0.0026f, .thickness = 0.0014f, .widths = {{0, 0.2f}, {0.4f, 1}, {1, 0}}, .line = 0, .tone = 0.78f, .ends = 0, .shine = 9};
    hair.shape.Over(line.path, DirectionAt(*parting, 80), DirectionAt(*parting, 44), 0.0040f, 0.0115f, 3, 0.0010f);
    hair.Put(line);
}

// The path of a strand, whose tip is at `tip`: over the head to the hairline, then over the forehead. x: at the hairline; tip: x and height;
// over: how far it lies above the first strand. Places on the forehead are in millimetres.
static std::vector<Vector3> FringePath(const HairShape& shape, const Strand& strand, float x, Vector2 tip, float over, float rise) {
    const std::optional<float> parting = shape.Parting();
    const bool isPressed = shape.style.ornament->pressesHair;
    const float edge = std::asin(x / 100) * Maths::ToDegrees;  // the angle at the hairline
    const Vector3 root = parting ? DirectionAt(*parting, 50 + 34 * std::min(std::abs(edge - *parting) / 50, 1.0f)) : DirectionAt(edge * 0.9f, 86);
    std::vector<Vector3> path;
    shape.Over(path, root, DirectionAt(edge, 38), parting ? -0.0045f : isPressed ? 0.0035f : 0, 0.0030f + over, 3, isPressed ? 0.0015f : rise);
    const Vector3 brow = DirectionAt(edge, 19);
    const float lift = Maths::Distance(shape.Out(brow, 0.0030f + over), shape.head.Toward(brow));  // of the hair above the forehead
    const int steps = tip.y > 90 ? 4 : 5;
    for (int i = 0; i <= steps; ++i) {
        const float t = float(i) / steps, across = x + (tip.x - x) * std::pow(t, strand.late), up = HairLine + (tip.y - HairLine) * t;
        path.push_back(shape.head.OnFront(across * 0.001f, up * 0.001f, lift + (0.0095f + 0.6f * over - lift) * t * t));
    }
    return path;
}

void AddFringe(HairMaker& hair) {
    const HairStyle& style = hair.style;
    const float flip = hair.shape.flip;
    const bool isBlunt = style.fringe->ends == Fringe::Blunt;
    for (int order = 0; order < int(style.fringe->strands.size()); ++order) {
        const Strand& strand = style.fringe->strands[order];
        const Vector2 tip{strand.x * flip, strand.height + (isBlunt ? 1.1f : 1.5f) * Random(order + style.seed)};
        const float over = isBlunt ? 0.0016f * (order % 2) : 0.0018f * order, rise = 0.0050f + 0.0010f * Random((order + 1) * 7 + style.seed);
        Lock lock{
            .width = strand.width * 0.00115f, .thickness = 0.0045f, .tone = 0.91f + 0.11f * order / style.fringe->strands.size(), .ends = 0.45f};
        lock.path = FringePath(hair.shape, strand, strand.from * flip, tip, over, rise);
        lock.widths = isBlunt ? Curve{{0, 0.35f}, {0.3f, 0.8f}, {0.6f, 1}, {0.95f, 0.98f}, {1, 0.80f}} : StrandWidth;
        if (hair.shape.Parting()) lock.lineFrom = 0.35f;  // otherwise the roots would look like scratches beside the parting
        hair.Put(lock);
    }
    AddParting(hair);
}

static float UsualCheek(float height) {
    static const HeadShape usual{FaceCut()};
    return usual.Plain(1.2f, height).x;
}

// The path of a lock in front of an ear. It follows the cheek, and falls over the shoulder to the front. low: metres above the chin
static std::vector<Vector3> Beside(const HairShape& shape, float side, float behind, float low) {
    // By height above the chin: x, z.
    static const Curve outward{{-0.20f, 0.068f}, {-0.07f, 0.066f}, {0, 0.068f},     {0.03f, 0.0775f},
                               {0.06f, 0.0880f}, {0.10f, 0.0925f}, {0.13f, 0.0880f}};
    static const Curve ahead{{-0.20f, 0.092f}, {-0.13f, 0.080f}, {-0.07f, 0.046f}, {0, 0.030f}, {0.05f, 0.029f}, {0.10f, 0.029f}, {0.13f, 0.033f}};
    std::vector<Vector3> path;
    shape.Over(path, DirectionAt(side * (48 + 14 * behind), 87), DirectionAt(side * (61 + 14 * behind), 24), 0, 0.0070f, 3);
    constexpr float top = 0.135f;
    const int steps = 4 + int((top - low) * 22);
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / steps, tip = t * t * t, height = top + (low - top) * t;
        const float wave = shape.style.wave * 0.011f * std::sin((top - height) * 27 - 0.6f) * SmoothStep(0.05f, 0.17f, top - height);
        const float bow = 0.004f * std::sin(t * Maths::Pi) - (shape.style.cut->isStraight ? 0.004f : 0.010f) * tip;  // it frames the cheek
        const float cheek = std::abs(shape.head.Plain(1.2f, std::max(height, 0.020f)).x) - UsualCheek(std::max(height, 0.020f));
        const float x = outward(height) + cheek + bow + 0.009f * behind + wave + (0.022f * shape.style.flick + 0.008f * behind) * tip;
        const float curl = 0.012f * std::sin(t * t * 2 * Maths::Pi) * (1 - 0.5f * behind) * SmoothStep(0.10f, 0.18f, top - low);
        path.push_back({side * x, Chin + height, ahead(height) - 0.022f * behind + 0.5f * wave + 0.008f * tip - curl});
    }
    return path;
}

void AddSides(HairMaker& hair) {
    const bool isStraight = hair.style.cut->isStraight;
    const float reach = isStraight ? 0.022f : -hair.style.side;
    struct Side {
        float behind, up, width;
    };
    static const std::vector<Side> pointed{{1.0f, 0.030f, 0.038f}, {0, 0, 0.034f}, {-0.6f, 0.034f, 0.013f}};
    static const std::vector<Side> straight{{0.95f, 0.004f, 0.030f}, {0.35f, 0.001f, 0.028f}, {-0.25f, 0, 0.026f}};
    for (const float side : {-1.0f, 1.0f}) {
        std::vector<int> chain;
        if (reach < 0.04f) {
            const std::vector<Vector3> path = Beside(hair.shape, side, 0, reach);
            chain = hair.Chain("SIDE" + Bones::SuffixOf(side > 0), path, 0.5f, reach < -0.06f ? 3 : 2, reach > -0.03f ? 0.006f : 0.0022f);
        }
        int order = 0;
        for (const auto& [behind, up, width] : isStraight ? straight : pointed) {
            Lock lock;
            lock.path = Beside(hair.shape, side, behind, reach + up);
            lock.width = width * (isStraight ? 1 : 1 + 0.5f * SmoothStep(0.08f, 0.2f, hair.style.side));  // long ones are fuller
            lock.thickness = 0.0075f;
            lock.ahead = 0.05f;
            lock.line = behind > 0 ? 0.8f : behind < -0.5f ? 0 : 1;
            if (isStraight) {
                lock.widths = {{0, 0.3f}, {0.4f, 0.9f}, {0.8f, 1}, {0.96f, 0.92f}, {1, 0.72f}};
                lock.ends = 0.25f;  // before longer hair, ends of another colour would look like patches
            } else lock.widths = {{0, 0.3f}, {0.3f, 0.85f}, {0.5f, 1}, {0.7f, 0.76f}, {0.88f, 0.34f}, {1, 0}};
            lock.chain = chain;
            lock.swingFrom = 0.5f;
            lock.tone = (behind > 0.5f && !isStraight ? 0.92f : 1) + 0.02f * Random(++order + (side > 0 ? 5 : 0));
            hair.Put(lock);
        }
    }
}

}  // namespace tools::figures
