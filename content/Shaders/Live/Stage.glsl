// What all of a stage shares. Grey scene colours change nothing: they come doubled.
vec3 InScene(vec3 color) { return color * _FadeLumethColV.rgb; }
vec3 Faded(vec3 color) { return color * _FadeColV.rgb; }

// The screen behind the dancers: lamps in rows that follow the beat. `place` runs over it from 0 to 1, three times as wide as high.
vec3 ScreenPicture(vec2 place, vec3 color) {
    float beat = _SongBeat.x, bar = floor(beat / 4.0), strike = exp(-3.0 * fract(beat));
    vec2 cell = floor(place * vec2(96.0, 32.0)) / vec2(96.0, 32.0);
    vec2 centre = (cell - 0.5) * vec2(3.0, 1.0);
    float kind = mod(floor(bar / 4.0), 3.0);
    float light;
    if (kind < 0.5) {
        float wave = fract(length(centre) * 1.6 - beat * 0.5);  // rings from the middle
        light = smoothstep(0.75, 1.0, wave) + 0.25 * strike;
    } else if (kind < 1.5) {
        float column = floor(cell.x * 24.0);                     // bars that jump
        float high = 0.15 + 0.75 * abs(sin(column * 1.7 + floor(beat * 2.0) * 2.3)) * (0.45 + 0.55 * strike);
        light = step(cell.y, high) * (0.35 + cell.y);
    } else {
        float stripe = fract((cell.x + cell.y * 0.35) * 6.0 - beat * 0.25);  // stripes that run across
        light = smoothstep(0.55, 0.6, stripe) * smoothstep(1.0, 0.95, stripe) * (0.5 + 0.5 * strike);
    }
    return color * (0.12 + light) + vec3(0.25) * light * light;
}
