#include "tools/figures/form/Folds.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

struct Sheet {
    Panel panel;
    int width;                       // in pixels; it is as high as the picture
    float last, top, bottom;         // across: 0 .. last; down: top .. bottom
    float metresAcross, metresDown;  // for each unit
    int left = 0;                    // its place in the picture
};
constexpr int High = 512, Margin = 4, Apart = 6;
constexpr auto Sheets = [] {  // in the order of Panel, without Plain
    std::array<Sheet, 8> sheets{{{Panel::Shirt, 400, 360, 1.30f, 0.82f, 0.0016f, 1},
                                 {Panel::Bodice, 400, 360, 1.30f, 0.82f, 0.0016f, 1},
                                 {Panel::Sleeve, 120, 180, 0, 0.44f, 0.0007f, 1},
                                 {Panel::Puff, 112, 180, 0, 1, 0.0008f, 0.13f},
                                 {Panel::Leg, 120, 180, 0.95f, 0.04f, 0.0010f, 1},
                                 {Panel::Skirt, 60, 1, 0, 1, 0.035f, 0.25f},
                                 {Panel::Pleats, 60, 1, 0, 1, 0.035f, 0.25f},
                                 {Panel::Bow, 120, 1, 0, 1, 0.06f, 0.07f}}};
    int left = Apart;
    for (Sheet& sheet : sheets) {
        sheet.left = left;
        left += sheet.width + Apart;
    }
    return sheets;
}();
constexpr int Wide = (Sheets.back().left + Sheets.back().width + Apart + 15) / 16 * 16;
constexpr const Sheet& SheetOf(Panel panel) { return Sheets[size_t(panel) - 1]; }
static_assert(std::ranges::all_of(Sheets, [](const Sheet& sheet) { return &SheetOf(sheet.panel) == &sheet; }));

// A fold begins sharply at its crease, and fades to one side and toward its end. A shadow fades to both sides. A seam is a thin line.
enum class Edge { Fold, Shadow, Seam };

struct Stroke {
    Panel panel;
    Edge edge;
    Vector2 from, by, to;  // `by`: it bends toward this place
    float width;           // in metres; a fold below 0 fades to the other side
    float dark = 1;
};

