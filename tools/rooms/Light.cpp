/*
 * Finds how much light of each source reaches a place, directly and by way of other surfaces. The
 * constructor of Light cuts the room into small triangles, which serve as obstacles for rays and,
 * under the same numbers, as reflectors. AddDirect asks the openings, bulbs and the sun, while
 * AddReflected sends rays out and gathers what the faces that they hit pass on. LightOn computes
 * the light on such a face when it is first needed and keeps it, even though these methods are
 * const. The sources stay apart until MixLights weighs them and makes a colour.
 */
#include "tools/rooms/Light.h"

#include <algorithm>
#include <cmath>

namespace tools::rooms {
namespace {

// Rays start this far above a surface, or they would hit the surface itself. What lies beyond
// RayLength doesn't stop a ray.
constexpr float Lift = 0.004f, RayLength = 60;
constexpr float MostInside = 0.25f;  // if at least this share of the rays hits back faces, the place is inside something

}  // namespace

Color MixLights(const Lit& lit, const Lit& strengths) {
    Vector3 sum;
    for (size_t i = 0; i < lit.size(); ++i) sum += lit[i] * strengths[i];
    const auto tone = [](float light) {
        // Up to 0.8 the value stays as it is. Above, it rises ever more slowly toward 1.42,
        // without a bend where the two parts meet: 1.42 becomes about 1.19. Light below 0 has no
        // such power and counts as 0.
        const float seen = std::pow(std::max(light, 0.0f), 1 / 2.2f);
        return seen < 0.8f ? seen : 0.8f + 0.62f * (1 - std::exp(-(seen - 0.8f) / 0.62f));
    };
    return {tone(sum.x), tone(sum.y), tone(sum.z)};
}

Light::Light(const Room& room, const Fineness& fineness) : room(room), fineness(fineness) {
    // Works on a copy, as faces are added, removed and divided below, while the room stays as it
    // is.
    Form form = room.form;
    form.Append(room.unseen, Maths::Translation({}));
    form = room.WithPieces(std::move(form));
    form.Flatten();
    std::vector<Face>& faces = form.faces;
    const auto paintOf = [&](const Face& face) -> const Paint& { return room.paints[size_t(face.paint)]; };
    // Lamps don't shade what they light, nor does a painted sky.
    std::erase_if(faces, [&](const Face& face) { return paintOf(face).Shines() || (room.dome > 0 && paintOf(face).IsView()); });
    (fineness.isRough ? shapes::DivideFar : shapes::Divide)(faces, fineness.faceGrain);
    std::vector<Vector3> colors;              // of the paints
    for (const Paint& paint : room.paints) {  // sRGB; light is linear
        // The factor keeps even white from passing on all its light: 1 gives 0.93, and 0.5 about
        // 0.2.
        const auto linear = [](float part) { return std::pow(part, 2.2f) * 0.93f; };
        colors.push_back({linear(paint.color.r), linear(paint.color.g), linear(paint.color.b)});
    }
    std::vector<shapes::Triangle> triangles;
    triangles.reserve(faces.size());
    reflectors_.reserve(faces.size());
    // Triangles and reflectors must be added in the same order, since AddReflected uses the number
    // of the triangle that a ray hits to find its reflector.
    for (const Face& face : faces) {
        const auto& [a, b, c] = face.corners;
        const shapes::Triangle& t = triangles.emplace_back(a.at, b.at - a.at, c.at - a.at);
        reflectors_.push_back({t.a + (t.ab + t.ac) / 3, shapes::NormalBetween(t.ab, t.ac), colors[size_t(face.paint)], nullptr, nullptr});
    }
    faces_ = shapes::Obstacles(triangles);
}

const Lit& Light::LightOn(Reflector& face, Path path) const {
    if (!face.direct) {
        face.direct = std::make_unique<Lit>();
        AddDirect(face.middle, face.normal, *face.direct, {fineness.faceSteps});
    }
    if (path == Path::Once) return *face.direct;
    if (!face.all) {
        face.all = std::make_unique<Lit>(*face.direct);
        // Path::Once ends the recursion: the faces hit from here give only their direct light.
        // With the other path they would ask for reflected light in turn.
        AddReflected(face.middle, face.normal, *face.all, fineness.faceRays, Path::Once);
    }
    return *face.all;
}

// Adds to what lit already holds, so the caller has to start with zeros or with light that is to
// be kept.
void Light::AddDirect(Vector3 at, Vector3 normal, Lit& lit, const Rays& rays) const {
    at += normal * Lift;
    const auto add = [&](Source source, float light) { lit[source] += Vector3(light, light, light); };
    for (const Opening& opening : room.openings) add(opening.source, FromOpening(opening, at, normal, rays));
    for (const Bulb& bulb : room.bulbs) add(bulb.source, FromBulb(bulb, at, normal, rays));
    add(Sun, FromSun(at, normal, rays));
}

float Light::FromOpening(const Opening& opening, Vector3 at, Vector3 normal, const Rays& rays) const {
    const Vector3 front = Maths::Normalize(Maths::Cross(opening.up, opening.across));
    if (Maths::Dot(opening.middle - at, front) > 0) return 0;
    // across and up reach from the middle to the edges, hence the 4: lengths of 1 and 0.5 make an
    // area of 2.
    const float area = 4 * Maths::Length(opening.across) * Maths::Length(opening.up), count = float(rays.steps * rays.steps);
    float sum = 0;
    for (int y = 0; y < rays.steps; ++y)
        for (int x = 0; x < rays.steps; ++x) {
            if (!rays.Has(x, y)) continue;
            // The middle of each step, from -1 to 1: four steps give -0.75, -0.25, 0.25 and 0.75.
            const auto part = [&](int step) { return (float(step) + 0.5f) / float(rays.steps) * 2 - 1; };
            const Vector3 end = opening.middle + opening.across * part(x) + opening.up * part(y), ray = end - at;
            const float squared = Maths::Dot(ray, ray), distance = std::sqrt(squared);
            float share = Maths::Dot(normal, ray) / distance * -Maths::Dot(front, ray) / distance;
            // From below comes only light that the ground reflects.
            if (opening.source == Sky) share *= 0.28f + 0.72f * Maths::Clamp01(0.35f + ray.y / distance * 2.2f);
            // Obstacles are looked for only if there is light to lose. The area of one step in the
            // divisor keeps the sum finite when a place almost touches the opening.
            if (share > 0 && !faces_.AnyBetween(at, end, Lift * 2)) sum += share / (Maths::Pi * squared + area / count);
        }
    // With only a quarter of the rays, the factor 4 makes up for the others.
    return sum * area / count * opening.strength * (rays.quarter < 0 ? 1.0f : 4.0f);
}

float Light::FromBulb(const Bulb& bulb, Vector3 at, Vector3 normal, const Rays& rays) const {
    const Vector3 ray = bulb.at - at;
    const float squared = Maths::Dot(ray, ray), share = Maths::Dot(normal, ray) / std::sqrt(squared);
    const float light = share * bulb.strength / (squared + bulb.radius * bulb.radius);
    // Also ends the work for places that face away from the bulb, as their share is negative.
    if (light < 0.002f) return 0;
    // Turns the half sphere of directions toward the place, so that the rays end on the side of
    // the bulb that faces it.
    const Quaternion turn = Maths::Arc({0, 1, 0}, ray * -1);
    const int count = rays.steps > 2 || rays.quarter >= 0 ? 4 : 1;
    int free = 0;
    for (int i = 0; i < count; ++i) {
        const Vector3 end = bulb.at + turn * (count > 1 ? shapes::DirectionAbove(i, count) * bulb.radius : Vector3());
        free += rays.Has(i % 2, i / 2) && !faces_.AnyBetween(at, end, Lift * 2);
    }
    return light * (float(free) / float(rays.quarter < 0 ? count : 1));
}

float Light::FromSun(Vector3 at, Vector3 normal, const Rays& rays) const {
    const float share = Maths::Dot(normal, room.toSun);
    if (share <= 0) return 0;
    const Quaternion turn = Maths::Arc({0, 1, 0}, room.toSun);
    // A quarter is picked from two by two rays, so the fifth is left out then.
    const int count = rays.quarter < 0 ? 5 : 4;
    int free = 0;
    for (int i = 0; i < count; ++i) {
        // Spreads the rays by up to about 1.6 degrees around the sun's direction, which softens
        // the edges of shadows.
        const Vector3 offset = shapes::DirectionAbove(i, count) * 0.028f;
        free += rays.Has(i % 2, i / 2) && !faces_.Any(at, Maths::Normalize(turn * Vector3(offset.x, 1, offset.z)), RayLength);
    }
    return share * float(free) / float(rays.quarter < 0 ? count : 1);
}

bool Light::AddReflected(Vector3 at, Vector3 normal, Lit& lit, int rays, Path path) const {
    at += normal * Lift;
    const Quaternion turn = Maths::Arc({0, 1, 0}, normal);
    int backs = 0;
    for (int i = 0; i < rays; ++i) {
        const Vector3 ray = turn * shapes::DirectionAbove(i, rays);
        const int face = faces_.First(at, ray, RayLength).triangle;
        if (face < 0) {
            if (ray.y > 0) lit[Sky] += Vector3(1, 1, 1) * (room.dome / float(rays));
        } else if (IsBack(face, ray)) ++backs;
        else {
            Reflector& reflector = reflectors_[size_t(face)];
            const Lit& light = LightOn(reflector, path);
            // Each ray has the same weight, with no cosine here. Rays that hit backs add nothing
            // but still count in the divisor.
            for (size_t s = 0; s < Sources; ++s) lit[s] += light[s] * reflector.color / float(rays);
        }
    }
    // With 64 rays, 16 backs are enough for false. The light gathered until then stays in lit, so
    // the caller has to heed the result.
    return float(backs) < MostInside * float(rays);
}

// A quick test with a single ray along the normal. If it hits nothing, the place counts as
// outside.
bool Light::IsInside(Vector3 at, Vector3 normal) const {
    const int face = faces_.First(at + normal * Lift, normal, RayLength).triangle;
    return face >= 0 && IsBack(face, normal);
}

}  // namespace tools::rooms
