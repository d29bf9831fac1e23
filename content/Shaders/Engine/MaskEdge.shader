# Along a mask's soft edge, brings back what lay behind in the place of what was drawn over it: first that is dimmed,
# then the rest is added.
shader "Engine/MaskEdge"
queue 3000
texture _MainTex white
texture _Behind clear
pass
  cull off
  blend zero sourcealpha zero sourcealpha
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
      float part = texture(_MainTex, place).a;
      if (part > 0.998) discard;
      Result = vec4(part);
  }
pass
  cull off
  blend one one one one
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
      float part = texture(_MainTex, place).a;
      if (part > 0.998) discard;
      Result = texelFetch(_Behind, ivec2(gl_FragCoord.xy), 0) * (1.0 - part);
  }
