# What idols hold. It takes the scene's colour, as they do.
shader "Room/Held"
queue 2000
tag RenderType Opaque
number _Cull 2
color _Color 1 1 1 1
code
  #include "Common.glsl"
  #define Tone _Color.rgb
  const float Nearer = 0.0;
pass
  cull _Cull
include "Room/Surface.part"
