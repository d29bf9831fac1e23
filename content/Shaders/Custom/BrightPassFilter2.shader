# Keeps only the part of a picture's brightness that is above a threshold.
shader "Custom/BrightPassFilter2"
texture _MainTex white
vector _Threshhold 0 0 0 0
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
  void main() { Result = vec4(max(texture(_MainTex, place).rgb - _Threshhold.rgb, vec3(0.0)), 1.0); }
