// Makes what hangs from waist and shoulders: skirts and capes.
#include <stdexcept>

#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static SkirtShape ShapeOf(const Details& piece, const Outfit& outfit) {
    const auto number = [&](const char* name, float usual) { return piece.Number(name, usual); };
    SkirtShape shape{.high = number("high", 1.0f), .length = number("length", 0.25f), .flare = number("flare", 0.5f), .bell = number("bell", 0.35f),
                     .depth = number("depth", 0.12f), .points = number("points", 0), .open = number("open", 0) * Maths::ToRadians,
                     .below = number("below", 0), .slant = number("slant", 0), .aside = number("aside", 0),
                     .folds = {int(number("folds", 14)), piece.Flag("pleats")}, .reach = 0, .clothed = outfit.RadiusWithoutSkirts()};
    if (shape.length <= 0 || shape.folds.count < 1) throw std::runtime_error("\"length\" and \"folds\" of a skirt are above 0");
    const float first = outfit.skirts.shapes.empty() ? shape.length + std::max(shape.slant, 0.0f) : outfit.skirts.shapes.front().reach;
    shape.reach = shape.bell > 1 ? shape.length : std::max(shape.length, first);
    return shape;
}

// What a skirt's cloth and the bands at its hem look like.
struct SkirtLook {
    Dye dye;
    Trim trim;
    Color end;     // the cloth's colour at the hem
    float begins;  // as a share of its length
    float band;    // the width of a second band above the hem; 0: there is none
};

struct SkirtCloth {
    Solid solid;
    std::vector<int> hem;  // the corners at its lower end
};

// The cloth of a skirt, without what is sewn on.
static SkirtCloth ClothOf(const SkirtLayers& skirts, const SkirtShape& shape, const SkirtLook& look) {
    const auto& [dye, trim, end, begins, band] = look;
    const float shaded = dye.HasFolds() ? 0.08f : shape.folds.isSharp ? 0.14f : 0.22f;
    const float low = trim.width + 2.2f * band, trimmed = trim.width + 3.2f * band;  // where the second band ends and begins, above the hem
    const auto slopes = [&](float angle) {  // where the hem is steep, its trim is higher, so that it looks equally wide everywhere
        const float steep = (shape.LengthAt(angle + 0.03f) - shape.LengthAt(angle - 0.03f)) / 0.06f / 0.2f;
        return std::min(std::sqrt(1 + std::min(steep * steep, 12.0f)), 0.8f * shape.LengthAt(angle) / std::max(trimmed, 1e-4f));
    };
    const std::vector<float> angles = shape.folds.Corners(shape.points > 0);
    SkirtCloth cloth;
    struct Row {
        float share, left;  // share: of the cloth above the bands; left: metres to the hem
    };
    const auto add = [&](const std::vector<Row>& rows, bool isTrim) {
        cloth.hem = cloth.solid.AddRows(int(rows.size()), int(angles.size()), true, (isTrim ? trim.dye : dye).material, [&](int row, int column) {
            const auto& [share, left] = rows[row];
            const float angle = angles[column], valley = shape.folds.Valley(angle), length = shape.LengthAt(angle);
            const float y = shape.high - (share < 1 ? (length - trimmed * slopes(angle)) * share : length - left * slopes(angle));
            const float t = shape.DownAt(angle, y);
            Vertex v(skirts.PlaceOver(shape, angle, y, shape.RadiusAt(angle, y)));
            v.along = OnTrunk;
            if (!shape.folds.isSharp && shape.points == 0) v.at.y += shape.depth * 0.08f * t * (valley - 0.5f);  // the backs of the folds hang lower
            const Color color = isTrim ? trim.dye.color : Maths::Lerp(dye.color, end, SmoothStep(0.2f, 1, t));
            v.Paint(color * (1 - shaded * valley * std::sqrt(t)), 0.9f);
            // Patterns are mirrored, so that they have no seam.
            const float mirrored = angle < Maths::Pi / 2 ? angle : angle < Maths::Pi * 1.5f ? Maths::Pi - angle : angle - 2 * Maths::Pi;
            if (!dye.HasFolds()) v.place = isTrim ? Vector2() : Vector2(mirrored * 3.2f, (shape.high - y) * 14);
            else if (!isTrim) v.place = OnPanel(shape.folds.isSharp ? Panel::Pleats : Panel::Skirt, 1 - valley, t);
            v.weights = skirts.Swinging(v.at);
            Widen(v, std::max(v.at.y, 0.83f));  // on slight and full figures, the skirt below the hips gets as much narrower or wider as at the hips
            return v;
        });
    };
    std::vector<Row> rows;  // close together over the hips
    for (int row = 0, last = shape.length > 0.4f ? 7 : shape.length > 0.2f ? 5 : 4; row <= last; ++row)
        if (const float t = std::pow(float(row) / last, 1.2f); t >= begins) rows.push_back({t, trimmed});
    add(rows, false);
    if (band > 0) add({{1, trimmed}, {1, low}}, true), add({{1, low}, {1, trim.width}}, false);
    if (trim.width > 0) add({{1, trim.width}, {1, 0}}, true);
    cloth.solid.Flip();  // to its outer side
    return cloth;
}

