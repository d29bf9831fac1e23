/*
 * Lays flat rectangles out on one texture, computes the light of their texels and mixes it into a
 * picture. MakeLightMap comes first; TexelAt then turns a point of a plane into a place on the
 * texture, and for pictures MarkAsSeen must note such places before ComputeLight runs.
 * ComputeLight blends coarse reflected light, adds direct light and lets FillCovered spread it
 * over texels that have none. The sources stay apart in the texels, so DrawLight can mix them
 * again with other strengths without casting rays.
 */
#include "tools/rooms/LightMap.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tools::rooms {
namespace {

constexpr float OnFloors = 26, OnWalls = 16, OnCeilings = 9;  // texels per metre
constexpr int Coarse = 4;                                     // the width of a square of texels

// The squares must reach from the first texel to the last, so this is (width - 1) / 4, rounded up.
// 5 texels need one square, with corners at texels 0 and 4; 6 texels need two.
int SquaresAcross(const Chart& chart) { return (chart.width + Coarse - 2) / Coarse; }
int SquaresUp(const Chart& chart) { return (chart.height + Coarse - 2) / Coarse; }
size_t SquareAt(const Chart& chart, int u, int v) {
    // Without the clamp, texel 4 of 5 would be in column 1, although there is only column 0.
    const int across = SquaresAcross(chart), column = std::clamp(u / Coarse, 0, across - 1), row = std::clamp(v / Coarse, 0, SquaresUp(chart) - 1);
    return size_t(row) * size_t(across) + size_t(column);
}
bool IsSeen(const Chart& chart, int u, int v) { return chart.seen.empty() || chart.seen[SquareAt(chart, u, v)]; }

// Calls visit(texel, du, dv) for a texel and its neighbours.
void EachNear(const Chart& chart, int u, int v, const auto& visit) {
    for (int dv = -1; dv <= 1; ++dv)
        for (int du = -1; du <= 1; ++du) {
            const int x = u + du, y = v + dv;
            if (x >= 0 && y >= 0 && x < chart.width && y < chart.height) visit(size_t(y) * size_t(chart.width) + size_t(x), du, dv);
        }
}

// Texels that are covered by objects get the light of the texels around them. What is far from all that is seen needs no light.
void FillCovered(Chart& chart, const Fineness& fineness) {
    // Each round fills one ring of texels, so width + height rounds reach the whole chart from any
    // lit texel.
    const int rounds = fineness.isForPictures ? 40 : chart.width + chart.height;
    const auto eachNear = [&](size_t texel, const auto& visit) {
        EachNear(chart, int(texel) % chart.width, int(texel) / chart.width, [&](size_t near, int, int) { visit(near); });
    };
    std::vector<size_t> border;  // dark texels beside lit ones
    std::vector<bool> isListed(chart.texels.size());
    const auto list = [&](size_t texel) {
        if (chart.texels[texel] || isListed[texel]) return;
        isListed[texel] = true;
        border.push_back(texel);
    };
    for (size_t texel = 0; texel < chart.texels.size(); ++texel)
        if (chart.texels[texel]) eachNear(texel, list);
    for (int round = 0; round < rounds && !border.empty(); ++round) {
        // New light is kept apart until the round ends, so that it doesn't depend on the order of
        // the list.
        std::vector<Lit> found;
        for (const size_t texel : border) {
            Lit& sum = found.emplace_back();
            int count = 0;
            eachNear(texel, [&](size_t near) {
                if (!chart.texels[near]) return;
                for (size_t s = 0; s < sum.size(); ++s) sum[s] += (*chart.texels[near])[s];
                ++count;
            });
            // Listed texels have a lit neighbour, so count is at least 1. Light fades with each
            // round: after ten, 0.97^10 = 0.74 of it is left.
            for (Vector3& one : sum) one = one / float(count) * 0.97f;
        }
        for (size_t i = 0; i < border.size(); ++i) chart.texels[border[i]] = found[i];
        // The old list is moved out first, because list() appends to border during this loop.
        for (const size_t texel : std::exchange(border, {})) eachNear(texel, list);
    }
}

struct Surface {  // of a chart, in the room
    const Chart& chart;
    const Matrix& place;
    const Vector3 normal = Maths::Normalize(Maths::Direction(place, chart.plane.Normal()));

