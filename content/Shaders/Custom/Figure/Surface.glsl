// The colour of a figure's surface. HAIR, FACE, OWN_COLOR, SPANGLES and MERGED select what is special to a part.
vec3 Surface(vec4 stored) {
    vec3 base = painted.rgb * _Color.rgb * _DiffuseColor.rgb;
#ifndef HAIR  // there it has glints, shade and lines, see tools/figures/hair/Strands.h
    base *= stored.rgb;
#endif
#ifdef OWN_COLOR
    base *= 1.0 - _ChrColor.rgb;
#endif
#if defined(FACE) && defined(_ISREDDISH_ON)
    base = mix(base, base * _ReddishColor.rgb * 1.5, clamp(texture(_SubTex, place).r * _ReddishIntensity, 0.0, 1.0));
#endif
#ifdef HAIR
    // Edges and inner sides are deep: darker, and more of their own hue, which is redder unless it is green or blue.
    float inner = clamp((shape.y - 1.05) * 6.0, 0.0, 1.0);
    vec3 own = base / max(max(base.r, base.g), max(base.b, 0.05));
    base *= 1.0 - (1.0 - (1.0 - LineDepth * stored.b) * (1.0 - InnerDepth * inner)) * (DeepLoss - DeepHue * own + vec3(0.0, DeepGreen * clamp(max((own.r - own.g) * 4.0 - 0.6, min(own.r, own.g) - own.b), 0.0, 1.0), 0.0));
#endif
    // Shade has the surface's own hue, more strongly than light has it.
    vec3 hue = base / max(max(base.r, base.g), max(base.b, 0.05));
#ifdef MERGED
    vec3 color = Lit(base, mix(_ClothShadeColor.rgb, _ShadeColor.rgb, skin) * (0.70 + 0.30 * hue), _Warmth * skin, 1.0);
#elif defined(HAIR)
    vec3 color = Lit(base, shadeHue, _Warmth, 1.0 - StrandShade * stored.g);
#else
    vec3 color = Lit(base, _ShadeColor.rgb * (0.70 + 0.30 * hue), _Warmth, 1.0);
#endif
#ifdef HAIR
    color += (1.0 - color) * mix(hue, _BandColor.rgb, _BandColor.a) * (BandLight * stored.r * Smooth((1.0 - shape.y - BandBegins) / (BandFull - BandBegins)) * mix(BandInShade, 1.0, Smooth(shape.x)));
#endif
#ifdef SHINES
    vec3 n = normalize(normal), toLight = ToLight();
#endif
#ifdef _USEREFLECT_ON
    vec3 back = reflect(vec3(0.0, 0.0, 1.0), n);
    float gloss = Smooth((back.y - SkyFrom) * GlossEdge) * SkyLight + Smooth((dot(back, toLight) - LightFrom) * GlossEdge);
    color += (base * 0.6 + 0.25) * (gloss * _Reflection);
#endif
#ifdef SPANGLES
    // Each spangle is a small round plate, tilted at random, that shines from one direction.
    vec2 plate = floor(place * _SpanFine);
    vec2 turned = fract(sin(vec2(dot(plate, vec2(12.99, 78.23)), dot(plate, vec2(39.35, 11.14)))) * 43758.5) - 0.5;
    vec2 away = place * _SpanFine - plate - 0.5 + turned * 0.35;
    float facing = dot(normalize(n + vec3(turned * 1.3, 0.0)), normalize(toLight + vec3(0.0, 0.0, -1.0)));
    float shine = Smooth((facing - 0.86) * 7.0) * Smooth(1.25 - dot(away, away) * 5.0);
    color += (base * 0.5 + 0.5) * (shine * _SpanShine);
#endif
#if defined(_SUBADD_ON) && !defined(FACE)
    vec4 more = texture(_SubTex, place);
    color += more.rgb * more.a;
#endif
    return Shown(Rimmed(color, base));
}
