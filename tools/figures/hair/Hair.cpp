/*
 * Turns an idol's settings into a HairStyle, and that into the polygons and swaying chains of her
 * hair. ReadHairStyle looks names up in the tables of fringes, cuts, tails and headwear and keeps
 * pointers to their rows, so the tables must outlive the style. MakeHair passes one HairMaker
 * through all parts, which gathers what they add. The cap and the locks that stand up are made
 * here.
 */
#include "tools/figures/hair/HairParts.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

// Pairs a setting with the member it fills. The member's initial value in HairStyle serves as the
// default.
constexpr struct {
    const char* name;  // in idols.json
    float HairStyle::* value;
    float least, most;
} Measures[] = {{"side", &HairStyle::side, -0.2f, 1},          {"back", &HairStyle::back, -0.2f, 1},
                {"volume", &HairStyle::volume, 0.2f, 4},       {"wave", &HairStyle::wave, 0, 4},
                {"flick", &HairStyle::flick, -4, 4},           {"tailLength", &HairStyle::tailLength, 0, 1},
                {"tailWidth", &HairStyle::tailWidth, 0.2f, 4}, {"high", &HairStyle::high, -90, 90}};

// clang-format off
const std::vector<Shine> Shines{
    {"comb", Gloss::Comb, 35, 9.5f, 7},
    {"silk", Gloss::Silk, 33, 9, 9},
    {"thread", Gloss::Silk, 40, 5.5f, 10},
    {"halo", Gloss::Comb, 43, 13, 12},
    {"feather", Gloss::Feather, 35, 10, 5},
    {"sparks", Gloss::Feather, 40, 6, 8},
    {"mist", Gloss::Mist, 36, 11, 8},
};
// clang-format on

HairStyle ReadHairStyle(const Details& text, std::string_view gown, int seed, const Color& own) {
    HairStyle style;
    style.seed = seed;
    style.color = text.ColorOf("color", FromHex("#8A5A48"));
    // The default is mixed from the roots' colour, so that is read first: a channel of 0.5 gives
    // 0.5 + 0.5 * 0.18 = 0.59.
    style.tip = text.ColorOf("tip", Maths::Lerp(style.color, Color(1, 1, 1), 0.18f));
    style.shine = &text.RowOf("shine", Shines);
    style.shineColor = text.ColorOf("shineColor", style.shineColor);
    style.fringe = &text.RowOf("fringe", Fringes);
    style.cut = &text.RowOf("cut", HairCuts);
    style.tails = &text.RowOf("tails", TailKinds);
    style.ornament = &text.RowOf("ornament", HeadwearKinds);
    style.isMirrored = text.Flag("isMirrored");
    for (const auto& [name, value, least, most] : Measures) style.*value = text.Number(name, style.*value, least, most);
    style.strays = int(text.Number("strays", 0, 0, 20));
    style.tufts = text.Flag("tufts");
    style.sprout = text.Flag("sprout");
    style.ribbon = text.ColorOf("ribbon", style.ribbon);
    style.ornamentColor = text.ColorOf("ornamentColor", own);
    style.own = own;
    style.crown = &CrownOf(gown);
    text.CheckAsked();
    return style;
}

// A surface under the locks, which hides the skull between them.
static void AddCap(HairMaker& hair) {
    Solid cap;
    constexpr int rows = 4, columns = 16;
    const std::vector<int> top =
        cap.AddRows(rows + 1, columns, Solid::Closed, Strands,
                    [&](int row, int column) {
                        // Columns past 180 degrees count back, so both sides get the same
                        // hairline: column 12 is at 270, thus 90 degrees from the front.
                        const float around = 360.0f * column / columns, from = std::abs(around > 180 ? around - 360 : around);
                        // Sinks from 37 degrees in front to 32.5 - 35 * 1.2 = -9.5 at the side and
                        // about -72 at the back.
                        const float edge = from < 55   ? 37 - from * 0.08f
                                           : from < 95 ? 32.5f - (from - 55) * 1.2f
                                                       : HairShape::Edge(from) + 1;  // the hairline
                        const float up = edge + (88 - edge) * row / rows;
                        // Row 0 follows the skull, so that the cap's edge stays close to it. Row 1
                        // is already 93% of the way to the locks, and from row 2 on the cap lies
                        // wholly on their surface.
                        const Vector3 skin = hair.shape.head.Toward(DirectionAt(around, up), 0.009f);
                        const Vector3 locks = hair.shape.Parted(DirectionAt(around, up), -0.0005f + 0.0070f * SmoothStep(36, 86, up));
                        Vertex vertex(Maths::Lerp(skin, locks, SmoothStep(0, 0.3f, float(row) / rows)), Bones::Head);
                        vertex.uv = {hair.shape.StrandU(0.37f), hair.shape.AboveBand(vertex.at)};  // between the lines of a strand
                        vertex.Paint(Toned(hair.style.color, 0.94f), 0.5f - 0.4f * SmoothStep(45, 75, up));
                        return vertex;
                    })
            .back();
    // The last row is at 88 degrees all around, which leaves a small hole at the top.
    cap.Cap(top, Solid::Last, Strands);
    hair.solid.Append(cap);
}

