# The inside of a note's head, which covers what lies behind.
shader "CustomForOpaqueNotes"
queue 3000
texture _MainTex white
pass
  cull off
  blend off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      color = VertexColor.rgb * Tint.rgb;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      vec4 picture = _MainTex_Multiplied(place);
      Result = vec4(picture.rgb / picture.a * color, 1.0);
  }
