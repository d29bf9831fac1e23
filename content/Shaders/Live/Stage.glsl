// What all of a stage shares. Scene colours come doubled: grey changes nothing.
vec3 InScene(vec3 color) { return color * _FadeLumethColV.rgb; }
vec3 Faded(vec3 color) { return color * _FadeColV.rgb; }

// A corner that was lit when the stage was built: by what never changes, and by its share of each source.
vec3 LightOn(vec3 own, vec2 screenAndBack, vec2 sidesAndFloor) {
    vec3 moving = _StageScreen.rgb * screenAndBack.x + _StageBack.rgb * screenAndBack.y + _StageSides.rgb * sidesAndFloor.x + _StageFloor.rgb * sidesAndFloor.y;
    return InScene(own) + Faded(moving);
}

// Bright light grows pale before it ends.
vec3 Shown(vec3 light) {
    light = 1.0 - exp(-light * 1.3);
    return light;
}

// So that slow changes of dark colours show no steps.
vec3 Grain(vec2 pixel) { return vec3((fract(52.98 * fract(dot(pixel, vec2(0.0671, 0.00584)))) - 0.5) / 200.0); }
