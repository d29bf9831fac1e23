// Makes skirts. Pieces.cpp lists this piece; SkirtShape.h has the form of a skirt.
#include "tools/figures/clothes/Pieces.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

static SkirtShape ShapeOf(const Details& piece, const Outfit& outfit) {
    const auto number = [&](const char* name, float usual) { return piece.Number(name, usual); };
    SkirtShape shape{.high = number("high", 1.0f),
                     .length = piece.Number("length", 0.25f, 0.01f, 2),
                     .flare = number("flare", 0.5f),
                     .bell = number("bell", 0.35f),
                     .depth = number("depth", 0.12f),
                     .points = number("points", 0),
                     .open = number("open", 0) * Maths::ToRadians,
                     .below = number("below", 0),
                     .slant = number("slant", 0),
                     .aside = number("aside", 0),
                     .folds = {int(piece.Number("folds", 14, 1, 100)), piece.Flag("pleats")},
                     .reach = 0,
                     .clothed = outfit.RadiusWithoutSkirts()};
    // Short skirts bend down as the lowest one does, so that they lie on it.
    const float ofLowest = outfit.skirts.shapes.empty() ? shape.length + std::max(shape.slant, 0.0f) : outfit.skirts.shapes.front().reach;
    shape.reach = shape.bell > 1 ? shape.length : std::max(shape.length, ofLowest);
    return shape;
}

namespace {

// Makes the cloth of a skirt and the bands at its hem, without what is sewn on.
struct SkirtMaker {
    const SkirtLayers& skirts;
    const SkirtShape& shape;
    std::vector<float> angles;  // those of the corners in each row
    Dye dye;
    Trim trim;
    Color end;     // the cloth's colour at the hem
    float begins;  // as a share of its length
    float band;    // the width of a second band above the trim; 0: there is none
    bool isFine;   // it has more rows

    struct Row {
        float share;     // 0 at the waist .. 1 at `aboveHem`
        float aboveHem;  // metres
    };
    float BandLow() const { return trim.width + 2.2f * band; }  // metres above the hem
    float BandTop() const { return trim.width + 3.2f * band; }

    // Where the hem is steep, its bands are higher by this factor, so that they look equally wide everywhere.
    float BandScale(float angle) const {
        constexpr float step = 0.03f, radius = 0.2f;
        const float slope = (shape.LengthAt(angle + step) - shape.LengthAt(angle - step)) / (2 * step) / radius;
        return std::min(std::sqrt(1 + std::min(slope * slope, 12.0f)), 0.8f * shape.LengthAt(angle) / std::max(BandTop(), 1e-4f));
    }
    float HeightAt(const Row& row, float angle) const { return shape.high - (shape.LengthAt(angle) - row.aboveHem * BandScale(angle)) * row.share; }
    // Patterns are mirrored, so that they have no seam.
    Vector2 UvAt(float angle, float y) const {
        if (dye.HasFolds()) return OnPanel(shape.folds.isSharp ? Panel::Pleats : Panel::Skirt, 1 - shape.folds.Valley(angle), shape.DownAt(angle, y));
        const float mirrored = angle < Maths::Pi / 2 ? angle : angle < Maths::Pi * 1.5f ? Maths::Pi - angle : angle - 2 * Maths::Pi;
        return {mirrored * 3.2f, (shape.high - y) * PrintsPerMetre};
    }
    // color: without the shade in the folds
    Vertex VertexAt(float angle, float y, const Color& color) const {
        const float down = shape.DownAt(angle, y), valley = shape.folds.Valley(angle);
        const float shade = dye.HasFolds() ? 0.08f : shape.folds.isSharp ? 0.14f : 0.22f;  // of the folds; some are painted, too
        Vertex v(skirts.PointOver(shape, angle, y, shape.RadiusAt(angle, y)));
        v.onBody = OnTrunk;
        if (!shape.folds.isSharp && shape.points == 0) v.at.y += shape.depth * 0.08f * down * (valley - 0.5f);  // the backs of the folds hang lower
        v.Paint(color * (1 - shade * valley * std::sqrt(down)), 0.9f);
        v.weights = skirts.Swinging(v.at);
        WidenSkirt(v);
        return v;
    }

    void AddCloth(Solid& skirt, const std::vector<Row>& rows) const {
        skirt.AddRows(int(rows.size()), int(angles.size()), Solid::Closed, dye.material, [&](int row, int column) {
            const float angle = angles[column], y = HeightAt(rows[row], angle);
            Vertex v = VertexAt(angle, y, Maths::Lerp(dye.color, end, SmoothStep(0.2f, 1, shape.DownAt(angle, y))));
            v.uv = UvAt(angle, y);
            return v;
        });
    }
    // top, low: its edges, in metres above the hem
    void AddBand(Solid& skirt, float top, float low) const {
        skirt.AddRows(2, int(angles.size()), Solid::Closed, trim.dye.material,
                      [&](int row, int column) { return VertexAt(angles[column], HeightAt({1, row ? low : top}, angles[column]), trim.dye.color); });
    }

