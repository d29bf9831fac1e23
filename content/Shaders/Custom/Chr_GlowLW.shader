shader "Custom/Chr_GlowLW"
include "Custom/Figure/Values.part"
color _GlowColor 1 1 1 1
number _GlowStrength 1.6
include "Custom/Figure/Outline.part"
code
  #include "Custom/Figure/Body.glsl"
pass body
  cull back
  stencil ref _Stencil read 63 test greaterequal pass replace
vertex
  void main() { PlaceBody(WorldOf(Position)); }
fragment
  void main() {
      vec3 base = texture(_MainTex, place).rgb * painted.rgb * _Color.rgb;
      float middle = clamp(1.0 - shape.y, 0.0, 1.0);
      vec3 color = base * _GlowColor.rgb + (base * 0.5 + 0.5) * _GlowColor.rgb * (middle * middle * (_GlowStrength - 1.0));
      Result = vec4(Shown(color), 1.0);
  }
