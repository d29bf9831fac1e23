# Rooms of the home. Their light was worked out when they were built. Large flat surfaces have it in _LightTex, all others in
# their vertices.
shader "Room/Surface"
queue 2000
tag RenderType Opaque
texture _MainTex white
texture _LightTex white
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
      Result = vec4(texture(_MainTex, place.xy).rgb * color.rgb * light + light * color.a, 1.0);
  }
