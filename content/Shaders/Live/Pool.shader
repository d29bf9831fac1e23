# Light that falls on the deck: a soft round spot, or with MASKED the parts of it that two pictures let through.
shader "Live/Pool"
queue 2950
tag RenderType Transparent
texture _MainTex white
texture _SubTex white
color _Color 0 0 0 1
number _Irogae 1
number _Strength 0.5
keyword MASKED
global _FadeLumethColV
global _FadeColV
global _StageScreen
global _StageBack
global _StageSides
global _StageFloor
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
  blend one one
  depthwrite off
  offset -1 -1
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      place = Coordinate;
      color = Faded(_Color.rgb * _Strength);
      gl_Position = OnPicture(WorldOf(Position));
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      vec3 light = color * max(0.0, 1.0 - dot(place, place));
      #ifdef MASKED
      vec2 coordinate = place * 0.5 + 0.5;
      light *= texture(_MainTex, coordinate).rgb * texture(_SubTex, coordinate).r;
      #endif
      Result = vec4(light, 0.0);
  }
