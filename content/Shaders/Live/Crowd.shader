# Heads of the audience, dark before the light of the stage. They bob to the beat.
shader "Live/Crowd"
queue 2100
tag RenderType Opaque
texture _MainTex white
color _Color 0.05 0.04 0.09 1
number _Beat 0
number _Motion 0
vectors _Palette 5
global _FadeLumethColV
global _FadeColV
global _SongBeat
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
vertex
  out vec3 color;
  void main() {
      vec3 world = WorldOf(Position);
      world.y += 0.035 * abs(sin((_Beat - Coordinate2.x * 0.15) * 3.14159));
      color = Faded(_Color.rgb + _Palette[0].rgb * 0.05 * max(Coordinate.y, 0.0) * 5.0);
      gl_Position = OnPicture(world);
  }
fragment
  in vec3 color;
  void main() { Result = vec4(color, 1.0); }
