# The light around lanterns, bulbs and buds.
shader "Live/Halo"
queue 2960
tag RenderType Transparent
number _Strength 0.34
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
  cull off
  blend one one
  depthwrite off
  stencil ref 1 pass replace
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      vec3 right = vec3(ToView[0][0], ToView[1][0], ToView[2][0]), up = vec3(ToView[0][1], ToView[1][1], ToView[2][1]), at = WorldOf(Position);
      vec3 moving = _StageScreen.rgb * Coordinate2.x + _StageBack.rgb * Coordinate2.y + _StageSides.rgb * Coordinate3.x + _StageFloor.rgb * Coordinate3.y;
      float follows = step(0.001, dot(Coordinate2 + Coordinate3, vec2(1.0)));
      place = Coordinate;
      color = Faded(VertexColor.rgb * mix(vec3(1.0), moving, follows)) * _Strength;
      gl_Position = OnPicture(at + (right * Coordinate.x + up * Coordinate.y) * Tangent.x + normalize(Eye.xyz - at) * Tangent.x * 0.55);
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      float soft = max(0.0, 1.0 - dot(place, place));
      Result = vec4(color * soft * soft * soft, 0.0);
  }
