// Changes to a figure's meshes after loading.
#pragma once
#include <span>

#include "engine/draw/Mesh.h"

class SceneObject;
class SkinnedShape;

namespace Ovra::ModelLib {

class MeshModify {
public:
    // Marks the vertices for the outline in the third UV set: x is 1 on skin; y is 1 on cloth, 2 on the face. Sub-mesh indices;
    // -1 for none.
    static void AddAdditionalUV(Mesh& mesh, int submesh_index_body_skin, std::span<const int> submesh_indices_cloth, int submesh_index_face);
    // Applies the present blend shapes to the mesh permanently.
    static void BakeBlendShape(SceneObject* go);
    static void BakeBlendShape(SkinnedShape& rend);
    static void SetSlenderGlamour(SceneObject* go, float rate);  // 0 slender, 1 full
    static void AddMergedSubMeshes(SceneObject* go);
};

}  // namespace Ovra::ModelLib
