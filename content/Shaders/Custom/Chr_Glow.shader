shader "Custom/Chr_Glow"
include "Custom/Figure/Values.part"
color _GlowColor 1 1 1 1
number _GlowStrength 1.6
include "Custom/Figure/Outline.part"
code
  #include "Custom/Figure/Body.glsl"
pass body
  cull back
  stencil ref 1 pass replace
vertex
  void main() { PlaceBody(WorldOf(Position)); }
fragment
  void main() {
      vec3 base = texture(_MainTex, place).rgb * painted.rgb * _Color.rgb;
      vec3 color = base * _GlowColor.rgb;
      Result = vec4(Shown(color), 1.0);
  }
