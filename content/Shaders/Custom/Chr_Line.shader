shader "Custom/Chr_Line"
code
  #define FACE 1
include "Custom/Figure/Values.part"
number _Through 0.5
code
  #include "Custom/Figure/Body.glsl"
  #include "Custom/Figure/Through.glsl"
pass body
  cull back
  stencil ref _Stencil read 63 test greaterequal pass replace
vertex
  void main() { PlaceBody(WorldOf(Position)); }
fragment
  vec3 Drawn() { return texture(_MainTex, place).rgb * painted.rgb * _Color.rgb; }
  void main() { Result = vec4(Shown(Drawn()), 1.0); }
pass through
  cull back
  blend alpha
  depthwrite off
  stencil ref _Stencil+64 read 127 test equal
vertex
  void main() { PlaceThrough(WorldOf(Position)); }
fragment
  vec3 Drawn() { return texture(_MainTex, place).rgb * painted.rgb * _Color.rgb; }
  void main() { Result = vec4(Shown(Drawn()), facing); }