    Vector3 At(int u, int v) const {
        // The outer texels lie on the plane's edges, but are moved inwards by up to 2 cm, away
        // from surfaces that may meet there. Of 6 texels on 1 m, texel 1 is at 0.2 m and texel 0
        // at 0.02 m; a corner at 8 counts as texel 5. The count must be at least 2.
        const auto metres = [](int texel, int count, float length) {
            const float edge = std::min(0.02f, length / 4);
            return std::clamp(float(std::min(texel, count - 1)) / float(count - 1) * length, edge, length - edge);
        };
        return Maths::Point(place, chart.plane.At(metres(u, chart.width, chart.plane.width), metres(v, chart.height, chart.plane.height)));
    }
};

// Reflected light differs little between neighbouring texels, so it is computed only at the corners of squares, row by row. Corners that are
// inside an object, or aren't seen, have none.
using Corners = std::vector<std::optional<Lit>>;
Corners ReflectedLight(const Surface& surface, const Light& light) {
    const Chart& chart = surface.chart;
    Corners corners;
    for (int v = 0; v <= SquaresUp(chart) * Coarse; v += Coarse)
        for (int u = 0; u <= SquaresAcross(chart) * Coarse; u += Coarse) {
            // Added even if it stays empty, as AddCorners finds corners by their position.
            std::optional<Lit>& corner = corners.emplace_back();
            if (!IsSeen(chart, u, v) && !IsSeen(chart, u - 1, v) && !IsSeen(chart, u, v - 1) && !IsSeen(chart, u - 1, v - 1)) continue;
            Lit lit{};
            if (light.AddReflected(surface.At(u, v), surface.normal, lit, light.fineness.texelRays)) corner = lit;
        }
    return corners;
}

// Adds to a texel the light of the corners around it, each with its share. Returns the sum of the shares.
float AddCorners(const Chart& chart, const Corners& corners, int u, int v, Lit& lit) {
    // Texel 6 of a wide chart has column 1 and right = 0.5. The last of 5 texels is a corner
    // itself: column 0, right = 1.
    const int column = std::min(u / Coarse, SquaresAcross(chart) - 1), row = std::min(v / Coarse, SquaresUp(chart) - 1);
    const float right = float(u) / Coarse - float(column), up = float(v) / Coarse - float(row);
    float sum = 0;
    for (int k = 0; k < 4; ++k) {
        const auto& corner = corners[size_t(row + k / 2) * size_t(SquaresAcross(chart) + 1) + size_t(column + k % 2)];
        if (!corner) continue;
        const float share = (k % 2 ? right : 1 - right) * (k / 2 ? up : 1 - up);
        for (size_t s = 0; s < lit.size(); ++s) lit[s] += (*corner)[s] * share;
        sum += share;
    }
    return sum;
}

}  // namespace

// The highest rectangles come first, in rows.
LightMap MakeLightMap(const std::vector<Plane>& planes, const Matrix& place, const Fineness& fineness) {
    LightMap map;
    for (const Plane& plane : planes) {
        const float up = Maths::Normalize(Maths::Direction(place, plane.Normal())).y;
        const float density = up > 0.5f ? OnFloors : up < -0.5f ? OnCeilings : OnWalls;
        // At least 2, because Surface::At divides by the count minus 1. At most 1016, which fits
        // even beside the white texels. A floor 3 m wide usually gets 3 * 26 = 78.
        const auto texels = [&](float metres) { return std::clamp(int(std::ceil(metres * density * fineness.texels)), 2, LightMap::Width - 8); };
        Chart& chart = map.charts.emplace_back(Chart{plane, 0, 0, texels(plane.width), texels(plane.height)});
        if (fineness.isForPictures) chart.seen.resize(size_t(SquaresAcross(chart)) * size_t(SquaresUp(chart)));
    }
    // The first chart of a row thus sets its height. Charts no longer have the order of the
    // planes.
    std::ranges::sort(map.charts, std::greater(), &Chart::height);
    int x = 4, y = 0, rowHeight = 4;  // the first 4 x 4 texels are white, for triangles without a chart
    for (Chart& chart : map.charts) {
        if (x + chart.width > LightMap::Width) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        chart.x = x;
        chart.y = y;
        x += chart.width;
        rowHeight = std::max(rowHeight, chart.height);
        while (map.height < y + rowHeight) map.height *= 2;
    }
    return map;
}

