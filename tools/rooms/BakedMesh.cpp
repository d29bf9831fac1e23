/*
 * Builds a mesh from a form's planes and faces, computes the light that reaches it, and turns the
 * result into a drawable mesh for given light strengths. MakeMesh comes first, then BakeLight,
 * then DrawMesh, which can be repeated with other strengths because light is kept per source until
 * then. Corners of planes take their light from a chart of the light map, while corners of faces
 * hold it themselves. Vertices point into the room's list of paints, so that list must stay in
 * place as long as the mesh is used.
 */
#include "tools/rooms/BakedMesh.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <unordered_map>

namespace tools::rooms {
namespace {

using Triangles = std::map<std::pair<std::string, bool>, std::vector<uint32_t>>;  // by pattern, and whether both sides are seen

void AddPlane(BakedMesh& mesh, Triangles& triangles, int number, const std::vector<Paint>& paints) {
    const Chart& chart = mesh.map.charts[size_t(number)];
    const Plane& plane = chart.plane;
    const Paint& paint = paints[size_t(plane.paint)];
    const auto corner = [&](float x, float y) {
        mesh.vertices.push_back({plane.At(x, y), plane.Normal(), {x, y}, &paint, number, TexelAt(chart, x, y)});
        return uint32_t(mesh.vertices.size() - 1);
    };
    std::vector<uint32_t>& own = triangles[{paint.pattern, false}];
    for (const auto& [left, bottom, right, top] : plane.parts) {
        const uint32_t a = corner(left, bottom), b = corner(left, top), c = corner(right, top), d = corner(right, bottom);
        // Both triangles turn the same way and share the diagonal from a to c. The first part of
        // an empty mesh gives the corners 0, 1, 2, 0, 2, 3.
        own.insert(own.end(), {a, b, c, a, c, d});
    }
}

void AddFaces(BakedMesh& mesh, Triangles& triangles, const std::vector<Face>& all, const std::vector<Paint>& paints, float longest) {
    std::vector<Face> faces, unlit;
    for (const Face& face : all) {
        const Paint& paint = paints[size_t(face.paint)];
        (paint.Shines() || paint.IsView() ? unlit : faces).push_back(face);
    }
    // Light on faces is held per vertex, so only faces that depend on it are divided; shining ones
    // and views keep their size.
    Divide(faces, longest);
    faces.insert(faces.end(), unlit.begin(), unlit.end());
    struct Sum {
        size_t operator()(const std::array<int, 9>& key) const {
            size_t sum = 0;
            // The cast keeps negative parts from filling the upper half with ones. The final shift
            // brings the high bits, which the multiplication mixes best, down to the low ones.
            for (const int part : key) sum = (sum ^ size_t(uint32_t(part))) * 0x9E3779B97F4A7C15u;
            return sum ^ (sum >> 32);
        }
    };
    std::unordered_map<std::array<int, 9>, uint32_t, Sum> known;  // the numbers of vertices: faces share them
    for (const Face& face : faces) {
        const Paint& paint = paints[size_t(face.paint)];
        // This reference survives the insertion of "glow" below, since a std::map doesn't move its
        // elements.
        std::vector<uint32_t>& own = triangles[{paint.pattern, paint.isLeaf}];
        for (const Corner& c : face.corners) {
            const auto round = [](float value, float steps) { return int(std::lround(value * steps)); };
            // Corners that round to the same steps become one vertex, with the exact values of the
            // first. An x of 0.5 and one of 0.5001 both give 1000, but 0.501 gives 1002. The paint
            // is part of the key because a vertex has only one.
            const std::array key{round(c.at.x, 2000),   round(c.at.y, 2000),   round(c.at.z, 2000),
                                 round(c.normal.x, 20), round(c.normal.y, 20), round(c.normal.z, 20),
                                 round(c.uv.x, 200),    round(c.uv.y, 200),    face.paint};
            const auto [at, isNew] = known.try_emplace(key, uint32_t(mesh.vertices.size()));
            if (isNew) mesh.vertices.push_back({c.at, c.normal, c.uv, &paint});
            own.push_back(at->second);
            // Shining triangles are listed a second time, in a part of their own, with the same
            // vertices.
            if (paint.Shines()) triangles[{"glow", false}].push_back(at->second);
        }
    }
}

void BakeLight(BakedMesh::Vertex& vertex, const Light& light, const Matrix& place, int quarter) {
    Vector3 inRoom = Maths::Point(place, vertex.at), facing = Maths::Normalize(Maths::Direction(place, vertex.normal));
    // The lowest vertices of things on the floor are moved a little into it, and rounded lower edges are lit like the sides: otherwise
    // a dark line would be visible.
    if (inRoom.y < 0.015f && facing.y < -0.01f) {
        // This changes the mesh itself, so a second bake would lower the vertex again.
        vertex.at.y -= 0.01f;
        inRoom.y = 0.03f;
        // A normal of (0.8, -0.6, 0) becomes (1, 0, 0). Those facing almost straight down are left
        // alone, as too little would remain to normalize.
        if (facing.y > -0.95f) facing = Maths::Normalize(Vector3(facing.x, 0, facing.z));
    }
    // If a vertex is inside something, such as the end of a table leg in the floor, places near it are tried.
    Vector3 free;
    // The order matters: the first place that AddReflected accepts is used, for direct light too.
    // If none is, the vertex stays unlit for SpreadLight to fill.
    for (const Vector3 offset : {Vector3(), Vector3(0, 0.03f, 0), facing * 0.03f, Vector3(0, -0.12f, 0) + facing * 0.05f, facing * 0.15f}) {
        free = inRoom + offset;
        vertex.lit = {};
        vertex.isLit = light.AddReflected(free, facing, vertex.lit, light.fineness.vertexRays);
        if (vertex.isLit) break;
    }
    light.AddDirect(free, facing, vertex.lit, {light.fineness.vertexSteps, quarter});
    if (!vertex.paint->isLeaf) return;
    Lit back{};  // the light on the other side, which shines through
    light.AddReflected(inRoom, -facing, back, std::min(16, light.fineness.vertexRays));
    light.AddDirect(inRoom, -facing, back, {2, quarter});
    // The weights add up to 1.2: a leaf lit only from behind gets 0.45 of that light.
    for (size_t s = 0; s < back.size(); ++s) vertex.lit[s] = vertex.lit[s] * 0.75f + back[s] * 0.45f;
}

// Vertices inside other things get the light of their neighbours.
void SpreadLight(BakedMesh& mesh) {
    // Each round collects first and writes afterwards, so light moves one edge per round whatever
    // the order of triangles. Vertices more than four edges away from a lit one stay unlit.
    std::vector<BakedMesh::Vertex>& vertices = mesh.vertices;
    for (int again = 0; again < 4; ++again) {
        std::map<uint32_t, std::pair<Lit, int>> found;
        for (const auto& [pattern, isTwoSided, corners] : mesh.parts)
            for (size_t i = 0; i < corners.size(); ++i) {
                // The next corner of the same triangle: 3 is followed by 4, 4 by 5, and 5 by 3.
                const uint32_t at = corners[i], beside = corners[i % 3 == 2 ? i - 2 : i + 1];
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

Color ColorOf(const BakedMesh::Vertex& vertex, const Lit& strengths) {
    const Paint& paint = *vertex.paint;
    Color color = paint.color;
    // Planes keep their plain colour here, since their light comes from the light map.
    if (vertex.chart < 0 && !paint.IsView()) color = color * MixLights(vertex.lit, strengths);
    if (paint.Shines()) {
        const Vector3 state = paint.follows < Sources ? strengths[size_t(paint.follows)] : Vector3(1, 1, 1);
        // The small exponent keeps dimmed lamps bright: a strength of 0.1 still gives about 0.5,
        // and 0 gives 0.
        const float on = std::min(1.0f, std::pow(std::max({state.x, state.y, state.z}), 0.3f));
        const auto shine = [&](float Color::* part) { return std::max(color.*part, paint.color.*part * paint.glow * on); };
        color = {shine(&Color::r), shine(&Color::g), shine(&Color::b)};
    }
    // The fourth part carries gloss, not opacity.
    return {color.r, color.g, color.b, paint.gloss};
}

}  // namespace

BakedMesh MakeMesh(const std::string& name, const Form& form, const Matrix& place, const Light& light) {
    BakedMesh mesh{name, place, {}, {}, MakeLightMap(form.planes, place, light.fineness)};
    Triangles triangles;
    for (size_t i = 0; i < mesh.map.charts.size(); ++i) AddPlane(mesh, triangles, int(i), light.room.paints);
    AddFaces(mesh, triangles, form.faces, light.room.paints, light.fineness.vertexGrain);
    for (auto& [look, corners] : triangles) mesh.parts.push_back({look.first, look.second, std::move(corners)});
    // For pictures all vertices start as unseen, and BakeLight passes over them unless isSeen is
    // set in between.
    for (BakedMesh::Vertex& vertex : mesh.vertices) vertex.isSeen = !light.fineness.isForPictures;
    return mesh;
}

void BakeLight(BakedMesh& mesh, const Light& light) {
    for (Chart& chart : mesh.map.charts) ComputeLight(chart, light, mesh.place);
    int count = 0;
    for (BakedMesh::Vertex& vertex : mesh.vertices) {
        if (vertex.chart >= 0 || vertex.paint->IsView() || (vertex.paint->Shines() && !light.fineness.isForPictures)) continue;
        // In rough mode successive lit vertices take the quarters 0, 1, 2, 3 in turn; otherwise -1
        // is passed.
        if (vertex.isSeen) BakeLight(vertex, light, mesh.place, light.fineness.isRough ? count++ % 4 : -1);
        else vertex.isLit = false;
    }
    SpreadLight(mesh);
}

BakedMesh MakeLitMesh(const std::string& name, const Form& form, const Matrix& place, const Light& light) {
    BakedMesh mesh = MakeMesh(name, form, place, light);
    BakeLight(mesh, light);
    return mesh;
}

DrawnMesh DrawMesh(const BakedMesh& baked, const Lit& strengths) {
    const Asset<Mesh> mesh = Mesh::Make(baked.name);
    for (const BakedMesh::Vertex& vertex : baked.vertices) {
        const Vector2 texel = vertex.chart >= 0 ? vertex.texel : Vector2(2, 2);  // a white one
        mesh->EditPositions().push_back(vertex.at);
        mesh->EditNormals().push_back(vertex.normal);
        mesh->EditColors().push_back(vertex.isSeen ? ColorOf(vertex, strengths) : Color());
        mesh->EditCoordinates(0).push_back(vertex.paint->IsPicture() ? vertex.uv : vertex.uv / vertex.paint->tiles);
        // Texels become fractions of the light map's size.
        mesh->EditCoordinates(1).push_back({texel.x / LightMap::Width, texel.y / float(baked.map.height)});
    }
    // Part i becomes triangle list i, and the pictures returned below, all null at first, have the
    // same order.
    for (size_t i = 0; i < baked.parts.size(); ++i) mesh->SetTriangles(baked.parts[i].corners, int(i));
    return {baked, mesh, DrawLight(baked.map, strengths), std::vector<const Picture*>(baked.parts.size())};
}

}  // namespace tools::rooms
