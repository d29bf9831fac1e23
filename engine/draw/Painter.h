// Draws at once, inside a camera's hook. Order is the caller's. The state is restored afterwards.
#pragma once
#include "engine/draw/View.h"

class Material;
class Mesh;
class Target;
class Texture;

class Painter {
public:
    Painter();  // into what the present camera draws to, or the screen
    explicit Painter(Target* target);                    // none is the screen
    Painter(Target* color, Target* depth);  // the colour of one with depth and stencil of another
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    void Clear(const Color* color, bool depthAndStencil);

    void SetView(const View& view);
    void SetUnitView();  // 0..1 over the picture

    // False when the material has no such pass.
    bool SetPass(Material& material, int pass = 0);
    void DrawMesh(Mesh& mesh, const Matrix& toWorld, int subMesh = -1);  // -1: all of them
    void DrawQuad();                   // over 0..1
    void DrawQuad(const Rect& place, const Rect& coordinates);
};
