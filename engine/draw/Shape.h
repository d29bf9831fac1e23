// Base of the components that draw an object of the scene.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

class DrawGroup;

class Shape : public SceneBehaviour {
    COMPONENT(Shape, SceneBehaviour)
public:
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool castsShadows = false, receivesShadows = false, usesProbes = false;  // have no effect
    Color tint{1, 1, 1, 1};  // set by the canvas, so that the shape fades with the Groups above it (engine/toolkit/Group.h)

    // Destroyed materials read as null and draw nothing.
    const std::vector<Asset<Material>>& Materials() const { return materials; }
    void SetMaterials(std::vector<Asset<Material>> list) { materials = std::move(list); }
    void SetMaterial(Asset<Material> material, size_t index = 0);
    Material* FirstMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }
    // Replaces each shared material by a copy, whose name ends in " (Instance)". The copies are destroyed with the shape.
    const std::vector<Asset<Material>>& OwnMaterials();
    Material* OwnMaterial(size_t index = 0);

    // Whether it is active, enabled, and was in a camera's view in this or the previous Drawing::Frame(), whatever layers the camera draws.
    bool IsVisible() const;

    virtual Box WorldBounds() const = 0;
    virtual int PartCount() const { return 1; }  // the number of sub-meshes, for meshes
    // Draws a part with one pass of a material, in the current view.
    virtual void DrawPart(int part, Material& material, int pass) = 0;
    void DrawPart(int part, Material& material);  // all passes
    void DrawAll();                               // each part with its material
    // For Drawing::WarmUp. Override it if DrawPart may have nothing to draw yet.
    virtual void WarmUpPart(int part, Material& material, int pass) { DrawPart(part, material, pass); }
    // The material to draw with if `materials` is empty. If it is null, nothing is drawn.
    virtual Material* PlainMaterial() const { return nullptr; }

    // The group (a canvas) that draws the shape among its elements. If sortingLayer isn't 0, the shape is drawn separately, in the layers' order.
    void SetDrawGroup(DrawGroup* group) { group_ = group; }
    DrawGroup* InDrawGroup() const { return group_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    template <class F> void EachPart(F&& call) const {
        if (materials.empty()) {
            if (Material* plain = PlainMaterial())
                for (int part = 0; part < PartCount(); ++part) call(part, *plain);
            return;
        }
        const int parts = PartCount();
        for (size_t i = 0; i < materials.size(); ++i)  // materials beyond the last part draw that part again
            if (Material* material = materials[i].Get(); material && parts) call(std::min(int(i), parts - 1), *material);
    }

protected:
    std::vector<Asset<Material>> materials;  // templates set it by this name

private:
    friend class Shapes;
    std::vector<Ref<Material>> own_;
    DrawGroup* group_ = nullptr;
    uint64_t seenInFrame_ = 0;
    uint64_t activationOrder_ = 0;  // grows with each activation: decides the order of shapes that are equal otherwise
    int32_t place_ = -1;            // index in Shapes::All(), or -1
    Box bounds_;                    // in the world, as of the last Shapes::Measure()
};
