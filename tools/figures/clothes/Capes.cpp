// Makes the piece "cape", and the collar of that kind: a small cape around the shoulders. Pieces.cpp lists these pieces.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// The form of a cape. down: 0 at the top .. 1 at the hem; across: -1 on her left .. 1 on her right
struct CapeShape {
    static constexpr float Top = 1.19f;  // its height

    const SkirtLayers& skirts;
    float length, width;

    static float Wave(float across) { return std::cos(across * 4 * Maths::Pi); }  // its folds: -1 in a valley .. 1
    Vector3 At(float down, float across) const {
        const float angle = Maths::Pi - across * (0.80f + 0.10f * down) * width, y = Top - length * down;
        // A cape falls straight down from where the back is widest, and lies over the skirts.
        float radius = 0;
        for (float above = Top; above >= y - 0.001f; above -= 0.02f)
            radius = std::max({radius, TrunkRadius(angle, above), skirts.RadiusAt(angle, above) + 0.008f});
        radius += 0.010f + 0.010f * SmoothStep(0.04f, 0.15f, down) + 0.038f * down + 0.024f * down * Wave(across);
        return {std::sin(angle) * radius, y, std::cos(angle) * radius};
    }
    // It hangs from the chest, and swings with the skirts below the waist.
    Weights WeightsAt(Vector3 at) const {
        const float chest = SmoothStep(1.03f, 1.11f, at.y), waist = SmoothStep(0.98f, 1.03f, at.y);
        return {{Bones::Chest, chest}, {Bones::Waist, (1 - chest) * waist}, {skirts.Swinging(at), (1 - chest) * (1 - waist)}};
    }
};

}  // namespace

// A cape hangs down her back from below a collar. It doesn't move with the arms.
//   length       metres   0.5
//   wide         factor   1      its width, compared with the usual one
//   trimWidth    metres   0.01
void AddCape(Outfit& outfit, const Details& piece) {
    constexpr int columns = 16, rows = 10;
    const CapeShape shape{outfit.skirts, piece.Number("length", 0.5f, 0.05f, 1.2f), piece.Number("wide", 1)};
    const Trim trim = outfit.TrimOf(piece, 0.010f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const auto vertexAt = [&](float down, int column, const Color& color) {
        const float across = 2.0f * column / columns - 1, shade = 0.20f * down * SmoothStep(0.2f, -0.9f, CapeShape::Wave(across));
        Vertex v(shape.At(down, across));
        v.Paint(color * (1 - shade), 0.9f);
        v.uv = dye.PatternUv(across * 3, down * shape.length * PrintsPerMetre);
        v.weights = shape.WeightsAt(v.at);
        return v;
    };
    const float seam = 1 - trim.width / shape.length;  // where the trim begins
    Solid cloth;
    const auto corners = cloth.AddRows(rows + 1, columns + 1, Solid::Open, dye.material,
                                       [&](int row, int i) { return vertexAt(float(row) / rows * seam, i, dye.color); });
    if (trim.width > 0)
        cloth.AddRows(2, columns + 1, Solid::Open, trim.dye.material, [&](int row, int i) { return vertexAt(row ? 1 : seam, i, trim.dye.color); });
    cloth.Face(corners[0][columns / 2], {0, 0, -1});
    cloth.AddRims(0.0025f);
    outfit.BeginLayer();
    outfit.Add(cloth);
}

namespace {

// A small cape: a cloth that falls from the neck over shoulders and arms.
struct ShoulderCape {
    static constexpr float Step = 0.004f;  // metres between the points of a line

    const Outfit& outfit;
    float length;

    static float FromNeckline(const Vertex& v) { return AroundNeck(v, Heights::Nape - 0.015f, 1.15f); }
    // The height of the hem. It is higher over the arms, which come down beside a standing figure.
    float HemAt(float angle) const { return Heights::Shoulders - length * (1 - 0.4f * SmoothStep(0.2f, 1, std::abs(std::sin(angle)))); }

    // The line on which the cloth falls from the neckline to the hem, in one direction from the neck. angle: radians from the front
    std::vector<Vector3> LineAt(float angle) const {
        const Vector3 outward = OutwardAt(angle);
        std::vector<Vector3> line;
        Vector3 at = Vector3(0, 1.30f, NeckMiddle) + outward * 0.030f;  // beside the neck
        for (float way = 0, inside = -1; way < 0.5f; way += Step) {
            const float loose = 0.005f + 0.015f * SmoothStep(0.04f, 0.13f, way);
            const Vector3 last = at;
            const float before = inside;
            at = Fallen(at, outward, outfit.ThicknessAt(SkinNear(at)) + loose);
            inside = std::min(FromNeckline(Vertex(at)), at.y - HemAt(angle));
            if ((before < 0) != (inside < 0)) line.push_back(Maths::Lerp(last, at, before / (before - inside)));
            if (inside >= 0) line.push_back(at);
            else if (!line.empty()) break;
        }
        return line;
    }

private:
    // The next point of a line: as steeply down as the body lets it fall. above: its least distance from the skin
    static Vector3 Fallen(Vector3 from, Vector3 outward, float above) {
        constexpr float steepest = -1.4f, turn = 0.04f;  // radians
        const float distance = Maths::Distance(from, NearestOnBody(from));
        const float scale = distance > 0.002f ? DistanceToBody(from) / distance : 1;  // DistanceToBody is only roughly in metres
        Vector3 next;
        for (float up = steepest; up < 0.8f; up += turn) {
            next = from + (outward * std::cos(up) + Vector3(0, std::sin(up), 0)) * Step;
            if (DistanceToBody(next) >= above * scale) break;
        }
        return next;
    }
};

float LengthOf(const std::vector<Vector3>& line) {
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i) length += Maths::Distance(line[i - 1], line[i]);
    return length;
}

Vector3 PointOn(const std::vector<Vector3>& line, float down) {
    for (size_t i = 1; i < line.size(); ++i) {
        const float part = Maths::Distance(line[i - 1], line[i]);
        if (down <= part && part > 0) return Maths::Lerp(line[i - 1], line[i], down / part);
        down -= part;
    }
    return line.back();
}

}  // namespace

