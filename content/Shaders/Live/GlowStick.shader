# Glow sticks of the audience. Each swings around the hand that holds it, upright to the eye.
shader "Live/GlowStick"
queue 2990
tag RenderType Transparent
texture _MainTex white
color _Color 1 1 1 1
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
  blend one one
  depthwrite off
vertex
  out vec2 place;
  out vec3 color;
  void main() {
      float own = Coordinate2.x, beat = _Beat - own * 0.12;
      // 0: side to side over two beats; 1: pumping on each beat; 2: held up, hardly moving
      float side = _Motion < 0.5 ? sin(beat * 3.14159) * 0.7 : _Motion < 1.5 ? 0.25 * sin(beat * 3.14159) : 0.12 * sin(beat * 0.8 + own * 6.0);
      float lift = _Motion > 0.5 && _Motion < 1.5 ? 0.16 * abs(cos(beat * 3.14159)) : 0.05 * abs(cos(beat * 3.14159));
      vec3 right = vec3(ToView[0][0], ToView[1][0], ToView[2][0]);
      vec3 along = right * sin(side) + vec3(0.0, cos(side), 0.0), across = right * cos(side) - vec3(0.0, sin(side), 0.0);
      vec3 world = WorldOf(Position) + vec3(0.0, lift, 0.0) + right * side * 0.12;
      world += along * Coordinate.y * Coordinate2.y + across * Coordinate.x * 0.035;
      place = vec2(Coordinate.x, Coordinate.y * 2.0 - 1.0);
      color = Faded(_Palette[int(Coordinate3.x + 0.5)].rgb);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() {
      float core = 1.0 - place.x * place.x, ends = 1.0 - pow(abs(place.y), 6.0);
      Result = vec4((color * core + vec3(0.5) * pow(core, 6.0)) * ends, 0.0);
  }
