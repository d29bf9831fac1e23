# A lit figure in two tones with an outline. Tangents hold the smoothed normals that the outline follows.
shader "Engine/Figure"
queue 2000
tag RenderType Opaque
texture _MainTex white
color _Color 1 1 1 1
color _ShadeColor 0.78 0.72 0.82 1
color _OutlineColor 0.25 0.16 0.2 1
vector _LightFrom -0.4 0.6 -0.7 0
number _Outline 0.003
code
  #include "Common.glsl"
pass outline
  cull front
vertex
  out float ahead;
  void main() {
      vec3 world = WorldOf(Position);
      vec3 smoothed = dot(Tangent.xyz, Tangent.xyz) > 0.01 ? Tangent.xyz : Normal;
      vec3 outward = normalize(mat3(ToWorld) * smoothed + vec3(0.0, 0.0, 1e-6));
      ahead = AheadOf(world);
      gl_Position = OnPicture(world + outward * _Outline * clamp(ahead * 0.5, 0.3, 3.0));
  }
fragment
  in float ahead;
  void main() { Result = vec4(Fogged(_OutlineColor.rgb, ahead, 1.0), 1.0); }
pass body
  cull back
vertex
  out vec2 place;
  out vec4 color;
  out vec3 normal;
  out float ahead;
  void main() {
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(Coordinate);
      color = VertexColor * _Color * Tint;
      normal = mat3(ToWorld) * Normal;
      ahead = AheadOf(world);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec4 color;
  in vec3 normal;
  in float ahead;
  void main() {
      float light = dot(normalize(normal), normalize(_LightFrom.xyz));
      vec3 tone = mix(_ShadeColor.rgb, vec3(1.0), smoothstep(-0.05, 0.08, light));
      Result = vec4(Fogged(texture(_MainTex, place).rgb * color.rgb * tone, ahead, 1.0), 1.0);
  }
