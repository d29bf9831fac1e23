# A beam of light, seen from whatever side: its mesh is one line with widths.
shader "Live/StageBeam"
queue 3001
tag RenderType Transparent
texture _MainTex white
color _Color 0 0 0 1
number _Strength 0.5
global _FadeLumethColV
global _FadeColV
global _SongBeat
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
  blend one one
  depthwrite off
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      vec3 world = WorldOf(Position), along = normalize(mat3(ToWorld) * Normal);
      vec3 side = normalize(cross(along, world - Eye.xyz));
      place = Coordinate;
      color = Faded(_Color.rgb * _Strength);
      gl_Position = OnPicture(world + side * Coordinate.x * Coordinate2.x * 0.5);
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      float side = 1.0 - place.x * place.x, fall = 1.0 - place.y;
      Result = vec4(color * side * side * fall * fall, 0.0);
  }
