# Writes only the depth of opaque shapes.
shader "Common/DepthToR"
tag RenderType Opaque
pass
  colormask off
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(1.0); }
