/*
 * Draws directly through Graphics with a chosen target, view and material pass. The constructors
 * remember the current surface and view, and the destructor puts them back, so painters that
 * overlap must end in reverse order. SetPass only notes the material, and each draw call applies
 * it anew; before SetPass, drawing does nothing.
 */
#include "engine/draw/Painter.h"

#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Target.h"

Painter::Painter()
    : colorBefore_(Graphics::CurrentSurface().color), depthBefore_(Graphics::CurrentSurface().depth), viewBefore_(Graphics::CurrentView()) {}

Painter::Painter(Target* target) : Painter(target, nullptr) {}

// The delegated constructor runs first, so the old surface is saved before it is replaced.
Painter::Painter(Target* color, Target* depth) : Painter() { Graphics::SetSurface(color, depth); }

Painter::~Painter() {
    Graphics::SetSurface(colorBefore_, depthBefore_);
    Graphics::SetView(viewBefore_);
}

void Painter::Clear(const Color* color, bool depthAndStencil) { Graphics::Clear(color, depthAndStencil); }

void Painter::SetView(const View& view) { Graphics::SetView(view); }

void Painter::SetUnitView() {
    View view;
    // Maps 0..1 to -1..1 by 2 * x - 1, with the -1 in the last row of four: 0.25 becomes -0.5.
    view.projection = {{2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1}};
    view.isOrthographic = true;
    view.near = -1;
    view.far = 1;
    Graphics::SetView(view);
}

bool Painter::SetPass(Material& material, int pass, Texture* mainTexture) {
    // Stored even if the result is false, so a caller should check the result before it draws.
    material_ = &material;
    mainTexture_ = mainTexture;
    pass_ = pass;
    return pass >= 0 && pass < int(material.DrawingShader().Passes().size());
}

void Painter::DrawMesh(Mesh& mesh, const Matrix& toWorld, int subMesh) {
    if (!material_ || !Graphics::Use(*material_, pass_, mainTexture_)) return;
    if (subMesh >= 0) return Graphics::Draw(mesh, subMesh, toWorld);
    for (int i = 0; i < mesh.SubMeshCount(); ++i) Graphics::Draw(mesh, i, toWorld);
}

void Painter::DrawQuad() { DrawQuad({0, 0, 1, 1}, {0, 0, 1, 1}); }

void Painter::DrawQuad(const Rect& place, const Rect& coordinates) {
    if (!material_ || !Graphics::Use(*material_, pass_, mainTexture_)) return;
    const Vector2 low = place.Min(), high = place.Max(), from = coordinates.Min(), to = coordinates.Max();
    // The corners go round the quad from the low one, and each takes the matching corner of
    // `coordinates`.
    const BatchVertex corners[] = {{low, {255, 255, 255, 255}, from},
                                   {{low.x, high.y}, {255, 255, 255, 255}, {from.x, to.y}},
                                   {high, {255, 255, 255, 255}, to},
                                   {{high.x, low.y}, {255, 255, 255, 255}, {to.x, from.y}}};
    Graphics::DrawQuadsNow(corners, Matrix());
}
