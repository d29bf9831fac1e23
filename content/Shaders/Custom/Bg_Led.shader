# An LED screen. It shows a part of its texture in the song's colours or, with _Live, the middle dancer twice.
shader "Custom/Bg_Led"
queue 2010
tag RenderType Opaque
texture _MainTex white
texture _SubTex white
number _SubBrightness 0
color _Color 0 0 0 1
color _LerpTargetColor 0 0 0 0
number _Irogae 0
number _Live 0
vector _Dots 120 50 0 0
global _FadeLumethColV
global _FadeColV
global _StageScreen
global _StageBack
global _StageSides
global _StageFloor
global _StageSinger
code
  #include "Common.glsl"
  #include "Live/Stage.glsl"
pass
  cull off
vertex
  out vec2 place;
  out vec2 own;
  out vec2 lamp;
  out float far;
  out float deep;
  out vec3 tint;
  out vec3 singer;  // the dancer's middle in the previous picture, and her height
  out float isHere;
  vec2 Seen(vec3 world) {
      vec4 at = OnPicture(world);
      return 0.5 + 0.5 * at.xy / at.w;
  }
  void main() {
      // The colour tints the picture. Its strength dims the picture, but less than it dims lamps.
      float strength = max(_Color.r, max(_Color.g, _Color.b));
      tint = (0.62 * strength + 0.62 * _Color.rgb) * pow(max(strength, 0.0001), -0.4);
      vec3 world = WorldOf(Position);
      place = _MainTex_Place(mix(vec2(0.01), vec2(0.99), Coordinate));
      own = Coordinate;
      lamp = Coordinate * _Dots.xy;
      far = clamp(AheadOf(world) * 0.17 - 0.35, 0.0, 1.0);
      deep = max(-world.y, 0.0);
      vec2 hips = (_StageSinger.xy - _MainTex_Tiling.zw) / _MainTex_Tiling.xy, hands = (_StageSinger.zw - _MainTex_Tiling.zw) / _MainTex_Tiling.xy;
      float tall = min(hands.y - hips.y, 1.0);
      singer = vec3(clamp(0.5 * (hips + hands), vec2(0.0, 0.5 * tall), vec2(1.0, 1.0 - 0.5 * tall)), tall);
      // Just after a change of shots, the previous picture was taken from elsewhere. Then the screen shows nobody.
      isHere = step(distance(vec4(Seen(vec3(0.0, 0.7, 0.6)), Seen(vec3(0.0, 2.2, 0.6))), _StageSinger), 0.05);
      gl_Position = OnPicture(world);
  }
fragment
  in vec2 place;
  in vec2 own;
  in vec2 lamp;
  in float far;
  in float deep;  // depth below the deck, where only the mirrored screen is
  in vec3 tint;
  in vec3 singer;
  in float isHere;
  // She is seen on both sides of herself, fading out towards her neighbours. This screen writes alpha 0, which leaves it out here.
  // Otherwise it would show itself again and again.
  vec3 Live() {
      float aside = abs(own.x - 0.5) * _Dots.x / _Dots.y - 0.7;  // in heights of the screen
      vec4 picture = texture(_MainTex, _MainTex_Place(singer.xy + singer.z * vec2(aside, own.y - 0.5)));
      vec3 ground = mix(vec3(0.22, 0.16, 0.42), tint, 0.25) * (0.35 + 0.65 * own.y);
      return mix(ground, picture.rgb * 0.8, picture.a * isHere * (1.0 - smoothstep(0.2, 0.38, abs(aside))));
  }
  vec3 Film() {
      vec3 picture = texture(_MainTex, place).rgb;
      float bright = max(picture.r, max(picture.g, picture.b));
      vec3 light = mix(picture * tint, _LerpTargetColor.rgb * bright, _LerpTargetColor.a) + bright * bright * tint * 0.35;
      // Very bright light is dimmed, so that its colours and details stay visible.
      float most = max(light.r, max(light.g, light.b));
      return most > 0.65 ? light * ((1.0 - 0.35 * exp((0.65 - most) / 0.35)) / most) : light;
  }
  // In the floor's reflection, the screen's edges are soft, and its upper parts are darker.
  float Mirrored() {
      vec2 rim = smoothstep(vec2(0.0), vec2(0.14, 0.3), min(own, 1.0 - own));
      return rim.x * rim.y * exp(-0.12 * deep);
  }
  // For developers: a grid, with a cell for each repetition of the second picture.
  float Net() {
      vec2 mesh = abs(fract(_SubTex_Place(own)) - 0.5);
      return smoothstep(0.44, 0.48, max(mesh.x, mesh.y));
  }
  void main() {
      vec3 light = _Live > 0.5 ? Live() : Film();
      if (_SubBrightness > 0.0) light += _SubBrightness * Net() * texture(_SubTex, own).rgb;
      if (deep > 0.0) light *= Mirrored();
      vec2 aside = abs(fract(lamp) - 0.5);
      float lit = clamp(2.3 - 4.2 * max(aside.x, aside.y), 0.7, 1.0);
      Result = vec4(Faded(light * mix(lit * 1.1, 0.95, far)) + Grain(gl_FragCoord.xy), 1.0 - _Live);
  }
