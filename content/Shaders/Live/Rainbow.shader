# An arc of light with five colours, each in its own direction from a point on the screen. _P0 to _P4 are the slopes of
# these directions, relative to the direction (_AcrossX, _AcrossY).
shader "Live/Rainbow"
queue 3000
tag RenderType Transparent
number _OriginX 0
number _OriginY 0
number _Aspect 0.5625
number _AcrossX 1
number _AcrossY 0
number _P0 -1
number _P1 -0.5
number _P2 0
number _P3 0.5
number _P4 1
color _Col0 1 1 1 1
color _Col1 1 1 1 1
color _Col2 1 1 1 1
color _Col3 1 1 1 1
color _Col4 1 1 1 1
pass
  cull off
  blend one one
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec2 fromMiddle;
  void main() {
      place = Coordinate;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
      vec2 way = (gl_Position.xy / gl_Position.w - vec2(_OriginX, _OriginY)) * vec2(1.0, _Aspect);
      fromMiddle = vec2(dot(way, vec2(_AcrossX, _AcrossY)), dot(way, vec2(-_AcrossY, _AcrossX)));
  }
fragment
  in vec2 place;
  in vec2 fromMiddle;
  void main() {
      float way = fromMiddle.y / max(abs(fromMiddle.x), 0.0001);
      vec3 color = mix(_Col0.rgb, _Col1.rgb, smoothstep(_P0, _P1, way));
      color = mix(color, _Col2.rgb, smoothstep(_P1, _P2, way));
      color = mix(color, _Col3.rgb, smoothstep(_P2, _P3, way));
      color = mix(color, _Col4.rgb, smoothstep(_P3, _P4, way));
      float across = 1.0 - abs(place.x * 2.0 - 1.0), end = smoothstep(-3.5, _P0, way) * (1.0 - smoothstep(_P4, _P4 + 0.1, way));
      Result = vec4((color + pow(across, 4.0) * 0.6) * across * end * Tint.rgb * Tint.a, 0.0);
  }
