# One colour, without texture, light or fog.
shader "Engine/Solid"
queue 2000
tag RenderType Opaque
color _Color 1 1 1 1
pass
  cull off
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(_Color.rgb * Tint.rgb, 1.0); }
