# Mixes the content of a mask with what was there before, along the mask's soft edge. The first pass dims the content, the second
# adds the rest from the copy in _Behind.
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