// The frill begins a little inside the hem, and swings with the skirt.
static Solid HemFrill(const SkirtLayers& skirts, const SkirtCloth& cloth, float flare, float length, const Dye& dye) {
    Seam seam;
    const size_t around = cloth.hem.size();
    const auto at = [&](size_t i) { return cloth.solid.vertices[cloth.hem[i % around]].at; };
    for (size_t i = 0; i < 2 * around; ++i) {
        const float angle = Maths::Pi * i / around;
        const Vector3 away(std::sin(angle), 0, std::cos(angle));
        seam.out.push_back(Maths::Normalize(away * flare - Vector3(0, 1, 0)));
        Vertex& v = seam.line.emplace_back((at(i / 2) + at((i + 1) / 2)) / 2 - seam.out.back() * 0.005f - away * 0.004f);
        v.weights = skirts.Swinging(v.at);
        v.along = OnTrunk;
    }
    return Ruffle(seam, length, 0.007f, int(around) * 2 / 5, dye);
}

// The cloth's other side.
static Solid Lining(const Solid& cloth, float high, const Dye& dye) {
    Solid lining = cloth;
    lining.Inflate([](const Vertex&) { return -0.003f; });
    for (Vertex& v : lining.vertices) v.Paint(Maths::Lerp(dye.color * 0.8f, dye.color, high - v.at.y), 0);
    lining.SetMaterial(dye.material);
    // It is divided along the same diagonals as the cloth. Where the cloth changes its colour, the lining needs no second corner.
    const std::vector<int> places = cloth.Places();
    for (Polygon& p : lining.polygons) p.corners = {places[p.corners[0]], places[p.corners[3]], places[p.corners[2]], places[p.corners[1]]};
    lining.DropUnused();
    return lining;
}

