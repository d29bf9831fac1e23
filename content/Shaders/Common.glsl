vec3 WorldOf(vec3 position) { return (ToWorld * vec4(position, 1.0)).xyz; }
vec4 OnPicture(vec3 world) { return ViewProjection * vec4(world, 1.0); }

// Distance ahead of the eye, for fog.
float AheadOf(vec3 world) { return dot(world - Eye.xyz, EyeAhead.xyz); }

// Mixes a colour with the fog, if that is on. `alpha` is 1 or, for a colour that is multiplied by its alpha, that alpha.
vec3 Fogged(vec3 color, float ahead, float alpha) {
    float clear = clamp((FogRange.y - ahead) / max(FogRange.y - FogRange.x, 0.0001), 0.0, 1.0);
    return mix(color, FogColor.rgb * alpha, (1.0 - clear) * FogColor.a);
}
