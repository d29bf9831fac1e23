// Base of what a canvas draws.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Material.h"

// What an element draws, in its object's own units.
struct ElementMesh {
    std::vector<BatchVertex> vertices;  // quads: lower left, upper left, upper right, lower right of each

    void AddQuad(const Rect& place, const Rect& coordinates, Color32 color);
};

class Element : public SceneBehaviour {
    COMPONENT(Element, SceneBehaviour)
public:
    // Fields may be written at any time and by anyone; the canvas sees what has changed when it draws.
    Color color{1, 1, 1, 1};
    Color tint{1, 1, 1, 1};  // multiplied in: a control shows its state with it and leaves the colour to others
    Asset<::Material> material;
    bool takesTouches = true;

    // Has the mesh built anew, for modifiers whose settings have changed.
    void Rebuild() { isStale_ = true; }

    virtual Vector2 PreferredSize() { return {}; }  // what it would take by itself

protected:
    Element() = default;

    // Whether Build would make something else than it made last, colour and rectangle aside. `pixels` is the number
    // of real pixels in one of its object's units.
    virtual bool HasChanged(float pixels) { return false; }
    // Adds to an empty mesh. The answer is the texture of all quads; none, and nothing is drawn.
    virtual Texture* Build(ElementMesh& mesh, float pixels) { return nullptr; }
    virtual bool SnapsToPixels() const { return false; }  // stands on whole pixels while it rests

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

// A component beside an element that may rewrite its mesh once it is built.
class MeshModifier : public SceneBehaviour {
    COMPONENT(MeshModifier, SceneBehaviour)
public:
    virtual void Modify(ElementMesh& mesh) {}
    void Rebuild();  // after its settings have changed

    void OnEnabled() override { Rebuild(); }
    void OnDisabled() override { Rebuild(); }

protected:
    MeshModifier() = default;
};
