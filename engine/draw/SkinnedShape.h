// A mesh that follows bones and blend shapes. The device skins it, usually once a frame.
#pragma once
#include "engine/draw/Shape.h"

class SceneObject;
struct Skin;

enum class BonesPerVertex : uint8_t { Automatic = 0, One = 1, Two = 2, Four = 4 };
ENUM_NAMES(BonesPerVertex)

class SkinnedShape : public Shape {
    COMPONENT(SkinnedShape, Shape)
public:
    SkinnedShape();
    ~SkinnedShape() override;

    Asset<::Mesh> mesh;
    std::vector<Ref<SceneObject>> bones;  // an empty entry follows rootBone or, if there is none, the first entry that isn't empty
    Ref<SceneObject> rootBone;
    std::vector<float> blendWeights;  // 0..100, by the index of the blend shape; kept when the mesh is exchanged
    BonesPerVertex quality = BonesPerVertex::Automatic;

    ::Mesh* Mesh() const { return mesh.Get(); }
    void SetMesh(Asset<::Mesh> value) { mesh = std::move(value); }
    float BlendWeight(int shape) const { return shape >= 0 && shape < int(blendWeights.size()) ? blendWeights[shape] : 0; }
    void SetBlendWeight(int shape, float weight);

    Box WorldBounds() const override;  // computed from the bones' present places
    int PartCount() const override { return mesh ? mesh->SubMeshCount() : 0; }
    void DrawPart(int part, Material& material, int pass) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Skinning;
    void Pose() const;

    std::unique_ptr<Skin> skin_;
};
