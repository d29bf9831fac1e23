# Invisible: marks in the stencil where the cameras' glow effect finds light.
shader "Live/Mark"
queue 2900
tag RenderType Transparent
code
  #include "Common.glsl"
pass
  cull off
  depthwrite off
  colormask off
  stencil ref 1 pass replace
vertex
  void main() { gl_Position = OnPicture(WorldOf(Position)); }
fragment
  void main() { Result = vec4(0.0); }
