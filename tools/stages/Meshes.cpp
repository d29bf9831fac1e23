#include "tools/stages/Meshes.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

namespace tools::stages {

using shapes::Corner, shapes::Face;

namespace {

constexpr Shares Soaked{0.30f, 0.42f, 0.30f, 0.10f};  // for a paint with `soaks` 1: how much light of each source is added to the computed light

const Paint& PaintOf(const Stage& stage, const Face& face) { return stage.paints[size_t(face.paint)]; }

Face BackOf(Face face) {
    std::swap(face.corners[1], face.corners[2]);
    for (Corner& corner : face.corners) corner.normal = corner.normal * -1;
    return face;
}

// add: adds a corner to the mesh and returns its number. isMirrored: what was the back becomes the front
void AddFace(LitMesh& mesh, const Face& face, const auto& add, bool isMirrored = false) {
    const uint32_t a = add(face.corners[0]), b = add(face.corners[1]), c = add(face.corners[2]);
    if (isMirrored) mesh.AddTriangle(a, c, b);
    else mesh.AddTriangle(a, b, c);
}

// An upright, flat face that isn't too narrow is half of a pane, which is cut along the face's longest edge. Returns that edge.
std::optional<size_t> EdgeInPane(const Face& face) {
    const auto& c = face.corners;
    size_t longest = 0;
    for (const size_t edge : {1, 2})
        if (face.EdgeLength(edge) > face.EdgeLength(longest)) longest = edge;
    const float a = face.EdgeLength((longest + 1) % 3), b = face.EdgeLength((longest + 2) % 3);
    const bool isFlat = c[0].normal == c[1].normal && c[1].normal == c[2].normal, isUpright = std::abs(c[0].normal.y) < 0.5f;
    return isFlat && isUpright && std::min(a, b) >= 0.03f * std::max(a, b) ? std::optional(longest) : std::nullopt;
}

// Adds the light that thin cloth and paper take from all around.
Lit WithSoaked(Lit light, float soaks, const Color& air) {
    light.own += Vector3(air.r, air.g, air.b) * soaks;
    for (size_t source = 0; source < Sources; ++source) light.shares[source] += soaks * Soaked[source];
    return light;
}

}  // namespace

LitMesh MakeLitMesh(const Stage& stage, const std::vector<Face>& faces, const StageLight& light, float grain, Vector3 origin) {
    std::vector<Face> dull, glowing;
    for (const Face& face : faces) {
        const Paint& paint = PaintOf(stage, face);
        std::vector<Face>& own = paint.IsLit() ? dull : glowing;
        own.push_back(face);
        if (paint.isLeaf) own.push_back(BackOf(face));
    }
    DivideFar(dull, grain);
    LitMesh mesh;
    std::map<std::array<int, 7>, uint32_t> known;  // the numbers of vertices, by place, normal and paint: faces share them
    for (const Face& face : dull) {
        const Paint& paint = PaintOf(stage, face);
        AddFace(mesh, face, [&](const Corner& c) {
            const auto round = [](float value, float steps) { return int(std::lround(value * steps)); };
            const auto [vertex, isNew] = known.try_emplace({round(c.at.x, 500), round(c.at.y, 500), round(c.at.z, 500), round(c.normal.x, 20),
                                                            round(c.normal.y, 20), round(c.normal.z, 20), face.paint});
            if (!isNew) return vertex->second;
            const Lit lit = WithSoaked(light.LightAt(c.at, c.normal), paint.soaks, stage.air);
            return vertex->second = mesh.Add(c.at - origin, paint.color, lit.own, lit.shares, {c.at.x, c.at.z});
        });
    }
    for (const Face& face : glowing) {
        const Paint& paint = PaintOf(stage, face);
        AddFace(mesh, face,
                [&](const Corner& c) { return mesh.Add(c.at - origin, paint.color, Vector3(1, 1, 1) * (paint.glow * c.shine), paint.follows); });
    }
    return mesh;
}

// The deck's reflection of shining things. Panes get soft edges. Small lamps have none: it would float apart from them.
LitMesh MakeReflection(const Stage& stage) {
    constexpr float Rim = 0.1f, Middle = 1.3f;  // how much of a pane's light is reflected at its edges, and in its middle
    constexpr float Small = 0.75f;              // metres
    LitMesh mesh;
    for (const Face& face : stage.scenery.faces) {
        const Paint& paint = PaintOf(stage, face);
        const auto& c = face.corners;
        if (paint.IsLit() || std::min({c[0].at.y, c[1].at.y, c[2].at.y}) < 0.005f || face.LongestEdge() < Small) continue;
        const auto add = [&](Vector3 at, float shine) {
            const float share = std::exp(-at.y * 0.18f) * shine;
            return mesh.Add(at * Vector3(1, -1, 1), paint.color, Vector3(1, 1, 1) * (paint.glow * share), paint.follows * share);
        };
        const auto edge = EdgeInPane(face);
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) corners[i] = add(c[i].at, c[i].shine * (edge ? Rim : 1));
        if (!edge) {
            mesh.AddTriangle(corners[0], corners[2], corners[1]);
            continue;
        }
        const size_t from = *edge, to = (from + 1) % 3, opposite = (from + 2) % 3;
        const uint32_t middle = add((c[from].at + c[to].at) * 0.5f, Middle);
        mesh.AddTriangle(corners[from], corners[opposite], middle);
        mesh.AddTriangle(middle, corners[opposite], corners[to]);
    }
    return mesh;
}

