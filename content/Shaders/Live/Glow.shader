# Pictures and particles of light on the live's canvases: added to what lies behind them.
shader "Live/Glow"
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
  out vec3 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      vec4 all = clamp(VertexColor * _Color * Tint, 0.0, 1.0);
      color = all.rgb * all.a;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() { Result = vec4(_MainTex_Multiplied(place).rgb * color, 0.0); }
