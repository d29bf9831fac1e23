# A wall of mirror: a surface as in Room/Surface, over which lies what rooms/Mirror.h sees of the idols. That picture has left and
# right turned around.
shader "Room/Mirror"
queue 2000
tag RenderType Opaque
texture _MainTex white
texture _LightTex white
texture _Reflection clear
number _Cull 2
code
  #include "Common.glsl"
pass
  cull _Cull
vertex
  out vec4 color;
  out vec4 place;
  void main() {
      vec3 world = WorldOf(Position);
      float edge = 1.0 - abs(dot(normalize(mat3(ToWorld) * Normal), normalize(world - Eye.xyz)));
      color = vec4(VertexColor.rgb, VertexColor.a * edge * edge * edge);
      place = vec4(Coordinate, Coordinate2);
      gl_Position = OnPicture(world);
  }
fragment
  in vec4 color;
  in vec4 place;
  void main() {
      vec3 light = texture(_LightTex, place.zw).rgb * 1.5;
      vec3 glass = texture(_MainTex, place.xy).rgb * color.rgb * light + light * color.a;
      vec2 at = gl_FragCoord.xy / PictureSize.xy;
      vec4 idols = texture(_Reflection, vec2(1.0 - at.x, at.y));
      Result = vec4(mix(glass, idols.rgb / max(idols.a, 0.01), idols.a * 0.62), 1.0);
  }
