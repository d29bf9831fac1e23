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
    isMirrored ? mesh.AddTriangle(a, c, b) : mesh.AddTriangle(a, b, c);
}

// An upright, flat face that isn't too narrow is half of a pane. Returns the pane's middle. `edge` gets the index of the face's longest edge.
std::optional<Vector3> MiddleOfPane(const Face& face, size_t& edge) {
    const auto& c = face.corners;
    std::array<float, 3> lengths;
    for (size_t i = 0; i < 3; ++i) lengths[i] = Maths::Distance(c[i].at, c[(i + 1) % 3].at);
    edge = size_t(std::ranges::max_element(lengths) - lengths.begin());
    const float a = lengths[(edge + 1) % 3], b = lengths[(edge + 2) % 3];
    const bool isFlat = c[0].normal == c[1].normal && c[1].normal == c[2].normal, isUpright = std::abs(c[0].normal.y) < 0.5f;
    if (!isFlat || !isUpright || std::min(a, b) < 0.03f * std::max(a, b)) return {};
    return (c[edge].at + c[(edge + 1) % 3].at) * 0.5f;
}

}  // namespace

LitMesh MakeLitMesh(const Stage& stage, const std::vector<Face>& faces, const StageLight& stageLight, float grain, Vector3 origin) {
    std::vector<Face> dull, glowing;
    for (const Face& face : faces) {
        const Paint& paint = PaintOf(stage, face);
        std::vector<Face>& own = paint.IsLit() ? dull : glowing;
        own.push_back(face);
        if (paint.isLeaf) own.push_back(BackOf(face));
    }
    DivideOnStage(dull, grain);
    LitMesh mesh;
    std::map<std::array<int, 7>, uint32_t> known;
    for (const Face& face : dull) {
        const Paint& paint = PaintOf(stage, face);
        AddFace(mesh, face, [&](const Corner& c) {
            const auto round = [](float v, float steps) { return int(std::lround(v * steps)); };
            const auto [place, isNew] = known.try_emplace(
                {round(c.at.x, 500), round(c.at.y, 500), round(c.at.z, 500), round(c.normal.x, 20), round(c.normal.y, 20), round(c.normal.z, 20), face.paint}, 0);
            if (!isNew) return place->second;
            Lit light = stageLight.LightAt(c.at, c.normal);
            light.own += Vector3(stage.air.r, stage.air.g, stage.air.b) * paint.soaks;
            for (size_t source = 0; source < Sources; ++source) light.shares[source] += paint.soaks * Soaked[source];
            return place->second = mesh.Add(c.at - origin, paint.color, light.own, light.shares, {c.at.x, c.at.z});
        });
    }
    for (const Face& face : glowing) {
        const Paint& paint = PaintOf(stage, face);
        AddFace(mesh, face, [&](const Corner& c) { return mesh.Add(c.at - origin, paint.color, Vector3(1, 1, 1) * (paint.glow * c.shine), paint.follows); });
    }
    return mesh;
}

// The deck's reflection of shining things. Panes get soft edges. Small lamps have none: it would float apart from them.
LitMesh MakeReflection(const Stage& stage) {
    constexpr float Rim = 0.1f, Middle = 1.3f, Small = 0.75f;
    LitMesh mesh;
    for (const Face& face : stage.scenery.faces) {
        const Paint& paint = PaintOf(stage, face);
        if (paint.IsLit()) continue;
        const auto& c = face.corners;
        if (std::min({c[0].at.y, c[1].at.y, c[2].at.y}) < 0.005f) continue;
        if (std::max({Maths::Distance(c[0].at, c[1].at), Maths::Distance(c[1].at, c[2].at), Maths::Distance(c[2].at, c[0].at)}) < Small) continue;
        const auto add = [&](Vector3 at, float shine) {
            const float fades = std::exp(-at.y * 0.18f) * shine;
            Shares follows = paint.follows;
            for (float& one : follows) one *= fades;
            return mesh.Add(at * Vector3(1, -1, 1), paint.color, Vector3(1, 1, 1) * (paint.glow * fades), follows);
        };
        size_t edge = 0;
        const auto middle = MiddleOfPane(face, edge);
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) corners[i] = add(c[i].at, c[i].shine * (middle ? Rim : 1));
        if (!middle) {
            mesh.AddTriangle(corners[0], corners[2], corners[1]);
            continue;
        }
        const uint32_t from = corners[edge], to = corners[(edge + 1) % 3], aside = corners[(edge + 2) % 3], bright = add(*middle, Middle);
        mesh.AddTriangle(from, aside, bright);
        mesh.AddTriangle(bright, aside, to);
    }
    return mesh;
}

