# What moves on the lanes. The vertices' colours are multiplied by their alpha; light has alpha 0, so it is added.
shader "Live/Note"
queue 3000
tag RenderType Transparent
texture _MainTex white
pass
  cull off
  blend multiplied
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec4 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      color = VertexColor * vec4(Tint.rgb * Tint.a, Tint.a);
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec4 color;
  void main() { Result = _MainTex_Multiplied(place) * color; }
