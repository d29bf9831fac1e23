# Mixes a picture with a blurred copy, so that all of it is a little blurred.
shader "Custom/TopBlurBlend"
texture _MainTex white
texture _SubTex white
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
  void main() { Result = vec4(mix(texture(_MainTex, place).rgb, texture(_SubTex, place).rgb, 0.6), 1.0); }
