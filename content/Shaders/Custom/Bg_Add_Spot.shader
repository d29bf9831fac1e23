# Light in the air: a beam, which is a flat card that SpotCtrl turns to the camera, or the glow of the lamp itself. Its brightness
# depends on the angle between the beam and the way to the camera: _Bri0 to _Bri5 at 0, _Deg1 to _Deg4 and 180 degrees.
shader "Custom/Bg_Add_Spot"
queue 3000
tag RenderType Transparent
texture _MainTex white
color _Color 0 0 0 1
number _Irogae 1
number _Strength 0.5
number _Rays 0
number _Size 0
number _MarkOp 0
number _Deg1 10
number _Deg2 35
number _Deg3 160
number _Deg4 175
number _Bri0 0
number _Bri1 0
number _Bri2 1
number _Bri3 1
number _Bri4 0
number _Bri5 0
global _FadeLumethColV
global _FadeColV
global _StageScreen
global _StageBack
global _StageSides
global _StageFloor
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
  blend one one
  depthwrite off
  stencil ref 1 pass _MarkOp
vertex
  out vec2 place;
  out float half_;
  out vec3 color;
  float Between(float at, float a, float b) { return clamp((at - a) / max(b - a, 0.001), 0.0, 1.0); }
  void main() {
      vec3 root = WorldOf(vec3(0.0)), along = normalize(mat3(ToWorld) * vec3(-1.0, 0.0, 0.0));
      float angle = degrees(acos(clamp(dot(along, normalize(Eye.xyz - root)), -1.0, 1.0)));
      float bright = angle < _Deg1 ? mix(_Bri0, _Bri1, Between(angle, 0.0, _Deg1)) : angle < _Deg2 ? mix(_Bri1, _Bri2, Between(angle, _Deg1, _Deg2))
                   : angle < _Deg3 ? mix(_Bri2, _Bri3, Between(angle, _Deg2, _Deg3)) : angle < _Deg4 ? mix(_Bri3, _Bri4, Between(angle, _Deg3, _Deg4))
                   : mix(_Bri4, _Bri5, Between(angle, _Deg4, 180.0));
      // A beam's card gets wider. The place on it is right only if the half width is interpolated, too.
      half_ = _Size > 0.0 ? 1.0 : abs(Position.y) + 0.0001;
      place = vec2(Coordinate.x * half_, Coordinate.y);
      vec3 world = WorldOf(Position);
      if (_Size > 0.0) {  // a glow always faces the camera
          vec3 right = vec3(ToView[0][0], ToView[1][0], ToView[2][0]), up = vec3(ToView[0][1], ToView[1][1], ToView[2][1]);
          world = root + (right * Coordinate.x + up * Coordinate.y) * _Size + normalize(Eye.xyz - root) * 0.25;
      }
      float fall = _Size > 0.0 ? 1.0 : 1.0 - Coordinate.y;
      color = Faded(_Color.rgb) * (_Strength * bright * fall * (0.25 + 0.75 * fall));
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in float half_;
  in vec3 color;
  void main() {
      float light;
      if (_Size > 0.0) {
          float far = length(place), soft = max(0.0, 1.0 - far);
          light = soft * soft * soft + 2.5 * max(0.0, 0.22 - far) + 0.35 * max(0.0, 1.0 - 30.0 * abs(place.y)) * soft;
      } else {
          float across = place.x / half_, side = 1.0 - across * across;
          light = side * side;
          if (_Rays > 0.0) light *= 0.12 + 1.6 * pow(abs(cos(across * _Rays * 1.5708)), 9.0);
      }
      Result = vec4(color * light, 0.0);
  }
