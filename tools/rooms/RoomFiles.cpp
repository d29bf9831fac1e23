// Computes a furnished room's light, reads its places and ways, and writes its meshes and scenes into the bundles that the program loads.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <tuple>

#include "engine/core/Numbers.h"
#include "engine/data/Files.h"
#include "tools/rooms/Room.h"
#include "tools/shared/Places.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::rooms {
namespace {

constexpr float LightGrain = 0.3f;        // metres: the longest edge of triangles whose light is stored in the vertices, except narrow ones
constexpr float OnFloors = 26, OnWalls = 16, OnCeilings = 9;  // texels per metre
// Coarse is the distance between the texels for which reflected light is computed, and also the
// size of the squares in Chart::seen.
constexpr int MapWidth = 1024, Coarse = 4;
// Seen stays below 1.42, so what it returns fits into this range.
constexpr float Brightest = 1.5f;    // the highest brightness that the light texture can store, in sRGB
constexpr int Softness = 2, Quality = 90;  // of stills. Softness: in pixels, as what stands in front of them is in focus
constexpr int BackdropWidth = 1536, BackdropHeight = 864;  // 1.2 pixels per screen unit, as tools/backgrounds has them
constexpr std::string_view View = "view";
constexpr std::string_view Glow = "glow";  // the name of a copy of all shining triangles, for the cameras' glow effect

// Works on the pattern alone, since triangles are grouped by pattern and not by paint.
bool IsPicture(const std::string& pattern) { return !pattern.empty() && (std::isupper(uint8_t(pattern[0])) || pattern == View); }

// Mixes the lights and converts them to sRGB. High values are compressed, not cut off.
Color Seen(const Lit& lit, const std::array<Vector3, Sources>& lights) {
    Vector3 sum;
    for (size_t i = 0; i < lit.size(); ++i) sum += lit[i] * lights[i];
    const auto tone = [](float light) {
        const float seen = std::pow(std::max(light, 0.0f), 1 / 2.2f);
        // The curve leaves the straight line at 0.8 with the same slope, so no edge is visible
        // there, and it approaches 0.8 + 0.62 = 1.42. For example, 1.42 becomes 0.8 + 0.62 * 0.632
        // = 1.19.
        return seen < 0.8f ? seen : 0.8f + 0.62f * (1 - std::exp(-(seen - 0.8f) / 0.62f));
    };
    return {tone(sum.x), tone(sum.y), tone(sum.z)};
}

}  // namespace

// How exactly light is computed. Places of stories are behind idols and a little blurred, so they need less.
struct Room::Fineness {
    float texels;                 // 1: as many per metre as said above
    int texelLooks, vertexLooks;  // rays that find reflected light
    int steps, vertexSteps;       // as for Light::AddDirect
    bool quarters;                // each texel casts only a quarter of the rays for direct light, as LookOf mixes it with its neighbours
    bool lightsLamps;             // a lamp that is off is as bright as what's around it
};
// For example, a wall has 16 texels per metre in rooms, and 16 * 0.75 = 12 in places.
const Room::Fineness Room::OfRooms{1, 96, 32, 3, 3, false, false}, Room::OfPlaces{0.75f, 48, 16, 4, 2, true, true};

// All that is the same at each time of day: vertices, triangles by pattern, and how much light of each source arrives where.
struct Room::Meshed {
    struct Vertex {
        Vector3 at, normal;
        Vector2 place, map;  // map: the place on the light texture, in texels; below 0 if the light is stored in the vertex
        // Not owned: the paints must outlive the mesh. LookOf still reads colours, gloss and glow
        // through this pointer.
        const Paint* paint;
        // The index in Meshed::charts, or -1 for a vertex that stores its own light.
        int chart = -1;
        Lit lit{};
        bool isLit = true, isSeen = true;
        void Bake(const Light& light, Vector3 inRoom, Vector3 facing, const Fineness& fineness);
    };
    struct Chart {
        Plane plane;
        int x = 0, y = 0, width = 0, height = 0;
        // Row by row, beginning at the plane's corner. Empty until Bake.
        std::vector<Lit> texels;
        std::vector<bool> seen;  // for each square of Coarse x Coarse texels, row by row; empty: all are seen
        // The number of steps of Coarse that it takes to get from the first texel to the last,
        // rounded up. A width of 9 needs 2, with samples at 0, 4 and 8; a width of 10 needs 3,
        // with samples at 0, 4, 8 and 12. As Pack gives at least 2 texels, the result is at least
        // 1.
        int Across() const { return (width + Coarse - 2) / Coarse; }
        int Up() const { return (height + Coarse - 2) / Coarse; }
        // Places beyond the edges count for the nearest square. So the last texel of a chart 9
        // wide, whose quotient would be 2, belongs to square 1, and callers may ask for neighbours
        // without checks.
        size_t SquareOf(int u, int v) const { return size_t(std::clamp(v / Coarse, 0, Up() - 1)) * size_t(Across()) + size_t(std::clamp(u / Coarse, 0, Across() - 1)); }
        void Bake(const Light& light, const Matrix& place, const Fineness& fineness);
        void Fill(std::vector<bool> isKnown);
    };
    std::vector<Vertex> vertices;
    // The map's order is the order of the parts: LookOf numbers the mesh's parts by it, WriteLook
    // the material files, StillOf the covers, and See counts facets along it. All of them must go
    // through it in the same way.
    std::map<std::pair<std::string, bool>, std::vector<uint32_t>> triangles;  // by pattern, and whether both sides are seen
    std::vector<Chart> charts;
    int mapHeight = 4;

    // Pack comes first, then Add for each chart. See is optional and belongs between these and
    // Bake; without it everything counts as seen. Bake calls Spread at its end.
    void Pack(const std::vector<Plane>& planes, const Matrix& place, const Fineness& fineness);
    void Add(int chart);
    void Bake(const Light& light, const Matrix& place, const Fineness& fineness);
    void See(const std::deque<Still::View>& views);
    void Spread();
};

