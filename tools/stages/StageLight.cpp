/*
 * Works out how much light reaches a point of a stage. The constructor sorts faces into those that
 * block light and those that give it, and turns beams into lamps; LightAt then only reads these
 * lists. It keeps constant light apart from the share of each source. Moving parts are not
 * gathered, so they neither block light nor give any.
 */
#include "tools/stages/StageLight.h"

#include <algorithm>
#include <cmath>

namespace tools::stages {

namespace {

constexpr int Rays = 64;
constexpr float FarEnough = 7;        // metres; things farther away don't block ambient light
constexpr float Lift = 0.01f;         // metres above the surface: from there, rays don't hit the surface itself
constexpr float TooLittle = 0.0015f;  // weaker light of one source is left out

}  // namespace

StageLight::StageLight(const Stage& stage) : air_(stage.air), ground_(stage.ground) {
    for (const Beam& beam : stage.beams) {
        // Wider than the visible beam: length 9 and end width 2.2 give 13.7 degrees, and 13.7 *
        // 1.4 + 4 = 23.2.
        const float cone = std::atan2(beam.endWidth, beam.length) * Maths::ToDegrees * 1.4f + 4;
        lamps_.push_back({LampGroups.at(beam.group).source, beam.at, Maths::Normalize(beam.aim - beam.at), cone, beam.isMoving ? 0.12f : 0.5f});
    }
    std::vector<shapes::Face> faces = stage.scenery.faces, screen = stage.screen.faces;
    const auto add = [&](const std::vector<shapes::Face>& more) { faces.insert(faces.end(), more.begin(), more.end()); };
    add(stage.deck.faces);
    for (const auto& [picture, panel] : stage.panels) add(panel);
    // Each shining triangle counts as one point at its centre, so the screen is cut up first.
    DivideFar(screen, 1.5f);
    add(screen);
    std::vector<shapes::Triangle> dull;
    for (const shapes::Face& face : faces) {
        const auto& c = face.corners;
        const Vector3 ab = c[1].at - c[0].at, ac = c[2].at - c[0].at;
        const Paint& paint = stage.paints[size_t(face.paint)];
        if (paint.IsLit()) {
            dull.push_back({c[0].at, ab, ac});
            continue;
        }
        // Surfaces that shine cast no shadow, so that a thin light tube also lights the thing to which it is fixed.
        const Vector3 front = Maths::Cross(ab, ac);
        const Color glow = paint.color * paint.glow;
        glows_.push_back(
            {(c[0].at + c[1].at + c[2].at) / 3, Maths::Normalize(front), Maths::Length(front) / 2, {glow.r, glow.g, glow.b}, paint.follows});
    }
    dull_ = shapes::Obstacles(dull);
}

Lit StageLight::LightAt(Vector3 at, Vector3 normal) const {
    Lit lit{};
    at += normal * Lift;
    const Quaternion turn = Maths::Arc({0, 1, 0}, normal);
    for (int i = 0; i < Rays; ++i) {
        const Vector3 ray = turn * shapes::DirectionAbove(i, Rays);
        // A hit at 3.5 metres makes `open` 0.5, and its square leaves a quarter of this ray's
        // light.
        const float open = dull_.First(at, ray, FarEnough).distance / FarEnough;
        const Color air = Maths::Lerp(ground_, air_, ray.y * 0.5f + 0.5f) * (open * open / Rays);
        lit.own += {air.r, air.g, air.b};
    }
    for (const Glow& glow : glows_) {
        const Vector3 ray = glow.at - at;
        const float squared = std::max(Maths::Dot(ray, ray), 0.0004f);
        // The second test drops faint surfaces early. It leaves out the factors of `share` that
        // are at most 1, so it never drops one that would pass below.
        if (Maths::Dot(normal, ray) <= 0 || glow.area < TooLittle / 4 * (Maths::Pi * squared + glow.area)) continue;
        const float distance = std::sqrt(squared);
        const float here = Maths::Dot(normal, ray) / distance, there = std::abs(Maths::Dot(glow.normal, ray)) / distance;
        // Stays below 1 however near the surface is: one square metre, head on at one metre, gives
        // 1 / (pi + 1) = 0.24.
        const float share = here * (0.3f + 0.7f * there) * glow.area / (Maths::Pi * squared + glow.area);
        if (share < TooLittle / 4 || dull_.AnyBetween(at, glow.at, Lift)) continue;
        lit.own += glow.color * share;
        for (size_t i = 0; i < lit.shares.size(); ++i) lit.shares[i] += glow.shares[i] * share;
    }
    for (const Lamp& lamp : lamps_) {
        const Vector3 ray = lamp.at - at;
        const float distance = Maths::Length(ray), here = Maths::Dot(normal, ray) / distance;
        const float angle = Maths::Angle(lamp.direction, ray * -1.0f) / lamp.cone;
        // Full up to 0.6 of the cone, then fading. A fixed lamp aimed straight at a surface 5
        // metres away gives 0.5 / (1 + 25 * 0.06) = 0.2.
        const float share = lamp.strength * std::max(here, 0.0f) * Maths::Clamp01(1.6f - angle) / (1 + distance * distance * 0.06f);
        if (share < TooLittle || angle > 1.6f || dull_.AnyBetween(at, lamp.at, Lift)) continue;
        lit.shares[size_t(lamp.source)] += share;
    }
    return lit;
}

}  // namespace tools::stages
