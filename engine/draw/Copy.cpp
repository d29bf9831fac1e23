/*
 * Fills a surface with a picture by drawing one quad with a small shader. CopyPicture goes through
 * a Painter, and LayPicture is the same call with a blending material, while DrawPictureOver sets
 * the view and draws through Graphics itself.
 */
#include "engine/draw/Copy.h"

#include "engine/core/Strings.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Target.h"

namespace {

// A plain copy: it replaces what was there, also where the new picture is transparent.
constexpr const char* CopyText = R"(shader "Hidden/Copy"
texture _MainTex white
number _Opaque 0
pass
  cull off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  void main() {
      place = Coordinate;
      gl_Position = ViewProjection * vec4(Position, 1.0);
  }
fragment
  in vec2 place;
  void main() {
      vec4 color = texture(_MainTex, place);
      color.rgb *= mix(color.a, 1.0, _MainTex_Info.z);
      Result = vec4(color.rgb, max(color.a, _Opaque));
  }
)";

Material& CopyMaterial() {
    static const Asset<Shader> shader = Shader::Parse(CopyText, "copying shader");
    static const Asset<Material> material = Material::Make(shader.Get());
    return *material;
}

// The blend line is inserted after the text's only "pass" line end, so CopyText must keep that
// line.
Material& LayMaterial() {
    static const Asset<Shader> shader = Shader::Parse(Strings::Replace(CopyText, "pass\n", "pass\n  blend multiplied\n"), "laying shader");
    static const Asset<Material> material = Material::Make(shader.Get());
    return *material;
}

}  // namespace

void CopyPicture(Texture* source, Target* target, Material* material, int pass) {
    if (!source || !Graphics::IsReady()) return;
    Painter painter(target);
    painter.SetUnitView();
    Material& used = material ? *material : CopyMaterial();
    const int passes = int(used.DrawingShader().Passes().size());
    // With three passes, -1 draws 0, 1 and 2; pass 2 draws only 2.
    for (int i = pass < 0 ? 0 : pass; i < (pass < 0 ? passes : pass + 1); ++i)
        if (painter.SetPass(used, i, source)) painter.DrawQuad();
}

void LayPicture(Texture& source) { CopyPicture(&source, nullptr, &LayMaterial()); }

void DrawPictureOver(Texture& source, bool isTurned) {
    static const NameId opaque("_Opaque");
    Material& material = CopyMaterial();
    material.SetFloat(opaque, 1);
    View view;
    // Maps 0 to 1 onto -1 to 1, as 2x - 1, so that the unit square fills the viewport.
    view.projection = {{2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1}};
    Graphics::SetView(view);
    BatchVertex corners[4] = {{{0, 0}, {}, {0, 0}}, {{0, 1}, {}, {0, 1}}, {{1, 1}, {}, {1, 1}}, {{1, 0}, {}, {1, 0}}};
    // The corner at (0, 1) gets coordinate (0, 0): the picture's lower left moves to the upper
    // left.
    if (isTurned)
        for (int i = 0; i < 4; ++i) corners[i].coordinate = {1 - corners[i].position.y, corners[i].position.x};
    if (Graphics::Use(material, 0, &source)) Graphics::DrawQuadsNow(corners, Matrix());
    // CopyPicture shares this material and would otherwise lose transparency.
    material.SetFloat(opaque, 0);
}
