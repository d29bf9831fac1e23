// Draws a mesh in the scene.
#pragma once
#include "engine/draw/Shape.h"

class MeshShape : public Shape {
    COMPONENT(MeshShape, Shape)
public:
    Asset<::Mesh> mesh;

    ::Mesh* Mesh() const { return mesh.Get(); }
    void SetMesh(Asset<::Mesh> value) { mesh = std::move(value); }
    ::Mesh* OwnMesh();  // the shape's own copy of the mesh, which it shows from then on

    Box WorldBounds() const override;
    int PartCount() const override;
    void DrawPart(int part, Material& material, int pass) override;

private:
    Ref<::Mesh> own_;
};
