# Glow sticks of the audience. All vertices of a stick lie at its holder's seat. Their normal says which they are:
#   x: pattern * 32 + (hand * 4 + stick) * 4 + corner, plus a random number of the holder; y, z: random numbers of hand and stick
# _VDL, _VDR and _VUL hold three corners of a stick for each pattern and hand.
shader "Custom/CyaMoveBB"
queue 2990
tag RenderType Transparent
texture _MainTex white
vector _VDL00 0 0 0 0
vector _VDL04 0 0 0 0
vector _VDL10 0 0 0 0
vector _VDL14 0 0 0 0
vector _VDL20 0 0 0 0
vector _VDL24 0 0 0 0
vector _VDL30 0 0 0 0
vector _VDL34 0 0 0 0
vector _VDL40 0 0 0 0
vector _VDL44 0 0 0 0
vector _VDR00 0 0 0 0
vector _VDR04 0 0 0 0
vector _VDR10 0 0 0 0
vector _VDR14 0 0 0 0
vector _VDR20 0 0 0 0
vector _VDR24 0 0 0 0
vector _VDR30 0 0 0 0
vector _VDR34 0 0 0 0
vector _VDR40 0 0 0 0
vector _VDR44 0 0 0 0
vector _VUL00 0 0 0 0
vector _VUL04 0 0 0 0
vector _VUL10 0 0 0 0
vector _VUL14 0 0 0 0
vector _VUL20 0 0 0 0
vector _VUL24 0 0 0 0
vector _VUL30 0 0 0 0
vector _VUL34 0 0 0 0
vector _VUL40 0 0 0 0
vector _VUL44 0 0 0 0
vector _CPs 0.2 0.4 0.6 0.8
vector _CamPosi 0 0 0 0
number _SilRatio 1
number _CyaBriAdd 0
number _CyaBriMul 1
color _UoColor 1 0.5 0.1 1
number _UoRatio 0
global _FadeLumethColV
global _FadeColV
global _StageScreen
global _StageBack
global _StageSides
global _StageFloor
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
  const float Forearm = 0.85;  // of the near rows: its length, in those of the stick that continues it
pass
  cull off
  blend multiplied
  depthwrite off
  stencil ref 1 pass replace
vertex
  out vec2 place;
  out float slender;
  out float near;
  out vec3 color;
  out vec3 sleeve;
  void main() {
      int code = int(Normal.x), stick = code / 4 % 4, corner = code % 4, which = code / 32 * 2 + code / 16 % 2;
      vec4 downLeft[10] = vec4[10](_VDL00, _VDL04, _VDL10, _VDL14, _VDL20, _VDL24, _VDL30, _VDL34, _VDL40, _VDL44);
      vec4 downRight[10] = vec4[10](_VDR00, _VDR04, _VDR10, _VDR14, _VDR20, _VDR24, _VDR30, _VDR34, _VDR40, _VDR44);
      vec4 upLeft[10] = vec4[10](_VUL00, _VUL04, _VUL10, _VUL14, _VUL20, _VUL24, _VUL30, _VUL34, _VUL40, _VUL44);
      vec3 left = downLeft[which].xyz, right = downRight[which].xyz, along = upLeft[which].xyz - left, foot = (left + right) * 0.5;
      // The number of sticks in this hand.
      int count = int(Normal.y > _CPs.x) + int(Normal.y > _CPs.y) + int(Normal.y > _CPs.z) + int(Normal.y > _CPs.w);
      bool isHeld = stick < count && fract(Normal.x) <= _SilRatio;
      float fan = (float(stick) - float(count - 1) * 0.5) * 0.3 + (Normal.z - 0.5) * 0.35;
      along.xy = mat2(cos(fan), sin(fan), -sin(fan), cos(fan)) * along.xy;
      // z is reversed, since the audience looks toward the stage.
      vec3 hand = Position + vec3(foot.x, foot.y, -foot.z), way = vec3(along.x, along.y, -along.z);
      vec3 eye = _CamPosi.xyz - hand;
      float far = length(eye), wide = max(length(right - left) * 1.1, far * 0.0030);
      vec3 side = normalize(cross(way, eye) + vec3(0.00001, 0.0, 0.0)) * wide;
      place = vec2(float(corner % 2), float(corner / 2)) * 2.0 - 1.0;
      slender = max(length(way) / (wide * 2.0), 1.0);
      if (corner < 2 && stick == 0 && far < 12.0) place.y -= 2.0 * Forearm;
      vec3 at = hand + way * (place.y * 0.5 + 0.5) + side * place.x;
      sleeve = Faded(_StageScreen.rgb * 0.3 + _StageBack.rgb * 0.2);
      bool isSpecial = fract(Normal.z * 7.31 + Normal.y * 3.7) < _UoRatio;
      color = Faded((isSpecial ? _UoColor.rgb * 1.5 : VertexColor.rgb) * _CyaBriMul + _CyaBriAdd) * (0.75 + 0.25 * Normal.z) * clamp(1.25 - far * 0.02, 0.45, 1.0);
      near = clamp((far - 1.3) * 0.6, 0.0, 1.0);  // sticks close to the camera fade
      gl_Position = isHeld && far > 1.3 ? OnPicture(WorldOf(at)) : vec4(2.0, 2.0, 2.0, 1.0);
  }
fragment
  in vec2 place;
  in float slender;
  in float near;
  in vec3 color;
  in vec3 sleeve;
  void main() {
      // A thin rod with round ends, in its own glow. It covers others: added up, many raised sticks would be white. Its edges have a deeper
      // colour than its middle.
      float far = length(vec2(place.x, max(0.0, abs(place.y) * slender - slender + 1.0)));
      float glow = max(0.0, 1.0 - far), rod = clamp(2.6 - 6.0 * far, 0.0, 1.0);
      vec3 deep = color * color;
      // Colours are cut off at 1 before they fade. Otherwise fading yellow would turn brown.
      vec4 stick = min(vec4(deep * glow * glow * 0.6 + rod * mix(deep, color, glow * 0.6) * 0.8, rod * 0.8), 1.0);
      // The hand around its end, and the arm, which is wider toward the elbow. The stick lights them.
      float along = place.y + 1.0;
      vec2 beside = abs(vec2(place.x, along * slender * 0.75 - 0.2)) - vec2(0.12, 0.26);
      float hand = length(max(beside, 0.0)) - 0.2, arm = max(abs(place.x) - 0.22 + 0.12 * along, along);
      float inside = -min(hand, arm), body = clamp(inside * 12.0, 0.0, 1.0), edge = clamp(1.0 - inside * 5.0, 0.0, 1.0);
      vec3 skin = sleeve * (0.1 + 0.5 * edge) + deep * (0.08 + 0.3 * edge) * exp(min(along, 0.0) * 2.5) + 0.012;
      Result = mix(stick, vec4(skin, 1.0), body) * near;
  }
