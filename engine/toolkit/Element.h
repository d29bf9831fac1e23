// The base class of texts, images and other elements that a canvas draws.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Material.h"

// What an element draws, in its object's own units.
struct ElementMesh {
    std::vector<BatchVertex> vertices;  // four for each quad: lower left, upper left, upper right, lower right

    void AddQuad(const Rect& place, const Rect& coordinates, Color32 color);
};

class Element : public SceneBehaviour {
    COMPONENT(Element, SceneBehaviour)
public:
    // Fields may be written at any time and by anyone; the canvas sees what has changed when it draws.
    Color color{1, 1, 1, 1};
    Color tint{1, 1, 1, 1};  // multiplies `color`: a control shows its state with it, and leaves `color` to others
    Asset<::Material> material;
    bool takesTouches = true;

    // Call this after a change that HasChanged doesn't notice. The mesh is then built again at the next drawing.
    void Rebuild() { isStale_ = true; }

    virtual Vector2 PreferredSize() { return {}; }  // the size that its content needs

protected:
    Element() = default;

    // Whether Build would now make a different mesh; the caller itself checks colour and rectangle. `pixels` is the number of
    // real pixels per unit of the object.
    virtual bool HasChanged(float pixels) { return false; }
    // Fills the mesh, which is empty. Returns the texture of all quads; with null, nothing is drawn.
    virtual Texture* Build(ElementMesh& mesh, float pixels) { return nullptr; }
    virtual bool SnapsToPixels() const { return false; }  // whether to align it to whole pixels, where possible, while it doesn't move

private:
    friend class CanvasPart;
    struct Sight;
    bool Refresh(const Sight& sight, float alpha);
    bool BuildMesh(float pixels);

    ElementMesh mesh_;
    Ref<Texture> texture_;
    Color builtColor_;
    Rect builtRect_;
    float builtPixels_ = 0;
    bool isStale_ = true, isModified_ = false;

    // The mesh in the canvas's plane, and what it was made from.
    std::vector<BatchVertex> drawn_;
    Vector2 lowest_, highest_;
    Matrix place_;
    Color drawnShade_;
    Ref<::Material> drawnMaterial_;
    uint32_t drawnVersion_ = 0;
    int seenInFrame_ = -2;
    bool isResting_ = false;
};

// A component on an element's object that can change the element's mesh whenever it has been built.
class MeshModifier : public SceneBehaviour {
    COMPONENT(MeshModifier, SceneBehaviour)
public:
    virtual void Modify(ElementMesh& mesh) {}
    void Rebuild();  // call this after changes of its settings

    void OnEnabled() override { Rebuild(); }
    void OnDisabled() override { Rebuild(); }

protected:
    MeshModifier() = default;
};
