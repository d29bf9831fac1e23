/*
 * Keeps a list of the enabled capsule colliders and finds the one that a ray meets first. The list
 * holds plain pointers and owns nothing, so a collider must be disabled before it is destroyed.
 * Pick turns each collider into two end points and a radius in the world, and HitCapsule finds the
 * distance, with HitBall for the round ends. Both rely on the unit direction that Pick makes.
 */
#include "engine/draw/Pick.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"

DESCRIBE(CapsuleCollider, FIELDS(centre, radius, height))

namespace {

std::vector<CapsuleCollider*>& Colliders() {
    static std::vector<CapsuleCollider*> colliders;
    return colliders;
}

// The distance along the ray to a ball. Below 0 if the ray misses the ball or starts inside it.
float HitBall(const Ray& ray, Vector3 middle, float radius) {
    const Vector3 from = ray.origin - middle;
    // With the middle 5 ahead and radius 1, b is -5, c is 24 and root is 1, so the hit is at 5 - 1
    // = 4.
    const float b = Maths::Dot(from, ray.direction), c = Maths::Dot(from, from) - radius * radius, root = b * b - c;
    return root < 0 || b > 0 ? -1 : -b - std::sqrt(root);
}

float HitCapsule(const Ray& ray, Vector3 low, Vector3 high, float radius) {
    const Vector3 axis = high - low, from = ray.origin - low;
    const float length = Maths::Dot(axis, axis), along = Maths::Dot(axis, ray.direction), start = Maths::Dot(axis, from);
    float nearest = -1;
    const auto take = [&](float distance) {
        if (distance >= 0 && (nearest < 0 || distance < nearest)) nearest = distance;
    };
    const float a = length - along * along;
    // Near 0 when the ray runs along the axis or both ends coincide. The division below would
    // break down then, and the balls alone decide.
    if (a > 1e-6f) {
        const float b = length * Maths::Dot(from, ray.direction) - start * along;
        const float c = length * Maths::Dot(from, from) - start * start - radius * radius * length;
        const float root = b * b - a * c;
        if (root >= 0) {
            // The height is measured in units of the axis times its length, so the far end is at
            // `length`, not at 1.
            const float distance = (-b - std::sqrt(root)) / a, height = start + distance * along;
            if (height >= 0 && height <= length) take(distance);
        }
    }
    take(HitBall(ray, low, radius));
    take(HitBall(ray, high, radius));
    return nearest;
}

}  // namespace

void CapsuleCollider::OnEnabled() { Colliders().push_back(this); }
void CapsuleCollider::OnDisabled() { std::erase(Colliders(), this); }

PickHit Pick(const Ray& given) {
    const Ray ray{given.origin, Maths::Normalize(given.direction)};
    PickHit hit;
    for (CapsuleCollider* collider : Colliders()) {
        if (collider->IsDoomed()) continue;
        const Placement& place = collider->Place();
        const Vector3 scale = place.Scale();
        const float radius = collider->radius * std::max(std::abs(scale.x), std::abs(scale.z));
        // The height includes the round ends: height 2 and radius 0.5 put the ball centres 0.5
        // from the middle. A height up to twice the radius leaves a single ball.
        const float reach = std::max(collider->height * std::abs(scale.y) / 2 - radius, 0.0f);
        const Vector3 middle = place.PointToWorld(collider->centre), up = place.Up() * reach;
        const float distance = HitCapsule(ray, middle - up, middle + up, radius);
        // At equal distances, the collider that comes first in the list stays.
        if (distance < 0 || (hit.collider && distance >= hit.distance)) continue;
        hit = {collider, distance, ray.origin + ray.direction * distance};
    }
    return hit;
}
