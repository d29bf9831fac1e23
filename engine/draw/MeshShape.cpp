/*
 * Places a mesh in the scene and draws its sub-meshes as parts, copying the mesh only when OwnMesh
 * is asked for one.
 */
#include "engine/draw/MeshShape.h"

#include "engine/core/Placement.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shapes.h"

DESCRIBE(MeshShape, FIELDS(mesh))

::Mesh* MeshShape::OwnMesh() {
    // `own_` remembers the copy made here, so further calls return it; after another mesh is set,
    // the next call copies again.
    if (!mesh || own_ == mesh.Get()) return mesh.Get();
    mesh = mesh->Copy();
    own_ = mesh.Get();
    return own_;
}

Box MeshShape::WorldBounds() const { return mesh ? Moved(mesh->Bounds(), Place().ToWorld()) : Box{Place().Position(), {}}; }

int MeshShape::PartCount() const { return mesh ? mesh->SubMeshCount() : 0; }

void MeshShape::DrawPart(int part, Material& material, int pass) {
    if (mesh && mesh->VertexCount() && Graphics::Use(material, pass)) Graphics::Draw(*mesh, part, Place().ToWorld());
}
