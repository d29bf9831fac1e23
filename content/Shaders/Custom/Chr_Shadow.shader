shader "Custom/Chr_Shadow"
queue 2955
tag RenderType Transparent
texture _MainTex white
color _Color 0.11 0.06 0.09 0.5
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
  void main() {
      float dark = min(texture(_MainTex, place).a * 1.7, 1.0);  // dark up to the toes: otherwise the figure seems to float
      Result = vec4(_Color.rgb * Tint.rgb, dark * _Color.a * Tint.a);
  }