struct Room::Named {
    // "room", or the name of a piece, by which StillOf and Write find the piece again.
    std::string name;
    Meshed meshed;
};

// ---- light ----

namespace {
// Normalized because a place can also scale.
Vector3 Turned(const Matrix& place, Vector3 normal) { return Maths::Normalize(Maths::Direction(place, normal)); }
}  // namespace

// Gives each plane a rectangle on the light texture, in rows, the highest rectangles first.
void Room::Meshed::Pack(const std::vector<Plane>& planes, const Matrix& place, const Fineness& fineness) {
    for (const Plane& plane : planes) {
        const float up = Turned(place, plane.Normal()).y;
        const auto texels = [&](float metres) {
            // At least 2 texels, since Bake divides by their number less one, and at most 1016, so
            // that a chart fits into a row even beside the white texels. In a room, a floor 7
            // metres wide gets 7 * 26 = 182 texels; one of 50 metres would need 1300 and gets
            // 1016.
            return std::clamp(int(std::ceil(metres * (up > 0.5f ? OnFloors : up < -0.5f ? OnCeilings : OnWalls) * fineness.texels)), 2, MapWidth - 8);
        };
        charts.push_back({plane, 0, 0, texels(plane.width), texels(plane.height)});
    }
    // Sorted by height, each row wastes little space above its charts. Vertices refer to charts by
    // index, so the order must not change once Add has run.
    std::ranges::sort(charts, std::greater(), &Chart::height);
    // The row's height begins with 4 too, so that the next row lies above the white texels even if
    // the charts of this one are only 2 high.
    int x = 4, y = 0, row = 4;  // the first 4 x 4 texels are white, for triangles without a place on the texture
    for (Chart& chart : charts) {
        if (x + chart.width > MapWidth) x = 0, y += row, row = 0;
        chart.x = x, chart.y = y;
        x += chart.width;
        row = std::max(row, chart.height);
        mapHeight = y + row;
    }
}

void Room::Meshed::Chart::Bake(const Light& light, const Matrix& place, const Fineness& fineness) {
    // Reflected light differs little between neighbouring texels, so it is computed only for every fourth in each row and column. Direct light is computed for all.
    const Vector3 normal = Turned(place, plane.Normal());
    const auto placeOf = [&](int u, int v) {
        // The first and last texels lie on the plane's edges, but are moved inward by up to 2
        // centimetres, as rays would otherwise begin within the neighbouring wall. On a wall 7
        // metres wide they are at 0.02 and 6.98. The quarter of the length keeps narrow planes
        // from being turned inside out.
        const auto along = [](int at, int count, float length) { return std::clamp(float(at) / float(count - 1) * length, std::min(0.02f, length / 4), length - std::min(0.02f, length / 4)); };
        // The coarse samples can go beyond the last texel; they are taken at the edge then.
        return Maths::Point(place, plane.At(along(std::min(u, width - 1), width, plane.width), along(std::min(v, height - 1), height, plane.height)));
    };
    // One more than there are squares, because the samples are at the squares' corners.
    const int across = Across() + 1, up = Up() + 1;
    const auto isSeen = [&](int u, int v) { return seen.empty() || seen[SquareOf(u, v)]; };
    std::vector<Lit> reflected(size_t(across) * size_t(up));
    std::vector<float> isFree(reflected.size());
    for (int v = 0; v < up; ++v)
        for (int u = 0; u < across; ++u) {
            const int x = u * Coarse, y = v * Coarse;
            // A sample is left out only if none of the four squares that touch it is seen. Its
            // weight stays 0, so it doesn't darken its neighbours.
            if (!isSeen(x, y) && !isSeen(x - 1, y) && !isSeen(x, y - 1) && !isSeen(x - 1, y - 1)) continue;
            const size_t at = size_t(v) * size_t(across) + size_t(u);
            isFree[at] = light.AddReflected(placeOf(x, y), normal, reflected[at], fineness.texelLooks) ? 1.0f : 0.0f;
        }
    std::vector<bool> isKnown(size_t(width) * size_t(height));
    texels.resize(isKnown.size());
    for (int v = 0; v < height; ++v)
        for (int u = 0; u < width; ++u) {
            if (!isSeen(u, v)) continue;
            const size_t texel = size_t(v) * size_t(width) + size_t(u);
            // The square is limited to the last one, so that the sample after it exists. At u = 8
            // in a chart 9 wide, cu is 1 and fu is 1: all the weight falls on the last column.
            const int cu = std::min(u / Coarse, across - 2), cv = std::min(v / Coarse, up - 2);
            const float fu = float(u) / Coarse - float(cu), fv = float(v) / Coarse - float(cv);
            Lit& lit = texels[texel];
            float sum = 0;
            for (int k = 0; k < 4; ++k) {
                const size_t at = size_t(cv + k / 2) * size_t(across) + size_t(cu + k % 2);
                // The usual mix of four corners, except that covered ones count nothing. If one of
                // four equal corners is covered, `sum` is 0.75, and the division by it below
                // restores the full brightness.
                const float share = isFree[at] * (k % 2 ? fu : 1 - fu) * (k / 2 ? fv : 1 - fv);
                for (size_t s = 0; s < lit.size(); ++s) lit[s] += reflected[at][s] * share;
                sum += share;
            }
            // A texel with hardly any free sample near it, or inside an object, remains unknown
            // and is left to Fill. This also avoids a division by almost 0.
            if (sum < 0.05f || light.IsInside(placeOf(u, v), normal)) continue;
            // This must come before the direct light is added, which was computed for this very
            // texel and needs no correction.
            for (Vector3& one : lit) one = one / sum;
            // The last argument numbers the four texels of each 2 x 2 block from 0 to 3, so that
            // neighbours cast different quarters of the rays; -1 stands for all rays.
            light.AddDirect(placeOf(u, v), normal, lit, fineness.steps, fineness.quarters ? u % 2 + v % 2 * 2 : -1);
            isKnown[texel] = true;
        }
    Fill(std::move(isKnown));
}

