// In meshes with soft outlines, all vertices at one place get the same smooth normal, stored as their tangent. So the outline doesn't
// break at hard edges. The original meshes are restored when the component is destroyed.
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
    float margin = 0.00001f;                // vertices count as one place if their distances along the three axes add up to no more than this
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
