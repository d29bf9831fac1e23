# Pictures of light: they brighten what lies behind them.
shader "UI/Light"
queue 3000
tag RenderType Transparent
texture _MainTex white
color _Color 1 1 1 1
pass
  cull off
  blend one one
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec4 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      color = clamp(VertexColor * _Color * Tint, 0.0, 1.0);
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec4 color;
  void main() { Result = vec4(_MainTex_Multiplied(place).rgb * color.rgb * color.a, 0.0); }
