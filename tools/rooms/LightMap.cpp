#include "tools/rooms/LightMap.h"

#include <algorithm>
#include <cmath>

namespace tools::rooms {
namespace {

constexpr float OnFloors = 26, OnWalls = 16, OnCeilings = 9;  // texels per metre
constexpr int Coarse = 4;  // the width of a square of texels

int SquaresAcross(const Chart& chart) { return (chart.width + Coarse - 2) / Coarse; }
int SquaresUp(const Chart& chart) { return (chart.height + Coarse - 2) / Coarse; }
size_t SquareAt(const Chart& chart, int u, int v) {
    return size_t(std::clamp(v / Coarse, 0, SquaresUp(chart) - 1)) * size_t(SquaresAcross(chart)) + size_t(std::clamp(u / Coarse, 0, SquaresAcross(chart) - 1));
}
bool IsSeen(const Chart& chart, int u, int v) { return chart.seen.empty() || chart.seen[SquareAt(chart, u, v)]; }

// Calls visit(texel, du, dv) for a texel and its neighbours.
void EachNear(const Chart& chart, int u, int v, const auto& visit) {
    for (int dv = -1; dv <= 1; ++dv)
        for (int du = -1; du <= 1; ++du)
            if (const int a = u + du, b = v + dv; a >= 0 && b >= 0 && a < chart.width && b < chart.height) visit(size_t(b) * size_t(chart.width) + size_t(a), du, dv);
}

// Texels that are covered by objects get the light of the texels around them.
void FillCovered(Chart& chart, std::vector<bool> isKnown) {
    int rounds = chart.seen.empty() ? chart.width + chart.height : 40;  // what is far from all that is seen needs no light
    for (bool isOpen = true; std::exchange(isOpen, false) && rounds-- > 0;) {
        std::vector<bool> now = isKnown;
        for (int v = 0; v < chart.height; ++v)
            for (int u = 0; u < chart.width; ++u) {
                const size_t texel = size_t(v) * size_t(chart.width) + size_t(u);
                if (isKnown[texel]) continue;
                Lit sum{};
                int count = 0;
                EachNear(chart, u, v, [&](size_t near, int, int) {
                    if (!isKnown[near]) return;
                    for (size_t s = 0; s < sum.size(); ++s) sum[s] += chart.texels[near][s];
                    ++count;
                });
                if (!count) continue;
                for (Vector3& one : sum) one = one / float(count) * 0.97f;
                chart.texels[texel] = sum;
                now[texel] = isOpen = true;
            }
        isKnown = std::move(now);
    }
}

}  // namespace

// The highest rectangles come first, in rows.
LightMap MakeLightMap(const std::vector<Plane>& planes, const Matrix& place, const Fineness& fineness) {
    LightMap map;
    for (const Plane& plane : planes) {
        const float up = Maths::Normalize(Maths::Direction(place, plane.Normal())).y;
        const auto texels = [&](float metres) {
            return std::clamp(int(std::ceil(metres * (up > 0.5f ? OnFloors : up < -0.5f ? OnCeilings : OnWalls) * fineness.texels)), 2, LightMap::Width - 8);
        };
        Chart& chart = map.charts.emplace_back(Chart{plane, 0, 0, texels(plane.width), texels(plane.height)});
        if (fineness.isForPictures) chart.seen.resize(size_t(SquaresAcross(chart)) * size_t(SquaresUp(chart)));
    }
    std::ranges::sort(map.charts, std::greater(), &Chart::height);
    int x = 4, y = 0, row = 4;  // the first 4 x 4 texels are white, for triangles without a chart
    for (Chart& chart : map.charts) {
        if (x + chart.width > LightMap::Width) x = 0, y += row, row = 0;
        chart.x = x, chart.y = y;
        x += chart.width;
        row = std::max(row, chart.height);
        while (map.height < y + row) map.height *= 2;
    }
    return map;
}

Vector2 TexelAt(const Chart& chart, float x, float y) {
    return {float(chart.x) + 0.5f + x / chart.plane.width * float(chart.width - 1), float(chart.y) + 0.5f + y / chart.plane.height * float(chart.height - 1)};
}

void MarkAsSeen(Chart& chart, Vector2 texel) {
    const int u = int(texel.x) - chart.x, v = int(texel.y) - chart.y;
    for (const int near : {-2, 2}) chart.seen[SquareAt(chart, u + near, v + 2)] = chart.seen[SquareAt(chart, u + near, v - 2)] = true;
}

// Reflected light differs little between neighbouring texels, so it is computed only for every fourth in each row and column. Direct light
// is computed for all.
void ComputeLight(Chart& chart, const Light& light, const Matrix& place) {
    const int width = chart.width, height = chart.height;
    const Plane& plane = chart.plane;
    const Vector3 normal = Maths::Normalize(Maths::Direction(place, plane.Normal()));
    const auto placeOf = [&](int u, int v) {
        const auto along = [](int at, int count, float length) {
            const float edge = std::min(0.02f, length / 4);
            return std::clamp(float(at) / float(count - 1) * length, edge, length - edge);
        };
        return Maths::Point(place, plane.At(along(std::min(u, width - 1), width, plane.width), along(std::min(v, height - 1), height, plane.height)));
    };
    const int across = SquaresAcross(chart) + 1, up = SquaresUp(chart) + 1;
    std::vector<Lit> reflected(size_t(across) * size_t(up));
    std::vector<float> isFree(reflected.size());
    for (int v = 0; v < up; ++v)
        for (int u = 0; u < across; ++u) {
            const int x = u * Coarse, y = v * Coarse;
            if (!IsSeen(chart, x, y) && !IsSeen(chart, x - 1, y) && !IsSeen(chart, x, y - 1) && !IsSeen(chart, x - 1, y - 1)) continue;
            const size_t at = size_t(v) * size_t(across) + size_t(u);
            isFree[at] = light.AddReflected(placeOf(x, y), normal, reflected[at], light.fineness.texelRays) ? 1.0f : 0.0f;
        }
    std::vector<bool> isKnown(size_t(width) * size_t(height));
    chart.texels.resize(isKnown.size());
    for (int v = 0; v < height; ++v)
        for (int u = 0; u < width; ++u) {
            if (!IsSeen(chart, u, v)) continue;
            const size_t texel = size_t(v) * size_t(width) + size_t(u);
            const int cu = std::min(u / Coarse, across - 2), cv = std::min(v / Coarse, up - 2);
            const float fu = float(u) / Coarse - float(cu), fv = float(v) / Coarse - float(cv);
            Lit& lit = chart.texels[texel];
            float sum = 0;
            for (int k = 0; k < 4; ++k) {
                const size_t at = size_t(cv + k / 2) * size_t(across) + size_t(cu + k % 2);
                const float share = isFree[at] * (k % 2 ? fu : 1 - fu) * (k / 2 ? fv : 1 - fv);
                for (size_t s = 0; s < lit.size(); ++s) lit[s] += reflected[at][s] * share;
                sum += share;
            }
            if (sum < 0.05f || light.IsInside(placeOf(u, v), normal)) continue;
            for (Vector3& one : lit) one = one / sum;
            light.AddDirect(placeOf(u, v), normal, lit, {light.fineness.texelSteps, light.fineness.isForPictures ? u % 2 + v % 2 * 2 : -1});
            isKnown[texel] = true;
        }
    FillCovered(chart, std::move(isKnown));
}

Picture DrawLight(const LightMap& map, const Lit& strengths) {
    Picture picture(LightMap::Width, map.height, {0, 0, 0, 255});
    const auto put = [&](int x, int y, const Color& seen) {
        picture.At(x, map.height - 1 - y) = Maths::ToColor32({seen.r / LightMap::Brightest, seen.g / LightMap::Brightest, seen.b / LightMap::Brightest});
    };
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) put(x, y, {1, 1, 1});
    for (const Chart& chart : map.charts) {
        std::vector<Color> seen;
        for (const Lit& texel : chart.texels) seen.push_back(MixLights(texel, strengths));
        for (int v = 0; v < chart.height; ++v)
            for (int u = 0; u < chart.width; ++u) {
                // Each texel is smoothed with its neighbours.
                Color sum{0, 0, 0};
                float weight = 0;
                EachNear(chart, u, v, [&](size_t near, int du, int dv) {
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
