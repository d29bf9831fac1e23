// Gives the meshes of things with soft outlines one smooth direction for each place, kept in their tangents: where hard edges
// meet, the outline doesn't break. The meshes as they were come back when the component goes.
#pragma once
#include <utility>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Mesh.h"

class Shape;

namespace Ovra::Live {

class SoftNormalGenComu : public SceneBehaviour {
    COMPONENT(SoftNormalGenComu, SceneBehaviour)
public:
    float margin = 0.00001f;  // vertices closer than this along each axis count as one place
    std::vector<Ref<SceneObject>> topObjs;  // empty: its own object

    static std::vector<Vector4> SoftNormals(std::span<const Vector3> positions, std::span<const Vector3> normals, float margin);

    void OnWake() override;
    void OnDestroyed() override;

private:
    void oneTop(SceneObject& topObj);
    void oneObj(Shape& ren);

    std::vector<std::pair<Ref<Shape>, Asset<Mesh>>> sources_;
};

}  // namespace Ovra::Live
