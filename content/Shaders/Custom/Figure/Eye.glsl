#include "Custom/Figure/Body.glsl"
#include "Custom/Figure/Through.glsl"
LINK vec2 at;

#ifdef FRAGMENT
float Spot(vec2 from, float size) { return smoothstep(size, size * 0.75, length(from)); }

// The picture moves and grows around its middle, where the pupil is. Light glints in it from its own side.
vec3 Looking() {
    vec2 moved = (at - 0.5) * _MainTex_Tiling.xy + 0.5 + _MainTex_Tiling.zw;
    vec3 color = texture(_MainTex, clamp(moved, 0.01, 0.99)).rgb * _Color.rgb;
    color *= mix(vec3(1.0), _ShadeColor.rgb, smoothstep(0.62, 0.95, at.y));  // the lid's shadow
    vec4 more = texture(_SubTex, clamp(moved, 0.01, 0.99));
    color += more.rgb * more.a;
    vec2 n = normalize(normal).xy;
    vec2 middle = 0.5 - _MainTex_Tiling.zw * 0.6 + n * 0.08;
    float side = _Light.x < 0.0 ? 1.0 : -1.0;
    float glint = Spot(at - middle - vec2(0.11 * side, 0.13), 0.075) + Spot(at - middle - vec2(-0.10 * side, -0.14), 0.035) * 0.7;
    color = mix(color, vec3(1.0), glint * _Glint);
    return Fogged(Faded(color * Tint.rgb), ahead, 1.0);
}
#endif
