# The stage's floor: dark and polished, so that the screen behind shines in it.
shader "Live/StageFloor"
queue 2000
tag RenderType Opaque
texture _MainTex white
color _Color 0.10 0.09 0.16 1
color _Screen 0 0 0 1
global _FadeLumethColV
global _FadeColV
global _SongBeat
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
vertex
  out vec3 world;
  out vec2 place;
  void main() {
      world = WorldOf(Position);
      place = Coordinate;
      gl_Position = OnPicture(world);
  }
fragment
  in vec3 world;
  in vec2 place;
  void main() {
      float far = length(place);
      float line = smoothstep(0.985, 1.0, max(abs(fract(world.x * 0.5) - 0.5), abs(fract(world.z * 0.5) - 0.5)) * 2.0);
      vec3 color = InScene(_Color.rgb * (1.5 - far) + vec3(0.05, 0.05, 0.08) * line);
      // Where the mirrored look meets the screen's wall.
      vec3 look = normalize(world - Eye.xyz);
      look.y = abs(look.y);
      float way = (world.z + 7.0) / max(-look.z, 0.02);
      vec3 hit = world + look * way;
      float shine = pow(1.0 - look.y, 3.0) * step(look.z, 0.0) * smoothstep(5.5, 0.0, hit.y) * smoothstep(9.0, 6.0, abs(hit.x));
      color += Faded(_Screen.rgb) * shine * 0.55;
      Result = vec4(color, 1.0);
  }