// Texels that are covered by objects get the light of the texels around them.
void Room::Meshed::Chart::Fill(std::vector<bool> isKnown) {
    int rounds = seen.empty() ? width + height : 40;  // in places, far from what is seen needs no light
    // Each round extends the light by one texel in all directions. The loop ends when a round has
    // filled nothing, or when the rounds are used up.
    for (bool isOpen = true; std::exchange(isOpen, false) && rounds-- > 0;) {
        // Texels that are filled in this round count only from the next on. Otherwise light would
        // run along the direction of the loops in a single round.
        std::vector<bool> now = isKnown;
        for (int v = 0; v < height; ++v)
            for (int u = 0; u < width; ++u) {
                const size_t texel = size_t(v) * size_t(width) + size_t(u);
                if (isKnown[texel]) continue;
                Lit sum{};
                int count = 0;
                for (int dv = -1; dv <= 1; ++dv)
                    for (int du = -1; du <= 1; ++du) {
                        const int a = u + du, b = v + dv;
                        if (a < 0 || b < 0 || a >= width || b >= height || !isKnown[size_t(b) * size_t(width) + size_t(a)]) continue;
                        for (size_t s = 0; s < sum.size(); ++s) sum[s] += texels[size_t(b) * size_t(width) + size_t(a)][s];
                        ++count;
                    }
                if (!count) continue;
                // The light fades by 3 percent per round, so that it gets darker under large
                // objects: after ten rounds 0.74 of it is left.
                for (Vector3& one : sum) one = one / float(count) * 0.97f;
                texels[texel] = sum;
                now[texel] = isOpen = true;
            }
        isKnown = std::move(now);
    }
}

void Room::Meshed::Add(int number) {
    const Chart& chart = charts[size_t(number)];
    const Plane& plane = chart.plane;
    const auto corner = [&](float a, float b) {
        Vertex vertex{plane.At(a, b), plane.Normal(), {a, b}, {}, plane.paint, number};
        // Half a texel is added to hit the texels' centres, in agreement with Bake, where the
        // outer texels stand for the edges. A chart at x = 4 that is 112 wide is used from 4.5 to
        // 115.5. Charts touch each other, so filtering beyond the centres would mix in the light
        // of another plane.
        vertex.map = {float(chart.x) + 0.5f + a / plane.width * float(chart.width - 1), float(chart.y) + 0.5f + b / plane.height * float(chart.height - 1)};
        vertices.push_back(vertex);
        return uint32_t(vertices.size() - 1);
    };
    // A plane is entered as visible from one side, whatever its paint says about leaves.
    std::vector<uint32_t>& own = triangles[{plane.paint->pattern, false}];
    for (const Plane::Part& part : plane.parts) {
        const uint32_t a = corner(part.left, part.bottom), b = corner(part.left, part.top), c = corner(part.right, part.top), d = corner(part.right, part.bottom);
        own.insert(own.end(), {a, b, c, a, c, d});
    }
}

void Room::Meshed::Vertex::Bake(const Light& light, Vector3 inRoom, Vector3 facing, const Fineness& fineness) {
    // The lowest vertices of things on the floor are moved a little into it, and rounded lower edges are lit like the sides: otherwise
    // a dark line would be visible.
    if (inRoom.y < 0.015f && facing.y < -0.01f) {
        // `at` is part of the mesh and is really moved. `inRoom` is only the point at which light
        // is measured, and it goes up instead, out of the floor.
        at.y -= 0.01f;
        inRoom.y = 0.03f;
        // A normal that points almost straight down is left alone, as hardly anything would remain
        // of it without its y.
        if (facing.y > -0.95f) facing = Maths::Normalize(Vector3(facing.x, 0, facing.z));
    }
    // If a vertex is inside something, such as the end of a table leg in the floor, places near it are tried.
    Vector3 free;
    // The first attempt is the vertex's own place. AddReflected adds to `lit`, so it is cleared
    // before each attempt, or the failed ones would be counted as well.
    for (const Vector3 off : {Vector3(), Vector3(0, 0.03f, 0), facing * 0.03f, Vector3(0, -0.12f, 0) + facing * 0.05f, facing * 0.15f}) {
        lit = {}, free = inRoom + off;
        if ((isLit = light.AddReflected(free, facing, lit, fineness.vertexLooks))) break;
    }
    // No place was free, so some light is taken at the last one tried. As isLit stays false,
    // Spread replaces it if a neighbour is lit; otherwise it remains.
    if (!isLit) lit = {}, light.AddReflected(free, facing, lit, fineness.vertexLooks, true);
    light.AddDirect(free, facing, lit, fineness.vertexSteps);
    if (!paint->isLeaf) return;
    Lit other{};  // the light on the other side, which shines through
    light.AddReflected(inRoom, facing * -1, other, 16, true);
    light.AddDirect(inRoom, facing * -1, other, 2);
    // The shares add up to 1.2, so a leaf that gets the same light on both sides is a little
    // brighter than a solid thing.
    for (size_t s = 0; s < other.size(); ++s) lit[s] = lit[s] * 0.75f + other[s] * 0.45f;
}

