# An opaque picture without light, multiplied by the mesh's colours.
shader "Engine/Unlit"
queue 2000
tag RenderType Opaque
texture _MainTex white
color _Color 1 1 1 1
code
  #include "Common.glsl"
pass
  cull back
vertex
  out vec2 place;
  out vec4 color;
  out float ahead;
  void main() {
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(Coordinate);
      color = VertexColor * _Color * Tint;
      ahead = AheadOf(world);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec4 color;
  in float ahead;
  void main() { Result = vec4(Fogged(texture(_MainTex, place).rgb * color.rgb, ahead, 1.0), 1.0); }
