# Copies a picture where the stencil lets it through.
shader "Custom/StencilOp"
texture _MainTex white
number _StencilRef 1
number _StencilComp 3
number _StencilOp 0
pass
  cull off
  depthtest off
  depthwrite off
  stencil ref _StencilRef test _StencilComp pass _StencilOp
vertex
  out vec2 place;
  void main() {
      place = Coordinate;
      gl_Position = ViewProjection * vec4(Position, 1.0);
  }
fragment
  in vec2 place;
  void main() { Result = vec4(texture(_MainTex, place).rgb, 1.0); }
