// A mesh in the scene. It holds its mesh itself.
#pragma once
#include "engine/draw/Shape.h"

class MeshShape : public Shape {
    COMPONENT(MeshShape, Shape)
public:
    Asset<::Mesh> mesh;  // shared

    ::Mesh* Mesh() const { return mesh.Get(); }
    void SetMesh(Asset<::Mesh> value) { mesh = std::move(value); }
    ::Mesh* OwnMesh();  // a copy in its place, once

    Box WorldBounds() const override;
    int PartCount() const override;
    void DrawPart(int part, Material& material, int pass) override;

private:
    Ref<::Mesh> own_;
};
