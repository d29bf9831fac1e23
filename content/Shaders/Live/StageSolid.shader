# Bodies of the stage: dim in the scene's light; what glows by itself follows the fades alone.
shader "Live/StageSolid"
queue 2000
tag RenderType Opaque
texture _MainTex white
color _Color 1 1 1 1
number _Glow 0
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
  out vec3 color;
  void main() {
      vec3 world = WorldOf(Position);
      vec3 normal = normalize(mat3(ToWorld) * Normal);
      vec3 own = VertexColor.rgb * _Color.rgb;
      float light = 0.65 + 0.25 * normal.y + 0.2 * abs(normal.x);
      place = _MainTex_Place(Coordinate);
      color = _Glow > 0.0 ? Faded(own) * _Glow : InScene(own * light);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec3 color;
  void main() { Result = vec4(texture(_MainTex, place).rgb * color, 1.0); }
