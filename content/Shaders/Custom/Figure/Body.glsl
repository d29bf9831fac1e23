LINK vec2 place;
LINK vec3 normal, smoothed, toEye;  // as the eye sees them: x right, y up, z ahead
LINK vec3 painted;
LINK float ahead;
#ifdef MERGED
LINK float skin;
#endif

#ifdef VERTEX
void PlaceBody(vec3 world) {
    place = _MainTex_Place(Coordinate);
    painted = VertexColor.rgb;
    mat3 turn = mat3(ToView) * mat3(ToWorld);
    normal = turn * Normal;
    smoothed = turn * SmoothNormal();
    vec3 seen = (ToView * vec4(world, 1.0)).xyz;
    toEye = Eye.w > 0.5 ? vec3(0.0, 0.0, -1.0) : -normalize(seen);
    ahead = seen.z;
#ifdef MERGED
    skin = Coordinate3.x;
#endif
    gl_Position = OnPicture(world);
}
#else
// Lights of scenes come from near the eye. Moved to their side, they leave some shade to see.
vec3 ToLight() { return normalize(vec3(-2.6 * _Light.xy, -_Light.z)); }

// Two tones with a soft border, and a little warmth where they meet.
vec3 Lit(vec3 base, vec3 shade, float warmth, vec3 n, vec3 toLight) {
    float light = dot(n, toLight) * 0.5 + 0.5;
    float lit = smoothstep(_ToneEdge - _ToneSoft, _ToneEdge + _ToneSoft, light);
    vec3 color = base * mix(shade * (0.90 + 0.2 * light), vec3(0.93 + 0.07 * light), lit);
    return color + base * vec3(1.0, 0.25, 0.0) * (warmth * lit * (1.0 - lit) * 4.0);
}

// Light from behind, along the edge on its side.
vec3 Rimmed(vec3 color, vec3 base) {
    vec3 n = normalize(smoothed);
    vec2 from = normalize(-_RimLight.xy + vec2(1e-4));
    float edge = smoothstep(0.66, 0.80, 1.0 - dot(n, toEye));
    float side = smoothstep(0.15, 0.65, dot(n.xy, from));
    return color + _RimColor.rgb * (base * 0.6 + 0.15) * (edge * side * _RimLightOn);
}
#endif
