// The part of Tailor that makes what hangs: skirts and capes.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

float Tailor::SkirtRadius(float angle, float y, float gap) const {
    float far = 0;
    for (size_t i = 0; i < skirts_.size(); ++i) {
        const SkirtShape& shape = skirts_[i];
        if (y >= shape.high) continue;
        const float t = (shape.high - y) / shape.LengthAt(angle), apart = gap * (skirts_.size() - i) * std::min(1.0f, t * 4);
        // What lies over a skirt hangs straight down from its hem.
        far = std::max(far, shape.RadiusAt(angle, std::max(y, shape.HemAt(angle))) + 0.0015f + apart);
    }
    return far;
}

Weights Tailor::Swinging(Vector3 at) const {
    if (skirt.empty()) return Bones::Koshi;
    const float angle = std::atan2(at.x, at.z), turn = (angle < 0 ? angle + 2 * Maths::Pi : angle) / (2 * Maths::Pi) * Panels + Panels - 0.5f;
    const float down = std::max(0.0f, ((hung_.high - at.y) / hung_.WholeAt(angle) - 0.12f) / 0.44f);
    const float first = SmoothStep(0, 0.6f, down), second = SmoothStep(0.75f, 1.6f, down), share = Smooth(turn - std::floor(turn));
    Weights weights;
    for (auto [panel, part] : {std::pair(int(turn), 1 - share), std::pair(int(turn) + 1, share)}) {
        const std::vector<int>& bones = skirt[panel % Panels].bones;
        weights.Add(Bones::Koshi, part * (1 - first));
        weights.Add(bones[0], part * first * (1 - second));
        weights.Add(bones[1], part * first * second);
    }
    return weights;
}

SkirtShape Tailor::ShapeOf(const Details& piece) const {
    const auto number = [&](const char* name, float usual) { return piece.Number(name, usual); };
    SkirtShape shape{number("high", 1.0f), number("length", 0.25f), number("flare", 0.5f), number("bell", 0.35f), number("depth", 0.12f), number("points", 0),
                     number("open", 0) * Maths::ToRadians, number("below", 0), number("slant", 0), number("aside", 0),
                     {int(number("folds", 14)), piece["pleats"].Flag()}, 0, {}};
    const float first = skirts_.empty() ? shape.length + std::max(shape.slant, 0.0f) : hung_.reach;
    shape.reach = shape.bell > 1 ? shape.length : std::max(shape.length, first);
    std::vector<Worn> tucked;
    std::ranges::copy_if(worn_, std::back_inserter(tucked), [](const Worn& worn) { return !worn.isHung; });
    shape.clothed = [tucked](float angle, float y) {
        const float bare = TrunkRadius(angle, y);
        Vertex v(Vector3(std::sin(angle) * bare, y, std::cos(angle) * bare));
        v.along = OnTrunk;
        return bare + Height(tucked, v) + Apart;
    };
    return shape;
}

// A place on a skirt, outside of those below it.
Vector3 Tailor::OverSkirts(const SkirtShape& shape, float angle, float y, float radius) const {
    const bool fitsIn = std::ranges::all_of(skirts_, [&](const SkirtShape& below) { return below.folds == shape.folds; });
    const float under = y - (fitsIn ? 0.015f : 0.045f) * shape.DownAt(angle, y);  // looks a little ahead, because this skirt is straight between its rows
    radius = std::max(radius, SkirtRadius(angle, under, 0.008f));
    if (!fitsIn)  // other folds may stand out between two corners of this skirt
        for (const float aside : {-0.18f, -0.12f, -0.06f, 0.06f, 0.12f, 0.18f}) radius = std::max(radius, SkirtRadius(angle + aside, under, 0.012f));
    return {std::sin(angle) * radius, y, std::cos(angle) * radius};
}

