// A mesh that follows bones and blend shapes. Skinned on the device, at most once a frame.
#pragma once
#include "engine/draw/Shape.h"

class SceneObject;

enum class BonesPerVertex : uint8_t { Automatic = 0, One = 1, Two = 2, Four = 4 };

class SkinnedShape : public Shape {
    COMPONENT(SkinnedShape, Shape)
public:
    Asset<::Mesh> mesh;
    std::vector<Ref<SceneObject>> bones;  // empty slots are allowed
    Ref<SceneObject> rootBone;
    std::vector<float> blendWeights;      // 0..100, by index; kept when the mesh is exchanged
    BonesPerVertex quality = BonesPerVertex::Automatic;
    bool skinsWhenUnseen = false;

    ::Mesh* Mesh() const { return mesh.Get(); }
    void SetMesh(Asset<::Mesh> value) { mesh = std::move(value); }
    float BlendWeight(int shape) const;
    void SetBlendWeight(int shape, float weight);

    Box WorldBounds() const override;  // follows the bones as they stand now
    int PartCount() const override;
    void DrawPart(int part, Material& material, int pass) override;

protected:
    SkinnedShape();
    ~SkinnedShape() override;

private:
    friend class Skinning;
    struct Skin;
    std::unique_ptr<Skin> skin_;
};
