// Gives a figure's meshes one smooth direction for each place, for outlines and rim light: where hard edges meet, a place has
// several vertices with normals of their own. The meshes as they were come back when the component goes.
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
    void init(int idolIdx);  // call it once; idolIdx selects the spotlight
    void SetSpotlight(int idolIdx);

    // For each vertex, the mean normal of all vertices at its place; zero if they cancel out.
    static std::vector<Vector4> SmoothNormals(std::span<const Vector3> positions, std::span<const Vector3> normals);

    void OnDestroyed() override;

private:
    void Work(Shape& shape);

    bool ready_ = false;
    std::vector<std::pair<Ref<Shape>, Asset<Mesh>>> sources_;
    std::vector<Asset<Mesh>> newMeshes_;
    std::vector<Asset<Mesh>> pools_;  // the new meshes that a spotlight lights
};

}  // namespace Ovra
