# Paper, bubbles and sparks in the air of a stage. Close to the camera they fade, since one could hide a whole dancer.
# With "_Covers" 0 they are light, which is added to what lies behind.
shader "Live/Airborne"
queue 3000
tag RenderType Transparent
texture _MainTex white
number _Covers 1
global _FadeColV
code
  #include "Common.glsl"
pass
  cull off
  blend multiplied
  depthwrite off
vertex
  out vec2 place;
  out vec4 color;
  void main() {
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(Coordinate);
      color = VertexColor * Tint;
      color.rgb *= _FadeColV.rgb;
      color.a *= clamp(AheadOf(world) - 1.0, 0.0, 1.0);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec4 color;
  void main() {
      Result = _MainTex_Multiplied(place) * vec4(color.rgb * color.a, color.a * _Covers);
  }
