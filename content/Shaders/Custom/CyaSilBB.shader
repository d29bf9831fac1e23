# People of the audience, as dark shapes with the stage's light on their edges. See CyaMoveBB for the corners.
shader "Custom/CyaSilBB"
queue 2980
tag RenderType Transparent
texture _MainTex white
vector _VDLs 0 0 0 0
vector _VDRs 0 0 0 0
vector _VULs 0 0 0 0
vector _CPs 0 0 0 0
vector _CamPosi 0 0 0 0
number _SilRatio 1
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
  blend multiplied
  depthwrite off
vertex
  out vec2 place;
  out vec3 rim;
  out vec3 body;
  void main() {
      int corner = int(Normal.x) % 4;
      vec3 at = corner == 0 ? _VDLs.xyz : corner == 1 ? _VDRs.xyz : corner == 2 ? _VULs.xyz : _VDRs.xyz + _VULs.xyz - _VDLs.xyz;
      float own = fract(Normal.x);
      vec3 eye = _CamPosi.xyz - Position;
      vec3 side = normalize(vec3(eye.z, 0.0, -eye.x));
      at.y *= 0.92 + 0.14 * own;
      place = Coordinate;
      rim = Shown(InScene(vec3(0.05, 0.06, 0.12)) + Faded(_StageScreen.rgb * 0.38 + _StageBack.rgb * 0.28 + _StageSides.rgb * 0.12));
      body = vec3(0.012, 0.011, 0.022) + rim * 0.05;
      gl_Position = own <= _SilRatio && length(eye.xz) > 1.1 ? OnPicture(WorldOf(Position + vec3(0.0, at.y, 0.0) - side * at.x)) : vec4(2.0, 2.0, 2.0, 1.0);
  }
fragment
  in vec2 place;
  in vec3 rim;
  in vec3 body;
  void main() {
      vec4 picture = _MainTex_Multiplied(place);
      Result = vec4(body * picture.a + rim * picture.r, picture.a);
  }