// Builds vertices and triangles only; their light is still black. That is enough to find out what
// cameras see before any light is computed.
Room::Meshed Room::MeshOf(const Form& form, const Matrix& place, const Fineness& fineness) {
    Meshed meshed;
    meshed.Pack(form.planes, place, fineness);
    for (size_t i = 0; i < meshed.charts.size(); ++i) meshed.Add(int(i));

    std::vector<Face> faces, unlit;
    // In rooms, Bake skips the vertices of these faces, so dividing them would only add triangles.
    for (const Face& face : form.faces) (face.paint->Shines() || face.paint->pattern == View ? unlit : faces).push_back(face);
    Divide(faces, LightGrain);
    faces.insert(faces.end(), unlit.begin(), unlit.end());
    // Corners that agree in all of this share one vertex: the position to half a millimetre, the
    // normal to 0.05. Heights of 1.0001 and 1.0002 both become 2000. Sharp edges stay sharp, as
    // their normals differ. The paint belongs to the key because its colour and gloss are stored
    // in the vertex.
    std::map<std::tuple<int, int, int, int, int, int, int, int, const Paint*>, uint32_t> known;
    for (const Face& face : faces) {
        std::vector<uint32_t>& triangles = meshed.triangles[{face.paint->pattern, face.paint->isLeaf}];
        for (const Corner& c : face.corners) {
            const auto round = [](float v, float steps) { return int(std::lround(v * steps)); };
            const auto key = std::make_tuple(round(c.at.x, 2000), round(c.at.y, 2000), round(c.at.z, 2000), round(c.normal.x, 20), round(c.normal.y, 20), round(c.normal.z, 20),
                                             round(c.place.x, 200), round(c.place.y, 200), face.paint);
            const auto [at, isNew] = known.try_emplace(key, uint32_t(meshed.vertices.size()));
            if (isNew) meshed.vertices.push_back({c.at, c.normal, c.place, {-1, -1}, face.paint});
            triangles.push_back(at->second);
            // The copy uses the same vertices and costs only indices. It may create a new entry in
            // the map, but a std::map leaves references such as `triangles` valid.
            if (face.paint->Shines()) meshed.triangles[{std::string(Glow), false}].push_back(at->second);
        }
    }
    return meshed;
}

// Afterwards, Bake computes light only for what these cameras see.
void Room::Meshed::See(const std::deque<Still::View>& views) {
    // Vertices count as seen from the start, so they must be cleared before the cameras' hits are
    // entered.
    for (Vertex& vertex : vertices) vertex.isSeen = false;
    for (Chart& chart : charts) chart.seen.resize(size_t(chart.Across()) * size_t(chart.Up()));
    std::vector<uint32_t> corners;  // in the order of Still::Hit::facet
    // The copies for the glow are left out because StillOf marks them as unseen. The facets'
    // numbers also require that the picture consists of this mesh alone, as it does in
    // WriteBackdrops.
    for (const auto& [look, own] : triangles)
        if (look.first != Glow) corners.insert(corners.end(), own.begin(), own.end());
    for (const Still::View& view : views)
        for (const Still::Hit& hit : view.hits) {
            if (hit.facet < 0) continue;
            const auto corner = [&](size_t k) -> Vertex& { return vertices[corners[size_t(hit.facet) * 3 + k]]; };
            Vertex &a = corner(0), &b = corner(1), &c = corner(2);
            a.isSeen = b.isSeen = c.isSeen = true;
            // The corners of a triangle are all on the same chart or all on none, so one of them
            // decides.
            if (a.chart < 0) continue;
            Chart& chart = charts[size_t(a.chart)];
            // `second` and `third` are the shares of the second and third corner in the point that
            // was hit; the first has the rest.
            const Vector2 map = a.map * (1 - hit.second - hit.third) + b.map * hit.second + c.map * hit.third;
            const int u = int(map.x) - chart.x, v = int(map.y) - chart.y;
            // Squares up to 2 texels away are marked too, because LookOf smooths each texel with
            // its neighbours and would otherwise mix in black ones. A hit at 5,5 marks the columns
            // and rows of 3 and 7, thus four squares.
            for (const int near : {-2, 2}) chart.seen[chart.SquareOf(u + near, v + 2)] = chart.seen[chart.SquareOf(u + near, v - 2)] = true;
        }
}

Room::Meshed Room::LitMesh(const Form& form, const Light& light, const Matrix& place) {
    Meshed meshed = MeshOf(form, place, OfRooms);
    meshed.Bake(light, place, OfRooms);
    return meshed;
}

void Room::Meshed::Bake(const Light& light, const Matrix& place, const Fineness& fineness) {
    // The mesh stays in the form's own space; `place` is used only to find the points and normals
    // in the room where the light is measured.
    for (Chart& chart : charts) chart.Bake(light, place, fineness);
    for (Vertex& vertex : vertices) {
        // The light of planes is in their charts, a view shows its picture as it is, and in rooms
        // lamps have only their own glow.
        if (vertex.chart >= 0 || vertex.paint->pattern == View || (vertex.paint->Shines() && !fineness.lightsLamps)) continue;
        if (vertex.isSeen) vertex.Bake(light, Maths::Point(place, vertex.at), Turned(place, vertex.normal), fineness);
        else vertex.isLit = false;
    }
    Spread();
}

// Vertices for which Vertex::Bake has found no free place get the light of their neighbours.
void Room::Meshed::Spread() {
    // Each round reaches one edge further, so vertices more than four edges from a lit one keep
    // what Vertex::Bake gave them.
    for (int again = 0; again < 4; ++again) {
        // The sums are collected first and written after the loop, so that the result doesn't
        // depend on the order of the triangles.
        std::map<uint32_t, std::pair<Lit, int>> found;
        for (const auto& [look, own] : triangles)
            for (size_t i = 0; i < own.size(); ++i) {
                // The edges of a triangle are followed around: for the indices 3, 4 and 5 the
                // pairs are 3-4, 4-5 and 5-3.
                const uint32_t at = own[i], beside = own[i % 3 == 2 ? i - 2 : i + 1];
                for (const auto& [dark, lit] : {std::pair(at, beside), std::pair(beside, at)}) {
                    if (vertices[dark].isLit || !vertices[dark].isSeen || !vertices[lit].isLit) continue;
                    auto& [sum, count] = found[dark];
                    for (size_t s = 0; s < sum.size(); ++s) sum[s] += vertices[lit].lit[s];
                    ++count;
                }
            }
        for (const auto& [at, light] : found) {
            for (size_t s = 0; s < light.first.size(); ++s) vertices[at].lit[s] = light.first[s] / float(light.second);
            vertices[at].isLit = true;
        }
    }
}

// ---- files ----