// high, length, slant (how much longer it is behind), aside (how much longer on her left; below 0: on her right), flare (how fast it widens),
// bell (0: a cone; above 0 it bends down, from 1 on inward; below 0 it widens toward the hem), folds (their number), depth (of the folds),
// pleats (true: the folds are sharp), points (if set, each fold ends in a petal, and the hem is so much shorter between them), open (it is cut away
// in front, and half as long as usual at so many degrees to each side), begins (below another skirt: where it begins, as a share of its length),
// below (how far it is drawn in, so that other skirts can lie over it), trim (at the hem), band (the width of a second line above it), fade (the colour toward the hem), lining (its
// colour), frill (the colour of a frill at the hem), frillLength
// Where the front shows the knees, a hem that ends less than 0.48 m above the floor behind hides the foot of a dancer who kneels.
void Tailor::Skirt(const Details& piece) {
    const SkirtShape shape = ShapeOf(piece);
    if (skirt.empty()) {
        hung_ = shape;
        HangChains([&](float angle, float t) {
            const float y = shape.high - shape.WholeAt(angle) * t;
            return OverSkirts(shape, angle, y, shape.RadiusAt(angle, y, 0));
        });
    }
    std::vector<int> hem;
    Solid cloth = SkirtCloth(shape, piece, hem);
    if (piece["frill"].IsText()) {
        std::vector<Vector3> line;
        for (const int corner : hem) line.push_back(cloth.vertices[corner].at);
        FrillHem(line, shape.flare, piece.Number("frillLength", 0.030f), DyeOf(piece["frill"]));
    }
    if (piece["lining"].IsText()) {
        const Dye inner = DyeOf(piece["lining"]);
        Solid lining = cloth;
        lining.Inflate([](const Vertex&) { return -0.003f; });
        lining.Each([&](Vertex& v) { v.color = Maths::Lerp(inner.color * 0.8f, inner.color, shape.high - v.at.y), v.color.a = 0; });
        lining.SetMaterial(inner.material);
        // It is turned over, but divided along the same diagonals as the cloth. Where the cloth changes its colour, the lining needs no second corner.
        const std::vector<int> places = cloth.Places();
        for (Polygon& p : lining.polygons) p.corners = {places[p.corners[0]], places[p.corners[3]], places[p.corners[2]], places[p.corners[1]]};
        lining.DropUnused();
        clothes_.Append(lining);
    }
    if (!piece["frill"].IsText()) cloth.AddRims(0.0025f, [around = int(hem.size())](int corner) { return corner >= around; });  // other pieces cover the waist
    clothes_.Append(cloth);
    skirts_.push_back(shape);
    worn_.push_back({[=](const Vertex& v) { return IsTrunk(v) ? shape.high - v.at.y : -0.1f; }, [=](const Vertex& v) {
        const float angle = std::atan2(v.at.x, v.at.z), y = std::min(v.at.y, shape.high);
        float off = 0;  // the skirt's largest distance from the body near this angle
        for (const float aside : {-0.28f, -0.14f, 0.0f, 0.14f, 0.28f})
            off = std::max(off, shape.RadiusAt(angle + aside, y) - TrunkRadius(angle + aside, v.at.y));
        return off + TrunkRadius(angle, v.at.y) - Maths::Length(Vector2(v.at.x, v.at.z)) + 0.0035f;
    }, true});
}

