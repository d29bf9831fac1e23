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
      vec2 at = vec2(1.0 - gl_FragCoord.x / PictureSize.x, gl_FragCoord.y / PictureSize.y);
      vec4 idols = texture(_Reflection, at);
      if (idols.a > 0.0) {  // the picture is shown enlarged: one look would show its pixels
          vec2 soft = 0.5 / vec2(textureSize(_Reflection, 0)), aside = vec2(soft.x, -soft.y);
          idols = (texture(_Reflection, at + soft) + texture(_Reflection, at - soft) + texture(_Reflection, at + aside) + texture(_Reflection, at - aside))
              * (0.25 * min(idols.a * 4.0, 1.0));
      }
      Result = vec4(glass * (1.0 - idols.a * 0.62) + idols.rgb * 0.62, 1.0);
  }