Room::Look Room::LookOf(const Meshed& meshed, const Mix& mix, const std::string& name) {
    // The height is a power of two: a map that needs 300 rows gets 512. Coordinates are divided by
    // this height below, not by mapHeight.
    int height = 4;
    while (height < meshed.mapHeight) height *= 2;
    Picture map(MapWidth, height, {0, 0, 0, 255});
    const auto put = [&](int x, int y, const Color& seen) {
        const auto part = [](float v) { return Maths::Clamp01(v / Brightest); };
        // Charts count their rows from below, pictures from above. Values are stored as shares of
        // Brightest, so 0.75 is written as 0.5.
        map.At(x, height - 1 - y) = Maths::ToColor32({part(seen.r), part(seen.g), part(seen.b), 1});
    };
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) put(x, y, {1, 1, 1});
    for (const Meshed::Chart& chart : meshed.charts) {
        std::vector<Color> seen;
        for (const Lit& texel : chart.texels) seen.push_back(Seen(texel, mix.lights));
        for (int v = 0; v < chart.height && !seen.empty(); ++v)
            for (int u = 0; u < chart.width; ++u) {
                // Each texel is smoothed with its neighbours.
                Color sum{0, 0, 0};
                float weight = 0;
                for (int dv = -1; dv <= 1; ++dv)
                    for (int du = -1; du <= 1; ++du) {
                        const int a = u + du, b = v + dv;
                        if (a < 0 || b < 0 || a >= chart.width || b >= chart.height) continue;
                        // The weights are 4 in the middle, 2 beside it and 1 at the corners. With
                        // them, each of the four quarters of rays that Bake distributes over
                        // neighbouring texels counts 4 of 16, which gives the full direct light
                        // again. At a chart's edges fewer texels take part, and the division by
                        // `weight` makes up for that.
                        const float share = (du ? 1.0f : 2.0f) * (dv ? 1.0f : 2.0f);
                        const Color one = seen[size_t(b) * size_t(chart.width) + size_t(a)];
                        sum = {sum.r + one.r * share, sum.g + one.g * share, sum.b + one.b * share};
                        weight += share;
                    }
                put(chart.x + u, chart.y + v, {sum.r / weight, sum.g / weight, sum.b / weight});
            }
    }
    const Asset<Mesh> mesh = Mesh::Make(name);
    for (const Meshed::Vertex& vertex : meshed.vertices) {
        const Paint& paint = *vertex.paint;
        const bool isMapped = vertex.map.x >= 0;
        Color color = paint.color;
        // Mapped vertices keep the plain paint colour, as their light is in the texture. For the
        // others the light is multiplied in here.
        if (!isMapped && paint.pattern != View) {
            const Color seen = Seen(vertex.lit, mix.lights);
            color = {color.r * seen.r, color.g * seen.g, color.b * seen.b};
        }
        if (paint.Shines()) {
            const Vector3 state = paint.follows < Sources ? mix.lights[size_t(paint.follows)] : Vector3(1, 1, 1);
            // The root keeps weak lamps visibly lit: at a tenth of the light they still shine with
            // half their glow, and at 0 they are off.
            const float on = std::min(1.0f, std::pow(std::max({state.x, state.y, state.z}), 0.3f));
            // The brighter of the two wins, so a lamp with a weak glow isn't darker than its
            // surface is in the room's light.
            const auto shine = [&](float Color::*part) { return std::max(color.*part, paint.color.*part * paint.glow * on); };
            color = {shine(&Color::r), shine(&Color::g), shine(&Color::b)};
        }
        mesh->EditPositions().push_back(vertex.at);
        mesh->EditNormals().push_back(vertex.normal);
        mesh->EditColors().push_back({color.r, color.g, color.b, paint.gloss});
        // With "tiles" 2, a point at 3 has the coordinate 1.5, halfway through the second
        // repetition. Pictures don't repeat, so their coordinates are used as they are.
        mesh->EditCoordinates(0).push_back(IsPicture(paint.pattern) ? vertex.place : vertex.place / paint.tiles);
        // Vertices without a place on the map point to the middle of the white texels, which
        // leaves the light in their colour unchanged.
        mesh->EditCoordinates(1).push_back(isMapped ? Vector2(vertex.map.x / MapWidth, vertex.map.y / float(height)) : Vector2(2.0f / MapWidth, 2.0f / float(height)));
    }
    int part = 0;
    for (const auto& [look, triangles] : meshed.triangles) mesh->SetTriangles(triangles, part++);
    return {mesh, std::move(map)};
}

void Room::WriteLook(const std::string& folder, const Meshed& meshed, const Mix& mix, const Look& drawn) const {
    const std::string name(drawn.mesh->Name());
    int part = 0;
    for (const auto& [look, triangles] : meshed.triangles) {
        // The pattern "Mirror" becomes a real mirror only in rooms that have a mirror wall;
        // elsewhere it is a surface like others.
        JsonPart material{{"shader", look.first == Glow ? "Live/Mark" : look.first == "Mirror" && mirror_ != 0 ? "Room/Mirror" : "Room/Surface"}};
        if (look.first != Glow) {
            JsonPart values;
            if (!look.first.empty()) values.Add("_MainTex", "Rooms/" + (look.first == View ? mix.sky : look.first));
            values.Add("_LightTex", name + "_light");
            // Both sides are drawn, which leaves need.
            if (look.second) values.Add("_Cull", 0);
            material.Add("values", values);
        }
        WriteFile(folder + name + std::to_string(part++) + ".material.json", material);
    }
    WriteFile(folder + name + ".mesh", AsText(drawn.mesh->Encode()));
    WriteFile(folder + name + "_light.png", drawn.light.Png());
}

