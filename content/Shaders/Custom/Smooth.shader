# Smooths jagged edges, for pictures with one sample a pixel that are shown enlarged. An edge runs across the direction in which
# the brightness changes; colours are mixed along the edge.
shader "Custom/Smooth"
texture _MainTex white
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
  vec3 At(vec2 there) { return texture(_MainTex, there).rgb; }
  float Light(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }
  void main() {
      vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0)), aside = vec2(pixel.x, -pixel.y) / 2.0;
      float here = Light(At(place));
      float lowLeft = Light(At(place - pixel / 2.0)), highRight = Light(At(place + pixel / 2.0));
      float highLeft = Light(At(place - aside)), lowRight = Light(At(place + aside));
      vec2 along = vec2(highLeft + highRight - lowLeft - lowRight, lowLeft + highLeft - lowRight - highRight);
      float least = max((lowLeft + lowRight + highLeft + highRight) / 32.0, 1.0 / 128.0);
      along = clamp(along / (min(abs(along.x), abs(along.y)) + least), -8.0, 8.0) * pixel;
      vec3 near = (At(place - along / 6.0) + At(place + along / 6.0)) / 2.0;
      vec3 wide = near / 2.0 + (At(place - along / 2.0) + At(place + along / 2.0)) / 4.0;
      // If the wide mix is darker or brighter than all pixels around, it has reached another object.
      float light = Light(wide);
      float darkest = min(here, min(min(lowLeft, lowRight), min(highLeft, highRight)));
      float brightest = max(here, max(max(lowLeft, lowRight), max(highLeft, highRight)));
      Result = vec4(light < darkest || light > brightest ? near : wide, 1.0);
  }
