// Changes to a figure's meshes after loading.
#pragma once
#include <span>

#include "engine/draw/Mesh.h"

class SceneObject;
class SkinnedShape;

namespace Ovra::ModelLib {

class MeshModify {
public:
    // Writes to the third UV set what each vertex belongs to, for shaders that draw several parts at once: x is 1 on the body's skin,
    // -1 on what has the idol's own colour; y is 1 on cloth, 2 on the face. The arguments are indices of sub-meshes, -1 for none.
    static void AddAdditionalUV(Mesh& mesh, int submesh_index_body_skin, std::span<const int> submesh_indices_cloth, int submesh_index_face,
                                std::span<const int> submesh_indices_own_color);
    // Applies the present blend shapes to the mesh permanently.
    static void BakeBlendShape(SceneObject* go);
    static void BakeBlendShape(SkinnedShape& rend);
    static void SetSlenderGlamour(SceneObject* go, float rate);  // 0 slender, 0.5 normal, 1 full
    static void AddMergedSubMeshes(SceneObject* go);
};

}  // namespace Ovra::ModelLib