Vector2 TexelAt(const Chart& chart, float x, float y) {
    // Goes from the centre of the first texel to that of the last, so blending between texels
    // doesn't reach the next chart: with first = 4 and count = 5, from 4.5 to 8.5.
    const auto texel = [](int first, int count, float share) { return float(first) + 0.5f + share * float(count - 1); };
    return {texel(chart.x, chart.width, x / chart.plane.width), texel(chart.y, chart.height, y / chart.plane.height)};
}

void MarkAsSeen(Chart& chart, Vector2 texel) {
    const int u = int(texel.x) - chart.x, v = int(texel.y) - chart.y;
    // Smoothing and blending read the texels around this one, so their squares are needed too: u =
    // 5 marks those of texels 3 and 7. The chart must have its list of squares, which MakeLightMap
    // gives only to those for pictures.
    for (const int du : {-2, 2})
        for (const int dv : {-2, 2}) chart.seen[SquareAt(chart, u + du, v + dv)] = true;
}

void ComputeLight(Chart& chart, const Light& light, const Matrix& place) {
    const Surface surface{chart, place};
    const Corners corners = ReflectedLight(surface, light);
    chart.texels.resize(size_t(chart.width) * size_t(chart.height));
    for (int v = 0; v < chart.height; ++v)
        for (int u = 0; u < chart.width; ++u) {
            if (!IsSeen(chart, u, v)) continue;
            const Vector3 at = surface.At(u, v);
            Lit lit{};
            const float sum = AddCorners(chart, corners, u, v, lit);
            // Missing corners make the sum less than 1, and the division makes up for it. With a
            // tiny sum, a distant corner would decide alone, so such texels are left to
            // FillCovered.
            if (sum < 0.05f || light.IsInside(at, surface.normal)) continue;
            for (Vector3& one : lit) one = one / sum;
            // Must follow the division, which is for reflected light only. Four texels in a square
            // cast different quarters of the rays.
            light.AddDirect(at, surface.normal, lit, {light.fineness.texelSteps, light.fineness.isForPictures ? u % 2 + v % 2 * 2 : -1});
            chart.texels[size_t(v) * size_t(chart.width) + size_t(u)] = lit;
        }
    FillCovered(chart, light.fineness);
}

Picture DrawLight(const LightMap& map, const Lit& strengths) {
    Picture picture(LightMap::Width, map.height, {0, 0, 0, 255});
    const auto put = [&](int x, int y, const Color& seen) {
        constexpr float Most = LightMap::Brightest;
        picture.At(x, map.height - 1 - y) = Maths::ToColor32({seen.r / Most, seen.g / Most, seen.b / Most});
    };
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) put(x, y, {1, 1, 1});
    for (const Chart& chart : map.charts) {
        std::vector<Color> seen;
        // Empty texels get an entry too, so that positions match. ComputeLight must have run for
        // the chart.
        for (const auto& texel : chart.texels) seen.push_back(texel ? MixLights(*texel, strengths) : Color(0, 0, 0));
        for (int v = 0; v < chart.height; ++v)
            for (int u = 0; u < chart.width; ++u) {
                if (!chart.texels[size_t(v) * size_t(chart.width) + size_t(u)]) continue;
                // Each texel is smoothed with its neighbours.
                Color sum{0, 0, 0};
                float weight = 0;
                EachNear(chart, u, v, [&](size_t near, int du, int dv) {
                    // The weights are 4, 2 beside the texel and 1 diagonally. Away from the edges
                    // each quarter of the rays thus has 4 of 16.
                    const float share = (du ? 1.0f : 2.0f) * (dv ? 1.0f : 2.0f);
                    sum = sum + seen[near] * share;
                    weight += share;
                });
                put(chart.x + u, chart.y + v, {sum.r / weight, sum.g / weight, sum.b / weight});
            }
    }
    return picture;
}

}  // namespace tools::rooms
