# The solid parts of a stage. Their light is stored in the vertices.
shader "Live/Scenery"
queue 2000
tag RenderType Opaque
number _Cull 2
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
  cull _Cull
vertex
  out vec3 color;
  void main() {
      color = Shown(VertexColor.rgb * LightOn(Tangent.rgb, Coordinate2, Coordinate3));
      gl_Position = OnPicture(WorldOf(Position));
  }
fragment
  in vec3 color;
  void main() { Result = vec4(color + Grain(gl_FragCoord.xy), 1.0); }