    Solid Make() const {
        Solid skirt;
        std::vector<Row> rows;  // close together over the hips
        for (int row = 0, last = (shape.length > 0.4f ? 7 : shape.length > 0.2f ? 5 : 4) * (isFine ? 5 : 1); row <= last; ++row)
            if (const float share = std::pow(float(row) / last, 1.2f); share >= begins) rows.push_back({share, BandTop()});
        if (rows.front().share > begins) rows.insert(rows.begin(), {begins, BandTop()});
        AddCloth(skirt, rows);
        if (band > 0) {
            AddBand(skirt, BandTop(), BandLow());
            AddCloth(skirt, {{1, BandLow()}, {1, trim.width}});
        }
        if (trim.width > 0) AddBand(skirt, trim.width, 0);
        skirt.Flip();  // to its outer side
        return skirt;
    }
};

}  // namespace

// The frill begins a little inside the hem, and swings with the skirt.
static Solid HemFrill(const SkirtLayers& skirts, std::span<const Vertex> hem, float flare, float length, const Dye& dye) {
    Seam seam;
    const auto at = [&](size_t i) { return hem[i % hem.size()].at; };
    for (size_t i = 0; i < 2 * hem.size(); ++i) {
        const Vector3 outward = OutwardAt(Maths::Pi * i / hem.size());
        seam.directions.push_back(Maths::Normalize(outward * flare - Vector3(0, 1, 0)));
        Vertex& v = seam.line.emplace_back((at(i / 2) + at((i + 1) / 2)) / 2 - seam.directions.back() * 0.005f - outward * 0.004f);
        v.weights = skirts.Swinging(v.at);
        v.onBody = OnTrunk;
    }
    return Ruffle(seam, length, 0.007f, int(hem.size()) * 2 / 5, dye);
}

// The trim goes around the hem, the last row of the cloth: a dark lining would peep out there in dashes.
static Solid Lining(Solid cloth, size_t columns, float top, const Dye& dye, const Trim& trim) {
    for (Vertex& v : cloth.vertices) v.color = Maths::Lerp(dye.color * 0.8f, dye.color, top - v.at.y);
    if (trim.width > 0)
        for (Vertex& v : std::span(cloth.vertices).last(columns)) v.color = trim.dye.color * 0.8f;
    Solid lining = InnerSide(cloth, 0.003f);
    lining.SetMaterial(dye.material);
    return lining;
}

// A skirt hangs from the waist. Several can lie over each other. If a skirt is short in front, keep its back hem at least 0.48 m above the floor:
// otherwise it hides the foot of a dancer who kneels.
//   high         metres   1      height of its upper edge
//   length       metres   0.25   in front
//   slant        metres   0      how much longer it is behind
//   aside        metres   0      how much longer it is on her left; below 0: on her right
//   flare        factor   0.5    how fast it widens: metres of radius for each metre down
//   bell         factor   0.35   0: a cone; above 0 it bends down, from 1 on inward; below 0 it widens toward the hem
//   folds        number   14
//   depth        share    0.12   how far the folds stand out, as a share of the radius
//   pleats       flag     false  the folds are sharp
//   points       metres   0      above 0, each fold ends in a petal, and the hem is so much shorter between them
//   open         degrees  0      it is cut away in front: so far to each side of the middle, it has half its length
//   begins       share    0      where it begins below another skirt, as a share of its length
//   below        number   0      how many skirts lie over it; each of them makes it narrower
//   fade         colour   color  toward the hem
//   lining       colour   none   of its inner side
//   frill        colour   none   of a frill at the hem
//   frillLength  metres   0.03
//   trimWidth    metres   0.018
//   band         metres   0      the width of a second line above the trim
void AddSkirt(Outfit& outfit, const Details& piece) {
    const SkirtShape shape = ShapeOf(piece, outfit);
    if (outfit.skirts.shapes.empty()) outfit.skirts.HangChains(shape, outfit.skeleton);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const SkirtMaker maker{.skirts = outfit.skirts,
                           .shape = shape,
                           .angles = shape.folds.Corners(shape.points > 0 || (shape.open > 0 && outfit.isForPictures)),
                           .dye = dye,
                           .trim = outfit.TrimOf(piece, 0.018f),
                           .end = outfit.DyeOf(piece["fade"], dye).color,
                           .begins = piece.Number("begins", 0, 0, 1),
                           .band = piece.Number("band", 0),
                           .isFine = outfit.isForPictures};
    if (maker.band > 0 && maker.trim.width <= 0) throw std::runtime_error("\"band\" needs a \"trim\"");
    Solid cloth = maker.Make();
    const size_t columns = maker.angles.size();
    const float frillLength = piece.Number("frillLength", 0.030f);
    if (const JsonValue frill = piece["frill"]) {
        const std::span<Vertex> hem = std::span(cloth.vertices).last(columns);
        for (Vertex& v : hem) v.color.a = 0;  // no outline where the frill goes on
        outfit.BeginLayer();
        outfit.Add(HemFrill(outfit.skirts, hem, shape.flare, frillLength, outfit.DyeOf(frill)));
    }
    outfit.BeginLayer();
    if (const JsonValue lining = piece["lining"]) outfit.Add(Lining(cloth, columns, shape.high, outfit.DyeOf(lining), maker.trim));
    if (!piece["frill"]) cloth.AddRims(0.0025f, [=](int corner) { return corner >= int(columns); });  // the waist is covered, so it needs no rim
    outfit.Add(cloth);
    outfit.LaySkirt(shape);
}

}  // namespace tools::figures
