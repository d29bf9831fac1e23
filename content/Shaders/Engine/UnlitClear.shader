# A transparent picture without light, multiplied by the mesh's colours.
shader "Engine/UnlitClear"
queue 3000
tag RenderType Transparent
texture _MainTex white
color _Color 1 1 1 1
code
  #include "Common.glsl"
pass
  cull off
  blend multiplied
  depthwrite off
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
  void main() {
      vec4 shown = _MainTex_Multiplied(place) * vec4(color.rgb * color.a, color.a);
      Result = vec4(Fogged(shown.rgb, ahead, shown.a), shown.a);
  }
