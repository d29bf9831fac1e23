#include "tools/rooms/Camera.h"

#include <algorithm>
#include <cmath>

namespace tools::rooms {
namespace {

constexpr float Step = 0.001f;  // how far behind a surface's back a ray goes on, in metres

Quaternion TurnOf(const Camera& camera) {
    const Vector3 ahead = Maths::Normalize(camera.look - camera.at);
    return Maths::AngleAxis(camera.tilt, ahead) * Maths::LookRotation(ahead);
}

// Half of what a camera sees, one metre away.
float HeightSeenBy(const Camera& camera) { return std::tan(camera.field * Maths::Pi / 360); }

// Calls visit(x, y, ray, direction) for each ray of each pixel.
void EachRay(const View& view, const auto& visit) {
    const Quaternion turn = TurnOf(view.camera);
    const float height = HeightSeenBy(view.camera);
    const int fineness = view.fineness;
    // Where a ray hits a row or column of the picture, from -1 to 1.
    const auto part = [&](int pixel, int step, int size, float aside) {
        return (float(pixel) + (float(step) + 0.5f) / float(fineness) + aside) * 2 / float(size) - 1;
    };
    // If pixels have one ray each, those of four neighbours lie unevenly. When they are blurred later, slanting edges have no steps.
    constexpr Vector2 uneven[] = {{-0.125f, -0.375f}, {0.375f, -0.125f}, {-0.375f, 0.125f}, {0.125f, 0.375f}};
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x)
            for (int ray = 0; ray < fineness * fineness; ++ray) {
                const Vector2 aside = fineness == 1 ? uneven[x % 2 + y % 2 * 2] : Vector2();
                const float right = part(x, ray % fineness, view.width, aside.x) * float(view.width) / float(view.height);
                const float up = -part(y, ray / fineness, view.height, aside.y);
                visit(x, y, ray, Maths::Normalize(turn * Vector3(right * height, up * height, 1)));
            }
}

// What a ray sees, by the formula of the shader Room/Surface.
Color ColorAt(const View::Hit& hit, Vector3 direction, const DrawnMesh& drawn) {
    const uint32_t* const corner = &drawn.mesh->Triangles(hit.part)[size_t(hit.corner)];
    const auto mean = [&](const auto& values) {
        return values[corner[0]] * (1 - hit.second - hit.third) + values[corner[1]] * hit.second + values[corner[2]] * hit.third;
    };
    const Color color = mean(drawn.mesh->Colors()), light = drawn.light.Sample(mean(drawn.mesh->Coordinates(1)), false);
    const Picture* const pattern = drawn.patterns[size_t(hit.part)];
    const Color paint = pattern ? pattern->Sample(mean(drawn.mesh->Coordinates(0)), true) : Color(1, 1, 1);
    const Vector3 normal = Maths::Normalize(Maths::Direction(drawn.baked.place, mean(drawn.mesh->Normals())));
    const float edge = 1 - std::abs(Maths::Dot(normal, direction)), gloss = color.a * edge * edge * edge;  // alpha tells how strong it is
    const auto tone = [&](float Color::*part) { return Maths::Clamp01((paint.*part * color.*part + gloss) * light.*part * LightMap::Brightest); };
    return {tone(&Color::r), tone(&Color::g), tone(&Color::b)};
}

}  // namespace

std::vector<Vector3> View::Positions() const {
    constexpr float far = 100;  // metres
    std::vector<Vector3> positions;
    positions.reserve(hits.size());
    const Vector3 ahead = Maths::Normalize(camera.look - camera.at);
    EachRay(*this, [&](int, int, int, Vector3 direction) {
        const Hit& hit = hits[positions.size()];
        positions.push_back(camera.at + direction * ((hit.mesh < 0 ? far : hit.distance) / Maths::Dot(direction, ahead)));
    });
    return positions;
}

