/*
 * Traces rays through furnished meshes to make a picture. Add gathers the triangles, Look finds
 * once what each ray of a view hits, and Take colours those hits. Look and Take both go through
 * EachRay, so the hits need no labels: their order says which ray they belong to.
 */
#include "tools/rooms/Still.h"

#include <cmath>

namespace tools::rooms {
namespace {

constexpr float Far = 200, Step = 0.001f;
constexpr float LightScale = 1.5f;  // as in the shader Room/Surface, whose formula Seen has, too

}  // namespace

// Positions, normals and colours are copied, but the pictures are kept as pointers and must
// outlive the last Take.
void Still::Add(const Mesh& mesh, const Matrix& place, const std::vector<Cover>& covers, const Picture& light) {
    for (int part = 0; part < int(covers.size()); ++part) {
        if (!covers[size_t(part)].isSeen) continue;
        const auto& indices = mesh.Triangles(part);
        for (size_t i = 0; i < indices.size(); i += 3) {
            Facet& facet = facets_.emplace_back(Facet{{}, covers[size_t(part)], &light});
            for (size_t k = 0; k < 3; ++k) {
                const uint32_t at = indices[i + k];
                facet.corners[k] = {Maths::Point(place, mesh.Positions()[at]), Maths::Direction(place, mesh.Normals()[at]),
                                    mesh.Coordinates(0)[at], mesh.Coordinates(1)[at], mesh.Colors()[at]};
            }
            const auto& c = facet.corners;
            // Added once for each facet, so that one number fits both lists.
            triangles_.push_back({c[0].at, c[1].at - c[0].at, c[2].at - c[0].at});
        }
    }
}

Still::Hit Still::First(const shapes::Obstacles& facets, Vector3 from, Vector3 along) const {
    for (;;) {
        const auto hit = facets.First(from, along, Far);
        if (hit.triangle < 0) return {};
        const shapes::Triangle& t = triangles_[size_t(hit.triangle)];
        const Vector3 normal = Maths::Cross(t.ab, t.ac), at = from + along * hit.way - t.a;
        // A one-sided triangle met from behind lets the ray through. The ray starts again a step
        // beyond it, as it would otherwise hit the same triangle for ever.
        if (!facets_[size_t(hit.triangle)].cover.isTwoSided && Maths::Dot(normal, along) > 0) {
            from += along * (hit.way + Step);
            continue;
        }
        const float area = Maths::Dot(normal, normal);
        // The shares are ratios of areas. With ab = (1, 0, 0), ac = (0, 1, 0) and at = (0.25, 0.5,
        // 0) they are 0.25 and 0.5, which leaves 0.25 for the first corner.
        return {hit.triangle, Maths::Dot(Maths::Cross(at, t.ac), normal) / area, Maths::Dot(Maths::Cross(t.ab, at), normal) / area};
    }
}

Color Still::Seen(const Hit& hit, Vector3 along) const {
    if (hit.facet < 0) return {0, 0, 0};
    const Facet& facet = facets_[size_t(hit.facet)];
    const auto mean = [&](auto part) {
        const auto& c = facet.corners;
        return c[0].*part * (1 - hit.second - hit.third) + c[1].*part * hit.second + c[2].*part * hit.third;
    };
    const Color color = mean(&Corner::color), light = facet.light->Sample(mean(&Corner::map), false);
    const Color paint = facet.cover.picture ? facet.cover.picture->Sample(mean(&Corner::place), true) : Color(1, 1, 1);
    // Gloss is strongest where the surface is seen edge-on and vanishes head-on: with alpha 0.4
    // and a dot product of 0.5 it is 0.4 * 0.125 = 0.05.
    const float edge = 1 - std::abs(Maths::Dot(Maths::Normalize(mean(&Corner::normal)), along)), gloss = color.a * edge * edge * edge;
    const auto tone = [&](float Color::*part) { return Maths::Clamp01((paint.*part * color.*part + gloss) * light.*part * LightScale); };
    return {tone(&Color::r), tone(&Color::g), tone(&Color::b)};
}

namespace {

// Calls visit(x, y, ray, along) for each ray of each pixel.
void EachRay(const Still::View& view, const auto& visit) {
    const Quaternion turn = Maths::LookRotation(view.camera.look - view.camera.at);
    const float high = std::tan(view.camera.field * Maths::Pi / 360);
    const int fineness = view.fineness;
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x)
            for (int ray = 0; ray < fineness * fineness; ++ray) {
                // Goes from -1 to 1 through the middles of the steps: 2 pixels with fineness 2
                // give -0.75, -0.25, 0.25 and 0.75.
                const auto part = [&](int pixel, int step, int size) { return (float(pixel) + (float(step) + 0.5f) / float(fineness)) * 2 / float(size) - 1; };
                // Rows count downwards, hence the minus.
                const float across = part(x, ray % fineness, view.width) * float(view.width) / float(view.height), up = -part(y, ray / fineness, view.height);
                visit(x, y, ray, Maths::Normalize(turn * Vector3(across * high, up * high, 1)));
            }
}

}  // namespace

void Still::Look(View& view) const {
    const shapes::Obstacles facets(triangles_);
    view.hits.reserve(size_t(view.width) * size_t(view.height) * size_t(view.fineness) * size_t(view.fineness));
    // Adds to the end of hits, so that list has to be empty before.
    EachRay(view, [&](int, int, int, Vector3 along) { view.hits.push_back(First(facets, view.camera.at, along)); });
}

Picture Still::Take(const View& view) const {
    Picture picture(view.width, view.height);
    const int rays = view.fineness * view.fineness;
    const Hit* hit = view.hits.data();
    Vector3 sum;
    EachRay(view, [&](int x, int y, int ray, Vector3 along) {
        // Camera, size and fineness must be as they were in Look, or hits and rays no longer
        // match.
        const Color seen = Seen(*hit++, along);
        if (ray == 0) sum = {};
        sum += Vector3(seen.r, seen.g, seen.b) / float(rays);
        if (ray == rays - 1) picture.At(x, y) = Maths::ToColor32({sum.x, sum.y, sum.z});
    });
    return picture;
}

}  // namespace tools::rooms
