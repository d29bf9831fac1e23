# Marks where a mask's picture covers at least half a pixel.
shader "Engine/Mask"
queue 3000
texture _MainTex white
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
      if (texture(_MainTex, place).a < 0.5) discard;
      Result = vec4(1.0);
  }