// high, length, slant (how much longer it is behind), aside (how much longer on her left; below 0: on her right), flare (how fast it widens),
// bell (0: a cone; above 0 it bends down, from 1 on inward; below 0 it widens toward the hem), folds (their number), depth (of the folds),
// pleats (true: the folds are sharp), points (if set, each fold ends in a petal, and the hem is so much shorter between them), open (it is cut away
// in front, and half as long as usual at so many degrees to each side), begins (below another skirt: where it begins, as a share of its length),
// below (how far it is drawn in, so that other skirts can lie over it), trim (at the hem), band (the width of a second line above it), fade (the
// colour toward the hem), lining (its colour), frill (the colour of a frill at the hem), frillLength
// Where the front shows the knees, a hem that ends less than 0.48 m above the floor behind hides the foot of a dancer who kneels.
void AddSkirt(Outfit& outfit, const Details& piece) {
    const SkirtShape shape = ShapeOf(piece, outfit);
    if (outfit.skirts.shapes.empty()) outfit.skirts.HangChains(shape, outfit.skeleton);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Color end = outfit.DyeOf(piece["fade"], dye).color;
    SkirtCloth cloth = ClothOf(outfit.skirts, shape, {dye, outfit.TrimOf(piece, 0.018f), end, piece.Number("begins", 0), piece.Number("band", 0)});
    if (const JsonValue frill = piece["frill"]) {
        for (const int corner : cloth.hem) cloth.solid.vertices[corner].color.a = 0;  // no outline where the frill goes on
        outfit.Add(HemFrill(outfit.skirts, cloth, shape.flare, piece.Number("frillLength", 0.030f), outfit.DyeOf(frill)));
    }
    if (const JsonValue lining = piece["lining"]) outfit.Add(Lining(cloth.solid, shape.high, outfit.DyeOf(lining)));
    if (!piece["frill"])  // the waist needs no rim, since other pieces cover it
        cloth.solid.AddRims(0.0025f, [around = int(cloth.hem.size())](int corner) { return corner >= around; });
    outfit.Add(cloth.solid);
    outfit.LaySkirt(shape);
}

// A cape hangs down her back from below a collar. Its options: length, wide (relative to the usual), trim
void AddCape(Outfit& outfit, const Details& piece) {
    constexpr float high = 1.19f;
    const float length = piece.Number("length", 0.5f, 0.05f, 1.2f), wide = piece.Number("wide", 1);
    const Trim trim = outfit.TrimOf(piece, 0.010f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    constexpr int columns = 16, rows = 10;
    const auto place = [&](float share, float t) {  // share: -1 .. 1 from her left to her right
        const float angle = Maths::Pi - share * (0.80f + 0.10f * t) * wide, y = high - length * t;
        // A cape falls straight down from where the back is widest, and lies over the skirts.
        float far = 0;
        for (float above = high; above >= y - 0.001f; above -= 0.02f)
            far = std::max({far, TrunkRadius(angle, above), outfit.skirts.RadiusAt(angle, above) + 0.008f});
        far += 0.010f + 0.010f * SmoothStep(0.04f, 0.15f, t) + 0.038f * t + 0.024f * t * std::cos(share * 4 * Maths::Pi);
        return Vector3(std::sin(angle) * far, y, std::cos(angle) * far);
    };
    const auto vertexAt = [&](float t, int i, const Color& color) {
        const float share = 2.0f * i / columns - 1;
        Vertex v(place(share, t));
        v.Paint(color * (1 - 0.20f * t * SmoothStep(0.2f, -0.9f, std::cos(share * 4 * Maths::Pi))), 0.9f);
        v.place = dye.PatternAt(share * 3, t * length * 14);
        const float chest = SmoothStep(1.03f, 1.11f, v.at.y), waist = SmoothStep(0.98f, 1.03f, v.at.y);
        v.weights = {{Bones::Chest, chest}, {Bones::Waist, (1 - chest) * waist}, {outfit.skirts.Swinging(v.at), (1 - chest) * (1 - waist)}};
        return v;
    };
    const float end = 1 - trim.width / length;  // of the cloth above the trim
    Solid cloth;
    cloth.AddRows(rows + 1, columns + 1, false, dye.material, [&](int row, int i) { return vertexAt(float(row) / rows * end, i, dye.color); });
    if (trim.width > 0)
        cloth.AddRows(2, columns + 1, false, trim.dye.material, [&](int row, int i) { return vertexAt(row ? 1 : end, i, trim.dye.color); });
    cloth.Face(columns / 2, {0, 0, -1});
    cloth.AddRims(0.0025f);
    outfit.Add(cloth);
}

}  // namespace tools::figures
