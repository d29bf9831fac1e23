#include "tools/rooms/Light.h"

#include <algorithm>
#include <cmath>

namespace tools::rooms {
namespace {

constexpr float Lift = 0.004f, RayLength = 60;
constexpr float Grain = 0.55f;      // metres: the longest edge of the faces that reflect light, except narrow ones
constexpr float MostInside = 0.25f; // if at least this share of the rays hits back faces, the place is inside something

}  // namespace

Color MixLights(const Lit& lit, const Lit& strengths) {
    Vector3 sum;
    for (size_t i = 0; i < lit.size(); ++i) sum += lit[i] * strengths[i];
    const auto tone = [](float light) {
        const float seen = std::pow(std::max(light, 0.0f), 1 / 2.2f);
        return seen < 0.8f ? seen : 0.8f + 0.62f * (1 - std::exp(-(seen - 0.8f) / 0.62f));
    };
    return {tone(sum.x), tone(sum.y), tone(sum.z)};
}

Light::Light(const Room& room, const Fineness& fineness) : room(room), fineness(fineness) {
    Form form = room.form;
    form.Append(room.unseen, Maths::Translation({}));
    form = room.WithPieces(std::move(form));
    form.Flatten();
    std::vector<Face>& faces = form.faces;
    const auto paintOf = [&](const Face& face) -> const Paint& { return room.paints[size_t(face.paint)]; };
    // Lamps don't shade what they light, nor does a painted sky.
    std::erase_if(faces, [&](const Face& face) { return paintOf(face).Shines() || (room.dome > 0 && paintOf(face).IsView()); });
    Divide(faces, Grain);
    std::vector<shapes::Triangle> triangles;
    std::vector<Vector3> colors;
    triangles.reserve(faces.size()), colors.reserve(faces.size()), normals_.reserve(faces.size());
    for (const Face& face : faces) {
        const auto& c = face.corners;
        triangles.push_back({c[0].at, c[1].at - c[0].at, c[2].at - c[0].at});
        normals_.push_back(Maths::Normalize(Maths::Cross(triangles.back().ab, triangles.back().ac) * 1000));
        const Color& color = paintOf(face).color;  // sRGB; light is linear
        colors.push_back({std::pow(color.r, 2.2f) * 0.93f, std::pow(color.g, 2.2f) * 0.93f, std::pow(color.b, 2.2f) * 0.93f});
    }
    faces_ = shapes::Obstacles(triangles);

    // Direct light first, then two reflections.
    const auto middle = [&](size_t i) { return triangles[i].a + (triangles[i].ab + triangles[i].ac) / 3; };
    std::vector<Lit> all(faces.size());
    for (size_t i = 0; i < all.size(); ++i) AddDirect(middle(i), normals_[i], all[i], fineness.faceSteps);
    const auto reflect = [&](std::vector<Lit> lit) {
        for (size_t i = 0; i < lit.size(); ++i)
            for (Vector3& one : lit[i]) one = one * colors[i];
        reflected_ = std::move(lit);
    };
    reflect(all);
    for (size_t i = 0; i < all.size(); ++i) AddReflected(middle(i), normals_[i], all[i], fineness.faceRays, true);
    reflect(std::move(all));
}

void Light::AddDirect(Vector3 at, Vector3 normal, Lit& lit, int steps, int quarter) const {
    at += normal * Lift;
    const auto add = [&](Source source, float light) { lit[source] += Vector3(light, light, light); };
    const auto isCast = [quarter](int x, int y) { return quarter < 0 || x % 2 + y % 2 * 2 == quarter; };
    for (const Opening& one : room.openings) {
        const Vector3 front = Maths::Normalize(Maths::Cross(one.up, one.across));
        const float area = 4 * Maths::Length(one.across) * Maths::Length(one.up);
        if (Maths::Dot(one.middle - at, front) > 0) continue;
        float sum = 0;
        for (int y = 0; y < steps; ++y)
            for (int x = 0; x < steps; ++x) {
                if (!isCast(x, y)) continue;
                const auto part = [&](int i) { return (float(i) + 0.5f) / float(steps) * 2 - 1; };
                const Vector3 to = one.middle + one.across * part(x) + one.up * part(y), way = to - at;
                const float squared = Maths::Dot(way, way), distance = std::sqrt(squared);
                float share = Maths::Dot(normal, way) / distance * -Maths::Dot(front, way) / distance;
                if (one.source == Sky) share *= 0.28f + 0.72f * Maths::Clamp01(0.35f + way.y / distance * 2.2f);  // from below comes only light that the ground reflects
                if (share > 0 && !faces_.AnyBetween(at, to, Lift * 2)) sum += share / (Maths::Pi * squared + area / float(steps * steps));
            }
        add(one.source, sum * area / float(steps * steps) * one.strength * (quarter < 0 ? 1.0f : 4.0f));
    }
    for (const Bulb& bulb : room.bulbs) {
        const Vector3 way = bulb.at - at;
        const float squared = Maths::Dot(way, way), distance = std::sqrt(squared), share = Maths::Dot(normal, way) / distance;
        const float brought = share * bulb.strength / (squared + bulb.radius * bulb.radius);
        if (brought < 0.002f) continue;
        int free = 0;
        const Quaternion turn = Maths::Arc({0, 1, 0}, way * -1);
        const int rays = steps > 2 ? 4 : 1;
        for (int i = 0; i < rays; ++i)
            if (isCast(i % 2, i / 2)) free += !faces_.AnyBetween(at, bulb.at + turn * (rays > 1 ? shapes::DirectionAbove(i, rays) * bulb.radius : Vector3()), Lift * 2);
        add(bulb.source, brought * (float(free) / float(quarter < 0 ? rays : 1)));
    }
    if (const float share = Maths::Dot(normal, room.toSun); share > 0) {
        int free = 0;
        const int rays = quarter < 0 ? 5 : 4;
        const Quaternion turn = Maths::Arc({0, 1, 0}, room.toSun);
        for (int i = 0; i < rays; ++i) {
            if (!isCast(i % 2, i / 2)) continue;
            const Vector3 off = shapes::DirectionAbove(i, rays) * 0.028f;
            free += !faces_.Any(at, Maths::Normalize(turn * Vector3(off.x, 1, off.z)), RayLength);
        }
        add(Sun, share * float(free) / float(quarter < 0 ? rays : 1));
    }
}

bool Light::AddReflected(Vector3 at, Vector3 normal, Lit& lit, int rays, bool isToEnd) const {
    at += normal * Lift;
    const Quaternion turn = Maths::Arc({0, 1, 0}, normal);
    int backs = 0;
    for (int i = 0; i < rays; ++i) {
        const Vector3 along = turn * shapes::DirectionAbove(i, rays);
        const int face = faces_.First(at, along, RayLength).triangle;
        if (face < 0) {
            if (along.y > 0) lit[Sky] += Vector3(1, 1, 1) * (room.dome / float(rays));
            continue;
        }
        if (IsBack(face, along)) {
            if (float(++backs) >= MostInside * float(rays) && !isToEnd) return false;
            continue;
        }
        for (size_t s = 0; s < Sources; ++s) lit[s] += reflected_[size_t(face)][s] / float(rays);
    }
    return float(backs) < MostInside * float(rays);
}

bool Light::IsInside(Vector3 at, Vector3 normal) const {
    const int face = faces_.First(at + normal * Lift, normal, RayLength).triangle;
    return face >= 0 && IsBack(face, normal);
}

}  // namespace tools::rooms
