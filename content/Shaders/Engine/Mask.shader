# Marks where a mask's picture covers enough of a pixel.
shader "Engine/Mask"
queue 3000
texture _MainTex white
number _Least 0.5
pass
  cull off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  void main() {
      place = _MainTex_Place(Coordinate);
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  void main() {
      if (texture(_MainTex, place).a < _Least) discard;
      Result = vec4(1.0);
  }
