# Marks the point around which the developers' camera turns. It is visible through everything, and fades.
shader "Live/OrbitMarker"
queue 3900
tag RenderType Transparent
color _Color 1 1 1 1
number _Clarity 1
pass
  cull off
  blend multiplied
  depthtest always
  depthwrite off
vertex
  out vec4 color;
  void main() {
      color = VertexColor * _Color;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec4 color;
  void main() { Result = vec4(color.rgb, 1.0) * (color.a * _Clarity); }