// A lock that stands up. behind: the direction of its inner side
static void AddStray(HairMaker& hair, Vector3 root, const std::vector<Vector3>& moves, float size, float width, const Curve& widths, Vector3 behind) {
    // The path starts 8 mm below the root, so that no gap shows under the lock. Moves are measured
    // from the root, not from one another.
    std::vector<Vector3> path{root - Vector3(0, 0.008f, 0)};
    for (Vector3 move : moves) path.push_back(root + move * size);
    hair.Put({.path = path,
              .width = width * size,
              .thickness = width * size * 0.16f,
              .widths = widths,
              .around = root + behind,
              .shape = 0.62f,
              .shine = 0.5f});
}

static void AddStrays(HairMaker& hair) {
    const Curve leaf{{0, 0.45f}, {0.28f, 1}, {0.55f, 0.80f}, {0.8f, 0.36f}, {1, 0}}, ear{{0, 1}, {0.45f, 0.82f}, {0.75f, 0.45f}, {1, 0}};
    for (int i = 0; i < hair.style.strays; ++i) {
        // The first stray is the biggest: its tip lies 0.056 * 1.05 = 59 mm aside, that of the
        // second 35 mm to the other side. Mirrored hair swaps them.
        const float sign = (i % 2 ? -1.0f : 1.0f) * hair.shape.flip, size = i ? 0.62f : 1.05f;
        const std::vector<Vector3> bent{
            {sign * 0.001f, 0.014f, 0.004f}, {sign * 0.011f, 0.029f, 0.010f}, {sign * 0.030f, 0.036f, 0.018f}, {sign * 0.056f, 0.029f, 0.024f}};
        AddStray(hair, hair.shape.On(sign * 20, 83), bent, size, 0.028f, leaf, {0, -0.02f, -0.08f});
    }
    // Both signs are made, so flip isn't needed. The two leaves of a sprout share one root and
    // bend apart.
    for (const float sign : {-1.0f, 1.0f}) {
        const std::vector<Vector3> tuft{{sign * 0.004f, 0.014f, 0}, {sign * 0.011f, 0.038f, -0.002f}, {sign * 0.020f, 0.064f, -0.006f}};
        const std::vector<Vector3> sprout{{sign * 0.003f, 0.020f, 0}, {sign * 0.014f, 0.036f, 0.004f}, {sign * 0.034f, 0.036f, 0.010f}};
        if (hair.style.tufts) AddStray(hair, hair.shape.On(sign * 58, 50, -0.002f), tuft, 1, 0.070f, ear, {0, 0, -0.08f});
        if (hair.style.sprout) AddStray(hair, hair.shape.On(0, 86), sprout, 1, 0.022f, leaf, {0, -0.08f, 0});
    }
}

// A part makes its chain before its locks, as AddSides does, because the locks carry the bone
// numbers that the chain returns.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) {
    HairMaker hair(style, cut, skeleton);
    AddCap(hair);
    AddBack(hair);
    AddTails(hair);
    AddSides(hair);
    AddFringe(hair);
    AddStrays(hair);
    AddHeadwear(hair);
    return {std::move(hair.solid), std::move(hair.chains)};
}

}  // namespace tools::figures
