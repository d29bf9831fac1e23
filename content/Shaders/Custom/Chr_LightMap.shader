shader "Custom/Chr_LightMap"
queue 2950
tag RenderType Transparent
texture _MainTex white
vectors _Colors 5
number _Stencil 2
global _FadeColV
code
  #include "Common.glsl"
pass light
  cull off
  blend add
  depthwrite off
  offset -1 -1
vertex
  out vec2 place;
  out vec4 light;
  void main() {
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(Coordinate);
      light = _Colors[clamp(int(Coordinate2.x + 0.5), 0, 4)];
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec4 light;
  void main() {
      vec4 shape = texture(_MainTex, place);
      vec3 faded = _FadeColV.w > 0.0 ? _FadeColV.rgb : vec3(1.0);
      Result = vec4(shape.rgb * light.rgb * faded, shape.a * light.a);
  }