// Halos are quads that the shader turns toward the camera. Their vertices have the halo's size in place of the constant light.
LitMesh MakeHalos(const Stage& stage) {
    LitMesh mesh;
    for (const shapes::Halo& halo : stage.scenery.halos) {
        const Paint& paint = stage.paints[size_t(halo.paint)];
        for (const Vector2 corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)})
            mesh.Add(halo.at, paint.color * std::max(paint.glow, 1.0f), {halo.size, 0, 0}, paint.follows, corner);
        mesh.AddQuadOfLastFour();
        // Only the shader gives the quad its size, so these two vertices enlarge the mesh's bounding box: a mesh is drawn only while that is
        // visible.
        for (const float reach : {-1.4f, 1.4f}) mesh.Add(halo.at + Vector3(1, 1, 1) * (reach * halo.size), {}, {}, {});
    }
    return mesh;
}

// The picture is repeated along the panel. Each face counts its texture coordinates from the copy in which it begins.
LitMesh MakePanel(const Stage& stage, const std::string& picture, Mirrored mirrored) {
    LitMesh mesh;
    const bool isMirrored = mirrored == Mirrored::Yes;
    const Vector3 side(1, isMirrored ? -1.0f : 1.0f, 1);
    for (const Face& face : stage.panels.at(picture)) {
        const Paint& paint = PaintOf(stage, face);
        if (isMirrored && face.corners[0].at.y < 0) continue;
        const float left = std::min({face.corners[0].uv.x, face.corners[1].uv.x, face.corners[2].uv.x});
        const float first = std::floor(left * float(paint.times) + 0.001f);
        const auto add = [&](const Corner& c) {
            return mesh.Add(c.at * side, paint.color, Vector3(1, 1, 1) * paint.glow, paint.follows, {c.uv.x * float(paint.times) - first, c.uv.y});
        };
        AddFace(mesh, face, add, isMirrored);
    }
    return mesh;
}

LitMesh MakeScreen(const Stage& stage) {
    LitMesh mesh;
    const auto add = [&](const Corner& c) { return mesh.Add(c.at, {1, 1, 1}, {}, {}, c.uv); };
    for (const Face& face : stage.screen.faces) AddFace(mesh, face, add);
    return mesh;
}

LitMesh MakeSeats(const Seats& seats) {
    LitMesh mesh;
    for (const float row : {0.0f, 1.0f})
        for (const float side : {-0.5f, 0.5f})
            mesh.Add(seats.at + Vector3(side * seats.width, row * seats.rise, row * seats.depth), {0, 0, 0}, {}, {});
    mesh.AddQuad(0, 2, 3, 1);
    return mesh;
}

LitMesh MakeBeam(const Beam& beam) {
    constexpr int Steps = 8;
    LitMesh mesh;
    for (int i = 0; i <= Steps; ++i) {
        const float share = float(i) / Steps, half = Maths::Lerp(beam.startWidth, beam.endWidth, share) / 2;
        for (const float side : {-1.0f, 1.0f}) mesh.Add({-beam.length * share, half * side, 0}, {1, 1, 1}, {}, {}, {side, share});
        const auto first = uint32_t(i) * 2;
        if (i > 0) mesh.AddQuad(first - 2, first - 1, first + 1, first);
    }
    return mesh;
}

}  // namespace tools::stages
