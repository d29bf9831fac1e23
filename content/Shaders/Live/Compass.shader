# Light whose colour depends on its direction from a point on the screen: eight colours around that, turned by _Sin and _Cos.
shader "Live/Compass"
queue 3000
tag RenderType Transparent
texture _MainTex white
number _OriginX 0
number _OriginY 0
number _Aspect 0.5625
number _Sin 0
number _Cos 1
color _ColUU 1 1 1 1
color _ColUL 1 1 1 1
color _ColLL 1 1 1 1
color _ColDL 1 1 1 1
color _ColDD 1 1 1 1
color _ColDR 1 1 1 1
color _ColRR 1 1 1 1
color _ColUR 1 1 1 1
pass
  cull off
  blend one one
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  out vec4 color;
  void main() {
      place = _MainTex_Place(Coordinate);
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
      vec2 way = (gl_Position.xy / gl_Position.w - vec2(_OriginX, _OriginY)) * vec2(1.0, _Aspect);
      way = vec2(_Cos * way.x + _Sin * way.y, _Cos * way.y - _Sin * way.x);
      vec4 colors[8] = vec4[8](_ColUU, _ColUL, _ColLL, _ColDL, _ColDD, _ColDR, _ColRR, _ColUR);
      float at = mod(atan(-way.x, way.y) / 0.7853982 + 8.0, 8.0);
      int from = int(at) % 8;
      color = mix(colors[from], colors[(from + 1) % 8], fract(at)) * VertexColor * Tint;
  }
fragment
  in vec2 place;
  in vec4 color;
  void main() { Result = vec4(_MainTex_Multiplied(place).rgb * color.rgb * color.a, 0.0); }
