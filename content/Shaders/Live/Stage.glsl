// Shared by the shaders of a stage. GlobalColorCtrl sends the scene's colours doubled, so grey changes nothing.
vec3 InScene(vec3 color) { return color * _FadeLumethColV.rgb; }
vec3 Faded(vec3 color) { return color * _FadeColV.rgb; }

// The light on a vertex, as worked out when the stage was built: a fixed part, and its share of each source that changes.
vec3 LightOn(vec3 own, vec2 screenAndBack, vec2 sidesAndFloor) {
    vec3 moving = _StageScreen.rgb * screenAndBack.x + _StageBack.rgb * screenAndBack.y + _StageSides.rgb * sidesAndFloor.x + _StageFloor.rgb * sidesAndFloor.y;
    return InScene(own) + Faded(moving);
}

// Bright light turns pale instead of being cut off.
vec3 Shown(vec3 light) {
    light = 1.0 - exp(-light * 1.3);
    return light;
}

// Noise that hides the steps in soft changes of dark colours.
vec3 Grain(vec2 pixel) { return vec3((fract(52.98 * fract(dot(pixel, vec2(0.0671, 0.00584)))) - 0.5) / 200.0); }
