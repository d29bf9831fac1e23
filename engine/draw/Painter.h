// Draws at once, inside a camera's hook. Order is the caller's. The state is restored afterwards.
#pragma once
#include "engine/core/Object.h"
#include "engine/draw/View.h"

class Material;
class Mesh;
class Target;
class Texture;

class Painter {
public:
    Painter();  // into what the present camera draws to, from where it looks
    explicit Painter(Target* target);       // none is the screen
    Painter(Target* color, Target* depth);  // the colour of one with depth and stencil of another
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    void Clear(const Color* color, bool depthAndStencil);  // the colour as it is, not multiplied

    void SetView(const View& view);
    void SetUnitView();  // 0..1 over the picture

    // False when the material has no such pass. What is set on the material afterwards still counts. A texture
    // can stand in for its "_MainTex".
    bool SetPass(Material& material, int pass = 0, Texture* mainTexture = nullptr);
    void DrawMesh(Mesh& mesh, const Matrix& toWorld, int subMesh = -1);  // -1: all of them
    void DrawQuad();                                                     // over 0..1
    void DrawQuad(const Rect& place, const Rect& coordinates);

private:
    Ref<Target> colorBefore_, depthBefore_;
    View viewBefore_;
    Ref<Material> material_;
    Ref<Texture> mainTexture_;
    int pass_ = 0;
};
