// What every part of a figure looks like; HAIR, FACE, OWN_COLOR, SPANGLES and MERGED say what is special.
vec3 Surface(vec4 stored) {
    vec3 n = normalize(normal), toLight = ToLight();
    vec3 base = stored.rgb * painted * _Color.rgb * _DiffuseColor.rgb;
#ifdef OWN_COLOR
    base *= 1.0 - _ChrColor.rgb;
#endif
#ifdef FACE
#ifdef _ISREDDISH_ON
    base = mix(base, base * _ReddishColor.rgb * 1.5, clamp(texture(_SubTex, place).r * _ReddishIntensity, 0.0, 1.0));
#endif
    n = normalize(n + vec3(0.0, 0.0, -0.35));  // a face is flatter to light than to touch
#endif
#ifdef MERGED
    vec3 color = Lit(base, mix(_ClothShadeColor.rgb, _ShadeColor.rgb, skin), _Warmth * skin, n, toLight);
#else
    vec3 color = Lit(base, _ShadeColor.rgb, _Warmth, n, toLight);
#endif
#ifdef HAIR
    // A band around the head that keeps its height, frayed along the strands, and a thin one below it.
    float fray = sin(place.x * _BandFray) * 0.6 + sin(place.x * _BandFray * 2.7 + 1.3) * 0.4;
    float height = (n.y - _BandHeight) / _BandWidth + fray * 0.35;
    float band = smoothstep(1.0, 0.5, abs(height)) + smoothstep(0.28, 0.1, abs(height + 1.7)) * 0.5;
    band *= smoothstep(0.2, 0.8, -n.z);
    color = mix(color, mix(base, vec3(1.0), 0.75) * _BandColor.rgb, band * 0.62);
#endif
#ifdef _USEREFLECT_ON
    vec3 back = reflect(-toEye, n);
    float gloss = smoothstep(0.35, 0.55, back.y) * 0.7 + smoothstep(0.75, 0.95, dot(back, toLight));
    color += (base * 0.6 + 0.25) * (gloss * _Reflection);
#endif
#ifdef SPANGLES
    // Each little plate shines from one direction.
    vec2 plate = floor(place * _SpanFine);
    vec2 turned = fract(sin(vec2(dot(plate, vec2(12.99, 78.23)), dot(plate, vec2(39.35, 11.14)))) * 43758.5) - 0.5;
    float shine = smoothstep(0.86, 1.0, dot(normalize(n + vec3(turned * 1.3, 0.0)), normalize(toLight + toEye)));
    color += (base * 0.5 + 0.5) * (shine * _SpanShine);
#endif
#if defined(_SUBADD_ON) && !defined(FACE)
    vec4 more = texture(_SubTex, place);
    color += more.rgb * more.a;
#endif
    color = Rimmed(color, base);
    return Fogged(Faded(color * Tint.rgb), ahead, 1.0);
}
