# A ring of light: brightest near its rim, in the colours of its vertices.
shader "Live/ColorRing"
queue 3000
tag RenderType Transparent
pass
  cull off
  blend one one
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      place = Coordinate * 2.0 - 1.0;
      color = VertexColor.rgb * Tint.rgb * Tint.a;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      float out_ = length(place), rim = smoothstep(0.7, 0.87, out_) * (1.0 - smoothstep(0.87, 0.92, out_));
      Result = vec4(color * (rim * rim * 0.9), 0.0);
  }
