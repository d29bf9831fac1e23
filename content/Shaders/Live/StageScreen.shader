# The LED screen.
shader "Live/StageScreen"
queue 2000
tag RenderType Opaque
texture _MainTex white
color _Color 0 0 0 1
global _FadeLumethColV
global _FadeColV
global _SongBeat
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
vertex
  out vec2 place;
  void main() {
      place = Coordinate;
      gl_Position = OnPicture(WorldOf(Position));
  }
fragment
  in vec2 place;
  void main() {
      vec2 lamp = abs(fract(place * vec2(96.0, 32.0)) - 0.5);
      float lit = smoothstep(0.5, 0.3, max(lamp.x, lamp.y));
      Result = vec4(Faded(ScreenPicture(place, _Color.rgb)) * (0.35 + 0.65 * lit), 1.0);
  }
