// Computes the smooth normals for outlines and rim light, for meshes that lack them: all vertices at one point get the same normal, also
// at hard edges. When the component is destroyed, the shapes get their original meshes back.
#pragma once
#include <span>
#include <utility>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Mesh.h"

class Shape;

namespace Ovra {

class SoftNormalGen : public SceneBehaviour {
    COMPONENT(SoftNormalGen, SceneBehaviour)
public:
    void init(int idolIdx);  // only the first call has an effect; idolIdx selects the spotlight
    void SetSpotlight(int idolIdx);

    // For each vertex, the mean normal of all vertices at its place; zero if they cancel out.
    static std::vector<Vector4> SmoothNormals(std::span<const Vector3> positions, std::span<const Vector3> normals);

    void OnDestroyed() override;

private:
    void Work(Shape& shape);

    bool ready_ = false;
    std::vector<std::pair<Ref<Shape>, Asset<Mesh>>> sources_;
    std::vector<Asset<Mesh>> newMeshes_;
    std::vector<Asset<Mesh>> pools_;  // the new meshes that show a spotlight on the floor
};

}  // namespace Ovra
