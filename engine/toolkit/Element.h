// Base of what a canvas draws.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Material.h"

// What an element draws, in its object's own units.
struct ElementMesh {
    std::vector<BatchVertex> vertices;
    std::vector<uint16_t> triangles;

    void Clear();
    // Corners and coordinates from the lower left to the upper right.
    void AddQuad(const Rect& place, const Rect& coordinates, Color32 color);
};

class Element : public SceneBehaviour {
    COMPONENT(Element, SceneBehaviour)
public:
    // Fields may be written at any time by anyone; the canvas sees what has changed when it draws.
    Color color{1, 1, 1, 1};
    Color tint{1, 1, 1, 1};  // multiplied in: a control shows its state with it and leaves the colour to others
    Asset<::Material> material;
    bool takesTouches = true;

    // Builds the mesh anew with the next drawing, for modifiers whose settings have changed.
    void Rebuild() { isStale_ = true; }

    // The size that it would take by itself.
    virtual Vector2 PreferredSize() { return {}; }

protected:
    Element() = default;
    friend class CanvasTree;
    friend class Mask;

    // Whether what Build would make differs from what it made last. `pixels` is the number of real pixels in one of
    // its units.
    virtual bool HasChanged(float pixels);
    // None: nothing is drawn.
    virtual Texture* Build(ElementMesh& mesh, float pixels) { return nullptr; }

private:
    bool Update(float pixels);  // true when the mesh is a new one

    ElementMesh mesh_;
    Ref<Texture> texture_;
    Color builtColor_;
    Vector2 builtSize_, builtPivot_;
    bool isStale_ = true;
};

// A component beside an element that may rewrite its mesh once it is built.
class MeshModifier : public SceneBehaviour {
    COMPONENT(MeshModifier, SceneBehaviour)
public:
    virtual void Modify(ElementMesh& mesh) = 0;
    void Rebuild();  // after its settings have changed

    void OnEnabled() override { Rebuild(); }
    void OnDisabled() override { Rebuild(); }

protected:
    MeshModifier() = default;
};