namespace {

JsonPart& Draw(JsonPart& object, const std::string& mesh, size_t materials) {
    std::vector<std::string> names;
    // These names must match the files of WriteLook, which counts from 0 in the same way: a mesh
    // "desk" with two materials has "desk0" and "desk1".
    for (size_t i = 0; i < materials; ++i) names.push_back(mesh + std::to_string(i));
    return object.Add("MeshShape", {{"mesh", mesh}, {"materials", names}});
}
JsonPart& Place(JsonPart& object, const Matrix& m) {
    // The matrix stores its axes one after the other. Their lengths are the scale, their
    // directions give the rotation, and elements 12 to 14 are the position.
    const Vector3 x(m.m[0], m.m[1], m.m[2]), y(m.m[4], m.m[5], m.m[6]), z(m.m[8], m.m[9], m.m[10]);
    const float size = Maths::Length(y);
    object.Add("position", Rounded(Vector3(m.m[12], m.m[13], m.m[14]))).Add("rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(z, y))));
    return std::abs(size - 1) > 1e-4f ? object.Add("scale", Rounded(Vector3(Maths::Length(x), size, Maths::Length(z)))) : object;
}

}  // namespace

void Room::WriteItems(const std::string& folder, const Light& light) const {
    JsonList list;
    for (const Item& item : items_) {
        const std::string bundle = folder + "/chara_item_" + item.name + ".engine3d/";
        // An item has one look for all times of day, so it is lit at the origin and drawn with the
        // first mix.
        const Meshed meshed = LitMesh(item.form, light, Maths::Translation({}));
        WriteLook(bundle, meshed, mixes_[0], LookOf(meshed, mixes_[0], item.name + "_look"));
        JsonPart object;
        const bool moves = item.tips != Vector3();
        if (moves) object.Add("name", "held");
        Draw(object, item.name + "_look", meshed.triangles.size());
        // The clip turns the node "held". So a moving item is put into a child of that name, and
        // the outer object keeps the place at the joint.
        WriteFile(bundle + item.name + ".blueprint.json", moves ? JsonPart{{"children", JsonList{object}}} : object);
        if (moves) {
            const Vector3 tips = item.tips;
            // Each key is a time and three angles: the item is tipped at 0.7, held until 1.9 and
            // back at 2.6, which is also the clip's length.
            const JsonList keys{JsonList{0, 0, 0, 0}, JsonList{0.7f, Rounded(tips.x), Rounded(tips.y), Rounded(tips.z)}, JsonList{1.9f, Rounded(tips.x), Rounded(tips.y), Rounded(tips.z)}, JsonList{2.6f, 0, 0, 0}};
            WriteFile(bundle + "tip.clip.json", JsonPart{{"length", 2.6f}, {"tracks", JsonList{JsonPart{{"node", "held"}, {"drives", "rotation"}, {"shape", "smooth"}, {"keys", keys}}}}});
        }
        std::vector<std::string> values{item.name, item.name, item.joint};
        // The reversed `front` is used, so the side of the model that faces -z is the one turned
        // toward `front`.
        for (const Vector3 v : {item.at, Maths::EulerAngles(Maths::LookRotation(item.front * -1, item.up))})
            for (const float n : {v.x, v.y, v.z}) values.push_back(Numbers::ToText(Rounded(n)));
        list.Add({{"vals", values}});
    }
    // The order must be that in which `values` is filled above: the name twice, the joint, three
    // numbers for the position and three for the rotation.
    const JsonList means{"ItemId", "ModelName", "AttachJoint", "PositionX", "PositionY", "PositionZ", "RotationX", "RotationY", "RotationZ"};
    WriteFile(folder + "/chara_item.engine3d/chara_item.json", JsonPart{{"means", means}, {"items", list}});
}

// ---- stills ----

// The picture of a pattern; null for plain colours.
const Picture* Room::PictureOf(const std::string& pattern, const Mix& mix, const std::string& output) const {
    if (pattern.empty()) return nullptr;
    // Kept between calls, so each picture is read or drawn once. The pointers that are returned
    // stay valid, as a std::map doesn't move its entries.
    static std::map<std::string, Picture> known;
    const std::string& name = pattern == View ? mix.sky : pattern;
    const auto [at, isNew] = known.try_emplace(name);
    Picture& picture = at->second;
    if (!isNew) return &picture;
    // Lower-case patterns are read from the output folder, so they must have been written there
    // before. Other pictures are drawn from their SVG, except for views with a capital letter,
    // which are ready as JPEGs.
    if (!IsPicture(pattern)) picture = ReadPicture(output + "/Rooms/" + name + ".png");
    else if (pattern == View && std::isupper(uint8_t(name[0]))) picture = ReadPicture(output + "/Rooms/" + name + ".jpg");
    else if (pattern == View) picture = SvgTemplate(file_.substr(0, file_.rfind('/')) + "/far", name, {}).Draw();
    else picture = SvgTemplate(file_.substr(0, file_.rfind('/')) + "/../Rooms", name, {}).Draw();
    return &picture;
}

Still Room::StillOf(const std::vector<Named>& looks, const std::vector<Look>& drawn, const Mix& mix, const std::string& output) const {
    Still room;
    // `looks` and `drawn` run in parallel: the same index means the same object.
    for (size_t i = 0; i < looks.size(); ++i) {
        std::vector<Still::Cover> covers;
        // One cover per part of the mesh, in the order of the parts. The glow's copies lie exactly
        // on the real triangles and have to be hidden here.
        for (const auto& [look, triangles] : looks[i].meshed.triangles)
            covers.push_back(look.first == Glow ? Still::Cover{.isSeen = false} : Still::Cover{PictureOf(look.first, mix, output), look.second});
        // "room" isn't the name of a piece, so it stays at the origin.
        const auto piece = std::ranges::find(pieces_, looks[i].name, &Piece::name);
        room.Add(*drawn[i].mesh, piece == pieces_.end() ? Maths::Translation({}) : piece->place, covers, drawn[i].light);
    }
    return room;
}

namespace {

// What a camera sees. This doesn't change with the light, so it is found only once.
const Still::View& ViewOf(const Still& room, const Camera& camera, int width, int height, int fineness, std::deque<Still::View>& known) {
    // Only the camera is compared; the size and the fineness matter when a view is made.
    const auto found = std::ranges::find(known, camera, &Still::View::camera);
    if (found != known.end()) return *found;
    // A deque doesn't move its elements when it grows at the end, so references to earlier views
    // remain valid.
    room.Look(known.emplace_back(camera, width, height, fineness));
    return known.back();
}

}  // namespace

void Room::TakeStills(const Still& room, const Mix& mix, const std::string& output, std::deque<Still::View>& known) const {
    for (const auto& [name, camera] : stills_) {
        const Picture still = room.Take(ViewOf(room, camera, 1280, 720, 2, known)).Blurred(Softness);
        const std::string file = output + "/UI/Places/" + name + "_";
        WriteFile(file + mix.name + ".jpg", still.Jpeg(Quality));
        WriteFile(file + mix.name + "_tile.jpg", Tile(still).Jpeg(Quality));
        // The pale picture exists once for all times of day, made from the one of the day.
        if (mix.name == "day") WriteFile(file + "pale.jpg", Paled(still).Jpeg(Quality));
    }
}

// A place of stories is only seen in these pictures, so light is computed only for what is on them.
void Room::WriteBackdrops(const Form& all, const Light& light, const std::string& output, const std::string& folder) const {
    std::vector<Named> looks;
    looks.push_back({"room", MeshOf(all, Maths::Translation({}), OfPlaces)});
    Meshed& meshed = looks[0].meshed;
    const auto drawn = [&](const Mix& mix) {
        std::vector<Look> drawn;
        drawn.push_back(LookOf(meshed, mix, "room"));
        return drawn;
    };
    std::deque<Still::View> views;
    const auto viewOf = [&](const Still& room, const Backdrop& one) -> const Still::View& { return ViewOf(room, one.camera, BackdropWidth, BackdropHeight, one.isSharp ? 2 : 1, views); };
    // These looks are black, as nothing is baked yet. They serve to find which triangles the
    // cameras hit, which doesn't depend on light.
    const std::vector<Look> dark = drawn(mixes_[0]);
    const Still room = StillOf(looks, dark, mixes_[0], output);
    for (const Backdrop& one : backdrops_) viewOf(room, one);
    // This must come after all views are known and before Bake, which skips what no camera has
    // hit.
    meshed.See(views);
    meshed.Bake(light, Maths::Translation({}), OfPlaces);
    for (const Backdrop& one : backdrops_) {
        const Mix& mix = *std::ranges::find(mixes_, one.light, &Mix::name);
        const std::vector<Look> lit = drawn(mix);
        const Still still = StillOf(looks, lit, mix, output);
        // The view is found again by its camera, so no new search for hits is needed.
        const Picture picture = still.Take(viewOf(still, one));
        WriteFile(folder + "/" + one.name + ".jpg", (one.isSharp ? picture : picture.Blurred(Softness)).Jpeg(96));
    }
}

void Room::Write(const std::string& output, const std::string& backdrops) const {
    const std::string folder = output + "/Bundles";
    Form all = room_;
    for (const Wall& wall : walls_) all.planes.push_back(wall.plane);
    // `all` is what is drawn as the room itself; `standing` is what light meets. The latter also
    // has the unseen shapes and the pieces, but not those that are apart, so these cast no shadow
    // on the room.
    Form standing = all;
    standing.Append(unseen_, Maths::Translation({}));
    for (const Piece& piece : pieces_)
        if (!piece.isApart) standing.Append(piece.form, piece.place);
    const Light light(standing, openings_, bulbs_, toSun_, dome_, backdrops_.empty());

    // A text with items yields only their bundles: no scenes, stills or backdrops.
    if (!items_.empty()) return WriteItems(folder, light);
    if (!backdrops_.empty()) {
        // Here all pieces become part of one mesh, even those that are apart, since nothing in a
        // picture has to move.
        for (const Piece& piece : pieces_) all.Append(piece.form, piece.place);
        return WriteBackdrops(all, light, output, backdrops);
    }

    std::vector<Named> looks;
    looks.push_back({"room", LitMesh(all, light, Maths::Translation({}))});
    // A piece is lit where it stands, but its mesh stays in its own space; the scene gives it the
    // place.
    for (const Piece& piece : pieces_)
        if (!piece.isApart) looks.push_back({piece.name, LitMesh(piece.form, light, piece.place)});
    // Shared by all mixes, so what a camera sees is found once and reused for each time of day.
    std::deque<Still::View> views;
    for (const Mix& mix : mixes_) {
        std::vector<Look> drawn;
        // Light was computed per source, so another time of day only needs a new mix, not new
        // rays.
        for (const auto& [name, meshed] : looks) drawn.push_back(LookOf(meshed, mix, name));
        if (!stills_.empty()) TakeStills(StillOf(looks, drawn, mix, output), mix, output, views);
        if (points_.empty()) continue;  // nobody goes there
        // The day's scene has the plain name: "home" beside "home_evening".
        const std::string scene = name_ + (mix.name == "day" ? "" : "_" + mix.name), bundle = folder + "/" + scene + ".engine3d/";
        JsonList objects;
        for (size_t i = 0; i < looks.size(); ++i) {
            const auto& [name, meshed] = looks[i];
            WriteLook(bundle, meshed, mix, drawn[i]);
            JsonPart object{{"name", name}};
            if (const auto piece = std::ranges::find(pieces_, name, &Piece::name); piece != pieces_.end()) {
                Place(object, piece->place);
                if (!piece->tag.empty()) object.Add("tag", piece->tag);
            }
            objects.Add(Draw(object, name, meshed.triangles.size()));
        }
        const JsonPart lens{{"order", -10}, {"fieldOfView", Rounded(camera_.field)}, {"nearDistance", 0.2f}, {"farDistance", 200}, {"background", "#202030"}};
        objects.Add({{"name", "LumethCamera"}, {"tag", "LumethCamera"}, {"use", "Live/Effects/Lens"}, {"position", Rounded(camera_.at)},
                     {"rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(camera_.look - camera_.at)))}, {"Camera", lens}});
        JsonPart root{{"name", name_}};
        if (!animator_.empty()) root.Add("StateController", {{"controller", animator_}});
        if (mirror_ != 0) root.Add("Mirror", {{"wall", mirror_}});
        root.Add("RoomLight", {{"idols", JsonList{Rounded(mix.idols.r), Rounded(mix.idols.g), Rounded(mix.idols.b), 1}}}).Add("children", objects);
        WriteFile(bundle + scene + ".scene.json", JsonPart{{"roots", JsonList{root}}});
    }
    if (points_.empty()) return;
    for (const Piece& piece : pieces_) {
        if (!piece.isApart) continue;
        const std::string bundle = folder + "/" + piece.name + ".engine3d/";
        // Lit by the room's light at its place, although it was left out of the shapes that shade
        // the room. It is drawn with the first mix only.
        const Meshed meshed = LitMesh(piece.form, light, piece.place);
        WriteLook(bundle, meshed, mixes_[0], LookOf(meshed, mixes_[0], piece.name + "_look"));
        JsonPart object;
        WriteFile(bundle + piece.name + ".blueprint.json", Draw(Place(object, piece.place), piece.name + "_look", meshed.triangles.size()));
    }
    // Written once, as places and ways are the same at each time of day.
    WriteFile(folder + "/" + name_ + "_data.engine3d/" + name_ + "_data.scene.json", DataScene());
}

// ---- places and ways ----

namespace {

// From the words of a text to the names that are written into the data. Code after the lookup
// compares the latter, such as "Sit".
const std::map<std::string, std::string> PointTypes{{"stand", "Stand"}, {"door", "RoomEntry"}, {"sit", "Sit"}, {"front", "Attract"}, {"story", "Commu"}, {"curtain", "CostumeChange"}, {"through", "GoThrough"}};
// Offsets from a seat to the point where ways to it end, before the seat's turn is applied. With F
// and B that point is the seat itself.
const std::map<std::string, Vector3> Entries{{"L", {0.49f, 0, 0.34f}}, {"R", {-0.49f, 0, 0.34f}}, {"F", {}}, {"B", {}}};

}  // namespace

// point NAME TYPE x,y,z turn [group n] [from L|R]. from: the side from which an idol sits down, as seen from the front.
void Room::ReadPoint(const Line& line) {
    Point& point = points_.emplace_back(line);
    point.name = line.Word(1, "its name");
    const auto type = PointTypes.find(line.Word(2, "its kind"));
    if (type == PointTypes.end()) line.Fail("\"" + line.words[2] + "\" is not a kind of place");
    point.type = type->second;
    point.at = ParseVector(line, line.Word(3, "where it is"));
    point.turn = float(line.Number(4, "whither she looks"));
    // Seats have an entry on the right unless "from" says otherwise. For other kinds it stays
    // empty, which means that ways lead to the point itself.
    if (point.type == "Sit") point.entry = "R";
    EachOption(line, 5, [&](const std::string& option, const std::string& value) {
        if (option == "group") point.group = int(ParseNumber(line, value));
        else if (option == "from" && Entries.contains(value)) point.entry = value;
        else return false;
        return true;
    });
}

Vector3 Room::EntryOf(const Point& point) const {
    // For example, a seat at 2,0,1 with turn 0 and entry R has its entry at 1.51,0,1.34.
    return point.entry.empty() ? point.at : point.at + Maths::Euler(0, point.turn, 0) * Entries.at(point.entry);
}

// way FROM TO x,z x,z ...
void Room::ReadWay(const Line& line) {
    Way& way = ways_.emplace_back(line);
    const auto find = [&](size_t word) -> const Point& {
        // Only points that were read before are found, so the ways follow them in the text.
        const auto found = std::ranges::find(points_, line.Word(word, "a place"), &Point::name);
        if (found == points_.end()) line.Fail("there is no place \"" + line.words[word] + "\"");
        return *found;
    };
    const Point &from = find(1), &to = find(2);
    way.name = from.name + "_" + to.name;
    // The ending must be the same as in DataScene, which creates the entry's point under this
    // name.
    way.from = from.name + (from.entry.empty() ? "" : "_in");
    way.to = to.name + (to.entry.empty() ? "" : "_in");
    // The first and last nodes come from the points themselves, so a line without any x,z
    // describes a straight way. The nodes between them are on the floor, at y = 0.
    way.nodes.push_back(EntryOf(from));
    for (size_t i = 3; i < line.words.size(); ++i) {
        const auto n = ParseNumbers(line, line.words[i]);
        if (n.size() != 2) line.Fail("each point of a way needs x,z");
        way.nodes.push_back({n[0], 0, n[1]});
    }
    way.nodes.push_back(EntryOf(to));
}

JsonPart Room::DataScene() const {
    JsonList objects;
    const auto add = [&](const std::string& name, const std::string& type, const std::string& linked, Vector3 at, float turn, int group) {
        objects.Add({{"name", name}, {"position", Rounded(at)}, {"rotation", Rounded(Vector3(0, turn, 0))},
                     {"LumethActPointData", {{"actPointName", name}, {"linkedActPointName", linked}, {"pointType", type}, {"groupId", group}}}});
    };
    for (const Point& point : points_) {
        const std::string entry = point.entry.empty() ? "" : point.name + "_in";
        add(point.name, point.type, entry, point.at, point.turn, point.group);
        // A seat yields two points that link to each other: "sofa" names "sofa_in", which has the
        // type "SitEntry_R" and names "sofa". The entry isn't part of the seat's group and gets 0.
        if (!entry.empty()) add(entry, "SitEntry_" + point.entry, point.name, EntryOf(point), point.turn, 0);
    }
    for (const Way& way : ways_) {
        JsonList nodes;
        for (const Vector3& node : way.nodes) nodes.Add(Rounded(node));
        objects.Add({{"name", way.name}, {"LumethPathData", {{"pathName", way.name}, {"startActPointName", way.from}, {"endActPointName", way.to}, {"nodes", nodes}}}});
    }
    return {{"roots", JsonList{JsonPart{{"name", name_ + "_data"}, {"children", objects}}}}};
}

}  // namespace tools::rooms
