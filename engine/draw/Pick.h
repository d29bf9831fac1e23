// Finds what a ray hits.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Camera.h"

// A capsule that stands along its object's up axis.
class CapsuleCollider : public SceneBehaviour {
    COMPONENT(CapsuleCollider, SceneBehaviour)
public:
    Vector3 centre;
    float radius = 0.5f, height = 1;

    void OnEnabled() override;
    void OnDisabled() override;
};

struct PickHit {
    Ref<CapsuleCollider> collider;  // none when nothing is hit
    float distance = 0;
    Vector3 point;
};

// Finds the nearest collider that the ray hits, at any distance and on any layer.
PickHit Pick(const Ray& ray);
