// The meshes of half of the audience, with their quads in two orders: from the back row toward the stage, and reversed. The order that
// fits the camera is shown, so that nearer sticks are drawn over farther ones.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "engine/draw/Mesh.h"

class MeshShape;

namespace Ovra::Live {

class MeshNR {
public:
    static inline Ref<SceneObject> camTra;  // the camera in use

    MeshNR(SceneObject* cyasubCya, SceneObject* cyasubSil);  // the second one may be null

    void update_afterCam(Vector3 camForward);
    Mesh& Sticks(bool reversed) const { return *meshes_[reversed ? 2 : 0]; }
    bool IsReversed() const { return curPtr_ == 1; }

    static Asset<Mesh> Reversed(const Mesh& mesh);

private:
    std::array<Ref<MeshShape>, 2> filters_;  // the shapes that show the sticks and the people
    std::array<Asset<Mesh>, 4> meshes_;      // sticks and people in normal order, then both in reversed order
    int curPtr_ = 0;
    float zmin_ = 0, zmax_ = 0;
};

}  // namespace Ovra::Live