// Folds are few and long. They begin where the cloth is held, and end where it hangs freely.
constexpr Stroke strokes[] = {
    // Below the bust; from an armpit to the other side of the waist; and where the waist bends.
    {Panel::Shirt, Edge::Shadow, {40, 1.094f}, {62, 1.062f}, {88, 1.084f}, 0.018f, 0.5f},
    {Panel::Shirt, Edge::Shadow, {140, 1.094f}, {118, 1.062f}, {92, 1.084f}, 0.018f, 0.5f},
    {Panel::Shirt, Edge::Fold, {8, 1.165f}, {34, 1.105f}, {84, 1.030f}, 0.028f, 0.7f},
    {Panel::Shirt, Edge::Fold, {178, 1.165f}, {160, 1.120f}, {134, 1.090f}, -0.020f, 0.7f},
    {Panel::Shirt, Edge::Fold, {170, 1.040f}, {146, 1.012f}, {92, 0.988f}, 0.026f, 0.8f},
    {Panel::Shirt, Edge::Fold, {10, 0.990f}, {30, 0.965f}, {68, 0.925f}, 0.026f, 0.7f},
    {Panel::Shirt, Edge::Shadow, {50, 0.920f}, {54, 0.975f}, {68, 1.020f}, 0.020f, 0.6f},
    {Panel::Shirt, Edge::Shadow, {122, 0.910f}, {118, 0.950f}, {124, 1.000f}, 0.018f, 0.6f},
    // On her back: along the spine, below the shoulder blades, and at the waist.
    {Panel::Shirt, Edge::Shadow, {270, 1.175f}, {268, 1.080f}, {270, 0.960f}, 0.020f, 0.5f},
    {Panel::Shirt, Edge::Shadow, {196, 1.130f}, {226, 1.100f}, {256, 1.118f}, 0.018f, 0.5f},
    {Panel::Shirt, Edge::Shadow, {344, 1.130f}, {314, 1.100f}, {284, 1.118f}, 0.018f, 0.5f},
    {Panel::Shirt, Edge::Fold, {186, 1.030f}, {216, 1.004f}, {262, 1.000f}, -0.024f, 0.8f},
    {Panel::Shirt, Edge::Fold, {352, 1.016f}, {322, 0.990f}, {284, 0.986f}, 0.022f, 0.7f},

    // Its panels are cut to follow bust and waist.
    {Panel::Bodice, Edge::Shadow, {2, 1.130f}, {20, 1.030f}, {2, 0.930f}, 0.030f, 0.7f},
    {Panel::Bodice, Edge::Shadow, {178, 1.130f}, {160, 1.030f}, {178, 0.930f}, 0.030f, 0.7f},
    {Panel::Bodice, Edge::Shadow, {38, 1.096f}, {62, 1.060f}, {89, 1.086f}, 0.020f, 0.65f},
    {Panel::Bodice, Edge::Shadow, {142, 1.096f}, {118, 1.060f}, {91, 1.086f}, 0.020f, 0.65f},
    {Panel::Bodice, Edge::Seam, {46, 1.165f}, {72, 1.110f}, {64, 1.050f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {134, 1.165f}, {108, 1.110f}, {116, 1.050f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {64, 1.050f}, {59, 1.005f}, {66, 0.940f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {116, 1.050f}, {121, 1.005f}, {114, 0.940f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {20, 1.130f}, {34, 1.030f}, {24, 0.940f}, 0.0018f, 0.8f},
    {Panel::Bodice, Edge::Seam, {160, 1.130f}, {146, 1.030f}, {156, 0.940f}, 0.0018f, 0.8f},
    {Panel::Bodice, Edge::Fold, {28, 1.020f}, {48, 1.008f}, {82, 1.018f}, 0.012f, 0.6f},
    {Panel::Bodice, Edge::Fold, {154, 1.034f}, {136, 1.020f}, {100, 1.026f}, 0.012f, 0.6f},
    {Panel::Bodice, Edge::Seam, {270, 1.180f}, {270, 1.060f}, {270, 0.940f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {226, 1.160f}, {242, 1.040f}, {232, 0.940f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Seam, {314, 1.160f}, {298, 1.040f}, {308, 0.940f}, 0.0018f, 0.9f},
    {Panel::Bodice, Edge::Shadow, {270, 1.150f}, {270, 1.080f}, {270, 0.970f}, 0.022f, 0.5f},

    {Panel::Sleeve, Edge::Fold, {-6, 0.030f}, {40, 0.070f}, {96, 0.151f}, 0.020f, 0.7f},
    {Panel::Sleeve, Edge::Fold, {-10, 0.214f}, {50, 0.222f}, {130, 0.274f}, -0.022f, 0.65f},  // inside the elbow
    {Panel::Sleeve, Edge::Fold, {190, 0.368f}, {140, 0.349f}, {96, 0.293f}, 0.018f, 0.7f},

    // Gathered at both ends.
    {Panel::Puff, Edge::Shadow, {14, -0.10f}, {20, 0.20f}, {18, 0.62f}, 0.016f},
    {Panel::Puff, Edge::Shadow, {62, -0.10f}, {66, 0.20f}, {72, 0.50f}, 0.014f},
    {Panel::Puff, Edge::Shadow, {112, -0.10f}, {112, 0.22f}, {106, 0.66f}, 0.016f},
    {Panel::Puff, Edge::Shadow, {160, -0.10f}, {156, 0.20f}, {150, 0.52f}, 0.014f},
    {Panel::Puff, Edge::Shadow, {36, 1.12f}, {40, 0.82f}, {44, 0.46f}, 0.018f},
    {Panel::Puff, Edge::Shadow, {90, 1.12f}, {86, 0.84f}, {88, 0.56f}, 0.016f},
    {Panel::Puff, Edge::Shadow, {138, 1.12f}, {134, 0.82f}, {128, 0.50f}, 0.018f},

    {Panel::Leg, Edge::Shadow, {4, 0.835f}, {14, 0.720f}, {2, 0.420f}, 0.030f},  // between the legs
    {Panel::Leg, Edge::Shadow, {64, 0.900f}, {90, 0.740f}, {70, 0.520f}, 0.024f, 0.6f},
    {Panel::Leg, Edge::Fold, {-6, 0.470f}, {50, 0.480f}, {130, 0.540f}, 0.026f, 0.8f},
    {Panel::Leg, Edge::Fold, {186, 0.150f}, {130, 0.150f}, {60, 0.200f}, 0.022f, 0.8f},
    {Panel::Leg, Edge::Seam, {180, 0.940f}, {180, 0.500f}, {180, 0.040f}, 0.0030f, 0.9f},
    {Panel::Leg, Edge::Seam, {112, 0.952f}, {128, 0.905f}, {180, 0.896f}, 0.0018f, 0.9f},

    {Panel::Bow, Edge::Shadow, {0.60f, -0.16f}, {0.68f, 0.26f}, {0.84f, 0.74f}, 0.014f},
    {Panel::Bow, Edge::Shadow, {0.38f, -0.16f}, {0.34f, 0.30f}, {0.20f, 0.86f}, 0.017f},

    {Panel::Skirt, Edge::Shadow, {0, 1.30f}, {0, 0.6f}, {0, 0.02f}, 0.020f},
    {Panel::Pleats, Edge::Shadow, {0, 1.30f}, {0, 0.6f}, {0, -0.20f}, 0.016f},
};

// How dark a stroke is at a share of its length, and so many metres beside it.
float DarkAt(const Stroke& stroke, float t, float offset) {
    if (stroke.edge == Edge::Seam) return SmoothStep(stroke.width / 2 + 0.0008f, stroke.width / 2 - 0.0008f, std::abs(offset));
    const float fades = SmoothStep(0, 0.18f, t) * SmoothStep(1, 0.2f, t), reach = std::abs(stroke.width) * (0.45f + 0.55f * t);
    const bool isCrease = stroke.edge == Edge::Fold && offset * stroke.width < 0;
    return fades * SmoothStep(isCrease ? 0.004f : reach, 0, std::abs(offset));
}

constexpr int Parts = 20;  // into which a stroke is divided
using Line = std::array<Vector2, Parts + 1>;

// How dark a place is that lies beside a stroke.
float DarkAt(const Stroke& stroke, const Line& line, Vector2 at) {
    float nearest = 1e9f, along = 0, offset = 0;
    for (int i = 0; i < Parts; ++i) {
        const Vector2 part = line[i + 1] - line[i], from = at - line[i];
        const float share = Maths::Clamp01(Maths::Dot(from, part) / Maths::Dot(part, part)), distance = Maths::Length(from - part * share);
        if (distance >= nearest) continue;
        nearest = distance;
        along = (i + share) / Parts;
        offset = std::copysign(distance, part.x * from.y - part.y * from.x);
    }
    return stroke.dark * DarkAt(stroke, along, offset);
}

// Darkens the pixels of a stroke, also beside the panel: at its edge, they are blended with those on it. dark: how dark each pixel of the picture is
void Draw(const Stroke& stroke, std::vector<float>& dark) {
    const Sheet& sheet = SheetOf(stroke.panel);
    const float pixelAcross = sheet.last * sheet.metresAcross / sheet.width;
    const float pixelDown = std::abs(sheet.bottom - sheet.top) * sheet.metresDown / (High - 2 * Margin);
    const auto placed = [&](Vector2 at) {  // in metres from the sheet's corner
        return Vector2(at.x * sheet.metresAcross, (at.y - sheet.top) / (sheet.bottom - sheet.top) * (High - 2 * Margin) * pixelDown);
    };
    const Vector2 from = placed(stroke.from), by = placed(stroke.by), to = placed(stroke.to);
    Line line;
    for (int i = 0; i <= Parts; ++i) {
        const float t = float(i) / Parts;
        line[i] = from * ((1 - t) * (1 - t)) + by * (2 * t * (1 - t)) + to * (t * t);
    }
    const auto [left, right] = std::minmax({from.x, by.x, to.x});
    const auto [top, bottom] = std::minmax({from.y, by.y, to.y});
    const float reach = std::abs(stroke.width) + 2 * pixelDown;
    const auto rowAt = [&](float metres) { return std::clamp(int(std::floor(metres / pixelDown)), -Margin, High - Margin); };
    const auto columnAt = [&](float metres) { return std::clamp(int(std::floor(metres / pixelAcross)), -Apart / 2, sheet.width + Apart / 2); };
    for (int row = rowAt(top - reach); row < rowAt(bottom + reach); ++row)
        for (int column = columnAt(left - reach); column < columnAt(right + reach); ++column) {
            float& shade = dark[size_t(row + Margin) * Wide + sheet.left + column];
            shade = std::max(shade, DarkAt(stroke, line, {(column + 0.5f) * pixelAcross, (row + 0.5f) * pixelDown}));
        }
}

Picture Painted() {
    std::vector<float> dark(size_t(Wide) * High);
    for (const Stroke& stroke : strokes) Draw(stroke, dark);
    Picture picture(Wide, High);
    const Color shade(0.71f, 0.61f, 0.79f);
    for (size_t i = 0; i < dark.size(); ++i) picture.pixels[i] = Maths::ToColor32(Maths::Lerp(Color(1, 1, 1), shade, dark[i]));
    return picture;
}

}  // namespace

Vector2 OnPanel(Panel panel, float across, float down) {
    if (panel == Panel::Plain) return {};
    const Sheet& sheet = SheetOf(panel);
    const float column = Maths::Clamp01(across / sheet.last) * sheet.width;
    const float row = Maths::Clamp01((down - sheet.top) / (sheet.bottom - sheet.top)) * (High - 2 * Margin);
    return {(sheet.left + column) / Wide, 1 - (Margin + row) / High};
}

const Picture& FoldsPicture() {
    static const Picture picture = Painted();
    return picture;
}

}  // namespace tools::figures