// A small cape around the shoulders. It goes up with the arms, which stay below it.
//   length     metres   0.12   from the shoulders down, at most 0.15: raised arms would come through a longer one
void AddShoulderCape(Outfit& outfit, const Details& piece) {
    constexpr int columns = 48, cloth = 8, rows = cloth + 2;  // a trim has one more row at each edge
    const ShoulderCape cape{outfit, piece.Number("length", 0.12f, 0.04f, 0.15f)};
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Trim trim = outfit.TrimOf(piece, 0.006f);
    std::array<std::array<Vertex, columns>, rows> net;
    for (int i = 0; i < columns; ++i) {
        const std::vector<Vector3> line = cape.LineAt(2 * Maths::Pi * i / columns);
        const float length = LengthOf(line), edge = std::min(trim.width, length / 3);
        for (int row = 0; row < rows; ++row) {
            const float share = float(row - 1) / (cloth - 1);
            const float down = row == 0 ? 0 : row == rows - 1 ? length : Maths::Lerp(edge, length - edge, share);
            const Vector3 at = PointOn(line, down);
            Vertex& v = net[row][i] = SkinNear(at);  // it moves as the skin below it does
            v.at = at;
            v.bare = v.normal = {};
            v.uv = dye.PatternUv(at.x * PrintsPerMetre, down * PrintsPerMetre);
        }
    }
    for (int pass = 0; pass < 3; ++pass)  // neighbours move alike, also between a raised arm and the chest
        for (auto& row : net) {
            const auto before = row;
            for (int i = 0; i < columns; ++i)
                row[i].weights = {
                    {before[i].weights, 0.5f}, {before[(i + columns - 1) % columns].weights, 0.25f}, {before[(i + 1) % columns].weights, 0.25f}};
        }
    Solid solid;
    const auto add = [&](int first, int count, const Dye& color) {
        return solid.AddRows(count, columns, Solid::Closed, color.material,
                             [&](int row, int i) { return net[first + row][i].Paint(color.color, 0.9f); });
    };
    const auto corners = add(1, cloth, dye);
    if (trim.width > 0)
        for (const int first : {0, rows - 2}) add(first, 2, trim.dye);
    solid.Face(corners[cloth / 2][0], {0, 0, 1});
    solid.AddRims(0.002f);
    outfit.Add(solid);
}

}  // namespace tools::figures
