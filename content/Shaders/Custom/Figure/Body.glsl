#include "Custom/Figure/Numbers.glsl"
// Most is computed per vertex, since pixels cost software drivers much.
LINK vec2 place;
LINK vec4 painted;  // the vertex's colour, and how much fog lies before it
#ifdef HAIR
LINK vec3 shadeHue; // a factor for the colour of what lies in shade
#endif
LINK vec4 shape;    // x: 0 shade, 1 light; y: 0 facing the eye, 1 at the edge; z: toward the light from behind; w: as y, for that light
#ifdef MERGED
LINK float skin;
#endif
#if defined(SPANGLES) || defined(_USEREFLECT_ON)
#define SHINES 1
LINK vec3 normal;   // in the camera's space: x right, y up, z ahead
#endif

// Scenes have their light near the camera. Here it is moved to the side, so that some shade is visible.
vec3 ToLight() { return normalize(vec3(-2.6 * _Light.xy, -_Light.z)); }

// In lives, light comes from behind in the stage's colour, which also colours what lies in shade.
flat LINK vec4 stageRim;    // the light's pure colour, and how strong it is; elsewhere 0
flat LINK vec3 stageShade;  // a factor for the colour of shade

#ifdef VERTEX
#ifdef HAIR
// Shade is deeper and purer than the hair's colour. That of yellow and orange hair is warm, else it would be khaki.
vec3 ShadeHueOf(vec3 color) {
    vec3 own = color / max(max(color.r, color.g), max(color.b, 0.05));
    float pale = min(own.r, min(own.g, own.b)), yellow = min(own.r, own.g * 1.3) - own.b;
    float golden = clamp(yellow * 1.6, 0.0, 1.0) * clamp((own.r - own.g) * 11.0 + 0.35, 0.0, 1.0);
    // On red and brown hair, more hue would look like stains.
    float share = max(clamp((1.0 - own.r) * 10.0, 0.0, 1.0), clamp((min(own.r, own.g) - own.b - 0.2) * 5.0, 0.0, 1.0));
    float pure = mix(0.34, ShadePure / (1.0 - pale + ShadePale), share);
    return mix(_ShadeColor.rgb, vec3(0.97, 0.86, 0.88), golden) * (1.0 - (1.0 - own) * pure);
}
#endif

