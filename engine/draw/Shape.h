// Base of whatever draws in the scene.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/View.h"

class Sheet;

class Shape : public SceneBehaviour {
    COMPONENT(Shape, SceneBehaviour)
public:
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool castsShadows = false, receivesShadows = false, usesProbes = false;  // do nothing

    // The one list of materials. Entries that have ended read as none and draw nothing.
    const std::vector<Asset<Material>>& Materials() const { return materials; }
    void SetMaterials(std::vector<Asset<Material>> list);
    Material* FirstMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }
    void SetMaterial(Asset<Material> material, size_t index = 0);
    // Puts copies in the places of the shared ones, once, named with " (Instance)". They end with the shape.
    const std::vector<Asset<Material>>& OwnMaterials();
    Material* OwnMaterial(size_t index = 0);

    // Active, enabled, and in the view of any camera, whatever its layers, in this frame or the last.
    bool IsVisible() const;

    virtual Box WorldBounds() const { return {}; }
    virtual int PartCount() const { return 0; }  // sub-meshes
    // Draws a part with one pass of a material, or all of them (-1), in the view that is set.
    virtual void DrawPart(int part, Material& material, int pass = -1) {}
    // Drawn by that tree alone, at its place there. Those that name a sorting layer are drawn in its order instead.
    void SetSheet(Sheet* sheet) { sheet_ = sheet; }
    Sheet* InSheet() const { return sheet_; }
    Color tint{1, 1, 1, 1};  // of the tree it stands in: a dimmed group dims its shapes

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

protected:
    Shape() = default;
    ~Shape() override;
    std::vector<Asset<Material>> materials;  // stored

private:
    friend class CameraPass;
    std::vector<Ref<Material>> own_;
    Sheet* sheet_ = nullptr;
    uint64_t seenInFrame_ = 0;
    int32_t place_ = -1;  // in the list of shapes
};