// Halos are quads that the shader turns toward the camera. Their vertices have the halo's size in place of the constant light.
LitMesh MakeHalos(const Stage& stage) {
    LitMesh mesh;
    for (const shapes::Halo& halo : stage.scenery.halos) {
        const Paint& paint = stage.paints[size_t(halo.paint)];
        uint32_t last = 0;
        for (const Vector2 c : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)})
            last = mesh.Add(halo.at, paint.color * std::max(paint.glow, 1.0f), {halo.size, 0, 0}, paint.follows, c);
        mesh.AddQuad(last - 3, last - 2, last - 1, last);
        // Only the shader gives the quad its size, so these two vertices enlarge the mesh's bounding box: a mesh is drawn only while that is visible.
        for (const float reach : {-1.4f, 1.4f}) mesh.Add(halo.at + Vector3(1, 1, 1) * (reach * halo.size), {}, {}, {});
    }
    return mesh;
}

// The picture is repeated along the panel. Each face counts its texture coordinates from the copy in which it begins.
LitMesh MakePanel(const Stage& stage, const std::string& picture, bool isMirrored) {
    LitMesh mesh;
    const Vector3 side(1, isMirrored ? -1.0f : 1.0f, 1);
    for (const Face& face : stage.panels.at(picture)) {
        const Paint& paint = PaintOf(stage, face);
        if (isMirrored && face.corners[0].at.y < 0) continue;
        const auto across = [&](const Corner& corner) { return corner.place.x * float(paint.times); };
        const float first = std::floor(std::min({across(face.corners[0]), across(face.corners[1]), across(face.corners[2])}) + 0.001f);
        AddFace(mesh, face, [&](const Corner& c) { return mesh.Add(c.at * side, paint.color, Vector3(1, 1, 1) * paint.glow, paint.follows, {across(c) - first, c.place.y}); }, isMirrored);
    }
    return mesh;
}

LitMesh MakeScreen(const Stage& stage) {
    LitMesh mesh;
    for (const Face& face : stage.screen.faces) AddFace(mesh, face, [&](const Corner& c) { return mesh.Add(c.at, {1, 1, 1}, {}, {}, c.place); });
    return mesh;
}

LitMesh MakeSeats(const Seats& seats) {
    LitMesh mesh;
    for (const float row : {0.0f, 1.0f})
        for (const float side : {-0.5f, 0.5f}) mesh.Add(seats.at + Vector3(side * seats.width, row * seats.rise, row * seats.depth), {0, 0, 0}, {}, {});
    mesh.AddQuad(0, 2, 3, 1);
    return mesh;
}

LitMesh MakeBeam(const Beam& beam) {
    constexpr int Steps = 8;
    LitMesh mesh;
    for (int i = 0; i <= Steps; ++i) {
        const float share = float(i) / Steps, half = Maths::Lerp(beam.from, beam.to, share) / 2;
        for (const float side : {-1.0f, 1.0f}) mesh.Add({-beam.length * share, half * side, 0}, {1, 1, 1}, {}, {}, {side, share});
        if (const auto at = uint32_t(i) * 2; i > 0) mesh.AddQuad(at - 2, at - 1, at + 1, at);
    }
    return mesh;
}

}  // namespace tools::stages