// Returns how far the surface faces the eye: 1 fully, 0 or less not at all.
float PlaceBody(vec3 world) {
    place = _MainTex_Place(Coordinate);
    vec3 color = VertexColor.rgb, seen = (ToView * vec4(world, 1.0)).xyz;
    float least = LeastWidth(seen.z);
#ifdef FACE
    // On drawn lines, the tangent is short and leads from the line's middle to this vertex.
    float wide = length(Tangent.xyz), shown = max(wide, 0.5 * least);
    if (wide > 0.0 && wide < 0.1) {
        world += mat3(ToWorld) * (Tangent.xyz * (shown / wide - 1.0) + Normal * (2.0 * least));  // seen small, it would sink into the face
        color = mix(vec3(1.0, 0.906, 0.875) * _SkinTone.rgb, color, sqrt(wide / shown));
    }
#endif
    vec3 toEye = Eye.w > 0.5 ? vec3(0.0, 0.0, -1.0) : -normalize(seen);
    mat3 turn = mat3(ToView) * mat3(ToWorld);
    vec3 n = normalize(turn * Normal), smoothed = normalize(turn * SmoothNormal());
    float clear = clamp((FogRange.y - seen.z) / max(FogRange.y - FogRange.x, 0.0001), 0.0, 1.0);
    painted = vec4(color, (1.0 - clear) * FogColor.a);
#ifdef HAIR
    shadeHue = ShadeHueOf(color * _Color.rgb * _DiffuseColor.rgb);
#endif
#ifdef FACE
    vec3 flat_ = normalize(n + vec3(0.0, 0.0, -0.35));  // light on a face is computed as if it were flatter
#else
    vec3 flat_ = n;
#endif
    float light = dot(flat_, ToLight()) * 0.5 + 0.5;
#ifdef HAIR
    // The side walls of locks that are thinner than a pixel would be dark specks.
    float thin = max(least - 0.0015, 0.0);
    shape.x = (light - _ToneEdge) / (2.0 * (_ToneSoft + 60.0 * thin)) + 0.5 + min(100.0 * thin, 0.3);
#else
    shape.x = (light - _ToneEdge) / (2.0 * _ToneSoft) + 0.5;
#endif
#ifdef HAIR
    float lock = 1.0 - dot(smoothed, toEye);  // as shape.y, but of a single lock
    smoothed = n;  // these are the normals of the whole head rather than of single locks, which would each have a bright rim
#endif
    shape.y = shape.w = 1.0 - dot(smoothed, toEye);
    // The light on rims that are thinner than a pixel gets weaker, on hair sooner than elsewhere.
#ifdef HAIR
    const float rim = 0.0015;
#else
    const float rim = 0.004;
#endif
    float brightest = max(max(_RimColor.r, _RimColor.g), _RimColor.b), stage = _RimLight.w * _RimLightOn;
    stageRim = vec4(_RimColor.rgb / max(brightest, 0.01), min(brightest * 1.6, 1.0) * stage);
#ifdef FACE
    const float hue = 0.06;  // more would make skin grey
#elif defined(HAIR)
    const float hue = 0.10;  // more would make cool hair grey
#elif defined(MERGED)
    float hue = mix(0.25, 0.06, Coordinate3.x);
#else
    const float hue = 0.25;
#endif
    stageShade = mix(vec3(1.0), stageRim.rgb, hue * stage);
    shape.z = dot(smoothed.xy, normalize(-_RimLight.xy + vec2(1e-4))) * rim / max(least, rim);
#ifdef HAIR
    stageRim.a *= 0.5;  // locks have many edges
    if (stage > 0.0) shape.w = min(shape.y, lock + 0.1);  // else the whole side of loose hair would have the light's colour
    // In tools/figures/hair/Strands.cpp there are 16 strands. The band of light moves with the view, but less than the head does.
    place = vec2(Coordinate.x / 16.0, clamp((Coordinate.y + (n.y - BandHeight) * BandMoves + 6.5) / 10.0, 0.01, 0.99));
#endif
#ifdef MERGED
    skin = Coordinate3.x;
#endif
#ifdef SHINES
    normal = n;
#endif
    gl_Position = OnPicture(world);
    return dot(n, toEye);
}
#else
float Smooth(float t) { t = clamp(t, 0.0, 1.0); return t * t * (3.0 - 2.0 * t); }

// Two tones with a soft border, each a little brighter toward the light, and some warmth where they meet. open: how much light reaches it
vec3 Lit(vec3 base, vec3 shade, float warmth, float open) {
    float lit = gl_FrontFacing ? Smooth(shape.x) * open : 0.0;  // the inner side of sleeves and skirts lies in shade
    float bright = clamp(shape.x * 0.014, -0.06, 0.06);
    vec3 color = base * mix(shade * stageShade, vec3(0.98), lit) * (1.0 + bright);
    return color + base * vec3(1.0, 0.25, 0.0) * (warmth * lit * (1.0 - lit) * 4.0);
}

// Light from behind, along the edge on its side.
vec3 Rimmed(vec3 color, vec3 base) {
    if (!gl_FrontFacing) return color;
    float rim = Smooth((shape.w - 0.66) * 7.0) * Smooth((shape.z - 0.15) * 2.0) * _RimLightOn;
#ifdef FACE
    rim *= 0.4;
#elif defined(HAIR)
    rim *= stageRim.a > 0.0 ? 1.0 : 0.4;  // else locks on the crown have white edges
#endif
    if (stageRim.a > 0.0) return color + (1.0 - color) * stageRim.rgb * (rim * stageRim.a);
#if defined(MERGED)
    float bare = skin;
#elif defined(FACE) || defined(HAIR)
    const float bare = 0.0;
#else
    float bare = step(0.001, _Warmth);
#endif
    // On arms that are held level, the edge is wide: there, more light would burn skin to white.
    return mix(color + _RimColor.rgb * (base * 0.6 + 0.15) * rim, color + (1.0 - color) * _RimColor.rgb * (0.35 * rim), bare);
}

vec3 Shown(vec3 color) { return mix(Faded(color * Tint.rgb), FogColor.rgb, painted.a); }
#endif
