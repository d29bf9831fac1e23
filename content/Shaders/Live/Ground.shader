# Hides what lies below the floor of a stage, which would shine through it. Panels, screens and mirrored objects are drawn after this.
shader "Live/Ground"
queue 2002
tag RenderType Opaque
code
  #include "Common.glsl"
pass
  depthwrite off
vertex
  void main() { gl_Position = OnPicture(WorldOf(Position)); }
fragment
  void main() { Result = vec4(0.0, 0.0, 0.0, 1.0); }
