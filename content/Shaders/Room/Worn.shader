# Masks and sunglasses. They cover each face, however round, and are covered by hair, which marks its pixels in the stencil.
shader "Room/Worn"
queue 2000
tag RenderType Opaque
number _Cull 2
color _Color 1 1 1 1
code
  #include "Common.glsl"
  #define Tone _Color.rgb
  const float Nearer = 0.012;
pass
  cull _Cull
  stencil ref 64 read 64 test notequal
include "Room/Surface.part"
