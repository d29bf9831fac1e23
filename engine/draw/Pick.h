// Finds what a ray hits.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Camera.h"

// An upright capsule around its object.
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

// The nearest one, at any distance, on all layers.
PickHit Pick(const Ray& ray);