// The cloth of a skirt, without what is sewn on. hem: gets the corners at its lower end
Solid Tailor::SkirtCloth(const SkirtShape& shape, const Details& piece, std::vector<int>& hem) const {
    const Trim trim = TrimOf(piece, 0.018f);
    const Dye dye = DyeOf(piece["color"]);
    const Color end = piece["fade"].IsText() ? DyeOf(piece["fade"]).color : dye.color;
    const float begins = piece.Number("begins", 0), shaded = HasFolds(dye.material) ? 0.08f : shape.folds.isSharp ? 0.14f : 0.22f;
    const float band = piece.Number("band", 0), apart = 2.2f * band, trimmed = trim.width + (band > 0 ? apart + band : 0);
    const auto slopes = [&](float angle) {  // where the hem is steep, its trim is higher, so that it looks equally wide everywhere
        const float steep = (shape.LengthAt(angle + 0.03f) - shape.LengthAt(angle - 0.03f)) / 0.06f / 0.2f;
        return std::min(std::sqrt(1 + std::min(steep * steep, 12.0f)), 0.8f * shape.LengthAt(angle) / std::max(trimmed, 1e-4f));
    };
    struct Row {
        float share, left;  // share: of the cloth above the trims; left: metres to the hem
        const Dye* dye;
        bool isFirst = false;  // of its colour
    };
    std::vector<Row> rows;
    // They are close together over the hips.
    for (int row = 0, last = shape.length > 0.4f ? 7 : shape.length > 0.2f ? 5 : 4; row <= last; ++row)
        if (const float t = std::pow(float(row) / last, 1.2f); t >= begins) rows.push_back({t, trimmed, &dye});
    if (band > 0) {
        const float low = trim.width + apart;
        for (const Row& row : {Row{1, trimmed, &trim.dye, true}, {1, low, &trim.dye}, {1, low, &dye, true}, {1, trim.width, &dye}}) rows.push_back(row);
    }
    if (trim.width > 0) rows.push_back({1, trim.width, &trim.dye, true}), rows.push_back({1, 0, &trim.dye});
    const std::vector<float> angles = shape.folds.Corners(shape.points > 0);
    Solid cloth;
    for (const Row& row : rows) {
        const bool isTrim = row.dye == &trim.dye;
        std::vector<int> next;
        for (const float angle : angles) {
            const float valley = shape.folds.Valley(angle), length = shape.LengthAt(angle);
            const float y = shape.high - (row.share < 1 ? (length - trimmed * slopes(angle)) * row.share : length - row.left * slopes(angle));
            const float t = shape.DownAt(angle, y);
            Vertex v(OverSkirts(shape, angle, y, shape.RadiusAt(angle, y)));
            v.along = OnTrunk;
            if (!shape.folds.isSharp && shape.points == 0) v.at.y += shape.depth * 0.08f * t * (valley - 0.5f);  // the backs of the folds hang lower
            v.color = (isTrim ? trim.dye.color : Maths::Lerp(dye.color, end, SmoothStep(0.2f, 1, t))) * (1 - shaded * valley * std::sqrt(t));
            v.color.a = &row == &rows.back() && piece["frill"].IsText() ? 0 : 0.9f;  // no outline where a frill goes on
            // Patterns are mirrored, so that they have no seam.
            const float mirrored = angle < Maths::Pi / 2 ? angle : angle < Maths::Pi * 1.5f ? Maths::Pi - angle : angle - 2 * Maths::Pi;
            if (!HasFolds(dye.material)) v.place = isTrim ? Vector2() : Vector2(mirrored * 3.2f, (shape.high - y) * 14);
            else if (!isTrim) v.place = OnPanel(shape.folds.isSharp ? Panel::Pleats : Panel::Skirt, 1 - valley, t);
            v.weights = Swinging(v.at);
            Widen(v, std::max(v.at.y, 0.83f));  // on slight and full figures, the skirt below the hips gets as much narrower or wider as at the hips
            next.push_back(cloth.Add(v));
        }
        if (!hem.empty() && !row.isFirst) cloth.Bridge(next, hem, true, row.dye->material);
        hem = next;
    }
    return cloth;
}

// Adds the chains of bones by which all skirts swing. Each turns most of the way with the thigh below it, which would come through the cloth
// otherwise. No chain is between the legs.
void Tailor::HangChains(const std::function<Vector3(float angle, float t)>& place) {
    for (int panel = 0; panel < Panels; ++panel) {
        const float angle = 2 * Maths::Pi * (panel + 0.5f) / Panels;
        SwayChain& chain = skirt.emplace_back();
        chain.stiff = 0.0045f, chain.drag = 0.24f, chain.radius = 0.014f;
        const std::string side = angle < Maths::Pi ? "R" : "L";
        const Vector3 top = place(angle, 0.12f), way = Maths::Normalize((place(angle, 0.56f) - top) * 100);
        const int share = int((std::cos(angle) > 0 ? 75 : 40) * (1 - std::acos(-way.y) / (Maths::Pi / 2)));  // the wider it stands out, the less it has to turn
        int parent = int(skeleton_.bones.size());
        const std::string hem = "HEM_" + std::to_string(panel + 1) + "__slerp_MOMO_" + side + "__i" + std::to_string(std::max(share, 5)) + "_x0";
        skeleton_.bones.push_back({hem, Bones::Koshi, top,
                                   skeleton_.bones[side == "R" ? Bones::MomoR : Bones::MomoL].turn});
        for (int i = 0; i <= 2; ++i) {
            const Vector3 at = place(angle, 0.12f + 0.44f * i), next = place(angle, 0.12f + 0.44f * (i + 1));
            const std::string name = "SKIRT_" + std::to_string(panel + 1) + "_" + std::to_string(i + 1);
            parent = skeleton_.Add(name, parent, at, Maths::Normalize((next - at) * 100), Maths::Normalize(Vector3(at.x, 0, at.z)));
            chain.bones.push_back(parent);
        }
    }
}