std::vector<Face> Framed(const std::vector<Face>& faces, const Camera& camera, float width, const Depth& depth) {
    const Quaternion turn = TurnOf(camera);
    const float up = HeightSeenBy(camera), side = up * width;
    struct Border {  // a face isn't seen if all its corners lie before one
        Vector3 direction;
        float from;
    };
    std::vector<Border> borders{{turn * Vector3(0, 0, 1), depth.from}, {turn * Vector3(0, 0, -1), -depth.to}};
    for (const Vector3 inward : {Vector3(1, 0, side), Vector3(-1, 0, side), Vector3(0, 1, up), Vector3(0, -1, up)}) borders.push_back({turn * inward, 0});
    std::vector<Face> framed;
    for (const Face& face : faces)
        if (std::ranges::none_of(borders, [&](const Border& border) {
                return std::ranges::all_of(face.corners, [&](const Corner& corner) { return Maths::Dot(corner.at - camera.at, border.direction) < border.from; });
            }))
            framed.push_back(face);
    return framed;
}

Sight::Sight(const std::vector<BakedMesh>& room) : room_(room) {
    for (size_t mesh = 0; mesh < room.size(); ++mesh)
        for (size_t part = 0; part < room[mesh].parts.size(); ++part) {
            const std::vector<uint32_t>& corners = room[mesh].parts[part].corners;
            for (size_t i = 0; i < corners.size() && !room[mesh].parts[part].IsGlow(); i += 3) {
                const auto at = [&](size_t k) { return Maths::Point(room[mesh].place, room[mesh].vertices[corners[i + k]].at); };
                triangles_.push_back({at(0), at(1) - at(0), at(2) - at(0)});
                hits_.push_back({int(mesh), int(part), int(i)});
            }
        }
    obstacles_ = shapes::Obstacles(triangles_);
}

View::Hit Sight::First(Vector3 from, Vector3 direction, float share, const Depth& depth) const {
    const float longest = depth.to / share;
    float distance = depth.from / share;  // along the ray
    while (true) {
        const auto found = obstacles_.First(from + direction * distance, direction, longest - distance);
        if (found.triangle < 0) return {};
        distance += found.distance;
        View::Hit hit = hits_[size_t(found.triangle)];
        const shapes::Triangle& t = triangles_[size_t(found.triangle)];
        const Vector3 normal = Maths::Cross(t.ab, t.ac), at = from + direction * distance - t.a;
        if (!room_[size_t(hit.mesh)].parts[size_t(hit.part)].isTwoSided && Maths::Dot(normal, direction) > 0) {  // its back isn't seen
            distance += Step;
            continue;
        }
        const float area = Maths::Dot(normal, normal);
        hit.second = Maths::Dot(Maths::Cross(at, t.ac), normal) / area;
        hit.third = Maths::Dot(Maths::Cross(t.ab, at), normal) / area;
        hit.distance = distance * share;
        return hit;
    }
}

View Sight::Look(const Camera& camera, int width, int height, int fineness, const Depth& depth, const std::vector<bool>& hidden) const {
    View view{camera, width, height, fineness};
    view.hits.reserve(size_t(width) * size_t(height) * size_t(fineness) * size_t(fineness));
    const Vector3 ahead = Maths::Normalize(camera.look - camera.at);
    EachRay(view, [&](int x, int y, int, Vector3 direction) {
        const bool isHidden = !hidden.empty() && hidden[size_t(y) * size_t(width) + size_t(x)];
        view.hits.push_back(isHidden ? View::Hit() : First(camera.at, direction, Maths::Dot(direction, ahead), depth));
    });
    return view;
}

Picture Take(const View& view, const std::vector<DrawnMesh>& room) {
    Picture picture(view.width, view.height);
    const int rays = view.fineness * view.fineness;
    const View::Hit* hit = view.hits.data();
    Vector3 sum;
    EachRay(view, [&](int x, int y, int ray, Vector3 direction) {
        if (ray == 0) sum = {};
        if (hit->mesh >= 0) {
            const Color seen = ColorAt(*hit, direction, room[size_t(hit->mesh)]);
            sum += Vector3(seen.r, seen.g, seen.b) / float(rays);
        }
        ++hit;
        if (ray == rays - 1) picture.At(x, y) = Maths::ToColor32({sum.x, sum.y, sum.z});
    });
    return picture;
}

}  // namespace tools::rooms
