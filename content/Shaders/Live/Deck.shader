# The stage's polished floor. What it reflects are mirrored objects below it, which are drawn first.
shader "Live/Deck"
queue 2200
tag RenderType Opaque
texture _MainTex white
number _Size 16
number _Gloss 0.5
global _FadeLumethColV
global _FadeColV
global _StageScreen
global _StageBack
global _StageSides
global _StageFloor
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  blend one oneminussourcealpha
vertex
  out vec4 color;
  out vec2 place;
  void main() {
      vec3 world = WorldOf(Position);
      float steep = clamp(normalize(Eye.xyz - world).y, 0.0, 1.0), mirrors = _Gloss * (0.12 + 0.88 * pow(1.0 - steep, 2.5));
      color = vec4(Shown(VertexColor.rgb * LightOn(Tangent.rgb, Coordinate2, Coordinate3)) * (1.0 - 0.5 * mirrors), 1.0 - mirrors);
      place = Coordinate / _Size + 0.5;
      gl_Position = OnPicture(world);
  }
fragment
  in vec4 color;
  in vec2 place;
  void main() { Result = vec4(texture(_MainTex, place).rgb * color.rgb + Grain(gl_FragCoord.xy), color.a); }
