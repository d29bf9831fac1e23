shader "Room/Surface"
queue 2000
tag RenderType Opaque
number _Cull 2
code
  #include "Common.glsl"
  const vec3 Tone = vec3(1.0);
  const float Nearer = 0.0;
pass
  cull _Cull
include "Room/Surface.part"
