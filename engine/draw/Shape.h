// Base of whatever draws in the scene.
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
    bool castsShadows = false, receivesShadows = false, usesProbes = false;  // do nothing
    Color tint{1, 1, 1, 1};  // of the tree it stands in: a dimmed group dims its shapes

    // The one list of materials. Entries that have ended read as none and draw nothing.
    const std::vector<Asset<Material>>& Materials() const { return materials; }
    void SetMaterials(std::vector<Asset<Material>> list) { materials = std::move(list); }
    void SetMaterial(Asset<Material> material, size_t index = 0);
    Material* FirstMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }
    // Puts copies in the places of the shared ones, once, named with " (Instance)". They end with the shape.
    const std::vector<Asset<Material>>& OwnMaterials();
    Material* OwnMaterial(size_t index = 0);

    // Active, enabled, and in the view of any camera, whatever its layers, in this frame or the last.
    bool IsVisible() const;

    virtual Box WorldBounds() const = 0;
    virtual int PartCount() const { return 1; }  // sub-meshes
    // Draws a part with one pass of a material, in the view that is set.
    virtual void DrawPart(int part, Material& material, int pass) = 0;
    void DrawPart(int part, Material& material);  // all passes
    void DrawAll();                               // each part with its material
    // Draws something of its kind, also when there is nothing to show yet.
    virtual void WarmUpPart(int part, Material& material, int pass) { DrawPart(part, material, pass); }
    // What draws where the list is empty; none draws nothing.
    virtual Material* PlainMaterial() const { return nullptr; }

    // Drawn by that tree alone, at its place there. Those that name a sorting layer are drawn in its order instead.
    void SetDrawGroup(DrawGroup* group) { group_ = group; }
    DrawGroup* InDrawGroup() const { return group_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // Calls back with each part and its material.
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
    std::vector<Asset<Material>> materials;  // stored

private:
    friend class Shapes;
    std::vector<Ref<Material>> own_;
    DrawGroup* group_ = nullptr;
    uint64_t seenInFrame_ = 0;
    uint64_t activationOrder_ = 0;  // grows with each activation: the order among equals
    int32_t place_ = -1;            // in the list of all
    Box bounds_;                    // as of the present drawing
};
