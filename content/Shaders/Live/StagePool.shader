# Light that falls on the floor, and lamps' own glow: round and soft.
shader "Live/StagePool"
queue 2950
tag RenderType Transparent
texture _MainTex white
color _Color 0 0 0 1
number _Strength 1
number _Ring 0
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
      float far = length(place), soft = max(0.0, 1.0 - far);
      float spokes = 0.6 + 0.4 * cos(atan(place.y, place.x) * 8.0);
      float light = mix(soft * soft, smoothstep(1.0, 0.85, far) * smoothstep(0.2, 0.7, far) * spokes, _Ring);
      Result = vec4(color * light, 0.0);
  }
