# Blurs a picture along one axis.
shader "Custom/BlurAndFlares2"
texture _MainTex white
vector _Offsets 0 0 0 0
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
  void main() {
      vec2 step = _Offsets.xy;
      vec4 sum = texture(_MainTex, place) * 0.28;
      sum += (texture(_MainTex, place + step * 1.4) + texture(_MainTex, place - step * 1.4)) * 0.22;
      sum += (texture(_MainTex, place + step * 3.4) + texture(_MainTex, place - step * 3.4)) * 0.14;
      Result = sum;
  }