// The frill begins a little inside the hem, and swings with the skirt.
void Tailor::FrillHem(const std::vector<Vector3>& hem, float flare, float length, Dye dye) {
    std::vector<Vertex> line;
    std::vector<Vector3> out;
    for (size_t i = 0, around = hem.size(); i < 2 * around; ++i) {
        const float angle = Maths::Pi * i / around;
        const Vector3 away(std::sin(angle), 0, std::cos(angle));
        out.push_back(Maths::Normalize(away * flare - Vector3(0, 1, 0)));
        Vertex& v = line.emplace_back((hem[i / 2] + hem[(i + 1) / 2 % around]) / 2 - out.back() * 0.005f - away * 0.004f);
        v.weights = Swinging(v.at);
        v.along = OnTrunk;
    }
    Ruffle(line, out, length, 0.007f, int(hem.size()) * 2 / 5, dye);
}

// A cape hangs down her back from below a collar. Its options: length, wide (relative to the usual), trim
void Tailor::Cape(const Details& piece) {
    constexpr float high = 1.19f;
    const float length = piece.Number("length", 0.5f), wide = piece.Number("wide", 1);
    const Trim border = TrimOf(piece, 0.010f);
    const float trim = border.width;
    const Dye& hem = border.dye;
    const Dye dye = DyeOf(piece["color"]);
    constexpr int columns = 16, rows = 10;
    const auto place = [&](float share, float t) {  // share: -1 .. 1 from her left to her right
        const float angle = Maths::Pi - share * (0.80f + 0.10f * t) * wide, y = high - length * t;
        // A cape falls straight down from where the back is widest, and lies over the skirts.
        float far = 0;
        for (float above = high; above >= y - 0.001f; above -= 0.02f) far = std::max({far, TrunkRadius(angle, above), SkirtRadius(angle, above) + 0.008f});
        far += 0.010f + 0.010f * SmoothStep(0.04f, 0.15f, t) + 0.038f * t + 0.024f * t * std::cos(share * 4 * Maths::Pi);
        return Vector3(std::sin(angle) * far, y, std::cos(angle) * far);
    };
    Solid cloth;
    std::vector<int> last;
    std::vector<float> steps;
    for (int row = 0; row <= rows; ++row) steps.push_back(float(row) / rows * (1 - trim / length));
    if (trim > 0) steps.push_back(steps.back()), steps.push_back(1);
    for (size_t row = 0; row < steps.size(); ++row) {
        const float t = steps[row];
        const bool isHem = trim > 0 && row + 2 >= steps.size();
        std::vector<int> next;
        for (int i = 0; i <= columns; ++i) {
            const float share = 2.0f * i / columns - 1;
            Vertex v(place(share, t));
            v.color = (isHem ? hem.color : dye.color) * (1 - 0.20f * t * SmoothStep(0.2f, -0.9f, std::cos(share * 4 * Maths::Pi)));
            v.color.a = 0.9f;
            v.place = HasFolds(dye.material) ? Vector2() : Vector2(share * 3, t * length * 14);
            const float chest = SmoothStep(1.03f, 1.11f, v.at.y), waist = SmoothStep(0.98f, 1.03f, v.at.y);
            v.weights = {{Bones::Mune2, chest}, {Bones::Mune1, (1 - chest) * waist}};
            v.weights.Add(Swinging(v.at), (1 - chest) * (1 - waist));
            next.push_back(cloth.Add(v));
        }
        if (row && steps[row] != steps[row - 1]) cloth.Bridge(last, next, false, isHem ? hem.material : dye.material);
        last = next;
    }
    cloth.Face(columns / 2, {0, 0, -1});
    cloth.AddRims(0.0025f);
    clothes_.Append(cloth);
}

}  // namespace tools::figures
