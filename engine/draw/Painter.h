// Draws at once, for example in a camera's hook. Its destructor restores the target and the view.
#pragma once
#include "engine/core/Object.h"
#include "engine/draw/View.h"

class Material;
class Mesh;
class Target;
class Texture;

class Painter {
public:
    Painter();                              // draws to the present target, with the present view
    explicit Painter(Target* target);       // null: the screen
    Painter(Target* color, Target* depth);  // colour to one, depth and stencil to another
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    void Clear(const Color* color, bool depthAndStencil);  // stores the colour as given, without multiplying it by its alpha

    void SetView(const View& view);
    void SetUnitView();  // the picture covers 0..1 in x and y

    // False if the material has no such pass. Later changes of the material still take effect. `mainTexture` replaces
    // its "_MainTex".
    bool SetPass(Material& material, int pass = 0, Texture* mainTexture = nullptr);
    // -1: all sub-meshes
    void DrawMesh(Mesh& mesh, const Matrix& toWorld, int subMesh = -1);
    void DrawQuad();  // covers 0..1 in x and y
    void DrawQuad(const Rect& place, const Rect& coordinates);

private:
    Ref<Target> colorBefore_, depthBefore_;
    View viewBefore_;
    Ref<Material> material_;
    Ref<Texture> mainTexture_;
    int pass_ = 0;
};
