# Small lamps of the set that repeat an animation of their own. Their colour is stored in the vertices.
shader "Live/Panel"
queue 2005
tag RenderType Opaque
texture _MainTex white
number _Row 1
number _Clm 1
number _Speed 1
number _AnimMethod 0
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
  cull back
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      color = VertexColor.rgb * LightOn(Tangent.rgb, Coordinate2, Coordinate3);
      gl_Position = OnPicture(WorldOf(Position));
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() { Result = vec4(Shown(color * texture(_MainTex, place).rgb) + Grain(gl_FragCoord.xy), 1.0); }
