# Particles of light: added to what lies behind them, without covering it.
shader "Engine/ParticleAdd"
queue 3000
tag RenderType Transparent
texture _MainTex white
color _Color 1 1 1 1
code
  #include "Common.glsl"
pass
  cull off
  blend one one
  depthwrite off
vertex
  out vec2 place;
  out vec4 color;
  out float ahead;
  void main() {
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(Coordinate);
      color = VertexColor * _Color * Tint;
      ahead = AheadOf(world);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec4 color;
  in float ahead;
  void main() {
      vec4 shown = _MainTex_Multiplied(place);
      float clear = clamp((FogRange.y - ahead) / max(FogRange.y - FogRange.x, 0.0001), 0.0, 1.0);
      Result = vec4(shown.rgb * color.rgb * color.a * mix(1.0, clear, FogColor.a), 0.0);
  }
