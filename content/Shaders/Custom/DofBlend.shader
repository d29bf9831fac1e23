# Replaces what is out of focus by blurred copies of the picture. The four depths run from before the focus to behind it; between
# the middle two, all is sharp.
shader "Custom/DofBlend"
texture _MainTex white
texture _SubTex1 white
texture _SubTex2 white
texture _DepthTex white
number _Depth0 0
number _Depth1 0
number _Depth2 1
number _Depth3 1
toggle _SoftDof 0
toggle _DispBand 0
pass
  cull off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  void main() {
      place = Coordinate;
      gl_Position = ViewProjection * vec4(Position, 1.0);
  }
fragment
  in vec2 place;
  float Between(float at, float a, float b) { return clamp((at - a) / max(b - a, 0.000001), 0.0, 1.0); }
  void main() {
      float depth = texture(_DepthTex, place).r;
      float away = max(1.0 - Between(depth, _Depth0, _Depth1), Between(depth, _Depth2, _Depth3));
      #ifdef _SOFTDOF_ON
      away *= 0.55;
      #endif
      vec3 color = mix(mix(texture(_MainTex, place).rgb, texture(_SubTex1, place).rgb, min(away * 2.0, 1.0)), texture(_SubTex2, place).rgb, max(away * 2.0 - 1.0, 0.0));
      #ifdef _DISPBAND_ON
      color = mix(color, vec3(1.0, 0.3, 0.2), 0.4 * (1.0 - away));
      #endif
      Result = vec4(color, 1.0);
  }
