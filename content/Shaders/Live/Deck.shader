# The floor that is danced on: polished, so that what shines is seen in it. The mirrored things lie below it and are drawn first.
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
  out vec3 color;
  out vec3 place;
  void main() {
      vec3 world = WorldOf(Position);
      color = VertexColor.rgb * LightOn(Tangent.rgb, Coordinate2, Coordinate3);
      float steep = clamp(normalize(Eye.xyz - world).y, 0.0, 1.0);
      place = vec3(Coordinate / _Size + 0.5, _Gloss * (0.12 + 0.88 * pow(1.0 - steep, 2.5)));
      gl_Position = OnPicture(world);
  }
fragment
  in vec3 color;
  in vec3 place;
  void main() { Result = vec4(Shown(texture(_MainTex, place.xy).rgb * color) * (1.0 - 0.5 * place.z) + Grain(gl_FragCoord.xy), 1.0 - place.z); }
