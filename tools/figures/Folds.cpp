/*
 * Paints folds, shadows and seams into one picture, and tells where in it a place on a panel lies.
 * SheetOf gives a panel its own strip of the picture; Painted and OnPanel both go through it, so
 * that paint and coordinates agree. Painted bends each entry of `strokes` into a curve, measures
 * how deep the pixels around it lie inside, and turns this darkness into a colour between white
 * and one shade. FoldsPicture does this once and keeps the result.
 */
#include "tools/figures/Folds.h"

#include <array>

#include "tools/figures/Curve.h"

namespace Figures {

namespace {

// Margin rows stay white at the top and bottom, so a sheet uses 504 of the 512. Between
// neighbouring sheets, at least 6 columns stay free.
constexpr int Wide = 1152, High = 512, Margin = 4;

// `top` may be above or below `bottom`, because places are taken as shares of the way between
// them: from 1.30 to 0.82, a height of 1.06 lies halfway. The two scales turn a panel's units into
// metres: 180 units of 0.0016 are 0.288 m.
struct Sheet {
    int left, width;            // in pixels; it is as high as the picture
    float last, top, bottom;    // across: 0 .. last; down: top .. bottom
    float metresAcross, metresDown;  // for each unit
};
// The rows must stand in the order of Panel, whose value 1 takes the first. The index isn't
// checked, so a new panel needs a row here.
const Sheet& SheetOf(Panel panel) {
    static constexpr Sheet sheets[] = {
        {8, 250, 180, 1.30f, 0.82f, 0.0016f, 1},
        {264, 250, 180, 1.30f, 0.82f, 0.0016f, 1},
        {520, 120, 180, 0, 0.44f, 0.0007f, 1},
        {904, 112, 180, 0, 1, 0.0008f, 0.13f},
        {646, 120, 180, 0.95f, 0.04f, 0.0010f, 1},
        {772, 60, 1, 0, 1, 0.035f, 0.25f},
        {838, 60, 1, 0, 1, 0.035f, 0.25f},
        {1024, 120, 1, 0, 1, 0.06f, 0.07f},
    };
    return sheets[int(panel) - 1];
}

enum class Edge { Fold, Shadow, Seam };  // a fold ends in a point, a shadow in two, a seam is a thin line

// The three places are in the units of the panel's sheet. The curve doesn't pass through `by`:
// halfway it is at (from + 2 * by + to) / 4, so 84, 60 and 34 give 59.5.
struct Stroke {
    Panel panel;
    Edge edge;
    Vector2 from, by, to;  // `by`: it bends toward this place
    float width;           // in metres
    float dark = 1;
};

// The order doesn't matter, because Painted keeps the darkest value for a pixel. Some folds start
// a little beyond their sheet, at -0.02 or 1.02: this cuts off their thin beginning, and they meet
// the edge of the cloth with some width already.
constexpr Stroke strokes[] = {
    // Pulled from the armpits.
    {Panel::Shirt, Edge::Fold, {84, 1.166f}, {60, 1.160f}, {34, 1.138f}, 0.010f},
    {Panel::Shirt, Edge::Fold, {88, 1.146f}, {72, 1.130f}, {52, 1.100f}, 0.009f},
    {Panel::Shirt, Edge::Fold, {98, 1.160f}, {120, 1.155f}, {140, 1.135f}, 0.010f},
    {Panel::Shirt, Edge::Fold, {94, 1.135f}, {108, 1.110f}, {120, 1.080f}, 0.008f},
    // Between the shoulder blades.
    {Panel::Shirt, Edge::Fold, {180, 1.150f}, {176, 1.100f}, {180, 1.040f}, 0.012f, 0.7f},
    // Above the waist, cloth lies in folds.
    {Panel::Shirt, Edge::Fold, {92, 1.020f}, {70, 1.022f}, {40, 1.006f}, 0.011f},
    {Panel::Shirt, Edge::Fold, {88, 1.046f}, {74, 1.050f}, {56, 1.042f}, 0.008f},
    {Panel::Shirt, Edge::Fold, {98, 1.012f}, {120, 1.020f}, {158, 1.004f}, 0.011f},
    {Panel::Shirt, Edge::Fold, {100, 1.040f}, {118, 1.046f}, {138, 1.040f}, 0.008f},
    {Panel::Shirt, Edge::Fold, {90, 0.990f}, {74, 0.984f}, {58, 0.968f}, 0.009f},
    {Panel::Shirt, Edge::Fold, {14, 0.975f}, {18, 0.995f}, {12, 1.022f}, 0.008f, 0.8f},

    {Panel::Bodice, Edge::Shadow, {92, 1.110f}, {76, 1.030f}, {92, 0.950f}, 0.020f, 0.8f},
    {Panel::Bodice, Edge::Seam, {30, 1.150f}, {22, 1.060f}, {26, 0.950f}, 0.0016f, 0.9f},
    {Panel::Bodice, Edge::Seam, {148, 1.200f}, {158, 1.060f}, {150, 0.950f}, 0.0016f, 0.9f},

    {Panel::Sleeve, Edge::Seam, {0, 0.001f}, {90, 0.001f}, {180, 0.001f}, 0.0030f, 0.9f},
    {Panel::Sleeve, Edge::Fold, {10, 0.012f}, {30, 0.045f}, {70, 0.085f}, 0.009f},
    {Panel::Sleeve, Edge::Fold, {165, 0.015f}, {150, 0.050f}, {110, 0.095f}, 0.009f},
    // They meet inside the elbow.
    {Panel::Sleeve, Edge::Fold, {0, 0.232f}, {50, 0.226f}, {120, 0.196f}, 0.010f},
    {Panel::Sleeve, Edge::Fold, {0, 0.242f}, {50, 0.252f}, {115, 0.282f}, 0.010f},
    {Panel::Sleeve, Edge::Fold, {0, 0.212f}, {30, 0.196f}, {70, 0.160f}, 0.008f},
    {Panel::Sleeve, Edge::Fold, {0, 0.262f}, {30, 0.282f}, {66, 0.318f}, 0.008f},
    {Panel::Sleeve, Edge::Fold, {180, 0.330f}, {130, 0.334f}, {80, 0.352f}, 0.008f},
    {Panel::Sleeve, Edge::Fold, {20, 0.392f}, {40, 0.376f}, {90, 0.366f}, 0.007f},

    // Gathered at both ends.
    {Panel::Puff, Edge::Fold, {4, 0.00f}, {6.03f, 0.20f}, {7.96f, 0.40f}, 0.007f},
    {Panel::Puff, Edge::Fold, {32, 0.00f}, {35.63f, 0.21f}, {39.17f, 0.43f}, 0.007f},
    {Panel::Puff, Edge::Fold, {62, 0.00f}, {65.47f, 0.21f}, {68.85f, 0.42f}, 0.007f},
    {Panel::Puff, Edge::Fold, {90, 0.00f}, {89.82f, 0.15f}, {89.55f, 0.30f}, 0.007f},
    {Panel::Puff, Edge::Fold, {118, 0.00f}, {119.29f, 0.23f}, {120.48f, 0.45f}, 0.007f},
    {Panel::Puff, Edge::Fold, {150, 0.00f}, {147.00f, 0.22f}, {143.91f, 0.44f}, 0.007f},
    {Panel::Puff, Edge::Fold, {176, 0.00f}, {174.07f, 0.19f}, {172.04f, 0.38f}, 0.007f},
    {Panel::Puff, Edge::Fold, {18, 1.00f}, {18.69f, 0.83f}, {19.28f, 0.65f}, 0.009f},
    {Panel::Puff, Edge::Fold, {48, 1.00f}, {45.83f, 0.87f}, {43.56f, 0.74f}, 0.009f},
    {Panel::Puff, Edge::Fold, {76, 1.00f}, {79.43f, 0.85f}, {82.76f, 0.70f}, 0.009f},
    {Panel::Puff, Edge::Fold, {104, 1.00f}, {101.37f, 0.81f}, {98.65f, 0.62f}, 0.009f},
    {Panel::Puff, Edge::Fold, {134, 1.00f}, {131.21f, 0.81f}, {128.32f, 0.61f}, 0.009f},
    {Panel::Puff, Edge::Fold, {164, 1.00f}, {161.11f, 0.82f}, {158.12f, 0.64f}, 0.009f},

    {Panel::Leg, Edge::Fold, {64, 0.816f}, {86, 0.830f}, {114, 0.858f}, 0.009f},
    {Panel::Leg, Edge::Fold, {58, 0.772f}, {80, 0.764f}, {104, 0.742f}, 0.008f},
    {Panel::Leg, Edge::Shadow, {14, 0.815f}, {26, 0.720f}, {10, 0.520f}, 0.018f},  // between the legs
    {Panel::Leg, Edge::Seam, {180, 0.940f}, {180, 0.500f}, {180, 0.040f}, 0.0030f, 0.9f},
    {Panel::Leg, Edge::Seam, {112, 0.952f}, {128, 0.905f}, {180, 0.896f}, 0.0018f, 0.9f},
    {Panel::Leg, Edge::Fold, {10, 0.490f}, {60, 0.500f}, {120, 0.515f}, 0.010f},
    {Panel::Leg, Edge::Fold, {6, 0.468f}, {60, 0.456f}, {110, 0.440f}, 0.010f},
    {Panel::Leg, Edge::Fold, {180, 0.150f}, {140, 0.146f}, {104, 0.134f}, 0.009f},
    {Panel::Leg, Edge::Fold, {0, 0.132f}, {36, 0.124f}, {72, 0.122f}, 0.009f},

    {Panel::Bow, Edge::Fold, {0.58f, -0.02f}, {0.66f, 0.22f}, {0.80f, 0.52f}, 0.010f},
    {Panel::Bow, Edge::Fold, {0.46f, -0.02f}, {0.46f, 0.30f}, {0.52f, 0.72f}, 0.011f},
    {Panel::Bow, Edge::Fold, {0.34f, -0.02f}, {0.28f, 0.20f}, {0.20f, 0.46f}, 0.009f},

    {Panel::Skirt, Edge::Fold, {0, 1.02f}, {0.02f, 0.6f}, {0, 0.12f}, 0.030f},
    {Panel::Pleats, Edge::Fold, {0, 1.02f}, {0.01f, 0.6f}, {0, 0.02f}, 0.020f},
};

// How wide a stroke is at each share of its length: 0 .. 1.
float WidthAt(Edge edge, float t) {
    if (edge == Edge::Seam) return 1;
    if (edge == Edge::Shadow) return std::sin(Maths::Pi * t);
    // Opens over the first tenth, then narrows to nothing: 0.92 at t = 0.1, 0.59 at t = 0.5, 0 at
    // the end.
    return std::sqrt(std::min(1.0f, t * 10)) * std::pow(1 - t, 0.75f);
}

Picture Painted() {
    std::vector<float> dark(size_t(Wide) * High);
    for (const Stroke& stroke : strokes) {
        const Sheet& sheet = SheetOf(stroke.panel);
        // Pixels aren't square on the cloth: 180 units of 0.0016 m over 250 columns make 1.15 mm,
        // but a height of 0.48 m over 504 rows makes 0.95 mm. Distances are therefore measured in
        // metres, or strokes would change their width with their direction.
        const float pixelAcross = sheet.last * sheet.metresAcross / sheet.width;
        const float pixelDown = std::abs(sheet.bottom - sheet.top) * sheet.metresDown / (High - 2 * Margin);
        const auto placed = [&](Vector2 at) {  // in metres from the sheet's corner
            // The row count and pixelDown multiply to the sheet's height in metres. On a sheet
            // from 1.30 to 0.82, the place (84, 1.166) comes to (0.1344, 0.134).
            return Vector2(at.x * sheet.metresAcross, (at.y - sheet.top) / (sheet.bottom - sheet.top) * (High - 2 * Margin) * pixelDown);
        };
        constexpr int parts = 20;
        std::array<Vector2, parts + 1> line;
        const Vector2 from = placed(stroke.from), by = placed(stroke.by), to = placed(stroke.to);
        Vector2 least = from, most = from;
        for (int i = 0; i <= parts; ++i) {
            const float t = float(i) / parts;
            line[i] = from * ((1 - t) * (1 - t)) + by * (2 * t * (1 - t)) + to * (t * t);
            least = {std::min(least.x, line[i].x), std::min(least.y, line[i].y)}, most = {std::max(most.x, line[i].x), std::max(most.y, line[i].y)};
        }
        // Two more rows than half the width, since the soft edge reaches beyond the stroke.
        const float reach = stroke.width / 2 + 2 * pixelDown;
        // Limited to the sheet, so that a stroke that leaves it can't paint on its neighbour.
        const int left = std::max(0, int((least.x - reach) / pixelAcross)), right = std::min(sheet.width - 1, int((most.x + reach) / pixelAcross));
        const int top = std::max(0, int((least.y - reach) / pixelDown)), bottom = std::min(High - 2 * Margin - 1, int((most.y + reach) / pixelDown));
        for (int row = top; row <= bottom; ++row)
            for (int column = left; column <= right; ++column) {
                const Vector2 at((column + 0.5f) * pixelAcross, (row + 0.5f) * pixelDown);
                float inside = -1;
                for (int i = 0; i < parts; ++i) {
                    const Vector2 way = line[i + 1] - line[i], off = at - line[i];
                    // The nearest place on this piece. A stroke whose three places coincide would
                    // divide by zero here.
                    const float share = Maths::Clamp01((off.x * way.x + off.y * way.y) / (way.x * way.x + way.y * way.y));
                    // Half the width at that place less the distance to it: positive inside the
                    // stroke. The piece in which the pixel lies deepest counts.
                    inside = std::max(inside, stroke.width / 2 * WidthAt(stroke.edge, (i + share) / parts) - Maths::Length(off - way * share));
                }
                float& pixel = dark[size_t(row + Margin) * Wide + sheet.left + column];
                // The edge itself gets half the darkness, and about 0.7 rows to either side it is
                // full or gone. This keeps thin seams smooth. Taking the maximum instead of a sum
                // keeps crossing strokes from growing darker than either.
                pixel = std::max(pixel, stroke.dark * Maths::Clamp01(inside / pixelDown * 0.7f + 0.5f));
            }
    }
    Picture picture(Wide, High);
    const Color shade(0.81f, 0.74f, 0.87f);
    for (size_t i = 0; i < dark.size(); ++i) picture.pixels[i] = Maths::ToColor32(Maths::Lerp(Color(1, 1, 1), shade, dark[i]));
    return picture;
}

}  // namespace

Vector2 OnPanel(Panel panel, float across, float down) {
    // Plain has no row in SheetOf, so it must leave before the lookup.
    if (panel == Panel::Plain) return {};
    const Sheet& sheet = SheetOf(panel);
    // Places beyond the sheet are held at its edge, and never reach another panel's strokes.
    const float column = Maths::Clamp01(across / sheet.last) * sheet.width;
    const float row = Maths::Clamp01((down - sheet.top) / (sheet.bottom - sheet.top)) * (High - 2 * Margin);
    // Rows count from the top but the second coordinate from the bottom, hence the 1 - . With left
    // = 8 and width = 250, the middle of a sheet is column 133 and row 256: (0.115, 0.5).
    return {(sheet.left + column) / Wide, 1 - (Margin + row) / High};
}

const Picture& FoldsPicture() {
    // Painted at the first call; the reference stays valid until the program ends.
    static const Picture picture = Painted();
    return picture;
}

}  // namespace Figures
