# Adds the glow to the picture, and a flare: light that comes in from one side of the picture.
shader "Custom/ScreenBlend"
texture _MainTex white
texture _ColorBuffer white
number _Intensity 7
toggle _BlankMainTex 0
toggle _FlareOn 1
toggle _FlareTest 0
toggle _FlareAlpha 0
number _FlareSin 0
number _FlareCos -1
number _FlareWidth 1
number _WoH 1.78
color _FlareColor 0.3 0.3 0.3 1
number _FlareMag 2
pass
  cull off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out float from;
  void main() {
      place = Coordinate;
      vec2 aside = (Coordinate - 0.5) * vec2(_WoH, 1.0);
      from = dot(aside, vec2(_FlareSin, -_FlareCos)) + 0.5;
      gl_Position = ViewProjection * vec4(Position, 1.0);
  }
fragment
  in vec2 place;
  in float from;
  void main() {
      vec3 color = texture(_ColorBuffer, place).rgb;
      #ifndef _BLANKMAINTEX_ON
      vec3 glow = texture(_MainTex, place).rgb * (_Intensity * 0.14);
      color += glow * (1.0 - min(color, vec3(1.0)));
      #endif
      #ifdef _FLAREON_ON
      float light = clamp((from - 1.0) / max(_FlareWidth, 0.01) + 1.0, 0.0, 1.0);
      #ifdef _FLARETEST_ON
      color = vec3(light);
      #endif
      color += _FlareColor.rgb * (_FlareMag * 0.07 * light * light) * (1.0 - color);
      #endif
      Result = vec4(color, 1.0);
  }
