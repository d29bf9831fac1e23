shader "Custom/Chr_Shadow"
queue 2900
tag RenderType Transparent
texture _MainTex white
color _Color 0.16 0.10 0.22 0.45
number _Stencil 2
code
  #include "Common.glsl"
pass shadow
  cull off
  blend alpha
  depthwrite off
  offset -1 -1
vertex
  out vec2 place;
  void main() {
      place = _MainTex_Place(Coordinate);
      gl_Position = OnPicture(WorldOf(Position));
  }
fragment
  in vec2 place;
  void main() { Result = vec4(_Color.rgb * Tint.rgb, texture(_MainTex, place).a * _Color.a * Tint.a); }
